/*
 * Tests the alternative table of Tiến Lên, chosen by an option or by its scene name. The first
 * fixture plays against the practice server, with real deals, a watcher and a finger that drags
 * cards. The second one scripts the server's messages itself, so that it can send turns, results
 * and sorted hands in an awkward order and see what the table makes of them.
 */
#include "engine/device/options.h"
#include "table/hand.h"
#include "tests/match_client.h"
#include "tests/peer.h"
#include "tests/scripted_table.h"

#include <QTest>

using namespace Qt::StringLiterals;

struct FirstTienLenTest : MatchClient {
    // The option has to be set before a table is entered. It outlives the fixture, so the
    // destructor puts it back for the tests that follow.
    FirstTienLenTest() : MatchClient(u"Tiến Lên"_s) { options().tienLenTable = u"first"_s; }
    ~FirstTienLenTest() override { options().tienLenTable = u"current"_s; }

    QList<int> hand() const { return part<Hand>("hand")->ids(); }
    Card *card(int position) const { return part<Hand>("hand")->cards()[position]; }
    // Holds the finger still before it moves.
    void drag(int from, int to, double held)
    {
        const QPoint start = card(from)->mapToScene({25, 120}).toPoint();
        const QPoint end = card(to)->mapToScene({80, 120}).toPoint();
        QTest::mousePress(&window, Qt::LeftButton, {}, start);
        run(held);
        // A held card is drawn along slowly over 30 frames, while a quick swipe takes just 6. The
        // last step lands exactly on the end point.
        const int steps = held > 0 ? 30 : 6;
        for (int step = 1; step <= steps; ++step) {
            QTest::mouseMove(&window, start + (end - start) * step / steps);
            frame();
            draw();
        }
        QTest::mouseRelease(&window, Qt::LeftButton, {}, end);
        run(0.4);
    }
};

TEST_F(FirstTienLenTest, PlayerOrdersHisCardsAndHasThemSorted)
{
    practice.random.seed(2);
    enterTable();
    ASSERT_TRUE(live(60, [&] { return label(u"Đánh"_s); }));
    // Waits out the dealing, so that the order read below is the final one.
    live(2.5); // his turn may begin with the deal
    const QList<int> sorted = hand();
    drag(0, 5, 0.3);
    QList<int> moved = sorted;
    // The first card goes to position 5 and the five after it move up by one: a b c d e f becomes
    // b c d e f a.
    moved.move(0, 5);
    EXPECT_EQ(hand(), moved);
    picture(u"first_tien_len_moved"_s);
    drag(7, 9, 0); // not held: a tap
    EXPECT_EQ(hand(), moved);
    // Without the pause a swipe from 7 to 9 leaves the order alone and raises the card where it
    // began.
    EXPECT_TRUE(card(7)->isRaised);

    click(u"Xếp bài"_s);
    EXPECT_TRUE(waitFor([&] { return hand() == sorted; }));
    // Sorting gives back the order of the deal and also lowers the card that was raised.
    EXPECT_FALSE(card(7)->isRaised);

    ASSERT_TRUE(live(600, [&] { return !result().isEmpty(); })); // he sleeps, and is played for
    live(1);
    picture(u"first_tien_len_end"_s);
    EXPECT_TRUE(label(u"Thắng"_s));
}

TEST_F(FirstTienLenTest, BestHandOfTheDayIsToldWithTheRules)
{
    enterTable();
    ASSERT_TRUE(live(60, [&] { return table()->isPlaying; }));
    live(2);
    clickIcon(u"trophy"_s);
    EXPECT_TRUE(waitFor([&] {
        return search([](const QQuickItem *item) {
            const auto *label = qobject_cast<const Label *>(item);
            // The sentence is part of a longer text, so the items are searched for a label that
            // contains it.
            return label && label->isVisible() && label->text().contains(u"Xếp hạng như Mậu Binh"_s);
        });
    }));
    live(0.5);
    picture(u"best_hand"_s);
}

