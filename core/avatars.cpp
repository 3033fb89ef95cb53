/*
 * Turns a number into the address of a built-in picture, and sets a picture in two steps: the
 * placeholder first, the avatar a tenth of a second later.
 */
#include "core/avatars.h"

#include "core/global_state.h"

using namespace Qt::StringLiterals;

static const QString folder = u"qrc:/Core/art/avatars/"_s;

QString GameUtil::avatarSource(int number)
{
    // The remainder of a negative number is negative, so the count is added before the second one:
    // -1 gives 29, and 30 gives 0.
    return folder + u"avatar_%1.svg"_s.arg((number % AvatarCount + AvatarCount) % AvatarCount);
}

void GameUtil::loadImage(Picture *image, int number, bool ownAvatar)
{
    QString avatar = avatarSource(number);
    if (ownAvatar && !GlobalState::chosenAvatar.isEmpty())
        avatar = GlobalState::chosenAvatar;
    if (ownAvatar)
        GlobalState::ownAvatarSprite = avatar;
    if (image->source() != avatar)
        image->setSource(folder + u"loading.svg"_s);
    callLater(image, 0.1, [=] {
        // The player may have left meanwhile, and his place shows something else.
        if (image->source().startsWith(folder))
            image->setSource(avatar);
    });
}
