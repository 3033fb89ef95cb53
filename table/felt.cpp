#include "table/felt.h"

#include <QQmlContext>

Card *Felt::put(int id, bool isOpen, const Element *at)
{
    auto *card = qobject_cast<Card *>(m_card->beginCreate(qmlContext(this)));
    card->setParent(this);
    card->setParentItem(this);
    card->setAnchor({0, 0});
    m_card->completeCreate();
    card->setPlace(card->placeOn(at));
    card->lay(id, isOpen);
    m_cards.removeAll(nullptr);
    m_cards << card;
    return card;
}

void Felt::clear()
{
    Q_EMIT cleared();
    for (Card *card : std::exchange(m_cards, {})) {
        if (card)
            card->fadeAway();
    }
}
