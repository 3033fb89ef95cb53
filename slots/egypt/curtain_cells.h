#pragma once

#include "slots/machine/slot_cells.h"

// Symbols behind a curtain: it comes down, and when it goes up all of them have changed.
class CurtainCells : public SlotCells {
    Q_OBJECT
    QML_NAMED_ELEMENT(CurtainCellsElement)
    Q_PROPERTY(Element *curtain MEMBER m_curtain)

public:
    using SlotCells::SlotCells;

    void turn() override;
    Routine stopOn(QList<int> symbols) override;
    void rest() override { moveCurtain(false, 0.25); }
    Picture *cell(int number) const override { return m_pictures[number]; }

    // Any symbols, while nothing has been played for.
    Q_INVOKABLE void shuffle();
    bool isClosed() const { return m_isClosed; }

protected:
    void created() override;

private:
    void show(const QList<int> &symbols);
    void moveCurtain(bool isClosed, double seconds);

    Element *m_curtain = nullptr;
    QList<Picture *> m_pictures;
    bool m_isClosed = false;
};
