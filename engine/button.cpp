#include "engine/button.h"

#include "engine/frame_clock.h"
#include "engine/last_taps.h"
#include "engine/touch.h"

Button::Button(QQuickItem *parent) : Element(parent)
{
    connect(touch(), &Touch::clicked, this, &Button::click);
}

void Button::setText(const QString &text)
{
    if (text == m_text)
        return;
    m_text = text;
    Q_EMIT textChanged();
}

bool Button::takesTaps() const
{
    return m_takesEveryTap || FrameClock::instance().unscaledTime() >= m_lastTap + SecondTapSeconds;
}

void Button::nod()
{
    constexpr QPointF Bowed(0, 50);
    m_nod.stop();
    setTilt(Bowed);
    m_nod = tiltTo(this, {}, 0.3);
}

void Button::click()
{
    const bool isSecondTap = !takesTaps();
    m_lastTap = FrameClock::instance().unscaledTime();
    if (isSecondTap)
        return;
    if (playSound)
        playSound(sound);
    const QPointer<Button> alive = this;
    const auto listeners = m_listeners;
    Q_EMIT clicked();
    for (const auto &listener : listeners) {
        if (alive)
            listener();
    }
}
