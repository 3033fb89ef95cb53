#pragma once

#include "engine/line.h"
#include "engine/tween.h"

#include <QQmlComponent>

// A highlight that goes out by itself.
class BriefHighlight : public Element {
    Q_OBJECT
    QML_ELEMENT

public:
    using Element::Element;

protected:
    void becameVisible() override;

private:
    RoutineSlot m_end;
};

// An effect that is over, and gone, five seconds after it first showed.
class DestroyAfterSeconds : public Element {
    Q_OBJECT
    QML_ELEMENT

public:
    using Element::Element;

protected:
    void firstShown() override;
};

// A decoration that turns while it is shown. Its clicks slide what it lies in up and down again.
class TurningOrnament : public Element {
    Q_OBJECT
    QML_ELEMENT

public:
    using Element::Element;

    Q_INVOKABLE void slidePanel();

protected:
    void becameVisible() override;
    void becameHidden() override { m_spin.stop(); }

private:
    Tween m_spin;
    Tween m_slide;
    int m_clickCount = 0;
};

// Draws lines of one look between other elements:
//
//     DrawLineEffect { id: winLines; line: Line { height: 12 } }
class DrawLineEffect : public Element {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QQmlComponent *line MEMBER m_line)

public:
    using Element::Element;

    // Without a colour it has that of its look.
    Line *drawLine(const Element *from, const Element *to, QColor color = {});

private:
    QQmlComponent *m_line = nullptr;
};
