#pragma once

#include "engine/tween.h"
#include "shell/shell.h"

// A service of the portal that fills the screen. It opens over any scene: whoever opens it makes way,
// and comes back when it has closed.
class ServicePanel : public Controller {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("Each service has one of its own")
    Q_PROPERTY(bool isOpen READ isOpen NOTIFY slides)

public:
    static constexpr auto InLayer = Shell::Layer::Panels;
    static constexpr double SlideSeconds = 0.35; // in, and from page to page
    static constexpr double ClosingSeconds = 0.3;

    explicit ServicePanel(QQuickItem *parent = nullptr);

    virtual void open();
    // Taps and answers that come from now on change nothing any more, here or below it.
    Q_INVOKABLE virtual void close();
    // One step out of it.
    Q_INVOKABLE virtual void back() { close(); }
    bool isOpen() const { return m_isOpen; }

Q_SIGNALS:
    void slides(bool in); // its parts come, or go
    void closed();

protected:
    // Asks for what it shows: each opening begins anew.
    virtual void opened() = 0;

private:
    bool m_isOpen = false;
    Tween m_fade;
};

// A part of a panel that slides to its home while the panel opens, and away while it closes.
class SlidingPart : public Element {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QPointF home MEMBER m_home)
    Q_PROPERTY(QPointF away MEMBER m_away)

public:
    using Element::Element;

protected:
    void created() override;

private:
    QPointF m_home;
    QPointF m_away;
};
