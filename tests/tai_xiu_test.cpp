/*
 * Plays the dice game in a real client window against a practice server whose clock the tests turn
 * by hand. The fixture logs in, waits for the window and brings both sides to the betting phase.
 * From there a test lays bets, fixes the next throw and steps the server on, while the client
 * learns of it through messages and the shared TaiXiuRoom. What is booked is read from the window,
 * and what was really paid from the account. A throw has to be fixed before showResult is reached.
 */
#include "betting/tai_xiu/tai_xiu.h"
#include "core/formats.h"
#include "engine/button.h"
#include "shell/shortcuts.h"
#include "tests/client.h"
#include "tests/first_window.h"

using namespace Qt::StringLiterals;

TEST(StakePadTest, KeepsToItsField)
{
    // One pad serves all cases, so type() opens it again before the first key, or digits of the
    // case before would be left in it.
    StakePad pad;
    pad.open(0);
    const auto type = [&](const QString &keys) {
        pad.open(0);
        for (const QChar key : keys) {
            if (key == u'k')
                pad.addThousand();
            else if (key == u'<')
                pad.removeDigit();
            else
                pad.addDigit(key.digitValue());
        }
        return pad.text();
    };
    // The field holds up to nine digits, and a key that would exceed them changes nothing. The
    // tenth digit of 1234567899 is dropped, and 1000000k stays at 1,000,000 because a thousandfold
    // would have ten digits, while 999999k just fits. Removing a digit undoes no whole key: 5k<
    // goes from 5,000 to 500. An empty field reads 0.
    const std::pair<QString, QString> cases[] = {
        {u"5k"_s, u"5,000"_s},         {u"5k<"_s, u"500"_s},
        {u"7<<"_s, u"0"_s},            {u"1234567899"_s, u"123,456,789"_s},
        {u"1000000k"_s, u"1,000,000"_s}, {u"999999k"_s, u"999,999,000"_s},
    };
    for (const auto &[keys, text] : cases)
        EXPECT_EQ(type(keys), text) << keys.toStdString();
}

namespace {

// Every test starts logged in, with the window open, at least one past round on the road and
// betting under way.
struct TaiXiuTest : ClientTest {
    TaiXiuTest()
    {
        // The clock is taken over before login, so that no phase passes except when a test moves
        // it.
        practice.timetable.runByHand();
        keepsFirstWindow = true;
        logIn();
        // EXPECT and not ASSERT, because ASSERT returns from the function it stands in, which a
        // constructor doesn't allow.
        EXPECT_TRUE(waitFor([this] { return game() && game()->isVisible(); })) << "it opens by itself";
        live(0.4);
        EXPECT_TRUE(waitFor([] { return !room().property("road").value<QList<int>>().isEmpty(); }));
        goTo(u"bet"_s, TaiXiuRoom::Bet);
    }

    // Searched anew at each call, as the window may be closed and opened in a test. It is null
    // when the scene has none.
    TaiXiu *game() const
    {
        return qobject_cast<TaiXiu *>(
            search([](const QQuickItem *item) { return qobject_cast<const TaiXiu *>(item); }));
    }
    static TaiXiuRoom &room() { return TaiXiuRoom::instance(); }
    qint64 chips() { return session().account->chips; }
    // Moves the server first and then waits for the client, since the room changes only when the
    // message has arrived. If the server is already in the phase, no time passes, so the same
    // phase of the next round is reached only after leaving this one. The phase must be one that
    // the rounds come to, or the loop doesn't end.
    void goTo(const QString &phase, TaiXiuRoom::Phase shown)
    {
        while (practice.taiXiu.phase() != phase)
            practice.timetable.advance(0.1);
        // A failure here leaves only goTo; the calling test goes on.
        ASSERT_TRUE(waitFor([=] { return room().phase() == shown; }));
        frame();
    }
    // Sends a bet the way a player does: side, chip, confirmation. It doesn't wait for the answer,
    // so tests can lay several bets in a row or follow it with hasStaked.
    void lay(const QString &side, const QString &chip)
    {
        click(find<Button>(side));
        run(0.05);
        click(chip);
        click(u"Đặt"_s);
    }
    // Compares the whole stake of the side in this round, not the last bet: after 10K and another
    // 5K it has to be asked for 15,000.
    bool hasStaked(int side, qint64 stake)
    {
        return waitFor([=, this] { return game()->bets().on(side) == stake; });
    }
};

} // namespace

