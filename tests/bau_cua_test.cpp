/*
 * Plays Bầu Cua through its window against the practice server. The timetable moves the server's
 * round on, goTo() then waits until the room in the game has followed, and live() or run() lets
 * the game's own time pass. The tests look at three things that may differ for a while: the labels
 * on the faces, the stakes the server has accepted, and the chips of the account. They cover a
 * round from bet to prize, refused, late and lost answers, and joining again.
 */
#include "betting/bau_cua/bau_cua.h"
#include "betting/bet_chat.h"
#include "core/global_state.h"
#include "shell/chat_box.h"
#include "tests/floating_client.h"
#include "tests/peer.h"

#include <QTest>

using namespace Qt::StringLiterals;

namespace {

struct BauCuaTest : FloatingClient<BauCua> {
    BauCuaTest()
    {
        open();
        // The earlier throws arrive with the answer to entering, so the room is ready once they
        // are there.
        EXPECT_TRUE(waitFor([this] { return !room().thrown().isEmpty(); }));
        goTo(u"bet"_s, BauCuaRoom::Bet);
    }

    BauCuaRoom &room() const { return *game()->room(); }
    void open()
    {
        shell<Shortcuts>()->open(u"bau_cua"_s);
        live(0.4);
    }
    void goTo(const QString &phase, BauCuaRoom::Phase shown)
    {
        // Advances the server alone; the wait below gives its message time to reach the game.
        while (practice.bauCua.phase() != phase)
            practice.timetable.advance(0.1);
        ASSERT_TRUE(waitFor([=, this] { return room().phase() == shown; }));
        frame();
    }
    void nextRound()
    {
        // By way of the next "prepare": goTo() returns at once for a phase that is still on, so
        // "bet" alone could stay in the same round.
        goTo(u"prepare"_s, BauCuaRoom::Prepare);
        goTo(u"bet"_s, BauCuaRoom::Bet);
    }
    bool hasStaked(const BetRound::Stakes &stakes)
    {
        // Compares what has been accepted, not what is only laid out.
        return waitFor([&] { return game()->bets().stakes() == stakes; });
    }
    QStringList shown() const { return game()->property("stakes").toStringList(); }
};

using Face = BauCuaRoom::Face;

} // namespace

