#include "engine/second_tap.h"

#include "engine/game_window.h"

void takeSecondTap(const QQuickItem *changing)
{
    if (auto *window = qobject_cast<GameWindow *>(changing->window()))
        window->takeSecondTap();
}
