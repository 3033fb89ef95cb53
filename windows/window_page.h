#pragma once

#include "windows/floating_game.h"

// Something to read that lies over a game until it is closed. The game knows of it.
class WindowPage : public Element {
    Q_OBJECT
    QML_NAMED_ELEMENT(WindowPageElement)

public:
    using Element::Element;

protected:
    void becameVisible() override { FloatingGame::cover(this, true); }
    void becameHidden() override { FloatingGame::cover(this, false); }
};
