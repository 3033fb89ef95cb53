#include "practice/slots/slot_games.h"

namespace Slots {

SlotGames::SlotGames(PracticeServer *server) : m_bonuses(server)
{
    for (const Table &table : tables())
        m_machines.push_back(std::make_unique<Machine>(server, table, m_bonuses, next));
}

}
