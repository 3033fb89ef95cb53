/*
 * Plays the goblins slot through taps and simulated time against a practice server, and checks
 * chips, free spins, chosen lines and which controls react. The fixture loads the scene and waits
 * for a bet level, so each test starts ready to spin. A test usually notes chips() first, names
 * the outcome of the next spin, lets it settle and compares the balance. Delays and refusals have
 * to be queued before the tap or load that sends the request they are meant for. Leaving for the
 * lobby and calling enter() again shows what the game remembers between visits.
 */
#include "core/global_state.h"
#include "engine/scenes.h"
#include "shell/shell.h"
#include "slots/goblins/goblins.h"
#include "tests/slot_player.h"

using namespace Qt::StringLiterals;

namespace {

struct GoblinsTest : SlotPlayer {
    GoblinsTest() { enter(); }
    void enter()
    {
        // Loading alone is not enough: until the levels have arrived the bet is not above zero,
        // and a spin would have no stake. Tests that went to the lobby come back through here too.
        Scenes::instance().load(u"Chest"_s);
        EXPECT_TRUE(waitFor([this] { return game() && game()->levels()->bet() > 0; }));
        live(0.5);
    }

    // Null while another scene is current, which is why enter() tests it before it asks for the
    // levels.
    Goblins *game() const { return qobject_cast<Goblins *>(Scenes::instance().scene()); }
    // He leaves with them, and has them when he comes back.
    int winFreeSpinsOn(const QList<int> &lines)
    {
        game()->lines()->choose(LineChoice::None);
        for (const int line : lines)
            game()->lines()->toggle(line);
        spin(Outcome::FreeSpins);
        settle();
        const int free = game()->freeSpins();
        EXPECT_GT(free, 0);
        // The caller is left in the lobby and must call enter() before it uses game() again.
        Scenes::instance().load(u"Lobby"_s);
        live(1);
        return free;
    }
    void comeBackToFreeSpinsOnOneLine()
    {
        const int free = winFreeSpinsOn({0});
        enter();
        // The count comes some time after the scene, so it is waited for. Only then does the stake
        // show the lines of the free spins: one line at 100, not 20 lines for 2,000.
        ASSERT_TRUE(waitFor([=, this] { return game()->freeSpins() == free; }));
        EXPECT_EQ(game()->totalStake(), u"100"_s);
    }
    GoldRush *rush() const { return game()->findChild<GoldRush *>(); }
    void pickCard(int card)
    {
        // The index counts from 0 in the order of the child items and is not checked, so it must
        // belong to an existing card.
        const QQuickItem *cards = rush()->property("choices").value<Element *>();
        click(cards->childItems()[card]);
    }
};

} // namespace

TEST_F(GoblinsTest, EverySpinPaysOnceAndFreesTheControls)
{
    picture(u"goblins"_s);
    expectPayments(u"goblins"_s, 2000);

    // The payments before this have left some free spins over, and the rest of the test needs at
    // least one of them.
    const int free = game()->freeSpins();
    EXPECT_GT(free, 0);
    qint64 before = chips();
    spin(Outcome::BigWin);
    clickIcon(u"back"_s); // not before it has ended
    // The controls are looked at shortly after the reels stop and before settle(), because a
    // following free spin would take them away again.
    liveUntil([this] { return !isTurning(); });
    live(0.4);
    EXPECT_FALSE(game()->isPlaying()) << "the next free one may follow at once";
    settle();
    EXPECT_EQ(chips(), before + won()) << "it was free";
    EXPECT_EQ(game()->freeSpins(), free - 1);

    click(u"Chơi thử"_s);
    // Trial play has its own balance and its own free spins: the win leaves the chips alone, the
    // count reads 0, and the real count returns unchanged with real play.
    before = chips();
    spin(Outcome::BigWin);
    liveUntil([this] { return isBannerShown(); });
    EXPECT_TRUE(label(u"THẮNG THỬ"_s));
    live(2);
    picture(u"goblins_trial_win"_s);
    settle();
    EXPECT_GT(won(), 0);
    EXPECT_TRUE(label(u"Thắng thử"_s));
    EXPECT_EQ(chips(), before) << "it was for trial";
    EXPECT_EQ(game()->freeSpins(), 0) << "those on trial";
    click(u"Chơi thật"_s);
    EXPECT_EQ(game()->freeSpins(), free - 1);
}

