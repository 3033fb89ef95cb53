/*
 * Plays Chắn on the screen and checks what the table shows. The first two tests follow a match run
 * by the practice server, from entering the table to being back in the list. The tests on
 * ChanPushes tell the table themselves what happened, through move(), show() and endMatch(), and
 * read faces and numbers off its lines. There open() and startMatch() come first, as the scene
 * that chan() casts and the dealt hand depend on them.
 */
#include "cards/chan/chan_table.h"
#include "practice/practice_server.h"
#include "tests/match_client.h"
#include "tests/scripted_table.h"

using namespace Qt::StringLiterals;

struct ChanMatchTest : MatchClient {
    ChanMatchTest() : MatchClient(u"Chắn"_s) {}
};

TEST_F(ChanMatchTest, WatchesAMatchToItsEndAndLeaves)
{
    enterTable();
    ASSERT_TRUE(live(30, [&] { return table()->isPlaying; }));
    live(1);
    picture(u"chan_deal"_s);
    live(4);
    const auto isOver = [&] { return !table()->seats()->own()->result().isEmpty(); };
    live(40, isOver);
    picture(u"chan_playing"_s);
    // googletest evaluates what is streamed only when the assertion fails, so the picture is taken
    // just then; the comma leaves an empty string to be printed.
    ASSERT_TRUE(live(400, isOver)) << (picture(u"chan_stuck"_s), "");
    live(1.5);
    picture(u"chan_result"_s);
    clickIcon(u"back"_s);
    EXPECT_TRUE(waitFor([&] { return isInList(); }));
}

// The server moves for everybody, also for who isn't there.
TEST_F(ChanMatchTest, LeadsBackToAMatchUnlessHeLeftItHimself)
{
    enterTable();
    ASSERT_TRUE(live(30, [&] { return table()->isDealtIn(); }));
    live(1);
    comeBack();
    EXPECT_TRUE(table()->isDealtIn());
    clickIcon(u"back"_s);
    ASSERT_TRUE(waitFor([&] { return isInList(); }));
    live(2);
    EXPECT_FALSE(label(u"Vào lại"_s));
    picture(u"chan_left_on_purpose"_s);
    enterTable(u"1 K"_s);
}

struct ChanPushes : ScriptedTable {
    ChanPushes()
    {
        gameCode = u"chan"_s;
        scene = u"Chan"_s;
        tellsOnlyOwnHand = true;
        hand = {4, 4, 13};
    }

    const ChanTable *chan() const { return qobject_cast<ChanTable *>(Scenes::instance().scene()); }
    // The faces that lie in a line, from the first to the last.
    QStringList facesAt(const CardLine *line) const
    {
        // The map sorts by place in the line, so values() keeps that order whatever order the
        // children have; two cards at one place would count as one.
        QMap<double, QString> faces;
        for (const QQuickItem *item : chan()->felt()->childItems()) {
            const auto *card = qobject_cast<const Card *>(item);
            if (!card || !card->isVisible())
                continue;
            const QPointF way = card->place() - card->placeOn(line);
            // A card two steps from the start of the line gets position 2. One at another height,
            // such as the lower card of a pair, is left out below.
            const double position = way.x() / line->property("step").toPointF().x();
            if (way.y() == 0 && position >= 0 && position < 4)
                faces[position] = card->source().section(u'/', -1).chopped(4);
        }
        return faces.values();
    }
    bool shows(const CardLine *line, const QStringList &faces)
    {
        return waitFor([&] { return facesAt(line) == faces; });
    }
};

