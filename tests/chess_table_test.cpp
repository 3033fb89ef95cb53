/*
 * Plays whole board games through the client against its practice server and checks that screen
 * and table agree. A test enters a GameTable as player or watcher, acts by clicks and touches, and
 * lets a ChessGuest answer for the other side or pushes messages straight to the client. What the
 * player sees comes from seen() and what the table holds from truth(). live() moves the clocks of
 * both sides, so waits for the other's moves go through it, and the short pauses let the screen
 * settle before the next click or picture.
 */
#include "lobby/tables/table_places.h"
#include "tests/chess_client.h"

#include <QTest>

using namespace Qt::StringLiterals;

namespace {

// The parameter is the code of the game, which also picks the zone, names the pictures and tells
// the replay which game to load.
struct WholeChessTest : ChessTableTest, testing::WithParamInterface<const char *> {};

} // namespace

TEST_P(WholeChessTest, IsPlayedThroughALostConnectionAndWatchedAgain)
{
    const QString code = QString::fromLatin1(GetParam());
    GameTable &table = *practice.tables.inZone({u"Lobby"_s, code, u"1"_s})[1];
    enter(table); // its owner is an opponent
    // A fixed seed gives the same sequence of random numbers on each run.
    QRandomGenerator random(5);
    for (int move = 0; move < 8; ++move) {
        ASSERT_TRUE(live(30, [&] { return isOwnTurn(); })) << move;
        // A fatal failure inside playAny() only leaves playAny(), so the macro is needed to end
        // the test here as well.
        ASSERT_NO_FATAL_FAILURE(playAny(random, move % 2));
        if (move == 4) {
            comeBack();
            EXPECT_TRUE(waitFor([&] { return seen() == truth(0); })); // the other may just be moving
        }
    }
    // Once it is his turn again the other side has nothing to move, so screen and table can be
    // compared directly, without waiting for them to meet.
    ASSERT_TRUE(live(30, [&] { return isOwnTurn(); }));
    live(1);
    EXPECT_EQ(seen(), truth(0));
    const auto &pieces = position().pieces();
    // Counts the squares a red piece can go to. Pieces that are black or taken get -1 and never
    // reach rules().targets().
    const auto ways = [this](const Position::Piece &piece) {
        return piece.isRed() && !piece.isTaken() ? rules().targets(position(), piece).size() : -1;
    };
    const auto free = std::max_element(pieces.begin(), pieces.end(), [=](auto &one, auto &other) {
        return ways(one) < ways(other);
    });
    click(at(free->square));
    picture(u"chess_%1_match"_s.arg(code));

    // Both are kept from before the surrender, because the end of the replay is measured against
    // them later.
    const QStringList last = seen(false);
    const int moves = position().moves();
    // "Xin hàng" is to surrender and "Đồng ý" to agree; the match is lost ("THUA") only after the
    // second click.
    click(u"Xin hàng"_s);
    live(0.5);
    picture(u"chess_%1_surrender"_s.arg(code));
    click(u"Đồng ý"_s);
    ASSERT_TRUE(live(5, [&] { return result() == u"THUA"; }));
    live(0.9);
    picture(u"chess_%1_lost"_s.arg(code));
    live(1.1);
    picture(u"chess_%1_result"_s.arg(code));

    // The replay scene is told through GlobalState what to show, so both values are set before it
    // loads.
    GlobalState::reviewGameCode = code;
    GlobalState::reviewMatchId = 1;
    Scenes::instance().load(u"ChessReplayScene"_s);
    ASSERT_TRUE(waitFor([&] { return chess() && chess()->card()->page() == u"story"; }));
    EXPECT_FALSE(search([](const QQuickItem *item) {
        return item->isVisible() && item->property("icon") == u"chat"_s;
    }));
    // The opening position, to be compared once the replay has been wound back to its start.
    const QStringList first = seen();
    const Seat *red = chess()->seats()->takenAt(0);
    const qint64 chip = red->player().chip;
    GlobalState::gameCode = code;
    // Both messages concern the player in the red seat: one brings a new balance for seat 0, the
    // other a chat line under his nickname. The replay must keep his chips as they were and show
    // no speech.
    session().push(OutMessage("BALANCE_CHANGED").writeByte(0).writeLong(5).writeLong(0));
    session().push(OutMessage("BROADCAST").writeAscii(red->player().nickName).writeString(u"Hay quá"_s)
                       .writeAscii({}).writeByte(2));
    live(0.5);
    EXPECT_EQ(red->player().chip, chip) << "that is news of the table he has come from";
    EXPECT_EQ(red->property("said").toString(), QString());
    picture(u"chess_%1_story"_s.arg(code));
    clickIcon(u"close"_s);
    live(0.5);
    clickIcon(u"arrow_right"_s);
    clickIcon(u"arrow_right"_s); // while the first one is still on its way
    // Checked without a pause: two taps must count as two moves, even though the first piece
    // hasn't arrived yet.
    EXPECT_EQ(position().moves(), 2);
    clickIcon(u"last"_s);
    ASSERT_TRUE(live(60, [&] { return chess()->card()->page() == u"end"; }));
    // Only the surrender lies between the two readings. The replay counts further than the moves
    // made at the table, yet the board at its end must look the same.
    EXPECT_GT(position().moves(), moves);
    EXPECT_EQ(seen(false), last);
    live(0.5);
    picture(u"chess_%1_end"_s.arg(code));
    clickIcon(u"close"_s);
    live(0.5);
    picture(u"chess_%1_replay"_s.arg(code));
    click(chess()->seats()->all()[0]); // himself
    ASSERT_TRUE(waitFor(u"Kinh nghiệm"_s));
    live(0.5);
    // "Tố cáo" reports a player, which his own card must not offer.
    EXPECT_FALSE(label(u"Tố cáo"_s));
    clickIcon(u"close"_s);
    live(0.5);
    clickIcon(u"first"_s);
    ASSERT_TRUE(live(60, [&] { return position().moves() == 0; }));
    EXPECT_EQ(seen(), first);
    live(1);
    clickIcon(u"back"_s);
    EXPECT_TRUE(waitFor([] { return Scenes::instance().current() == u"ReviewMatchScene"; }));
}

