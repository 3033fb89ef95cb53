#pragma once

#include <QList>
#include <QRandomGenerator>

#include <algorithm>
#include <numeric>

// The cards of a hand or a play, by the ids under which the clients know them.
using Cards = QList<int>;

inline Cards shuffledDeck(int size, QRandomGenerator &random)
{
    Cards deck(size);
    std::iota(deck.begin(), deck.end(), 0);
    std::shuffle(deck.begin(), deck.end(), random);
    return deck;
}

inline bool holds(const Cards &hand, const Cards &cards)
{
    // No card twice, wherever the list comes from.
    return cards.size() <= hand.size() && std::all_of(cards.begin(), cards.end(), [&](int card) {
        return hand.contains(card) && cards.count(card) == 1;
    });
}

inline Cards without(Cards hand, const Cards &cards)
{
    for (int card : cards)
        hand.removeOne(card);
    return hand;
}
