#include "chess/room/chosen_table.h"

#include "chess/room/chess_room.h"
#include "core/formats.h"
#include "core/global_state.h"
#include "net/answer.h"

using namespace Qt::StringLiterals;

RoutineOf<std::optional<ZoneTableData>> ChosenTable::ask(KnownTable table, ServerConnection::How how)
{
    auto answer = co_await answerTo(OutMessage("GET_TABLE_DATA").writeAscii(table.path()), how);
    co_return answer ? readZoneTableData(*answer) : std::nullopt;
}

void ChosenTable::open(const Place &place, const ZoneTableData &data)
{
    m_place = place;
    m_password->setText({});
    renew(data);
    m_panel->open();
}

void ChosenTable::renew(const ZoneTableData &data)
{
    const bool isNewBet = data.betLevel != m_data.betLevel;
    m_data = data;
    m_bet = GameUtil::formatMoney(ChessRoom::instance()->bet(data.betLevel));
    Q_EMIT changed();
    if (isNewBet && m_panel->isOpen())
        m_panel->open(); // anew, so that no tap is for another bet than he has read
}

KnownTable ChosenTable::seat(bool plays) const
{
    KnownTable seat = m_place.table;
    if (m_place.isLocked)
        seat.password = m_password->text();
    seat.plays = plays;
    seat.betLevel = m_data.betLevel;
    seat.bet = ChessRoom::instance()->bet(m_data.betLevel);
    return seat;
}

// A seat that he has left in the middle of a match is still his. Some servers also name who watches.
bool ChosenTable::hasSeat() const
{
    const QList<ZoneTableData::Player> &players = m_data.players;
    const auto isMe = [](const ZoneTableData::Player &player) {
        return player.name == GlobalState::accountName;
    };
    return m_place.hasRoom || players.size() < 2 || std::any_of(players.begin(), players.end(), isMe);
}
