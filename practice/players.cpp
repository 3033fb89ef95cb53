#include "practice/players.h"

#include "practice/practice_server.h"

Players::Players(PracticeServer *server) : m_server(server)
{
    server->on("FRIEND.CREATE", [this](Session &s, InMessage &m) { setFriend(s, m, true); });
    server->on("FRIEND.DELETE", [this](Session &s, InMessage &m) { setFriend(s, m, false); });
    server->on("LIST_ZONE_PLAYER", [this](Session &s, InMessage &) { listOthers(s); });
    server->on("INVITE", [this](Session &s, InMessage &m) { invite(s, m); });
    server->on("KICK_PLAYER", [this](Session &s, InMessage &m) { kick(s, m); });
    server->on("REPORT_ABUSE", [this](Session &s, InMessage &m) { report(s, m); });
    server->on("FEEDBACK", [this](Session &s, InMessage &m) { takeFeedback(s, m); });
}

void Players::setFriend(Session &session, InMessage &request, bool isFriend)
{
    const Command command = isFriend ? Command("FRIEND.CREATE") : Command("FRIEND.DELETE");
    const Account *other = m_server->accounts.find(request.readLong());
    if (!other || other == session.account) {
        session.refuse(command, QStringLiteral("Không tìm thấy người chơi"));
        return;
    }
    if (isFriend)
        session.account->friends.insert(other->id);
    else
        session.account->friends.remove(other->id);
    session.answer(Session::answerTo(command));
}

void Players::listOthers(Session &session)
{
    QList<const Account *> others;
    for (const Session *other : m_server->sessions()) {
        if (other->account && other != &session)
            others << other->account;
    }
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
    const Account *guest = m_server->accounts.find(request.readAscii());
    Session *client = guest ? m_server->sessionOf(*guest) : nullptr;
    if (!client) {
        session.refuse("INVITE", QStringLiteral("Người chơi chưa đăng nhập vào game"));
        return;
    }
    client->push(OutMessage("INVITE")
                     .writeAscii(session.account->name)
                     .writeByte(0)   // zone
                     .writeShort(0)  // table
                     .writeString({}) // its password
                     .writeByte(0)
                     .writeByte(0)); // bet level
    session.answer(Session::answerTo("INVITE"));
}

void Players::kick(Session &session, InMessage &request)
{
    const Account *player = m_server->accounts.find(request.readAscii());
    if (!player || !mayKick || !mayKick(*session.account, *player)) {
        session.refuse("KICK_PLAYER", QStringLiteral("Bạn không có quyền mời người chơi này ra"));
        return;
    }
    if (Session *client = m_server->sessionOf(*player)) {
        constexpr int Removed = 2;
        client->push(OutMessage("KICK_PLAYER")
                         .writeByte(Removed)
                         .writeString(QStringLiteral("Chủ bàn đã mời bạn ra khỏi bàn")));
    }
    session.answer(Session::answerTo("KICK_PLAYER"));
}

void Players::report(Session &session, InMessage &request)
{
    const Account *about = m_server->accounts.find(request.readLong());
    request.readAscii(); // name
    const QString reason = request.readString();
    if (!about || !request.isOk()) {
        session.refuse("REPORT_ABUSE", QStringLiteral("Không tìm thấy người chơi"));
        return;
    }
    m_reports << Report{session.account->name, about->name, reason};
    session.answer(Session::answerTo("REPORT_ABUSE"));
}

void Players::takeFeedback(Session &session, InMessage &request)
{
    m_reports << Report{session.account->name, {}, request.readString()};
    session.answer(Session::answerTo("FEEDBACK"));
}
