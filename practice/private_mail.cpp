/*
 * Keeps the letters between players and the notices of the portal in memory, and serves them by
 * the PM commands. A new letter passes from create() to write(), which stores it, pushes it to a
 * reader who is logged in and tells him his unread count. Requests for lists are split by kind in
 * list(). Opening a conversation or a page of notices marks messages as read; the other lists
 * leave the marks alone.
 */
#include "practice/private_mail.h"

#include "practice/practice_server.h"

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
    // Prepending keeps the newest first. lettersOf() depends on this order to find the last letter
    // of each pair.
    m_letters.prepend({QDateTime::currentMSecsSinceEpoch(), from.id, to.id, text});
    // A reader who is not logged in gets no push; the letter waits in m_letters until he asks for
    // it.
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
    // Both fields are read before isOk() is asked, so it covers them. Nobody can write to himself,
    // which lets partnerOf() name the other one.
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
    // Notices are asked for by a page in a short, not by offset and count in bytes, so they branch
    // off before those fields are read.
    if (kind == Notices) {
        session.answer(notices(*session.account, request.readShort()));
        return;
    }
    // The partner's id is in the request for conversations alone. Reading it for another kind
    // would swallow the bytes of offset and count.
    const qint64 partner = kind == Conversation ? request.readLong() : 0;
    const int offset = request.readByte();
    const int count = request.readByte();
    // The kinds have a gap: 1 is refused, like whatever lies above 5.
    const bool isKnown = QList{Received, Partners, Conversation, Followed}.contains(Kind(kind));
    if (!request.isOk() || offset < 0 || count < 0 || !isKnown) {
        session.refuse("PM.LIST", QStringLiteral("Không tải được tin nhắn"));
    } else if (kind == Conversation) {
        session.answer(conversation(*session.account, partner, offset, count));
        // Marks everything this partner wrote to him, also letters outside the range just sent,
        // and then pushes the new count.
        markRead(*session.account, partner);
    } else {
        session.answer(letters(*session.account, kind, offset, count));
    }
}

int PrivateMail::unreadOf(const Account &reader) const
{
    // Generic, since letters and notices both have a reader and a mark. Three unread letters and
    // two unread notices make 5.
    const auto isUnread = [&](const auto &letter) {
        return letter.to == reader.id && !letter.isRead;
    };
    return int(std::count_if(m_letters.begin(), m_letters.end(), isUnread)
               + std::count_if(m_notices.begin(), m_notices.end(), isUnread));
}

void PrivateMail::markRead(const Account &reader, qint64 partner)
{
    // Letters that the reader wrote himself keep their mark: it tells whether the other one has
    // read them.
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
    // Pointers into m_notices, because the marks must be set on the stored notices and not on
    // copies. The list must not grow or shrink while they are in use.
    QList<Notice *> own;
    for (Notice &notice : m_notices) {
        if (notice.to == reader.id)
            own << &notice;
    }
    // Pages count from 1: page 2 starts at index 10. A page past the end is empty.
    const QList<Notice *> shown = own.mid((page - 1) * PageSize, PageSize);
    OutMessage answer = Session::answerTo("PM.LIST");
    answer.writeByte(int(shown.size()));
    for (Notice *notice : shown) {
        answer.writeLong(0).writeLong(reader.id).writeAscii(QStringLiteral("admin"));
        // The mark goes out as it was before this request, so a notice appears as unread the first
        // time it is sent.
        answer.writeString(notice->text).writeLong(notice->time).writeByte(notice->isRead).writeByte(0);
        notice->isRead = true;
    }
    // The pages before and after, or -1 where there is none. With 23 notices, page 2 gives 1 and
    // 3, and page 3 gives 2 and -1.
    answer.writeShort(page > 1 ? page - 1 : -1);
    answer.writeShort(own.size() > page * PageSize ? page + 1 : -1);
    return answer;
}

// All that he has received, of these what the players of the house wrote, or the last letter that went
// either way between him and each other player.
QList<PrivateMail::Letter> PrivateMail::lettersOf(const Account &reader, int kind) const
{
    QList<Letter> letters;
    QSet<qint64> met;
    for (const Letter &letter : m_letters) {
        if (letter.from != reader.id && letter.to != reader.id)
            continue;
        const qint64 partner = letter.partnerOf(reader);
        // As the newest come first, the first letter met with a partner is the last one between
        // the two.
        const bool isFirst = !met.contains(partner);
        met << partner;
        const bool isReceived = letter.to == reader.id;
        // What is neither Partners nor Received is Followed here, as list() sends the remaining
        // kinds elsewhere. The partner must still have an account, for the result of find() is
        // used unchecked.
        if (kind == Partners ? isFirst
                             : isReceived && (kind == Received || m_server->accounts.find(partner)->isBot))
            letters << letter;
    }
    return letters;
}

OutMessage PrivateMail::letters(const Account &reader, int kind, int offset, int count) const
{
    // Cut after the filter, so the offset counts letters of this kind: offset 10 and count 5 give
    // the 11th to the 15th of them.
    const QList<Letter> letters = lettersOf(reader, kind).mid(offset, count);
    OutMessage answer = Session::answerTo("PM.LIST");
    answer.writeByte(int(letters.size()));
    for (const Letter &letter : letters) {
        const Account &partner = *m_server->accounts.find(letter.partnerOf(reader));
        answer.writeLong(letter.time).writeLong(partner.id).writeAscii(partner.name);
        answer.writeShort(partner.avatar).writeAscii({}).writeLong(0).writeString(letter.text);
        // His own letters appear as read, whatever the other one has done with them.
        answer.writeByte(letter.isRead || letter.from == reader.id);
        // Bots count as present even without a session.
        answer.writeByte(partner.isBot || m_server->sessionOf(partner));
    }
    return answer;
}

OutMessage PrivateMail::conversation(const Account &reader, qint64 partner, int offset,
                                     int count) const
{
    QList<ChatRooms::Line> lines;
    for (const Letter &letter : m_letters) {
        // Takes both directions and keeps the newest first; the cut by offset and count is left to
        // ChatRooms::page().
        if ((letter.from == reader.id && letter.to == partner)
            || (letter.from == partner && letter.to == reader.id))
            lines << ChatRooms::Line{letter.time, m_server->accounts.find(letter.from)->name,
                                     letter.text};
    }
    return ChatRooms::page("PM.LIST", lines, offset, count);
}
