/*
 * Builds a machine for each entry of allValues(), with shared bonuses and wish.
 */
#include "practice/slots/slot_games.h"

namespace Slots {

SlotGames::SlotGames(PracticeServer *server) : m_bonuses(server)
{
    for (const Values &values : allValues())
        m_machines.push_back(std::make_unique<Machine>(server, values, m_bonuses, next));
}

}
