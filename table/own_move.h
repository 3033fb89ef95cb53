#pragma once

#include "net/server_connection.h"

#include <optional>

// The player moves once at a time: his move is over with its answer, with the push that shows it or with
// the next turn or state. The server may also pass over it without a word, so that after a while he can
// move again.
class OwnMove {
public:
    Q_DISABLE_COPY_MOVE(OwnMove)

protected:
    explicit OwnMove(QObject *table) : m_table(table) {}
    virtual ~OwnMove();

    // False while the one before it may still be answered at once.
    bool sendMove(const OutMessage &move, const std::function<void()> &onAccepted = {});
    // What has come shows that the server took it.
    void moveShown();
    // The game has gone on, with it or without it.
    void endMove();
    // No other one can go out.
    bool isMoving() const { return m_move && !m_isOverdue; }
    bool awaits(Command move) const { return m_move == move; }
    // So many have gone out.
    int moves() const { return m_moves; }
    // While he is moving his buttons are dim.
    virtual void isMovingChanged() = 0;
    // That shows that the server took it, unless more has to follow.
    virtual void moveAnswered() { moveShown(); }
    // He can do again what his state allows.
    virtual void moveRefused() = 0;
    // It may still be taken.
    virtual void moveOverdue();

private:
    QObject *m_table;
    std::optional<Command> m_move; // that is not over
    std::function<void()> m_onAccepted;
    bool m_isOverdue = false;
    int m_moves = 0;
    RoutineHandle m_patience;
};
