#include "core/lost_match.h"

#include "core/formats.h"
#include "core/global_state.h"
#include "core/open_table.h"

using namespace Qt::StringLiterals;

void noteLostMatch()
{
    const QList<OpenTable *> tables = OpenTable::of(GlobalState::gameCode);
    const auto table = std::ranges::find_if(tables, &OpenTable::hasSeatInMatch);
    if (table == tables.end())
        return; // he may have been on his way back to one
    lostMatch = {.playerId = GlobalState::playerId,
                 .game = GlobalState::gameCode,
                 .zone = GlobalState::zoneId,
                 .table = GlobalState::tableId.toInt(),
                 .password = GlobalState::tablePassword,
                 .bet = GameUtil::parseMoney(GlobalState::betText).value_or(0),
                 .betLevel = GlobalState::betLevel,
                 .maxBet = GlobalState::maxBet,
                 .tablePlaces = GlobalState::tablePlaces,
                 .cards = (*table)->arrangedCards()};
}

void putOffLostMatch()
{
    if (lostMatch)
        lostMatch->isPutOff = true;
}

bool endLostMatch()
{
    const auto match = std::exchange(lostMatch, {});
    return match && match->game == GlobalState::gameCode && match->table == GlobalState::tableId.toInt();
}

const LostMatch *lostMatchIn(const QString &game)
{
    return lostMatch && lostMatch->game == game ? &*lostMatch : nullptr;
}

QString LostMatch::path() const
{
    return u"Lobby.%1.%2.%3"_s.arg(game).arg(zone).arg(table);
}

void LostMatch::choose() const
{
    GlobalState::zoneId = zone;
    GlobalState::tablePassword = password;
    GlobalState::betText = QString::number(bet);
    GlobalState::betLevel = betLevel;
    GlobalState::maxBet = maxBet;
    GlobalState::tablePlaces = tablePlaces;
    GlobalState::chessPlacePath = path();
    GlobalState::clientTargetMode = 1;
    GlobalState::mode = u"play"_s;
}
