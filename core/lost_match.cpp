#include "core/lost_match.h"

#include "core/formats.h"
#include "core/global_state.h"
#include "core/open_table.h"

void noteLostMatch()
{
    const QList<OpenTable *> tables = OpenTable::of(GlobalState::gameCode);
    if (std::none_of(tables.begin(), tables.end(), std::mem_fn(&OpenTable::hasSeatInMatch)))
        return; // he may have been on his way back to one
    lostMatch = {GlobalState::playerId,
                 GlobalState::gameCode,
                 GlobalState::zoneId,
                 GlobalState::tableId.toInt(),
                 GlobalState::tablePassword,
                 GameUtil::parseMoney(GlobalState::betText).value_or(0)};
}
