#include "cards/mau_binh/mau_binh_table.h"
#include "core/sound_manager.h"
#include "practice/mau_binh/opponent.h"
#include "table/hand.h"
#include "table/hand_rank.h"
#include "tests/match_client.h"
#include "tests/scripted_table.h"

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
    bool isArranging() const { return label(u"Thu nhỏ"_s); }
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
            click(u"Xếp xong"_s);
            ASSERT_TRUE(waitFor([&] { return !label(u"Xếp xong"_s); }));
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
    comeBack();
    ASSERT_TRUE(waitFor([&] { return isArranging(); }));
    live(0.5);
    picture(u"mau_binh_came_back"_s);
    EXPECT_EQ(hand()->ids(), rows) << "as he had arranged them";
    EXPECT_TRUE(live(130, [&] { return !label(u"Xếp xong"_s); }));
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
    click(u"Xếp xong"_s);
    EXPECT_TRUE(label(u"Bài lủng. Vui lòng xếp lại bài"_s));
    live(0.3);
    picture(u"mau_binh_foul"_s);
    EXPECT_TRUE(isArranging());
}

// A table whose server tells the time first and then names only the player's own cards.
struct MauBinhPushes : ScriptedTable {
    MauBinhPushes()
    {
        gameCode = u"maubinh"_s;
        scene = u"MauBinh"_s;
        practice.on("SUBMIT", [this](Session &session, InMessage &) {
            ++submitted;
            session.answer(Session::answerTo("SUBMIT"));
        });
    }
    void writeBoard(OutMessage &message) const override
    {
        message.writeByte(1).writeByte(mySlot).writeByte(3);
        for (int row = 0; row < 3; ++row)
            message.writeByte(row + 1).writeByte(-1).writeByteList(rows[row]);
    }

    void begin()
    {
        open();
        setTurn(-1, 60);
        startMatch();
    }
    void show(int slot, const QList<int> &ids, const QString &special = {})
    {
        OutMessage news("SHOW_PLAYER_CARD");
        push(news.writeByte(slot).writeByteList(ids).writeAscii(special).writeShort(0));
    }
    // One of his cards onto another.
    void exchange(int card, int other)
    {
        const QPointF from = cardsOf(2)[card]->mapToScene({20, 60});
        const QPointF to = cardsOf(2)[other]->mapToScene({20, 60});
        Touch *touch = hand()->touch();
        touch->press(1, from);
        touch->move(1, to);
        run(0.2);
        touch->release(1, to);
    }
    MauBinhTable *table() const { return qobject_cast<MauBinhTable *>(Scenes::instance().scene()); }
    Hand *hand() const { return table()->property("hand").value<Hand *>(); }
    Seat *seat(int slot) const { return table()->seats()->at(slot); }
    QList<Card *> cardsOf(int slot) const { return table()->hands.at(seat(slot)->spot())->cards(); }
    bool isArranging() const { return label(u"Thu nhỏ"_s); }

    // "minh" loses all rows to the player.
    void compare(bool isOver = false)
    {
        show(2, own);
        show(1, others);
        OutMessage news("DROP");
        news.writeByte(1).writeByte(2);
        for (const int slot : {1, 2}) {
            news.writeByte(slot).writeAscii({}).writeAscii({}).writeByte(0).writeByte(3);
            for (int row = 1; row <= 3; ++row)
                news.writeByte(row).writeString(u"Đôi"_s).writeByte(slot == 2 ? 1 : -1);
        }
        const auto end = [this] { endMatch({{1, {4, -1500}}, {2, {1, 1500}}}); };
        if (isOver)
            end();
        push(news);
        if (!isOver)
            end(); // before anybody has seen why
    }

    MauBinh::Rows rows = MauBinh::arrange({0, 13, 26, 1, 14, 2, 15, 3, 16, 17, 5, 19, 33});
    const QList<int> own = rows[0] + rows[1] + rows[2];
    const QList<int> others{20, 18, 4, 6, 31, 7, 21, 34, 8, 22, 35, 48, 10};
    int submitted = 0;
};

