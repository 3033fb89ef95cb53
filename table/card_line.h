#pragma once

#include "table/felt.h"

// Open cards side by side, in the order in which they came or in sets. The first one lies on this element,
// or the middle of them.
class CardLine : public Element {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QPointF step MEMBER m_step) // from one to the next
    Q_PROPERTY(bool centred MEMBER m_isCentred)
    Q_PROPERTY(double room MEMBER m_room) // from the first to the last at most
    // So far under the first lies the second of a pair, or every second set where they overlap; 0: in one row
    Q_PROPERTY(double below MEMBER m_below)
    Q_PROPERTY(double size MEMBER m_size) // of the cards

public:
    using Element::Element;

    void add(const QList<Card *> &cards, double seconds);
    // It leaves; null when there is none.
    Card *take(int id);
    Card *takeLast();
    QList<Card *> takeAll() { return std::exchange(m_cards, {}); }
    const QList<Card *> &cards() const { return m_cards; }
    QList<int> ids() const;

    // The sets of these cards, if the game has any: they lie apart.
    std::function<QList<QList<int>>(const QList<int> &)> split;

protected:
    void created() override;

private:
    void arrange(double seconds);
    void arrangeSets(double seconds);
    void lay(Card *card, qsizetype position, QPointF place, double seconds);

    QPointF m_step;
    bool m_isCentred = false;
    double m_room = 0;
    double m_below = 0;
    double m_size = LyingSize;
    QList<Card *> m_cards;
};
