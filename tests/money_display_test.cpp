/*
 * Checks how sums reach the screen: counts that run on a label, the player's balance, pots and the
 * banner of a win. A change goes through GlobalState or Pots to what is shown, and a HeldWin that
 * is alive at that moment keeps gains back until its release. This state is shared by the whole
 * program, so the tests set their own starting amounts before they run time on.
 */
#include "core/count_up.h"
#include "core/formats.h"
#include "core/money_manager.h"
#include "core/pots.h"
#include "core/win_banner.h"

#include "tests/stage.h"

using namespace Qt::StringLiterals;

namespace {

struct MoneyDisplayTest : StageTest {
    Label *label(const QByteArray &qml) { return qobject_cast<Label *>(create(qml)); }
};

// Gives -1 for a text that is no sum, such as an empty one, so that it can't pass for a zero.
qint64 shownOn(const Label *text)
{
    return GameUtil::parseMoney(text->text()).value_or(-1);
}

} // namespace

TEST_F(MoneyDisplayTest, TextCountsFromWhatItShowsToTheExactAmount)
{
    Label *text = label("Label { text: '1,000' }");
    // A double has 53 bits for its digits and would lose the last 1, so the count has to end on
    // the whole number itself.
    constexpr qint64 Amount = (1LL << 60) + 1;
    countUp(text, Amount, 1, 1.5);
    run(0.5);
    EXPECT_NEAR(double(shownOn(text)), double(Amount) / 2, double(Amount) / 20);
    EXPECT_GT(text->scaling().x(), 1.2);
    run(0.6);
    EXPECT_EQ(shownOn(text), Amount);
    EXPECT_EQ(text->scaling(), QPointF(1, 1));

    countUp(text, 0, 0);
    run(0.1);
    EXPECT_EQ(text->text(), QStringLiteral("0"));
}

TEST_F(MoneyDisplayTest, NewestAmountWins)
{
    Label *text = label("Label { text: '1,000' }");
    countUp(text, 3000, 1);
    run(0.5);
    countUp(text, 9000, 0.2).delay(1);
    // This count begins at 0.75 s, when the first one has come to 2500, and is half way, at 1750,
    // by 1.25 s. The call for 9000 would begin at 1.5 s but is older, so it must not run any more.
    countUp(text, 1000, 1).delay(0.25);
    run(0.2);
    EXPECT_NEAR(shownOn(text), 2400, 50) << "the first one goes on until another begins";
    run(0.55);
    EXPECT_NEAR(shownOn(text), 1750, 50);
    run(2);
    EXPECT_EQ(shownOn(text), 1000);
}

TEST_F(MoneyDisplayTest, BalanceRunsToEachNewOneInTwoSeconds)
{
    const Label *balance = label("import Core\nLabel { text: MoneyManager.shownChips }");
    EXPECT_EQ(balance->text(), QString()) << "nobody knows yet how much he has";
    GlobalState::accountName = u"demo"_s;
    GlobalState::chipBalance = 1000;
    MoneyManager::instance().showAtOnce();
    EXPECT_EQ(shownOn(balance), 1000);

    GlobalState::setMoney(Money::Chip, 3000);
    run(1);
    EXPECT_NEAR(shownOn(balance), 2000, 50);
    GlobalState::setMoney(Money::Chip, 7);
    // Other money changes during the count and must not disturb it: on the way from 2000 to 7
    // about 1000 are left after one second.
    GlobalState::setMoney(Money::Man, 5);
    run(1);
    EXPECT_NEAR(shownOn(balance), 1000, 50);
    run(1.1);
    EXPECT_EQ(balance->text(), QStringLiteral("07"));
}

TEST_F(MoneyDisplayTest, HeldWinIsToldAtItsRelease)
{
    const auto shown = [this] {
        run(2.1);
        return MoneyManager::instance().shownAmount();
    };
    GlobalState::chipBalance = 5000;
    MoneyManager::instance().showAtOnce();
    {
        HeldWin wheel;
        const HeldWin reels;
        GlobalState::setMoney(Money::Chip, 4000);
        EXPECT_EQ(shown(), 4000) << "a stake is told at once";
        GlobalState::setMoney(Money::Chip, 9000);
        EXPECT_EQ(shown(), 4000);
        Q_EMIT GlobalState::events().playerChanged();
        EXPECT_EQ(MoneyManager::instance().shownAmount(), 4000) << "his profile doesn't tell it either";
        // The shown 4000 fall by this stake of 500, while the 5000 that were won stay hidden until
        // the holders are gone.
        GlobalState::setMoney(Money::Chip, 8500);
        EXPECT_EQ(shown(), 3500) << "nor does the next stake";
    }
    EXPECT_EQ(shown(), 8500);
    GlobalState::setMoney(Money::Chip, 8600);
    EXPECT_EQ(shown(), 8600);
}