TEST_F(MauBinhPushes, RowsAreHandedInBeforeTheTimeIsOver)
{
    begin();
    run(3);
    EXPECT_TRUE(isArranging());
    for (const int slot : {0, 1, 2, 3})
        EXPECT_EQ(cardsOf(slot).size(), 13) << slot;
    run(51);
    EXPECT_EQ(submitted, 0);
    EXPECT_TRUE(waitFor([&] { return submitted == 1 && !isArranging(); }));
    EXPECT_GT(seat(2)->secondsLeft(), 2);

    // The next match has as much time, though nobody has said so yet.
    endMatch({{2, {1, 0}}});
    run(6);
    startMatch();
    for (const int slot : {0, 1, 3})
        sitDown(slot, {}); // their hands still count
    run(54);
    EXPECT_TRUE(waitFor([&] { return submitted == 2; }));
    EXPECT_GT(seat(2)->secondsLeft(), 2);
}

TEST_F(MauBinhPushes, TimeToldBetweenMatchesRunsFromTheDealOn)
{
    turnSeconds = 60;
    open();
    run(10);
    EXPECT_FALSE(seat(2)->isInTurn());
    startMatch();
    EXPECT_NEAR(seat(2)->secondsLeft(), 60, 1);
}

TEST_F(MauBinhPushes, TapSaysOnceInAMatchThatCardsAreDragged)
{
    const QString hint = u"Kéo lá này thả lên lá kia để đổi chỗ"_s;
    begin();
    for (int match = 1; match <= 2; ++match) {
        run(3);
        EXPECT_FALSE(label(hint));
        click(cardsOf(2)[0]->mapToScene({20, 60}));
        EXPECT_TRUE(label(hint)) << match;
        run(0.3);
        picture(u"mau_binh_tapped"_s);
        run(4);
        click(cardsOf(2)[1]->mapToScene({20, 60}));
        EXPECT_FALSE(label(hint));
        startMatch();
    }
    clickIcon(u"help"_s);
    run(0.5);
    picture(u"mau_binh_rules"_s);
}

TEST_F(MauBinhPushes, RefusedRowsAreHandedInOnceMoreBeforeTheTimeIsOver)
{
    begin();
    run(54);
    practice.on("SUBMIT", [this](Session &, InMessage &) { ++submitted; });
    click(u"Xếp xong"_s);
    run(1.5);
    EXPECT_EQ(submitted, 1);
    session().refuse("SUBMIT", u"Máy chủ bận"_s);
    run(1);
    EXPECT_EQ(submitted, 2);
}

TEST_F(MauBinhPushes, RowsOnTheirWayStayAsTheyAreUntilTheyAreRefused)
{
    practice.on("SUBMIT", [this](Session &, InMessage &) { ++submitted; });
    begin();
    run(3);
    click(u"Xếp xong"_s);
    run(0.5);
    EXPECT_EQ(submitted, 1);
    exchange(0, 10);
    EXPECT_EQ(hand()->ids(), own);
    session().refuse("SUBMIT", u"Máy chủ bận"_s);
    run(0.2);
    exchange(0, 10);
    EXPECT_EQ(hand()->ids()[10], own[0]);
}

TEST_F(MauBinhPushes, RowsStayAsArrangedWhenTheMatchIsToldAgain)
{
    isPlaying = true;
    turnSeconds = 60;
    open();
    run(1);
    exchange(0, 10);
    const QList<int> arranged = hand()->ids();
    EXPECT_NE(arranged, own);
    table()->getTableDataEx();
    run(1);
    EXPECT_EQ(hand()->ids(), arranged);
}

// The line takes longer than what is left when rows go out in time.
struct FarMauBinh : FarLine, MauBinhPushes {};
TEST_F(FarMauBinh, RowsArriveBeforeTheTimeIsOver)
{
    const auto now = [] { return FrameClock::instance().time(); };
    double arrived = 0;
    practice.on("SUBMIT", [&](Session &, InMessage &) { arrived = now(); });
    moveAway(3);
    awaitPings();
    open();
    const double end = now() + 60;
    session().push(OutMessage("SET_TURN").writeByte(-1).writeShort(60).writeShort(0));
    startMatch();
    run(end - now());
    EXPECT_NEAR(arrived, end - 5, 0.6);
}

