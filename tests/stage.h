#pragma once

#include "engine/game_window.h"

#include <QQmlEngine>

#include <gtest/gtest.h>

#include <ostream>

inline void PrintTo(const QString &text, std::ostream *out) { *out << '"' << text.toStdString() << '"'; }
inline void PrintTo(QPointF point, std::ostream *out) { *out << point.x() << ", " << point.y(); }

// The game's window off screen, on a clock that the test moves, with a hand that taps and drags.
class Stage {
public:
    Stage();

    // Makes an element from QML text, on the field.
    Element *create(const QByteArray &qml);

    // Steps frames of a sixtieth of a second and delivers what arrives meanwhile.
    void run(double seconds);
    void frame() { run(1.0 / 60); }

    void click(const QQuickItem *item) { click(centre(item)); }
    void click(QPointF windowPoint);
    void drag(const QQuickItem *item, QPointF by);
    void type(const QString &text);
    static QPointF centre(const QQuickItem *item);

    // Saves what a player would see to build/screens/.
    void picture(const QString &name);

    QQmlEngine engine;
    GameWindow window{&engine};
};

struct StageTest : testing::Test, Stage {};
