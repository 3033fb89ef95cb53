#pragma once

#include "engine/picture.h"
#include "engine/tween.h"

#include <QQmlComponent>

// A column of pictures that runs down through its window, and comes to rest on those that it is
// told. Each picture has the height of a row.
class Reel : public Element {
    Q_OBJECT
    QML_NAMED_ELEMENT(ReelElement)
    Q_PROPERTY(QQmlComponent *cell MEMBER m_cell)
    Q_PROPERTY(int rows MEMBER m_rows)
    Q_PROPERTY(double speed MEMBER m_speed) // units per second

public:
    using Element::Element;

    // The pictures that pass while it runs.
    void setFaces(const QStringList &faces) { m_faces = faces; }
    // At once, the uppermost first.
    void lay(const QStringList &faces);
    void spin();
    void stopOn(const QStringList &faces);
    bool isSpinning() const { return m_isSpinning; }

    // At rest, from the top down.
    const QList<Picture *> &cells() const { return m_cells; }

Q_SIGNALS:
    void stopped();

protected:
    void created() override;
    void step(double seconds) override;

private:
    double rowHeight() const { return height() / m_rows; }
    void place(double offset);
    void moveOn();
    void land();

    QQmlComponent *m_cell = nullptr;
    int m_rows = 1;
    double m_speed = 2500;
    QStringList m_faces;
    QList<Picture *> m_cells; // one more than the rows while it runs, above the window
    QStringList m_coming; // the last one comes first
    bool m_isSpinning = false;
    bool m_isStopping = false;
    double m_offset = 0;
    Tween m_bounce;
};
