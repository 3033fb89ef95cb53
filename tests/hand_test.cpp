/*
 * Moves a simulated finger over a hand of cards and checks which cards are raised, where they lie
 * and in what order. The fixture puts a hand on a felt and deals five cards with the ids 5 to 9.
 * Tests either tap, or go through touch(), moveTo() and lift(), which share the position of the
 * finger. Places are compared after a short run of time, when the cards have stopped moving.
 */
#include "table/hand.h"
#include "tests/stage.h"

#include <QTest>

using namespace Qt::StringLiterals;

struct HandTest : StageTest {
    HandTest()
    {
        deal({5, 6, 7, 8, 9});
    }

    // Adds to the cards that are there, so a test can also call it while one is being carried. The
    // run at the end lets the movement finish before places are read.
    void deal(const QList<int> &ids)
    {
        QList<Card *> cards;
        for (const int id : ids)
            cards << felt->put(id, true, hand);
        hand->add(cards);
        hand->arrange();
        run(0.3);
    }
    Card *card(int id) const
    {
        // Null when no card on the stage has this id, so it must not be used for a card that has
        // been cleared away.
        return qobject_cast<Card *>(search([=](const QQuickItem *item) {
            const auto *card = qobject_cast<const Card *>(item);
            return card && card->id() == id;
        }));
    }
    // Where no other card covers it.
    QPointF corner(int id) const { return card(id)->mapToScene({30, 120}); }

    void press(QPointF at) { QTest::mousePress(&window, Qt::LeftButton, {}, at.toPoint()); frame(); }
    void moveTo(QPointF to)
    {
        constexpr int Steps = 12;
        for (int i = 1; i <= Steps; ++i) {
            // Each step takes an equal share of what is left: a twelfth in the first, a half in
            // the eleventh and all of it in the last. The finger so ends exactly at the target,
            // without summed rounding errors.
            finger += (to - finger) / (Steps + 1 - i);
            QTest::mouseMove(&window, finger.toPoint());
            frame();
        }
    }
    // The position is stored as well, because moveTo() starts from it and lift() releases there.
    void touch(QPointF at) { press(finger = at); }
    void lift()
    {
        QTest::mouseRelease(&window, Qt::LeftButton, {}, finger.toPoint());
        run(0.4);
    }

    // The order of these members matters: the hand is looked up in what this line creates, and the
    // constructor then deals onto both.
    Felt *felt = qobject_cast<Felt *>(create("import Table\n"
                                             "Felt { anchors.fill: parent; card: Card {}\n"
                                             "  Hand { objectName: 'hand'; anchors.centerIn: parent;"
                                             "    width: 1300; height: 380 } }"));
    Hand *hand = find<Hand>(u"hand"_s);
    QPointF finger;
};

TEST_F(HandTest, CardsLieSideBySideAndRiseAtATap)
{
    const QPointF first = card(5)->place();
    for (int i = 0; i < 5; ++i)
        EXPECT_EQ(card(5 + i)->place(), first + QPointF(90 * i, 0));

    click(corner(7));
    run(0.1);
    EXPECT_EQ(hand->raised(), QList{7});
    // Two cards further at 90 each gives 180, and a raised card stands 65 higher. In these places
    // y grows upwards, while on the screen it grows downwards.
    EXPECT_EQ(card(7)->place(), first + QPointF(180, 65));
    click(corner(9));
    click(corner(9)); // twice quickly is once
    click(corner(7));
    // The quick second tap on 9 has not lowered it again, and the second tap on 7, which came
    // later, has.
    EXPECT_EQ(hand->raised(), QList{9});
    hand->lowerAll();
    run(0.2);
    EXPECT_EQ(card(9)->place(), first + QPointF(360, 0));
}

// It has risen away from the finger, and the one beside it lies open there.
TEST_F(HandTest, CardThatIsTappedAtItsFootIsTappedThereAgain)
{
    const QPointF foot = card(7)->mapToScene({30, 200});
    click(foot);
    run(0.2);
    click(foot); // twice quickly is once
    EXPECT_EQ(hand->raised(), QList{7});
    run(0.5);
    click(foot);
    EXPECT_EQ(hand->raised(), QList<int>());
}

