/*
 * Checks how the list of chat lines grows at both ends, by new lines through add() and by pages of
 * earlier ones through addOlder(), and how doubles are told from lines really said twice. The
 * tests read the model, where row 0 is the oldest line. Two shared states matter: the frame clock,
 * which limits how long doubles are joined, and the account name, which decides how a line looks.
 */
#include "core/chat_lines.h"
#include "core/global_state.h"
#include "engine/frame_clock.h"

#include <gtest/gtest.h>

using namespace Qt::StringLiterals;

namespace {

// Each letter is a line.
QList<ChatLine> page(const QString &texts)
{
    QList<ChatLine> lines;
    for (const QChar text : texts)
        lines << ChatLine{u"lan"_s, text};
    return lines;
}

QString textsOf(const ChatLines &lines)
{
    QString texts;
    for (int row = 0; row < lines.rowCount(); ++row)
        texts += lines.data(lines.index(row), lines.roleNames().key("text")).toString();
    return texts;
}

} // namespace

TEST(ChatLinesTest, OlderPageIsJoinedToWhatIsHeld)
{
    struct Case {
        const char *why;
        QString held;
        int askedBehind;
        QString page; // its newest line first
        QString joined;
    };
    // askedBehind is how many lines were held when the page was asked for. With defg and 3, one
    // line has come since, so the page may overlap by one: the d of dcb is dropped. With aab and 3
    // none has come, so both a of the page are older lines and stay. Holding fewer than
    // askedBehind, as with a and 3, means the list was begun anew, and the page is dropped.
    const Case cases[] = {
        {"first page", u""_s, 0, u"cba"_s, u"abc"_s},
        {"next page", u"def"_s, 3, u"cba"_s, u"abcdef"_s},
        {"somebody spoke meanwhile", u"defg"_s, 3, u"dcb"_s, u"bcdefg"_s},
        {"he spoke after the page was made", u"defg"_s, 3, u"cba"_s, u"abcdefg"_s},
        {"the same was said twice", u"aab"_s, 3, u"aac"_s, u"caaaab"_s},
        {"nothing new", u"ab"_s, 1, u"a"_s, u"ab"_s},
        {"no older lines", u"ab"_s, 2, u""_s, u"ab"_s},
        {"asked before the channel was changed", u"a"_s, 3, u"xyz"_s, u"a"_s},
    };
    for (const Case &each : cases) {
        ChatLines lines;
        for (const ChatLine &line : page(each.held))
            lines.add(line);
        lines.addOlder(page(each.page), each.askedBehind);
        EXPECT_EQ(textsOf(lines), each.joined) << each.why;
    }
}

TEST(ChatLinesTest, NewLineTakesThePlaceOfTheOldestWhenFull)
{
    ChatLines lines;
    int changes = 0;
    QObject::connect(&lines, &ChatLines::changed, [&] { ++changes; });
    EXPECT_EQ(lines.preview(), QStringList());
    for (int i = 0; i < 101; ++i) {
        // Older lines are welcome while fewer than 100 are held, so the answer turns false before
        // the 101st line is added.
        EXPECT_EQ(lines.takesOlder(), i < 100);
        lines.add({u"lan"_s, QString::number(i)});
    }
    EXPECT_EQ(lines.rowCount(), 100);
    EXPECT_EQ(lines.preview(), (QStringList{u"lan: 98"_s, u"lan: 99"_s, u"lan: 100"_s}));
    EXPECT_EQ(changes, 101);
}

TEST(ChatLinesTest, LineToldInTwoWaysIsOneLine)
{
    constexpr auto Message = ChatLines::Message, Broadcast = ChatLines::Broadcast;
    const std::tuple<const char *, QList<ChatLines::Way>, int> cases[] = {
        {"told by one chat", {Message}, 1},
        {"by both", {Message, Broadcast}, 1},
        {"said twice", {Broadcast, Broadcast}, 2},
        {"said twice and told by both", {Message, Message, Broadcast, Broadcast}, 2},
        {"one after the other", {Message, Broadcast, Broadcast, Message}, 2},
    };
    // A line joins an equal one that the other way has not told yet. In the last case the first
    // Broadcast joins the first Message, the second Broadcast begins a new line and the last
    // Message joins that one: two lines.
    for (const auto &[why, ways, count] : cases) {
        ChatLines lines;
        for (const ChatLines::Way way : ways)
            lines.add({u"lan"_s, u"hi"_s}, way);
        EXPECT_EQ(lines.rowCount(), count) << why;
    }
    ChatLines lines;
    lines.add({u"lan"_s, u"hi"_s}, Message);
    // 24 steps of 0.25 move the clock on by 6, too long for the two to be joined.
    for (int i = 0; i < 24; ++i)
        FrameClock::instance().advance(0.25);
    lines.add({u"lan"_s, u"hi"_s}, Broadcast);
    EXPECT_EQ(lines.rowCount(), 2) << "she says it again later";
}

TEST(ChatLinesTest, LooksTellWhomALineConcerns)
{
    GlobalState::accountName = u"demo"_s;
    // The player's own name is compared with its case, so Demo is somebody else. The admin's is
    // not, but must match as a whole, so admin1 is plain. Admin goes before Mention.
    const std::tuple<QString, QString, ChatLines::Look> cases[] = {
        {u"demo"_s, u"admin ơi"_s, ChatLines::Own},
        {u"Demo"_s, u"chào"_s, ChatLines::Plain},
        {u"lan"_s, u"chào demo"_s, ChatLines::Mention},
        {u"Admin"_s, u"chào"_s, ChatLines::Admin},
        {u"aDMIN"_s, u"chào demo"_s, ChatLines::Admin},
        {u"admin1"_s, u"tôi là admin"_s, ChatLines::Plain},
    };
    ChatLines lines;
    for (const auto &[sender, text, look] : cases) {
        lines.add({sender, text});
        const QModelIndex last = lines.index(lines.rowCount() - 1);
        EXPECT_EQ(lines.data(last, lines.roleNames().key("look")).toInt(), look)
            << text.toStdString();
    }
}
