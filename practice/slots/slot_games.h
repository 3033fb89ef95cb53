#pragma once

#include "practice/slots/machine.h"

#include <memory>

namespace Slots {

// All that the portal lets one spin.
class SlotGames {
public:
    explicit SlotGames(PracticeServer *server);

    // How the next spin ends, or its cells, for who wants to see it.
    Machine::Next next;

private:
    Bonuses m_bonuses;
    std::vector<std::unique_ptr<Machine>> m_machines;
};

}
