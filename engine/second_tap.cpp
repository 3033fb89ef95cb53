#include "engine/second_tap.h"

#include "engine/frame_clock.h"
#include "engine/game_window.h"

void takeSecondTap(const QQuickItem *changing)
{
    if (auto *window = qobject_cast<GameWindow *>(changing->window()))
        window->takeSecondTap();
}

void takeLateTap(const QQuickItem *opening)
{
    if (auto *window = qobject_cast<GameWindow *>(opening->window()))
        window->takeLateTap();
}

bool LastTap::isSecondOn(int thing)
{
    const double before = std::exchange(m_when, FrameClock::instance().unscaledTime());
    return std::exchange(m_thing, thing) == thing && m_when < before + SecondTapSeconds;
}
