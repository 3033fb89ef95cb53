#pragma once

#include <QList>

// Whether the chosen cards may be played over the last play, or on an empty table. The server has
// the last word; this is what the player sees before he asks.
namespace TienLen {

bool canPlay(const QList<int> &cards, const QList<int> &lastPlay);

} // namespace TienLen
