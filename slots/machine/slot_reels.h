#pragma once

#include "core/reel.h"
#include "slots/machine/slot_cells.h"

// Cells on reels that turn side by side and stop one after the other. They are the reels that lie
// in it.
class SlotReels : public SlotCells {
    Q_OBJECT
    QML_NAMED_ELEMENT(SlotReelsElement)
    // Seconds before each reel is told to stop, and at last until all of them stand.
    Q_PROPERTY(QList<double> pauses MEMBER m_pauses)

public:
    using SlotCells::SlotCells;

    void turn() override;
    Routine stopOn(QList<int> symbols) override;
    void rest() override;
    Picture *cell(int number) const override;

protected:
    void created() override;

private:
    QList<Reel *> m_reels;
    QList<double> m_pauses{0.2, 0.4, 0.3, 0.3, 0.3, 0.5};
};
