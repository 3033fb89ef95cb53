/*
 * Plays the three small slots, which open from the shell's shortcuts, with the steps that
 * SlotPlayer provides. Shared checks cover paying, coming to rest after an interruption, and the
 * timing of auto-play; the single tests add what concerns one game or button. A game has to be
 * opened, and its bets must have arrived, before it can spin. Results are fixed on the practice
 * server, so the screen, the chips and the timing can be compared with known outcomes.
 */
#include "core/sound_manager.h"
#include "slots/machine/win_lines.h"
#include "tests/slot_player.h"

using namespace Qt::StringLiterals;

namespace {

// The name begins the names of the test's pictures, while picture is what the shortcut is opened
// by.
struct SmallSlot {
    QString name;
    QString picture;
    Command start;
    int stake; // of the first bet
};

// Its 2000 are twenty lines at 100; the other two stake 100 in all.
const SmallSlot threeByThree{u"three_by_three"_s, u"slot_3x3"_s, "PIGS.START", 2000};
const SmallSlot oneLine{u"one_line"_s, u"slot_one_line"_s, "GUMMY.START", 100};
const SmallSlot zombie{u"zombie"_s, u"slot_zombie"_s, "KEOHOLO.START", 100};

struct SmallSlotsTest : SlotPlayer {
    void open(const SmallSlot &slot)
    {
        shell<Shortcuts>()->open(slot.picture);
        // The game can spin once its bets have come from the server. A failed assertion leaves
        // open() but not the test that called it.
        ASSERT_TRUE(waitFor([this] { return game() && game()->canSpin(); }));
        live(0.3);
    }
    void expectPayments(const SmallSlot &slot);
    void expectRest(const SmallSlot &slot);
    // These hide the methods of the same names in SlotPlayer, which are not virtual. The times
    // differ: the small slots tell the result 0.1 seconds after the last reel.
    void expectPauses(const std::vector<std::pair<Outcome, double>> &pauses);
};

// However often he taps, the stake is taken once.
void SmallSlotsTest::expectPayments(const SmallSlot &slot)
{
    open(slot);
    picture(slot.name);
    const std::tuple<Outcome, QString, QString> cases[] = {
        {Outcome::Loss, u"_lost"_s, u"missed"_s},
        {Outcome::Win, u"_win"_s, u"win_1"_s},
        {Outcome::BigWin, u"_big_win"_s, {}}, // its fanfare is heard alone
        {Outcome::Pot, u"_pot"_s, {}},
    };
    for (const auto &[outcome, name, sound] : cases) {
        const qint64 before = chips();
        spin(outcome);
        click(u"QUAY"_s);
        live(0.3);
        if (outcome == Outcome::Loss)
            picture(slot.name + u"_spinning"_s);
        liveUntil([this] { return !isTurning(); });
        live(1);
        picture(slot.name + name);
        EXPECT_EQ(SoundManager::instance().effects.clip(), sound) << name.toStdString();
        settle();
        // Long after the result, a pot's banner must still stand and those of the other outcomes
        // must be gone.
        live(4);
        EXPECT_EQ(isBannerShown(), outcome == Outcome::Pot) << name.toStdString();
        if (outcome == Outcome::Pot)
            picture(slot.name + u"_pot_stays"_s);
        EXPECT_EQ(won() > 0, outcome != Outcome::Loss) << name.toStdString();
        EXPECT_EQ(chips(), before - slot.stake + won()) << name.toStdString();
    }
}

// Whatever cuts a spin short, the next one is as good as new.
void SmallSlotsTest::expectRest(const SmallSlot &slot)
{
    open(slot);
    const qint64 before = chips();
    practice.refuseNext(slot.start, u"NotEnoughAmount"_s);
    click(u"Tự quay"_s);
    dismiss(u"Bạn không đủ Gold."_s);
    EXPECT_FALSE(game()->isPlaying() || game()->isAutoSpin() || isTurning());
    live(3);
    EXPECT_EQ(chips(), before) << "nothing spins by itself";

    practice.slotGames.next = Outcome::BigWin;
    click(u"Tự quay"_s);
    ASSERT_TRUE(waitFor([this] { return !isDue(); }));
    game()->close();
    EXPECT_TRUE(game()->isVisible()) << "auto-play holds it";
    // The server's order to leave ends auto-play, and with it what kept the game from closing.
    session().push(OutMessage("GAME.EXIT").writeByte(0).writeLong(0).writeString(game()->code()));
    ASSERT_TRUE(waitFor([this] { return game()->mayLeave(); }));
    game()->close();
    EXPECT_FALSE(game()->isVisible());
    live(3);

    // The answer to a spin that was given up is not the next one's.
    open(slot);
    EXPECT_EQ(won(), 0);
    // The big win is drawn but its answer held back for 3 seconds. Meanwhile the game is hidden,
    // opened again and spun for a loss. If the late answer were taken for the new spin's, won()
    // would not be 0.
    practice.answerLate(slot.start, 3);
    spin(Outcome::BigWin);
    // Unlike close(), this does not ask whether the game may be left.
    game()->hide();
    open(slot);
    practice.slotGames.next = Outcome::Loss;
    click(u"QUAY"_s);
    live(4);
    ASSERT_TRUE(waitFor([this] { return !isDue(); }));
    settle();
    EXPECT_EQ(won(), 0);

    click(u"QUAY"_s);
    // The connection is lost in the middle of a spin, for which no result may ever come; the reels
    // must stop all the same.
    practice.dropEverybody();
    EXPECT_TRUE(waitFor([this] { return !game()->isPlaying(); }));
    EXPECT_FALSE(isTurning());
}

void SmallSlotsTest::expectPauses(const std::vector<std::pair<Outcome, double>> &pauses)
{
    constexpr double LastReelStands = 0.1; // before the result is told
    // The lists given to this method begin with a loss too, so it does not matter whether the
    // first spin is drawn before or after the loop sets its result.
    practice.slotGames.next = Outcome::Loss;
    click(u"Tự quay"_s);
    for (const auto &[outcome, pause] : pauses) {
        practice.slotGames.next = outcome;
        ASSERT_TRUE(waitFor([this] { return !isDue(); }));
        liveUntil([this] { return !isTurning(); });
        // A pause of 1.5 seconds has to be measured as 1.48 to 1.72.
        EXPECT_NEAR(liveUntil([this] { return isTurning(); }), pause + LastReelStands, 0.12);
    }
    practice.slotGames.next = Outcome::Loss;
    ASSERT_TRUE(waitFor([this] { return !isDue(); }));
    liveUntil([this] { return !isTurning(); });
    // Well inside the shortest pause of 1 second, so auto-play is stopped between two spins and
    // not during one.
    live(0.4);
    click(u"Dừng"_s);
    live(0.1);
    EXPECT_FALSE(game()->isPlaying()) << "he has his controls at once";
    const qint64 after = chips();
    // Longer than the pause after a loss, so a further spin would show in the chips.
    live(5);
    EXPECT_EQ(chips(), after);
}

} // namespace

