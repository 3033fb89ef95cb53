/*
 * Plays a recorded match on a ChessBoard. load goes through the record on a position of its own
 * and keeps a step with its changes for each move. The number of moves on the board then tells
 * which comes next, so there is no counter to keep in line with it. press ends what is running and
 * either steps once or starts run.
 */
#include "chess/chess_replay.h"

using namespace Qt::StringLiterals;

// Some records also tell of the rook that castles, which has come with its king.
void ChessReplay::load(ChessBoard *board, const MatchRecord &record, const QString &game)
{
    const Rules &rules = board->rules();
    m_board = board;
    m_board->hidesTaken = false;
    m_board->lay(rules.start());
    Position position = rules.start();
    for (const MatchRecord::Move &move : record.moves) {
        // Each step depends on the moves before it, so they are played along here. One that can't
        // be made is left out and the next is tried.
        if (const auto step = rules.step(position, move.from, move.to)) {
            add(*step, move);
            position.play(*step, m_moves.last().changes);
        } else {
            qWarning("The record of a match moves a piece that isn't there");
        }
    }
    m_story = tell(record, game, rules.isWestern());
    Q_EMIT changed();
}

void ChessReplay::add(const Position::Step &step, const MatchRecord::Move &move)
{
    const bool isRed = step.piece > 0;
    QList<Position::Change> changes;
    for (const MatchRecord::Reveal &reveal : move.reveals)
        changes << Position::Change{reveal.isRed == isRed ? step.piece : step.victim, reveal.code};
    // Black's codes are negative, so a promotion to 5 becomes -5 for Black.
    if (move.promotion)
        changes << Position::Change{step.piece, isRed ? move.promotion : -move.promotion};
    m_moves << Move{step, changes};
}

void ChessReplay::press(const QString &key)
{
    if (!m_board)
        return;
    m_running.stop();
    setRunning(false);
    const auto start = [this](Way way, double flight, double pause) {
        setRunning(true);
        m_running = startRoutine(this, run(way, flight, pause));
    };
    if (key == u"next")
        step(Way::Forward, 0.3);
    else if (key == u"pre")
        step(Way::Back, 0.3);
    else if (key == u"play")
        start(Way::Forward, 0.3, 1);
    else if (key == u"last")
        start(Way::Forward, 0.2, 0.5);
    else if (key == u"first")
        start(Way::Back, 0.2, 0.5);
}

Routine ChessReplay::run(Way way, double flight, double pause)
{
    constexpr double PauseAtEnd = 1.5;
    double sinceLast = 0;
    while (step(way, flight)) {
        // The pause counts from the start of the flight: 1 second with a flight of 0.3 leaves 0.7
        // of rest.
        co_await seconds(pause);
        sinceLast = pause;
    }
    setRunning(false);
    if (way == Way::Back)
        co_return;
    // The pause after the last step is already over, so 0.5 leaves 1 second to wait. Going back
    // never emits ended.
    co_await seconds(PauseAtEnd - sinceLast);
    Q_EMIT ended();
}

bool ChessReplay::step(Way way, double flight)
{
    const Position &position = m_board->position();
    if (way == Way::Back) {
        // Asked before takeBack, for position refers to the board's own and changes with it.
        const bool canStep = position.moves() > 0;
        m_board->takeBack(flight);
        return canStep;
    }
    if (position.moves() >= m_moves.size())
        return false;
    // With three moves on the board, index 3 is the fourth move.
    const auto &[step, changes] = m_moves[position.moves()];
    return m_board->play(step.from, step.to, changes, flight);
}

void ChessReplay::setRunning(bool running)
{
    m_isRunning = running;
    Q_EMIT changed();
}
