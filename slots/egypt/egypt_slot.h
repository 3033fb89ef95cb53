#pragma once

#include "slots/egypt/red_black.h"
#include "slots/machine/line_slot.h"

// The treasures of Egypt, with their red and black eggs. Two screens show the same game.
class EgyptSlot : public LineSlot {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("Each screen has one of its own")
    Q_PROPERTY(RedBlack *redBlack MEMBER m_redBlack)

public:
    static inline const QString Code = QStringLiteral("dezav_ivar");

    EgyptSlot(const SlotValues &values, QQuickItem *parent);

protected:
    Routine playBonus(Stake stake, SpinResult result) override;

private:
    RedBlack *m_redBlack = nullptr;
};
