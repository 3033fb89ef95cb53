#pragma once

#include "core/strip.h"

class Label;

// The ticker of the lobby: its labels run to the left. Once the player is logged in, each one
// that comes round again bears another headline.
class LoopText : public Strip {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(double speed MEMBER m_speed) // units per second

public:
    explicit LoopText(QQuickItem *parent = nullptr) : Strip(100, parent) {}

    void onLoginSuccess(const QStringList &headlines) { m_headlines = headlines; }

protected:
    void becameVisible() override { runUntilHidden(run()); }
    void recycled(Element *item) override;

private:
    Routine run();
    void changeTextContent(Label *text) const;

    double m_speed = 90;
    QStringList m_headlines;
};
