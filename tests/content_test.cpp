#include "core/content.h"

#include "engine/device/device.h"
#include "engine/device/options.h"
#include "engine/scenes.h"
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

TEST(ContentTest, BundleSceneHandsOverToTheLoadingScene)
{
    struct Phone : Device {
        void keepAwake() override { isAwake = true; }
        bool isAwake = false;
    };
    const Phone &phone = Device::use<Phone>();
    const SceneName loading(QStringLiteral("Loading"), QStringLiteral("qrc:/Engine/Label.qml"));
    Stage stage;
    stage.create("import Core\nAssetBundleScene {}");
    EXPECT_TRUE(phone.isAwake);
    EXPECT_EQ(Scenes::instance().current(), QStringLiteral("Loading"));
}