INSTANTIATE_TEST_SUITE_P(Games, WholeChessTest,
                         testing::Values("xiangqi", "mystery_xiangqi", "chess"),
                         [](const auto &game) { return game.param; });

TEST_F(ChessTableTest, TheOwnerStartsAndBothAgreeOnADraw)
{
    GameTable &table = practice.tables.open(u"xiangqi"_s, 1);
    enter(table);
    EXPECT_TRUE(label(u"Đang chờ người chơi khác…"_s));
    EXPECT_TRUE(waitFor(u"Cờ Tướng\n%1 Gold"_s.arg(table.setup.bet))) << "its room hasn't told it";
    picture(u"chess_alone"_s);
    click(u"Mời đối thủ"_s);
    live(0.5);
    picture(u"chess_invite"_s);
    clickIcon(u"close"_s);
    live(0.5);
    click(chess()->seats()->all()[1]); // the empty seat asks for the same
    live(0.5);
    clickIcon(u"close"_s);
    live(0.5);
    // With a second player seated, the owner's button changes from inviting ("Mời đối thủ") to
    // starting ("Bắt đầu").
    ChessGuest lan(practice, u"lan"_s, table);
    ASSERT_TRUE(waitFor(u"Bắt đầu"_s));
    EXPECT_FALSE(label(u"Mời đối thủ"_s));
    picture(u"chess_ready"_s);
    live(0.5);
    click(u"Bắt đầu"_s);
    ASSERT_TRUE(live(5, [&] { return isOwnTurn(); }));
    EXPECT_FALSE(label(u"Bắt đầu"_s));
    live(0.5);
    Touch *touch = chess()->board()->touch();
    // Squares count nine to a row, so 19 is row 2, column 1 and 82 is row 9, column 1: the cannon
    // takes along its own column.
    touch->press(1, at(19));
    touch->move(1, at(82));
    touch->cancel(); // a call comes in
    live(0.5);
    EXPECT_EQ(position().moves(), 0);
    click(at(82)); // the cannon, which is still chosen, takes the horse
    ASSERT_TRUE(live(5, [&] { return position().moves() == 1; }));
    touch->press(1, at(25)); // he already holds the piece for his next move
    touch->move(1, at(24));
    // The answer comes while his finger is down. The rook from 81 takes back on 82, and the piece
    // held since 25 must still be playable, landing on 22.
    EXPECT_EQ(lan.play(81, 82), QString());
    ASSERT_TRUE(live(5, [&] { return position().moves() == 2; }));
    live(0.5);
    touch->move(1, at(22));
    touch->release(1, at(22));
    ASSERT_TRUE(live(5, [&] { return position().moves() == 3; }));
    session().push(OutMessage("HIGHLIGHT").writeByte(4));
    live(0.8);
    picture(u"chess_check"_s);

    // This goes to the client alone, so his own offer doesn't complete an agreement. The match
    // must go on until lan really asks.
    session().push(OutMessage("ASK_DRAW")); // an offer that crosses his own
    click(u"Cầu hòa"_s);
    live(1);
    EXPECT_TRUE(server().isOpen());
    EXPECT_TRUE(chess()->isPlaying);
    EXPECT_EQ(lan.move(OutMessage("ASK_DRAW")), QString());
    ASSERT_TRUE(live(5, [&] { return result() == u"HÒA"; }));
    live(2);
    picture(u"chess_draw"_s);
    clickIcon(u"close"_s);
    live(2);
    // The button stays away for about four seconds after the result and must be back within the
    // next five.
    EXPECT_FALSE(label(u"Bắt đầu"_s)); // not yet
    ASSERT_TRUE(live(5, [&] { return label(u"Bắt đầu"_s); }));

    EXPECT_TRUE(label(u"Level 1"_s));
    // His card is there before the server tells of him, and then stands still.
    practice.answerLate("PLAYER_PROFILE", 1);
    live(0.5);
    click(chess()->seats()->all()[1]);
    run(0.5);
    click(u"Kết bạn"_s);
    picture(u"chess_player_info_awaited"_s);
    const QPointF button = centre(label(u"Tố cáo"_s));
    ASSERT_TRUE(waitFor(u"0 thắng  1 hòa  0 thua"_s));
    run(0.1);
    picture(u"chess_player_info"_s);
    EXPECT_EQ(centre(label(u"Tố cáo"_s)), button);
    // A reference to the server's own set, so the later checks see it as it then is.
    const QSet<qint64> &friends = practice.accounts.find(u"demo"_s)->friends;
    EXPECT_TRUE(friends.isEmpty()) << "the first tap came too early";
    click(u"Kết bạn"_s);
    ASSERT_TRUE(waitFor(u"Hủy Kết bạn"_s));
    EXPECT_EQ(friends.size(), 1);
    picture(u"chess_player_info_friend"_s);
    EXPECT_EQ(centre(label(u"Tố cáo"_s)), button);
    practice.refuseNext("FRIEND.DELETE", u"Vui lòng thử lại sau"_s);
    click(u"Hủy Kết bạn"_s);
    dismiss(u"Vui lòng thử lại sau"_s);
    int asked = 0;
    // Nothing is deleted, so the button keeps its label and can be tapped again. If a request
    // without an answer blocked it for good, the count would stop at 1.
    practice.on("FRIEND.DELETE", [&](Session &, InMessage &) { ++asked; }); // without a word
    for (int times = 0; times < 2; ++times) {
        click(u"Hủy Kết bạn"_s);
        live(3.2);
    }
    EXPECT_EQ(asked, 2);
}

