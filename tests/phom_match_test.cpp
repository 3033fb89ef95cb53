/*
 * Tests the phỏm table from two sides. PhomMatchTest plays whole matches against the practice
 * server: asked() reads from the visible buttons what is wanted, cardToDiscard() picks a card,
 * act() makes one move and playMatch() repeats it until a result shows. PhomPushes opens a table
 * to which the test itself pushes the server's messages, which allows exact cards, seats and
 * times; there turnState is set before open() and startMatch().
 */
#include "cards/phom/phom_table.h"
#include "core/money_manager.h"
#include "practice/phom/rules.h"
#include "tests/match_client.h"
#include "tests/peer.h"
#include "tests/scripted_table.h"

#include <QJSValue>

using namespace Qt::StringLiterals;

struct PhomMatchTest : MatchClient {
    PhomMatchTest() : MatchClient(u"Phỏm"_s) {}

    QList<int> hand() const { return part<Hand>("hand")->ids(); }
    // What the player is asked to do, by the first button that he sees.
    QString asked() const
    {
        // The order decides if several buttons show at once: with both Ăn and Bốc on the screen he
        // eats rather than draws.
        for (const QString &button : {u"Ăn"_s, u"Bốc"_s, u"Hạ phỏm"_s, u"Xong"_s, u"Đánh"_s}) {
            if (label(button))
                return button;
        }
        return {};
    }
    // The dearest card that is in no set and near to none.
    int cardToDiscard() const
    {
        const auto *phom = qobject_cast<PhomTable *>(table());
        const QList<int> eaten = phom->laid[PhomTable::Spot::Own]->ids();
        // After he has laid down, only what is left in his hand counts.
        const auto cards = Phom::arrange(hand() + eaten, eaten);
        // If the cards can't be arranged or all belong to sets, the whole hand is up for choice.
        // It must not be empty, for the largest of the choice is dereferenced below.
        const QList<int> rest = cards && !cards->rest.isEmpty() ? cards->rest : hand();
        QList<int> lonely = rest;
        // Neighbours are looked up in rest, which stays whole while lonely shrinks; otherwise
        // removing one card of a pair would make the other look lonely.
        lonely.removeIf([&](int card) {
            return std::any_of(rest.begin(), rest.end(), [=](int other) {
                return card != other && Phom::isNearSet(card, other);
            });
        });
        const QList<int> &choice = lonely.isEmpty() ? rest : lonely;
        // Ids 13 apart share a rank, so the remainder is compared: 25 gives 12 and is dearer than
        // 30, which gives 4.
        return *std::max_element(choice.begin(), choice.end(),
                                 [](int a, int b) { return a % 13 < b % 13; });
    }
    void act()
    {
        QString button;
        // Repeats until the same button is still there 0.6 seconds later, as the turn may pass in
        // between.
        do {
            button = asked();
            live(0.6); // the last card lies still
        } while (asked() != button);
        if (button.isEmpty())
            return; // too late
        const QList<int> before = hand();
        // One picture for each kind of button, numbered by how many kinds were seen before: the
        // first is phom_0.
        if (!m_seen.contains(button))
            picture(u"phom_%1"_s.arg(m_seen.size()));
        m_seen << button;
        // A move counts as done when the button or the hand has changed, whether he or the server
        // made it.
        const auto isDone = [&] { return asked() != button || hand() != before; };
        if (button != u"Đánh") {
            click(button);
            ASSERT_TRUE(waitFor(isDone)) << button.toStdString();
            return;
        }
        // Some cards belong to sets with eaten ones, and the server keeps them.
        QList<int> cards = hand();
        // The best choice goes first, and the other cards stay behind it as a reserve.
        cards.removeOne(cardToDiscard());
        cards.prepend(cardToDiscard());
        const auto isRefused = [this] { return !table()->remark()->property("text").toString().isEmpty(); };
        for (const int card : std::as_const(cards)) {
            if (isDone())
                return; // he has tried for too long
            tap(card);
            click(button);
            ASSERT_TRUE(waitFor([&] { return isDone() || isRefused(); }));
            if (isDone())
                return;
            // The second tap lowers the refused card again, and the wait lets the remark vanish;
            // one left standing would make the next card look refused at once.
            tap(card);
            live(3.1);
        }
    }
    void playMatch()
    {
        ASSERT_TRUE(live(60, [&] { return table()->isPlaying; }));
        // Ends with a result, after 90 seconds without a question, or on a fatal failure, since an
        // ASSERT inside act() leaves only act() and not this loop.
        while (live(90, [&] { return !asked().isEmpty() || !result().isEmpty(); })
               && result().isEmpty() && !testing::Test::HasFatalFailure())
            act();
    }

    QSet<QString> m_seen;
};

