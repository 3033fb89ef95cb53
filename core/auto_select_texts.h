#pragma once

#include <QString>

// What the bonus games say while they are about to choose for the player, by number.
namespace AutoSelectTexts {

QString getText(int key);

} // namespace AutoSelectTexts
