#pragma once

#include "engine/painted.h"
#include "slots/machine/slot_cells.h"
#include "slots/machine/spin.h"

// Pay lines that are drawn over the cells, each in its own colour and from its badge on. The badges
// stand to the left and to the right of the cells.
class WinLines : public Painted {
    Q_OBJECT
    QML_NAMED_ELEMENT(WinLinesElement)
    Q_PROPERTY(SlotCells *cells MEMBER m_cells)
    // The lines that begin there, from the top down.
    Q_PROPERTY(QList<int> leftSide MEMBER m_left NOTIFY changed)
    Q_PROPERTY(QList<int> rightSide MEMBER m_right NOTIFY changed)

public:
    using Painted::Painted;

    void show(const QList<WinningLine> &lines);
    int shown() const { return int(m_tracks.size()); }
    // Beside those that have won.
    void addBeside(const WinningLine &line);
    void clearBeside();
    int shownBeside() const { return int(m_beside.size()); }

    Q_INVOKABLE static QColor colorOf(int line);

Q_SIGNALS:
    void changed();

protected:
    QImage paint(QSize pixels) const override;

private:
    struct Track {
        int line;
        QPolygonF points;
    };
    QPolygonF trackOf(const WinningLine &line) const;

    SlotCells *m_cells = nullptr;
    QList<int> m_left;
    QList<int> m_right;
    QList<Track> m_tracks;
    QList<Track> m_beside;
};
