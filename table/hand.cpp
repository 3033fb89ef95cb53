#include "table/hand.h"

static constexpr QPointF Raised(0, 65);
static constexpr double CarriedSize = 1.08;

Hand::Hand(QQuickItem *parent) : Element(parent)
{
    touch()->draggable = true;
    touch()->wandering = 40;
    connect(touch(), &Touch::pressed, this, [this] {
        m_pressed = m_isFixed ? nullptr : cardUnderFinger();
        m_pressedSince = FrameClock::instance().unscaledTime();
        m_pressedAt = finger();
    });
    connect(touch(), &Touch::clicked, this, &Hand::tap);
    connect(touch(), &Touch::dragBegan, this, &Hand::pickUp);
    connect(touch(), &Touch::dragged, this, &Hand::carry);
    connect(touch(), &Touch::dragEnded, this, &Hand::drop);
}

void Hand::created()
{
    connect(Felt::of(this), &Felt::cleared, this, [this] {
        letGo();
        m_cards.clear();
        Q_EMIT raisedChanged();
    });
}

void Hand::add(const QList<Card *> &cards, qsizetype position)
{
    if (position < 0 || position > m_cards.size())
        position = m_cards.size();
    for (Card *card : cards)
        m_cards.insert(position++, card);
    for (Card *card : std::as_const(m_cards))
        card->setZ(heightOf(card));
}

// The lower rows lie over the higher ones, and their right cards over the left ones.
double Hand::heightOf(const Card *card) const
{
    if (card == m_carried)
        return double(m_cards.size() + 1);
    qsizetype position = m_cards.indexOf(card);
    qsizetype row = 0;
    for (; row < m_rows.size() && position >= m_rows[row]; ++row)
        position -= m_rows[row];
    return double(position + 1) - double(row * m_cards.size());
}

QPointF Hand::restOf(const Card *card) const
{
    qsizetype position = m_cards.indexOf(card);
    if (m_rows.isEmpty())
        return inRow(card->placeOn(this), {m_step * m_size, 0}, position, m_cards.size());
    qsizetype row = 0;
    for (; row < m_rows.size() - 1 && position >= m_rows[row]; ++row)
        position -= m_rows[row];
    const QPointF middle = inRow(card->placeOn(this), {0, m_rowStep * m_size}, row, m_rows.size());
    return inRow(middle, {m_step * m_size, 0}, position, m_rows[row]);
}

void Hand::bring(Card *card, double seconds)
{
    if (card->scaling().x() != m_size)
        card->resize(m_size, seconds);
    card->glideTo(card->isRaised ? restOf(card) + Raised : restOf(card), seconds);
}

void Hand::resize(double size, double seconds)
{
    m_size = size;
    arrange(seconds);
}

void Hand::arrange(double seconds)
{
    for (Card *card : std::as_const(m_cards)) {
        if (card == m_carried)
            continue;
        card->setZ(heightOf(card));
        bring(card, seconds);
    }
}

QList<Card *> Hand::take(const QList<int> &ids)
{
    if (m_pressed && ids.contains(m_pressed->id()))
        letGo();
    QList<Card *> taken;
    for (const int id : ids) {
        const auto card = std::find_if(m_cards.cbegin(), m_cards.cend(),
                                       [=](const Card *card) { return card->id() == id; });
        if (card == m_cards.cend())
            continue;
        (*card)->stay();
        (*card)->show(); // even before it has been dealt
        (*card)->lay(id, true);
        taken << *card;
        m_cards.erase(card);
    }
    if (m_target && taken.contains(m_target))
        aimAt(nullptr);
    arrange();
    Q_EMIT raisedChanged();
    return taken;
}

void Hand::lowerAll()
{
    for (Card *card : std::as_const(m_cards))
        raise(card, false);
}

void Hand::raise(const QList<int> &ids)
{
    for (Card *card : std::as_const(m_cards)) {
        if (ids.contains(card->id()))
            raise(card, true);
    }
}

QList<int> Hand::ids() const
{
    QList<int> ids;
    for (const Card *card : m_cards)
        ids << card->id();
    return ids;
}

QList<int> Hand::raised() const
{
    QList<int> ids;
    for (const Card *card : m_cards) {
        if (card->isRaised)
            ids << card->id();
    }
    return ids;
}

void Hand::raise(Card *card, bool raised)
{
    if (std::exchange(card->isRaised, raised) == raised)
        return;
    bring(card, 0.1);
    Q_EMIT raisedChanged();
}

// In the coordinates of the felt.
QPointF Hand::finger()
{
    return parentItem()->mapFromScene(touch()->point());
}

// The one that lies over the others there. A raised one still takes its place in the row: who taps it again
// doesn't mean what it has uncovered.
Card *Hand::cardUnderFinger()
{
    const QPointF at = finger();
    Card *found = nullptr;
    for (Card *card : std::as_const(m_cards)) {
        const QPointF there = parentItem()->mapToItem(card, at);
        const bool isThere = card->contains(there) || (card->isRaised && card->contains(there - Raised));
        if (card != m_carried && isThere && (!found || card->z() > found->z()))
            found = card;
    }
    return found;
}

void Hand::tap()
{
    if (m_pressed && m_tapRaises && !m_lastTap.isSecondOn(m_pressed->id()))
        raise(m_pressed, !m_pressed->isRaised);
}

void Hand::pickUp()
{
    constexpr double Hold = 0.25;
    const bool isHeld = FrameClock::instance().unscaledTime() >= m_pressedSince + Hold;
    if (m_inserts && !isHeld)
        return;
    m_carried = m_pressed;
    if (!m_carried)
        return;
    m_carried->stay();
    m_carried->setZ(heightOf(m_carried));
    m_carried->resize(m_size * CarriedSize, 0.1);
    m_grabbedAt = m_carried->position() - m_pressedAt;
}

void Hand::carry()
{
    if (!m_carried)
        pickUp();
    if (!m_carried)
        return;
    m_carried->setPosition(finger() + m_grabbedAt);
    if (m_inserts)
        makeRoom();
    else
        aimAt(touch()->isWhereItPressed() ? nullptr : cardUnderFinger()); // there it goes back
}

// Before the first card that lies to the right of the carried one.
void Hand::makeRoom()
{
    const auto isToTheRight = [this](const Card *card) {
        return card != m_carried && card->target().x() > m_carried->place().x();
    };
    const qsizetype from = m_cards.indexOf(m_carried);
    const auto next = std::find_if(m_cards.cbegin(), m_cards.cend(), isToTheRight);
    const qsizetype before = next - m_cards.cbegin();
    const qsizetype to = before > from ? before - 1 : before;
    if (to == from)
        return;
    m_cards.move(from, to);
    arrange();
}

void Hand::aimAt(Card *card)
{
    if (m_target)
        m_target->setMarked(false);
    m_target = card;
    if (m_target)
        m_target->setMarked(true);
}

void Hand::drop()
{
    if (!m_carried) {
        if (finger() != m_pressedAt) // else the touch has been cancelled
            tap();
        return;
    }
    if (m_inserts)
        raise(m_carried, false);
    if (m_target && !touch()->isWhereItPressed()) // or the touch has been cancelled
        m_cards.swapItemsAt(m_cards.indexOf(m_carried), m_cards.indexOf(m_target));
    m_carried = nullptr;
    aimAt(nullptr);
    arrange();
    Q_EMIT rearranged();
}
