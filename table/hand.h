#pragma once

#include "table/felt.h"

// The player's own cards in a row. A tap raises a card or lowers it. A dragged one is carried, and
// changes places with the one over which it is let go.
class Hand : public Element {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(double step MEMBER m_step) // from one card to the next

public:
    explicit Hand(QQuickItem *parent = nullptr);

    // They belong here from now on, but stay where they are until somebody brings them.
    void add(const QList<Card *> &cards);
    void bring(Card *card, double seconds);
    void arrange(double seconds = 0.25);
    bool has(Card *card) const { return m_cards.contains(card); }

    // Those of these cards that are here leave, and the rest closes up.
    QList<Card *> take(const QList<int> &ids);

    // Ends what the finger does, as if it had been lifted.
    void letGo() { touch()->cancel(); }
    void lowerAll();

    bool isEmpty() const { return m_cards.isEmpty(); }
    QList<int> ids() const;
    QList<int> raised() const;

Q_SIGNALS:
    void raisedChanged();

protected:
    void created() override;

private:
    void tap();
    void pickUp();
    void carry();
    void drop();

    void raise(Card *card, bool raised);
    void aimAt(Card *card);
    Card *cardUnderFinger();
    QPointF finger();

    double m_step = 90;
    QList<Card *> m_cards;
    Card *m_pressed = nullptr;
    Card *m_carried = nullptr;
    Card *m_target = nullptr;
    QPointF m_grabbedAt; // from the finger to the corner of the carried card
};
