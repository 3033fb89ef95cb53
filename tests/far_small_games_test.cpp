/*
 * Plays the small games and slots with a far server, and checks that a tap moves something on the
 * screen at once while chips are staked just once. Each window is opened while the server is near;
 * only then is it moved away. The tests then tap on through the wait, refuse requests or leave
 * them unanswered, and compare what is shown and the account with the state before. A refusal has
 * to put everything back as it was.
 */
#include "engine/scenes.h"
#include "minigames/cao_thap/cao_thap.h"
#include "minigames/egg_break/egg_break.h"
#include "minigames/lucky_wheel/lucky_wheel.h"
#include "slots/goblins/gold_rush.h"
#include "tests/slot_player.h"

using namespace Qt::StringLiterals;

namespace {

// Three seconds there and back: a tap is seen at once all the same, and no other one stakes again.
template <class Game> struct FarWindow : FarLine, FloatingClient<Game> {
    // Must be called while the server is near, as it waits for the window's first answers before
    // it moves the server away. Members of the base are reached through this-> because the base
    // depends on the template parameter.
    void open(const QString &picture, const std::function<bool()> &isReady)
    {
        shell<Shortcuts>()->open(picture);
        ASSERT_TRUE(this->waitFor([&] { return isReady() && !this->game()->isPlaying(); }));
        this->live(0.5);
        this->moveAway(1.5);
    }
    // He taps on and on while it holds.
    void insist(const std::function<bool()> &holds, const std::function<QPointF()> &place)
    {
        // At most 100 taps, 0.2 seconds apart, so about 20 seconds; a game that never ends can't
        // hang the test. The place is asked for anew before each tap, since it may change.
        for (int taps = 0; holds() && taps < 100; ++taps) {
            this->click(place());
            this->live(0.2);
        }
    }
};

struct FarEggTest : FarWindow<EggBreak> {
    FarEggTest()
    {
        open(u"egg_break"_s, [this] { return game()->levels()->bet() > 0; });
    }
    Egg *egg(int number) const { return game()->eggs.at(number); }
    bool isStruck(int number) const { return egg(number)->property("hammer").value<Element *>()->isVisible(); }
    bool isWhole(int number) const { return !egg(number)->property("cracks").value<Element *>()->isVisible(); }
};

struct FarWheelTest : FarWindow<LuckyWheel> {
    FarWheelTest()
    {
        // Set before the window opens, so that the first answer already tells of the five spins.
        practice.prizeWheel.spinsOf(*session().account) = 5;
        open(u"lucky_wheel"_s, [this] { return game()->spins() == 5; });
    }
    double turn() const { return game()->property("wheel").value<Element *>()->turn(); }
};

struct FarCaoThapTest : FarWindow<CaoThap> {
    FarCaoThapTest()
    {
        open(u"cao_thap"_s, [this] { return game()->levels()->bet() > 0; });
    }
    qsizetype drawn() const { return game()->property("drawn").toStringList().size(); }
    QString card() const { return game()->property("card").value<Card *>()->source(); }
    // The seconds until it is seen. The server needs its own time, too.
    double secondsUntil(const std::function<bool()> &holds)
    {
        double lived = 0;
        // Advances the game frame by frame and sleeps a real millisecond in each, as the server
        // doesn't run on the game's clock. If the condition never holds, about 30 is returned,
        // which also breaks any smaller limit in the tests.
        for (; !holds() && lived < 30; lived += 1.0 / 60) {
            live(1.0 / 60);
            QThread::msleep(1);
        }
        return lived;
    }
};

struct FarSlotTest : FarLine, SlotPlayer {};

struct FarAutoPlayTest : FarWindow<FloatingGame> {};

// Thirteen numbers to a suit, with the rank less one within it: a five is 4, a six of the next
// suit is 13 + 5 = 18, and a king of the third is 26 + 12 = 38.
constexpr int Five = 4, Six = 13 + 5, King = 26 + 12;

} // namespace

