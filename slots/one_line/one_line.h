#pragma once

#include "slots/machine/slot_machine.h"

// Sweets on three reels, and one line.
class OneLine : public SlotMachine {
    Q_OBJECT
    QML_ELEMENT

public:
    explicit OneLine(QQuickItem *parent = nullptr);

protected:
    void created() override;
    void opened() override;
    bool mayClose() const override { return !isPlaying() || !isAutoSpin(); }
    void closedByServer() override;
    Stake stake() const override;
    OutMessage spinMessage(const Stake &stake) const override;
    std::optional<SpinResult> readSpin(InMessage &answer) const override;

private:
    bool m_isLocked = false; // the server has closed the game, until another bet is chosen
};
