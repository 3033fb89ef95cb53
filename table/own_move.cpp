#include "table/own_move.h"

bool OwnMove::sendMove(const OutMessage &move, const std::function<void()> &onAccepted)
{
    if (m_move)
        return false;
    m_move = move.command();
    m_onAccepted = onAccepted;
    const auto onFailed = [this](RequestEnd how) {
        m_move.reset();
        if (how == RequestEnd::Refused || how == RequestEnd::Unanswered)
            moveRefused();
    };
    server().send(move, m_table, [this](InMessage &) { moveShown(); }, onFailed, false);
    return true;
}

void OwnMove::moveShown()
{
    const auto onAccepted = std::exchange(m_onAccepted, {});
    const bool wasMoving = isMoving();
    endMove();
    if (wasMoving && onAccepted)
        onAccepted();
}

void OwnMove::endMove()
{
    if (m_move)
        server().settle(*std::exchange(m_move, {}), m_table);
}
