#pragma once

#include "engine/element.h"
#include "engine/routine.h"

#include <QQuickWindow>

class QQmlEngine;

// Covers the whole window, also beside the field: for backdrops and dimmers.
class WindowFill : public Element {
    Q_OBJECT
    QML_ELEMENT

public:
    using Element::Element;

protected:
    void itemChange(ItemChange change, const ItemChangeData &data) override;
    void becameVisible() override { cover(); }

private:
    void cover();
};

// The window of the game. Everything stands on a field of fixed size, which is fitted into the
// window and centred.
class GameWindow : public QQuickWindow {
    Q_OBJECT

public:
    static constexpr QSizeF Field{1706, 960};

    explicit GameWindow(QQmlEngine *engine);

    // Pixels of the window for a unit of the field.
    double fieldScale() const { return m_field.scale(); }

    // If there was a first one just now.
    void takeSecondTap();
    // For as long as a second one may come.
    void takeNoTaps() { m_shielded = startRoutine(this, shield()); }
    bool takesTaps() const { return !m_shield.isVisible(); }
    // Nor any where the last one was, for a little longer.
    void takeLateTap() { m_patched = startRoutine(this, patch()); }
    bool takesTapAt(QPointF point) const;

protected:
    bool event(QEvent *event) override;

private:
    void fitField();
    void fitThreshold();
    Routine shield();
    Routine patch();

    QQuickItem m_field;
    QQuickItem m_scenes;
    QQuickItem m_kept;
    WindowFill m_shield;
    RoutineSlot m_shielded;
    Element m_patch;
    RoutineSlot m_patched;
    double m_lastTap = -1;
    QPointF m_lastPoint;
};

// Of the screen, for a unit of the field.
double pixelsPerUnit(const QQuickWindow *window);

// Hangs over everything else in the window while it is open, wherever it was declared.
class Overlay : public WindowFill {
    Q_OBJECT
    QML_ELEMENT

public:
    explicit Overlay(QQuickItem *parent = nullptr);

    Q_INVOKABLE void open();
    Q_INVOKABLE void close() { hide(); }
};