TEST_F(GoblinsTest, RefusedBetsAreAskedForAgainWhereTheyAreMissed)
{
    // The fixture has already loaded the levels once. Only a new visit from the lobby asks for
    // them again, so that the refusal can meet that request.
    Scenes::instance().load(u"Lobby"_s);
    ASSERT_TRUE(waitFor([] { return Scenes::instance().current() == u"Lobby"; }));
    practice.refuseNext("GOBLINS.GET_INFO", u"Máy chủ bận"_s);
    Scenes::instance().load(u"Chest"_s);
    dismiss(u"Máy chủ bận"_s);
    live(0.5);
    // The second refusal is for the request that opening the bet list sends. The tap on the retry
    // text then gets the third request through.
    practice.refuseNext("GOBLINS.GET_INFO", u"Vẫn bận"_s);
    click(u"Cược mỗi dòng"_s);
    dismiss(u"Vẫn bận"_s);
    live(0.5);
    picture(u"goblins_bets_refused"_s);
    click(u"Không tải được. Chạm để thử lại."_s);
    EXPECT_TRUE(waitFor([this] { return game()->levels()->bet() > 0; }));
}

TEST_F(GoblinsTest, RefusedOrLostSpinLeavesNothingBehind)
{
    const qint64 before = chips();
    expectRefusal("GOBLINS.START");

    spin(Outcome::Loss);
    // The exit message comes while the spin is under way, and he leaves before its end. The stake
    // of 2,000 stays paid, and after coming back a second spin costs another 2,000, which makes
    // 4,000 in all.
    session().push(OutMessage("GAME.EXIT").writeByte(0).writeLong(0).writeString(game()->code()));
    live(0.5);
    clickIcon(u"back"_s);
    ASSERT_TRUE(waitFor([] { return Scenes::instance().current() == u"Lobby"; }));
    EXPECT_EQ(chips(), before - 2000);
    enter();
    spin(Outcome::Loss);
    settle();
    EXPECT_EQ(chips(), before - 4000);

    // Here the connection goes during the spin. The game must stop the reels and free the controls
    // by itself.
    click(u"QUAY"_s);
    practice.dropEverybody();
    EXPECT_TRUE(waitFor([this] { return !game()->isPlaying(); }));
    EXPECT_FALSE(isTurning());
}

TEST_F(GoblinsTest, AutoPlayGoesOnInItsTimeUntilItIsSwitchedOff)
{
    expectPauses({{Outcome::Loss, 0.5}, {Outcome::Win, 2.2}, {Outcome::BigWin, 5.2}});
    // A win is followed by a pause of 2.2 seconds, so the tap 1.5 seconds after the reels have
    // stopped falls within it, before the next spin.
    practice.slotGames.next = Outcome::Win;
    ASSERT_TRUE(waitFor([this] { return !isDue(); }));
    liveUntil([this] { return !isTurning(); });
    live(1.5);
    click(u"Dừng"_s);
    live(0.1);
    EXPECT_FALSE(game()->isPlaying()) << "he has his controls at once";
    live(3);
    // The balance has come to rest by now. Five more seconds are longer than the pause after a
    // win, so a spin that still followed would show as a changed balance.
    const qint64 after = chips();
    live(5);
    EXPECT_EQ(chips(), after);
}

TEST_F(GoblinsTest, PlayerChoosesLinesAndBets)
{
    const auto stake = [this] { return game()->totalStake(); };
    EXPECT_EQ(stake(), u"2,000"_s);
    click(u"Số dòng"_s);
    live(0.5);
    picture(u"goblins_lines"_s);
    click(u"Dòng chẵn"_s);
    EXPECT_EQ(game()->lines()->chosen(), (QList{1, 3, 5, 7, 9, 11, 13, 15, 17, 19}));
    click(u"Bỏ chọn"_s);
    EXPECT_FALSE(game()->canSpin());
    clickIcon(u"close"_s);
    live(0.5);
    click(u"QUAY"_s);
    EXPECT_FALSE(game()->isPlaying());
    game()->lines()->toggle(6);
    // The spot is noted now because in trial play the button for real play lies there. The second
    // of two quick taps must not reach the auto-play button that comes back under the finger.
    const QPointF autoSpin = centre(label(u"Tự quay"_s));
    const auto tapTwice = [this](QPointF point) {
        click(point);
        click(point);
        live(0.5);
    };
    tapTwice(centre(label(u"Chơi thử"_s)));
    EXPECT_EQ(game()->playedLines().size(), 20);
    tapTwice(autoSpin);
    EXPECT_FALSE(game()->isTrial() || game()->isPlaying()) << "the way to real play lies there too";
    EXPECT_EQ(game()->playedLines(), QList{6});
    click(u"Cược mỗi dòng"_s);
    ASSERT_TRUE(waitFor(u"1,000"_s));
    live(0.5);
    picture(u"goblins_bets"_s);
    click(u"1,000"_s);
    live(0.5);
    const qint64 before = chips();
    spin(Outcome::Loss);
    settle();
    // One line at 1,000 costs 1,000. With all 20 lines it would have been 20,000.
    EXPECT_EQ(chips(), before - 1000);

    for (const QString &page : {u"help"_s, u"history"_s, u"trophy"_s}) {
        clickIcon(page);
        live(0.7);
        picture(u"goblins_"_s + page);
        clickIcon(u"back"_s);
        live(0.3);
    }
    clickIcon(u"plus"_s);
    live(1);
    // The game counts as away while the service that the plus button opens lies over it, and is
    // back as soon as that closes.
    EXPECT_TRUE(game()->property("away").toBool());
    closeService();
    EXPECT_FALSE(game()->property("away").toBool());
}

