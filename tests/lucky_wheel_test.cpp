/*
 * Turns the lucky wheel against a practice server that is told which sector comes next, and checks
 * where the wheel stops, what is paid and when the player gets to see it. open() sets the number
 * of spins before the game asks for it, and spin() returns as soon as the server's answer has used
 * one up, with the wheel still moving. From there the tests let measured time pass, so their
 * pauses depend on how long turning and prize take. Buying more spins, closing in mid-turn and
 * late answers are covered too.
 */
#include "minigames/lucky_wheel/lucky_wheel.h"
#include "tests/floating_client.h"

#include <cmath>

using namespace Qt::StringLiterals;

struct LuckyWheelTest : FloatingClient<LuckyWheel> {
    void open(int spins)
    {
        practice.prizeWheel.spinsOf(*session().account) = spins;
        shell<Shortcuts>()->open(u"lucky_wheel"_s);
        ASSERT_TRUE(waitFor(u"LƯỢT QUAY: %1"_s.arg(spins)));
        ASSERT_TRUE(waitFor(u"10 LẦN"_s));
    }
    void spin(int sector)
    {
        // The count is taken before the tap; when it falls, the answer has arrived.
        const int left = game()->spins();
        practice.prizeWheel.next = sector;
        click(u"QUAY"_s);
        ASSERT_TRUE(waitFor([=, this] { return game()->spins() < left; }));
    }
    Element *wheel() const { return game()->property("wheel").value<Element *>(); }
    // The prize that lies under the pointer at the top of the wheel.
    QString pointedAt() const
    {
        // The pointer is 226 above the middle of the wheel. The nearest label on the wheel counts,
        // and if none is closer than 1000, the result is empty.
        const QPointF pointer = centre(wheel()) - QPointF(0, 226);
        QString nearest;
        double least = 1000;
        search([&](const QQuickItem *item) {
            const double away = QLineF(centre(item), pointer).length();
            if (qobject_cast<const Label *>(item) && wheel()->isAncestorOf(item) && away < least) {
                least = away;
                nearest = item->property("text").toString();
            }
            return false;
        });
        return nearest;
    }
};

