#include "chess/board_data.h"
#include "chess/chess_table.h"
#include "core/global_state.h"
#include "practice/chess/game.h"
#include "tests/match_client.h"
#include "tests/table_player.h"

using namespace Qt::StringLiterals;

namespace {

// The second player at a table, who only does what he is told.
struct Guest : TablePlayer {
    using TablePlayer::TablePlayer;

    void readBoard(InMessage &message) override
    {
        while (!message.atEnd())
            message.readByte();
    }
    QString play(int from, int to)
    {
        return move(OutMessage("PLAY").writeByte(from).writeByte(to));
    }
};

// That a piece was covered when it was taken matters to all but its owner, who plays red here.
QStringList describe(const Position &position, const Rules &rules, bool isOwnRed, bool withTaken)
{
    QStringList pieces;
    for (const Position::Piece &piece : position.pieces()) {
        if (!withTaken && piece.isTaken())
            continue;
        const int kind = piece.isOpen ? int(rules.kindOf(piece.code)) : 0;
        pieces << u"%1=%2@%3%4"_s.arg(piece.id).arg(kind).arg(piece.square)
                      .arg(piece.wasCovered && !(piece.isRed() && isOwnRed) ? u"!"_s : u""_s);
    }
    pieces.sort();
    return pieces;
}

struct ChessTableTest : MatchClient {
    ChessTableTest() : MatchClient(QString()) { practice.random.seed(2); }

    // The way of the waiting room.
    void enter(GameTable &table, int mode = 1)
    {
        m_place = &table;
        GlobalState::mode = u"play"_s;
        GlobalState::gameCode = table.setup.zone[1];
        GlobalState::clientTargetMode = mode;
        GlobalState::chessPlacePath =
            (table.setup.zone + QStringList{QString::number(table.setup.id)}).join(u'.');
        const OutMessage request = OutMessage("ENTER_PLACE")
                                       .writeAscii(GlobalState::chessPlacePath)
                                       .writeString({})
                                       .writeByte(mode);
        server().send(request, &window, [this](InMessage &) { load(); });
        ASSERT_TRUE(waitFor([&] { return chess() && !position().pieces().isEmpty(); }));
        live(0.3);
    }
    void load()
    {
        const bool isWestern = GlobalState::gameCode == u"chess";
        Scenes::instance().load(isWestern ? u"TableChessVuaScene"_s : u"TableChessTuongScene"_s);
    }

    ChessTable *chess() const { return qobject_cast<ChessTable *>(table()); }
    const Position &position() const { return chess()->board()->position(); }
    Chess::Game &game() const { return static_cast<Chess::Game &>(*m_place->game); }
    const Rules &rules() const { return chess()->board()->rules(); }
    QStringList seen(bool withTaken = true) const
    {
        return describe(position(), rules(), chess()->seats()->own(), withTaken);
    }
    // What somebody would find who came to the table now.
    QStringList truth(int slot) const
    {
        OutMessage message("MOVE");
        game().writeBoard(message, slot);
        InMessage board(message.toBytes());
        return describe(readBoard(board, rules()), rules(), slot == 0, true);
    }

    QPointF at(int square) const
    {
        const ChessBoard *board = chess()->board();
        const Rules &rules = board->rules();
        const bool isTurned = board->owner() == ChessBoard::Side::Black;
        const int seen = isTurned ? rules.squares() - 1 - square : square;
        const double cell = board->width() / rules.columns;
        return board->mapToScene({(seen % rules.columns + 0.5) * cell,
                                  board->height() - (seen / rules.columns + 0.5) * cell});
    }
    void tapTwice(int from, int to)
    {
        click(at(from));
        click(at(to));
    }
    void carry(int from, int to)
    {
        Touch *touch = chess()->board()->touch();
        touch->press(1, at(from));
        touch->move(1, (at(from) + at(to)) / 2);
        touch->move(1, at(to));
        touch->release(1, at(to));
    }
    bool isOwnTurn() const
    {
        const Seat *own = chess()->seats()->own();
        return own && chess()->isPlaying && chess()->clocks()->running() == own->player().slotId;
    }
    // The first lit squares that the server accepts, by two taps or by a drag.
    void playAny(QRandomGenerator &random, bool drags)
    {
        const bool isRed = chess()->board()->owner() == ChessBoard::Side::Red;
        QList<std::pair<int, int>> moves;
        for (const Position::Piece &piece : position().pieces()) {
            if (!piece.isTaken() && piece.isRed() == isRed) {
                for (const int square : chess()->board()->rules().targets(position(), piece))
                    moves << std::pair(piece.square, square);
            }
        }
        std::shuffle(moves.begin(), moves.end(), random);
        const int before = position().moves();
        for (const auto &[from, to] : std::as_const(moves)) {
            if (drags)
                carry(from, to);
            else
                tapTwice(from, to);
            QString refusal;
            ASSERT_TRUE(waitFor([&] {
                refusal = chess()->remark()->property("text").toString();
                return position().moves() > before || !refusal.isEmpty();
            }));
            if (position().moves() > before)
                return;
            live(3.1);
            ASSERT_TRUE(chess()->isPlaying);
            if (!drags)
                click(at(from)); // it is still chosen
        }
        FAIL() << "no move is left";
    }