TEST_F(FirstTienLenTest, WatcherAsksForASeat)
{
    Peer lan(practice, u"lan"_s);
    GameTable &game = practice.tables.open(u"1"_s, 2);
    lan.enter(game);
    // The match must be running before he joins, or he would get a seat at once instead of
    // watching.
    ASSERT_TRUE(live(20, [&] { return game.isPlaying(); }));
    live(1);
    practice.answerLate("ENTER_PLACE", 1000); // the table opens all the same
    join(game);
    live(1);
    picture(u"first_tien_len_watched"_s);
    EXPECT_FALSE(label(u"Thông báo"_s));
    click(u"Vào chơi"_s);
    EXPECT_TRUE(live(3, [&] { return label(u"Bạn sẽ vào chơi từ ván sau"_s); }));
    EXPECT_TRUE(live(3, [&] { return !label(u"Vào chơi"_s); }));
    picture(u"first_tien_len_asked"_s);
    // He gets his seat only when the running match is over, and nobody hurries the players, hence
    // the long limit.
    EXPECT_TRUE(live(600, [&] { return table()->seats()->own(); }));
}

TEST_F(FirstTienLenTest, PlayerSeesHisTableThoughNobodyAgreesThatHePlays)
{
    // The request for playing mode stays without an answer. The table must neither wait for it nor
    // complain, and his turn has to come all the same.
    practice.leaveUnanswered("SET_CLIENT_MODE");
    enterTable();
    EXPECT_FALSE(label(u"Máy chủ không trả lời. Vui lòng thử lại."_s)) << "he hasn't waited for it";
    EXPECT_TRUE(live(60, [&] { return label(u"Đánh"_s); }));
}

struct FirstTableTest : ScriptedTable {
    FirstTableTest()
    {
        scene = u"TLMNFirst"_s;
        tellsOnlyOwnHand = true;
    }

    Seats *seats() const { return table()->seats(); }
    QList<int> cards() const
    {
        return Scenes::instance().scene()->property("hand").value<Hand *>()->ids();
    }
};

TEST_F(FirstTableTest, EverybodyWhoSitsThereIsDealtIn)
{
    open();
    EXPECT_FALSE(label(u"Xếp bài"_s));
    startMatch();
    EXPECT_TRUE(label(u"Xếp bài"_s));
    // The three others; slot 2 is his own, as the turn given to it in a later test brings up his
    // buttons.
    for (const int slot : {0, 1, 3})
        EXPECT_EQ(seats()->takenAt(slot)->cards(), 13);
    endMatch({{2, {1, 500}}, {3, {4, -500}}});
    EXPECT_FALSE(label(u"Xếp bài"_s));
    EXPECT_TRUE(waitFor([&] { return !seats()->at(3)->result().isEmpty(); }));
    // Empties seat 3 while its result is still shown. Results may stay on the table after a match,
    // but this one has to go with its player.
    sitDown(3, {});
    EXPECT_FALSE(seats()->at(3)->isKept()) << "results stay, but nobody's who has left";
}

TEST_F(FirstTableTest, WinnersSeeTheirGoldAgainWhileTheirResultsStay)
{
    open();
    startMatch();
    endMatch({{0, {1, 500}}, {2, {1, 500}}, {3, {4, -1000}}});
    // The new balance comes right after the results. It is held back at first, so that the win is
    // seen, and shows within six seconds while the +500 still stands.
    push(OutMessage("BALANCE_CHANGED").writeByte(2).writeLong(1000500).writeLong(0));
    run(2);
    picture(u"first_tien_len_won"_s);
    EXPECT_FALSE(label(u"1,000,500"_s));
    run(4);
    picture(u"first_tien_len_results_stay"_s);
    EXPECT_TRUE(label(u"1,000,500"_s));
    EXPECT_TRUE(label(u"+500"_s));
}