// It comes down near the edge of a square, and rolls over it.
TEST_F(ChessTableTest, AFingerThatWandersTapsWhereItCameDown)
{
    ASSERT_NO_FATAL_FAILURE(sitWithLan(u"chess"_s));
    live(0.5);
    click(u"Bắt đầu"_s);
    ASSERT_TRUE(live(5, [&] { return isOwnTurn(); }));
    live(0.5);
    // With 0.32 of a row per step, a finger put down at 0.32 is still within its square, whose
    // edge is at 0.5, and one lifted at 0.64 is over the next.
    const QPointF up = (at(20) - at(12)) * 0.32; // 35 units
    // Sends real mouse events through the window. The steps are measured from where the finger
    // came down, not from each other, and there must be at least one.
    const auto roll = [&](QPointF from, const QList<QPointF> &way) {
        QTest::mousePress(&window, Qt::LeftButton, {}, from.toPoint());
        for (const QPointF step : way) {
            QTest::mouseMove(&window, (from + step).toPoint());
            frame();
        }
        QTest::mouseRelease(&window, Qt::LeftButton, {}, (from + way.last()).toPoint());
        live(0.5);
    };
    const auto lit = [this] { return chess()->board()->property("targets").toList().size(); };
    roll(at(12) + up, {up});
    EXPECT_EQ(lit(), 2);
    roll(at(12) + up, {up});
    EXPECT_EQ(lit(), 0) << "he has taken it back";
    roll(at(6) - up, {-up}); // off the board
    EXPECT_EQ(lit(), 2);
    // The finger goes out to 1.6 rows and returns to 0.64. The knight on 6 also has two targets,
    // so the count can't tell which piece is chosen; the move to 28 below does, as only the pawn
    // can reach it.
    roll(at(12) + up, {4 * up, up}); // he thinks again
    EXPECT_EQ(lit(), 2);
    EXPECT_TRUE(showsPiece(12));
    EXPECT_EQ(position().moves(), 0);
    roll(at(28) + up, {up});
    EXPECT_TRUE(live(5, [&] { return position().last().to == 28; }));
}

