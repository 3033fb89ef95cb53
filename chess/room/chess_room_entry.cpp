#include "chess/room/chess_room.h"

#include "net/answer.h"

using namespace Qt::StringLiterals;

void ChessRoom::enter(ChosenTable *table, bool plays)
{
    const ZoneTableData &data = table->data();
    go(enterPlace({table->place(), table->password(), data.betLevel, TableTerms(data.options), plays}));
}

void ChessRoom::playAtOnce()
{
    go(findSeat());
}

void ChessRoom::create(const OutMessage &request, int level, const TableTerms &terms,
                       const QString &password)
{
    go(sitDown(request, {{m_room}, password, level, terms}));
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
    const ChosenTable::Place place{path.section(u'.', 2, 2).toInt(), path.section(u'.', 3).toInt()};
    const auto looked = co_await ChosenTable::ask(place, ServerConnection::Quietly);
    const ZoneTableData data = looked.value_or(ZoneTableData()); // the table asks again
    co_return co_await enterPlace({place, {}, data.betLevel, TableTerms(data.options)});
}

RoutineOf<bool> ChessRoom::enterPlace(Seat seat)
{
    OutMessage request("ENTER_PLACE");
    request.writeAscii(seat.place.path()).writeString(seat.password).writeByte(seat.plays);
    co_return co_await sitDown(request, seat);
}

// The table has to know what is known here.
RoutineOf<bool> ChessRoom::sitDown(OutMessage request, Seat seat)
{
    if (!co_await takeSeat(request, seat.place.number))
        co_return false;
    seat.place.number = GlobalState::tableId.toInt(); // a new one has it now
    GlobalState::zoneId = seat.place.room;
    GlobalState::betText = QString::number(bet(seat.level));
    GlobalState::chessPlacePath = seat.place.path();
    GlobalState::tablePassword = seat.password;
    GlobalState::chessGameMinutes = seat.terms.gameMinutes;
    GlobalState::chessMoveSeconds = seat.terms.moveSeconds;
    GlobalState::clientTargetMode = seat.plays;
    GlobalState::mode = u"play"_s;
    co_return true;
}
