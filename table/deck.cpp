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
    start(std::move(deal), RoutineEnds::WhenDestroyed);
}

void Deck::end()
{
    if (--m_deals == 0)
        hide();
}

void Deck::deal(Hand *hand, const QList<int> &ids)
{
    QList<Card *> cards;
    for (const int id : ids) {
        cards << Felt::of(this)->put(id, false, this);
        cards.last()->hide();
    }
    hand->add(cards);
    begin(dealHand(hand, cards));
}

Routine Deck::dealHand(Hand *hand, QList<Card *> cards)
{
    for (int i = 0; i < cards.size(); ++i) {
        const double flight = 0.3 + 0.01 * i;
        cards[i]->show();
        hand->bring(cards[i], flight);
        cards[i]->turnOver(flight);
        co_await seconds(SecondsBetweenCards);
    }
    end();
}

void Deck::deal(Seat *seat, int count)
{
    begin(dealStack(seat, count));
}

// However many cards there are, a few on their way tell enough.
Routine Deck::dealStack(Seat *seat, int count)
{
    constexpr int Flights = 9;
    for (int i = 1; i <= Flights; ++i) {
        Card *card = Felt::of(this)->put(0, false, this);
        const double size = seat->stack()->height() / card->height();
        scaleTo(card, size, 0.25);
        card->glideTo(card->placeOn(seat->stack()), 0.25, [=, this] {
            Felt::of(this)->remove(card, 0);
            seat->setCards(count * i / Flights);
        });
        co_await seconds(SecondsBetweenCards);
    }
    end();
}

void Deck::deal(CardLine *line, const QList<int> &ids)
{
    QList<Card *> cards;
    for (const int id : ids)
        cards << Felt::of(this)->put(id, false, this);
    begin(dealLine(line, cards));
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