    GameTable *m_place = nullptr;
};

struct WholeChessTest : ChessTableTest, testing::WithParamInterface<const char *> {};

} // namespace

TEST_P(WholeChessTest, IsPlayedThroughALostConnectionAndWatchedAgain)
{
    const QString code = QString::fromLatin1(GetParam());
    GameTable &table = *practice.tables.inZone({u"Lobby"_s, code, u"1"_s})[1];
    enter(table); // its owner is an opponent
    QRandomGenerator random(5);
    for (int move = 0; move < 8; ++move) {
        ASSERT_TRUE(live(30, [&] { return isOwnTurn(); })) << move;
        ASSERT_NO_FATAL_FAILURE(playAny(random, move % 2));
        if (move == 4) {
            comeToLobby();
            enter(table);
            EXPECT_EQ(seen(), truth(0));
        }
    }
    ASSERT_TRUE(live(30, [&] { return isOwnTurn(); }));
    live(1);
    EXPECT_EQ(seen(), truth(0));
    const auto &pieces = position().pieces();
    const auto ways = [this](const Position::Piece &piece) {
        return piece.isRed() && !piece.isTaken() ? rules().targets(position(), piece).size() : -1;
    };
    const auto free = std::max_element(pieces.begin(), pieces.end(), [=](auto &one, auto &other) {
        return ways(one) < ways(other);
    });
    click(at(free->square));
    picture(u"chess_%1_match"_s.arg(code));

    const QStringList last = seen(false);
    const int moves = position().moves();
    click(u"Xin thua"_s);
    live(0.5);
    picture(u"chess_%1_surrender"_s.arg(code));
    click(u"Đồng ý"_s);
    ASSERT_TRUE(live(5, [&] { return result() == u"THUA"; }));
    live(2);
    picture(u"chess_%1_result"_s.arg(code));

    GlobalState::mode = u"replay"_s;
    GlobalState::returnScene = u"Lobby"_s;
    GlobalState::reviewGameCode = code;
    GlobalState::reviewMatchId = 1;
    load();
    ASSERT_TRUE(waitFor([&] { return chess() && chess()->card()->page() == u"story"; }));
    const QStringList first = seen();
    live(0.5);
    picture(u"chess_%1_story"_s.arg(code));
    clickIcon(u"close"_s);
    live(0.5);
    clickIcon(u"arrow_right"_s);
    clickIcon(u"arrow_right"_s); // while the first one is still on its way
    EXPECT_EQ(position().moves(), 2);
    clickIcon(u"last"_s);
    ASSERT_TRUE(live(60, [&] { return chess()->card()->page() == u"end"; }));
    EXPECT_GT(position().moves(), moves);
    EXPECT_EQ(seen(false), last);
    live(0.5);
    picture(u"chess_%1_end"_s.arg(code));
    clickIcon(u"close"_s);
    live(0.5);
    picture(u"chess_%1_replay"_s.arg(code));
    clickIcon(u"first"_s);
    ASSERT_TRUE(live(60, [&] { return position().moves() == 0; }));
    EXPECT_EQ(seen(), first);
    live(1);
    clickIcon(u"back"_s);
    EXPECT_TRUE(waitFor([] { return Scenes::instance().current() == u"Lobby"; }));
}

INSTANTIATE_TEST_SUITE_P(Games, WholeChessTest,
                         testing::Values("xiangqi", "mystery_xiangqi", "chess"),
                         [](const auto &game) { return game.param; });