TEST_F(LuckyWheelTest, StopsOnEachPrizeAlsoAtLaterTurns)
{
    open(12);
    // In the order of the sectors, so the position in this list is the number that the server is
    // told. The jackpot's amount is taken from the pot instead.
    constexpr std::pair<QStringView, int> Cases[] = {
        {u"NỔ HŨ", 0},     {u"100", 100},  {u"10K", 10'000}, {u"500", 500},
        {u"50K", 50'000},  {u"1K", 1000},  {u"500K", 500'000}, {u"200", 200},
        {u"20K", 20'000},  {u"2K", 2000},  {u"100K", 100'000}, {u"5K", 5000},
    };
    int sector = 0;
    for (const auto &[prize, amount] : Cases) {
        const qint64 before = chips();
        // Read before the spin, because sector 0 pays what the pot holds at that time.
        const qint64 pot = practice.jackpots.find(u"vongquay"_s, 1000)->amount;
        const double from = wheel()->turn();
        spin(sector);
        const double told = wheel()->turn();
        live(3.2);
        EXPECT_EQ(pointedAt(), prize.toString());
        const double turn = wheel()->turn();
        // The angle falls as the wheel turns clockwise, so the way is the start minus the end.
        EXPECT_GE(from - turn, 990) << "clockwise, and not less than it takes to be exciting";
        EXPECT_LE(told - turn, 2430);
        // Twelve sectors take 30 degrees each, and the wheel must stop clear of their borders. For
        // sector 1 and a turn of -1300, -1330 leaves -250 after fmod, which keeps the sign, and
        // adding 270 gives 20, between 3 and 26.
        const double inside = std::fmod(turn - 30 * sector, 360) + 270;
        constexpr double Rounding = 1e-6; // it may stop on either edge
        EXPECT_GE(inside, 3 - Rounding) << sector;
        EXPECT_LE(inside, 26 + Rounding) << sector;
        if (sector == 0) {
            live(0.8);
            picture(u"lucky_wheel_jackpot"_s);
        }
        // The jackpot is celebrated for longer, 3.3 seconds in all with the 0.8 above.
        live(sector == 0 ? 2.5 : 1.7);
        EXPECT_EQ(chips(), before + (sector == 0 ? pot : amount));
        EXPECT_FALSE(game()->isPlaying());
        ++sector;
    }
}

TEST_F(LuckyWheelTest, DoubleTapCostsOneSpinAndPaysOnce)
{
    open(3);
    live(0.3);
    picture(u"lucky_wheel"_s);
    const qint64 before = chips();
    // Sector 10 is the one with 100K.
    practice.prizeWheel.next = 10;
    click(u"QUAY"_s);
    click(u"QUAY"_s);
    ASSERT_TRUE(waitFor(u"LƯỢT QUAY: 2"_s));
    EXPECT_TRUE(waitFor(u"QUAY : 2"_s)) << "the launcher tells it too";
    live(0.5);
    // A third tap, now with the wheel turning. It must not cost a spin either, so 2 are left at
    // the end.
    click(u"QUAY"_s);
    picture(u"lucky_wheel_turning"_s);
    live(2);
    EXPECT_EQ(shownChips(), before) << "the balance doesn't tell the prize before the wheel does";
    live(1.2);
    picture(u"lucky_wheel_prize"_s);
    live(1.2);
    EXPECT_EQ(chips(), before + 100'000);
    EXPECT_EQ(practice.prizeWheel.spinsOf(*session().account), 2);

    clickIcon(u"history"_s);
    ASSERT_TRUE(waitFor(u"+100,000"_s));
    live(0.3);
    picture(u"lucky_wheel_history"_s);
}

TEST_F(LuckyWheelTest, ClosedInMidTurnItOpensReadyForTheNext)
{
    open(2);
    const qint64 before = chips();
    for (const double shown : {1.0, 3.6}) { // turning, and with the prize in flight
        spin(9);
        live(shown);
        clickIcon(u"close"_s);
        EXPECT_FALSE(game()->isVisible());
        // Brings both rounds to 4.6 seconds after the spin, when the prize would have been over
        // anyway.
        live(4.6 - shown);
        shell<Shortcuts>()->open(u"lucky_wheel"_s);
        live(0.2);
        EXPECT_FALSE(game()->isPlaying());
        EXPECT_FALSE(label(u"2,000"_s)) << "nothing is left of the last prize";
    }
    // Sector 9 paid 2000 in each round, though the game was closed before the end.
    EXPECT_EQ(chips(), before + 4000);
    EXPECT_TRUE(waitFor(u"LƯỢT QUAY: 0"_s));
}

TEST_F(LuckyWheelTest, WithoutSpinsOnePaysForMore)
{
    open(0);
    click(u"QUAY"_s);
    dismiss(u"Số lượt quay của bạn đã hết."_s);
    EXPECT_FALSE(game()->isPlaying());

    const qint64 before = chips();
    const auto buy = [this] {
        live(0.4);
        click(u"5 LẦN"_s);
        ASSERT_TRUE(waitFor(u"Bạn muốn mua thêm 5 lượt quay?"_s));
        live(0.4);
        click(u"Đồng ý"_s);
    };
    buy();
    dismiss(u"Giao dịch thành công, bạn có thêm 5 lượt quay may mắn"_s);
    EXPECT_TRUE(label(u"LƯỢT QUAY: 5"_s));
    EXPECT_EQ(chips(), before - 4900);

    // Sets the balance to exactly 4899, one less than the five spins cost.
    practice.accounts.credit(*session().account, 4899 - chips());
    buy();
    dismiss(u"Bạn không đủ Gold."_s);
    EXPECT_EQ(chips(), 4899);
    EXPECT_TRUE(label(u"LƯỢT QUAY: 5"_s));
    spin(1);
    live(5);
    // Sector 1 pays 100, and of the five spins four are left.
    EXPECT_EQ(chips(), 4999);

    practice.accounts.credit(*session().account, 1);
    practice.answerLate("BUY_ITEM", 1000);
    buy();
    live(1);
    clickIcon(u"close"_s);
    EXPECT_FALSE(label(u"Không thể đóng khi vòng quay chưa dừng"_s)) << "it stands still";
    // Together with the second above he has waited 30 by now, and is told that there is no answer
    // yet.
    live(29);
    dismiss(u"Máy chủ chưa trả lời. Số dư sẽ được cập nhật khi có kết quả."_s);
    // The four that were left and the five bought: the server has booked them although its answer
    // is still on the way.
    EXPECT_TRUE(waitFor(u"LƯỢT QUAY: 9"_s)) << "he has them all the same";

    // Or he gets them with the answer.
    practice.on("GET_REMAIN_SPIN", [](Session &session, InMessage &) {
        session.answer(Session::answerTo("GET_REMAIN_SPIN").writeInt(14).writeInt(1'000'000));
    });
    // Lets the delayed answer out. The client then has to show the new count, 14, without being
    // reopened.
    practice.delays.advance(1000);
    EXPECT_TRUE(waitFor(u"LƯỢT QUAY: 14"_s));
}
