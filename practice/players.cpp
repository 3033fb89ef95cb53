/*
 * Answers what players ask about one another. Each handler reads its request, looks up the other
 * player among the accounts, and refuses or answers. Friends are kept in the account of who asked,
 * while reports and feedback gather in one list here. Invitations go to the client of a human
 * guest or straight to the bots, and kicks are carried out by the places. The server's owner has
 * to set mayKick before a kick is asked for, as calling an empty function throws.
 */
#include "practice/players.h"

#include "practice/practice_server.h"

Players::Players(PracticeServer *server) : m_server(server)
{
    server->on("FRIEND.CREATE", [this](Session &s, InMessage &m) { setFriend(s, m, true); });
    server->on("FRIEND.DELETE", [this](Session &s, InMessage &m) { setFriend(s, m, false); });
    server->on("FRIEND.LIST", [this](Session &s, InMessage &m) { find(s, m); });
    server->on("LIST_ZONE_PLAYER", [this](Session &s, InMessage &) { listOthers(s); });
    server->on("INVITE", [this](Session &s, InMessage &m) { invite(s, m); });
    server->on("KICK_PLAYER", [this](Session &s, InMessage &m) { kick(s, m); });
    server->on("REPORT_ABUSE", [this](Session &s, InMessage &m) { report(s, m); });
    server->on("FEEDBACK", [this](Session &s, InMessage &m) { takeFeedback(s, m); });
}

void Players::setFriend(Session &session, InMessage &request, bool isFriend)
{
    const Command command = isFriend ? Command("FRIEND.CREATE") : Command("FRIEND.DELETE");
    // Some tables know him by his id and name, and others only by his name.
    InMessage nameOnly = request;
    const QString name = nameOnly.readAscii();
    // It was a name alone if reading it used up the whole message. With an id in front, either the
    // reading fails or something remains.
    const bool isNameOnly = nameOnly.isOk() && nameOnly.atEnd();
    const Account *other = isNameOnly ? m_server->accounts.find(name)
                                      : m_server->accounts.find(request.readLong());
    if (!other || other == session.account) {
        session.refuse(command, QStringLiteral("Không tìm thấy người chơi"));
        return;
    }
    // Friendship goes one way: the other account isn't changed.
    if (isFriend)
        session.account->friends.insert(other->id);
    else
        session.account->friends.remove(other->id);
    session.answer(Session::answerTo(command));
}

// By a part of their names.
void Players::find(Session &session, InMessage &request)
{
    constexpr int PageSize = 6; // as many as a panel shows
    // Not used, but it has to be read to get to the name.
    request.readByte();
    const QString name = request.readString();
    const int page = request.readShort();
    // Pages count from 1; a lower one would start before the list.
    if (!request.isOk() || name.isEmpty() || page < 1) {
        session.refuse("FRIEND.LIST", QStringLiteral("Không tìm thấy người chơi"));
        return;
    }
    const QList<const Account *> found = m_server->accounts.named(name);
    // With 13 found, page 2 shows those from 6 to 11, and as 13 > 12 the next is page 3. That
    // shows the last one and gives -1 for the next. A page behind the end is empty and no error.
    const auto shown = found.mid((page - 1) * PageSize, PageSize);
    OutMessage answer = Session::answerTo("FRIEND.LIST");
    answer.writeByte(int(shown.size()));
    for (const Account *player : shown) {
        answer.writeLong(player->id).writeAscii(player->name).writeByte(0).writeShort(player->avatar);
        answer.writeAscii({}).writeLong(0).writeLong(0);
        // Bots have no session, yet they count as present.
        answer.writeByte(player->isBot || m_server->sessionOf(*player));
    }
    answer.writeShort(page - 1);
    session.answer(answer.writeShort(found.size() > page * PageSize ? page + 1 : -1));
}

// Those who have no table yet and look for one of the same game.
void Players::listOthers(Session &session)
{
    // Empty in the lobby. Then the others in the lobby are listed, but no bots, since these are
    // offered only within a game.
    const QString game = session.place.value(1);
    QList<const Account *> others;
    for (const Session *other : m_server->sessions()) {
        if (other->account && other != &session && !other->table && other->place.value(1) == game)
            others << other->account;
    }
    if (!game.isEmpty())
        others << m_server->bots.idle();
    OutMessage answer = Session::answerTo("LIST_ZONE_PLAYER");
    answer.writeShort(int(others.size()));
    for (const Account *other : others) {
        answer.writeLong(other->id).writeAscii(other->name).writeByte(0);
        answer.writeLong(other->chips).writeLong(other->man).writeLong(0).writeShort(0);
        answer.writeAscii({}).writeShort(other->avatar);
    }
    session.answer(answer);
}

void Players::invite(Session &session, InMessage &request)
{
    Account *guest = m_server->accounts.find(request.readAscii());
    Session *client = guest ? m_server->sessionOf(*guest) : nullptr;
    GameTable *table = m_server->tables.find(session.table);
    if (!table) {
        session.refuse("INVITE", QStringLiteral("Bạn không ở bàn chơi"));
        return;
    }
    // An unknown name ends here as well: guest and client are both null then. Behind this check a
    // missing client means that the guest is a bot.
    if (!client && !(guest && guest->isBot)) {
        session.refuse("INVITE", QStringLiteral("Người chơi chưa đăng nhập vào game"));
        return;
    }
    if (client) {
        constexpr double TimeToCome = 30;
        // Only a human guest needs time to answer; a bot is given the table at once.
        table->keepFree(TimeToCome);
        // At chess the zone goes out as 0. Elsewhere its name is read as a number, which also
        // gives 0 if it isn't one.
        const bool tellsZone = !Tables::isChess(table->setup.zone[1]);
        client->push(OutMessage("INVITE")
                         .writeAscii(session.account->name)
                         .writeByte(tellsZone ? table->setup.zone[2].toInt() : 0)
                         .writeShort(table->setup.id)
                         .writeString(table->password())
                         .writeByte(0)
                         .writeByte(table->setup.level));
    } else {
        m_server->bots.accept(*guest, table->setup.id);
    }
    session.answer(Session::answerTo("INVITE"));
}

void Players::kick(Session &session, InMessage &request)
{
    const Account *player = m_server->accounts.find(request.readAscii());
    // The player has to be found before mayKick is asked, since it takes a reference. It alone
    // decides whether he sits at a table of the one who asks, as nothing below compares their
    // tables.
    if (!player || !mayKick(*session.account, *player)) {
        session.refuse("KICK_PLAYER", QStringLiteral("Chỉ chủ bàn đuổi được, trừ người đang chơi dở ván"));
        return;
    }
    m_server->places.sendAway(*player, QStringLiteral("Chủ bàn đã mời bạn ra khỏi bàn"));
    session.answer(Session::answerTo("KICK_PLAYER"));
}

void Players::report(Session &session, InMessage &request)
{
    const Account *about = m_server->accounts.find(request.readLong());
    // Read only to get to the reason; the id decides who is meant.
    request.readAscii(); // name
    const QString reason = request.readString();
    if (!about || !request.isOk()) {
        session.refuse("REPORT_ABUSE", QStringLiteral("Không tìm thấy người chơi"));
        return;
    }
    // Names are stored and not accounts, so a report can be read without looking anybody up.
    m_reports << Report{session.account->name, about->name, reason};
    session.answer(Session::answerTo("REPORT_ABUSE"));
}

void Players::takeFeedback(Session &session, InMessage &request)
{
    m_reports << Report{session.account->name, {}, request.readString()};
    session.answer(Session::answerTo("FEEDBACK"));
}
