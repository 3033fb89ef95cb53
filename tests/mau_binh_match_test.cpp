#include "cards/mau_binh/mau_binh_table.h"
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

// A table whose server tells the time first and then names only the player's own cards.
struct MauBinhDealTest : MauBinhMatchTest {
    MauBinhDealTest()
    {
        practice.on("SUBMIT", [this](Session &session, InMessage &) {
            ++submitted;
            session.answer(Session::answerTo("SUBMIT"));
        });
    }

    void begin()
    {
        enterQuietTable();
        setTurn(60);
        deal({rows[0], rows[1], rows[2]});
    }
    void setTurn(int seconds)
    {
        session().push(OutMessage("SET_TURN").writeByte(-1).writeShort(seconds).writeShort(0));
    }
    void show(int spot, const QList<int> &ids, const QString &special = {})
    {
        OutMessage news("SHOW_PLAYER_CARD");
        session().push(news.writeByte(slot(spot)).writeByteList(ids).writeAscii(special).writeShort(0));
    }
    QList<Card *> cardsAt(int spot) const
    {
        return qobject_cast<MauBinhTable *>(table())->hands.at(spot)->cards();
    }

    const MauBinh::Rows rows = MauBinh::arrange({0, 13, 26, 1, 14, 2, 15, 3, 16, 17, 5, 19, 33});
    const QList<int> others{4, 18, 31, 6, 20, 7, 21, 34, 8, 22, 35, 48, 10};
    int submitted = 0;
};

TEST_F(MauBinhDealTest, HandsHisRowsInBeforeTheTimeIsOver)
{
    begin();
    run(3);
    EXPECT_TRUE(isArranging());
    for (const int spot : {0, 1, 2, 3})
        EXPECT_EQ(cardsAt(spot).size(), 13) << spot;
    run(51);
    EXPECT_EQ(submitted, 0);
    EXPECT_TRUE(waitFor([&] { return submitted == 1 && !isArranging(); }));
    EXPECT_GT(seat(0)->secondsLeft(), 2);

    // The next match has as much time, though nobody has said so yet.
    session().push(OutMessage("GAMEOVER").writeByte(1).writeByte(slot(0)).writeByte(1).writeLong(0));
    run(6);
    deal({rows[0], rows[1], rows[2]});
    run(54);
    EXPECT_TRUE(waitFor([&] { return submitted == 2; }));
    EXPECT_GT(seat(0)->secondsLeft(), 2);
}

TEST_F(MauBinhDealTest, CardsThatWinInTheDealStayWhereTheyAre)
{
    begin();
    run(0.7);
    show(0, rows[0] + rows[1] + rows[2], u"SixPair"_s);
    show(1, others);
    run(0.6);
    QList<QPointF> places;
    for (const Card *card : cardsAt(0))
        places << card->place();
    run(0.1);
    picture(u"mau_binh_won_in_deal"_s);
    run(12);
    for (int i = 0; i < 13; ++i) {
        EXPECT_EQ(cardsAt(0)[i]->place(), places[i]);
        EXPECT_TRUE(cardsAt(1)[i]->source().endsWith(u"back.svg"_s)) << "only the winner's are open";
    }
    EXPECT_EQ(seat(0)->note(), u"LỤC PHÉ BÔN"_s);
    for (const int spot : {1, 2, 3})
        EXPECT_EQ(seat(spot)->note(), QString());
    EXPECT_TRUE(label(u"THẮNG TRẮNG"_s)) << "until the next match is announced";
    session().push(OutMessage("SET_TURN").writeByte(-2).writeShort(5).writeShort(0));
    EXPECT_TRUE(waitFor([&] { return !label(u"THẮNG TRẮNG"_s); }));
}

TEST_F(MauBinhDealTest, RowsOfSomebodyWhoLeftAreComparedToo)
{
    begin();
    run(3);
    leave(slot(3));
    setTurn(0);
    show(0, rows[0] + rows[1] + rows[2]);
    show(3, others);
    OutMessage news("DROP");
    news.writeByte(1).writeByte(2);
    for (const int spot : {0, 3}) {
        news.writeByte(slot(spot)).writeAscii({}).writeAscii({}).writeByte(0).writeByte(3);
        for (int row = 1; row <= 3; ++row)
            news.writeByte(row).writeString(u"Đôi"_s).writeByte(spot == 0 ? 1 : -1);
    }
    session().push(news);
    run(1.5);
    picture(u"mau_binh_first_row"_s);
    for (int i = 0; i < 13; ++i) {
        EXPECT_EQ(cardsAt(0)[i]->isCovered(), i >= 5) << i;
        EXPECT_EQ(cardsAt(3)[i]->isCovered(), i >= 5) << i;
    }
    run(8);
    EXPECT_EQ(seat(3)->note(), u"-3 Chi"_s);
    EXPECT_FALSE(cardsAt(3)[12]->isCovered());
    picture(u"mau_binh_all_rows"_s);
}
