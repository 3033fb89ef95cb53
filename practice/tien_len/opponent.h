#pragma once

#include "practice/tien_len/match.h"

namespace TienLen {

// What a simple but sensible player does when it is his turn; no cards: he passes.
Cards chooseCards(const Match &match);

} // namespace TienLen
