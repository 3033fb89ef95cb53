/*
 * Tests the Fish slot from the choice of a bet through spins, free spins and auto-play to the
 * bonus, in which balloons fall through a peg board, and the guide for new players. The fixture
 * enters the scene with a bet chosen; the tests then fix the next outcome, spin, let the show
 * settle and compare the chips with stake and prizes. Delayed or refused answers check that free
 * spins keep their bet and that nothing is paid twice. One test without a scene checks the paths
 * of the balloons.
 */
#include "engine/button.h"
#include "engine/device/settings.h"
#include "engine/game_window.h"
#include "engine/random.h"
#include "engine/scenes.h"
#include "shell/shell.h"
#include "slots/fish/first_spin.h"
#include "slots/fish/fish.h"
#include "tests/slot_player.h"

#include <set>

using namespace Qt::StringLiterals;

namespace {

struct FishTest : SlotPlayer {
    // The bet of 100 on all 20 lines.
    static constexpr int Stake = 2000;

    FishTest()
    {
        // With 2 stored the guide for the first spin counts as done. This has to be stored before
        // the scene loads, or the guide would cover the choice of bets.
        store(u"needGuide"_s, 2);
        enter();
    }
    void enter(const QString &bet = u"100"_s)
    {
        Scenes::instance().load(u"Fish"_s);
        // The scene is there before the server has told the bets, so a bet above zero is what
        // shows that it is ready.
        EXPECT_TRUE(waitFor([this] { return game() && game()->levels()->bet() > 0; }));
        live(0.5);
        // A new player is led to his bet by the guide, so there is no choice to tap here.
        if (!FirstSpin::isNew()) {
            click(bet); // of those that are offered first
            live(0.5);
        }
    }
    // He comes back, and has them from his last visit.
    int winFreeSpins()
    {
        spin(Outcome::FreeSpins);
        settle();
        const int free = game()->freeSpins();
        EXPECT_GT(free, 0);
        goAway();
        return free;
    }
    void goAway()
    {
        clickIcon(u"back"_s);
        ASSERT_TRUE(waitFor([] { return Scenes::instance().current() == u"Lobby"; }));
    }
    // Null while another scene is shown, which is why the waits ask for game() before they use it.
    Fish *game() const { return qobject_cast<Fish *>(Scenes::instance().scene()); }
    Balloons *balloons() const { return game()->findChild<Balloons *>(); }
    int left() const { return balloons()->property("count").toInt(); }
    void clickPort(int port)
    {
        const auto *board = balloons()->property("board").value<Element *>();
        QList<QQuickItem *> ports;
        // The ports are the buttons among the direct children of the board, in their order there.
        // Their number is checked before one is picked by its index.
        for (QQuickItem *item : board->childItems()) {
            if (qobject_cast<Button *>(item))
                ports << item;
        }
        ASSERT_EQ(ports.size(), PegBoard::Ports);
        click(ports[port]);
    }
    bool mayPick() const { return balloons()->mayPick(); }
    // They come with a free spin of which the server tells after his tap, and keep its bet.
    void expectBalloonsOfUntoldSpin()
    {
        // Late enough that he has entered with 100 and taps before he hears of the free spin. The
        // result below is delayed as well, so that the news comes in between.
        practice.answerLate("69C.GET_INFO_DETAIL", 2);
        enter(u"100"_s);
        EXPECT_EQ(game()->freeSpins(), 0);
        const qint64 before = chips();
        practice.answerLate("69C.START", 2);
        spin(Outcome::Bonus);
        ASSERT_TRUE(waitFor([this] { return mayPick(); }));
        const qint64 line = won();
        live(0.5);
        click(u"Thả hết"_s);
        settle();
        // No stake is taken off, since the server has played a free spin, whatever the screen said
        // when he tapped.
        EXPECT_EQ(chips(), before + line + totalOf(balloons()));
    }
};

} // namespace

