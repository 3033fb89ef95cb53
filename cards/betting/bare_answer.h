#pragma once

#include "net/command.h"

#include <optional>

// "Accepted" reads like the same move of the player in slot 0, and may come late. It can't be his before he
// has had a turn; in his turn, what comes next tells.
class BareAnswer {
public:
    enum Meaning { Accepted, Moved, Unclear };

    // To a move of the player, who doesn't have slot 0.
    void await(Command move)
    {
        m_awaited = move;
        m_isFirstAsked = false;
    }
    Meaning read(Command move, bool isFirstInTurn)
    {
        if (m_awaited != move)
            return Moved;
        if (!m_isFirstAsked) {
            m_awaited.reset();
            return Accepted;
        }
        if (m_unclear || !isFirstInTurn)
            return Moved;
        m_unclear = move;
        return Unclear;
    }
    // Without another move of slot 0 it was his.
    std::optional<Command> unclear() const { return m_unclear; }

    void firstAsked() { m_isFirstAsked = true; }
    void firstMoved()
    {
        m_isFirstAsked = false;
        m_unclear.reset();
    }

private:
    std::optional<Command> m_awaited;
    bool m_isFirstAsked = false; // since that move
    std::optional<Command> m_unclear;
};
