#include "table/card_line.h"

void CardLine::created()
{
    connect(Felt::of(this), &Felt::cleared, this, [this] { m_cards.clear(); });
}

void CardLine::add(const QList<Card *> &cards, double seconds)
{
    m_cards << cards;
    for (Card *card : cards)
        card->resize(m_size, seconds);
    arrange(seconds);
}

Card *CardLine::take(int id)
{
    const auto found = std::find_if(m_cards.cbegin(), m_cards.cend(),
                                    [=](const Card *card) { return card->id() == id; });
    return found == m_cards.cend() ? nullptr : m_cards.takeAt(found - m_cards.cbegin());
}

Card *CardLine::takeLast()
{
    return m_cards.isEmpty() ? nullptr : m_cards.takeLast();
}

QList<int> CardLine::ids() const
{
    QList<int> ids;
    for (const Card *card : m_cards)
        ids << card->id();
    return ids;
}

void CardLine::arrange(double seconds)
{
    const qsizetype rows = m_below > 0 ? 2 : 1;
    const qsizetype columns = (m_cards.size() + rows - 1) / rows;
    const QPointF step = stepWithin(m_step, m_room, columns);
    const bool isColumn = step.x() == 0;
    for (qsizetype i = 0; i < m_cards.size(); ++i) {
        Card *card = m_cards[i];
        const qsizetype row = i % rows;
        const QPointF middle = card->placeOn(this) - QPointF(0, m_below * row);
        const QPointF place = isColumn ? inRow(middle, step, i / rows, columns)
                                       : middle + step * (i / rows);
        // The left edges are to be seen, and of a pair the upper one's top.
        const bool isUnderneath = m_step.x() < 0 || m_step.y() > 0;
        card->setZ(z() + (isUnderneath ? -i / rows : i / rows) + 0.5 * row);
        if (card->target() != place)
            card->glideTo(place, seconds);
    }
}
