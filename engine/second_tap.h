#pragma once

// Who taps twice quickly means what stood there at first. So long new buttons take no tap.
constexpr double SecondTapSeconds = 0.4;
