#pragma once

#include "slots/fish/balloons.h"
#include "slots/machine/line_slot.h"

// The bright sea, with its balloons.
class Fish : public LineSlot {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(Balloons *balloons MEMBER m_balloons)

public:
    explicit Fish(QQuickItem *parent = nullptr);

protected:
    void firstShown() override;
    bool mayClose() const override { return true; } // what he has won comes anyway
    void landed(const Stake &stake, const SpinResult &result) override;
    Routine playBonus(Stake stake, SpinResult result) override;

private:
    Balloons *m_balloons = nullptr;
    int m_playedBet = 0; // of the last spin
};
