#pragma once

#include "net/server_connection.h"

#include <optional>

// The player moves once at a time: his move is over with its answer, with the push that shows it or with
// the next turn or state. The server may also pass over it without a word, so that after a while he can
// move again. What he taps when his time is over waits until it is known whether his turn still stands.
class OwnMove {
public:
    Q_DISABLE_COPY_MOVE(OwnMove)

protected:
    explicit OwnMove(QObject *table) : m_table(table) {}
    virtual ~OwnMove();

    // Not while the one before it may still be answered at once.
    void sendMove(const OutMessage &move, const std::function<void()> &onAccepted = {});
    // What has come shows that the server took it.
    void moveShown();
    // The game has gone on, with it or without it.
    void endMove();
    // It is known now that his turn had ended before his tap.
    void dropLateMove();
    bool isLate() const { return m_late.isRunning(); }
    // No other one can go out.
    bool isMoving() const { return isLate() || (m_move && !m_isOverdue); }
    bool awaits(Command move) const { return m_move == move; }
    // So many have gone out.
    int moves() const { return m_moves; }
    // So many seconds it waits first for news of the end of his turn.
    virtual double timeToNews(Command move) const = 0;
    virtual void moveSent(Command move) { Q_UNUSED(move) }
    virtual void lateMoveDropped() = 0;
    // While he is moving his buttons are dim.
    virtual void isMovingChanged() = 0;
    // That shows that the server took it, unless more has to follow.
    virtual void moveAnswered() { moveShown(); }
    // He can do again what his state allows.
    virtual void moveRefused() = 0;
    // It may still be taken.
    virtual void moveOverdue();

private:
    void goOut(const OutMessage &move, const std::function<void()> &onAccepted);

    QObject *m_table;
    RoutineSlot m_late;
    std::optional<Command> m_move; // that is not over
    std::function<void()> m_onAccepted;
    bool m_isOverdue = false;
    int m_moves = 0;
    RoutineSlot m_patience;
};
