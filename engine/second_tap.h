#pragma once

class QQuickItem;

// Who taps twice quickly means what stood there at first. So long new buttons take no tap, nor does the one
// that was tapped.
constexpr double SecondTapSeconds = 0.4;

// What opens or vanishes under a finger takes the second tap with it: so long nothing in its window can be
// tapped. What does so by itself, while nobody taps, is in nobody's way.
void takeSecondTap(const QQuickItem *changing);

// Who taps again later, since nothing seemed to happen, still means what stood there. If a tap may stake Gold
// in what has opened, so long none counts in the place of his last one. All around he may tap, and once he has,
// there too.
constexpr double LateTapSeconds = 1.5;
void takeLateTap(const QQuickItem *opening);

// Where several things lie in one element, and another tap on the same one takes the first one back.
class LastTap {
public:
    // The second of two quick taps on it.
    bool isSecondOn(int thing);

private:
    int m_thing = -1;
    double m_when = -1;
};
