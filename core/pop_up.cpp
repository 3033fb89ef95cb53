#include "core/pop_up.h"

#include "engine/second_tap.h"

static constexpr double OpenSeconds = 0.25;

void PopUp::open()
{
    m_motion.stop();
    m_isClosing = false;
    m_shield->show();
    m_unread = callLater(this, SecondTapSeconds, [this] { m_shield->hide(); });
    show();
    m_card->setScaling(0);
    m_motion = scaleTo(m_card, 1, OpenSeconds).ease(QEasingCurve::OutBack);
}

void PopUp::close()
{
    if (!isOpen())
        return;
    m_motion.stop();
    m_unread.stop();
    m_isClosing = true;
    takeSecondTap(this);
    m_motion = scaleTo(m_card, 0, m_closeSeconds).ease(QEasingCurve::InBack).then([this] {
        hide();
        Q_EMIT closed();
    });
}
