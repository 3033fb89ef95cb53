#pragma once

#include "practice/chess/board.h"

#include <QHash>
#include <QList>
#include <QRandomGenerator>
#include <QString>

namespace Chess {

// How a match has ended, as the records of matches number it.
enum class End { Open = 0, Mate = 1, NoMoves = 3, Time = 4, Surrender = 5, Agreed = 6, Draw = 7 };

// Pieces that both sides can't move all match long.
enum class Handicap { None, FirstPawn, MiddlePawn, HorseAndPawn };

// One match: what may be played, what is turned over, and when it is over.
class Match {
public:
    // A covered man who shows who he is.
    struct Reveal {
        int id = 0; // 0: nobody
        int code = 0;
    };
    struct Step {
        Reveal mover;
        Reveal victim; // only for who has taken him
    };
    struct Taken {
        int id;
        int code;
        bool wasCovered;
    };

    explicit Match(Rules rules, Handicap handicap = Handicap::None,
                   QRandomGenerator &random = *QRandomGenerator::global());
    // From a position of one's own.
    explicit Match(const Board &board);

    const Board &board() const { return m_board; }
    Side turn() const { return m_board.turn; }
    const QList<Taken> &taken() const { return m_taken; }
    int count() const { return int(m_inCheck.size()) - 1; } // of moves
    const Move &last() const { return m_last; }
    bool isInCheck() const { return m_inCheck.last(); }

    // Why this move can't be played; empty when it can.
    QString obstacle(const Move &move) const;
    std::vector<Move> moves() const;
    Step play(const Move &move);
    void finish(End end, Side winner = Red);

    End end() const { return m_end; }
    bool isDraw() const { return m_end == End::Agreed || m_end == End::Draw; }
    Side winner() const { return m_winner; }

private:
    void tie(Handicap handicap);
    Reveal uncover(int id) const { return {id, m_codes.value(id, id)}; }
    bool checksForever(const Move &move) const;
    bool isHunt(const std::string &since) const;
    void findEnd();
    bool nobodyCanWin() const;

    Board m_board;
    QHash<int, int> m_codes; // who the covered men are
    QList<Taken> m_taken;
    Move m_last{-1, -1};
    QList<std::string> m_positions; // before the first move and after each one
    QList<bool> m_inCheck;          // the side at turn, in each of them
    int m_quietMoves = 0;           // since something happened that can't be taken back
    End m_end = End::Open;
    Side m_winner = Red;
};

} // namespace Chess
