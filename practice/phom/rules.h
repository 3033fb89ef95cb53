#pragma once

#include "practice/deck.h"

#include <optional>

// What counts in Phom: three or more cards of one rank, or in a row of one suit from the ace up.
namespace Phom {

// An ace counts 1, a king 13.
int pointsOf(const Cards &cards);
bool isSet(const Cards &cards);
// Two cards that lack only one to a set.
bool isNearSet(int card, int other);

struct Arrangement {
    QList<Cards> sets;
    Cards rest;
};
// With as few points left over as possible, but first of all with at most one card. Each eaten card
// belongs to a set, and no two to the same; nothing where that can't be.
std::optional<Arrangement> arrange(const Cards &cards, const Cards &eaten = {});

Cards joined(const QList<Cards> &sets);
// As it is dealt: the sets first, then by rank.
Cards sorted(const Cards &hand);

} // namespace Phom
