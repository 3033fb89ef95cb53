/*
 * Keeps cards in order and sends each to its place in the line. add takes cards in and lays the
 * line out anew, in sets if there is a split function and in one or two rows otherwise; both ways
 * end in lay. Taking a card out moves none of the others, so the gap stays until the line is
 * arranged again.
 */
#include "table/card_line.h"

void CardLine::created()
{
    // The cards are only forgotten here, not deleted.
    connect(Felt::of(this), &Felt::cleared, this, [this] { m_cards.clear(); });
}

void CardLine::add(const QList<Card *> &cards, double seconds)
{
    m_cards << cards;
    for (Card *card : cards)
        card->resize(m_size, seconds);
    if (split)
        arrangeSets(seconds);
    else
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
    // Seven cards in two rows need four columns; cards 0 and 1 make the first pair.
    const qsizetype columns = (m_cards.size() + rows - 1) / rows;
    const QPointF step = stepWithin(m_step, m_room, columns);
    for (qsizetype i = 0; i < m_cards.size(); ++i) {
        Card *card = m_cards[i];
        const qsizetype row = i % rows;
        const QPointF middle = card->placeOn(this) - QPointF(0, m_below * row);
        lay(card, i / rows,
            m_isCentred ? inRow(middle, step, i / rows, columns) : middle + step * (i / rows), seconds);
        card->setZ(card->z() + 0.5 * row); // of a pair the upper one's top is to be seen
    }
}

void CardLine::lay(Card *card, qsizetype position, QPointF place, double seconds)
{
    const bool isUnderneath = m_step.x() < 0 || m_step.y() > 0; // the left edges are to be seen
    card->setZ(z() + (isUnderneath ? -position : position));
    // A card that is already on its way there goes on undisturbed instead of starting over.
    if (card->target() != place)
        card->glideTo(place, seconds);
}

// The felt shows between them. Where that takes too much room cards lie closer, as long as each still tells
// its value, and then the sets, of which every second one is lower.
void CardLine::arrangeSets(double seconds)
{
    const QList<QList<int>> sets = split(ids());
    const double gaps = double(sets.size() - 1);
    const double steps = double(m_cards.size() - sets.size());
    const double step = std::hypot(m_step.x(), m_step.y());
    const double closest = std::min(width() / 4, m_room / std::max(1.0, steps + gaps));
    const double apart = width() + 6;
    // Say width 80, step 30 and ten cards in three sets. A room of 500 gives near 30 and gap 86;
    // one of 250 gives 20 and 55, so the sets overlap and every second one is lowered.
    const double near = std::clamp((m_room - apart * gaps) / std::max(1.0, steps), closest, step);
    const double gap = std::min(apart, (m_room - near * steps) / std::max(1.0, gaps));
    const double below = gap < width() ? m_below : 0;

    QList<Card *> sorted;
    double way = 0;
    double lower = 0;
    for (const QList<int> &set : sets) {
        for (const int id : set) {
            // Each card leaves m_cards and joins sorted, so split must name each id once: a card
            // it left out would drop from the line.
            Card *card = take(id);
            lay(card, sorted.size(), card->placeOn(this) + m_step / step * way - QPointF(0, lower), seconds);
            sorted << card;
            way += id == set.last() ? gap : near;
        }
        lower = below - lower;
    }
    m_cards = sorted;
}
