#include "engine/button.h"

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

void Button::click()
{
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
