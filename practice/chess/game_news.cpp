#include "practice/chess/game.h"
#include "practice/practice_server.h"

// What a board looks like to each of those who sit at it or watch.

namespace Chess {

void Game::tellMove(const Move &move, const Match::Step &step) const
{
    const bool isWestern = m_match.board().rules == Rules::Western;
    const Side mover = opposite(m_match.turn());
    m_table.pushToEach([&](int slot) {
        OutMessage news("MOVE");
        news.writeByte(move.from).writeByte(move.to);
        if (isWestern)
            return news;
        QList<Match::Reveal> reveals;
        if (step.mover.id)
            reveals << step.mover;
        if (step.victim.id && slot == mover) // the others never learn it
            reveals << step.victim;
        news.writeByte(int(reveals.size()));
        for (const Match::Reveal &reveal : std::as_const(reveals))
            news.writeByte(reveal.id).writeByte(reveal.code);
        return news;
    });
    if (move.promotion != Kind::None) {
        const Man &man = m_match.board().men[move.to];
        m_table.push(OutMessage("CHANGE_PIECE").writeByte(man.id).writeByte(man.code));
    }
}

int Game::level(const Account &player) const
{
    return m_server->chessRatings.level(m_table.setup.zone[1], player);
}

void Game::writeTurn(OutMessage &answer) const
{
    const Side side = m_match.turn();
    if (!m_table.isPlaying()) {
        answer.writeByte(GameTable::Watcher).writeShort(0).writeShort(0);
        return;
    }
    const int passed = int(m_server->timetable.now() - m_turnBegan);
    const int longest = m_options.turnSeconds;
    const int turnLeft = longest > 0 ? std::max(1, longest - passed) : longest;
    answer.writeByte(side).writeShort(turnLeft).writeShort(secondsLeft(side));
}

void Game::writeBoard(OutMessage &answer, int slot) const
{
    writeMen(answer, slot);
    if (m_match.board().rules != Rules::Western) {
        QList<int> marked; // whom he has taken covered; who watches sees all of them
        for (const Match::Taken &man : m_match.taken()) {
            if (man.wasCovered && (slot == GameTable::Watcher || (man.id > 0) != (slot == Red)))
                marked << man.id;
        }
        answer.writeByte(0).writeByte(int(marked.size()));
        for (const int id : std::as_const(marked))
            answer.writeByte(id);
    }
    answer.writeByte(m_match.last().from).writeByte(m_match.last().to);
}

void Game::writeMen(OutMessage &answer, int viewer) const
{
    const Board &board = m_match.board();
    const auto count = std::count_if(board.men.begin(), board.men.end(),
                                     [](const Man &man) { return man.id; });
    answer.writeByte(int(count + m_match.taken().size()));
    for (int square = 0; square < board.squares(); ++square) {
        const Man &man = board.men[square];
        if (man.id) {
            answer.writeByte(man.id).writeByte(man.code);
            answer.writeByte(square).writeByte(!man.isCovered);
        }
    }
    for (const Match::Taken &man : m_match.taken()) {
        const bool isOpen = !man.wasCovered || (viewer >= 0 && (man.id > 0) != (viewer == Red));
        answer.writeByte(man.id).writeByte(isOpen ? man.code : man.id).writeByte(-1);
        answer.writeByte(isOpen);
    }
}

} // namespace Chess
