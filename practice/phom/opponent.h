#pragma once

#include "practice/phom/match.h"

namespace Phom {

struct Choice {
    Match::Action action;
    Cards cards;
};
// What a simple but sensible player does when it is his turn.
Choice choose(const Match &match);

} // namespace Phom