TEST_F(GoblinsTest, RealPlayGoesOnWithTheBetThatWasChosenForIt)
{
    spin(Outcome::FreeSpins);
    settle();
    const int free = game()->freeSpins();
    ASSERT_GT(free, 0);
    // The free spins belong to the bet they were won with. Choosing another level while some are
    // left leads to trial play, at 20 lines of 10,000, and leaves them untouched.
    click(u"Cược mỗi dòng"_s);
    ASSERT_TRUE(waitFor(u"10,000"_s));
    click(u"10,000"_s);
    live(0.5);
    EXPECT_TRUE(game()->isTrial());
    EXPECT_EQ(game()->totalStake(), u"200,000"_s);
    picture(u"goblins_trial"_s);
    // With the answer three seconds away, the checks after the tap see what the game has
    // remembered by itself: the old stake and the old count.
    practice.answerLate("GOBLINS.GET_INFO_DETAIL", 3);
    click(u"Chơi thật"_s);
    EXPECT_EQ(game()->totalStake(), u"2,000"_s);
    EXPECT_EQ(game()->freeSpins(), free) << "before the server has told them again";
    const qint64 before = chips();
    spin(Outcome::Loss);
    settle();
    // A lost spin leaves the balance as it was, so it was taken from the free ones and not paid
    // with 2,000.
    EXPECT_EQ(chips(), before);
}

TEST_F(GoblinsTest, LevelsSayInTrialPlayThatTheyLeadToRealPlay)
{
    const qint64 before = chips();
    click(u"Chơi thử"_s);
    live(0.5);
    click(u"Cược thử mỗi dòng"_s);
    ASSERT_TRUE(waitFor(u"1,000"_s));
    live(0.5);
    picture(u"goblins_trial_bets"_s);
    const QPointF level = centre(label(u"Chơi thật"_s)); // the topmost one
    // The first tap chooses the level and closes the list. The second lands on whatever lies below
    // and must neither start a spin nor go back to trial play.
    click(level);
    click(level);
    live(1);
    EXPECT_EQ(game()->bet(), 1000);
    EXPECT_FALSE(game()->isTrial() || game()->isPlaying());
    EXPECT_EQ(chips(), before);
}

TEST_F(GoblinsTest, FreeSpinsThatAreToldAfterTheTapKeepTheirLines)
{
    const QList won{0, 4, 9};
    const int free = winFreeSpinsOn(won);
    // The answer comes after 0.8 seconds, so the spin is tapped while the game still shows 20
    // lines and knows of no free spin. The spin must nevertheless end up on the three lines that
    // were won, and cost nothing.
    practice.answerLate("GOBLINS.GET_INFO_DETAIL", 0.8);
    enter();
    EXPECT_EQ(game()->playedLines().size(), 20);
    const qint64 before = chips();
    spin(Outcome::Loss);
    EXPECT_TRUE(game()->playedLines() == won || practice.hasOtherHabits) << "told later still";
    settle();
    EXPECT_EQ(chips(), before);
    EXPECT_EQ(game()->playedLines(), won);
    EXPECT_EQ(game()->freeSpins(), free - 1);
}