TEST_F(SmallSlotsTest, ThreeByThreePaysOnce) { expectPayments(threeByThree); }
TEST_F(SmallSlotsTest, ThreeByThreeComesToRest) { expectRest(threeByThree); }
TEST_F(SmallSlotsTest, OneLinePaysOnce) { expectPayments(oneLine); }
TEST_F(SmallSlotsTest, OneLineComesToRest) { expectRest(oneLine); }
TEST_F(SmallSlotsTest, ZombiePaysOnce) { expectPayments(zombie); }
TEST_F(SmallSlotsTest, ZombieComesToRest) { expectRest(zombie); }

TEST_F(SmallSlotsTest, ASpinUnderWayKeepsItsBetWhenTheServerClosesTheGame)
{
    open(oneLine);
    const qint64 before = chips();
    practice.slotGames.next = Outcome::Win;
    click(u"QUAY"_s);
    // The order to leave arrives while the reels turn. The spin must still be shown, paid and
    // charged at the bet it began with.
    session().push(OutMessage("GAME.EXIT").writeByte(0).writeLong(0).writeString(game()->code()));
    ASSERT_TRUE(waitFor([this] { return !game()->canSpin(); }));
    ASSERT_TRUE(waitFor([this] { return !isDue(); }));
    liveUntil([this] { return !game()->isPlaying(); });
    live(2);
    EXPECT_GT(won(), 0);
    EXPECT_EQ(chips(), before - 100 + won());
    EXPECT_FALSE(game()->canSpin());
    // The bet was given up with the game; choosing one makes spinning possible again.
    click(u"1K"_s);
    EXPECT_TRUE(game()->canSpin());
}

