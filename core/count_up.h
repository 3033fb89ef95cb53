#pragma once

#include "engine/label.h"
#include "engine/tween.h"

// Runs the amount on a text, up or down, from what it shows to exactly the given one. The text
// can grow meanwhile; it springs back at the end. Once a newer count-up of the same text begins,
// the older ones give way, also those that are still delayed; one of 0 seconds sets the amount.
Tween countUp(Label *text, qint64 amount, double seconds, double growth = 1);

// An amount on its way: exact at both ends.
qint64 amountBetween(qint64 from, qint64 to, double progress);