TEST_F(PhomMatchTest, PlaysThreeMatchesAndLeaves)
{
    // A fixed seed, so that he gets to lay down within the three matches, as is expected at the
    // end.
    practice.random.seed(4);
    enterTable();
    for (int match = 1; match <= 3; ++match) {
        playMatch();
        live(0.9);
        picture(u"phom_end_%1"_s.arg(match));
        if (match < 3)
            live(4);
    }
    EXPECT_TRUE(m_seen.contains(u"Hạ phỏm"_s));
    live(0.3);
    clickIcon(u"back"_s);
    EXPECT_TRUE(waitFor([&] { return isInList(); }));
}

TEST_F(PhomMatchTest, ComesBackToHisCardsAndAllThatLies)
{
    const auto discarded = [this] {
        return qobject_cast<PhomTable *>(table())->discards[PhomTable::Spot::Own]->ids();
    };
    enterTable();
    ASSERT_TRUE(live(60, [&] { return asked() == u"Đánh"; }));
    act();
    // Somebody may have won before that; then the server discards for him in the next match.
    ASSERT_TRUE(live(150, [&] { return !asked().isEmpty() && !discarded().isEmpty(); }));
    const QList<int> before = hand();
    const QList<int> lay = discarded();
    comeBack();
    live(0.5);
    EXPECT_EQ(discarded(), lay);
    // If the hand has grown meanwhile, the new card can't be in before, and the comparison of
    // sizes lets it pass.
    for (const int id : hand())
        EXPECT_TRUE(before.contains(id) || hand().size() > before.size());
    picture(u"phom_came_back"_s);
    playMatch();
}

TEST_F(PhomMatchTest, WatchesAMatchAndPlaysTheNext)
{
    Peer lan(practice, u"lan"_s);
    GameTable &game = practice.tables.open(u"0"_s, 2);
    lan.enter(game);
    ASSERT_TRUE(live(20, [&] { return game.isPlaying(); }));
    live(6);
    join(game);
    live(2);
    EXPECT_FALSE(table()->seats()->own());
    EXPECT_TRUE(asked().isEmpty());
    picture(u"phom_watched"_s);
    ASSERT_TRUE(live(400, [&] { return !asked().isEmpty(); }));
    EXPECT_TRUE(table()->seats()->own());
}

// The server draws for him while he carries a card to another place.
TEST_F(PhomMatchTest, MoveOfTheServerEndsADrag)
{
    enterTable();
    ASSERT_TRUE(live(60, [&] { return asked() == u"Đánh"; }));
    live(1);
    const QList<int> before = hand();
    const int own = table()->seats()->own()->player().slotId;
    Hand *cards = part<Hand>("hand");
    cards->touch()->press(1, cards->cards()[2]->mapToScene({25, 120}));
    cards->touch()->move(1, cards->cards()[6]->mapToScene({25, 120}));
    frame();
    OutMessage news("MOVE");
    // The carried card goes from his hand (1) to his discards (4), by the numbers that the tests
    // below give names to.
    news.writeByteList({before[2]}).writeByte(own).writeByte(1);
    session().push(news.writeByte(own).writeByte(4).writeByte(0));
    EXPECT_TRUE(waitFor([&] { return hand().size() == before.size() - 1; }));
    EXPECT_FALSE(hand().contains(before[2]));
    EXPECT_FALSE(cards->touch()->isDragging());
}

struct PhomPushes : ScriptedTable {
    PhomPushes()
    {
        gameCode = u"0"_s;
        scene = u"Phom"_s;
        tellsOnlyOwnHand = true;
        // Two rows of neighbouring ids, 0 to 2 and 16 to 18, and three loose cards.
        hand = {0, 1, 2, 16, 17, 18, 30, 33, 50};
    }
};

TEST_F(PhomPushes, MovesTellWhatTheBoardLeavesOut)
{
    enum { Deck, InHand, Laid, Discards = 4 };
    open();
    startMatch();
    const auto *phom = qobject_cast<PhomTable *>(Scenes::instance().scene());
    const Seats *seats = phom->seats();
    for (const int slot : {0, 1, 3})
        EXPECT_EQ(seats->takenAt(slot)->cards(), 9);

    // Who begins had ten. All is told twice.
    const CardLine *discards = phom->discards[PhomTable::Spot::Left];
    // The second telling must change nothing: one card lies in the line, and ten less one leaves
    // nine.
    for (int times = 0; times < 2; ++times)
        move({3}, 1, InHand, 1, Discards);
    EXPECT_EQ(discards->ids(), QList{3});
    EXPECT_EQ(seats->takenAt(1)->cards(), 9);

    // The seat is emptied first, so the card is eaten from a player who is no longer there.
    sitDown(1, {});
    for (int times = 0; times < 2; ++times)
        move({3}, 1, Discards, mySlot, Laid);
    EXPECT_EQ(phom->laid[PhomTable::Spot::Own]->ids(), QList{3});
    EXPECT_EQ(discards->ids(), QList<int>());
    move({4}, 3, InHand, 3, Discards);
    EXPECT_EQ(seats->takenAt(3)->cards(), 8) << "only the first one to discard had ten";
    run(2);
    picture(u"phom_eaten_from_who_left"_s);
}

