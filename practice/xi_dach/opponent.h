#pragma once

#include "practice/xi_dach/rules.h"

namespace XiDach {

// Whether a sensible player takes one more card.
bool wantsCard(const Cards &hand, int age);

} // namespace XiDach
