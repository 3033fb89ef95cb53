#include "core/formats.h"
#include "core/pot_amount.h"
#include "core/pots.h"
#include "lobby/hall/lobby_control.h"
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
    QList<const PotAmount *> potsOf(const QString &game)
    {
        QList<const PotAmount *> pots;
        search([&](const QQuickItem *item) {
            const auto *pot = qobject_cast<const PotAmount *>(item);
            if (pot && pot->isVisible() && pot->property("game") == game)
                pots << pot;
            return false;
        });
        return pots;
    }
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
    click(u"1K"_s);
    click(u"10K"_s);
    const qint64 before = amount();
    EXPECT_EQ(before % 1000, 110);
    EXPECT_TRUE(waitFor([&] { return isShown(before + 1000); }));
    click(u"1K"_s);
    run(5);
    click(u"10K"_s);
    run(5);
    click(u"10K"_s);
    run(4.9);
    EXPECT_EQ(tab(), 3) << "a tap on another tab begins the time anew";
    run(0.2);
    const qint64 atLast = amount();
    EXPECT_EQ(tab(), 0) << "one on the chosen tab does not";
    EXPECT_TRUE(isShown(987'358));
    click(u"500"_s);
    run(0.1);
    EXPECT_EQ(titles(), QStringList({u"Derovez Orizar"_s, u"Jackpot"_s, u"Dezav Ivar"_s}));
    const QList<const PotAmount *> pots = potsOf(u"minipoker"_s);
    ASSERT_EQ(pots.size(), 1) << "no row, since it has no such bet";
    EXPECT_EQ(pots.first()->property("bet"), 100) << "its icon keeps the bet before";
    run(2);
    EXPECT_EQ(amount(), atLast) << "it only grows while it is shown";
}

TEST_F(TopSlideTest, MadeUpPotsEndWithTheLogIn)
{
    practice.timetable.runByHand();
    practice.jackpots.pots = {{u"jackpot"_s, 10'000, 5'000'000}};
    logIn();
    ASSERT_TRUE(waitFor([&] { return titles() == QStringList(u"Jackpot"_s); }));
    EXPECT_EQ(Pots::instance().amount(u"jackpot"_s, 10'000), 5'000'000);
    EXPECT_EQ(Pots::instance().amount(u"minipoker"_s, 10'000), 0);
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
        click(u"500"_s);
        click(u"1K"_s);
        EXPECT_TRUE(waitFor([&, rows = rows] { return titles() == rows; })) << titles().join(u',').toStdString();
    }
    EXPECT_TRUE(isShown(30)) << "on its icon, though the newest list doesn't name it";
    click(u"500"_s);
    EXPECT_TRUE(waitFor([&] { return titles().isEmpty(); })) << "Minipoker has no such bet";
}

TEST_F(TopSlideTest, PotCountsUpAndDropsWhenItIsWon)
{
    practice.timetable.runByHand();
    auto &poker = pot(u"minipoker"_s, 10'000);
    poker.amount = 200'000'000;
    logIn();
    ASSERT_TRUE(waitFor([&] { return isShown(200'000'000); }));
    const QList<const PotAmount *> shown = potsOf(u"minipoker"_s);
    ASSERT_EQ(shown.size(), 2) << "in its row and on its icon";

    practice.jackpots.grow(poker, 2'000'000);
    ASSERT_TRUE(waitFor([&] { return Pots::instance().amount(u"minipoker"_s, 10'000) > 200'000'000; }));
    QMap<const PotAmount *, QSet<QString>> amounts;
    bool isPictured = false;
    for (int frames = 0; frames < 60 * 3.6; ++frames) {
        for (const PotAmount *one : shown) {
            const auto *label = one->property("label").value<Label *>();
            const QString text = label->text();
            amounts[one] << text;
            const bool isCounting = text != u"200,000,000" && text != u"202,000,000";
            EXPECT_TRUE(!isCounting || label->scaling().x() == 1.2);
            if (isCounting && !std::exchange(isPictured, true))
                picture(u"lobby_jackpot_counts"_s);
        }
        frame();
    }
    for (const PotAmount *one : shown) {
        EXPECT_NEAR(amounts[one].size(), 31, 1) << "half a second, and another amount on every frame";
        EXPECT_TRUE(amounts[one].contains(u"202,000,000"_s));
        EXPECT_EQ(one->property("label").value<Label *>()->scaling().x(), 1);
    }

    practice.jackpots.win(poker, u"Thu Trang"_s);
    ASSERT_TRUE(waitFor([&] { return isShown(50'000'000); }));
    run(1);
    picture(u"lobby_jackpot_won"_s);
    const auto *notice = shell<JackpotNotice>()->property("notice").value<Label *>();
    EXPECT_TRUE(notice->text().contains(u"202,000,000"_s));
}

TEST_F(TopSlideTest, EventsAreAskedForAgainAfterALogIn)
{
    const auto icons = [this] { return slide()->property("eventIcons").toStringList(); };
    practice.jackpots.withEvent = {u"jackpot"_s};
    logIn();
    ASSERT_TRUE(waitFor([&] { return icons() == QStringList(u"fish"_s); }));
    practice.jackpots.withEvent = {u"ancient"_s};
    logIn();
    EXPECT_TRUE(waitFor([&] { return icons() == QStringList(u"slot_3x3"_s); }));
}
