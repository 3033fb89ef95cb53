#pragma once

#include "slots/goblins/gold_rush.h"
#include "slots/machine/line_slot.h"

// The treasure of the goblins, with its gold rush.
class Goblins : public LineSlot {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(GoldRush *goldRush MEMBER m_goldRush)

public:
    explicit Goblins(QQuickItem *parent = nullptr);

protected:
    Routine playBonus(Stake stake, SpinResult result) override;

private:
    GoldRush *m_goldRush = nullptr;
};
