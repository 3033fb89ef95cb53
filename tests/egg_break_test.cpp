#include "minigames/egg_break/egg_break.h"
#include "tests/floating_client.h"

using namespace Qt::StringLiterals;

struct EggBreakTest : FloatingClient<EggBreak> {
    void open()
    {
        shell<Shortcuts>()->open(u"egg_break"_s);
        ASSERT_TRUE(waitFor([this] { return game()->levels()->bet() > 0; }));
        live(0.2);
    }
    void strike(int egg) { click(game()->eggs.at(egg)); }
    void breakOne(int egg, int prize)
    {
        practice.goldenEggs.next = prize;
        strike(egg);
        ASSERT_TRUE(waitFor([this] { return !practice.goldenEggs.next; }));
        ASSERT_TRUE(waitFor([=, this] {
            return game()->eggs.at(egg)->property("chosen").toBool();
        }));
    }
};

TEST_F(EggBreakTest, OneEggIsBrokenAndPaidOnce)
{
    open();
    picture(u"egg_break"_s);
    click(u"10K"_s);
    const qint64 before = chips();
    breakOne(1, 5); // five times the bet
    strike(3);
    live(0.32);
    picture(u"egg_break_struck"_s);
    live(0.5);
    clickIcon(u"close"_s);
    EXPECT_TRUE(game()->isVisible()) << "it can't be closed in the middle";
    live(0.4);
    picture(u"egg_break_bursting"_s);
    EXPECT_LT(shownChips(), before) << "the balance doesn't tell the prize before the egg does";
    live(1.5);
    EXPECT_TRUE(label(u"50,000"_s));
    picture(u"egg_break_prizes"_s);
    EXPECT_EQ(chips(), before - 10'000 + 50'000);

    live(0.7);
    EXPECT_FALSE(label(u"50,000"_s));
    strike(2); // which only begins to grow
    live(0.6);
    EXPECT_FALSE(game()->isPlaying());
    EXPECT_EQ(chips(), before + 40'000);
    picture(u"egg_break_new_eggs"_s);
    QSet<int> looks;
    for (int egg = 0; egg < 5; ++egg)
        looks << game()->eggs.at(egg)->property("look").toInt();
    EXPECT_EQ(looks.size(), 5);

    const qint64 pot = practice.jackpots.find(u"daptrung"_s, 1000)->amount + 100;
    breakOne(4, 8);
    const auto *banner = game()->property("banner").value<WinBanner *>();
    live(0.4);
    EXPECT_FALSE(banner->isVisible()) << "before the egg is open";
    live(1.6);
    picture(u"egg_break_jackpot"_s);
    EXPECT_TRUE(banner->isVisible());
    live(1.1);
    EXPECT_FALSE(banner->isVisible()) << "it goes with the eggs";
    live(0.5);
    EXPECT_EQ(chips(), before + 30'000 + pot);
}

TEST_F(EggBreakTest, NothingIsStakedWithoutALevelOrChips)
{
    practice.refuseNext("EGGY.GET_INFO", u"Máy chủ bận"_s);
    shell<Shortcuts>()->open(u"egg_break"_s);
    dismiss(u"Máy chủ bận"_s);
    live(0.3);
    practice.answerLate("EGGY.GET_INFO", 1);
    click(u"Thử lại"_s);
    live(0.3);
    const qint64 before = chips();
    strike(2);
    EXPECT_FALSE(game()->isPlaying());
    live(1);
    ASSERT_TRUE(waitFor([this] { return game()->levels()->bet() == 2000; }));
    EXPECT_EQ(chips(), before);

    practice.accounts.credit(*session().account, 1999 - before);
    strike(2);
    dismiss(u"Bạn không đủ Gold."_s);
    EXPECT_EQ(chips(), 1999);
    EXPECT_FALSE(game()->isPlaying());
    live(0.3);
    click(u"1K"_s);
    breakOne(2, 3); // as much as was staked
    live(3.6);
    EXPECT_EQ(chips(), 1999);
}