TEST_F(FirstTableTest, TurnTellsWhatHeCanDo)
{
    open();
    startMatch();
    const auto turn = [this](int slot, int seconds) {
        push(OutMessage("SET_TURN").writeByte(slot).writeShort(seconds).writeShort(0));
    };
    turn(2, 20);
    EXPECT_TRUE(label(u"Đánh"_s));
    // A slot of -1 means that it is nobody's turn: his buttons go and his seat is no longer
    // marked.
    turn(-1, 0);
    EXPECT_FALSE(label(u"Đánh"_s));
    EXPECT_FALSE(seats()->own()->isInTurn());
    turn(0, 20);
    EXPECT_TRUE(seats()->takenAt(0)->isInTurn());
    // A move ends the turn of its player by itself, without a new SET_TURN.
    move(0, {4});
    EXPECT_FALSE(seats()->takenAt(0)->isInTurn());

    // Leaves the move its time before the turn passes between two others. His own buttons stay the
    // same through that, so the menu of the tapped player has to open undisturbed.
    run(0.5);
    turn(1, 20);
    click(seats()->at(3));
    EXPECT_TRUE(waitFor(u"Nhắn tin"_s)) << "no button of his has changed";
}

TEST_F(FirstTableTest, PlayIsAListWhateverHisStateTakes)
{
    QList<int> fired;
    practice.on("FIRE_CARD", [&](Session &, InMessage &request) { fired = request.readByteList(); });
    cardMode = 1;
    open();
    startMatch();
    run(3);
    setTurn(mySlot, 20);
    for (const int position : {0, 2}) {
        const Card *card = Scenes::instance().scene()->property("hand").value<Hand *>()->cards()[position];
        click(card->mapToScene({30, 120}));
    }
    click(u"Đánh"_s);
    // Both ids arrive as one list, in the order in which the cards lie in his hand.
    EXPECT_TRUE(waitFor([&] { return fired == QList{hand[0], hand[2]}; }));
}

TEST_F(FirstTableTest, SortedCardsMayComeInsteadOfAnAnswer)
{
    // The request gets no answer, so the hand can change only through the messages pushed below.
    practice.on("SORT_CARD", [](Session &, InMessage &) {});
    open();
    startMatch();
    run(3);
    QList<int> sorted = hand;
    std::sort(sorted.begin(), sorted.end());
    const OutMessage counted = OutMessage("SET_CARDS").writeByte(0).writeShort(0);
    // Built on a copy, so that the counted message stays without a list and can be sent by itself
    // later.
    const OutMessage listed = OutMessage(counted).writeByteList(sorted);
    push(listed);
    EXPECT_EQ(cards(), hand) << "he hasn't asked";
    // Neither message carries a list of cards, so the hand stays as it is although he has asked
    // for sorting.
    for (const OutMessage &news : {counted, OutMessage(counted).writeShort(13).writeByte(1)}) {
        click(u"Xếp bài"_s);
        push(news);
        EXPECT_EQ(cards(), hand);
    }
    click(u"Xếp bài"_s);
    const Card *first = Scenes::instance().scene()->property("hand").value<Hand *>()->cards()[0];
    // Raising a card after asking withdraws the wish: the list that comes then must not shift
    // cards under his finger.
    click(first->mapToScene({30, 120}));
    push(listed);
    EXPECT_EQ(cards(), hand) << "he is choosing";
    EXPECT_TRUE(first->isRaised);
    run(0.5);
    click(u"Xếp bài"_s);
    push(listed);
    EXPECT_EQ(cards(), sorted);

    run(0.5);
    click(u"Xếp bài"_s);
    // The played card leaves the hand first, but the list sent afterwards still has it. It must
    // not come back, so what remains is the sorted hand without its first card.
    move(mySlot, {sorted[0]});
    push(listed);
    EXPECT_EQ(cards(), sorted.mid(1)) << "the server plays for him, and that is heard first";
}