TEST(PegBoardTest, EveryBalloonFallsToItsExit)
{
    for (int port = 0; port < PegBoard::Ports; ++port) {
        for (int exit = 0; exit < 7; ++exit) {
            std::set<QString> ways;
            // Each seed gives another way from the same port to the same exit, and every one of
            // them has to keep the rules of the board.
            for (quint32 seed = 0; seed < 100; ++seed) {
                seedRandom(seed);
                const QList<PegBoard::Peg> pegs = PegBoard::fall(port, exit);
                ASSERT_EQ(pegs.size(), 17);
                EXPECT_EQ(pegs[0].column, PegBoard::columnOfPort(port));
                // A balloon first drops straight down from its port and only then begins to
                // swerve.
                EXPECT_EQ(pegs[1].column, pegs[0].column);
                QString way;
                for (int i = 2; i < pegs.size(); ++i) {
                    // Each of the other 15 pegs lies one row lower, from row 3 for the third peg
                    // to row 17 for the last, and exactly one column to the side.
                    ASSERT_EQ(pegs[i].row, i + 1);
                    ASSERT_EQ(std::abs(pegs[i].column - pegs[i - 1].column), 1);
                    ASSERT_TRUE(pegs[i].column >= 0 && pegs[i].column < PegBoard::Columns);
                    // A way is written as 15 signs for left and right, so the set counts how many
                    // different falls the seeds have given.
                    way += pegs[i].column < pegs[i - 1].column ? u'<' : u'>';
                }
                EXPECT_EQ(pegs.last().column, PegBoard::columnOfExit(exit));
                ways.insert(way);
            }
            EXPECT_GT(ways.size(), 50u) << port << " to " << exit; // it looks like a fall
        }
    }
}

TEST_F(FishTest, EverySpinPaysOnceAndFreesTheControls)
{
    picture(u"fish"_s);
    clickIcon(u"help"_s);
    live(0.7);
    picture(u"fish_prizes"_s);
    clickIcon(u"back"_s);
    live(0.3);
    expectPayments(u"fish"_s, Stake);
}

TEST_F(FishTest, EachBetCanBePlayedForChipsAndWhoHasChosenNonePlaysOnTrial)
{
    const auto choose = [this](const QString &text) {
        click(u"Cược mỗi dòng"_s);
        live(0.5);
        picture(u"fish_bets"_s);
        click(text);
        live(0.5);
    };
    const int last = game()->levels()->amounts().last();
    choose(GameUtil::formatMoney(last));
    EXPECT_EQ(game()->levels()->bet(), last);
    EXPECT_FALSE(game()->isTrial());
    choose(u"1,000"_s);
    choose(u"Chơi thử"_s);
    // The trial is played with the highest bet, not with the 1,000 that he had chosen before.
    EXPECT_EQ(game()->levels()->bet(), last);
    EXPECT_TRUE(game()->isTrial());

    goAway();
    Scenes::instance().load(u"Fish"_s);
    ASSERT_TRUE(waitFor([this] { return game() && game()->levels()->bet() > 0; }));
    live(0.5);
    // He closes the choice without taking a bet, so the spin below runs on trial and must leave
    // his chips alone.
    clickIcon(u"close"_s);
    live(0.5);
    const qint64 before = chips();
    spin(Outcome::Loss);
    settle();
    EXPECT_EQ(chips(), before);
}

TEST_F(FishTest, AutoPlayGoesOnInItsTime)
{
    expectPauses({{Outcome::Loss, 0.5}, {Outcome::Win, 2.4}, {Outcome::BigWin, 5.4}});
}

TEST_F(FishTest, FreeSpinsKeepTheirBetAndComeFirst)
{
    // Takes one of the 20 lines out, which makes the stake 19 x 100 = 1,900.
    game()->lines()->toggle(19);
    qint64 before = chips();
    spin(Outcome::FreeSpins);
    settle();
    EXPECT_EQ(chips(), before - 1900 + won());
    const int free = game()->freeSpins();
    ASSERT_GT(free, 0);

    click(u"Cược mỗi dòng"_s);
    live(0.5);
    picture(u"fish_free_bets"_s);
    click(u"1,000"_s);
    live(0.5);
    // As long as free spins are left, the tap on another bet has no effect.
    EXPECT_EQ(game()->levels()->bet(), 100);
    clickIcon(u"close"_s);
    live(0.5);

    goAway();
    enter();
    ASSERT_TRUE(waitFor([&] { return game()->freeSpins() == free; }));
    // The free spins bring back not only their bet but also the 19 lines with which they were won.
    EXPECT_EQ(game()->totalStake(), u"1,900"_s);
    EXPECT_EQ(game()->playedLines().size(), 19);
    before = chips();
    spin(Outcome::Win);
    settle();
    // Only the prize is added; a free spin takes no stake.
    EXPECT_EQ(chips(), before + won());
    EXPECT_EQ(game()->freeSpins(), free - 1);
}

