#include "core/formats.h"
#include "core/pots.h"
#include "lobby/lobby_control.h"
#include "shell/jackpot_notice.h"
#include "tests/client.h"

using namespace Qt::StringLiterals;

namespace {

struct TopSlideTest : ClientTest {
    TopSlide *slide() { return LobbyControl::instance()->topSlide(); }
    QStringList titles()
    {
        QStringList titles;
        for (const QVariant &row : slide()->property("rows").toList())
            titles << row.toMap()[u"title"_s].toString();
        return titles;
    }
    int tab() { return slide()->property("tab").toInt(); }
    bool isShown(qint64 amount) { return label(GameUtil::formatMoney(amount)) != nullptr; }
    Jackpots::Pot &pot(const QString &game, int bet)
    {
        return *std::find_if(practice.jackpots.pots.begin(), practice.jackpots.pots.end(),
                             [&](const auto &pot) { return pot.game == game && pot.bet == bet; });
    }
};

} // namespace

TEST_F(TopSlideTest, VisitorSeesPotsThatGrowByThemselves)
{
    EXPECT_EQ(titles(), QStringList({u"Jackpot"_s, u"Direzi"_s, u"Dezav Ivar"_s, u"Ancient"_s,
                                     u"Derovez Orizar"_s, u"Minipoker"_s, u"Dadodi'd Ezuzud"_s}));
    const auto amount = [] { return Pots::instance().amount(u"jackpot"_s, 10'000); };
    click(u"10K"_s);
    const qint64 before = amount();
    EXPECT_EQ(before % 1000, 110);
    EXPECT_TRUE(waitFor([&] { return isShown(before + 1000); }));
    click(u"10K"_s);
    run(9.9);
    EXPECT_EQ(tab(), 3) << "a tap begins the time anew";
    const qint64 atLast = amount();
    run(0.2);
    EXPECT_EQ(tab(), 0);
    EXPECT_TRUE(isShown(987'358));
    click(u"500"_s);
    run(0.1);
    EXPECT_EQ(titles(), QStringList({u"Derovez Orizar"_s, u"Jackpot"_s, u"Dezav Ivar"_s}));
    run(2);
    EXPECT_EQ(amount(), atLast) << "it only grows while it is shown";
}

TEST_F(TopSlideTest, RowsAreSortedAsPlayersKnowThem)
{
    practice.timetable.runByHand();
    logIn();
    const std::pair<QList<Jackpots::Pot>, QStringList> cases[] = {
        {{{u"derovez_orizar"_s, 1000, 10}, {u"dezav_ivar"_s, 1000, 20}, {u"jackpot"_s, 1000, 20},
          {u"direzi"_s, 1000, 30}},
         {u"Ancient"_s, u"Jackpot"_s, u"Dezav Ivar"_s, u"Derovez Orizar"_s}},
        {{{u"jackpot"_s, 1000, 1}, {u"minipoker"_s, 1000, 2}, {u"minipoker"_s, 500, 9},
          {u"unknown"_s, 1000, 9}},
         {u"Minipoker"_s}},
    };
    for (const auto &[pots, rows] : cases) {
        practice.jackpots.pots = pots;
        click(u"1K"_s);
        EXPECT_TRUE(waitFor([&, rows = rows] { return titles() == rows; })) << titles().join(u',').toStdString();
    }
    click(u"500"_s);
    EXPECT_TRUE(waitFor([&] { return titles().isEmpty(); })) << "Minipoker has no such bet";
}

TEST_F(TopSlideTest, PotCountsUpAndDropsWhenItIsWon)
{
    practice.timetable.runByHand();
    auto &fish = pot(u"jackpot"_s, 10'000);
    fish.amount = 200'000'000;
    logIn();
    ASSERT_TRUE(waitFor([&] { return isShown(200'000'000); }));
    practice.jackpots.grow(fish, 2'000'000);
    EXPECT_TRUE(waitFor([&] { return isShown(201'000'000); })) << "on its way";
    EXPECT_TRUE(waitFor([&] { return isShown(202'000'000); }));

    practice.jackpots.win(fish, u"Thu Trang"_s);
    ASSERT_TRUE(waitFor([&] { return isShown(50'000'000); }));
    run(1);
    picture(u"lobby_jackpot_won"_s);
    const auto *notice = shell<JackpotNotice>()->property("notice").value<Label *>();
    EXPECT_TRUE(notice->text().contains(u"202,000,000"_s));
}
