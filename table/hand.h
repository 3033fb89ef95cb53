#pragma once

#include "engine/last_taps.h"
#include "table/felt.h"

// A player's cards in one or more rows. A tap raises a card or lowers it. A dragged one is carried,
// and changes places with the one over which it is let go; or it is held for a moment, and then
// carried to another place between the rest.
class Hand : public Element {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(double step MEMBER m_step) // from one card to the next
    Q_PROPERTY(QList<int> rows MEMBER m_rows) // cards in each, the lowest first; none: a single row
    Q_PROPERTY(double rowStep MEMBER m_rowStep) // up from one row to the next
    Q_PROPERTY(double size MEMBER m_size)
    Q_PROPERTY(bool tapRaises MEMBER m_tapRaises)
    Q_PROPERTY(bool inserts MEMBER m_inserts)
    Q_PROPERTY(bool fixed MEMBER m_isFixed) // for now no card is touched
    Q_PROPERTY(QList<int> raised READ raised NOTIFY raisedChanged)

public:
    explicit Hand(QQuickItem *parent = nullptr);

    // They belong here from now on, but stay where they are until somebody brings them. Without a
    // position they come last.
    void add(const QList<Card *> &cards, qsizetype position = -1);
    void bring(Card *card, double seconds);
    void arrange(double seconds = 0.25);
    void resize(double size, double seconds);
    bool has(Card *card) const { return m_cards.contains(card); }

    // Those of these cards that are here leave, and the rest closes up.
    QList<Card *> take(const QList<int> &ids);

    // Ends what the finger does. A card that it carries goes back.
    void letGo() { touch()->cancel(); }
    void lowerAll();
    // Those of these cards that are here.
    void raise(const QList<int> &ids);

    bool isEmpty() const { return m_cards.isEmpty(); }
    const QList<Card *> &cards() const { return m_cards; }
    QList<int> ids() const;
    QList<int> raised() const;

Q_SIGNALS:
    void raisedChanged();
    void rearranged(); // by the player

protected:
    void created() override;

private:
    void tap();
    void pickUp();
    void carry();
    void drop();

    QPointF restOf(const Card *card) const;
    double heightOf(const Card *card) const;
    void raise(Card *card, bool raised);
    void aimAt(Card *card);
    void makeRoom();
    Card *cardUnderFinger();
    QPointF finger();

    double m_step = 90;
    QList<int> m_rows;
    double m_rowStep = 0;
    double m_size = 1;
    bool m_tapRaises = true;
    bool m_inserts = false;
    bool m_isFixed = false;
    QList<Card *> m_cards;
    Card *m_pressed = nullptr;
    double m_pressedSince = 0;
    QPointF m_pressedAt;
    LastTap m_lastTap;
    Card *m_carried = nullptr;
    Card *m_target = nullptr;
    QPointF m_grabbedAt; // from the finger to the corner of the carried card
};
