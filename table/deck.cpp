#include "table/deck.h"

static constexpr double SecondsBetweenCards = 0.125;

void Deck::created()
{
    connect(Felt::of(this), &Felt::cleared, this, [this] {
        stopRoutines(this);
        m_deals = 0;
        hide();
    });
}

void Deck::begin(Routine deal)
{
    ++m_deals;
    show();
    startRoutine(this, std::move(deal));
}

void Deck::end()
{
    if (--m_deals == 0 && !m_isStock)
        hide();
}

void Deck::deal(Hand *hand, const QList<int> &ids)
{
    const QList<Card *> cards = Felt::of(this)->put(ids, false, this);
    for (Card *card : cards)
        card->hide();
    hand->add(cards);
    begin(dealHand(hand, cards, ids.value(0) >= 0));
}

Routine Deck::dealHand(Hand *hand, QList<Card *> cards, bool isOpen)
{
    double flight = 0.3;
    for (Card *card : cards) {
        if (hand->has(card) && !card->isVisible()) { // or it has been played or shown already
            card->setPlace(card->placeOn(this));
            card->setScaling(height() / card->height());
            card->show();
            hand->bring(card, flight);
            if (isOpen)
                card->turnOver(flight);
        }
        flight += 0.01;
        co_await seconds(SecondsBetweenCards);
    }
    end();
}

void Deck::deal(Seat *seat, int count)
{
    begin(dealStack(seat, count));
}

// However many cards there are, a few on their way tell enough. The seat has them all from the
// start, since it may play before the last one has landed.
Routine Deck::dealStack(Seat *seat, int count)
{
    constexpr int Flights = 9;
    seat->setCards(count);
    seat->stack()->hide();
    for (int i = 0; i < Flights; ++i) {
        Card *card = Felt::of(this)->put(0, false, this);
        const double size = seat->stack()->height() / card->height();
        card->setScaling(height() / card->height());
        card->resize(size, 0.25);
        card->glideTo(card->placeOn(seat->stack()), 0.25, [=, this] {
            Felt::of(this)->remove(card, 0);
            seat->stack()->show();
        });
        co_await seconds(SecondsBetweenCards);
    }
    end();
}

void Deck::deal(CardLine *line, const QList<int> &ids)
{
    begin(dealLine(line, Felt::of(this)->put(ids, false, this)));
}

Routine Deck::dealLine(CardLine *line, QList<Card *> cards)
{
    constexpr double Flight = 0.5;
    for (Card *card : cards)
        card->turnOver(Flight);
    line->add(cards, Flight);
    co_await seconds(Flight);
    end();
}
