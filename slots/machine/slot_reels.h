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
    // The player wants them faster. They become it with their next turn.
    Q_PROPERTY(bool hurried MEMBER m_isHurried)
    Q_PROPERTY(double haste MEMBER m_haste NOTIFY hasteChanged)

public:
    using SlotCells::SlotCells;

    void turn() override;
    Routine stopOn(QList<int> symbols) override;
    void rest() override;
    Picture *cell(int number) const override;

Q_SIGNALS:
    void hasteChanged();

protected:
    void created() override;

private:
    QList<Reel *> m_reels;
    bool m_isHurried = false;
    double m_haste = 1;
    QList<double> m_pauses{0.2, 0.4, 0.3, 0.3, 0.3, 0.5};
};
