#pragma once

#include "engine/toggle.h"
#include "slots/machine/slot_machine.h"

// Friendly undead on three reels. Two more multiply what they have won.
class Zombie : public SlotMachine {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(Toggle *superSpeed MEMBER m_superSpeed)

public:
    explicit Zombie(QQuickItem *parent = nullptr);

protected:
    void created() override;
    void opened() override;
    OutMessage spinMessage(const Stake &stake) const override;
    std::optional<SpinResult> readSpin(InMessage &answer) const override;
    void answered(const Stake &stake, const SpinResult &result) override;
    double turningSeconds() const override;

private:
    Toggle *m_superSpeed = nullptr;
    SpinResult m_coming; // while the reels stop
    mutable int m_newestLine = 0; // each has another colour than the one before it, also in the last spin
};
