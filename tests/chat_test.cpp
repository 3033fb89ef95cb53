/*
 * Drives the chat window by clicks and keys against the practice server and reads the outcome off
 * the screen. The player is logged in as demo; a second one, lan, is a peer that speaks in
 * messages. Many tests hold back, refuse or replace the server's answer to one command, act, and
 * then look where the text has ended up: in a line, a bubble, a notice or back in the field.
 */
#include "core/global_state.h"
#include "core/open_table.h"
#include "engine/picture.h"
#include "engine/scroll_list.h"
#include "shell/chat_box.h"
#include "tests/client.h"
#include "tests/peer.h"

#include <QTest>

using namespace Qt::StringLiterals;

namespace {

// Keeps the bubbles it is told to show, as player|text|emoticon; the last part is empty for plain
// text.
struct Table : OpenTable {
    using OpenTable::OpenTable;
    void showChatPanels(const QString &player, const QString &text, const QString &emoticon) override
    {
        bubbles << player + u'|' + text + u'|' + emoticon;
    }
    void balanceChanged(int, qint64, qint64) override {}
    QStringList bubbles;
};

struct ChatTest : ClientTest {
    ChatTest() { logIn(); }

    void open(Chat::Channel channel)
    {
        shell<ChatBox>()->showChatBox(channel);
        run(0.4);
    }

    // Into the field on the screen.
    void write(const QString &text)
    {
        // The hint is what gets clicked, and it shows while the field is empty, so write() needs
        // an empty field. To send text that is still there, call send() alone.
        click(u"Nhập tin nhắn…"_s);
        type(text);
    }
    void send() { QTest::keyClick(&window, Qt::Key_Return); }

    void pullToTop()
    {
        QQuickItem *list = search([](const QQuickItem *item) {
            return item->isVisible() && qobject_cast<const ScrollList *>(item);
        });
        // The limit of 60 pulls ends the loop even if the list never reports its top. The run()
        // afterwards leaves time for older lines to load.
        for (int i = 0; i < 60 && !list->property("atYBeginning").toBool(); ++i)
            drag(list, {0, 300});
        run(2);
    }

    // Who has written to the player.
    const Account &openLetterOfLan()
    {
        const Account &lan = *practice.accounts.find(u"lan"_s);
        practice.privateMail.write(lan, *session().account, u"Chào bạn"_s);
        open(Chat::Private);
        EXPECT_TRUE(waitFor(u"Chào bạn"_s));
        return lan;
    }

    // Both players sit down at one table.
    void sitDown()
    {
        GlobalState::gameCode = u"xocdia"_s;
        for (Session *player : practice.sessions())
            player->table = 7;
    }

    Peer peer{practice, u"lan"_s};
};

} // namespace

TEST_F(ChatTest, PlayersTalkToEverybody)
{
    // lan follows the channel too, and the answer is awaited so that she is listening before demo
    // writes.
    peer.send(OutMessage("CHAT.SUBS").writeByte(1).writeLong(0));
    peer.receive("CHAT.SUBS");
    open(Chat::General);
    ASSERT_TRUE(waitFor(u"Có ai làm ván Phỏm không?"_s));

    write(u"Chào cả nhà, mình mới vào"_s);
    send();
    InMessage heard = peer.receive("CHAT.MSG");
    heard.readByte();
    EXPECT_EQ(heard.readAscii(), u"demo"_s);
    EXPECT_EQ(heard.readString(), u"Chào cả nhà, mình mới vào"_s);
    ASSERT_TRUE(waitFor(u"Chào cả nhà, mình mới vào"_s));

    // The tags must appear as typed, since waitFor() looks for the whole text with them in it.
    const QString reply = u"<b>demo</b> ơi, vào bàn <img src='x'> với mình đi, đang thiếu một "
                          "người, đủ bốn người là chơi ngay, ai thắng mời nước nhé!"_s;
    peer.send(OutMessage("CHAT.SEND").writeString(reply).writeByte(1).writeLong(0));
    ASSERT_TRUE(waitFor(reply));
    practice.chatRooms.say(u"admin"_s, u"Tối nay 20 giờ có sự kiện hũ vàng"_s);
    ASSERT_TRUE(waitFor(u"Tối nay 20 giờ có sự kiện hũ vàng"_s));
    session().push(OutMessage("BROADCAST").writeAscii(u"minh"_s).writeString(u"Xin chào cả sảnh"_s)
                       .writeAscii({}).writeByte(0));
    ASSERT_TRUE(waitFor(u"Xin chào cả sảnh"_s));
    picture(u"chat_general"_s);
}

