#include "chess/room/chess_room.h"

#include "core/games.h"
#include "core/notices.h"
#include "engine/scenes.h"
#include "net/answer.h"

using namespace Qt::StringLiterals;

bool ChessRoom::begin()
{
    if (cover()->isVisible())
        return false;
    const Game *game = findGame(GlobalState::gameCode);
    if (!game || !SceneName::all().contains(tableScene(*game))) {
        GameUtil::showMessage(u"Tính năng đang phát triển."_s);
        return false;
    }
    cover()->show();
    return true;
}

void ChessRoom::stay()
{
    m_mayBeSeated = false;
    cover()->hide();
    showPendingNotices();
}

void ChessRoom::enter(ChosenTable *table, bool plays)
{
    if (begin()) {
        const ZoneTableData &data = table->data();
        m_entry.start(this, enterPlace({table->place(), table->password(), data.betLevel,
                                        TableTerms(data.options), plays}));
    }
}

void ChessRoom::playAtOnce()
{
    if (begin())
        m_entry.start(this, findSeat());
}

void ChessRoom::create(const OutMessage &request, int level, const TableTerms &terms,
                       const QString &password)
{
    if (begin())
        m_entry.start(this, createTable(request, {{m_room}, password, level, terms}));
}

// The server says where; the table itself says what is played there.
Routine ChessRoom::findSeat()
{
    Answer found;
    co_await found.to(OutMessage("QUICK_PLAY"));
    if (!found)
        co_return stay();
    const QString path = found.message().readAscii();
    Answer looked;
    co_await looked.to(OutMessage("GET_TABLE_DATA").writeAscii(path), Answer::Quietly);
    const ZoneTableData data = // the table asks again
        (looked ? readZoneTableData(looked.message()) : std::nullopt).value_or(ZoneTableData());
    const ChosenTable::Place place{path.section(u'.', 2, 2).toInt(), path.section(u'.', 3).toInt()};
    const Seat seat{place, {}, data.betLevel, TableTerms(data.options)};
    co_await enterPlace(seat);
}

Routine ChessRoom::enterPlace(Seat seat)
{
    m_mayBeSeated = true;
    OutMessage request("ENTER_PLACE");
    request.writeAscii(seat.place.path()).writeString(seat.password).writeByte(seat.plays);
    Answer entered;
    co_await entered.to(request);
    if (entered)
        openScene(seat);
    else
        stay();
}

// The server seats him at the new table.
Routine ChessRoom::createTable(OutMessage request, Seat seat)
{
    m_mayBeSeated = true;
    Answer created;
    co_await created.to(request);
    seat.place.number = created ? created.message().readAscii().toInt() : 0;
    if (seat.place.number)
        openScene(seat);
    else
        stay();
}

void ChessRoom::openScene(const Seat &seat)
{
    GlobalState::zoneId = seat.place.room;
    GlobalState::tableId = QString::number(seat.place.number);
    GlobalState::betText = QString::number(bet(seat.level));
    GlobalState::chessPlacePath = seat.place.path();
    GlobalState::chessTablePassword = seat.password;
    GlobalState::chessGameMinutes = seat.terms.gameMinutes;
    GlobalState::chessMoveSeconds = seat.terms.moveSeconds;
    GlobalState::clientTargetMode = seat.plays;
    GlobalState::mode = u"play"_s;
    Scenes::instance().load(tableScene(*findGame(GlobalState::gameCode)));
}
