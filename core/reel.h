#pragma once

#include "engine/picture.h"
#include "engine/tween.h"

#include <QQmlComponent>

// A column of pictures that runs down through its window, and comes to rest on those that it is
// told, however long a frame takes. Each picture has the height of a row.
class Reel : public Element {
    Q_OBJECT
    QML_NAMED_ELEMENT(ReelElement)
    Q_PROPERTY(QQmlComponent *cell MEMBER m_cell)
    Q_PROPERTY(int rows MEMBER m_rows)
    Q_PROPERTY(double speed MEMBER m_speed) // units per second
    Q_PROPERTY(double sag MEMBER m_sag)     // of a row, before it springs back from its end

public:
    using Element::Element;

    // Of which some pass while it runs.
    void setFaces(const QStringList &faces);
    // At once, the uppermost first.
    void lay(const QStringList &faces);
    void spin();
    void stopOn(const QStringList &faces);
    // If it runs, it stands still at once, as it was before.
    void rest();
    bool isSpinning() const { return m_isSpinning; }

    // From the top down, with one above the window at first and others below it at the end.
    const QList<Picture *> &cells() const { return m_cells; }

Q_SIGNALS:
    void stopped();

protected:
    void created() override;
    void step(double seconds) override;

private:
    double rowHeight() const { return height() / m_rows; }
    void arrange();
    void moveOn();
    void land();

    QQmlComponent *m_cell = nullptr;
    int m_rows = 1;
    double m_speed = 2500;
    double m_sag = 0.08;
    QQuickItem m_strip; // moves with all of them
    QList<Picture *> m_cells;
    QStringList m_before; // it ran
    QStringList m_coming; // the last one comes first
    bool m_isSpinning = false;
    bool m_isStopping = false;
    double m_offset = 0;
    Tween m_bounce;
};
