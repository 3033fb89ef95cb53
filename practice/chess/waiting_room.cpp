/*
 * Answers players who stand in the rooms of a game: how many sit in each room, and which table
 * suits one who wants to play at once. In the other direction, tell() pushes the state of one
 * table to those in its room. Nothing is stored here; answers are counted afresh from the server's
 * tables and sessions.
 */
#include "practice/chess/waiting_room.h"

#include "practice/practice_server.h"

using namespace Qt::StringLiterals;

namespace Chess {

WaitingRoom::WaitingRoom(PracticeServer *server) : m_server(server)
{
    server->on("LIST_ZONE_ROOM", [this](Session &session, InMessage &) { tellRooms(session); });
    server->on("QUICK_PLAY", [this](Session &session, InMessage &) { findTable(session); });
}

static int playersAt(const GameTable &table)
{
    return int(std::count_if(table.seats().begin(), table.seats().end(),
                             [](const GameTable::Seat &seat) { return seat.account; }));
}

void WaitingRoom::tellRooms(Session &session) const
{
    static const QString names[] = {u"Tập Sự"_s, u"Bình Dân"_s, u"Đại Gia"_s};
    // Two parts are enough: they are kept below, and each room number in turn is put behind them.
    if (session.place.size() < 2 || !Tables::isChess(session.place[1])) {
        session.refuse("LIST_ZONE_ROOM", Tables::NotInRoom);
        return;
    }
    OutMessage answer = Session::answerTo("LIST_ZONE_ROOM").writeByte(int(std::size(names)));
    for (int room = 0; room < int(std::size(names)); ++room) {
        const QList<GameTable *> tables =
            m_server->tables.inZone(session.place.mid(0, 2) + QStringList{QString::number(room)});
        int players = 0;
        for (const GameTable *table : tables)
            players += playersAt(*table);
        answer.writeByte(room).writeString(names[room]).writeShort(players).writeShort(0);
        answer.writeShort(int(tables.size()));
    }
    session.answer(answer);
}

// Where somebody is waiting, if there is such a table.
void WaitingRoom::findTable(Session &session) const
{
    const bool isInRoom = session.place.size() == 3 && Tables::isChess(session.place[1]);
    const Account &player = *session.account;
    const GameTable *best = nullptr;
    // Sent if no table fits; the last obstacle met below replaces it. Outside a room the loop has
    // nothing to go through, so NotInRoom remains.
    QString refusal = isInRoom ? u"Không có bàn trống phù hợp"_s : Tables::NotInRoom;
    for (const GameTable *table : isInRoom ? m_server->tables.inZone(session.place)
                                           : QList<GameTable *>()) {
        const bool isOpen =
            table->password().isEmpty() && table->seatsTakenFor(player) < table->setup.seats;
        // A seat held for him outweighs a password or a full table, and also spares him the test
        // for obstacles.
        if (!isOpen && !table->holdsSeatOf(player))
            continue;
        const QString obstacle =
            table->holdsSeatOf(player)
                ? QString()
                : m_server->tables.obstacle(player, session.place[1], table->setup.bet);
        // An obstacle rules out this table only. Of the others the fullest wins, and between
        // equals the first one met stays.
        if (!obstacle.isEmpty())
            refusal = obstacle;
        else if (!best || playersAt(*table) > playersAt(*best))
            best = table;
    }
    if (!best) {
        session.refuse("QUICK_PLAY", refusal);
        return;
    }
    // The place and the table's id: x, chess, 1 and table 7 give x.chess.1.7.
    const QStringList path = session.place + QStringList{QString::number(best->setup.id)};
    OutMessage answer = Session::answerTo("QUICK_PLAY");
    session.answer(answer.writeAscii(path.join(u'.')).writeString({}).writeByte(0).writeByte(0)
                       .writeByte(best->setup.level));
}

void WaitingRoom::tell(const GameTable &table) const
{
    const int taken = playersAt(table);
    for (Session *session : m_server->sessions()) {
        // The place has to equal the whole zone, so who stands in another room, or sits at a
        // table, hears nothing.
        if (!session->account || session->table || session->place != table.setup.zone)
            continue;
        // This differs between receivers, so the message is built anew for each of them.
        const bool isLocked =
            !table.password().isEmpty() && !table.holdsSeatOf(*session->account);
        OutMessage news("TABLE_IN_ROOM_CHANGED");
        news.writeShort(table.setup.id).writeString(table.setup.options.value(u"formattedName"_s));
        news.writeByte(0).writeByte(table.setup.level).writeByte(taken);
        news.writeByte(!table.isPlaying()).writeByte(isLocked);
        session->push(news.writeByte(taken == table.setup.seats));
    }
}

} // namespace Chess