TEST_F(FarMauBinh, LeavesTheComparisonBeforeTheServerDealsAgain)
{
    moveAway(1);
    awaitPings();
    begin();
    run(3);
    compare();
    session().push(OutMessage("SET_TURN").writeByte(-2).writeShort(5).writeShort(0));
    run(1.5);
    clickIcon(u"back"_s);
    run(0.2);
    EXPECT_EQ(seat(2)->result(), u"NHẤT"_s);
    run(3.1);
    EXPECT_EQ(leaves, 1);
}

TEST_F(MauBinhPushes, FoulRowsAreHandedInAsSoonAsTheyAreRight)
{
    std::swap(rows[0][0], rows[2][0]);
    ASSERT_FALSE(rankRows(rows[0] + rows[1] + rows[2]).isInOrder);
    begin();
    run(55.5);
    EXPECT_TRUE(label(u"Bài lủng. Vui lòng xếp lại bài"_s));
    EXPECT_TRUE(label(u"Binh lủng"_s)) << "he sees which rows are wrong";
    picture(u"mau_binh_foul_in_time"_s);
    EXPECT_EQ(submitted, 0);
    exchange(0, 10);
    EXPECT_EQ(submitted, 0);
    EXPECT_FALSE(label(u"Bài lủng. Vui lòng xếp lại bài"_s));
    EXPECT_TRUE(waitFor([&] { return submitted == 1 && !isArranging(); }));
    EXPECT_GT(seat(2)->secondsLeft(), 0);
}

// The time ends while he carries a card over another one.
TEST_F(MauBinhPushes, CarriedCardNeitherSpoilsGoodRowsNorIsTakenFromWhoPutsThemRight)
{
    QList<int> handedIn;
    practice.on("SUBMIT", [&](Session &session, InMessage &request) {
        handedIn.clear();
        for (int row = request.readByte(); row > 0; --row)
            handedIn << request.readByteList();
        session.answer(Session::answerTo("SUBMIT"));
    });
    open();
    for (const bool isFoul : {false, true}) {
        if (isFoul)
            std::swap(rows[0][0], rows[2][0]);
        setTurn(-1, 60);
        startMatch();
        run(54);
        const QPointF other = cardsOf(2)[10]->mapToScene({20, 60});
        Touch *touch = hand()->touch();
        touch->press(1, cardsOf(2)[0]->mapToScene({20, 60}));
        touch->move(1, other);
        run(1.5);
        EXPECT_EQ(bool(label(u"Bài lủng. Vui lòng xếp lại bài"_s)), isFoul);
        touch->release(1, other);
        EXPECT_TRUE(waitFor([&] { return handedIn == own && !isArranging(); })) << isFoul;
        EXPECT_EQ(hand()->ids(), own);
        handedIn.clear();
    }
}

TEST_F(MauBinhPushes, WhoComesBackInTheLastSecondsHandsInAtOnce)
{
    isPlaying = true;
    for (const int left : {60, 5, 4, 0}) { // at the end others are looking at the rows
        turnSeconds = left;
        open();
        run(0.2);
        EXPECT_EQ(isArranging(), left == 60) << left;
        EXPECT_EQ(submitted, left == 60 ? 0 : left == 5 ? 1 : 2) << left;
        EXPECT_EQ(cardsOf(2).size(), 13);
        EXPECT_EQ(seat(2)->secondsLeft(), std::max(0, left - 1)) << "the last of them has begun";
    }
    picture(u"mau_binh_came_back_late"_s);

    endMatch({{2, {1, 0}}});
    run(6);
    setTurn(-1, 60);
    startMatch();
    run(54);
    EXPECT_TRUE(waitFor([&] { return submitted == 3; })) << "in the next match he has a clock";
}

TEST_F(MauBinhPushes, CardsThatWinInTheDealStayWhereTheyAre)
{
    begin();
    run(0.7);
    show(2, own, u"SixPair"_s);
    show(1, others);
    run(0.6);
    QList<QPointF> places;
    for (const Card *card : cardsOf(2))
        places << card->place();
    run(0.1);
    picture(u"mau_binh_won_in_deal"_s);
    run(12);
    for (int i = 0; i < 13; ++i) {
        EXPECT_EQ(cardsOf(2)[i]->place(), places[i]);
        EXPECT_TRUE(cardsOf(1)[i]->source().endsWith(u"back.svg"_s)) << "only the winner's are open";
    }
    EXPECT_EQ(seat(2)->worth(), u"LỤC PHÉ BÔN"_s);
    for (const int slot : {0, 1, 3})
        EXPECT_EQ(seat(slot)->worth(), QString());
    EXPECT_TRUE(label(u"THẮNG TRẮNG"_s)) << "until the next match is announced";
    setTurn(-2, 5);
    EXPECT_FALSE(label(u"THẮNG TRẮNG"_s));
}