TEST_F(HandTest, CarriedCardChangesPlacesWithTheOneBelow)
{
    const QPointF sixth = card(6)->place();
    const QPointF ninth = card(9)->place();
    // It is raised before it is carried, so that the exchange shows whether its height goes with
    // it.
    click(corner(6));
    touch(corner(6));
    moveTo(corner(9));
    EXPECT_TRUE(card(9)->isMarked());
    picture(u"hand_carried"_s);
    lift();
    EXPECT_EQ(hand->ids(), (QList{5, 9, 7, 8, 6}));
    EXPECT_EQ(card(6)->place(), ninth + QPointF(0, 65)) << "it keeps its height";
    EXPECT_EQ(card(9)->place(), sixth);
    EXPECT_FALSE(card(9)->isMarked());
    EXPECT_EQ(hand->raised(), QList{6});
}

TEST_F(HandTest, CardThatIsDroppedBesideTheOthersComesBack)
{
    const QPointF home = card(7)->place();
    touch(corner(7));
    moveTo(corner(7) - QPointF(0, 300)); // pulled out of the row
    EXPECT_GT(card(7)->place().y(), home.y() + 200);
    lift();
    EXPECT_EQ(card(7)->place(), home);
    EXPECT_EQ(hand->raised(), QList<int>());
}

// There it lies over the edge of the card beside it.
TEST_F(HandTest, CardStaysInItsPlaceWhereTheFingerHasTakenIt)
{
    // A small movement of the finger must still count as a tap, whether cards change places or are
    // inserted between others.
    for (const bool inserts : {true, false}) {
        hand->lowerAll();
        run(0.2);
        hand->setProperty("inserts", inserts);
        touch(corner(7));
        run(0.3);
        moveTo(corner(7) + QPointF(20, 6)); // it has only wandered
        lift();
        EXPECT_EQ(hand->raised(), QList{7}) << inserts;
    }
    // Card 8 is carried as far as card 5 and then either let go by the game or brought back by the
    // finger. Neither may change the order or raise it. Card 7 is still raised from the last round
    // above.
    for (const bool isBrokenOff : {true, false}) {
        touch(corner(8));
        const QPointF taken = finger;
        moveTo(corner(5));
        if (isBrokenOff)
            hand->letGo();
        else
            moveTo(taken);
        lift();
        EXPECT_EQ(hand->raised(), QList{7});
        EXPECT_EQ(hand->ids(), (QList{5, 6, 7, 8, 9})) << isBrokenOff;
    }
}

// As when his time is over.
TEST_F(HandTest, TapThatIsBrokenOffChoosesNoCard)
{
    touch(corner(7));
    moveTo(corner(7) + QPointF(20, 6));
    hand->letGo();
    lift();
    EXPECT_EQ(hand->raised(), QList<int>());
}

TEST_F(HandTest, CarriedCardLiesOverOneThatJoins)
{
    touch(corner(6));
    moveTo(corner(6) - QPointF(0, 300));
    // The new card makes the whole hand arrange itself, which must not push the carried one below
    // the others. Once dropped, it goes back under its right-hand neighbour.
    deal({10});
    EXPECT_GT(card(6)->z(), card(10)->z());
    lift();
    EXPECT_EQ(hand->ids(), (QList{5, 6, 7, 8, 9, 10}));
    EXPECT_LT(card(6)->z(), card(7)->z());
}

TEST_F(HandTest, CardsLeaveWhileTheFingerIsBusy)
{
    // Another one than the carried one: it is still carried, and the rest closes up.
    touch(corner(6));
    moveTo(corner(6) - QPointF(0, 300));
    // The hand has no card 40, so only card 8 is returned.
    EXPECT_EQ(hand->take({8, 40}).size(), 1);
    moveTo(corner(9));
    lift();
    // Without 8 the row was 5, 6, 7, 9, and the carried 6 has changed places with 9.
    EXPECT_EQ(hand->ids(), (QList{5, 9, 7, 6}));

    // The carried one, and the one below it.
    touch(corner(7));
    moveTo(corner(7) - QPointF(0, 300));
    moveTo(corner(9));
    // value(0) gives null for an empty list, so a card that was not handed out fails the next line
    // instead of crashing.
    Card *carried = hand->take({7}).value(0);
    ASSERT_TRUE(carried);
    const QPointF left = carried->place();
    moveTo(corner(5));
    lift();
    EXPECT_EQ(carried->place(), left) << "it is no longer in this hand";
    EXPECT_EQ(hand->ids(), (QList{5, 9, 6}));
    EXPECT_FALSE(card(9)->isMarked());

    // And all of them.
    touch(corner(6));
    moveTo(corner(6) - QPointF(0, 300));
    // The carried card goes too, so lifting the finger afterwards must not touch it.
    felt->clear();
    lift();
    EXPECT_TRUE(hand->isEmpty());
}