TEST_F(PhomPushes, WhatCanBeEatenIsMarkedAndHandsTellTheirPoints)
{
    enum { InHand = 1, Laid, Discards = 4 };
    turnState = u"eat"_s;
    open();
    startMatch();
    run(2);
    const auto *phom = qobject_cast<PhomTable *>(Scenes::instance().scene());
    move({3}, 1, InHand, 1, Discards);
    const Card *card = phom->discards[PhomTable::Spot::Left]->cards().value(0);
    // The card lies there already, but the mark has to wait for his own turn.
    EXPECT_FALSE(card->isMarked());
    setTurn(mySlot, 20);
    EXPECT_TRUE(card->isMarked());
    run(0.5);
    picture(u"phom_can_eat"_s);
    move({3}, 1, Discards, mySlot, Laid);
    EXPECT_FALSE(card->isMarked());

    show(0, {});
    // A card is worth its remainder by 13 plus one: 4 gives 5 and 20 gives 8, together 13.
    show(1, {4, 20});
    show(mySlot, hand.mid(3, 3));
    const QList<Seat *> seats = phom->seats()->all();
    EXPECT_EQ(seats[0]->worth(), u"0 điểm"_s);
    EXPECT_EQ(seats[1]->worth(), u"13 điểm"_s);
    run(0.5);
    picture(u"phom_points"_s);
}

TEST_F(PhomPushes, RemarkLeavesTheDiscardFree)
{
    turnState = u"remove"_s;
    open();
    startMatch();
    setTurn(mySlot, 20);
    run(0.5);
    const auto *phom = qobject_cast<PhomTable *>(Scenes::instance().scene());
    for (const int card : {0, 1})
        click(phom->property("hand").value<Hand *>()->cards()[card]->mapToScene({25, 120}));
    click(u"Đánh"_s);
    const QQuickItem *remark = label(u"Bạn không được chọn quá 2 quân bài"_s);
    ASSERT_TRUE(remark);
    const Button *discard = phom->buttons[PhomTable::Btn::Remove];
    // Both rectangles are compared in scene coordinates, since the two items may have different
    // parents.
    EXPECT_FALSE(discard->mapRectToScene(discard->boundingRect())
                     .intersects(remark->mapRectToScene(remark->boundingRect())));
    run(0.5);
    picture(u"phom_remark"_s);
}

TEST_F(PhomPushes, ChosenCardStaysChosenWhenTheServerOrdersHisHand)
{
    open();
    startMatch();
    run(2);
    const auto *cards = table()->property("hand").value<Hand *>();
    click(cards->cards()[4]->mapToScene({25, 120}));
    QList<int> ordered = hand;
    std::reverse(ordered.begin(), ordered.end());
    // The chosen card, hand[4], is 17. The new order has to be taken over without putting it down.
    push(OutMessage("SET_CARDS").writeShort(0).writeByte(-1).writeByteList(ordered));
    EXPECT_EQ(cards->ids(), ordered);
    EXPECT_EQ(cards->raised(), QList{hand[4]});
}

// The device may have slept through it, and his next turn be on.
TEST_F(PhomPushes, WhoForgetsToDrawGetsACardOnlyWhileItIsHisTurn)
{
    int draws = 0;
    practice.on("TAKE", [&](Session &, InMessage &) { ++draws; });
    turnState = u"take"_s;
    open();
    startMatch();
    // draws isn't reset between the rounds, so the sleeping one has to come first: 0 after it, 1
    // after the other.
    for (const bool sleeps : {true, false}) {
        // Another player's turn in between makes the next one a new turn for him.
        setTurn(0, 20);
        setTurn(mySlot, 10);
        run(5);
        if (sleeps)
            FrameClock::instance().sleepDevice(40);
        // Awake for 10.5 seconds in all, just beyond the 10 of his turn; the 40 asleep come on top
        // and must not lead to a draw.
        run(5.5);
        EXPECT_EQ(draws, !sleeps);
    }
}