TEST_F(GoblinsTest, FreeSpinsOfFewerLinesLeadToNoStakeThatHeDidNotMean)
{
    comeBackToFreeSpinsOnOneLine();
    const qint64 before = chips();
    // The button's text changes during auto-play, so its place is taken while it can still be
    // found by this one.
    const QPointF stop = centre(label(u"Tự quay"_s));
    playFreeSpins();
    liveUntil([this] { return !game()->isPlaying(); });
    live(1);
    click(stop); // before he has seen that it has ended by itself
    live(5);
    EXPECT_FALSE(game()->isAutoSpin()) << "he has seen it play for 100";
    // With the last free spin gone his own 20 lines are back. The late tap would start auto-play
    // at 2,000 a spin although he had been watching spins on one line.
    EXPECT_EQ(game()->totalStake(), u"2,000"_s);
    EXPECT_EQ(chips(), before);
}

TEST_F(GoblinsTest, WhoTapsOnAfterTheLastFreeSpinPaysForNoOther)
{
    comeBackToFreeSpinsOnOneLine();
    const qint64 before = chips();
    // Stops with one free spin left. The losses make sure that none are added on the way.
    while (game()->freeSpins() > 1) {
        spin(Outcome::Loss);
        settle();
    }
    const QPointF button = centre(label(u"QUAY"_s));
    spin(Outcome::Loss);
    practice.slotGames.next = Outcome::Loss;
    const auto tapOn = [&] {
        click(button);
        live(0.6);
    };
    // Taps through the last free spin until the count is 0. The tap after that comes from the same
    // habit and must not start a paid spin.
    while (game()->freeSpins() > 0)
        tapOn();
    tapOn();
    EXPECT_FALSE(game()->isPlaying());
    EXPECT_EQ(chips(), before);
    // Further taps 0.6 seconds apart, 2.4 seconds together, are long enough to count as intended.
    for (int taps = 0; taps < 4; ++taps)
        tapOn();
    EXPECT_TRUE(game()->isPlaying()) << "in the end he means it";
}

TEST_F(GoblinsTest, OlderAnswerBringsNoFreeSpinBack)
{
    spin(Outcome::FreeSpins);
    settle();
    const int free = game()->freeSpins();
    ASSERT_GT(free, 1);
    practice.answerLate("GOBLINS.GET_INFO_DETAIL", 6);
    // Choosing the same level again sends the request whose answer is held back. It is asked
    // before the spin, so it still carries the full count when it arrives after it.
    game()->chooseBet(game()->levels()->chosen());
    live(0.2);
    spin(Outcome::Loss);
    settle();
    EXPECT_EQ(game()->freeSpins(), free - 1);
    // Now the old answer has arrived. The count must stay one lower and not jump back.
    live(6);
    EXPECT_EQ(game()->freeSpins(), free - 1);

    // One whose answer comes too late to be shown is counted with it.
    practice.slotGames.next = Outcome::Loss; // others may win more free spins
    practice.answerLate("GOBLINS.START", 40);
    click(u"QUAY"_s);
    // The game gives up waiting before 31 seconds have passed, while the answer comes after 40.
    // The further 10 seconds reach it, and the count is then two lower, one for each spin.
    live(31);
    dismiss(u"Máy chủ chưa trả lời. Số dư sẽ được cập nhật khi có kết quả."_s);
    live(10);
    EXPECT_TRUE(waitFor([=, this] { return game()->freeSpins() == free - 2; }));
}

TEST_F(GoblinsTest, HonoursStayWhileNewerOnesAreAwaited)
{
    // The pot puts him on the board, so that his display name can serve as the sign that a row is
    // shown.
    spin(Outcome::Pot);
    settle();
    practice.refuseNext("GOBLINS.GLORY_BOARD", u"Bảng đang đóng"_s);
    clickIcon(u"trophy"_s);
    dismiss(u"Bảng đang đóng"_s);
    picture(u"goblins_no_honours"_s);
    click(u"Thử lại"_s);
    const auto row = [this] { return label(GlobalState::displayName) != nullptr; };
    ASSERT_TRUE(waitFor(row));
    clickIcon(u"back"_s);
    practice.answerLate("GOBLINS.GLORY_BOARD", 0.5);
    clickIcon(u"trophy"_s);
    // The answer needs 0.5 seconds. At 0.1 the earlier rows must still be there with the waiting
    // mark, and at 0.7 the mark should go.
    run(0.1);
    EXPECT_TRUE(row());
    EXPECT_TRUE(game()->honours()->property("awaited").toBool());
    run(0.6);
    EXPECT_TRUE(waitFor([this] { return !game()->honours()->property("awaited").toBool(); }));
    // A refusal now, unlike the first one, meets a filled board and must not empty it.
    practice.refuseNext("GOBLINS.GLORY_BOARD", u"Máy chủ bận"_s);
    clickIcon(u"back"_s);
    clickIcon(u"trophy"_s);
    dismiss(u"Máy chủ bận"_s);
    EXPECT_TRUE(row());
}

