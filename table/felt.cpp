#include "table/felt.h"

#include <QQmlContext>

void Felt::created()
{
    while (m_spare.size() < m_prepared)
        m_spare << makeCard();
}

Card *Felt::makeCard()
{
    auto *card = qobject_cast<Card *>(m_card->beginCreate(qmlContext(this)));
    card->setParent(this);
    card->setParentItem(this);
    card->setAnchor({0, 0});
    card->hide();
    m_card->completeCreate();
    return card;
}

Card *Felt::put(int id, bool isOpen, const Element *at)
{
    Card *card = m_spare.isEmpty() ? makeCard() : m_spare.takeLast();
    m_cards << card;
    card->isRaised = false;
    card->setMarked(false);
    card->setCovered(false);
    card->setShaded(false);
    card->setOpacity(1);
    card->setScaling(1);
    card->setTurn(0);
    card->setTilt({});
    card->setZ(0);
    card->drawLast();
    card->setPlace(card->placeOn(at));
    card->lay(id, isOpen);
    card->show();
    return card;
}

QList<Card *> Felt::put(const QList<int> &ids, bool isOpen, const Element *at)
{
    QList<Card *> cards;
    for (const int id : ids)
        cards << put(id, isOpen, at);
    return cards;
}

void Felt::remove(Card *card, double seconds)
{
    Tweens::instance().stopAllOf(card);
    fadeTo(card, 0, seconds).then([=, this] {
        card->hide();
        m_cards.removeOne(card);
        m_spare << card;
    });
}

void Felt::clear()
{
    Q_EMIT cleared();
    for (Card *card : std::as_const(m_cards))
        remove(card);
}
