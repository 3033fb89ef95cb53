#include "practice/mau_binh/opponent.h"
#include "table/hand.h"
#include "tests/match_client.h"

#include <QTest>

using namespace Qt::StringLiterals;

struct MauBinhMatchTest : MatchClient {
    MauBinhMatchTest() : MatchClient(u"Mậu Binh"_s) {}

    Hand *hand() const { return part<Hand>("hand"); }
    Card *card(int id) const
    {
        for (Card *card : hand()->cards()) {
            if (card->id() == id)
                return card;
        }
        return nullptr;
    }
    void drag(int id, int onto)
    {
        const QPoint from = card(id)->mapToScene({30, 60}).toPoint();
        const QPoint to = card(onto)->mapToScene({30, 60}).toPoint();
        QTest::mousePress(&window, Qt::LeftButton, {}, from);
        for (int step = 1; step <= 6; ++step) {
            QTest::mouseMove(&window, from + (to - from) * step / 6);
            frame();
            draw();
        }
        QTest::mouseRelease(&window, Qt::LeftButton, {}, to);
        live(0.3);
    }
    // Row by row, each card into its place.
    void arrange()
    {
        live(0.5); // they lie still
        const MauBinh::Rows rows = MauBinh::arrange(hand()->ids());
        const QList<int> wanted = rows[0] + rows[1] + rows[2];
        for (int i = 0; i < wanted.size(); ++i) {
            if (hand()->ids()[i] != wanted[i])
                drag(wanted[i], hand()->ids()[i]);
        }
        EXPECT_EQ(hand()->ids(), wanted);
    }
    bool isArranging() const { return label(u"Xếp xong"_s); }
    // Some hands win as soon as they are dealt.
    void awaitHand()
    {
        do {
            ASSERT_TRUE(live(90, [&] { return isArranging(); }));
            live(2);
        } while (!isArranging());
    }
};

TEST_F(MauBinhMatchTest, ArrangesThreeHandsAndLeaves)
{
    enterTable();
    for (int match = 1; match <= 3; ++match) {
        ASSERT_TRUE(live(90, [&] { return isArranging() || !result().isEmpty(); }));
        live(2); // a special hand ends the match
        picture(u"mau_binh_dealt_%1"_s.arg(match));
        if (isArranging()) {
            arrange();
            picture(u"mau_binh_arranged_%1"_s.arg(match));
            click(u"Nộp bài"_s);
            ASSERT_TRUE(waitFor([&] { return !label(u"Nộp bài"_s); }));
        }
        if (match == 2) {
            for (int i = 0; i < 6; ++i) {
                live(2);
                picture(u"mau_binh_showdown_%1"_s.arg(i));
            }
        }
        ASSERT_TRUE(live(200, [&] { return !result().isEmpty(); }));
        live(0.9);
        picture(u"mau_binh_end_%1"_s.arg(match));
        if (match < 3)
            live(6);
    }
    clickIcon(u"back"_s);
    EXPECT_TRUE(waitFor([&] { return isInList(); }));
}

TEST_F(MauBinhMatchTest, RowsAreSentBeforeTheTimeIsOver)
{
    enterTable();
    awaitHand();
    arrange();
    const QList<int> rows = hand()->ids();
    comeBack(); // to the rows as they were dealt
    ASSERT_TRUE(waitFor([&] { return isArranging(); }));
    live(0.5);
    picture(u"mau_binh_came_back"_s);
    EXPECT_EQ(QSet<int>(rows.begin(), rows.end()).size(), 13);
    EXPECT_EQ(hand()->cards().size(), 13);
    arrange();
    EXPECT_TRUE(live(130, [&] { return !label(u"Nộp bài"_s); }));
    EXPECT_TRUE(live(30, [&] { return !result().isEmpty(); }));
}

TEST_F(MauBinhMatchTest, FoulRowsAreNamedAndStay)
{
    enterTable();
    awaitHand();
    arrange();
    // The back row for the weaker one before it.
    for (int card = 0; card < 5 && !label(u"Binh lủng"_s); ++card)
        drag(hand()->ids()[card], hand()->ids()[5 + card]);
    EXPECT_TRUE(label(u"Binh lủng"_s));
    click(u"Nộp bài"_s);
    EXPECT_TRUE(label(u"Bài lủng. Vui lòng xếp lại bài"_s));
    live(0.3);
    picture(u"mau_binh_foul"_s);
    EXPECT_TRUE(isArranging());
}
