#pragma once

#include "table/card.h"

#include <QQmlComponent>

// The felt of a table. All cards of a match lie on it, wherever they belong, so that they move
// from hands to piles and back as they are. Places count from its lower left corner. A card that
// is taken off comes back as another one, since a deal must not stumble over making them.
class Felt : public Element {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QQmlComponent *card MEMBER m_card)
    Q_PROPERTY(int prepared MEMBER m_prepared) // cards to begin with

public:
    using Element::Element;

    // The one on which an element lies.
    static Felt *of(const Element *element) { return qobject_cast<Felt *>(element->parentItem()); }

    // On top of the others, in the middle of an element.
    Card *put(int id, bool isOpen, const Element *at);
    QList<Card *> put(const QList<int> &ids, bool isOpen, const Element *at);
    // Nobody may keep it.
    void remove(Card *card, double seconds = 0.2);
    void clear();

Q_SIGNALS:
    // All cards are about to be removed.
    void cleared();

protected:
    void created() override;

private:
    Card *makeCard();

    QQmlComponent *m_card = nullptr;
    int m_prepared = 60;
    QList<Card *> m_cards; // those that lie here
    QList<Card *> m_spare;
};

constexpr double LyingSize = 0.75; // of a card that is no longer in a hand

// The way from one card of a row to the next, shorter where they don't fit into its room.
inline QPointF stepWithin(QPointF step, double room, qsizetype count)
{
    const double length = std::hypot(step.x(), step.y()) * double(count - 1);
    return step * std::min(1.0, room / std::max(1.0, length));
}

// Where cards lie side by side around a place: the one at this position of so many.
inline QPointF inRow(QPointF middle, QPointF step, qsizetype position, qsizetype count)
{
    return middle + step * (double(position) - double(count - 1) / 2);
}
