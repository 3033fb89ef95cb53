#pragma once

#include "engine/element.h"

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

protected:
    bool event(QEvent *event) override;

private:
    void fitField();
    void fitThreshold();

    QQuickItem m_field;
    QQuickItem m_scenes;
    QQuickItem m_kept;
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
