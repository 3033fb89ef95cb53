#include "practice/private_mail.h"

#include "practice/practice_server.h"

// Kinds of lists.
static constexpr int Partners = 2;
static constexpr int Conversation = 3;
static constexpr int Notices = 4;

PrivateMail::PrivateMail(PracticeServer *server) : m_server(server)
{
    server->on("PM.SUBS", [](Session &session, InMessage &) {
        session.answer(Session::answerTo("PM.SUBS"));
    });
    server->on("PM.CREATE", [this](Session &session, InMessage &m) { create(session, m); });
    server->on("PM.LIST", [this](Session &session, InMessage &m) { list(session, m); });
}

void PrivateMail::write(const Account &from, const Account &to, const QString &text)
{
    m_letters.prepend({QDateTime::currentMSecsSinceEpoch(), from.id, to.id, text});
    if (Session *reader = m_server->sessionOf(to)) {
        reader->push(
            OutMessage("PM.CREATE").writeLong(from.id).writeAscii(from.name).writeString(text));
    }
    tellUnread(to);
    Q_EMIT written(from, to, text);
}

void PrivateMail::notify(const Account &to, const QString &text)
{
    m_notices.prepend({QDateTime::currentMSecsSinceEpoch(), to.id, text});
    tellUnread(to);
}

void PrivateMail::create(Session &session, InMessage &request)
{
    const Account *reader = m_server->accounts.find(request.readAscii());
    const QString text = request.readString();
    if (!request.isOk() || text.isEmpty() || !reader || reader == session.account) {
        session.refuse("PM.CREATE", QStringLiteral("Không tìm thấy người nhận"));
        return;
    }
    session.answer(Session::answerTo("PM.CREATE"));
    write(*session.account, *reader, text);
}

void PrivateMail::list(Session &session, InMessage &request)
{
    const int kind = request.readByte();
    if (kind == Notices) {
        session.answer(notices(*session.account, request.readShort()));
        return;
    }
    const qint64 partner = kind == Conversation ? request.readLong() : 0;
    const int offset = request.readByte();
    const int count = request.readByte();
    if (!request.isOk() || offset < 0 || count < 0 || (kind != Partners && kind != Conversation))
        session.refuse("PM.LIST", QStringLiteral("Không tải được tin nhắn"));
    else if (kind == Partners)
        session.answer(partnersOf(*session.account, offset, count));
    else
        session.answer(conversation(*session.account, partner, offset, count));
    if (partner)
        markRead(*session.account, partner);
}

int PrivateMail::unreadOf(const Account &reader) const
{
    const auto isUnread = [&](const auto &letter) {
        return letter.to == reader.id && !letter.isRead;
    };
    return int(std::count_if(m_letters.begin(), m_letters.end(), isUnread)
               + std::count_if(m_notices.begin(), m_notices.end(), isUnread));
}

void PrivateMail::markRead(const Account &reader, qint64 partner)
{
    for (Letter &letter : m_letters)
        letter.isRead |= letter.to == reader.id && letter.from == partner;
    tellUnread(reader);
}

void PrivateMail::tellUnread(const Account &reader)
{
    if (Session *session = m_server->sessionOf(reader))
        session->push(OutMessage("PM.UNREAD").writeInt(unreadOf(reader)));
}

// They count as read once they have been sent.
OutMessage PrivateMail::notices(const Account &reader, int page)
{
    constexpr int PageSize = 10;
    QList<Notice *> own;
    for (Notice &notice : m_notices) {
        if (notice.to == reader.id)
            own << &notice;
    }
    const QList<Notice *> shown = own.mid((page - 1) * PageSize, PageSize);
    OutMessage answer = Session::answerTo("PM.LIST");
    answer.writeByte(int(shown.size()));
    for (Notice *notice : shown) {
        answer.writeLong(0).writeLong(reader.id).writeAscii(QStringLiteral("admin"));
        answer.writeString(notice->text).writeLong(notice->time).writeByte(notice->isRead).writeByte(0);
        notice->isRead = true;
    }
    answer.writeShort(page > 1 ? page - 1 : -1);
    answer.writeShort(own.size() > page * PageSize ? page + 1 : -1);
    tellUnread(reader);
    return answer;
}

OutMessage PrivateMail::partnersOf(const Account &reader, int offset, int count) const
{
    QList<qint64> met;
    QList<Letter> newest; // the last one with each partner
    for (const Letter &letter : m_letters) {
        const qint64 partner = letter.from == reader.id ? letter.to : letter.from;
        if ((letter.from == reader.id || letter.to == reader.id) && !met.contains(partner)) {
            met << partner;
            newest << letter;
        }
    }
    met = met.mid(offset, count);
    newest = newest.mid(offset, count);

    OutMessage answer = Session::answerTo("PM.LIST");
    answer.writeByte(int(met.size()));
    for (int i = 0; i < met.size(); ++i) {
        const Account &partner = *m_server->accounts.find(met[i]);
        answer.writeLong(newest[i].time).writeLong(partner.id).writeAscii(partner.name);
        answer.writeShort(partner.avatar).writeAscii({}).writeLong(0).writeString(newest[i].text);
        answer.writeByte(1).writeByte(partner.isBot || m_server->sessionOf(partner));
    }
    return answer;
}

OutMessage PrivateMail::conversation(const Account &reader, qint64 partner, int offset,
                                     int count) const
{
    QList<ChatRooms::Line> lines;
    for (const Letter &letter : m_letters) {
        if ((letter.from == reader.id && letter.to == partner)
            || (letter.from == partner && letter.to == reader.id))
            lines << ChatRooms::Line{letter.time, m_server->accounts.find(letter.from)->name,
                                     letter.text};
    }
    return ChatRooms::page("PM.LIST", lines, offset, count);
}
