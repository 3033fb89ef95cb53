#pragma once

#include "engine/toggle.h"
#include "slots/machine/slot_machine.h"

// The gifts of the new year on three reels of three rows, and twenty lines over them.
class ThreeByThree : public SlotMachine {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(Toggle *fast MEMBER m_fast)
    Q_PROPERTY(bool mayAutoSpin READ mayAutoSpin NOTIFY stakeChanged)
    Q_PROPERTY(QVariant pastSpins MEMBER m_pastSpins NOTIFY pastSpinsChanged)
    Q_PROPERTY(bool mayAskPastSpins MEMBER m_mayAskPastSpins NOTIFY pastSpinsChanged)

public:
    explicit ThreeByThree(QQuickItem *parent = nullptr);

    // They are shown when the server has told them, and can't be asked for again at once.
    Q_INVOKABLE void askPastSpins();

Q_SIGNALS:
    void pastSpinsChanged();
    void pastSpinsTold();

protected:
    void opened() override;
    void closedByServer() override;
    OutMessage spinMessage(const Stake &stake) const override;
    std::optional<SpinResult> readSpin(InMessage &answer) const override;
    double turningSeconds() const override;
    bool mayAutoSpin() const override { return !isClosedByServer() && SlotMachine::mayAutoSpin(); }

private:
    Toggle *m_fast = nullptr;
    QVariant m_pastSpins;
    bool m_mayAskPastSpins = true;
};
