#pragma once

#include "engine/routine.h"

// Tells the player of maintenance or, without any, of a newer version of the game. Both can leave
// him no way on.
Routine checkVersion(QObject *lobby);