TEST_F(ChessTableTest, ABlackPawnBecomesARookAndMates)
{
    GameTable &table = practice.tables.open(u"chess"_s, 1);
    ChessGuest lan(practice, u"lan"_s, table);
    enter(table);
    Chess::Board board(Chess::Rules::Western);
    // White's king on 6 is shut in by his own pawns on 13, 14 and 15, so a rook arriving on 0
    // mates along the first row.
    for (const auto &[square, id] :
         {std::pair(60, -8), {8, -48}, {6, 8}, {13, 53}, {14, 54}, {15, 55}})
        board.put(square, id);
    board.turn = Chess::Black;
    // Has to be in place before START_MATCH, which deals the next position.
    game().nextStart = board;
    EXPECT_EQ(lan.move(OutMessage("START_MATCH")), QString());
    ASSERT_TRUE(live(5, [&] { return isOwnTurn(); }));
    live(0.5);
    clickIcon(u"back"_s); // after this match
    live(0.5);
    picture(u"chess_leave"_s);
    click(u"Đồng ý"_s);
    live(0.5);
    EXPECT_TRUE(chess()->leaving()->isRegistered());
    carry(8, 0);
    live(0.5);
    EXPECT_EQ(chess()->card()->page(), u"promotion"_s);
    picture(u"chess_promotion"_s);
    clickIcon(u"close"_s); // he thinks again
    live(0.5);
    // Closing the choice of pieces leaves the pawn where it was and still chosen, so one click on
    // 0 asks again.
    EXPECT_EQ(position().at(8)->id, -48);
    click(at(0)); // it is still chosen
    live(0.5);
    click(search([](const QQuickItem *item) {
        return item->isVisible()
               && item->property("source").toString().endsWith(u"black_rook.svg");
    }));
    ASSERT_TRUE(live(5, [&] { return !position().at(8) && position().at(0)->code == -24; }));
    live(0.8);
    EXPECT_TRUE(label(u"Bị chiếu!"_s));
    picture(u"chess_mate"_s);
    // Set to a known value so that the moment of leaving shows: it is still Lobby when play ends
    // and turns to Table only afterwards.
    TablePlaces::origin = Origin::Lobby;
    ASSERT_TRUE(live(5, [&] { return !chess()->isPlaying; }));
    EXPECT_EQ(TablePlaces::origin, Origin::Lobby);
    ASSERT_TRUE(live(5, [&] { return TablePlaces::origin == Origin::Table; }));
    EXPECT_FALSE(table.seats()[1].account);
    EXPECT_GT(GlobalState::chipBalance, 500'000);
}

TEST_F(ChessTableTest, WhoWatchesSeesAllAndMovesNothing)
{
    GameTable &table = practice.tables.open(u"mystery_xiangqi"_s, 1);
    ChessGuest lan(practice, u"lan"_s, table);
    ChessGuest minh(practice, u"minh"_s, table);
    EXPECT_EQ(lan.move(OutMessage("START_MATCH")), QString());
    enter(table, 0);
    EXPECT_FALSE(chess()->seats()->own());
    // One step forward for a soldier, which a player could make; from a watcher it must do
    // nothing.
    tapTwice(27, 36);
    live(0.5);
    EXPECT_EQ(position().moves(), 0);
    EXPECT_EQ(lan.play(19, 82), QString());
    EXPECT_EQ(minh.play(81, 82), QString()); // both arrive together
    ASSERT_TRUE(live(5, [&] { return position().moves() == 2; }));
    live(1.5);
    EXPECT_EQ(seen(), truth(GameTable::Watcher));
    picture(u"chess_watched"_s);
    // A bare answer in place of the server's own handling. It stays in force for the next request
    // too, so sitting down and standing up are both simply confirmed.
    practice.on("SET_CLIENT_MODE", [](Session &session, InMessage &) {
        session.answer(Session::answerTo("SET_CLIENT_MODE"));
    });
    click(u"Ngồi vào bàn"_s);
    EXPECT_TRUE(waitFor(u"Bạn đang chờ ghế trống"_s));
    ASSERT_TRUE(waitFor(u"Đứng dậy"_s)) << "he has a seat after this match, and may still give it up";
    live(0.5);
    click(u"Đứng dậy"_s);
    EXPECT_TRUE(waitFor(u"Ngồi vào bàn"_s));
    clickIcon(u"back"_s);
    live(1);
    EXPECT_EQ(table.seats()[0].account->name, u"lan"_s);
}

TEST_F(ChessTableTest, WhoStaysAtTheBoardReadsThereThatHeHasTooLittleGold)
{
    enter(practice.tables.open(u"xiangqi"_s, 1), 0);
    const QString refusal = u"Bạn không được vào chơi do không đủ Gold"_s;
    practice.refuseNext("SET_CLIENT_MODE", refusal);
    click(u"Ngồi vào bàn"_s);
    ASSERT_TRUE(waitFor(refusal));
    live(0.5);
    click(u"Đóng"_s);
    live(0.5);
    clickIcon(u"back"_s);
    ASSERT_TRUE(live(5, [this] { return !chess(); }));
    live(1);
    // "Nạp Gold" offers to buy Gold. The refusal was already closed at the table, so leaving must
    // not bring the offer up.
    EXPECT_FALSE(label(u"Nạp Gold"_s)) << "he has read it, and may have won since";
}
