#include "table/card_line.h"

void CardLine::created()
{
    connect(Felt::of(this), &Felt::cleared, this, [this] { m_cards.clear(); });
}

void CardLine::add(const QList<Card *> &cards, double seconds)
{
    m_cards << cards;
    for (Card *card : cards)
        scaleTo(card, m_size, seconds);
    arrange(seconds);
}

Card *CardLine::takeLast()
{
    return m_cards.isEmpty() ? nullptr : m_cards.takeLast();
}

void CardLine::arrange(double seconds)
{
    const qsizetype rows = m_below > 0 ? 2 : 1;
    const QPointF step = stepWithin({m_step, 0}, m_room, (m_cards.size() + rows - 1) / rows);
    for (qsizetype i = 0; i < m_cards.size(); ++i) {
        Card *card = m_cards[i];
        const qsizetype row = i % rows;
        const QPointF place = card->placeOn(this) + step * (i / rows) - QPointF(0, m_below * row);
        // The left edges are to be seen, and of a pair the upper one's top.
        card->setZ(z() + (m_step < 0 ? -i / rows : i / rows) + 0.5 * row);
        if (card->target() != place)
            card->glideTo(place, seconds);
    }
}
