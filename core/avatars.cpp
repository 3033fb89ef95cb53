#include "core/avatars.h"

#include "core/global_state.h"

using namespace Qt::StringLiterals;

static const QString folder = u"qrc:/Core/art/avatars/"_s;

QString GameUtil::avatarSource(int number)
{
    constexpr int Count = 30;
    return folder + u"avatar_%1.svg"_s.arg((number % Count + Count) % Count);
}

void GameUtil::loadImage(Picture *image, int number, bool ownAvatar)
{
    if (ownAvatar)
        GlobalState::ownAvatarSprite = avatarSource(number);
    image->setSource(folder + u"loading.svg"_s);
    callLater(image, 0.1, [=] {
        // The player may have left meanwhile, and his place shows something else.
        if (image->source().startsWith(folder))
            image->setSource(avatarSource(number));
    });
}
