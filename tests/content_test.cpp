#include "core/content.h"

#include "engine/device/options.h"
#include "tests/stage.h"

TEST(ContentTest, GamesLieInBundlesOfFixedNames)
{
    options().downloadHost = QStringLiteral("games.example:8444");
    EXPECT_EQ(GameUtil::versionBaseUrl(), QStringLiteral("https://games.example:8444/gamedata/"));

    const std::pair<const char *, const char *> cases[] = {
        {"chest", "data-release-android-chest.dlc"},
        {"main", "data-release-android.dlc"},
        {"Chest", ""},
        {"", ""},
    };
    for (const auto &[key, file] : cases)
        EXPECT_EQ(GameUtil::bundleFileName(QLatin1String(key)), QLatin1String(file));
}
