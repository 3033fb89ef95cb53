#include "engine/button.h"
#include "tests/match_client.h"

using namespace Qt::StringLiterals;

static const QString TooLate = u"Không kịp, đã hết giờ"_s;

// Three seconds there and back: whatever he taps, nothing comes of it before that.
struct FarMatch : FarLine, MatchClient {
    using MatchClient::MatchClient;

    void sitFarAway()
    {
        ASSERT_NO_FATAL_FAILURE(enterTable());
        moveAway(1.5);
        awaitPings();
    }
    QQuickItem *button(const QString &text) const
    {
        return search([&](const QQuickItem *item) {
            const auto *button = qobject_cast<const Button *>(item);
            return button && button->isVisible() && button->text().startsWith(text); // an amount may follow
        });
    }
    // Impatiently, at the place where it was.
    void tapFor(double seconds, const QString &text)
    {
        constexpr double Pause = 0.5;
        ASSERT_TRUE(live(120, [&] { return button(text); }));
        live(0.5);
        const QPointF place = centre(button(text));
        for (double tapped = 0; tapped < seconds; tapped += Pause) {
            click(place);
            live(Pause);
        }
    }
    // His time has been over for so long, and he can't know yet what has come of it.
    void letTimeRunOut(double over)
    {
        ASSERT_TRUE(live(30, [&] { return table()->seats()->own()->secondsOver() >= over; }));
    }
    // How many of these reach the game, which plays on as usual.
    void count(Command move)
    {
        practice.on(move, [=, this](Session &session, InMessage &message) {
            ++moves;
            const GameTable &table = *practice.tables.find(session.table);
            table.game->request(table.slotOf(*session.account), session, move, message);
        });
    }

    int moves = 0;
};

struct FarPokerTest : FarMatch {
    FarPokerTest() : FarMatch(u"Poker"_s) {}
};
TEST_F(FarPokerTest, SecondTapPaysNoRaiseThatNobodyHasSeen)
{
    ASSERT_NO_FATAL_FAILURE(sitFarAway());
    practice.on("CALL", [this](Session &, InMessage &) { ++moves; }); // without a word
    tapFor(1, u"Theo"_s);
    picture(u"far_line_moving"_s);
    EXPECT_FALSE(button(u"Theo"_s)->isEnabled());
    tapFor(3, u"Theo"_s);
    EXPECT_EQ(moves, 1);
    live(1.5);
    EXPECT_TRUE(button(u"Theo"_s)->isEnabled()) << "the server has passed over it";
}
TEST_F(FarPokerTest, LastSecondOfHisTurnStillCounts)
{
    ASSERT_NO_FATAL_FAILURE(sitFarAway());
    count("CALL");
    ASSERT_TRUE(live(120, [&] { return button(u"Theo"_s); }));
    const Seat *own = table()->seats()->own();
    ASSERT_TRUE(live(30, [&] { return own->secondsLeft() == 1; }));
    click(centre(button(u"Theo"_s)));
    live(4);
    EXPECT_EQ(moves, 1);
    EXPECT_NE(own->note(), u"ÚP"_s);
}
TEST_F(FarPokerTest, RaiseAfterHisTimeIsNotForTheNextRound)
{
    ASSERT_NO_FATAL_FAILURE(sitFarAway());
    count("RAISE");
    ASSERT_TRUE(live(120, [&] { return button(u"Tố"_s); }));
    ASSERT_NO_FATAL_FAILURE(letTimeRunOut(0.1));
    click(u"Tố"_s);
    ASSERT_NO_FATAL_FAILURE(letTimeRunOut(1));
    click(u"Đặt"_s);
    EXPECT_TRUE(live(4, [&] { return label(TooLate); }));
    live(3);
    EXPECT_EQ(moves, 0);
}

struct FarXiDachTest : FarMatch {
    FarXiDachTest() : FarMatch(u"Xì Dzách"_s) {}
};
TEST_F(FarXiDachTest, NobodyDrawsBeforeHeHasSeenHisLastCard)
{
    ASSERT_NO_FATAL_FAILURE(sitFarAway());
    count("HIT");
    ASSERT_TRUE(live(120, [&] { return button(u"Rút bài"_s); }));
    table()->getTableDataEx(); // they come while his card is on its way, and know nothing of it
    live(1);
    tapFor(3.3, u"Rút bài"_s);
    live(2); // the last tap is with the server
    EXPECT_EQ(moves, 1);
}

TEST_F(FarXiDachTest, ReadsThatHisBetIsOnItsWay)
{
    ASSERT_NO_FATAL_FAILURE(sitFarAway());
    ASSERT_TRUE(live(120, [&] { return button(u"Đặt"_s); }));
    live(0.5);
    click(u"Đặt"_s);
    live(1);
    picture(u"far_line_bets"_s);
    const QString betting = u"Đang đặt 500 Gold…"_s;
    EXPECT_TRUE(label(betting));
    const ChipPile *bet = table()->seats()->own()->bet();
    EXPECT_EQ(bet->expected(), 0);
    EXPECT_TRUE(live(4, [=] { return bet->expected() == 500; }));
    EXPECT_FALSE(label(betting));
}

struct FarTienLenTest : FarMatch {
    FarTienLenTest() : FarMatch(u"Tiến Lên"_s) {}
};
TEST_F(FarTienLenTest, SecondTapPassesNoOtherTrick)
{
    ASSERT_NO_FATAL_FAILURE(sitFarAway());
    count("PASS_TURN");
    ASSERT_TRUE(live(120, [&] { return button(u"Bỏ lượt"_s) && button(u"Bỏ lượt"_s)->opacity() == 1; }));
    tapFor(3, u"Bỏ lượt"_s);
    live(2); // the last tap is with the server
    EXPECT_EQ(moves, 1);
}
// The server has passed for him, and the only other player leads.
TEST_F(FarTienLenTest, TapAfterHisTimePassesNoOtherTrick)
{
    join(practice.tables.open(u"1"_s, 1, {{u"maxNumberOfSlot"_s, u"2"_s}}));
    moveAway(1.5);
    awaitPings();
    count("PASS_TURN");
    ASSERT_TRUE(live(120, [&] { return button(u"Bỏ lượt"_s) && button(u"Bỏ lượt"_s)->opacity() == 1; }));
    ASSERT_NO_FATAL_FAILURE(letTimeRunOut(2.6));
    click(u"Bỏ lượt"_s);
    live(0.2);
    EXPECT_FALSE(button(u"Bỏ lượt"_s)->isEnabled());
    picture(u"far_line_waits_for_news"_s);
    EXPECT_TRUE(live(1, [&] { return label(TooLate); }));
    live(0.3);
    picture(u"far_line_too_late"_s);
    live(4);
    EXPECT_EQ(moves, 0);
}
TEST_F(FarTienLenTest, WhoIsDealtInWhileHeLeavesFindsTheWayBack)
{
    enterTable();
    moveAway(1.5);
    const int before = session().table;
    ASSERT_TRUE(live(30, [&] { return label(u"BẮT ĐẦU"_s); }));
    clickIcon(u"back"_s);
    ASSERT_TRUE(live(10, [&] { return isInList(); }));
    ASSERT_TRUE(waitFor(u"Vào lại"_s));
    live(0.5);
    picture(u"far_line_dealt_in"_s);
    click(u"Vào lại"_s);
    ASSERT_TRUE(waitFor([&] { return table() && table()->holdsPlayer(); }));
    EXPECT_EQ(session().table, before);
}