TEST_F(FishTest, FreeSpinsLeaveNoBetBehindThatHeHasNotChosen)
{
    // One spin at 10,000 costs 200,000 on 20 lines, so he needs more than he starts with.
    practice.accounts.credit(*session().account, 1'000'000);
    goAway();
    enter(u"10,000"_s);
    const int free = winFreeSpins();
    // The free spins are told late, so he can choose 100 first. The stake shown then goes from his
    // 2,000 to the 200,000 of the free spins.
    practice.answerLate("69C.GET_INFO_DETAIL", 2);
    enter(u"100"_s);
    EXPECT_EQ(game()->totalStake(), u"2,000"_s);
    ASSERT_TRUE(waitFor([&] { return game()->freeSpins() == free; }));
    EXPECT_EQ(game()->totalStake(), u"200,000"_s);
    picture(u"fish_free_spins"_s);
    goAway();
    Scenes::instance().load(u"Fish"_s);
    ASSERT_TRUE(waitFor([this] { return game() && game()->keptBet() > 0; }));
    live(0.5);
    click(u"10,000"_s); // no other one can be tapped
    live(0.5);
    EXPECT_FALSE(game()->isTrial());
    playFreeSpins();
    // With the free spins gone, his own choice of 100 counts again. Auto-play may go on by itself,
    // because this costs less than the spins before.
    EXPECT_EQ(game()->totalStake(), u"2,000"_s);
    EXPECT_TRUE(game()->isAutoSpin()) << "it goes on for less";
    click(u"Dừng"_s);
    settle();
    const qint64 before = chips();
    // Kept as a point, since the label may change after the first tap.
    const QPointF button = centre(label(u"QUAY"_s));
    practice.slotGames.next = Outcome::Loss;
    click(button);
    click(button);
    ASSERT_TRUE(waitFor([this] { return !isDue(); }));
    settle();
    // Two taps in a row, but one stake.
    EXPECT_EQ(chips(), before - 2000);
}

TEST_F(FishTest, FreeSpinWhoseResultCannotBeReadIsPlayed)
{
    EXPECT_GT(winFreeSpins(), 0);
    enter();
    ASSERT_TRUE(waitFor([this] { return game()->freeSpins() > 0; }));
    // The answer ends after a single byte, so no result can be read from it. Asked again for its
    // state, the server then reports no free spins, and the client has to take that over instead
    // of offering the spin once more.
    practice.on("69C.START", [](Session &session, InMessage &) {
        session.answer(Session::answerTo("69C.START").writeByte(1));
    });
    practice.on("69C.GET_INFO_DETAIL", [](Session &session, InMessage &) {
        session.answer(Session::answerTo("69C.GET_INFO_DETAIL").writeInt(0).writeInt(0).writeString({}).writeInt(0));
    });
    click(u"QUAY"_s);
    dismiss(u"Không nhận được kết quả. Số dư của bạn đang được cập nhật."_s);
    EXPECT_TRUE(waitFor([this] { return game()->freeSpins() == 0; }));
}

TEST_F(FishTest, AutoPlayEndsWithFreeSpinsWhoseBetWasLower)
{
    practice.accounts.credit(*session().account, 1'000'000);
    const int free = winFreeSpins();
    practice.answerLate("69C.GET_INFO_DETAIL", 2);
    enter(u"10,000"_s);
    ASSERT_TRUE(waitFor([&] { return game()->freeSpins() == free; }));
    const qint64 before = chips();
    playFreeSpins();
    settle();
    // The opposite case: after free spins at 100 each further spin would cost his chosen 200,000.
    // Auto-play must stop before it stakes that much without a tap of his.
    EXPECT_FALSE(game()->isAutoSpin());
    EXPECT_EQ(game()->totalStake(), u"200,000"_s);
    EXPECT_EQ(chips(), before);
}

TEST_F(FishTest, RefusedOrAbandonedSpinLeavesNothingBehind)
{
    const qint64 before = chips();
    expectRefusal("69C.START");

    spin(Outcome::Loss);
    EXPECT_TRUE(isTurning());
    goAway();
    EXPECT_TRUE(Shell::instance()->launcher()->isVisible());
    enter();
    spin(Outcome::Loss);
    settle();
    // The refused spin costs nothing, but the one he walked away from was played by the server and
    // is paid like the other.
    EXPECT_EQ(chips(), before - 2 * Stake);
}

TEST_F(FishTest, PlayerWhomTheServerPutsOutBeginsAnew)
{
    const QPointer<Fish> before = game();
    session().push(OutMessage("GAME.EXIT").writeByte(0).writeLong(0).writeString(u"season"_s));
    live(0.5);
    click(u"Cược mỗi dòng"_s);
    // The old scene must really be destroyed and a new one stand in its place; the pointer turns
    // null when that has happened.
    EXPECT_TRUE(waitFor([&] { return !before && game(); }));
}