TEST_F(BauCuaTest, EachDieWithItsPicturePaysOnce)
{
    const qint64 before = chips();
    const QList<int> second = room().thrown().at(1);
    live(6);
    click(u"10K"_s);
    click(u"Tôm"_s);
    click(u"Tôm"_s);
    click(u"50K"_s);
    click(u"Gà"_s);
    click(u"1K"_s);
    click(u"Bầu"_s);
    EXPECT_TRUE(label(u"Bấm Xác nhận để hoàn tất đặt cược"_s));
    // Clicks on one face add up, so two chips of 10K show as 20K.
    EXPECT_EQ(shown(), (QStringList{u"01K"_s, u"20K"_s, u"0"_s, u"0"_s, u"50K"_s, u"0"_s}));
    live(0.1);
    picture(u"bau_cua_laid_out"_s);
    click(u"Xác nhận"_s);
    ASSERT_TRUE(waitFor(u"Đặt cửa thành công"_s));
    EXPECT_TRUE(hasStaked({{Face::Gourd, 1'000}, {Face::Shrimp, 20'000}, {Face::Rooster, 50'000}}));
    // 1,000 + 20,000 + 50,000, taken when the bet is accepted.
    EXPECT_EQ(chips(), before - 71'000);
    live(3);
    picture(u"bau_cua_bet"_s);

    goTo(u"shake"_s, BauCuaRoom::Shake);
    live(1.3);
    picture(u"bau_cua_tumbling"_s);
    live(4);
    picture(u"bau_cua_covered"_s);
    // The server counts the faces from 1, Face from 0: 2 is the shrimp and 5 the rooster.
    practice.bauCua.next = {2, 2, 5};
    goTo(u"showResult"_s, BauCuaRoom::Result);
    live(0.4);
    picture(u"bau_cua_uncovered"_s);
    const auto rows = [this] {
        return game()->property("strip").value<QQuickItem *>()->property("count").toInt();
    };
    EXPECT_EQ(rows(), room().thrown().size() - 1) << "the cover still hides what they show";
    live(0.6);
    EXPECT_EQ(rows(), room().thrown().size());
    picture(u"bau_cua_result"_s);
    EXPECT_EQ(room().thrown().last(), (QList<int>{Face::Shrimp, Face::Shrimp, Face::Rooster}));
    // The list keeps its length: a new throw at the end pushes out the oldest, and the second
    // becomes the first.
    EXPECT_EQ(room().thrown().first(), second) << "of the one that has moved up";
    goTo(u"paid"_s, BauCuaRoom::Result);
    ASSERT_TRUE(waitFor(u"+60K"_s));
    EXPECT_TRUE(label(u"+100K"_s));
    live(2.5);
    // 20,000 x 3 for the shrimp on two dice and 50,000 x 2 for the rooster on one make 160,000.
    EXPECT_EQ(chips(), before - 71'000 + 160'000);
    EXPECT_EQ(GlobalState::chipBalance, chips());
    picture(u"bau_cua_won"_s);

    // Only the next request is refused, so the retry below gets its answer.
    practice.refuseNext("BAUCUA.GET_INFO", u"Máy chủ bận"_s);
    clickIcon(u"history"_s);
    dismiss(u"Máy chủ bận"_s);
    picture(u"bau_cua_history_failed"_s);
    click(u"Không tải được. Chạm để thử lại."_s);
    ASSERT_TRUE(waitFor(u"Gà: 50,000"_s));
    live(0.1);
    picture(u"bau_cua_history"_s);
    clickIcon(u"back"_s);
    click(u"Thống kê"_s);
    ASSERT_TRUE(waitFor([this] {
        return game()->records()->property("counts").value<QList<int>>().size() == 6;
    }));
    live(0.1);
    picture(u"bau_cua_counts"_s);
    nextRound();
    EXPECT_FALSE(label(u"+60K"_s));
    EXPECT_EQ(shown().count(u"0"_s), 6);

    click(u"1K"_s);
    click(u"Cá"_s);
    click(u"Như cũ"_s);
    click(u"x2"_s);
    EXPECT_EQ(shown()[Face::Fish], u"01K"_s) << "neither throws away what he has laid out";
    EXPECT_EQ(shown()[Face::Rooster], u"0"_s);
    live(0.1);
    picture(u"bau_cua_laid_out_anew"_s);
    // With nothing laid out any more, the two buttons work again.
    click(u"Xóa"_s);

    // What he had bet lies there again, at once or doubled, and is lost.
    click(u"Như cũ"_s);
    EXPECT_EQ(shown()[Face::Rooster], u"50K"_s);
    click(u"x2"_s);
    EXPECT_EQ(shown()[Face::Rooster], u"100K"_s);
    click(u"Xác nhận"_s);
    ASSERT_TRUE(hasStaked({{Face::Gourd, 2'000}, {Face::Shrimp, 40'000}, {Face::Rooster, 100'000}}));
    const qint64 rest = chips();
    // The first round left 160,000 - 71,000 = 89,000 more; now twice 71,000 is staked.
    EXPECT_EQ(rest, before + 89'000 - 142'000);
    // The three faces without a stake, so nothing comes back. The chips stay the same, as the
    // stakes were taken when they were accepted.
    practice.bauCua.next = {3, 4, 6};
    nextRound();
    EXPECT_EQ(chips(), rest);
}

TEST_F(BauCuaTest, OnlyWhatWasSentAndAcceptedIsBooked)
{
    const qint64 before = chips();
    click(u"5K"_s);
    click(u"Cua"_s);
    // There is no earlier bet to repeat, so the chips laid out must stay.
    click(u"Như cũ"_s);
    EXPECT_EQ(shown()[Face::Crab], u"05K"_s) << "he has yet to bet";
    practice.refuseNext("BAUCUA.BET", u"Máy chủ đang bận"_s);
    click(u"Xác nhận"_s);
    EXPECT_TRUE(waitFor(u"Máy chủ đang bận"_s));
    picture(u"bau_cua_refused"_s);
    EXPECT_EQ(shown()[Face::Crab], u"05K"_s) << "it lies there for another try";
    EXPECT_TRUE(hasStaked({}));

    practice.answerLate("BAUCUA.BET", 1);
    click(u"Xác nhận"_s);
    click(u"Cá"_s); // after it was sent
    // The first bet has no answer yet. This click must not send it again, and the fish waits for
    // the next one.
    click(u"Xác nhận"_s);
    live(1.2);
    ASSERT_TRUE(hasStaked({{Face::Crab, 5'000}}));
    EXPECT_EQ(shown()[Face::Fish], u"05K"_s);
    EXPECT_EQ(chips(), before - 5'000);
    click(u"Xác nhận"_s);
    ASSERT_TRUE(hasStaked({{Face::Crab, 5'000}, {Face::Fish, 5'000}}));

    // More than he has: the chips stay on the deer, but no bet goes through.
    click(u"10M"_s);
    click(u"Hươu"_s);
    click(u"Xác nhận"_s);
    EXPECT_TRUE(label(u"Không đủ tiền cược."_s));
    click(u"Như cũ"_s);
    EXPECT_EQ(shown()[Face::Deer], u"10,000K"_s) << "the last round's bets don't come over accepted ones";
    click(u"Xóa"_s);
    EXPECT_EQ(shown()[Face::Deer], u"0"_s);
    EXPECT_EQ(shown()[Face::Crab], u"05K"_s) << "accepted stakes stay";

    // Chips that nobody confirmed are gone when the dice are shaken.
    click(u"1K"_s);
    click(u"Hươu"_s);
    goTo(u"shake"_s, BauCuaRoom::Shake);
    live(0.3);
    EXPECT_EQ(shown()[Face::Deer], u"0"_s);
    EXPECT_TRUE(label(u"Chưa xác nhận, cược không được tính"_s));
    click(u"Hươu"_s);
    EXPECT_EQ(shown()[Face::Deer], u"0"_s);
    // Crab and fish at 5,000 each; the 1K on the deer was never taken.
    EXPECT_EQ(chips(), before - 10'000);
}

TEST_F(BauCuaTest, WhoeverLaysOutBetsIsToldOnceARoundToConfirmThem)
{
    const QString hint = u"Bấm Xác nhận để hoàn tất đặt cược"_s;
    // Gives both buttons a bet to repeat.
    click(u"1K"_s);
    click(u"Cá"_s);
    click(u"Xác nhận"_s);
    ASSERT_TRUE(hasStaked({{Face::Fish, 1'000}}));
    for (const QString &button : {u"Như cũ"_s, u"x2"_s}) {
        nextRound();
        click(button);
        EXPECT_TRUE(label(hint)) << button.toStdString();
        // Long enough for the hint to go, so that a second one would be noticed.
        live(2.1);
        click(u"Xóa"_s);
        click(button);
        EXPECT_FALSE(label(hint)) << button.toStdString();
    }
}

// FarLine stands first among the bases, so it is constructed before the client connects.
struct FarBauCuaTest : FarLine, BauCuaTest {};
TEST_F(FarBauCuaTest, BetWithoutAnAnswerIsFoundInTheRoom)
{
    moveAway(1.5);
    // Far later than the game waits. The server has the bet all the same, and the game must find
    // it in the room instead of treating it as failed.
    practice.answerLate("BAUCUA.BET", 40);
    click(u"5K"_s);
    click(u"Cua"_s);
    click(u"Xác nhận"_s);
    click(u"Cá"_s);
    run(15.5);
    ASSERT_TRUE(hasStaked({{Face::Crab, 5'000}}));
    EXPECT_EQ(shown()[Face::Crab], u"05K"_s) << "and isn't laid out once more";
    EXPECT_EQ(shown()[Face::Fish], u"05K"_s) << "what he has laid out since stays";

    // From here on the server neither takes a bet nor answers it, so the room has nothing new to
    // show.
    practice.on("BAUCUA.BET", [](Session &, InMessage &) {});
    click(u"Xác nhận"_s);
    run(15.5);
    EXPECT_TRUE(waitFor(u"Máy chủ chưa nhận cược của bạn"_s));
    EXPECT_EQ(game()->property("laidOut").value<QList<int>>(), QList<int>{Face::Fish}) << "for another try";
    EXPECT_TRUE(hasStaked({{Face::Crab, 5'000}}));
}

TEST_F(BauCuaTest, ChipsOfHisOwn)
{
    // 2147483647 is the largest int and still a chip. Zero and a number beyond that range leave
    // the chip chosen before.
    const std::pair<QString, int> cases[] = {
        {u"2500"_s, 2500}, {u"0"_s, 2500}, {u"9999999999"_s, 2500}, {u"2147483647"_s, 2147483647}};
    for (const auto &[text, chip] : cases) {
        game()->property("otherChip").value<InputField *>()->setText(text);
        game()->takeOtherChip();
        EXPECT_EQ(game()->chip(), chip) << text.toStdString();
    }
    click(u"Gà"_s);
    // Twice the largest int no longer fits the total, so the second click is refused.
    click(u"Gà"_s);
    EXPECT_TRUE(label(u"Tổng cược quá lớn"_s));
    game()->takeBack();
    game()->chooseChip(2500);
    click(u"Gà"_s);
    EXPECT_EQ(shown()[Face::Rooster], u"2,500"_s);
    game()->takeBack();
    click(u"1K"_s);
    click(u"Khác"_s);
    run(0.1);
    picture(u"bau_cua_other_chip"_s);
    // Agreeing without typing a number keeps the 1K chip.
    click(u"Đồng ý"_s);
    EXPECT_EQ(game()->chip(), 1000);
    click(u"Khác"_s);
    click(u"Nhập số Gold"_s);
    type(u"2500"_s);
    QTest::keyClick(&window, Qt::Key_Return);
    EXPECT_EQ(game()->chip(), 2500) << "the keyboard's own button says so too";
    // No chip is chosen after this, so a click on a face can only ask for one.
    game()->clearOtherChip();
    click(u"Gà"_s);
    EXPECT_TRUE(label(u"Hãy chọn chip để đặt"_s));
}

TEST_F(BauCuaTest, RoundToldAgainKeepsTheStakesAndPrizesWaitForTheDice)
{
    click(u"10K"_s);
    click(u"Cá"_s);
    click(u"Xác nhận"_s);
    ASSERT_TRUE(hasStaked({{Face::Fish, 10'000}}));
    // The shown number has a sign before it, which mid(1) cuts off.
    const int number = room().property("number").toString().mid(1).toInt();
    // The same round again with another time: the clock must follow, but only a new number may
    // clear the stakes.
    session().push(Session::answerTo("BAUCUA.START").writeByte(9).writeInt(number));
    run(0.2);
    EXPECT_EQ(room().secondsLeft(), 9);
    EXPECT_EQ(shown()[Face::Fish], u"10K"_s);

    goTo(u"shake"_s, BauCuaRoom::Shake);
    // The prize is sent before the dice, and must still not give them away while they are covered.
    session().push(Session::answerTo("BAUCUA.DIVIDE_CHIP").writeString(u"4-20000;"_s));
    session().push(
        Session::answerTo("BAUCUA.SHOW_RESULT").writeByte(4).writeByte(1).writeByte(1).writeString(u"4-1-1"_s));
    run(0.5);
    EXPECT_FALSE(label(u"+20K"_s)) << "the cover still lies over the dice";
    run(0.5);
    EXPECT_TRUE(label(u"+20K"_s));
}

TEST_F(BauCuaTest, WhoIsLetInAfterBettingSeesTheRound)
{
    const QVariant number = room().property("number");
    click(u"10K"_s);
    click(u"Cá"_s);
    click(u"Xác nhận"_s);
    ASSERT_TRUE(hasStaked({{Face::Fish, 10'000}}));
    // A second room asks to be let in while bets are open, but its answer is held back until the
    // dice are shaken.
    practice.answerLate("BAUCUA.ENTER", 5);
    BauCuaRoom late;
    late.enter();
    run(0.1);
    // Not goTo(), which would wait for the window's room and not for this one.
    while (practice.bauCua.phase() != u"shake")
        practice.timetable.advance(0.1);
    ASSERT_TRUE(waitFor([&] { return late.phase() == BauCuaRoom::Shake; }));
    practice.delays.advance(5);
    EXPECT_TRUE(waitFor([&] { return late.property("number") == number; }));
    // The late answer still brings the round's number and pots, although the phase has moved on.
    EXPECT_NE(late.property("pots").toStringList()[Face::Fish], u"0"_s);
}

TEST_F(BauCuaTest, FaceThatCantBeReadHidesNoOther)
{
    OutMessage result = Session::answerTo("BAUCUA.SHOW_RESULT");
    // The x can't be read. It becomes Unknown in its own place, so the 2 before it and the 5
    // behind it still count as hits.
    session().push(result.writeByte(2).writeByte(0).writeByte(5).writeString(u"2-x-5"_s));
    live(1);
    EXPECT_EQ(room().thrown().last(),
              (QList<int>{Face::Shrimp, BauCuaRoom::Unknown, Face::Rooster}));
    EXPECT_EQ(game()->property("dice").value<PictureDice *>()->property("hits").value<QList<int>>(),
              (QList<int>{0, 1, 0, 0, 1, 0}));
}

TEST_F(BauCuaTest, RoundGoesOnWhileTheWindowIsClosed)
{
    const qint64 before = chips();
    click(u"10K"_s);
    click(u"Cá"_s);
    click(u"Xác nhận"_s);
    ASSERT_TRUE(hasStaked({{Face::Fish, 10'000}}));
    clickIcon(u"close"_s);
    live(0.3);
    EXPECT_FALSE(game()->isVisible());
    // The fish on all three dice pays 10,000 x 4 = 40,000, which is 30,000 more than before the
    // bet.
    practice.bauCua.next = {4, 4, 4};
    goTo(u"shake"_s, BauCuaRoom::Shake);
    open();
    EXPECT_EQ(shown()[Face::Fish], u"10K"_s);
    clickIcon(u"close"_s);
    goTo(u"showResult"_s, BauCuaRoom::Result);
    goTo(u"paid"_s, BauCuaRoom::Result);
    live(1);
    open();
    EXPECT_TRUE(label(u"+40K"_s));
    EXPECT_EQ(chips(), before + 30'000);
    picture(u"bau_cua_reopened"_s);
}

// Whoever comes in during a round finds his stakes, and adds to them.
TEST_F(BauCuaTest, LostConnectionLeavesTheStakesInTheRoom)
{
    const qint64 before = chips();
    click(u"10K"_s);
    click(u"Cá"_s);
    click(u"Xác nhận"_s);
    ASSERT_TRUE(hasStaked({{Face::Fish, 10'000}}));
    // The server takes this bet, but the connection is lost before its answer arrives. Only the
    // room can tell of it afterwards.
    practice.answerLate("BAUCUA.BET", 5);
    click(u"Gà"_s);
    click(u"Xác nhận"_s);
    ASSERT_TRUE(waitFor([=, this] { return chips() == before - 20'000; }));
    practice.dropEverybody();
    ASSERT_TRUE(waitFor([this] { return room().phase() == BauCuaRoom::Waiting; }));
    // Without a connection the game shows no stakes, not even accepted ones.
    EXPECT_EQ(shown().count(u"0"_s), 6);

    Shell::instance()->restart();
    run(0.1);
    logIn();
    open();
    EXPECT_TRUE(hasStaked({{Face::Fish, 10'000}, {Face::Rooster, 10'000}}));
    click(u"1K"_s);
    click(u"Cá"_s);
    click(u"Xác nhận"_s);
    // The new 1,000 is added to the 10,000 found in the room and doesn't replace it.
    EXPECT_TRUE(hasStaked({{Face::Fish, 11'000}, {Face::Rooster, 10'000}}));
    EXPECT_EQ(chips(), before - 21'000);
}

TEST_F(BauCuaTest, ChatIsThatOfAllPlayers)
{
    clickIcon(u"chat"_s);
    run(0.1);
    auto *chat = search([](const QQuickItem *item) { return qobject_cast<const BetChat *>(item); });
    auto *field = chat->property("field").value<InputField *>();
    field->setText(u"Phiên này về Cua nhé!"_s);
    clickIcon(u"send"_s);
    // A second player, so that the message has to come by way of the server.
    Peer lan(practice, u"lan"_s);
    lan.send(OutMessage("CHAT.SEND").writeString(u"Bầu chứ!"_s).writeByte(1).writeLong(0));
    ASSERT_TRUE(waitFor(u"Bầu chứ!"_s));
    EXPECT_TRUE(label(u"Phiên này về Cua nhé!"_s));
    picture(u"bau_cua_chat"_s);
    shell<ChatBox>()->showChatBox(Chat::General);
    run(0.5);
    EXPECT_FALSE(chat->isVisible()) << "one chat is open at a time";
    // The general chat shows the same message, as both windows share one chat.
    EXPECT_TRUE(label(u"Bầu chứ!"_s));
}
