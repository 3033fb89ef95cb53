/*
 * Keeps two kinds of chat, one for everybody and one for each table, and stores their lines newest
 * first. Lines of the hall go to the sessions that have subscribed; those of a table go to whoever
 * sits there, found by the session's table number. Both can be read again in pages.
 */
#include "practice/chat_rooms.h"

#include "practice/practice_server.h"

static constexpr int General = 1;
static constexpr int Table = 4;
static constexpr int LongestText = 255;

ChatRooms::ChatRooms(PracticeServer *server) : m_server(server)
{
    server->on("CHAT.SUBS", [this](Session &session, InMessage &m) { subscribe(session, m); });
    server->on("CHAT.LOAD", [this](Session &session, InMessage &m) { load(session, m); });
    server->on("CHAT.SEND", [this](Session &session, InMessage &m) { hear(session, m); });
    server->on("BROADCAST", [this](Session &session, InMessage &m) { broadcast(session, m); });
    // A session that has left must not stay among the followers, or say() would push to it.
    connect(server, &PracticeServer::left, this,
            [this](Session *session) { m_followers.remove(session); });
}

void ChatRooms::say(const QString &name, const QString &text)
{
    m_hall.prepend({QDateTime::currentMSecsSinceEpoch(), name, text});
    for (Session *follower : std::as_const(m_followers))
        follower->push(OutMessage("CHAT.MSG").writeByte(0).writeAscii(name).writeString(text));
}

void ChatRooms::subscribe(Session &session, InMessage &request)
{
    const int channel = request.readByte();
    if (channel == General) {
        // A set, so subscribing twice does not deliver lines twice. For the table channel nothing
        // is stored, since broadcast() finds its listeners by their table.
        m_followers.insert(&session);
    } else if (channel != Table || !session.table) {
        session.refuse("CHAT.SUBS", QStringLiteral("Kênh chat này không tồn tại"));
        return;
    }
    session.answer(Session::answerTo("CHAT.SUBS"));
}

void ChatRooms::load(Session &session, InMessage &request)
{
    const int channel = request.readByte();
    const int offset = request.readByte();
    const int count = request.readByte();
    // Any channel other than Table reads the hall. A table without lines gives an empty list.
    const QList<Line> lines = channel == Table ? m_tables.value(session.table) : m_hall;
    if (request.isOk() && offset >= 0 && count >= 0)
        session.answer(page("CHAT.LOAD", lines, offset, count));
    else
        session.refuse("CHAT.LOAD", QStringLiteral("Không tải được tin nhắn"));
}

OutMessage ChatRooms::page(Command command, const QList<Line> &lines, int offset, int count)
{
    // mid() stops at the end of the list: of 25 lines, offset 20 and count 10 give 5, and an
    // offset past the end gives none.
    const QList<Line> page = lines.mid(offset, count);
    OutMessage answer = Session::answerTo(command);
    answer.writeByte(int(page.size()));
    for (const Line &line : page)
        answer.writeLong(line.time).writeAscii(line.name).writeString(line.text);
    return answer;
}

void ChatRooms::hear(Session &session, InMessage &request)
{
    const QString text = request.readString();
    // The text was read before the channel, as the message has them in this order.
    if (request.readByte() != General || text.isEmpty() || text.size() > LongestText)
        session.refuse("CHAT.SEND", QStringLiteral("Không gửi được tin nhắn"));
    else
        say(session.account->name, text);
}

void ChatRooms::broadcast(Session &session, InMessage &request)
{
    const QString text = request.readString();
    const QString emoticon = request.readAscii();
    const int type = request.readByte();
    const QString name = session.account->name;
    // Unlike in hear(), what is not accepted is dropped without an answer.
    if (!request.isOk() || !session.table || text.isEmpty() || text.size() > LongestText)
        return;
    m_tables[session.table].prepend({QDateTime::currentMSecsSinceEpoch(), name, text});
    OutMessage news("BROADCAST");
    news.writeAscii(name).writeString(text).writeAscii(emoticon).writeByte(type);
    for (Session *player : m_server->sessions()) {
        if (player->table == session.table)
            player->push(news);
    }
}
