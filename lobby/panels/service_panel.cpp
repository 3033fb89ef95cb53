/*
 * Fades a panel in and out and tells its parts when to move. The open flag flips before the
 * animation starts, so a second call of open() or close() returns at once. The slides signal sends
 * each SlidingPart home or away alongside the fade.
 */
#include "lobby/panels/service_panel.h"

#include "engine/scenes.h"

// A table that the player has entered isn't covered.
ServicePanel::ServicePanel(QQuickItem *parent) : Controller(parent)
{
    hide();
    connect(&Scenes::instance(), &Scenes::loaded, this, &ServicePanel::close);
}

void ServicePanel::open()
{
    if (std::exchange(m_isOpen, true))
        return;
    // A closing fade still under way would otherwise end in hide() and take the reopened panel
    // away.
    m_fade.stop();
    setOpacity(0);
    show();
    drawLast();
    m_fade = fadeTo(this, 1, SlideSeconds);
    Q_EMIT slides(true);
    opened();
}

void ServicePanel::close()
{
    if (!std::exchange(m_isOpen, false))
        return;
    m_fade.stop();
    m_fade = fadeTo(this, 0, ClosingSeconds).then([this] {
        hide();
        Q_EMIT closed();
    });
    Q_EMIT slides(false);
}

void SlidingPart::created()
{
    setPlace(m_away);
    const QQuickItem *panel = parentItem();
    while (panel && !qobject_cast<const ServicePanel *>(panel))
        panel = panel->parentItem();
    connect(qobject_cast<const ServicePanel *>(panel), &ServicePanel::slides, this, [this](bool in) {
        Tweens::instance().stopAllOf(this);
        if (in)
            moveTo(this, m_home, ServicePanel::SlideSeconds);
        else
            moveTo(this, m_away, ServicePanel::ClosingSeconds);
    });
}
