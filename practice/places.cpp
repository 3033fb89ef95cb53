/*
 * Moves sessions between the lobby, games, zones and tables. A place is a path of up to three
 * names, and the table is kept apart from it as an id, 0 for none. The requests to enter differ
 * only in how they build the path; enter then checks it, takes a seat if one is wanted, leaves the
 * former table and records the new place. Someone whose connection ends is taken from his table
 * too.
 */
#include "practice/places.h"

#include "practice/practice_server.h"

using namespace Qt::StringLiterals;

Places::Places(PracticeServer *server) : m_server(server)
{
    server->on("GET_CURRENT_PATH", [this](Session &session, InMessage &) { tellPath(session); });
    server->on("ENTER_CHILD_PLACE", [this](Session &session, InMessage &request) {
        QStringList path = session.place;
        // The name has to be read here first: enter reads the password and the wish to play from
        // what follows it.
        path << request.readAscii();
        enter(session, "ENTER_CHILD_PLACE", path, request);
    });
    // Another zone of the game, or the first one for who stands before them.
    server->on("ENTER_SIBLING_PLACE", [this](Session &session, InMessage &request) {
        QStringList path = session.place.mid(0, 2);
        path << request.readAscii();
        enter(session, "ENTER_SIBLING_PLACE", path, request);
    });
    server->on("ENTER_PLACE", [this](Session &session, InMessage &request) {
        enter(session, "ENTER_PLACE", request.readAscii().split(u'.'), request);
    });
    // Above the lobby there is nothing: who goes further stays there.
    server->on("ENTER_PARENT_PLACE", [this](Session &session, InMessage &request) {
        // The table is a step of its own. From a table in a zone the three names stay and only the
        // table goes; without a table three names become two.
        const qsizetype depth = session.place.size() - (session.table ? 0 : 1);
        enter(session, "ENTER_PARENT_PLACE", session.place.mid(0, std::max<qsizetype>(1, depth)),
              request);
    });
    connect(server, &PracticeServer::left, this, [this](Session *session) { leave(*session); });
}

void Places::tellPath(Session &session)
{
    static constexpr const char *types[] = {"root", "game", "room", "table"};
    QStringList path = session.place;
    if (session.table)
        path << QString::number(session.table);
    OutMessage answer = Session::answerTo("GET_CURRENT_PATH");
    answer.writeByte(int(path.size()));
    for (int i = 0; i < path.size(); ++i)
        answer.writeAscii(QString::fromLatin1(types[i])).writeAscii(path[i]).writeString(path[i]);
    answer.writeAscii({}).writeInt(0).writeLong(0).writeLong(0).writeLong(0).writeByte(0);
    session.answer(answer);
}

void Places::enter(Session &session, Command command, const QStringList &path, InMessage &request)
{
    const QString password = request.readString();
    const bool plays = request.readByte() == 1;
    Account &player = *session.account;
    GameTable *table = m_server->tables.find(path);
    // Checked after both reads, so that a message that is too short is refused before the path
    // counts for anything.
    QString refusal = request.isOk() ? obstacle(path, player, password) : Tables::NotInRoom;
    // The seat is taken before the old table is left: if there is none, he stays where he was.
    if (refusal.isEmpty() && table && plays && !table->sit(player))
        refusal = Tables::Full;
    if (!refusal.isEmpty()) {
        session.refuse(command, refusal);
        return;
    }
    const int id = table ? table->setup.id : 0;
    // Who only watched and now sits down at the same table must not leave it, or he would lose the
    // new seat.
    if (session.table != id)
        leave(session);
    session.place = path.mid(0, 3);
    session.table = id;
    session.answer(Session::answerTo(command));
}

// Why he can't go there, if there is a reason.
QString Places::obstacle(const QStringList &path, const Account &player,
                         const QString &password) const
{
    if (path.size() > 4 || !Tables::isPlace(path.mid(0, 3)))
        return Tables::NotInRoom;
    const GameTable *table = m_server->tables.find(path);
    // A path without a table needs no more checks. Who still holds a seat gets back to it without
    // the password or the check of the stake.
    if (path.size() < 4 || (table && table->holdsSeatOf(player)))
        return {};
    if (!table)
        return Tables::Closed;
    if (table->password() != password)
        return u"Mật khẩu bàn chơi không đúng"_s;
    return m_server->tables.obstacle(player, path[1], table->setup.bet);
}

void Places::leave(Session &session)
{
    // The id is cleared before the table hears of it, so the session is no longer at the table
    // while that reacts. The account is used only if there was a table.
    if (GameTable *table = m_server->tables.find(std::exchange(session.table, 0)))
        table->leave(*session.account);
}

void Places::sendAway(const Account &player, const QString &why)
{
    constexpr int Removed = 2;
    // The table is left by the player and not by his session, so this also works for one without a
    // client. The session is then put right by hand.
    if (GameTable *table = m_server->tables.tableOf(player))
        table->leave(player);
    if (Session *client = m_server->sessionOf(player)) {
        client->place = client->place.mid(0, 2);
        client->table = 0;
        client->push(OutMessage("KICK_PLAYER").writeByte(Removed).writeString(why));
    }
}
