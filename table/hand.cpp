#include "table/hand.h"

static constexpr QPointF Raised(0, 65);
static constexpr double CarriedSize = 1.08;

Hand::Hand(QQuickItem *parent) : Element(parent)
{
    touch()->draggable = true;
    connect(touch(), &Touch::pressed, this, [this] { m_pressed = cardUnderFinger(); });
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

void Hand::add(const QList<Card *> &cards)
{
    for (Card *card : cards) {
        m_cards << card;
        card->setZ(double(m_cards.size()));
    }
}

void Hand::bring(Card *card, double seconds)
{
    const QPointF rest = inRow(card->placeOn(this), {m_step, 0}, m_cards.indexOf(card), m_cards.size());
    card->glideTo(card->isRaised ? rest + Raised : rest, seconds);
}

void Hand::arrange(double seconds)
{
    for (Card *card : std::as_const(m_cards)) {
        if (card == m_carried)
            continue;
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

void Hand::tap()
{
    if (m_pressed)
        raise(m_pressed, !m_pressed->isRaised);
}

void Hand::pickUp()
{
    m_carried = m_pressed;
    if (!m_carried)
        return;
    m_carried->stay();
    m_carried->setZ(double(m_cards.size() + 1));
    scaleTo(m_carried, CarriedSize, 0.1);
    m_grabbedAt = m_carried->position() - finger();
}

void Hand::carry()
{
    if (!m_carried)
        return;
    m_carried->setPosition(finger() + m_grabbedAt);
    aimAt(cardUnderFinger());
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
    if (!m_carried)
        return;
    scaleTo(m_carried, 1, 0.1);
    if (m_target)
        m_cards.swapItemsAt(m_cards.indexOf(m_carried), m_cards.indexOf(m_target));
    m_carried = nullptr;
    aimAt(nullptr);
    arrange();
}
