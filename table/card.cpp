/*
 * Shows a card as a picture of its face or back and moves, scales and flips it with tweens,
 * remembering where a motion will end so that target and area can tell it beforehand.
 */
#include "table/card.h"

using namespace Qt::StringLiterals;

void Card::lay(int id, bool isOpen)
{
    m_id = id;
    m_isOpen = isOpen;
    setSource(m_art + (isOpen && id >= 0 ? QString::number(id) : u"back"_s) + u".svg"_s);
}

void Card::turnOver(double seconds, double delay)
{
    // Set at once, while the picture changes only in the callback of the flip.
    m_isOpen = true;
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
    m_size = size;
    m_growth = scaleTo(this, size, seconds);
}

QRectF Card::area() const
{
    const double size = m_growth.isRunning() ? m_size : scaling().x();
    // Places count upwards from the parent's bottom: a target at 100 in a parent 600 high has its
    // middle at 500.
    const QPointF middle(target().x(), parentItem()->height() - target().y());
    return QRectF(middle - QPointF(width(), height()) * size / 2, QSizeF(width(), height()) * size);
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

void Card::setShaded(bool shaded)
{
    m_isShaded = shaded;
    Q_EMIT shadedChanged();
}
