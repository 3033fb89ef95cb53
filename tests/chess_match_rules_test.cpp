#include "chess/rules.h"
#include "practice/chess/match.h"
#include "practice/chess/opponent.h"
#include "tests/chess_pieces.h"

#include <gtest/gtest.h>

using namespace Qt::StringLiterals;
using namespace Chess;

static int countPositions(const Board &board, int depth)
{
    const std::vector<Move> moves = board.legalMoves();
    if (depth == 1)
        return int(moves.size());
    int count = 0;
    for (const Move &move : moves)
        count += countPositions(board.after(move), depth - 1);
    return count;
}

TEST(ChessMatchRules, AsManyPositionsFollowTheStartAsAreKnown)
{
    EXPECT_EQ(countPositions(Board::start(Chess::Rules::Western), 3), 8'902);
    EXPECT_EQ(countPositions(Board::start(Chess::Rules::Western), 4), 197'281);
    EXPECT_EQ(countPositions(Board::start(Chess::Rules::Chinese), 3), 79'666);
}

static Board boardOf(Chess::Rules rules, const QString &pieces, Side turn)
{
    Board board(rules);
    for (const Position::Piece &piece : piecesOf(pieces))
        board.put(piece.square, piece.id, piece.code);
    board.turn = turn;
    board.castling = {};
    return board;
}

TEST(ChessMatchRules, AMatchEndsWhenNobodyCanGoOn)
{
    struct Case {
        const char *name;
        Chess::Rules rules;
        QString pieces; // black is at turn
        End end;
    };
    for (const Case &each : {
             Case{"two rooks", Chess::Rules::Chinese, u"-8@85 8@3 33@81 34@72"_s, End::Mate},
             Case{"kings in sight", Chess::Rules::Chinese, u"-8@84 8@4 33@72"_s, End::NoMoves},
             Case{"only guards", Chess::Rules::Chinese, u"-8@85 8@3 17@13 -25@67"_s, End::Draw},
             Case{"last row", Chess::Rules::Western, u"-8@62 -53@53 -54@54 -55@55 8@4 24@56"_s,
                  End::Mate},
             Case{"stalemate", Chess::Rules::Western, u"-8@56 8@4 16@41"_s, End::Draw},
             Case{"a lonely knight", Chess::Rules::Western, u"-8@60 8@4 40@1"_s, End::Draw},
             Case{"a pawn is left", Chess::Rules::Western, u"-8@60 8@4 48@8"_s, End::Open},
         }) {
        const Match match(boardOf(each.rules, each.pieces, Black));
        EXPECT_EQ(match.end(), each.end) << each.name;
        EXPECT_EQ(match.winner(), Red) << each.name;
    }
}

// Back and forth; true when all of it could be played.
static bool repeat(Match &match, const QList<Move> &moves, int times)
{
    for (int i = 0; i < times * moves.size(); ++i) {
        if (!match.obstacle(moves[i % moves.size()]).isEmpty())
            return false;
        match.play(moves[i % moves.size()]);
    }
    return true;
}

TEST(ChessMatchRules, ThePositionThatComesForTheThirdTimeIsADrawButNobodyMayCheckForever)
{
    Match quiet(boardOf(Chess::Rules::Chinese, u"8@4 33@0 -8@84 -57@54"_s, Red));
    EXPECT_TRUE(repeat(quiet, {{0, 1}, {84, 75}, {1, 0}, {75, 84}}, 2));
    EXPECT_EQ(quiet.end(), End::Draw);

    Match hunt(boardOf(Chess::Rules::Chinese, u"8@5 33@39 -8@85 -57@54"_s, Red));
    const QList<Move> checks{{39, 40}, {85, 84}, {40, 39}, {84, 85}};
    EXPECT_TRUE(repeat(hunt, checks, 2));
    EXPECT_EQ(hunt.end(), End::Open);
    EXPECT_FALSE(hunt.obstacle({39, 40}).isEmpty());
    EXPECT_EQ(hunt.obstacle({39, 38}), QString());
}

// What the clients would have of a position.
static Position positionOf(const Board &board, const Move &last, const Board &before)
{
    QList<Position::Piece> pieces;
    for (int square = 0; square < board.squares(); ++square) {
        const Man &man = board.men[square];
        if (!man.id)
            continue;
        // Kings and rooks that stand where they began, but have no right to castle any more, moved.
        static constexpr int corners[] = {0, 7, 56, 63};
        bool hasMoved = true;
        for (int i = 0; i < 4; ++i) {
            if (board.castling[i] && (square == corners[i] || square == (i < 2 ? 4 : 60)))
                hasMoved = false;
        }
        pieces << Position::Piece{man.id, man.code, square, !man.isCovered, hasMoved};
    }
    const bool hasLast = before.men[last.from].id;
    return Position(pieces, hasLast ? last.from : -1, hasLast ? last.to : -1);
}

TEST(ChessMatchRules, ClientsLightTheSquaresThatTheWaysOfThePiecesAllowAndSeeEachCheck)
{
    const std::pair<Chess::Rules, QString> games[] = {{Chess::Rules::Chinese, u"xiangqi"_s},
                                                      {Chess::Rules::Hidden, u"mystery_xiangqi"_s},
                                                      {Chess::Rules::Western, u"chess"_s}};
    QRandomGenerator random(7);
    for (const auto &[server, game] : games) {
        const ::Rules &client = *::Rules::of(game);
        int positions = 0;
        int checks = 0;
        while (positions < 1000) {
            Match match(server, Handicap::None, random);
            Board before(server);
            Move last{0, 0};
            for (; match.end() == End::Open && positions < 1000; ++positions) {
                const Position position = positionOf(match.board(), last, before);
                QSet<std::pair<int, int>> allowed, lit;
                for (const Move &move : match.board().moves())
                    allowed << std::pair(move.from, move.to);
                for (const Position::Piece &piece : position.pieces()) {
                    if (piece.isRed() != (match.turn() == Red))
                        continue;
                    for (const int square : client.targets(position, piece))
                        lit << std::pair(piece.square, square);
                }
                ASSERT_EQ(lit, allowed) << game.toStdString() << " after " << match.count();
                const Position::Piece *king = position.find(match.turn() == Red ? 8 : -8);
                ASSERT_EQ(client.isThreatened(position, *king), match.isInCheck());
                checks += match.isInCheck();
                before = match.board();
                const std::vector<Move> moves = match.moves();
                last = moves[random.bounded(int(moves.size()))];
                match.play(last);
            }
        }
        EXPECT_GT(checks, 10);
    }
}

TEST(ChessMatchRules, AnOpponentTakesWhatIsFreeAndMatesButFallsForNoStalemate)
{
    const auto answer = [](Chess::Rules rules, const QString &pieces, Strength strength) {
        const Board board = boardOf(rules, pieces, Red);
        return choose(board, board.legalMoves(), strength, 3);
    };
    for (const Strength strength : {Strength::Beginner, Strength::Player, Strength::Master}) {
        EXPECT_EQ(answer(Chess::Rules::Western, u"8@4 24@0 -16@56 -8@39"_s, strength),
                  (Move{0, 56}));
        const QString rooks = u"8@3 33@0 34@72 -8@85"_s;
        const Board board = boardOf(Chess::Rules::Chinese, rooks, Red);
        EXPECT_FALSE(board.after(answer(Chess::Rules::Chinese, rooks, strength)).hasLegalMove());
    }
    const Move careful = answer(Chess::Rules::Western, u"8@4 16@33 -8@56"_s, Strength::Master);
    EXPECT_NE(careful, (Move{33, 41}));
}
