/*
 * Checks the chess room and the way back into a lost match when the server is 1.5 seconds away in
 * each direction. The first fixture taps tables and pushes invitations, then looks at which card
 * opens first and which ones are dropped. The second breaks off a running match, moves the server
 * away and counts how many exchanges it takes until he sits there again. Both log in and prepare
 * things while the server is near, so those steps don't count.
 */
#include "chess/room/chess_room.h"
#include "core/lost_match.h"
#include "tests/match_client.h"

using namespace Qt::StringLiterals;

namespace {

constexpr double OneWay = 1.5;

struct FarChessRoomTest : FarLine, MatchClient {
    FarChessRoomTest() : MatchClient(u"Cờ Tướng"_s)
    {
        EXPECT_TRUE(waitFor(u"200"_s));
        // The order is that of the bets in tap(), so tables[2] is the one for 500. They are
        // fetched before the server moves away.
        tables = practice.tables.inZone({u"Lobby"_s, u"xiangqi"_s, u"0"_s});
        moveAway(OneWay);
    }
    void tap(int table)
    {
        click(QStringList{u"1"_s, u"200"_s, u"500"_s, u"1,000"_s}[table]);
        // Less than an exchange: several taps in a row are all sent before the first answer is
        // back.
        live(1);
    }
    void beInvited(int table)
    {
        session().push(OutMessage("INVITE").writeAscii(u"lan"_s).writeByte(0)
                           .writeShort(tables[table]->setup.id).writeString({}).writeByte(0).writeByte(table));
        // An invitation needs 1.5 seconds to arrive, so it is there when this returns.
        live(2);
    }
    void tellOfChange(int id, int level)
    {
        session().push(OutMessage("TABLE_IN_ROOM_CHANGED").writeShort(id).writeString({}).writeByte(0)
                           .writeByte(level).writeByte(1).writeByte(1).writeByte(0).writeByte(0));
        live(2);
    }
    // The title of the card that opens.
    QString title()
    {
        QString title;
        live(20, [&] {
            for (const GameTable *table : std::as_const(tables)) {
                if (label(u"Bàn số %1"_s.arg(table->setup.id)))
                    title = QString::number(table->setup.bet);
            }
            // Looked at last, so that a card with both the inviter and a table number counts as
            // the invitation.
            if (label(u"lan mời bạn vào bàn"_s))
                title = u"lan"_s;
            return !title.isEmpty();
        });
        // Still empty if no card has opened within 20 seconds, which fails the comparison in the
        // test.
        return title;
    }

    QList<GameTable *> tables;
};

} // namespace

TEST_F(FarChessRoomTest, TheCardThatOpensIsThatOfTheNewestTable)
{
    // Taps at 0, 1 and 2 seconds, while the first answer is due at 3. The answers for the first
    // two tables come when he already wants another, and must not open their cards.
    for (const int table : {1, 2, 3})
        tap(table);
    picture(u"far_chess_table_awaited"_s);
    EXPECT_EQ(title(), u"1000");
    clickIcon(u"close"_s);
    live(0.5);

    beInvited(1);
    EXPECT_EQ(title(), u"lan");
    clickIcon(u"close"_s);
    live(0.5);

    tap(2);
    EXPECT_EQ(title(), u"500");
    click(u"Vào chơi"_s);
    ASSERT_TRUE(live(20, [this] { return table(); }));
    EXPECT_EQ(session().table, tables[2]->setup.id);
}

TEST_F(FarChessRoomTest, NoCardOpensOverThePanelForATableOfHisOwn)
{
    tap(2);
    click(u"Tạo bàn"_s);
    // Long enough for the answer to the tap to arrive while the panel is open.
    live(10);
    EXPECT_TRUE(label(u"Tạo bàn chơi"_s));
    EXPECT_FALSE(label(u"Vào chơi"_s));
}