TEST_F(ChanPushes, CardsGoFromDoorToDoorAndIntoPairs)
{
    enum { Stock, InHand, Pairs, Door };
    constexpr int Left = 1;
    const int own = mySlot;
    open();
    startMatch();
    const ChanTable *chan = this->chan();

    move({1, 35, -3}, -1, Stock, Left, Door);
    move({1, 35, -3}, -1, Stock, Left, Door); // told twice
    EXPECT_TRUE(shows(chan->doors.at(3), {u"1"_s, u"5"_s, u"back"_s}));
    // A move without numbers takes the last card of the door, here the back. The 5 that follows is
    // then found there, though it was told as 35.
    move({}, Left, Door, Left, Pairs); // at his own door
    move({5}, Left, Door, own, Pairs);
    move({4}, own, InHand, own, Pairs);
    move({7}, own, Door, Left, Pairs); // there is none
    move({6}, -1, Stock, own, Door);
    EXPECT_TRUE(shows(chan->doors.at(0), {u"6"_s}));
    EXPECT_TRUE(shows(chan->doors.at(3), {u"1"_s}));
    EXPECT_TRUE(shows(chan->pairs.at(3), {u"back"_s}));
    EXPECT_TRUE(shows(chan->pairs.at(0), {u"5"_s})) << "the other one lies lower";
    const auto *hand = chan->property("hand").value<Hand *>();
    EXPECT_EQ(hand->ids(), (QList{4, 13}));

    // He may put down what nobody has seen in his hand, or what never was there.
    move({9}, own, InHand, own, Door);
    move({4}, own, Stock, own, Door);
    move({8}, Left, Pairs, Left, Door);
    EXPECT_TRUE(shows(chan->doors.at(0), {u"6"_s, u"9"_s, u"4"_s}));
    EXPECT_TRUE(shows(chan->doors.at(3), {u"1"_s, u"8"_s}));
    EXPECT_EQ(hand->ids(), (QList{4, 13}));

    // Who has won is told after everybody's cards.
    show(Left, {1, 2});
    show(own, {4, 13});
    const auto *shown = chan->property("shown").value<CardLine *>();
    EXPECT_TRUE(shown->cards().isEmpty());
    // Slots 1 and 3 have the same first number and yet one loses and the other draws: the result
    // follows the sign of the money.
    endMatch({{own, {4, 500}}, {Left, {1, -500}}, {3, {1, 0}}});
    const QList<Seat *> seats = chan->seats()->all();
    EXPECT_EQ(seats[own]->result(), u"THẮNG"_s) << "the money says who has won";
    EXPECT_EQ(seats[Left]->result(), u"THUA"_s);
    EXPECT_EQ(seats[3]->result(), u"HÒA"_s);
    EXPECT_EQ(shown->ids(), (QList{5, 4, 4, 13}));

    // Equal cards, one after the other; the second is told twice.
    startMatch();
    // The new deal holds two 4s, so two moves empty the hand of them. The third is a repeat of the
    // second and, unlike the 9 above, must not add a card to the door.
    for (int times = 0; times < 3; ++times)
        move({4}, own, InHand, own, Door);
    EXPECT_EQ(hand->ids(), QList{13});
    EXPECT_EQ(chan->doors.at(0)->ids(), (QList{4, 4}));
}

TEST_F(ChanPushes, WinnerShowsTheCardThatCompletedHisHand)
{
    enum { Stock, InHand, Pairs, Door };
    constexpr int Left = 1;
    struct Case {
        QList<int> held;
        int drawnTo;
        QList<int> shown;
    };
    open();
    // Cards 4, 13 and 22 are of one number, being 9 apart. A 22 opened at a door joins the shown
    // hand; the older 7 never does, not even when the 22 goes into the pairs. The second case
    // tells four cards, one more than dealt, so its 22 is the drawn one. The last case tells
    // three, so its 22 was in the hand before and the drawn one is added.
    for (const auto &[held, drawnTo, shown] : {
             Case{{4, 4, 13}, Door, {4, 4, 13, 22}},
             Case{{4, 4, 13, 22}, Door, {4, 4, 13, 22}}, // told with his hand
             Case{{4, 4, 13}, Pairs, {4, 4, 13}},
             Case{{13, 5, 5}, Door, {13, 22, 5, 5}}, // each beside its like
             Case{{4, 13, 22}, Door, {4, 13, 22, 22}}, // an equal one before one of its number
         }) {
        startMatch();
        move({7}, -1, Stock, Left, Door);
        move({22}, -1, Stock, Left, drawnTo);
        show(mySlot, held);
        endMatch({{mySlot, {4, 500}}, {Left, {1, -500}}});
        EXPECT_EQ(chan()->property("shown").value<CardLine *>()->ids(), shown);
    }
}