TEST_F(FarEggTest, HammerFallsAtOnceAndOneEggIsPaid)
{
    const qint64 before = chips();
    practice.goldenEggs.next = 5; // five times the bet
    click(egg(1));
    live(0.3);
    EXPECT_TRUE(isStruck(1));
    // 1.8 seconds after the blow the answer is still under way, yet the egg already shows its
    // cracks.
    live(1.5);
    EXPECT_FALSE(isWhole(1));
    picture(u"egg_break_far"_s);
    int next = 0;
    // Goes round all five eggs, so that taps on others than the struck one are tried as well.
    const auto anyEgg = [&] { return centre(egg(next++ % 5)); };
    insist([this] { return game()->isPlaying(); }, anyEgg);
    // One stake of 2000 and one prize of five times that: 8000 more than before, however often he
    // has tapped.
    EXPECT_EQ(chips(), before - 2000 + 10'000);
}

TEST_F(FarEggTest, NothingIsLeftOfBlowsThatBringNothing)
{
    const qint64 before = chips();
    // The egg's look is noted, because after a failed blow it must be the same egg again and not a
    // fresh one.
    const int look = egg(2)->property("look").toInt();
    practice.refuseNext("EGGY.START", u"Máy chủ bận"_s);
    click(egg(2));
    dismiss(u"Máy chủ bận"_s);
    const auto expectRest = [&] {
        live(0.5);
        EXPECT_TRUE(isWhole(2) && !isStruck(2) && !game()->isPlaying());
        EXPECT_EQ(egg(2)->property("look").toInt(), look);
    };
    expectRest();
    EXPECT_EQ(chips(), before);
    practice.leaveUnanswered("EGGY.START");
    click(egg(2));
    // The hammer stays down as long as the client still hopes for an answer; shortly afterwards it
    // gives up and says so.
    live(29);
    EXPECT_TRUE(isStruck(2));
    dismiss(u"Máy chủ chưa trả lời. Số dư sẽ được cập nhật khi có kết quả."_s);
    expectRest();
}

TEST_F(FarWheelTest, TurnsAtOnceAndBackIfItIsRefused)
{
    const double before = turn();
    practice.refuseNext("SPIN_LUCKY_WHEEL", u"Máy chủ bận"_s);
    click(u"QUAY"_s);
    live(0.1);
    // The angle falls while the wheel turns, hence the minus.
    EXPECT_LT(turn(), before - 50);
    dismiss(u"Máy chủ bận"_s);
    live(0.5);
    // The remainder leaves out full turns: an angle that is 720 degrees lower counts as the same
    // position.
    EXPECT_NEAR(std::remainder(turn() - before, 360), 0, 0.01);
    EXPECT_FALSE(game()->isPlaying());

    practice.prizeWheel.next = 10;
    const QPointF hub = centre(label(u"QUAY"_s));
    const qint64 chipsBefore = chips();
    click(hub);
    double last = turn();
    // A start value larger than any turn expected within one frame, so that the first measurement
    // replaces it.
    double slowest = 360;
    for (int frames = 0; frames < 4 * 60; ++frames) {
        live(1.0 / 60);
        // exchange() hands back the angle of the frame before and stores the new one, so the
        // difference is what the wheel has turned in this frame. More than 4 degrees in each of
        // 240 frames means at least 240 degrees a second.
        slowest = std::min(slowest, std::exchange(last, turn()) - turn());
    }
    EXPECT_GT(slowest, 4) << "it never stands still before it knows its prize";
    insist([this] { return game()->isPlaying(); }, [=] { return hub; });
    EXPECT_EQ(chips(), chipsBefore + 100'000);
    // Of five spins one is gone: neither the refused one nor the many further taps have cost any.
    EXPECT_EQ(practice.prizeWheel.spinsOf(*session().account), 4);
}

TEST_F(FarCaoThapTest, CardTurnsAtOnceAndNoTapIsForTheNext)
{
    // The server draws from the front of this list, so what is left in it shows how many cards
    // were really drawn.
    practice.higherLower.next = {Five, Six, King};
    const QString back = card();
    click(u"Bắt đầu"_s);
    live(0.1);
    EXPECT_NE(card(), back);
    secondsUntil([this] { return drawn() == 1; });
    live(0.5);
    const QPointF higher = centre(label(u"CAO HƠN"_s));
    insist([this] { return drawn() == 1; }, [=] { return higher; });
    // A tap meant for the five that comes when the six has just opened must not bet on the six.
    // The king still waiting in the list proves that it didn't.
    click(higher); // the card has just opened
    live(4);
    EXPECT_EQ(drawn(), 2);
    EXPECT_EQ(practice.higherLower.next, Cards{King});
    picture(u"cao_thap_far"_s);

    const QString six = card();
    practice.refuseNext("CAOTHAP.START", u"Máy chủ bận"_s);
    click(higher);
    EXPECT_LT(secondsUntil([&] { return card() != six; }), 1); // any one passes, also this
    dismiss(u"Máy chủ bận"_s);
    // The card that was already turning gives way to the six again once the refusal is there.
    EXPECT_EQ(card(), six);
}

TEST_F(FarCaoThapTest, WinNeedsNoSecondAnswerUnlessAnOlderOneIsDue)
{
    const qint64 before = chips();
    const auto play = [this](const QString &button) {
        // The count is taken before the tap, so that play() waits for the card that this very tap
        // draws.
        const qsizetype shown = drawn();
        click(button);
        secondsUntil([=, this] { return drawn() > shown; });
        live(0.5);
    };
    const auto secondsToWin = [&] {
        practice.higherLower.next = {Five, Six};
        play(u"Bắt đầu"_s);
        play(u"CAO HƠN"_s);
        click(u"LẤY GOLD"_s);
        return secondsUntil([this] { return label(u"THẮNG"_s); });
    };
    EXPECT_LT(secondsToWin(), 5);
    live(4);
    EXPECT_EQ(chips(), before + 268);

    practice.answerLate("CAOTHAP.END_GAME", 1000);
    // With the answer to END_GAME held back for 1000 seconds, the win isn't shown before the
    // client's patience ends.
    EXPECT_GT(secondsToWin(), 29);
    dismiss(u"Máy chủ chưa trả lời. Số dư sẽ được cập nhật khi có kết quả."_s);
    secondsUntil([this] { return !game()->isPlaying(); });
    practice.higherLower.next = {Five, Six};
    play(u"Bắt đầu"_s);
    // The 30 seconds for his move are cut by the three of an exchange, so about 27 are left on the
    // clock.
    EXPECT_NEAR(game()->clock()->left(), 30 - 3, 1) << "his move has to be there in time";
    // Lets the overdue answer of the round before arrive in the middle of the new one. It must
    // neither end the new round nor show a win in it.
    practice.delays.advance(1000);
    const auto isFree = [this] { return game()->moves[CaoThap::Move::Higher]->isEnabled(); };
    // First the button has to be locked and then be free again; waiting just for the second could
    // succeed before the late answer has had any effect.
    secondsUntil([=] { return !isFree(); });
    secondsUntil(isFree);
    EXPECT_FALSE(label(u"THẮNG"_s)) << "it was that of the round before";
    live(0.5);
    play(u"CAO HƠN"_s);
    click(u"LẤY GOLD"_s);
    EXPECT_LT(secondsUntil([this] { return label(u"THẮNG"_s); }), 5);
}

TEST_F(FarSlotTest, ReelsAndPickedCardsMoveAtOnce)
{
    Scenes::instance().load(u"Chest"_s);
    ASSERT_TRUE(waitFor([this] { return game() && game()->canSpin(); }));
    moveAway(1.5);
    practice.slotGames.next = Outcome::Bonus;
    click(u"QUAY"_s);
    // Checked right after the tap, with no game time in between that an answer could have used.
    EXPECT_EQ(turningReels(), 5);
    const auto *rush = game()->findChild<GoldRush *>();
    ASSERT_TRUE(waitFor([=] { return rush->mayPick(); }));
    live(0.5);
    const auto *card = qobject_cast<Element *>(rush->property("choices").value<Element *>()->childItems()[12]);
    practice.refuseNext("XBOX.START", u"Máy chủ bận"_s);
    click(card);
    live(0.3);
    // The picked card is already turning though the answer is seconds away; after the refusal it
    // has to lie flat again.
    EXPECT_GT(std::abs(card->turn()), 2);
    dismiss(u"Máy chủ bận"_s);
    EXPECT_EQ(card->turn(), 0);
}

TEST_F(FarSlotTest, BetsComeAlsoToWhoLooksForThemAgainAndAgain)
{
    moveAway(1.5);
    Scenes::instance().load(u"Chest"_s);
    live(0.5);
    // He opens and closes the choice twice within about 3.7 seconds. That suffices for the answer
    // to the first request, but not for one that a second look would have sent anew.
    for (int looks = 0; looks < 2; ++looks) {
        click(u"Cược mỗi dòng"_s);
        live(0.8);
        clickIcon(u"close"_s);
        live(0.8);
    }
    EXPECT_TRUE(game()->canSpin());
}

TEST_F(FarAutoPlayTest, WhoTapsUntilItEndsStakesNoMore)
{
    for (const QString &slot : {u"mini_poker"_s, u"slot_one_line"_s, u"slot_3x3"_s, u"slot_zombie"_s}) {
        const auto button = [this] { return label(u"Tự quay"_s); };
        const auto isFree = [=] { return button() && button()->isEnabled(); };
        // The pass before has left the server far away, while open() expects it to be near.
        moveAway(0);
        open(slot, isFree);
        const auto *front = qobject_cast<const FloatingGame *>(shell<Shortcuts>()->front());
        // The place is kept, because the label on the button may change while the game plays by
        // itself.
        const QPointF place = centre(button());
        click(place);
        live(1);
        while (front->isPlaying()) {
            click(place);
            live(0.5);
        }
        // This tap was meant to stop a game that has just ended. If it were taken as a new start,
        // the chips would change during the ten seconds below.
        click(place); // before he has seen it
        ASSERT_TRUE(waitFor(isFree));
        const qint64 left = chips();
        live(10);
        EXPECT_EQ(chips(), left) << front->code().toStdString();

        click(place);
        live(1);
        // Closing ends the automatic play, but the window stays until the last result has come; a
        // second tap on the cross then hides it.
        clickIcon(u"close"_s);
        EXPECT_TRUE(front->isVisible()) << "its result is on its way";
        ASSERT_TRUE(waitFor([=] { return !front->isPlaying(); }));
        live(3); // until he has what he has won
        const qint64 after = chips();
        live(10);
        EXPECT_EQ(chips(), after) << front->code().toStdString();
        clickIcon(u"close"_s);
        live(0.5);
        EXPECT_FALSE(front->isVisible());
    }
}
