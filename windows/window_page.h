#pragma once

#include "windows/floating_game.h"

// Something to read that lies over a game until it is closed. The game knows of it.
class WindowPage : public Element {
    Q_OBJECT
    QML_NAMED_ELEMENT(WindowPageElement)

public:
    using Element::Element;

protected:
    void becameVisible() override { tellGame(true); }
    void becameHidden() override { tellGame(false); }

private:
    void tellGame(bool isOpen)
    {
        for (QQuickItem *item = parentItem(); item; item = item->parentItem()) {
            if (auto *game = qobject_cast<FloatingGame *>(item)) {
                game->setCovered(isOpen);
                return;
            }
        }
    }
};
