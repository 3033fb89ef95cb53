#include "table/hand.h"

static constexpr QPointF Raised(0, 65);
static constexpr double HoldSeconds = 0.25;
static constexpr double CarriedSize = 1.08;

Hand::Hand(QQuickItem *parent) : Element(parent)
{
    touch()->draggable = true;
    connect(touch(), &Touch::pressed, this, &Hand::press);
    connect(touch(), &Touch::dragBegan, this, &Hand::beginDrag);
    connect(touch(), &Touch::dragged, this, &Hand::drag);
    connect(touch(), &Touch::released, this, &Hand::release);
}

void Hand::created()
{
    connect(Felt::of(this), &Felt::cleared, this, [this] {
        letGo();
        m_cards.clear();
        Q_EMIT raisedChanged();
    });
}

void Hand::add(const QList<Card *> &cards)
{
    for (Card *card : cards) {
        m_cards << card;
        card->setZ(double(m_cards.size()));
    }
}

void Hand::bring(Card *card, double seconds)
{
    if (!m_cards.contains(card))
        return; // it was played while it was dealt
    const QPointF rest = inRow(card->placeOn(this), {m_step, 0}, m_cards.indexOf(card), m_cards.size());
    card->glideTo(card->isRaised ? rest + Raised : rest, seconds);
}

void Hand::arrange(double seconds)
{
    for (Card *card : std::as_const(m_cards)) {
        card->setZ(double(m_cards.indexOf(card) + 1));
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

Card *Hand::cardUnderFinger()
{
    const auto isUnder = [this, at = finger()](const Card *card) {
        return card != m_carried && card->contains(parentItem()->mapToItem(card, at));
    };
    const auto found = std::find_if(m_cards.crbegin(), m_cards.crend(), isUnder);
    return found == m_cards.crend() ? nullptr : *found;
}

void Hand::press()
{
    m_pressed = cardUnderFinger();
    if (!m_pressed)
        return;
    m_pressedAt = finger();
    m_hold = callLater(this, HoldSeconds, [card = QPointer<Card>(m_pressed)] {
        if (card)
            scaleTo(card, CarriedSize, 0.1);
    });
    raise(m_pressed, !m_pressed->isRaised);
}

void Hand::beginDrag()
{
    if (!m_pressed)
        return;
    const QPointF way = finger() - m_pressedAt;
    const bool isSwipe = m_hold.isRunning() && std::abs(way.x()) > std::abs(way.y());
    m_hold.stop();
    if (isSwipe)
        return;
    m_carried = m_pressed;
    raise(m_carried, !m_carried->isRaised); // it keeps the height that it had
    m_carried->stay();
    m_carried->setZ(double(m_cards.size() + 1));
    scaleTo(m_carried, CarriedSize, 0.1);
    m_grabbedAt = m_carried->position() - finger();
}

void Hand::drag()
{
    Card *under = cardUnderFinger();
    if (m_carried) {
        m_carried->setPosition(finger() + m_grabbedAt);
        aimAt(under);
    } else if (m_pressed && under) {
        const auto [first, last] =
            std::minmax({m_cards.indexOf(m_pressed), m_cards.indexOf(under)});
        for (qsizetype i = first; i <= last; ++i)
            raise(m_cards[i], m_pressed->isRaised);
    }
}

void Hand::aimAt(Card *card)
{
    if (m_target)
        m_target->setMarked(false);
    m_target = card;
    if (m_target)
        m_target->setMarked(true);
}

void Hand::release()
{
    m_hold.stop();
    if (m_pressed)
        scaleTo(m_pressed, 1, 0.1);
    if (m_carried && m_target)
        m_cards.swapItemsAt(m_cards.indexOf(m_carried), m_cards.indexOf(m_target));
    aimAt(nullptr);
    if (std::exchange(m_carried, nullptr))
        arrange();
    m_pressed = nullptr;
}
