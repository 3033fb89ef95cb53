/*
 * Remembers one match to return to, copied from the global state and the first open table where
 * the player has a seat. Note it before GlobalState::resetState(), which clears the player id and
 * the table's password.
 */
#include "core/lost_match.h"

#include "core/global_state.h"
#include "core/open_table.h"

void noteLostMatch()
{
    const QList<OpenTable *> tables = OpenTable::of(GlobalState::gameCode);
    const auto table = std::ranges::find_if(tables, &OpenTable::hasSeatInMatch);
    if (table == tables.end())
        return; // he may have been on his way back to one
    lostMatch = {.playerId = GlobalState::playerId,
                 .table = GlobalState::table,
                 .cards = (*table)->arrangedCards()};
    lostMatch->table.plays = true; // whatever he has wanted since
}

void putOffLostMatch()
{
    if (lostMatch)
        lostMatch->isPutOff = true;
}

bool endLostMatch()
{
    // The record goes whichever table he sees; only the answer depends on the path.
    const auto match = std::exchange(lostMatch, {});
    return match && match->table.path() == GlobalState::table.path();
}

const LostMatch *lostMatchIn(const QString &game)
{
    return lostMatch && lostMatch->table.game == game ? &*lostMatch : nullptr;
}
