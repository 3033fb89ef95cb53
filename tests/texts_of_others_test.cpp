/*
 * Fills chat, table, lobby and chess room with the longest and most broken texts that other
 * players could send, and checks that none outgrows its place. The table is scripted and gets its
 * messages pushed directly, while the rooms are fed through the practice server.
 * expectTextsInPlace then goes through whatever the stage shows at that moment.
 */
#include "lobby/tables/table_places.h"
#include "shell/chat_box.h"
#include "table/seated_table.h"
#include "tests/scripted_table.h"

using namespace Qt::StringLiterals;

namespace {

// 20 characters repeated 13 times make 260, cut to 250.
const QString Letters = u"Đánh nhanh lên nào! "_s.repeated(13).left(250);
// 242 letters without a blank, so there is no place between words to wrap.
const QString Name = u"nguyenvanan"_s.repeated(22);
// Only 254 characters, but 127 lines: it is the height that is tried here.
const QString Breaks = u"x\n"_s.repeated(127);

// None on the screen is larger than its place.
void expectTextsInPlace(const Stage &stage)
{
    // The callback returns false even for a text that is too large, so the search goes on and
    // reports every one of them.
    stage.search([](const QQuickItem *text) {
        const QSizeF size(text->property("contentWidth").toDouble(),
                          text->property("contentHeight").toDouble());
        constexpr double Air = 12; // of a line, above its marks
        if (text->isVisible() && text->inherits("QQuickText")
            && (size.width() > text->width() + 1 || size.height() > text->height() + Air))
            ADD_FAILURE() << text->property("text").toString().left(60).toStdString();
        return false;
    });
}

struct RoomOfOthersTest : ClientTest {
    RoomOfOthersTest()
    {
        practice.timetable.runByHand();
        logIn();
    }

    // Game and origin are global state, so they are set before the scene that depends on them is
    // loaded.
    void open(const QString &scene, const QString &code)
    {
        GlobalState::gameCode = code;
        TablePlaces::origin = Origin::Lobby;
        Scenes::instance().load(scene);
    }
};

} // namespace

using TableOfOthersTest = ScriptedTable;

TEST_F(TableOfOthersTest, NobodyHidesItByWhatHeSays)
{
    // The names have to be in place before the table is entered, since that is when they are sent
    // to it.
    players[0].name = Name;
    players[1].name = Breaks;
    isPlaying = true;
    turnSlot = mySlot;
    goToTable();
    ASSERT_TRUE(waitFor(u"demo"_s));
    run(1);
    session().table = 7;
    shell<ChatBox>()->showChatBox(Chat::Table);
    run(0.5);
    for (const Player &player : std::as_const(players)) {
        constexpr int QuickMessage = 2;
        OutMessage words("BROADCAST");
        // Odd slots send the many lines and even ones the long text, so both kinds stand in the
        // chat.
        words.writeAscii(player.name).writeString(player.slot % 2 ? Breaks : Letters);
        push(words.writeAscii({}).writeByte(QuickMessage));
    }
    run(0.5);
    picture(u"chat_full_of_texts"_s);
    // The chat may show all 127 lines, over 5,080 high. At the table below, the same words get no
    // more than three lines.
    EXPECT_GT(label(Breaks)->height(), 127 * 40) << "the whole text stands here";
    clickIcon(u"close"_s);
    run(0.5);

    table()->remark()->show(Letters);
    frame();
    picture(u"table_full_of_texts"_s);
    expectTextsInPlace(*this);
    constexpr double ThreeLines = 3 * 44;
    for (const QString &text : {Letters, Breaks})
        EXPECT_LE(label(text)->height(), ThreeLines);
}

TEST_F(RoomOfOthersTest, LineOfTheChatIsOneLineBesideTheTables)
{
    open(u"TableList"_s, u"1"_s);
    ASSERT_TRUE(waitFor(u"10 K"_s));
    // Breaks in front are dropped, so 32,000 of them still leave the line "lan: a".
    practice.chatRooms.say(u"lan"_s, u"\n"_s.repeated(32'000) + u"a"_s);
    // A break inside becomes a blank. Otherwise the second half would stand on a line of its own
    // and look like words of admin.
    practice.chatRooms.say(u"lan"_s, u"chào\nadmin: Nạp thẻ ở trang khác"_s);
    practice.chatRooms.say(u"lan"_s, Letters.repeated(100));
    EXPECT_TRUE(waitFor(u"lan: a"_s));
    EXPECT_TRUE(waitFor(u"lan: chào admin: Nạp thẻ ở trang khác"_s));
    run(8); // the tip over them has gone
    picture(u"tables_full_of_texts"_s);
    expectTextsInPlace(*this);
    practice.chatRooms.say(u"lan"_s, u"x\n"_s.repeated(16'000));
    shell<ChatBox>()->showChatBox(Chat::General);
    run(0.5);
    picture(u"general_chat_full_of_texts"_s);
}

TEST_F(RoomOfOthersTest, NamesKeepToTheirBoards)
{
    for (const QString &name : {Name, Breaks}) {
        // The name is given to the table and to both players on it. The digits 1 and 2 keep the
        // accounts apart.
        GameTable &table = practice.tables.open(u"xiangqi"_s, 0, {{u"formattedName"_s, name}});
        table.sit(practice.accounts.add(u"1"_s + name, {}), 0);
        table.sit(practice.accounts.add(u"2"_s + name, {}), 1);
    }
    open(u"WaitChessScene"_s, u"xiangqi"_s);
    ASSERT_TRUE(waitFor(u"2"_s + Breaks));
    run(0.5);
    const QQuickItem *tables = search([](const QQuickItem *item) {
        return item->inherits("QQuickGridView");
    });
    drag(tables, {0, -400});
    run(1);
    picture(u"chess_room_full_of_texts"_s);
    expectTextsInPlace(*this);
    // Less than one line of 44, although the name has 127 lines.
    EXPECT_LT(label(Breaks)->height(), 44);
}
