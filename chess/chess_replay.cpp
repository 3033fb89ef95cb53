#include "chess/chess_replay.h"

using namespace Qt::StringLiterals;

void ChessReplay::load(ChessBoard *board, const QList<MatchRecord::Move> &moves)
{
    m_board = board;
    m_moves = moves;
    m_board->hidesTaken = false;
    m_board->lay(m_board->rules().start());
}

void ChessReplay::press(const QString &key)
{
    if (!m_board)
        return;
    m_running.stop();
    setRunning(false);
    const auto start = [this](Way way, double flight, double pause) {
        setRunning(true);
        m_running.start(this, run(way, flight, pause));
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
        co_await seconds(pause);
        sinceLast = pause;
    }
    setRunning(false);
    if (way == Way::Back)
        co_return;
    co_await seconds(PauseAtEnd - sinceLast);
    Q_EMIT ended();
}

bool ChessReplay::step(Way way, double flight)
{
    const Position &position = m_board->position();
    if (way == Way::Back) {
        const bool canStep = position.moves() > 0;
        m_board->takeBack(flight);
        return canStep;
    }
    if (position.moves() >= m_moves.size())
        return false;
    const MatchRecord::Move &move = m_moves[position.moves()];
    const auto step = m_board->rules().step(position, move.from, move.to);
    if (!step) {
        qWarning("The record of a match moves a piece that isn't there");
        return false;
    }
    QList<Position::Change> changes;
    for (const MatchRecord::Reveal &reveal : move.reveals) {
        const bool isMover = (step->piece > 0) == reveal.isRed;
        changes << Position::Change{isMover ? step->piece : step->victim, reveal.code};
    }
    const int promotion = step->piece > 0 ? move.promotion : -move.promotion;
    if (promotion)
        changes << Position::Change{step->piece, promotion};
    return m_board->play(move.from, move.to, changes, flight);
}

void ChessReplay::setRunning(bool running)
{
    m_isRunning = running;
    Q_EMIT changed();
}