TEST_F(MauBinhPushes, RowsOfSomebodyWhoLeftAreComparedToo)
{
    begin();
    run(3);
    sitDown(1, {});
    setTurn(-1, 0);
    compare();
    EXPECT_EQ(seat(1)->worth(), QString());
    EXPECT_TRUE(seat(1)->isKept()) << "also between two notes";
    run(1.5);
    picture(u"mau_binh_first_row"_s);
    for (int i = 0; i < 13; ++i) {
        EXPECT_EQ(cardsOf(2)[i]->isCovered(), i >= 5) << i;
        EXPECT_EQ(cardsOf(1)[i]->isCovered(), i >= 5) << i;
    }
    EXPECT_EQ(cardsOf(1)[0]->id(), 4) << "the lowest first";
    const SoundChannel &sound = SoundManager::instance().effects;
    run(6);
    EXPECT_EQ(seat(1)->worth(), u"-3 Chi"_s);
    EXPECT_FALSE(cardsOf(1)[12]->isCovered());
    EXPECT_EQ(seat(2)->result(), QString());
    EXPECT_NE(sound.clip(), u"win"_s);
    run(1.5);
    EXPECT_EQ(seat(2)->result(), u"NHẤT"_s);
    EXPECT_EQ(sound.clip(), u"win"_s);
    picture(u"mau_binh_all_rows"_s);
}

TEST_F(MauBinhPushes, RowsThatAreToldAfterTheEndAreSeenBeforeTheResults)
{
    begin();
    run(3);
    compare(true);
    run(5);
    EXPECT_NE(seat(1)->worth(), QString());
    EXPECT_EQ(seat(1)->result(), QString());
    run(5);
    EXPECT_EQ(seat(1)->result(), u"BÉT"_s);
}

TEST_F(MauBinhPushes, ResultsAreReadBeforeTheNextMatchBegins)
{
    const auto areAllOpen = [this] {
        const QList<Card *> cards = cardsOf(1);
        return std::none_of(cards.begin(), cards.end(), [](const Card *card) {
            return card->isCovered() || card->source().endsWith(u"back.svg"_s);
        });
    };
    begin();
    run(3);
    compare();
    run(1.5);
    setTurn(-2, 5);
    run(1.8);
    picture(u"mau_binh_next_announced"_s);
    EXPECT_NE(seat(1)->worth(), QString());
    EXPECT_EQ(seat(1)->result(), QString());
    EXPECT_FALSE(areAllOpen());
    run(0.5);
    EXPECT_EQ(seat(1)->result(), u"BÉT"_s);
    EXPECT_TRUE(areAllOpen());
    compare(); // told once more
    run(0.5);
    picture(u"mau_binh_comparison_cut_short"_s);
    EXPECT_EQ(seat(1)->worth(), QString());
    EXPECT_TRUE(areAllOpen());
    startMatch();
    EXPECT_EQ(seat(1)->note(), u"Đang Xếp..."_s);
    EXPECT_FALSE(cardsOf(2)[0]->isCovered());
}

// The server counts down at once.
TEST_F(MauBinhPushes, WhoWantsToLeaveWhileRowsAreComparedIsNotDealtIn)
{
    for (const bool hasTapped : {true, false}) {
        leaves = 0;
        begin();
        run(3);
        compare();
        setTurn(-2, 5);
        run(1);
        if (hasTapped)
            clickIcon(u"back"_s);
        else
            table()->registerQuit(); // he has no Gold left
        EXPECT_TRUE(waitFor(u"+1500"_s)) << "the whole sum at once";
        picture(u"mau_binh_read_before_leaving"_s);
        run(1.5);
        EXPECT_EQ(leaves, 0) << "he still reads it";
        run(1);
        EXPECT_EQ(leaves, 1) << hasTapped;
        EXPECT_TRUE(waitFor(u"Đóng"_s)); // this server has no list to go back to
        click(u"Đóng"_s);
    }
}
