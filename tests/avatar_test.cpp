#include "core/avatars.h"
#include "core/global_state.h"
#include "core/player_manager.h"

#include "tests/stage.h"

namespace {

struct AvatarTest : StageTest {
    Picture *image = qobject_cast<Picture *>(create("Picture { width: 128; height: 128 }"));
    Label *balance = qobject_cast<Label *>(create("Label {}"));
    Label *name = qobject_cast<Label *>(create("Label {}"));
};

QString avatar(const char *file)
{
    return QStringLiteral("qrc:/Core/art/avatars/") + QLatin1String(file);
}

} // namespace

TEST_F(AvatarTest, NumberChoosesOneOfThirty)
{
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

    GameUtil::loadImage(image, 8);
    image->setSource({});
    run(0.15);
    EXPECT_EQ(image->source(), QString());
}

TEST_F(AvatarTest, SeatShowsItsPlayer)
{
    GlobalState::playerId = (1LL << 32) + 3;
    PlayerManager::setInfo({0, GlobalState::playerId, QStringLiteral("mười_ký_tự"), 1500}, image,
                           balance, name);
    EXPECT_EQ(GlobalState::ownAvatarSprite, avatar("avatar_3.svg"));
    EXPECT_EQ(balance->text(), QStringLiteral("1,500"));
    EXPECT_EQ(name->text(), QStringLiteral("mười_ký_tự"));

    PlayerManager::setInfo({2, 4, QStringLiteral("nguyenvanan1"), 1500}, image, balance, name);
    EXPECT_EQ(GlobalState::ownAvatarSprite, avatar("avatar_3.svg"));
    EXPECT_EQ(balance->text(), QStringLiteral("2 K"));
    EXPECT_EQ(name->text(), QStringLiteral("nguyenvana..."));
}