TEST_F(FishTest, BalloonsPayWhatTheyFallTo)
{
    const qint64 before = chips();
    // The request for the board is refused, and still he must be able to pick a port.
    practice.refuseNext("DROPBALL.GET_INFO", u"Máy chủ bận"_s);
    spin(Outcome::Bonus);
    ASSERT_TRUE(waitFor([this] { return mayPick(); }));
    const qint64 line = won();
    const int balls = left();
    ASSERT_GE(balls, 3);
    live(1);
    const auto *deep = balloons()->findChild<WindowFill *>();
    // The darkened ground has to cover the window to its edges, also where the window is larger
    // than the scene.
    EXPECT_EQ(deep->mapRectToScene(deep->boundingRect()).toRect().size(), deep->window()->size());
    picture(u"balloons"_s);
    practice.refuseNext("DROPBALL.START", u"Thử lại"_s);
    clickPort(0);
    dismiss(u"Thử lại"_s);
    // A refused balloon isn't used up, so he can drop it again.
    EXPECT_EQ(left(), balls) << "it is still there";
    live(0.5);
    picture(u"balloons_refused"_s);

    for (int ball = 1; ball <= balls; ++ball) {
        const qint64 had = totalOf(balloons());
        ASSERT_TRUE(waitFor([this] { return mayPick(); }));
        clickPort(ball % PegBoard::Ports);
        // A second port tapped while the first balloon is on its way must be ignored; the count
        // below goes down by one for each round.
        clickPort((ball + 1) % PegBoard::Ports);
        live(3);
        EXPECT_FALSE(mayPick());
        if (ball == 1)
            picture(u"balloons_falling"_s);
        // The prize is written only after the balloon has landed, so the place read below is its
        // final one.
        liveUntil([this] { return !balloons()->property("prize").toString().isEmpty(); });
        EXPECT_EQ(left(), balls - ball);
        const auto *balloon = balloons()->property("balloon").value<Element *>();
        const auto *board = balloons()->property("board").value<Element *>();
        // Places are measured from the middle of the board, so half a width is added first. A
        // balloon at x = 0 gives 0.5 x 7.5 = 3.75 and thus exit 3, the middle one of 0 to 6.
        const int exit = int((balloon->place().x() / board->width() + 0.5) * 7.5);
        const qint64 prize = totalOf(balloons()) - had;
        // Full thousands stand on the board in their short form, others are written out: 2000 is
        // shortened, 1500 isn't.
        EXPECT_EQ(balloons()->property("prizes").toStringList().value(exit),
                  prize % 1000 ? GameUtil::formatMoney(prize) : GameUtil::formatMoneyKM(prize));
        if (ball == 1)
            picture(u"balloons_landed"_s);
    }
    live(2.5);
    picture(u"balloons_total"_s);
    const qint64 found = totalOf(balloons());
    settle();
    EXPECT_FALSE(balloons()->isVisible());
    EXPECT_TRUE(Shell::instance()->launcher()->isVisible());
    // The stake goes off once, and the prize of the lines and that of the balloons are each added
    // once.
    EXPECT_EQ(chips(), before - Stake + line + found);
}

TEST_F(FishTest, BalloonsOfAFreeSpinThatWasToldAfterTheTapKeepItsBet)
{
    practice.accounts.credit(*session().account, 1'000'000);
    goAway();
    enter(u"10,000"_s);
    winFreeSpins();
    expectBalloonsOfUntoldSpin();
    // Plays down to a single free spin, whose balloons have to keep the bet even though no free
    // spin is left after it.
    while (game()->freeSpins() > 1) {
        spin(Outcome::Loss);
        settle();
    }
    goAway();
    expectBalloonsOfUntoldSpin(); // the last one
}

TEST_F(FishTest, BalloonsDontWaitForTheirBoard)
{
    // The board never arrives during this test, so the balloons have to fall without it.
    practice.answerLate("DROPBALL.GET_INFO", 1000);
    spin(Outcome::Bonus);
    ASSERT_TRUE(waitFor([this] { return mayPick(); }));
    live(1);
    for (int balls = left(); balls > 0 && waitFor([this] { return mayPick(); }); --balls) {
        clickPort(0);
        // Two seconds, and what the answers take on a busy machine; the server owes the board for 30.
        EXPECT_LT(liveUntil([&] { return left() < balls && (mayPick() || left() == 0); }), 20);
    }
    EXPECT_EQ(left(), 0);
    settle();
}

