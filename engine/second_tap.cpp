#include "engine/second_tap.h"

#include "engine/game_window.h"

void takeSecondTap(const QQuickItem *vanishing)
{
    if (auto *window = qobject_cast<GameWindow *>(vanishing->window()))
        window->takeSecondTap();
}