TEST_F(ChatTest, OlderLinesLoadAboveAndNewOnesLeaveTheReaderAlone)
{
    const QString story = u" kể chuyện thật dài, ai rảnh thì đọc cho vui nhé"_s;
    for (int i = 1; i <= 151; ++i)
        practice.chatRooms.say(u"minh"_s, u"Dòng %1"_s.arg(i) + story.repeated(i % 5 ? 0 : i % 4));
    open(Chat::General);
    ASSERT_TRUE(waitFor(u"Dòng 151"_s));
    run(0.5);

    practice.answerLate("CHAT.LOAD", 20);
    pullToTop();
    const QPointF place = centre(label(u"Dòng 72"_s));
    const ChatLines *lines = shell<Chat>()->lines(Chat::General);
    EXPECT_EQ(lines->rowCount(), 80);
    practice.delays.advance(20);
    ASSERT_TRUE(waitFor([=] { return lines->rowCount() > 80; }));
    // Lets the new rows be laid out before the places are compared.
    draw();
    EXPECT_EQ(centre(label(u"Dòng 72"_s)), place);

    // He goes on reading while others talk, until he talks himself.
    practice.chatRooms.say(u"minh"_s, u"Có ai không?"_s);
    run(0.5);
    EXPECT_EQ(centre(label(u"Dòng 72"_s)), place);
    picture(u"chat_history"_s);
    write(u"Mình đây"_s);
    send();
    ASSERT_TRUE(waitFor(u"Mình đây"_s));
    EXPECT_TRUE(label(u"Có ai không?"_s));
    practice.chatRooms.say(u"minh"_s, u"Vào chơi nhé"_s);
    EXPECT_TRUE(waitFor(u"Vào chơi nhé"_s));
}

TEST_F(ChatTest, TableHearsPhrasesAndEmoticonsOverItsSeats)
{
    sitDown();
    Table table(u"xocdia"_s);
    // Belongs to another game than the one sitDown() sets, so it must get no bubble.
    Table elsewhere(u"xito"_s);
    const auto shout = [&](const QString &text, const QString &emoticon, int type) {
        peer.send(OutMessage("BROADCAST").writeString(text).writeAscii(emoticon).writeByte(type));
    };
    const auto showing = [](const QString &name) {
        return [name](const QQuickItem *item) {
            const auto *picture = qobject_cast<const Picture *>(item);
            return picture && picture->isVisible() && picture->source().endsWith(name + u".svg"_s);
        };
    };

    // Also before any chat window has been opened.
    shout(u"Chào bàn"_s, {}, 2);
    shout(u"beer"_s, u"beer"_s, 1);
    shout(u"nothing"_s, u"nothing"_s, 1);
    ASSERT_TRUE(waitFor([&] { return table.bubbles.size() == 2; }));
    open(Chat::Table);
    ASSERT_TRUE(waitFor(u"nothing"_s));
    EXPECT_TRUE(search(showing(u"ico_emo_beer"_s)));
    // The line "nothing" is on the screen by now, so a bubble for it would be here too: an unknown
    // emoticon gives a line and no bubble.
    EXPECT_EQ(table.bubbles, (QStringList{u"lan|Chào bàn|"_s, u"lan|beer|beer"_s}));

    shout(u"money"_s, {}, 2);
    EXPECT_TRUE(waitFor(u"money"_s)) << "a typed word stays a word";

    write(u"Vào tiền đi mọi người"_s);
    send();
    ASSERT_TRUE(waitFor(u"Vào tiền đi mọi người"_s));
    EXPECT_EQ(table.bubbles.last(), u"demo|Vào tiền đi mọi người|"_s);
    picture(u"chat_table"_s);

    click(u"Chẵn nè!"_s);
    ASSERT_TRUE(waitFor([&] { return table.bubbles.last() == u"demo|Chẵn nè!|"_s; }));
    run(0.5);
    EXPECT_FALSE(label(u"Chẵn nè!"_s)) << "the table is in sight again";

    open(Chat::Table);
    click(search(showing(u"smile"_s)));
    picture(u"chat_emoticons"_s);
    click(search(showing(u"ico_emo_love"_s)));
    ASSERT_TRUE(waitFor([&] { return table.bubbles.last() == u"demo|love|love"_s; }));
    EXPECT_TRUE(elsewhere.bubbles.isEmpty());
}

