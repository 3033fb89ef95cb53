#pragma once

class QQuickItem;

// Who taps twice quickly means what stood there at first. So long new buttons take no tap.
constexpr double SecondTapSeconds = 0.4;

// What vanishes under a finger takes the second tap with it: so long nothing in its window can be tapped.
void takeSecondTap(const QQuickItem *vanishing);
