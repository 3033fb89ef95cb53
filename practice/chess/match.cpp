#include "practice/chess/match.h"

#include <algorithm>

using namespace Qt::StringLiterals;

namespace Chess {

Match::Match(Rules rules, Handicap handicap, QRandomGenerator &random) : Match(Board::start(rules))
{
    for (const int sign : {1, -1}) {
        QList<int> ids;
        for (const Man &man : m_board.men) {
            if (man.isCovered && man.id * sign > 0)
                ids << man.id;
        }
        QList<int> codes = ids;
        std::shuffle(codes.begin(), codes.end(), random);
        for (qsizetype i = 0; i < ids.size(); ++i)
            m_codes[ids[i]] = codes[i];
    }
    tie(handicap);
}

Match::Match(const Board &board)
    : m_board(board), m_positions{board.key()}, m_inCheck{board.isInCheck(board.turn)}
{
    findEnd();
}

// Files are counted from each player's right.
void Match::tie(Handicap handicap)
{
    if (m_board.rules != Rules::Chinese)
        return;
    const auto tieBoth = [this](int row, int file) {
        m_board.men[row * 9 + 9 - file].isTied = true;
        m_board.men[(9 - row) * 9 + file - 1].isTied = true;
    };
    if (handicap == Handicap::FirstPawn)
        tieBoth(3, 1);
    if (handicap == Handicap::MiddlePawn || handicap == Handicap::HorseAndPawn)
        tieBoth(3, 5);
    if (handicap == Handicap::HorseAndPawn)
        tieBoth(0, 2);
}

QString Match::obstacle(const Move &move) const
{
    if (m_end != End::Open)
        return u"Ván cờ đã kết thúc"_s;
    const bool isOnBoard = std::clamp<int>(move.from, 0, m_board.squares() - 1) == move.from;
    if (isOnBoard && m_board.men[move.from].isTied)
        return u"Quân này bị liệt, không được đi"_s;
    const std::vector<Move> moves = m_board.moves();
    if (std::find(moves.begin(), moves.end(), move) == moves.end())
        return u"Nước đi không hợp lệ"_s;
    if (!m_board.isLegal(move))
        return m_board.rules == Rules::Western ? u"Vua của bạn sẽ bị chiếu"_s
                                               : u"Tướng của bạn sẽ bị chiếu"_s;
    return checksForever(move) ? u"Không được chiếu mãi, hãy đi nước khác"_s : QString();
}

std::vector<Move> Match::moves() const
{
    std::vector<Move> moves = m_board.legalMoves();
    std::erase_if(moves, [this](const Move &move) { return checksForever(move); });
    return moves;
}

// Who brings the same position about for the third time by nothing but checks has to do something
// else, unless the other one does the same.
bool Match::checksForever(const Move &move) const
{
    if (m_board.rules == Rules::Western || m_quietMoves < 4)
        return false;
    const Board next = m_board.after(move);
    const std::string key = next.key();
    return m_positions.count(key) >= 2 && next.isInCheck(next.turn) && isHunt(key);
}

// Whether the side at turn has done nothing but give check since that position, and alone.
bool Match::isHunt(const std::string &since) const
{
    const auto isAlwaysInCheck = [&](qsizetype last) {
        for (qsizetype i = last; i > m_positions.indexOf(since); i -= 2) {
            if (!m_inCheck[i])
                return false;
        }
        return true;
    };
    return isAlwaysInCheck(m_inCheck.size() - 2) && !isAlwaysInCheck(m_inCheck.size() - 1);
}

Match::Step Match::play(const Move &move)
{
    Step step;
    const Man mover = m_board.men[move.from];
    const int square = m_board.victim(move);
    const Man victim = square >= 0 ? m_board.men[square] : Man();
    m_board = m_board.after(move);
    if (mover.isCovered) {
        step.mover = uncover(mover.id);
        m_board.put(move.to, mover.id, step.mover.code);
    }
    if (victim.isCovered)
        step.victim = uncover(victim.id);
    if (victim.id)
        m_taken << Taken{victim.id, victim.isCovered ? step.victim.code : victim.code,
                         victim.isCovered};

    const bool isPawnOfWest = m_board.rules == Rules::Western && mover.kind == Kind::Pawn;
    m_quietMoves = victim.id || mover.isCovered || isPawnOfWest ? 0 : m_quietMoves + 1;
    m_last = move;
    m_positions << m_board.key();
    m_inCheck << m_board.isInCheck(m_board.turn);
    findEnd();
    return step;
}

void Match::finish(End end, Side winner)
{
    m_end = end;
    m_winner = winner;
}

void Match::findEnd()
{
    const int longestQuiet = m_board.rules == Rules::Western ? 100 : 120;
    if (moves().empty()) {
        const bool isStalemate = m_board.rules == Rules::Western && !isInCheck();
        finish(isStalemate   ? End::Draw
               : isInCheck() ? End::Mate
                             : End::NoMoves,
               opposite(turn()));
        return;
    }
    const std::string &position = m_positions.last();
    const bool isRepeated = m_positions.count(position) >= 3
                            && (m_board.rules == Rules::Western || !isHunt(position));
    if (isRepeated || m_quietMoves >= longestQuiet || nobodyCanWin())
        finish(End::Draw);
}

bool Match::nobodyCanWin() const
{
    int light = 0;
    for (const Man &man : m_board.men) {
        const bool isKing = man.kind == Kind::King;
        if (!man.id || isKing)
            continue;
        if (m_board.rules == Rules::Western) {
            if (man.kind != Kind::Bishop && man.kind != Kind::Horse)
                return false;
            ++light;
        } else if (man.isCovered || (man.kind != Kind::Advisor && man.kind != Kind::Elephant)
                   || m_board.rules == Rules::Hidden) {
            return false;
        }
    }
    return light < 2;
}

} // namespace Chess
