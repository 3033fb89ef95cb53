#pragma once

#include "slots/egypt/egypt_slot.h"

// The slot in the hall of a temple. The player comes in and goes out by the choice of his bet.
class EgyptTemple : public EgyptSlot {
    Q_OBJECT
    QML_ELEMENT
    // Lines that he has chosen and not saved yet.
    Q_PROPERTY(LineChoice *draft READ draft CONSTANT)

public:
    // Trial play has a bet of its own.
    static constexpr int TrialBet = 10'000;

    explicit EgyptTemple(QQuickItem *parent = nullptr);

    LineChoice *draft() { return &m_draft; }

    Q_INVOKABLE void playFor(int level) { chooseBet(level, false); }
    void tryOut() override { chooseBet(levels()->chosen(), true); }
    Q_INVOKABLE void editLines() { m_draft.setStates(lines()->states()); }
    Q_INVOKABLE void saveLines() { lines()->setStates(m_draft.states()); }

protected:
    Stake stake() const override;
    void betChosen() override;

private:
    LineChoice m_draft;
};