TEST_F(ChatTest, RefusedLineAtTheTableIsToldAndAnAnswerIsNoLine)
{
    sitDown();
    open(Chat::Table);
    practice.refuseNext("BROADCAST", u"Bạn chat quá nhanh"_s);
    write(u"Nhanh lên nào"_s);
    send();
    dismiss(u"Bạn chat quá nhanh"_s);
    // This handler answers without passing the line on. Its OK must not be taken for something
    // said, and the client may not add the typed line on its own, so both channels stay empty.
    practice.on("BROADCAST", [](Session &session, InMessage &) {
        session.answer(Session::answerTo("BROADCAST").writeString(u"OK"_s).writeLong(7));
    });
    write(u"Tới ai rồi?"_s);
    send();
    run(0.5);
    EXPECT_EQ(shell<Chat>()->lines(Chat::Table)->rowCount(), 0);
    EXPECT_EQ(shell<Chat>()->lines(Chat::General)->rowCount(), 0);
}

TEST_F(ChatTest, WhatIsTypedStaysWithItsTab)
{
    sitDown();
    open(Chat::Table);
    write(u"Bài mình đẹp lắm"_s);
    click(u"Thế giới"_s);
    EXPECT_FALSE(label(u"Bài mình đẹp lắm"_s));
    // The field of this tab is empty, so nothing may go out. That is checked once the next line
    // has shown, by when a wrongly sent one would have shown too.
    send();
    write(u"Chào cả nhà"_s);
    send();
    ASSERT_TRUE(waitFor(u"Chào cả nhà"_s));
    EXPECT_FALSE(label(u"Bài mình đẹp lắm"_s));
    click(u"Bàn chơi"_s);
    run(0.2);
    EXPECT_FALSE(label(u"Chào cả nhà"_s));
}

TEST_F(ChatTest, BegunLetterWaitsForItsPartner)
{
    openLetterOfLan();
    click(u"thuytien"_s);
    run(0.2);
    write(u"Hẹn tối mai"_s);
    const auto isInField = [this] {
        return search([](const QQuickItem *item) {
            return item->isVisible() && item->property("text") == u"Hẹn tối mai"_s;
        });
    };
    click(u"Thế giới"_s);
    run(0.2);
    EXPECT_FALSE(isInField());
    click(u"Riêng tư"_s);
    // The draft is back together with its partner: the greeting checked next is thuytien's, not
    // the letter of lan.
    EXPECT_TRUE(waitFor(isInField));
    EXPECT_TRUE(waitFor(u"Chào bạn mới! Cần gì cứ nhắn mình nhé."_s));
    click(u"lan"_s);
    run(0.2);
    EXPECT_FALSE(isInField()) << "it was meant for somebody else";
}

TEST_F(ChatTest, PrivateMessagesGoThereAndBack)
{
    const Account &player = *practice.accounts.find(u"demo"_s);
    const Account &lan = *practice.accounts.find(u"lan"_s);
    for (int i = 1; i <= 20; ++i)
        practice.privateMail.write(lan, player, u"Thư %1"_s.arg(i));
    open(Chat::Private);
    ASSERT_TRUE(waitFor(u"Thư 20"_s));
    EXPECT_TRUE(label(u"Online"_s));
    run(0.2);
    // The first pull makes older letters load above, and the second goes on through them to the
    // first.
    pullToTop();
    pullToTop();
    EXPECT_TRUE(label(u"Thư 1"_s));

    // A refused message can be sent again.
    practice.refuseNext("PM.CREATE", u"Người chơi đang bận"_s);
    write(u"Làm ván Phỏm không?"_s);
    send();
    ASSERT_TRUE(waitFor(u"Người chơi đang bận"_s));
    run(0.3);
    click(u"Đóng"_s);
    run(0.3);
    send();
    InMessage letter = peer.receive("PM.CREATE");
    EXPECT_EQ(letter.readLong(), player.id);
    EXPECT_EQ(letter.readAscii(), u"demo"_s);
    EXPECT_EQ(letter.readString(), u"Làm ván Phỏm không?"_s);
    ASSERT_TRUE(waitFor(u"Làm ván Phỏm không?"_s));

    // Tags are gone when a private message shows, while the general channel shows them as typed.
    const QString answer = u"<b>Có</b> chứ, chờ mình 5 phút"_s;
    peer.send(OutMessage("PM.CREATE").writeAscii(u"demo"_s).writeString(answer));
    ASSERT_TRUE(waitFor(u"Có chứ, chờ mình 5 phút"_s));
    picture(u"private_messages"_s);
}