TEST_F(SmallSlotsTest, SweetsThatDontWinPaleForAMomentOnceTheyHaveBeenSeen)
{
    open(oneLine);
    const auto *cells = game()->property("cells").value<SlotCells *>();
    const auto arePale = [=] { return cells->cell(0)->opacity() < 0.5 && cells->cell(2)->opacity() < 0.5; };
    spin(Outcome::Loss);
    liveUntil([this] { return !game()->isPlaying(); });
    // The sweets turn pale half a second after the spin ends and stay so for about one second.
    EXPECT_NEAR(liveUntil(arePale), 0.5, 0.1);
    EXPECT_NEAR(liveUntil([=] { return !arePale(); }), 1, 0.1);
    spin(Outcome::Loss);
    liveUntil([this] { return !game()->isPlaying(); });
    // The next spin starts after 0.3 seconds, before the sweets would turn pale. At 0.7 they would
    // be pale if the old spin's timer were still running.
    live(0.3);
    spin(Outcome::Win);
    live(0.4);
    EXPECT_FALSE(arePale()) << "the next spin has begun";
}

TEST_F(SmallSlotsTest, AutoPlayGoesOnInItsTimeUntilItIsSwitchedOff)
{
    open(threeByThree);
    expectPauses({{Outcome::Loss, 1}, {Outcome::Win, 1}, {Outcome::BigWin, 1}});
    // Closing works here because expectPauses() has switched auto-play off at its end.
    game()->close();
    open(oneLine);
    expectPauses({{Outcome::Loss, 1.5}, {Outcome::Win, 1.5}, {Outcome::BigWin, 6.5}});
    game()->close();
    open(zombie);
    expectPauses({{Outcome::Loss, 1}, {Outcome::Win, 1}, {Outcome::BigWin, 5}});
}

TEST_F(SmallSlotsTest, AutoPlayWaitsAfterAPotForThePlayer)
{
    open(threeByThree);
    practice.slotGames.next = Outcome::Pot;
    click(u"Tự quay"_s);
    ASSERT_TRUE(waitFor([this] { return !isDue(); }));
    settle();
    EXPECT_TRUE(game()->isAutoSpin());
    // After the pot, the player's own click starts the next spin. Auto-play is still on and has to
    // go on from there, so the loss set below is used without another click.
    spin(Outcome::Loss);
    practice.slotGames.next = Outcome::Loss;
    EXPECT_TRUE(waitFor([this] { return !isDue(); }));
}

TEST_F(SmallSlotsTest, ButtonsStandStillWhenTheirBetsCome)
{
    const std::pair<SmallSlot, Command> slots[] = {{oneLine, Command("GUMMY.GET_INFO")},
                                                   {zombie, Command("KEOHOLO.GET_INFO")}};
    for (const auto &[slot, info] : slots) {
        // Half a second after opening, the bets are still on their way, which gives time to note
        // where the buttons stand without them.
        practice.answerLate(info, 1);
        shell<Shortcuts>()->open(slot.picture);
        live(0.5);
        draw();
        const auto places = [this] { return std::pair(centre(label(u"QUAY"_s)), centre(label(u"Tự quay"_s))); };
        const auto before = places();
        EXPECT_FALSE(game()->canSpin());
        picture(slot.name + u"_without_bets"_s);
        ASSERT_TRUE(waitFor([this] { return game()->canSpin(); }));
        // The layout has to be brought up to date before the places are read.
        draw();
        EXPECT_EQ(places(), before) << slot.name.toStdString();
        game()->close();
    }
}

