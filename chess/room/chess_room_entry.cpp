#include "chess/room/chess_room.h"

#include "net/answer.h"

using namespace Qt::StringLiterals;

void ChessRoom::enter(ChosenTable *chosen, bool plays)
{
    const KnownTable table = chosen->seat(plays);
    go(takeSeat(table.entry(), table));
}

void ChessRoom::playAtOnce()
{
    go(findSeat());
}

void ChessRoom::create(const OutMessage &request, int level, const QString &password)
{
    const KnownTable table{.game = GlobalState::gameCode,
                           .zone = m_room,
                           .password = password,
                           .betLevel = level,
                           .bet = bet(level)};
    go(takeSeat(request, table));
}

void ChessRoom::go(RoutineOf<bool> way)
{
    leaveCard();
    m_invited.reset();
    setOut(std::move(way));
}

// The table itself says what is played there.
RoutineOf<bool> ChessRoom::findSeat()
{
    auto found = co_await answerTo(OutMessage("QUICK_PLAY"));
    if (!found)
        co_return false;
    const QString path = found->readAscii(); // here it says where
    KnownTable table = tableIn(path.section(u'.', 2, 2).toInt(), path.section(u'.', 3).toInt());
    const auto data = co_await ChosenTable::ask(table, ServerConnection::Quietly);
    table.betLevel = data ? data->betLevel : 0; // the table asks again
    table.bet = bet(table.betLevel);
    co_return co_await takeSeat(table.entry(), table);
}