TEST_F(MoneyDisplayTest, GamesThatRunSideBySideTellTheirOwnWins)
{
    const auto expectShown = [this](qint64 change, qint64 shown) {
        GlobalState::setMoney(Money::Chip, GlobalState::chipBalance + change);
        run(2.1);
        EXPECT_EQ(MoneyManager::instance().shownAmount(), shown) << change;
    };
    GlobalState::chipBalance = 10'000;
    MoneyManager::instance().showAtOnce();
    {
        HeldWin slot(2000);
        HeldWin egg(1000);
        expectShown(-1000, 9000); // the younger one's stake comes first
        expectShown(-2000, 7000);
        expectShown(5000, 7000);
        expectShown(300, 7000);
        slot.release();
        run(2.1);
        EXPECT_EQ(MoneyManager::instance().shownAmount(), 12'000) << "the other one still plays";
        HeldWin both(2000);
        // A stake of 2000 and a win of 500 come as one change. The stake is told, from 12,000 to
        // 10,000, and the 500 wait with the other game's 300, which makes 10,800 at the end.
        expectShown(-1500, 10'000); // it has won 500
    }
    run(2.1);
    EXPECT_EQ(MoneyManager::instance().shownAmount(), 10'800);

    const HeldWin slow(2000);
    // These 500 aren't the stake of 2000 and have to be missing beside it: 10,800 - 500 - 2000 is
    // 8300.
    GlobalState::setMoney(Money::Chip, 10'300); // a bet at another game
    expectShown(-2000, 8300);
    expectShown(4000, 8300);
}

TEST_F(MoneyDisplayTest, PotGrowsAtOnceUnlessManyTakeTurns)
{
    const auto showPot = [](int amount) { Pots::instance().change({{u"slot"_s, 100, amount}}); };
    Pots::instance().setAll({{u"slot"_s, 100, 5000}});
    const QByteArray pot = "import Core\nPotAmount { game: 'slot'; bet: 100; ";
    const Element *alone = create(pot + "}");
    const Element *turns = create(pot + "takesTurns: true }");
    const auto shown = [](const Element *pot) { return pot->property("text").toString(); };
    ASSERT_EQ(shown(alone), u"5,000"_s);
    showPot(6000);
    run(0.6);
    EXPECT_EQ(shown(alone), u"6,000"_s);
    run(3.5);
    EXPECT_EQ(shown(turns), u"6,000"_s);
    {
        const HeldWin win;
        showPot(5500);
        // The pot falls twice while a win is held. At the release it is put right without a count,
        // as no time runs before the last check.
        Pots::instance().setAll({{u"slot"_s, 100, 5000}});
        EXPECT_EQ(shown(alone), u"6,000"_s) << "the player may have won it";
    }
    EXPECT_EQ(shown(alone), u"5,000"_s);
    Pots::instance().clear();
}

TEST_F(MoneyDisplayTest, NextPlayerSeesHisOwnBalance)
{
    GlobalState::setMoney(Money::Chip, 0);
    MoneyManager::instance().showAtOnce();
    GlobalState::setMoney(Money::Chip, 900);
    run(0.5);
    // The count towards 900 is still running here. It must not write over the next player's 50 in
    // the two seconds that follow.
    GlobalState::resetState();
    GlobalState::accountName = u"lan"_s;
    GlobalState::chipBalance = 50;
    MoneyManager::instance().showAtOnce();
    run(2);
    EXPECT_EQ(MoneyManager::instance().shownChips(), QStringLiteral("50"));
    GlobalState::setMoney(Money::Chip, 60);
    run(2.1);
    EXPECT_EQ(MoneyManager::instance().shownChips(), QStringLiteral("60"));
}

TEST_F(MoneyDisplayTest, BannerOfAWinFallsIntoPlaceUpright)
{
    auto *banner = qobject_cast<WinBanner *>(create("import Core\nWinBanner {}"));
    banner->show(WinBanner::Big, 2500, 2);
    double smallest = 5;
    for (int frames = 0; frames < 40; ++frames) {
        // A banner that turned over on its way would pass through a scale of zero, so the least
        // one of all 40 frames is kept.
        smallest = std::min(smallest, banner->scaling().x());
        frame();
    }
    EXPECT_GT(smallest, 0.5);
    EXPECT_EQ(banner->scaling(), QPointF(1, 1));
}