TEST_F(FarChessRoomTest, AnInvitationWaitsForTheTableThatHeHasTapped)
{
    // This invitation arrives before the tap, the next two after it. The tapped table is shown
    // first; of the invitations to tables 0, 2 and 1 just the last one follows, the one for 200.
    beInvited(0);
    tap(3);
    beInvited(2);
    beInvited(1);
    EXPECT_EQ(title(), u"1000");
    clickIcon(u"close"_s);
    live(0.5);
    EXPECT_EQ(title(), u"lan");
    EXPECT_TRUE(label(u"200"_s)) << "the newest one";
    clickIcon(u"close"_s);
    live(5);
    EXPECT_FALSE(label(u"lan mời bạn vào bàn"_s)) << "once";

    constexpr int Gone = 999;
    tellOfChange(Gone, 0);
    // Opening this table ends in a notice instead of a card. The invitation that came in the
    // meantime has to survive that and show once the notice is closed.
    ChessRoom::instance()->openTable(Gone);
    beInvited(1);
    ASSERT_TRUE(live(20, [this] { return label(u"Đóng"_s); })) << "that card can't be had";
    live(0.5);
    click(u"Đóng"_s);
    EXPECT_EQ(title(), u"lan");
    live(0.5);
    clickIcon(u"close"_s);
    live(0.5);

    tap(2);
    EXPECT_EQ(title(), u"500");
    // It arrives while the card for 500 is open. By tapping to enter he decides against it, so it
    // must not come up later, even though the entry is refused.
    beInvited(1);
    practice.refuseNext("ENTER_PLACE", u"Vui lòng thử lại sau"_s);
    click(u"Vào chơi"_s);
    ASSERT_TRUE(live(20, [this] { return label(u"Đóng"_s); }));
    live(0.5);
    click(u"Đóng"_s);
    live(0.5);
    clickIcon(u"close"_s);
    live(5);
    EXPECT_FALSE(label(u"lan mời bạn vào bàn"_s)) << "he had chosen";
}

TEST_F(FarChessRoomTest, TheCardOfAKnownTableOpensAtOnce)
{
    const auto *list = ChessRoom::instance()->tables();
    // Waits until the client knows the details of all tables in the list; the tap below then needs
    // no answer.
    ASSERT_TRUE(live(30, [&] { return !list->nextUnknown(); }));
    const QString card = u"Bàn số %1"_s.arg(tables[2]->setup.id);
    click(u"500"_s);
    live(0.5);
    EXPECT_TRUE(label(card));
    picture(u"far_chess_table_known"_s);
    clickIcon(u"close"_s);
    live(5);
    EXPECT_FALSE(label(card)) << "also when the server has told of it again";

    // The change makes what the client knew about this table outdated, so the card now has to wait
    // for a new answer: it is absent after half a second and there within five more.
    tellOfChange(tables[2]->setup.id, 2);
    click(u"500"_s);
    live(0.5);
    EXPECT_FALSE(label(card));
    EXPECT_TRUE(live(5, [&] { return label(card); }));
}

TEST_F(FarChessRoomTest, AnotherChannelTakesOneExchangeAndAnotherRoomTwo)
{
    const auto seconds = [this](const QString &place) {
        // Measured by the game's clock, not by that of the machine, so a slow computer doesn't
        // spoil the limits.
        const double began = FrameClock::instance().unscaledTime();
        click(place);
        EXPECT_TRUE(live(20, [] { return ChessRoom::instance()->tables()->rowCount() > 0; }));
        return FrameClock::instance().unscaledTime() - began;
    };
    // Three seconds. The limits lie half an exchange above the allowed number: 4.5 seconds for
    // one, 7.5 for two and 10.5 for three.
    constexpr double Exchange = 2 * OneWay;
    EXPECT_LT(seconds(u"Kênh 2"_s), 1.5 * Exchange);
    EXPECT_LT(seconds(u"Bình Dân"_s), 2.5 * Exchange);

    // After a refused change of room he has to enter anew from the top, which may take three
    // exchanges.
    practice.refuseNext("ENTER_SIBLING_PLACE", u"Vui lòng thử lại sau"_s);
    click(u"Đại Gia"_s);
    ASSERT_TRUE(live(20, [this] { return label(u"Đóng"_s); }));
    live(0.5);
    click(u"Đóng"_s);
    live(0.5);
    click(u"Thử lại"_s); // from the top
    live(0.5);
    EXPECT_LT(seconds(u"Kênh 2"_s), 3.5 * Exchange);
}

namespace {

struct FarMatchTest : FarLine, MatchClient, testing::WithParamInterface<const char *> {
    // A fixed seed makes the practice server deal the same match in each run.
    FarMatchTest() : MatchClient(QString::fromUtf8(GetParam())) { practice.random.seed(7); }

    // And the connection is lost; then the server is far away.
    void breakOffMatch()
    {
        ASSERT_TRUE(waitFor(u"500"_s));
        click(u"500"_s);
        // In chess a tap on the bet opens the table's card first, and he enters from there; in the
        // card game the tap itself leads to a table.
        if (isChess(GlobalState::gameCode)) {
            ASSERT_TRUE(waitFor(u"Vào chơi"_s));
            click(u"Vào chơi"_s);
        }
        ASSERT_TRUE(waitFor([this] { return table(); }));
        ASSERT_TRUE(live(60, [this] { return table()->hasSeatInMatch(); }));
        // Kept for takeItUp(), which checks that he returns to this very table and not to just any
        // for the same bet.
        m_table = session().table;
        loseConnection();
        moveAway(OneWay);
        // Exchanges are counted from the loss of the connection, so the new log-in is part of
        // them.
        m_began = FrameClock::instance().unscaledTime();
        ASSERT_TRUE(live(20, [this] { return label(u"Vào lại"_s); }));
    }
    void takeItUp()
    {
        click(u"Vào lại"_s);
        ASSERT_TRUE(live(30, [this] { return table() && table()->hasSeatInMatch(); }));
        EXPECT_EQ(session().table, m_table);
    }
    // Elapsed seconds divided by the three of one exchange: 9 seconds make 3, and the limit of 3.5
    // is reached after 10.5.
    double exchanges() const { return (FrameClock::instance().unscaledTime() - m_began) / (2 * OneWay); }

private:
    int m_table = 0;
    double m_began = 0;
};

} // namespace

