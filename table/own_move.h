#pragma once

#include "net/server_connection.h"

#include <optional>

// The player moves once at a time: his move is over with its answer, with the push that shows it or with
// the next turn or state, and until then no other is sent.
class OwnMove {
public:
    Q_DISABLE_COPY_MOVE(OwnMove)

protected:
    explicit OwnMove(QObject *table) : m_table(table) {}
    virtual ~OwnMove() = default;

    bool sendMove(const OutMessage &move, const std::function<void()> &onAccepted = {});
    // What has come shows that the server took it.
    void moveShown();
    // The game has gone on, with it or without it.
    void endMove();
    bool isMoving() const { return m_move.has_value(); }
    bool isMoving(Command move) const { return m_move == move; }
    // He can do again what his state allows.
    virtual void moveRefused() = 0;

private:
    QObject *m_table;
    std::optional<Command> m_move; // that is not over
    std::function<void()> m_onAccepted;
};