TEST_F(PhomPushes, GreenButtonIsWhatIsLeftToDo)
{
    turnState = u"drop"_s;
    for (const Command command : {Command("DROP_AVAILABLE_BAND"), Command("DROP_BAND")}) {
        practice.on(command, [=](Session &session, InMessage &) {
            session.answer(Session::answerTo(command));
        });
    }
    open();
    startMatch();
    run(2);
    const auto *phom = qobject_cast<PhomTable *>(Scenes::instance().scene());
    const auto face = [=](PhomTable::Btn button) {
        return phom->buttons[button]->property("face").value<QJSValue>().toString();
    };
    // The face of the eat button serves as the sample of green.
    const QString green = face(PhomTable::Btn::Eat);
    const auto expectGreen = [&](PhomTable::Btn button) {
        for (const auto each : {PhomTable::Btn::Drop, PhomTable::Btn::DropChosen, PhomTable::Btn::Send})
            EXPECT_EQ(face(each) == green, each == button) << int(each);
    };
    const auto tap = [&](const QString &button) {
        run(0.5);
        click(button);
        EXPECT_TRUE(waitFor([=] { return !phom->property("moving").toBool(); }));
    };
    setTurn(mySlot, 20);
    practice.refuseNext("DROP_AVAILABLE_BAND", u"Máy chủ bận"_s);
    tap(u"Hạ phỏm"_s);
    expectGreen(PhomTable::Btn::Drop);
    run(0.5);
    click(phom->property("hand").value<Hand *>()->cards()[0]->mapToScene({25, 120}));
    tap(u"Hạ bài đã chọn"_s);
    // Laying down chosen cards doesn't finish the task, so Hạ phỏm is still what is left to do.
    expectGreen(PhomTable::Btn::Drop);
    tap(u"Hạ phỏm"_s);
    expectGreen(PhomTable::Btn::Send);
    // The same turn told again must not offer laying down anew; only another player's turn in
    // between, as below, starts afresh.
    setTurn(mySlot, 20); // told again
    expectGreen(PhomTable::Btn::Send);
    EXPECT_TRUE(label(u"Xong"_s));
    run(0.5);
    picture(u"phom_laid_down"_s);
    setTurn(0, 20);
    setTurn(mySlot, 20);
    expectGreen(PhomTable::Btn::Drop);
    EXPECT_TRUE(label(u"Hạ phỏm"_s));
    run(0.5);
    clickIcon(u"help"_s);
    run(0.5);
    picture(u"phom_rules"_s);
}

TEST_F(PhomPushes, OnlyWhoHasWonGoldGetsTheWinnersPlate)
{
    open();
    startMatch();
    // Each pair is the place and the gold: slot 0 comes second with nothing, slot 1 comes first
    // and wins 3000.
    endMatch({{0, {2, 0}}, {1, {1, 3000}}, {mySlot, {4, -3000}}});
    EXPECT_TRUE(waitFor(u"+0"_s));
    run(1);
    picture(u"phom_second_with_nothing"_s);
    const Seats *seats = table()->seats();
    EXPECT_EQ(seats->takenAt(0)->result(), u"NHÌ"_s);
    EXPECT_FALSE(seats->takenAt(0)->hasWon());
    EXPECT_TRUE(seats->takenAt(1)->hasWon());
}

// An egg or a wheel, for example.
TEST_F(PhomPushes, OwnBalanceWaitsForWhatIsPlayedBesideTheTable)
{
    open();
    const auto *phom = qobject_cast<PhomTable *>(Scenes::instance().scene());
    const auto balance = [=](int slot) { return phom->seats()->takenAt(slot)->player().chip; };
    // As long as this is held, his own new balance is kept back, while the other player's shows.
    HeldWin win;
    for (const int slot : {mySlot, 1})
        push(OutMessage("BALANCE_CHANGED").writeByte(slot).writeLong(7'000'000).writeLong(0));
    run(1);
    EXPECT_NE(balance(mySlot), 7'000'000);
    EXPECT_EQ(balance(1), 7'000'000);
    win.release();
    EXPECT_EQ(balance(mySlot), 7'000'000);
}

TEST_F(PhomPushes, BalancesTellNothingBeforeTheResults)
{
    open();
    auto *phom = qobject_cast<PhomTable *>(Scenes::instance().scene());
    const auto balance = [=] { return phom->seats()->takenAt(1)->player().chip; };
    qint64 before = balance();
    // In the first round the balance comes after the end and shows between 2.4 and 2.6 seconds
    // later. In the second it comes just before the end, and the start of the next match has to
    // bring it out.
    for (const bool isCutShort : {false, true}) {
        startMatch();
        OutMessage paid("BALANCE_CHANGED");
        paid.writeByte(1).writeLong(before + 3000).writeLong(0);
        if (isCutShort)
            session().push(paid); // just before the end
        endMatch({{1, {1, 3000}}, {mySlot, {4, -3000}}});
        if (!isCutShort)
            push(paid);
        run(2.4);
        EXPECT_EQ(balance(), before);
        if (isCutShort)
            startMatch();
        else
            run(0.2);
        // The expected balance is raised in the same step, which makes it the starting point of
        // the next round.
        EXPECT_EQ(balance(), before += 3000);
    }
}