TEST_F(ChessTableTest, TheOwnerStartsAndBothAgreeOnADraw)
{
    GameTable &table = practice.tables.open(u"xiangqi"_s, 1);
    enter(table);
    click(u"Mời bạn chơi"_s);
    live(0.5);
    picture(u"chess_invite"_s);
    clickIcon(u"close"_s);
    live(0.5);
    click(chess()->seats()->all()[1]); // the empty seat asks for the same
    live(0.5);
    clickIcon(u"close"_s);
    live(0.5);
    Guest lan(practice, u"lan"_s, table);
    ASSERT_TRUE(waitFor(u"Bắt đầu"_s));
    EXPECT_FALSE(label(u"Mời bạn chơi"_s));
    picture(u"chess_ready"_s);
    click(u"Bắt đầu"_s);
    ASSERT_TRUE(live(5, [&] { return isOwnTurn(); }));
    EXPECT_FALSE(label(u"Bắt đầu"_s));
    live(0.5);
    Touch *touch = chess()->board()->touch();
    touch->press(1, at(19));
    touch->move(1, at(82));
    touch->cancel(); // a call comes in
    live(0.5);
    EXPECT_EQ(position().moves(), 0);
    click(at(82)); // the cannon, which is still chosen, takes the horse
    ASSERT_TRUE(live(5, [&] { return position().moves() == 1; }));
    EXPECT_EQ(lan.play(81, 82), QString());
    ASSERT_TRUE(live(5, [&] { return position().moves() == 2; }));
    session().push(OutMessage("HIGHLIGHT").writeByte(4));
    live(0.8);
    picture(u"chess_check"_s);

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
    EXPECT_FALSE(label(u"Bắt đầu"_s)); // not yet
    ASSERT_TRUE(live(5, [&] { return label(u"Bắt đầu"_s); }));

    EXPECT_TRUE(label(u"Level 1"_s));
    click(chess()->seats()->all()[1]);
    ASSERT_TRUE(live(5, [&] { return label(u"0 thắng  1 hòa  0 thua"_s); }));
    live(0.5);
    picture(u"chess_player_info"_s);
}

TEST_F(ChessTableTest, ABlackPawnBecomesARookAndMates)
{
    GameTable &table = practice.tables.open(u"chess"_s, 1);
    Guest lan(practice, u"lan"_s, table);
    enter(table);
    Chess::Board board(Chess::Rules::Western);
    for (const auto &[square, id] :
         {std::pair(60, -8), {8, -48}, {6, 8}, {13, 53}, {14, 54}, {15, 55}})
        board.put(square, id);
    board.turn = Chess::Black;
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
    EXPECT_EQ(position().at(8)->id, -48);
    tapTwice(8, 0);
    live(0.5);
    click(search([](const QQuickItem *item) {
        return item->isVisible()
               && item->property("source").toString().endsWith(u"black_rook.svg");
    }));
    ASSERT_TRUE(live(5, [&] { return !position().at(8) && position().at(0)->code == -24; }));
    live(0.8);
    EXPECT_TRUE(label(u"Chiếu!"_s));
    picture(u"chess_mate"_s);
    GlobalState::returnScene.clear();
    ASSERT_TRUE(live(5, [&] { return !chess()->isPlaying; }));
    EXPECT_EQ(GlobalState::returnScene, QString());
    ASSERT_TRUE(live(5, [&] { return GlobalState::returnScene == u"ChessTable"; }));
    EXPECT_FALSE(table.seats()[1].account);
    EXPECT_GT(GlobalState::chipBalance, 500'000);
}

TEST_F(ChessTableTest, WhoWatchesSeesAllAndMovesNothing)
{
    GameTable &table = practice.tables.open(u"mystery_xiangqi"_s, 1);
    Guest lan(practice, u"lan"_s, table);
    Guest minh(practice, u"minh"_s, table);
    EXPECT_EQ(lan.move(OutMessage("START_MATCH")), QString());
    enter(table, 0);
    EXPECT_FALSE(chess()->seats()->own());
    tapTwice(27, 36);
    live(0.5);
    EXPECT_EQ(position().moves(), 0);
    EXPECT_EQ(lan.play(19, 82), QString());
    EXPECT_EQ(minh.play(81, 82), QString()); // both arrive together
    ASSERT_TRUE(live(5, [&] { return position().moves() == 2; }));
    live(1.5);
    EXPECT_EQ(seen(), truth(GameTable::Watcher));
    picture(u"chess_watched"_s);
    practice.on("SET_CLIENT_MODE", [](Session &session, InMessage &) {
        session.answer(Session::answerTo("SET_CLIENT_MODE"));
    });
    click(u"Ngồi vào bàn"_s);
    ASSERT_TRUE(waitFor(u"Đứng dậy"_s)) << "he has a seat after this match, and may still give it up";
    live(0.5);
    click(u"Đứng dậy"_s);
    EXPECT_TRUE(waitFor(u"Ngồi vào bàn"_s));
    clickIcon(u"back"_s);
    live(1);
    EXPECT_EQ(table.seats()[0].account->name, u"lan"_s);
}
