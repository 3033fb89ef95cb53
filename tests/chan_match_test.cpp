#include "cards/chan/chan_table.h"
#include "practice/practice_server.h"
#include "tests/match_client.h"

using namespace Qt::StringLiterals;

struct ChanMatchTest : MatchClient {
    ChanMatchTest() : MatchClient(u"Chắn"_s) {}

    // The faces that lie in a line, from the first to the last.
    QStringList facesAt(const CardLine *line) const
    {
        QMap<double, QString> faces;
        for (const QQuickItem *item : table()->felt()->childItems()) {
            const auto *card = qobject_cast<const Card *>(item);
            if (!card || !card->isVisible())
                continue;
            const QPointF way = card->place() - card->placeOn(line);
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
    ASSERT_TRUE(live(400, isOver)) << (picture(u"chan_stuck"_s), "");
    live(1.5);
    picture(u"chan_result"_s);
    clickIcon(u"back"_s);
    EXPECT_TRUE(waitFor([&] { return isInList(); }));
}

TEST_F(ChanMatchTest, CardsGoFromDoorToDoorAndIntoPairs)
{
    enum { Stock, InHand, Pairs, Door };
    enterQuietTable();
    auto *chan = qobject_cast<ChanTable *>(table());
    const int own = slot(0);
    const int left = slot(3);
    deal({{4, 4, 13}});

    move({1, 35, -3}, -1, Stock, left, Door);
    move({1, 35, -3}, -1, Stock, left, Door); // told twice
    EXPECT_TRUE(shows(chan->doors.at(3), {u"1"_s, u"5"_s, u"back"_s}));
    move({}, left, Door, left, Pairs); // at his own door
    move({5}, left, Door, own, Pairs);
    move({4}, own, InHand, own, Pairs);
    move({7}, own, Door, left, Pairs); // there is none
    move({6}, -1, Stock, own, Door);
    EXPECT_TRUE(shows(chan->doors.at(0), {u"6"_s}));
    EXPECT_TRUE(shows(chan->doors.at(3), {u"1"_s}));
    EXPECT_TRUE(shows(chan->pairs.at(3), {u"back"_s}));
    EXPECT_TRUE(shows(chan->pairs.at(0), {u"5"_s})) << "the other one lies lower";
    EXPECT_EQ(chan->property("hand").value<Hand *>()->ids(), (QList{4, 13}));

    // He may put down what nobody has seen in his hand, or what never was there.
    move({9}, own, InHand, own, Door);
    move({4}, own, Stock, own, Door);
    move({8}, left, Pairs, left, Door);
    EXPECT_TRUE(shows(chan->doors.at(0), {u"6"_s, u"9"_s, u"4"_s}));
    EXPECT_TRUE(shows(chan->doors.at(3), {u"1"_s, u"8"_s}));
    EXPECT_EQ(chan->property("hand").value<Hand *>()->ids(), (QList{4, 13}));

    // The money says who has won.
    OutMessage over("GAMEOVER");
    over.writeByte(3);
    over.writeByte(own).writeByte(4).writeLong(500);
    over.writeByte(left).writeByte(1).writeLong(-500);
    session().push(over.writeByte(seat(1)->player().slotId).writeByte(1).writeLong(0).writeString({}));
    EXPECT_TRUE(waitFor([&] { return seat(0)->result() == u"THẮNG"; }));
    EXPECT_EQ(seat(3)->result(), u"THUA"_s);
    EXPECT_EQ(seat(1)->result(), u"HÒA"_s);
}
