#include "table/card.h"

using namespace Qt::StringLiterals;

void Card::lay(int id, bool isOpen)
{
    m_id = id;
    setSource(m_art + (isOpen && id >= 0 ? QString::number(id) : u"back"_s) + u".svg"_s);
}

void Card::turnOver(double seconds, double delay)
{
    flip(this, seconds, [this] {
        lay(m_id, true);
        setCovered(false);
    }).delay(delay);
}

void Card::glideTo(QPointF place, double seconds, std::function<void()> then)
{
    m_glide.stop();
    m_target = place;
    m_glide = moveTo(this, place, seconds).ease(QEasingCurve::OutCubic).then(std::move(then));
}

void Card::resize(double size, double seconds)
{
    m_growth.stop();
    m_growth = scaleTo(this, size, seconds);
}

void Card::setMarked(bool marked)
{
    if (m_isMarked == marked)
        return;
    m_isMarked = marked;
    Q_EMIT markedChanged();
}

void Card::setCovered(bool covered)
{
    if (m_isCovered == covered)
        return;
    m_isCovered = covered;
    Q_EMIT coveredChanged();
}
