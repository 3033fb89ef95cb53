/*
 * Fades a titled panel in and out; both fades share one id, and hiding waits until the fade-out
 * has ended.
 */
#include "lobby/coming_panel.h"

#include "engine/tween.h"

using namespace Qt::StringLiterals;

void ComingPanel::open(const QString &title)
{
    m_title = title;
    Q_EMIT opened();
    setOpacity(0);
    show();
    fadeTo(this, 1, 0.2).id(u"comingPanel"_s);
}

void ComingPanel::close()
{
    fadeTo(this, 0, 0.2).id(u"comingPanel"_s).then([this] { hide(); });
    Q_EMIT closed();
}
