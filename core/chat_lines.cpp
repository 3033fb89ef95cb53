/*
 * Keeps the end of a conversation as a list model and merges what reaches it by several routes.
 * New lines pass through add, which drops the second telling of a line and trims the front.
 * askOlder sends a question, reads the page in the reply and lets addOlder put it before the
 * beginning, less the part that is held already. The page state follows that question from Awaited
 * to Known or Missing.
 */
#include "core/chat_lines.h"

#include "core/global_state.h"
#include "net/server_connection.h"

using namespace Qt::StringLiterals;

// With so many lines no older ones are asked for, and each new one takes the place of the oldest.
static constexpr int Most = 100;

ChatLines::ChatLines(QObject *parent) : QAbstractListModel(parent)
{
    // Rows are removed only in add, right before one is inserted, so the removal needs no signal
    // of its own.
    connect(this, &ChatLines::rowsInserted, this, &ChatLines::changed);
    connect(this, &ChatLines::modelReset, this, &ChatLines::changed);
}

void ChatLines::clear()
{
    m_isAsking = false;
    beginResetModel();
    m_lines.clear();
    endResetModel();
}

void ChatLines::setPage(Page page)
{
    m_page = page;
    Q_EMIT pageChanged();
}

// The other way takes a moment at most. What the server has answered stands as it was written, and it may
// tell it back in other words.
bool ChatLines::wasTold(const ChatLine &line, Way way)
{
    constexpr double LongestLag = 5;
    const double now = FrameClock::instance().unscaledTime();
    m_news.removeIf([=](const News &news) { return now - news.time > LongestLag; });
    const auto told = std::find_if(m_news.cbegin(), m_news.cend(), [&](const News &news) {
        return news.way != way
               && (news.line == line || (news.way == Answer && news.line.sender == line.sender));
    });
    if (told == m_news.cend()) {
        m_news << News{line, way, now};
        return false;
    }
    // One telling cancels just one other. If a line comes twice as Message and twice as Broadcast,
    // two entries are stored and both are used up, so it stands there twice and not four times.
    m_news.erase(told);
    return true;
}

bool ChatLines::add(const ChatLine &line, Way way)
{
    if (wasTold(line, way))
        return false;
    if (m_lines.size() >= Most) {
        beginRemoveRows({}, 0, 0);
        m_lines.removeFirst();
        endRemoveRows();
    }
    const int end = int(m_lines.size());
    beginInsertRows({}, end, end);
    m_lines << line;
    endInsertRows();
    return true;
}

bool ChatLines::takesOlder() const
{
    return m_lines.size() < Most;
}

// As the server sends it, of a channel or between two players.
static QList<ChatLine> readPage(InMessage &message, ChatLine (*shown)(const ChatLine &line))
{
    QList<ChatLine> page;
    message.readRows(message.readByte(), [&] {
        // Read only to get past it to the sender.
        message.readLong();
        // The braces make the sender be read before the text; as arguments in parentheses the two
        // reads would have no fixed order.
        ChatLine line{message.readAscii(), message.readString()};
        if (shown)
            line = shown(line);
        if (!line.sender.isEmpty() || !line.text.isEmpty())
            page << line;
    });
    return page;
}

void ChatLines::askOlder(const OutMessage &question, ChatLine (*shown)(const ChatLine &line))
{
    if (!takesOlder() || m_isAsking)
        return;
    m_isAsking = true;
    setPage(Awaited);
    const auto end = [this](Page page) {
        m_isAsking = false;
        setPage(page);
    };
    // The number of lines is taken now, when the question goes out. Comparing it with the number
    // at the reply tells addOlder how many were said in between.
    server().ask(question, this, [=, this, held = rowCount()](InMessage &reply) {
        const QList<ChatLine> page = readPage(reply, shown);
        if (reply.isOk())
            addOlder(page, held);
        end(reply.isOk() ? Known : Missing);
    }, [=](RequestEnd) { end(Missing); });
}

void ChatLines::addOlder(const QList<ChatLine> &page, int askedBehind)
{
    // Lines that were said meanwhile have moved the page, which then begins with what is held.
    qsizetype known = std::min(m_lines.size() - askedBehind, page.size());
    if (known < 0)
        return; // the conversation has begun anew
    // The page has its newest line first, so it is compared backwards with the oldest lines held.
    // With 10 lines at the question and 12 now, up to 2 may overlap; the count shrinks until they
    // match, and at 0 the empty range always does.
    while (!std::equal(page.rend() - known, page.rend(), m_lines.begin()))
        --known;
    if (known == page.size())
        return;
    beginInsertRows({}, 0, int(page.size() - known) - 1);
    // This can bring the list above Most, as 99 lines still take a whole page. From then on add
    // removes one line for each new one, and the length stays.
    m_lines = QList(page.rbegin(), page.rend() - known) + m_lines;
    endInsertRows();
}

QStringList ChatLines::preview() const
{
    QStringList texts;
    for (const ChatLine &line : m_lines.last(std::min<qsizetype>(m_lines.size(), 3)))
        texts << (line.sender + u": "_s + line.text).simplified();
    return texts;
}

int ChatLines::rowCount(const QModelIndex &parent) const
{
    return parent.isValid() ? 0 : int(m_lines.size());
}

static ChatLines::Look lookOf(const ChatLine &line)
{
    const QString &player = GlobalState::accountName;
    if (line.sender == player)
        return ChatLines::Own;
    if (line.sender.compare(u"admin", Qt::CaseInsensitive) == 0)
        return ChatLines::Admin;
    // Every text contains the empty string, so without the first check each line would count as a
    // mention while no name is known.
    return !player.isEmpty() && line.text.contains(player) ? ChatLines::Mention : ChatLines::Plain;
}

enum Role { Sender = Qt::UserRole, Text, Picture, LookRole };

QVariant ChatLines::data(const QModelIndex &index, int role) const
{
    const ChatLine &line = m_lines[index.row()];
    switch (role) {
    case Sender: return line.sender;
    case Text: return line.text;
    case Picture: return line.picture;
    case LookRole: return lookOf(line);
    }
    return {};
}

QHash<int, QByteArray> ChatLines::roleNames() const
{
    return {{Sender, "sender"}, {Text, "text"}, {Picture, "picture"}, {LookRole, "look"}};
}
