#pragma once

#include "chess/chess_board.h"
#include "chess/match_story.h"

// Plays a recorded match on the board, forwards and backwards. Each key takes over from the one
// before it.
class ChessReplay : public QObject {
    Q_OBJECT
    QML_ANONYMOUS
    Q_PROPERTY(bool running READ isRunning NOTIFY changed)
    Q_PROPERTY(MatchStory story READ story NOTIFY changed)

public:
    using QObject::QObject;

    void load(ChessBoard *board, const MatchRecord &record, const QString &game);
    MatchStory story() const { return m_story; }

    // "play", "pause", "next", "pre", "first" or "last"
    Q_INVOKABLE void press(const QString &key);
    bool isRunning() const { return m_isRunning; }

Q_SIGNALS:
    void changed();
    // The last move has been played without the player's hand, or he asks for more.
    void ended();

private:
    enum class Way { Forward, Back };
    struct Move {
        Position::Step step;
        QList<Position::Change> changes;
    };
    void add(const Position::Step &step, const MatchRecord::Move &move);
    Routine run(Way way, double flight, double pause);
    bool step(Way way, double flight);
    void setRunning(bool running);

    ChessBoard *m_board = nullptr;
    MatchStory m_story;
    QList<Move> m_moves;
    bool m_isRunning = false;
    RoutineSlot m_running;
};
