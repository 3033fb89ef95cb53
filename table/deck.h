#pragma once

#include "table/card_line.h"
#include "table/hand.h"
#include "table/seat.h"

// The deck in the middle of the felt. It is there while cards are dealt, and as long as players draw
// from it.
class Deck : public Element {
    Q_OBJECT
    QML_NAMED_ELEMENT(DeckElement)
    Q_PROPERTY(bool isStock MEMBER m_isStock)

public:
    using Element::Element;

    // One by one, each turning its face up on the way if it has one.
    void deal(Hand *hand, const QList<int> &ids);
    void deal(Seat *seat, int count);
    void deal(CardLine *line, const QList<int> &ids);

protected:
    void created() override;

private:
    Routine dealHand(Hand *hand, QList<Card *> cards, bool isOpen);
    Routine dealStack(Seat *seat, int count);
    Routine dealLine(CardLine *line, QList<Card *> cards);
    void begin(Routine deal);
    void end();

    bool m_isStock = false;
    int m_deals = 0;
};