TEST_F(FishTest, BalloonThatWaitsForItsBoardIsCountedOnce)
{
    // Within the time for which the client still waits for the board, so a balloon is held up by
    // it and then released.
    practice.answerLate("DROPBALL.GET_INFO", 25);
    const qint64 before = chips();
    spin(Outcome::Bonus);
    ASSERT_TRUE(waitFor([this] { return mayPick(); }));
    const qint64 line = won();
    const int balls = left();
    // He doesn't tap; the first balloon starts by itself when his time to choose is up.
    liveUntil([this] { return !mayPick(); });
    ASSERT_TRUE(waitFor([&] { return left() < balls; }));
    // Opens all the others right after the delayed one has left the count. Its prize must not be
    // added to the total a second time.
    click(u"Thả hết"_s);
    liveUntil([this] { return balloons()->property("closesIn").toInt() > 0; });
    live(3.5);
    EXPECT_EQ(chips(), before - Stake + line + totalOf(balloons()));
    settle();
}

TEST_F(FishTest, BalloonsFallByThemselvesUntilAllAreOpened)
{
    practice.slotGames.next = Outcome::Bonus;
    const qint64 before = chips();
    click(u"Tự quay"_s);
    ASSERT_TRUE(waitFor([this] { return mayPick(); }));
    const qint64 line = won();
    const int balls = left();
    // For the first balloon he gets 15 seconds to choose a port. Once one has fallen by itself,
    // the next follows after a second.
    EXPECT_NEAR(liveUntil([this] { return !mayPick(); }), 15, 0.2);
    liveUntil([this] { return mayPick(); });
    EXPECT_EQ(left(), balls - 1);
    EXPECT_NEAR(liveUntil([this] { return !mayPick(); }), 1, 0.1);
    live(2);
    click(u"Thả hết"_s);
    // The second tap must change nothing; the total is still paid once.
    click(u"Thả hết"_s);
    // Auto-play goes on after the balloons, and this keeps it from winning another bonus.
    practice.slotGames.next = Outcome::Loss;
    EXPECT_LT(liveUntil([this] { return balloons()->property("closesIn").toInt() > 0; }), 1)
        << "also while one falls";
    EXPECT_TRUE(balloons()->property("tellsTotal").toBool());
    live(2.5);
    const qint64 found = totalOf(balloons());
    EXPECT_EQ(chips(), before - Stake + line + found);
    // Two have fallen by themselves; the rest were opened together and stay in the count.
    EXPECT_EQ(left(), balls - 2) << "no other one fell";
    liveUntil([this] { return !balloons()->isVisible(); });
    EXPECT_TRUE(waitFor([this] { return !isDue(); })) << "auto-play goes on";
}

TEST_F(FishTest, NewPlayerIsLedThroughHisFirstSpin)
{
    goAway();
    // Stored while he is in the lobby, because the scene looks for it when it is entered.
    store(u"needGuide"_s, 0);
    enter();
    const auto *guide = game()->findChild<FirstSpin *>();
    const auto step = [=] { return FirstSpin::Step(guide->property("step").toInt()); };
    ASSERT_TRUE(guide->isVisible());
    picture(u"fish_guide_1"_s);
    // Each entry has the control to tap, the step that must follow and the name of the picture.
    // After all lines are deselected the step stays the same, as he can't spin without a line.
    const std::tuple<QString, FirstSpin::Step, QString> taps[] = {
        {u"Cược thử mỗi dòng"_s, FirstSpin::Step::ChooseBet, u"fish_guide_2"_s},
        {u"1,000"_s, FirstSpin::Step::OpenLines, u"fish_guide_3"_s},
        {u"Số dòng"_s, FirstSpin::Step::ChooseLines, u"fish_guide_4"_s},
        {u"Bỏ chọn"_s, FirstSpin::Step::ChooseLines, u"fish_guide_4_without_lines"_s},
        {u"Tất cả"_s, FirstSpin::Step::Spin, u"fish_guide_5"_s}};
    for (const auto &[control, next, name] : taps) {
        click(control);
        live(0.7);
        EXPECT_EQ(step(), next) << control.toStdString();
        picture(name);
    }
    spin(Outcome::Loss);
    EXPECT_FALSE(guide->isVisible());
    // The first spin ends the guide for good: what is stored now is the value with which the
    // fixture skips it.
    EXPECT_EQ(stored<int>(u"needGuide"_s), 2);
    settle();
}

TEST_F(FishTest, LinesThatAreTappedShowTogetherForTwoSeconds)
{
    const auto shown = [this] { return game()->property("winLines").value<WinLines *>()->shownBeside(); };
    game()->showLine(3);
    live(1.3);
    game()->showLine(7);
    live(0.5);
    EXPECT_EQ(shown(), 2);
    live(0.3);
    // 2.1 seconds after the first tap both lines are gone, though the second was shown for just
    // 0.8. The two seconds count from the first line and hold for all that join it.
    EXPECT_EQ(shown(), 0);
}