TEST_P(FarMatchTest, IsTakenUpAgainAfterThreeExchanges)
{
    breakOffMatch();
    live(0.5);
    picture(u"far_match_offered_"_s + GlobalState::gameCode);
    takeItUp();
    EXPECT_LT(exchanges(), 3.5);
    EXPECT_EQ(GlobalState::table.bet, 500);
    live(0.5);
    picture(u"far_match_taken_up_"_s + GlobalState::gameCode);
}

TEST_P(FarMatchTest, IsTakenUpAgainStepByStepWhereTheServerWantsThat)
{
    breakOffMatch();
    // With this answer the direct way to the table is closed, and the client enters the places
    // above it one after another. That is why up to six exchanges are allowed here.
    practice.refuseNext("ENTER_PLACE", u"NotInRoom"_s);
    takeItUp();
    EXPECT_LT(exchanges(), 6.5);
}

// His table has said nothing yet.
TEST_P(FarMatchTest, IsOfferedAgainWhenTheWayThereIsBarred)
{
    breakOffMatch();
    GlobalState::pendingNotEnoughText = u"Bạn không đủ Gold"_s; // from another table
    practice.refuseNext("ENTER_PLACE", u"NotInRoom"_s);
    practice.refuseNext("ENTER_CHILD_PLACE", u"Máy chủ đang bận"_s);
    click(u"Vào lại"_s);
    // Gives the tapped offer time to go; otherwise the wait below could be satisfied by the old
    // button.
    live(1);
    ASSERT_TRUE(live(20, [this] { return label(u"Vào lại"_s); }));
    live(0.5);
    picture(u"far_match_barred_"_s + GlobalState::gameCode);
    takeItUp();
}

// It stays, and he goes on from wherever the server sees him.
TEST_P(FarMatchTest, IsOfferedAgainWhenNoAnswerComes)
{
    breakOffMatch();
    const auto loseAnswer = [this] {
        // The request is swallowed without an answer, so the client has to give up by itself
        // before it can offer the match again.
        practice.on("ENTER_PLACE", [](Session &, InMessage &) {});
        click(u"Vào lại"_s);
        live(1);
        EXPECT_FALSE(label(u"Vào lại"_s));
        ASSERT_TRUE(live(40, [this] { return label(u"Vào lại"_s); }));
    };
    loseAnswer();
    live(0.5);
    picture(u"far_match_unanswered_"_s + GlobalState::gameCode);
    loseAnswer();
    click(u"Để sau"_s);
    ASSERT_TRUE(live(30, [this] { return label(u"500"_s); }));
    clickIcon(u"back"_s);
    live(5);
    clickIcon(u"close"_s); // of the window that greets him
    // Replaces the silent handler that loseAnswer() has left for ENTER_PLACE.
    const Places answering(&practice); // as usual
    openList();
    ASSERT_TRUE(live(20, [this] { return label(u"Vào lại"_s); }));
    // The chess match is still going on after all this time and can be taken up. The card match is
    // over by now, so he is told so, and stays at the table for the next one.
    if (isChess(GlobalState::gameCode))
        return takeItUp();
    click(u"Vào lại"_s);
    ASSERT_TRUE(live(30, [this] { return label(u"Ván của bạn đã kết thúc"_s); }));
    EXPECT_TRUE(table()) << "he would be dealt in before the server hears that he goes";
    EXPECT_TRUE(live(10, [this] { return table() && table()->hasSeatInMatch(); }));
}

TEST_P(FarMatchTest, RefusalEndsTheOffer)
{
    breakOffMatch();
    const QString reason = u"Bàn chơi đã bị đóng bởi chủ bàn"_s;
    practice.refuseNext("ENTER_PLACE", reason);
    click(u"Vào lại"_s);
    ASSERT_TRUE(live(20, [&] { return label(reason); }));
    // With the reason given by the server the match is forgotten, so he lands among the tables
    // without a further offer.
    EXPECT_FALSE(lostMatch);
    click(u"Đóng"_s);
    EXPECT_TRUE(live(20, [this] { return label(u"500"_s); }));
}

INSTANTIATE_TEST_SUITE_P(Games, FarMatchTest, testing::Values("Tiến Lên", "Cờ Tướng"));
