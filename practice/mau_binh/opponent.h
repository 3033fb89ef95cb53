#pragma once

#include "practice/mau_binh/rules.h"

namespace MauBinh {

// The rows by which a hand wins most. Three straights or three flushes are always found.
Rows arrange(const Cards &hand);

} // namespace MauBinh