TEST_F(GoblinsTest, GoldRushPaysWhatItsCardsShow)
{
    const auto prizes = [this] { return rush()->property("prizes").toStringList(); };
    qint64 found = 0;
    const qint64 before = chips();
    spin(Outcome::Bonus);
    ASSERT_TRUE(waitFor([this] { return rush()->mayPick(); }));
    // What the lines have won is read before a card is picked, because the bonus is added to it
    // separately at the end.
    const qint64 line = won();
    live(4);
    picture(u"gold_rush"_s);
    // A refused pick turns no card, so the loop below can begin with card 0 again.
    practice.refuseNext("XBOX.START", u"Thử lại"_s);
    pickCard(0);
    dismiss(u"Thử lại"_s);
    // Also true once the bonus has closed. Otherwise the wait after the last card would run out
    // and fail instead of ending the loop.
    const auto mayPick = [this] { return rush()->mayPick() || !rush()->isVisible(); };
    int cards = 0;
    for (; waitFor(mayPick) && rush()->isVisible(); ++cards) {
        pickCard(cards);
        // Picked before the first one is answered, so this card must stay closed. The next round
        // picks it properly.
        pickCard(cards + 1);
        ASSERT_TRUE(waitFor([&] { return !prizes()[cards].isEmpty(); }));
        EXPECT_TRUE(prizes()[cards + 1].isEmpty());
        live(0.7);
        picture(cards == 0 ? u"gold_rush_card"_s : u"gold_rush_end"_s);
        // Read after each card because the bonus is hidden by the time the balance is checked. The
        // last value is the whole sum.
        found = totalOf(rush());
        const QPointF turned = centre(rush()->property("turned").value<Element *>()) + QPointF(60, 0);
        click(turned);
        live(0.1);
        click(turned); // the second of two quick taps
        live(0.3);
        // An empty text stands for a closed card. After the first round, with cards at 0, all but
        // one are still closed.
        EXPECT_EQ(prizes().count(QString()), GoldRush::Cards - cards - 1);
        EXPECT_TRUE(rush()->mayPick() || rush()->property("closesIn").toInt() > 0) << "and picks no card";
        if (rush()->property("closesIn").toInt() > 0)
            picture(u"gold_rush_total"_s);
    }
    EXPECT_GT(cards, 0);
    settle();
    EXPECT_FALSE(rush()->isVisible());
    EXPECT_TRUE(Shell::instance()->launcher()->isVisible());
    EXPECT_EQ(chips(), before - 2000 + line + found);
}

TEST_F(GoblinsTest, GoldRushIsPlayedForWhoOnlyLooksOn)
{
    practice.slotGames.next = Outcome::Bonus;
    click(u"Tự quay"_s);
    ASSERT_TRUE(waitFor([this] { return rush()->mayPick(); }));
    // Nobody picks, so a card is turned for him after about 18 seconds.
    EXPECT_NEAR(liveUntil([this] { return !rush()->mayPick(); }), 18, 0.2);
    // Set before the bonus ends, or the spin that auto-play starts next could bring another bonus.
    practice.slotGames.next = Outcome::Loss;
    liveUntil([this] { return !rush()->isVisible(); });
    EXPECT_TRUE(waitFor([this] { return !isDue(); })) << "auto-play goes on";

    game()->changeAutoSpin();
    settle();
    expectAllTaken(rush(), 2000);
}

TEST_F(GoblinsTest, ControlsComeBackToTheCornersOfAWindowThatChangedDuringTheBonus)
{
    spin(Outcome::Bonus);
    ASSERT_TRUE(waitFor([this] { return rush()->mayPick(); }));
    live(1);
    // The controls are hidden by the bonus when the size changes, so they have to take their new
    // places without being seen.
    window.resize(2400, 1080);
    click(u"Mở tất cả"_s);
    settle();
    const QQuickItem *back = search([](const QQuickItem *item) {
        return item->isVisible() && item->property("icon") == u"back"_s;
    });
    ASSERT_TRUE(back);
    // The distances are in units of the field and grow with its scale: at a scale of 1.5 the
    // button would be centred at 144 and 81.
    EXPECT_NEAR(centre(back).x(), 96 * window.fieldScale(), 1);
    EXPECT_NEAR(centre(back).y(), 54 * window.fieldScale(), 1);
}