TEST_F(ChatTest, LetterIsSentHoweverTheServerSaysSo)
{
    const Account &lan = openLetterOfLan();
    bool answers = false, pushes = false;
    // The flags are captured by reference, so the loop below changes how the server behaves from
    // letter to letter without setting a new handler.
    practice.on("PM.CREATE", [&](Session &session, InMessage &request) {
        request.readAscii();
        const QString text = request.readString();
        if (answers) // with more than a status
            session.answer(Session::answerTo("PM.CREATE").writeLong(41).writeString(text));
        if (pushes) {
            session.push(OutMessage("PM.CREATE").writeLong(lan.id).writeAscii(u"demo"_s)
                             .writeString(text.simplified()));
        }
    });
    // The last two texts have a double space that the pushed copy has as a single one. The client
    // must still know the letter as its own and not show it twice.
    const std::tuple<bool, bool, QString> habits[] = {
        {true, false, u"Một"_s}, {false, true, u"Hai"_s}, {true, true, u"Ba"_s},
        {false, true, u"Bốn  chữ"_s}, {true, true, u"Năm  chữ"_s}};
    for (const auto &[doesAnswer, doesPush, text] : habits) {
        answers = doesAnswer;
        pushes = doesPush;
        write(text);
        send();
        const QStringList shown{text, text.simplified()}; // as he or the server wrote it
        ASSERT_TRUE(waitFor([&] { return label(shown[0]) || label(shown[1]); })) << text.toStdString();
        run(0.3);
        EXPECT_TRUE(label(u"Nhập tin nhắn…"_s)) << "the field is empty again";
    }
    // With neither answer nor push the client gives up within the 10 that run() lets pass, says so
    // and puts the letter back.
    answers = pushes = false;
    write(u"Sáu"_s);
    send();
    run(10);
    dismiss(u"Máy chủ không trả lời. Vui lòng thử lại."_s);
    answers = true;
    send(); // it is back in the field
    run(1.3);
    int lines = 0;
    // The predicate accepts nothing, so search() visits the whole scene and serves to count the
    // items with a look, which are the lines. The letter of lan, the five of the loop and the one
    // sent again make 7; one both answered and pushed counts once.
    search([&](const QQuickItem *item) {
        lines += item->isVisible() && item->property("look").isValid();
        return false;
    });
    EXPECT_EQ(lines, 7);
}

TEST_F(ChatTest, LettersLeaveTheFieldAtOnceAndRefusedOnesAreNotLost)
{
    const Account &lan = openLetterOfLan();
    QStringList letters;
    practice.on("PM.CREATE", [&](Session &, InMessage &request) {
        request.readAscii();
        letters << request.readString();
    });
    for (const QString &text : {u"Một"_s, u"Hai"_s, u"Ba"_s, u"Bốn"_s}) {
        write(text);
        send();
    }
    ASSERT_TRUE(waitFor([&] { return letters.size() == 4; }));
    // Answer and push report the same letter. Were each taken for a letter of its own, the four
    // reports would settle all four and none would be left to refuse.
    for (const QString &text : {u"Một"_s, u"Hai"_s}) { // a server may say so twice
        session().push(Session::answerTo("PM.CREATE"));
        session().push(OutMessage("PM.CREATE").writeLong(lan.id).writeAscii(u"demo"_s).writeString(text));
    }
    ASSERT_TRUE(waitFor(u"Hai"_s));
    EXPECT_TRUE(label(u"Một"_s));
    EXPECT_TRUE(label(u"Nhập tin nhắn…"_s));
    // A refusal concerns the oldest letter still waiting. Ba comes first and returns to the empty
    // field; Bốn then finds the field taken, so the next notice quotes it instead.
    session().refuse("PM.CREATE", u"Người chơi đang bận"_s);
    dismiss(u"Người chơi đang bận"_s);
    session().refuse("PM.CREATE", u"Người chơi đang bận"_s);
    const QString lost = u"Người chơi đang bận\nChưa gửi được tin nhắn cho lan: “Bốn”"_s;
    ASSERT_TRUE(waitFor(lost));
    run(0.5);
    picture(u"letter_refused"_s);
    dismiss(lost);
    send();
    ASSERT_TRUE(waitFor([&] { return letters.size() == 5; }));
    EXPECT_EQ(letters.last(), u"Ba"_s) << "it is back in the field";
}

