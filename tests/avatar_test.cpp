/*
 * Tests how a number becomes an avatar and how loadImage() shows it: a placeholder first, the
 * picture a moment later.
 */
#include "core/avatars.h"
#include "core/global_state.h"

#include "tests/stage.h"

namespace {

struct AvatarTest : StageTest {
    Picture *image = qobject_cast<Picture *>(create("Picture { width: 128; height: 128 }"));
};

QString avatar(const char *file)
{
    return QStringLiteral("qrc:/Core/art/avatars/") + QLatin1String(file);
}

} // namespace

TEST_F(AvatarTest, NumberChoosesOneOfThirty)
{
    // Numbers wrap round by thirty, also below zero: 37 - 30 and -23 + 30 are both 7.
    for (const int number : {7, 37, -23})
        EXPECT_EQ(GameUtil::avatarSource(number), avatar("avatar_7.svg")) << number;
}

TEST_F(AvatarTest, PlaceholderFirstThenTheAvatar)
{
    GameUtil::loadImage(image, 7);
    EXPECT_EQ(image->source(), avatar("loading.svg"));
    run(0.15);
    EXPECT_EQ(image->source(), avatar("avatar_7.svg"));
    EXPECT_EQ(GlobalState::ownAvatarSprite, QString());
    GameUtil::loadImage(image, 7);
    EXPECT_EQ(image->source(), avatar("avatar_7.svg")) << "it is there already";

    GameUtil::loadImage(image, 8);
    // Whoever empties the picture meanwhile must not get the late avatar after all.
    image->setSource({});
    run(0.15);
    EXPECT_EQ(image->source(), QString());
}

TEST_F(AvatarTest, OwnAvatarIsRemembered)
{
    GameUtil::loadImage(image, 3, true);
    // Without the third argument the remembered one stays.
    GameUtil::loadImage(image, 4);
    EXPECT_EQ(GlobalState::ownAvatarSprite, avatar("avatar_3.svg"));
}