TEST_F(SmallSlotsTest, FastReelsAreFastFromTheNextSpinOn)
{
    open(threeByThree);
    const auto turning = [this] {
        spin(Outcome::Loss);
        // Counts from the moment the server has drawn, since spin() returns then, until the last
        // reel stands.
        return liveUntil([this] { return !isTurning(); });
    };
    const double usual = turning();
    settle();
    click(u"Nhanh"_s);
    const double fast = turning();
    settle();
    EXPECT_FALSE(SoundManager::instance().ui.isPlaying()) << "they stand, and are heard no longer";
    EXPECT_LT(fast, usual * 0.7);
    spin(Outcome::Loss);
    // Switches the speed back during a fast spin. That spin must keep its speed, so it takes as
    // long as the fast one before.
    click(u"Nhanh"_s);
    EXPECT_NEAR(liveUntil([this] { return !isTurning(); }), fast, 0.1);
}

TEST_F(SmallSlotsTest, LinesAreChosenAndNeverNone)
{
    open(threeByThree);
    click(u"20 dòng"_s);
    live(0.3);
    picture(u"three_by_three_lines"_s);
    click(u"Dòng lẻ"_s);
    // The player's lines are numbered from 1 to 20, so the odd ones are 1 to 19.
    EXPECT_EQ(game()->lines()->chosen(), (QList{1, 3, 5, 7, 9, 11, 13, 15, 17, 19}));
    click(u"Bỏ chọn"_s);
    clickIcon(u"back"_s);
    live(0.3);
    EXPECT_TRUE(label(u"Hãy chọn ít nhất một dòng"_s));
    picture(u"three_by_three_no_line"_s);
    live(2);
    click(u"7"_s);
    clickIcon(u"back"_s);
    EXPECT_FALSE(label(u"Chọn dòng"_s));
    EXPECT_EQ(game()->lines()->chosen(), QList{7});

    click(u"1k"_s);
    const qint64 before = chips();
    spin(Outcome::BigWin); // no smaller one for a single line
    settle();
    EXPECT_GT(won(), 0);
    // One line at 1000, so the stake is 1000 and not twenty times as much.
    EXPECT_EQ(chips(), before - 1000 + won());
    live(3);
    const auto *drawn = game()->property("winLines").value<WinLines *>();
    EXPECT_EQ(drawn->shown(), 1) << "until the next spin";

    clickIcon(u"history"_s);
    ASSERT_TRUE(waitFor(u"Kết quả"_s));
    EXPECT_EQ(game()->property("pastSpins").toList().size(), 1);
    live(0.3);
    picture(u"three_by_three_past_spins"_s);
    clickIcon(u"back"_s);
    // The history may not be asked for again at once. The button's property turns true once more
    // within the 5 seconds that follow.
    EXPECT_FALSE(game()->property("mayAskPastSpins").toBool());
    live(5);
    EXPECT_TRUE(game()->property("mayAskPastSpins").toBool());
}

TEST_F(SmallSlotsTest, PagesTellWhatIsWon)
{
    for (const SmallSlot &slot : {threeByThree, oneLine, zombie}) {
        open(slot);
        const std::pair<QString, QString> pages[] = {{u"help"_s, u"Bảng thưởng"_s},
                                                     {u"trophy"_s, u"Vinh danh"_s},
                                                     {u"history"_s, u"Lịch sử"_s}};
        for (const auto &[icon, title] : pages) {
            clickIcon(icon);
            // The title tells that the page is there; the picture waits a little longer for what
            // fills it.
            ASSERT_TRUE(waitFor(title));
            live(0.7);
            picture(slot.name + u'_' + icon);
            clickIcon(u"back"_s);
            live(0.2);
        }
        game()->close();
    }
}