TEST_F(TaiXiuTest, WonBetIsPaidOnceTheDiceAreSeen)
{
    const qint64 before = chips();
    click(find<Button>(u"betXiu"_s));
    run(0.05);
    picture(u"tai_xiu_chips"_s);
    click(u"Số khác"_s);
    run(0.05);
    picture(u"tai_xiu_keys"_s);
    click(u"Chip"_s);
    // The pad is left open by the pictures; closed here, it is opened afresh by lay().
    game()->pad()->close();
    lay(u"betXiu"_s, u"10K"_s);
    ASSERT_TRUE(hasStaked(TaiXiuRoom::Xiu, 10'000));
    live(12);
    picture(u"tai_xiu_bets"_s);
    // The stake leaves the account when the bet is accepted, not when the round ends.
    EXPECT_EQ(chips(), before - 10'000);

    // 1 + 2 + 5 = 8 is a throw for Xỉu, so the bet wins.
    practice.taiXiu.next = {1, 2, 5};
    goTo(u"showResult"_s, TaiXiuRoom::Result);
    live(0.7);
    picture(u"tai_xiu_shaken"_s);
    live(0.8);
    picture(u"tai_xiu_result"_s);
    EXPECT_TRUE(label(u"8 điểm"_s));
    // The server has gone one phase further while the room still shows the result; the winnings
    // are awaited from here on.
    goTo({}, TaiXiuRoom::Result);
    ASSERT_TRUE(waitFor(u"+ 9,800"_s));
    // The stake of 10,000 comes back with 9,800 on top, so 2% of the winnings are kept. From
    // 500,000 he gets to the 509,800 that the window shows.
    EXPECT_EQ(chips(), before + 9'800);
    live(2.2);
    picture(u"tai_xiu_won"_s);
    EXPECT_EQ(game()->property("outcomeSide"), int(TaiXiuRoom::Xiu));
    EXPECT_EQ(game()->property("balance"), u"509,800"_s);
    clickIcon(u"edit"_s);
    run(0.1);
    picture(u"tai_xiu_notes_result"_s);
    clickIcon(u"edit"_s);

    clickIcon(u"history"_s);
    ASSERT_TRUE(waitFor(u"1-2-5=8"_s));
    picture(u"tai_xiu_history"_s);
    // Closing the window while the history covers it must leave the window standing.
    game()->close();
    live(0.4);
    EXPECT_TRUE(game()->isVisible()) << "its page has to be closed first";
    clickIcon(u"back"_s);
    clickIcon(u"graph"_s);
    ASSERT_TRUE(waitFor(u"8 (1, 2, 5)"_s));
    run(0.1);
    draw();
    picture(u"tai_xiu_track"_s);
    clickIcon(u"back"_s);
    click(u"X"_s); // the newest on the road
    ASSERT_TRUE(waitFor(u"XỈU 8"_s));
    picture(u"tai_xiu_match"_s);
}

TEST_F(TaiXiuTest, PlayerPullsTheBowlAwayAndSeesThatHeLost)
{
    constexpr qint64 Early = 700;
    const qint64 before = chips();
    // Switches to uncovering by hand: from now on the bowl stays over the dice until he drags it
    // off or time runs short.
    click(u"Nặn"_s);
    lay(u"betTai"_s, u"50K"_s);
    ASSERT_TRUE(hasStaked(TaiXiuRoom::Tai, 50'000));
    live(10);
    practice.taiXiu.next = {1, 1, 2};
    goTo(u"sellGate"_s, TaiXiuRoom::Balance);
    live(1.5);
    // Remembered before the early credit. The window must go on showing this amount although the
    // account already has 700 more, or the change would give the result away.
    const QVariant balance = game()->property("balance");
    practice.accounts.credit(*session().account, Early);
    goTo(u"showResult"_s, TaiXiuRoom::Result);
    live(2);
    EXPECT_EQ(game()->property("balance"), balance) << "another server pays before the dice are seen";
    auto *plate = game()->property("bowl").value<DiceBowl *>();
    auto *bowl = plate->property("bowl").value<Element *>();
    ASSERT_TRUE(bowl->isVisible());
    // -1 stands for no winner yet; the plate names the side only after the bowl has gone.
    EXPECT_EQ(plate->property("winner"), -1);
    // The outcome arrives while the dice are covered. The window has to keep it back until the
    // bowl is off.
    session().push(Session::answerTo("TAIXIU.DIVIDE_CHIP").writeInt(-50'000));
    live(0.2);
    // A short pull shows some of the dice but leaves the bowl on the plate, and so the loss stays
    // hidden. The second pull takes it far enough to vanish.
    drag(bowl, {70, 40});
    EXPECT_TRUE(bowl->isVisible());
    EXPECT_EQ(plate->property("dice").value<QList<int>>(), (QList{1, 1, 2})) << "they lie under it";
    EXPECT_FALSE(label(u"- 50,000"_s)) << "it would tell what lies there";
    picture(u"tai_xiu_peek"_s);
    drag(bowl, {250, 0});
    EXPECT_FALSE(bowl->isVisible());
    EXPECT_TRUE(label(u"- 50,000"_s));
    // A loss stands on the side he staked on, Tài, though 1 + 1 + 2 = 4 went to Xỉu.
    EXPECT_EQ(game()->property("outcomeSide"), int(TaiXiuRoom::Tai));
    picture(u"tai_xiu_lost"_s);
    live(4);
    EXPECT_EQ(plate->property("winner"), int(TaiXiuRoom::Xiu));
    goTo({}, TaiXiuRoom::Result);
    ASSERT_TRUE(waitFor(u"- 50,000"_s));
    // The pushed message only told of the loss; the account lost the 50,000 once, when he staked,
    // and gained the early 700.
    EXPECT_EQ(chips(), before - 50'000 + Early);
    EXPECT_EQ(game()->property("balance"), GameUtil::formatMoneyFull(chips()));

    // Left alone it opens when a third of the time is left.
    goTo(u"showResult"_s, TaiXiuRoom::Result);
    // In a new round without a bet the bowl is still there after 9 seconds and gone after 11.
    live(9);
    EXPECT_TRUE(bowl->isVisible());
    live(2);
    EXPECT_FALSE(bowl->isVisible());
}

TEST_F(TaiXiuTest, WhoHasSeenThatHeWonReadsWhenHeIsPaid)
{
    // The text holds the seconds left, so it is put together at each call; one kept from before
    // would no longer match.
    const auto isTold = [this] {
        return label(u"Trả thưởng sau %1 giây"_s.arg(room().secondsLeft())) != nullptr;
    };
    const auto pay = [this] { session().push(Session::answerTo("TAIXIU.DIVIDE_CHIP").writeInt(9800)); };
    // The payment may come after the dice are seen or before. In the second case there is nothing
    // left to promise, so the countdown must not appear.
    for (const bool isPaidFirst : {false, true}) {
        lay(u"betXiu"_s, u"10K"_s);
        ASSERT_TRUE(hasStaked(TaiXiuRoom::Xiu, 10'000));
        live(10);
        practice.taiXiu.next = {1, 2, 5};
        goTo(u"sellGate"_s, TaiXiuRoom::Balance);
        if (isPaidFirst)
            pay();
        goTo(u"showResult"_s, TaiXiuRoom::Result);
        // After 0.7 seconds the bowl still covers the dice, after 1.5 they are open. The promise
        // may show only in between these and the payment.
        live(0.7);
        EXPECT_FALSE(isTold()) << "the dice are still covered";
        live(0.8);
        EXPECT_EQ(isTold(), !isPaidFirst);
        picture(u"tai_xiu_to_be_paid"_s);
        if (!isPaidFirst)
            pay();
        ASSERT_TRUE(waitFor(u"+ 9,800"_s));
        EXPECT_FALSE(isTold());
        goTo(u"prepare"_s, TaiXiuRoom::Prepare);
        goTo(u"bet"_s, TaiXiuRoom::Bet);
        // Lets the outcome disappear, so that the next pass doesn't find the old + 9,800.
        run(3.1);
    }
    lay(u"betTai"_s, u"10K"_s);
    ASSERT_TRUE(hasStaked(TaiXiuRoom::Tai, 10'000));
    practice.taiXiu.next = {1, 2, 5};
    goTo(u"showResult"_s, TaiXiuRoom::Result);
    live(1.5);
    EXPECT_FALSE(isTold()) << "he has lost";
}

TEST_F(TaiXiuTest, LateOutcomeStandsOnTheSideOfItsThrow)
{
    const auto pay = [this](int amount) {
        session().push(Session::answerTo("TAIXIU.DIVIDE_CHIP").writeInt(amount));
    };
    practice.taiXiu.next = {1, 2, 5};
    // He has no bet in this round, so the side of the amount can come only from the throw, 8 for
    // Xỉu. The payment follows when betting has started again.
    goTo(u"showResult"_s, TaiXiuRoom::Result);
    goTo(u"bet"_s, TaiXiuRoom::Bet);
    pay(7000);
    ASSERT_TRUE(waitFor(u"+ 7,000"_s));
    EXPECT_EQ(game()->property("outcomeSide"), int(TaiXiuRoom::Xiu));
    run(3.1);
    EXPECT_FALSE(label(u"+ 7,000"_s));

    clickIcon(u"close"_s);
    live(0.5);
    shell<Shortcuts>()->open(u"tai_xiu"_s);
    live(0.5);
    // Another amount than before, so that its text can't be mistaken for the first. The reopened
    // window has seen no throw and must show it all the same.
    pay(8000);
    EXPECT_TRUE(waitFor(u"+ 8,000"_s)) << "also to who hasn't seen the throw";
}

TEST_F(TaiXiuTest, OnlyWhatWasSentAndAcceptedIsBooked)
{
    const qint64 before = chips();
    // 5M is more than the 500,000 he has, so nothing may be booked.
    lay(u"betTai"_s, u"5M"_s);
    EXPECT_TRUE(waitFor(u"Bạn không đủ Gold."_s));
    EXPECT_EQ(game()->bets().stakes().value(TaiXiuRoom::Tai), 0);

    practice.answerLate("TAIXIU.BET", 1);
    lay(u"betTai"_s, u"10K"_s);
    lay(u"betXiu"_s, u"5K"_s); // waits for the first
    EXPECT_TRUE(label(u"+ 10,000"_s)) << "he sees that it is on its way";
    EXPECT_TRUE(label(u"+ 5,000"_s));
    draw();
    picture(u"tai_xiu_sent"_s);
    // Chosen on the pad but not confirmed yet. These 100K must show up neither in the stakes nor
    // in the chips.
    click(find<Button>(u"betXiu"_s));
    run(0.05);
    click(u"100K"_s);
    live(1.2);
    EXPECT_TRUE(hasStaked(TaiXiuRoom::Tai, 10'000));
    EXPECT_TRUE(hasStaked(TaiXiuRoom::Xiu, 5'000));
    EXPECT_EQ(chips(), before - 15'000);

    // The gate closes while a bet is on its way, and while one is being laid out.
    run(4); // he has read the notice
    // Doesn't use goTo, which would wait until the client knows that betting is over. Here he
    // confirms right after the server has closed.
    while (practice.taiXiu.phase() == u"bet")
        practice.timetable.advance(0.1);
    click(u"Đặt"_s);
    EXPECT_TRUE(waitFor(u"Đã hết thời gian đặt cược"_s));
    draw();
    picture(u"tai_xiu_refused"_s);
    EXPECT_EQ(game()->bets().on(TaiXiuRoom::Xiu), 5'000);
    EXPECT_EQ(game()->pad()->side(), StakePad::Closed);
    EXPECT_EQ(chips(), before - 15'000);
}

TEST_F(TaiXiuTest, BetThatNeverWentOutIsTold)
{
    practice.answerLate("TAIXIU.BET", 20);
    // The first bet is left without an answer for 20 seconds, which holds the second back until
    // betting is over. Only the second is told as missed.
    lay(u"betTai"_s, u"10K"_s);
    lay(u"betXiu"_s, u"5K"_s);
    goTo(u"sellGate"_s, TaiXiuRoom::Balance);
    EXPECT_TRUE(label(u"Không kịp đặt 5,000 Gold"_s));
    // The message carries what remains on the side, not what is returned: 10,000 - 4,000 = 6,000.
    // The notice joins both pieces of news.
    session().push(Session::answerTo("TAIXIU.REFUND").writeLong(4000).writeByte(0));
    EXPECT_TRUE(waitFor(u"Không kịp đặt 5,000 Gold\nTrả lại 6,000 Gold\ncửa TÀI"_s));
    draw();
    picture(u"tai_xiu_missed"_s);
}

TEST_F(TaiXiuTest, WaitingBetGoesOutInItsOwnRoundAlone)
{
    const auto reopen = [this](const std::function<void()> &meanwhile) {
        clickIcon(u"close"_s);
        live(0.5);
        meanwhile();
        shell<Shortcuts>()->open(u"tai_xiu"_s);
        live(0.5);
    };
    practice.answerLate("TAIXIU.BET", 3);
    lay(u"betTai"_s, u"10K"_s);
    lay(u"betXiu"_s, u"5K"_s);
    // The round is the same after reopening, so the waiting 5K still goes out once the first bet
    // is answered.
    reopen([] {});
    EXPECT_TRUE(hasStaked(TaiXiuRoom::Xiu, 5'000)) << "he has only closed the window";

    int sent = 0;
    // This handler counts and never answers, so the first bet keeps the second one waiting.
    practice.on("TAIXIU.BET", [&](Session &, InMessage &) { ++sent; });
    lay(u"betTai"_s, u"10K"_s);
    lay(u"betXiu"_s, u"50K"_s);
    reopen([this] {
        room().followInBubble(false); // as in a slot
        // Both phases have to be passed: the bet that waits belongs to the old round, and betting
        // is open again when the window returns. It must be reported as missed and not sent into
        // the new round.
        for (const QString &phase : {u"sellGate"_s, u"bet"_s}) {
            while (practice.taiXiu.phase() != phase)
                practice.timetable.advance(0.1);
        }
    });
    EXPECT_TRUE(waitFor(u"Không kịp đặt 50,000 Gold"_s));
    // Longer than the ten seconds or so after which an unanswered bet is looked up in the room, so
    // a bet still waiting would have gone out by now.
    run(12);
    EXPECT_EQ(sent, 1);
}

TEST_F(TaiXiuTest, QuickBetsHearTheirOwnAnswers)
{
    const qint64 before = chips();
    practice.answerLate("TAIXIU.BET", 1);
    // Only the first of the three is refused. The refusal must take away the 10K and not the 50K
    // on the same side, which leaves 5,000 + 50,000.
    practice.refuseNext("TAIXIU.BET", u"Cửa Tài đã đầy"_s);
    lay(u"betTai"_s, u"10K"_s);
    lay(u"betXiu"_s, u"5K"_s);
    lay(u"betTai"_s, u"50K"_s);
    EXPECT_TRUE(waitFor(u"Cửa Tài đã đầy"_s));
    EXPECT_TRUE(hasStaked(TaiXiuRoom::Xiu, 5'000));
    EXPECT_TRUE(hasStaked(TaiXiuRoom::Tai, 50'000));
    EXPECT_EQ(chips(), before - 55'000);
}

// The room tells that it lies there, and then others may follow.
TEST_F(TaiXiuTest, BetWithoutAnAnswerIsFoundInTheRoom)
{
    const qint64 before = chips();
    // Far longer than the test runs, so no bet gets its answer here.
    practice.answerLate("TAIXIU.BET", 1000);
    lay(u"betTai"_s, u"10K"_s);
    lay(u"betXiu"_s, u"5K"_s);
    // After 9.5 seconds the bet still counts as on its way; a second later it has been found in
    // the room, and the one behind it is free to go.
    run(9.5);
    EXPECT_TRUE(label(u"+ 10,000"_s)) << "it may be there";
    run(1);
    EXPECT_TRUE(hasStaked(TaiXiuRoom::Tai, 10'000));
    EXPECT_TRUE(hasStaked(TaiXiuRoom::Xiu, 5'000));
    lay(u"betTai"_s, u"5K"_s);
    EXPECT_TRUE(hasStaked(TaiXiuRoom::Tai, 15'000));
    EXPECT_EQ(chips(), before - 20'000);
}

// FarLine is named first and is therefore constructed before TaiXiuTest logs in.
struct FarTaiXiuTest : FarLine, TaiXiuTest {};
// Answers carry no number: the room has the last word on the bet that seems to be answered.
TEST_F(FarTaiXiuTest, LateAnswerPassesForNoOtherBet)
{
    moveAway(1.5);
    int asked = 0;
    // The first bet gets no answer. The second gets two: an acceptance that belongs to the first,
    // and then its own refusal. Taking the first answer at its word would book 5,000 on Xỉu.
    practice.on("TAIXIU.BET", [&](Session &session, InMessage &) {
        if (++asked == 1)
            return;
        session.answer(Session::answerTo("TAIXIU.BET")); // to the first
        session.refuse("TAIXIU.BET", u"Cửa Xỉu đã đầy"_s);
    });
    lay(u"betTai"_s, u"10K"_s);
    run(15.5);
    EXPECT_TRUE(label(u"+ 10,000"_s)) << "it may be there";
    EXPECT_TRUE(waitFor(u"Máy chủ chưa nhận cược của bạn"_s));
    EXPECT_FALSE(label(u"+ 10,000"_s));
    draw();
    picture(u"tai_xiu_not_taken"_s);
    run(4.5);
    lay(u"betXiu"_s, u"5K"_s);
    EXPECT_TRUE(waitFor(u"Máy chủ chưa nhận cược của bạn"_s));
    EXPECT_EQ(game()->bets().on(TaiXiuRoom::Xiu), 0);
    EXPECT_FALSE(label(u"+ 5,000"_s));
}

TEST_F(FarTaiXiuTest, BetInTheLastSecondIsInTime)
{
    moveAway(1.5);
    // The numbers are totals of the side; each pass lays 10K.
    for (const int stake : {10'000, 20'000}) {
        lay(u"betTai"_s, u"10K"_s);
        ASSERT_TRUE(hasStaked(TaiXiuRoom::Tai, stake));
    }
    goTo(u"prepare"_s, TaiXiuRoom::Prepare);
    live(TaiXiuRounds::PrepareSeconds + 2);
    EXPECT_LT(room().secondsLeft(), TaiXiuRounds::BetSeconds - 2);
    while (room().secondsLeft() > 1)
        live(0.1);
    lay(u"betTai"_s, u"10K"_s);
    live(4);
    // The two bets of the round before no longer count. Only the one sent with a second left is
    // there, so it reached the server before the gate closed.
    EXPECT_EQ(game()->bets().on(TaiXiuRoom::Tai), 10'000);
}

TEST_F(TaiXiuTest, RoundThatEndsMeanwhileDoesNotMoveTheTappedOne)
{
    // Turns a text such as #1,234 into 1234. It is read before the round ends, because the room
    // then goes on to the next number.
    const int running = room().property("number").toString().remove(u',').mid(1).toInt();
    goTo(u"showResult"_s, TaiXiuRoom::Result);
    // Row 0 is the newest finished round, one before the running one. When the running round is
    // added, it takes row 0, and the opened page must stay with the round he tapped.
    game()->records()->openMatch(0);
    while (practice.taiXiu.phase() == u"showResult")
        practice.timetable.advance(0.1);
    EXPECT_TRUE(waitFor([=, this] {
        return game()->records()->property("match") == u"#%1"_s.arg(running - 1);
    }));
}

// Also before the server has answered the bet.
TEST_F(TaiXiuTest, SurplusComesBack)
{
    // With the 500,000 he starts with this makes 10 million, enough for 5M in each pass.
    practice.accounts.credit(*session().account, 9'500'000);
    for (const double delay : {0, 4}) {
        const qint64 before = chips();
        // One second of betting is left, so with a delay of 4 the answer comes only after the gate
        // has closed and the surplus has been returned.
        practice.timetable.advance(TaiXiuRounds::BetSeconds - 1);
        practice.answerLate("TAIXIU.BET", delay);
        lay(u"betTai"_s, u"5M"_s);
        ASSERT_TRUE(waitFor([=, this] { return chips() < before; }));
        goTo(u"sellGate"_s, TaiXiuRoom::Balance);
        live(1.2);
        // before - chips() is what was kept. If 3,000,000 of the 5,000,000 stay, 2,000,000 are
        // told as returned.
        ASSERT_TRUE(waitFor(u"Trả lại %1 Gold\ncửa TÀI"_s.arg(
            GameUtil::formatMoneyFull(5'000'000 - (before - chips())))));
        EXPECT_TRUE(waitFor([] { return room().pot(TaiXiuRoom::Tai) == room().pot(TaiXiuRoom::Xiu); }));
        picture(u"tai_xiu_refund"_s);
        live(2);
        // The late answer must not bring the full 5M back into the stakes.
        EXPECT_TRUE(hasStaked(TaiXiuRoom::Tai, before - chips()));
        goTo(u"prepare"_s, TaiXiuRoom::Prepare);
        goTo(u"bet"_s, TaiXiuRoom::Bet);
        run(3); // he has read the result
    }
}

TEST_F(TaiXiuTest, NothingLiesThereWhileARoundIsPrepared)
{
    clickIcon(u"close"_s);
    live(0.5);
    // The answer names the prepare phase and still carries amounts of 300 and 400. The zeros
    // expected below therefore come from the room's own rule for this phase.
    practice.on("TAIXIU.ENTER", [](Session &asking, InMessage &) {
        OutMessage answer = Session::answerTo("TAIXIU.ENTER").writeString(u"prepare"_s).writeByte(-3);
        answer.writeInt(1).writeInt(2);
        for (const qint64 amount : {300, 400, 300, 400})
            answer.writeLong(amount);
        asking.answer(answer.writeByte(0).writeInt(7));
    });
    shell<Shortcuts>()->open(u"tai_xiu"_s);
    ASSERT_TRUE(waitFor([] { return room().phase() == TaiXiuRoom::Prepare; }));
    EXPECT_EQ(game()->property("stakes").toStringList(), (QStringList{u"0"_s, u"0"_s}));
    EXPECT_EQ(room().pot(TaiXiuRoom::Xiu), u"0"_s);
    EXPECT_EQ(room().property("countdown"), QString());
}

TEST_F(TaiXiuTest, BubbleFollowsTheRoomWhileTheWindowIsClosed)
{
    // The window is closed before this answer arrives. Reopened, it learns of the 10,000 from the
    // room, and the answer that follows must not add them again to make 20,000.
    practice.answerLate("TAIXIU.BET", 4);
    lay(u"betXiu"_s, u"10K"_s);
    EXPECT_EQ(room().property("bubbleText"), QString()) << "it would tell what lies under the bowl";
    clickIcon(u"close"_s);
    live(0.5);
    EXPECT_FALSE(game()->isVisible());
    ASSERT_TRUE(waitFor([] { return room().phase() == TaiXiuRoom::Bet; }));
    live(1);
    EXPECT_EQ(room().property("bubbleText"), QString::number(room().secondsLeft()));
    picture(u"tai_xiu_bubble"_s);

    shell<Shortcuts>()->open(u"tai_xiu"_s);
    live(0.5);
    EXPECT_TRUE(hasStaked(TaiXiuRoom::Xiu, 10'000)) << "the room tells what he has staked";
    live(3);
    EXPECT_TRUE(hasStaked(TaiXiuRoom::Xiu, 10'000)) << "and the answer to his bet no more";
    clickIcon(u"edit"_s);
    clickIcon(u"smile"_s);
    run(0.1);
    click(u"Phiên này về Xỉu"_s);
    run(0.3);
    picture(u"tai_xiu_notes"_s);
    clickIcon(u"edit"_s);
    clickIcon(u"close"_s);
    live(0.5);
    // 6 + 6 + 1 = 13 goes to Tài; with the window closed, the bubble may tell it.
    practice.taiXiu.next = {6, 6, 1};
    goTo(u"showResult"_s, TaiXiuRoom::Result);
    EXPECT_TRUE(label(u"TÀI"_s));

    // Without a connection the room knows no phase, so the bubble must not keep its last text.
    practice.dropEverybody();
    ASSERT_TRUE(waitFor([] { return !room().property("bubbleText").toString().size(); }));
    EXPECT_EQ(room().phase(), TaiXiuRoom::Waiting);
}