TEST_F(ChatTest, MessageOfThePartnerIsNoAnswerToHisOwn)
{
    const Account &lan = openLetterOfLan();
    practice.answerLate("PM.CREATE", 20);
    practice.refuseNext("PM.CREATE", u"Người chơi đang bận"_s);
    write(u"Vào bàn mình đi"_s);
    send();
    run(0.1);
    // This arrives while demo's own letter is unanswered. If it passed for the answer, his letter
    // would count as sent and the refusal that follows could not bring it back.
    practice.privateMail.write(lan, *session().account, u"Bạn đang ở đâu?"_s);
    ASSERT_TRUE(waitFor(u"Bạn đang ở đâu?"_s));
    practice.delays.advance(20);
    ASSERT_TRUE(waitFor(u"Người chơi đang bận"_s));
    run(0.3);
    click(u"Đóng"_s);
    run(0.3);
    send();
    InMessage letter = peer.receive("PM.CREATE");
    letter.readLong();
    letter.readAscii();
    EXPECT_EQ(letter.readString(), u"Vào bàn mình đi"_s) << "it was still in the field";
}

TEST_F(ChatTest, LateAnswerOfOnePartnerNeverShowsUnderAnother)
{
    const Account &player = *practice.accounts.find(u"demo"_s);
    practice.privateMail.write(*practice.accounts.find(u"minh"_s), player, u"Của Minh"_s);
    practice.privateMail.write(*practice.accounts.find(u"lan"_s), player, u"Của Lan"_s);
    open(Chat::Private);
    ASSERT_TRUE(waitFor(u"Của Lan"_s));

    // The lists of minh and thuytien are both under way when she is the chosen partner. Letting
    // them through together must show hers and leave out his.
    practice.answerLate("PM.LIST", 20);
    click(u"minh"_s);
    run(0.1);
    click(u"thuytien"_s);
    run(0.1);
    EXPECT_FALSE(label(u"Của Lan"_s));
    practice.delays.advance(20);
    ASSERT_TRUE(waitFor(u"Chào bạn mới! Cần gì cứ nhắn mình nhé."_s));
    EXPECT_FALSE(label(u"Của Minh"_s));

    // Nor does what was sent to the one.
    practice.answerLate("PM.CREATE", 20);
    write(u"Chào Tiên"_s);
    send();
    run(0.1);
    click(u"minh"_s);
    ASSERT_TRUE(waitFor(u"Của Minh"_s));
    practice.delays.advance(20);
    run(0.5);
    EXPECT_FALSE(label(u"Chào Tiên"_s));
    // This is thuytien's reply to the letter. It may not show under minh, but has to be there when
    // the player returns to her.
    EXPECT_FALSE(label(u"Cảm ơn bạn đã nhắn, lát nữa chơi một ván nhé!"_s));
    click(u"thuytien"_s);
    EXPECT_TRUE(waitFor(u"Cảm ơn bạn đã nhắn, lát nữa chơi một ván nhé!"_s));
}

TEST_F(ChatTest, ChatOfASilentServerIsReadAllTheSame)
{
    practice.on("CHAT.SUBS", [](Session &, InMessage &) {});
    open(Chat::General);
    // Without an answer to the subscription the client waits a while before it reads the chat
    // anyway. open() has run 0.4 and this adds 2, and still nothing may show.
    run(2);
    EXPECT_FALSE(label(u"Có ai làm ván Phỏm không?"_s));
    run(1);
    EXPECT_TRUE(waitFor(u"Có ai làm ván Phỏm không?"_s));
}

TEST_F(ChatTest, RefusalsAreShownAndARefusedChannelIsTriedAgain)
{
    practice.refuseNext("CHAT.SUBS", u"Kênh chat đang bảo trì"_s);
    open(Chat::General);
    ASSERT_TRUE(waitFor(u"Kênh chat đang bảo trì"_s));
    // refuseNext() holds for one request, so opening the channel again asks anew and gets through,
    // even with the notice still up.
    open(Chat::General);
    EXPECT_TRUE(waitFor(u"Có ai làm ván Phỏm không?"_s));
    click(u"Đóng"_s);
    run(0.3);

    practice.refuseNext("CHAT.SEND", u"Bạn chat quá nhanh"_s);
    write(u"Alo alo"_s);
    send();
    EXPECT_TRUE(waitFor(u"Bạn chat quá nhanh"_s));
}

TEST_F(ChatTest, ChannelThatHasNotComeIsFollowedAfterATap)
{
    practice.refuseNext("CHAT.SUBS", u"Kênh chat đang bảo trì"_s);
    open(Chat::General);
    dismiss(u"Kênh chat đang bảo trì"_s);
    // After the refusal the window offers this tap in place of the lines, and it must do what
    // opening the channel again does in the test above.
    click(u"Không tải được. Chạm để thử lại."_s);
    EXPECT_TRUE(waitFor(u"Có ai làm ván Phỏm không?"_s));
}
