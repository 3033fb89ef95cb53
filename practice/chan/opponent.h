#pragma once

#include "practice/chan/match.h"

namespace Chan {

// What a simple player takes the open card with, or -1; and what he puts down.
int choosePartner(const Match &match);
int chooseWorst(const Match &match);

} // namespace Chan
