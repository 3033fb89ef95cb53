#pragma once

#include <QList>

// Cards that lie before a player, by the sets to which they belong. The messages tell them in one list,
// with what others have sent at its end. Each set is in order; a card without one stands alone.
QList<QList<int>> splitIntoSets(const QList<int> &cards);
