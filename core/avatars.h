#pragma once

#include "engine/picture.h"

// Every player wears one of the thirty built-in avatars, chosen by a number of his.
namespace GameUtil {

constexpr int AvatarCount = 30;

// Ids choose by their low 32 bits.
QString avatarSource(int number);

// Shows the placeholder at once and the avatar a moment later, unless it is there already. The player's own
// is remembered for the screens that open later.
void loadImage(Picture *image, int number, bool ownAvatar = false);

} // namespace GameUtil
