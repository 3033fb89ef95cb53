#include "lobby/settings/setting_control.h"

#include "core/global_state.h"
#include "core/money_manager.h"
#include "core/player_profile.h"
#include "core/sound_manager.h"
#include "engine/scenes.h"
#include "lobby/hall/bundles.h"
#include "net/server_connection.h"
#include "tests/client.h"

using namespace Qt::StringLiterals;

namespace {

struct SettingsTest : ClientTest {
    SettingsTest()
    {
        logIn();
        Shell::instance()->showLauncher(true); // it must not be in the way
    }

    void open()
    {
        shell<SettingControl>()->openSettingPanel();
        run(0.4);
    }
    void flip(SettingControl::Switch which)
    {
        click(shell<SettingControl>()->switches[which]);
        run(0.2);
    }
    static QList<int> kept()
    {
        return {stored<int>(u"mute"_s), stored<int>(u"mute_bg"_s), stored<int>(u"invite"_s)};
    }
};

} // namespace

TEST_F(SettingsTest, SwitchesActAtOnceAndAreKept)
{
    using enum SettingControl::Switch;
    SoundManager &sounds = SoundManager::instance();
    open();
    picture(u"settings"_s);
    flip(Sound);
    flip(Invitations);
    EXPECT_EQ(kept(), QList<int>({1, 0, 1}));
    EXPECT_FALSE(sounds.isSoundOn());
    EXPECT_TRUE(sounds.isMusicOn());
    picture(u"settings_off"_s);
    flip(Music);
    flip(Sound);
    EXPECT_EQ(kept(), QList<int>({0, 1, 1}));
    EXPECT_TRUE(sounds.isSoundOn());
    EXPECT_FALSE(sounds.isMusicOn());

    clickIcon(u"close"_s);
    EXPECT_FALSE(label(u"Cài đặt"_s));
    store(u"mute"_s, 2);
    open();
    EXPECT_TRUE(shell<SettingControl>()->switches[Sound]->isChecked());
    EXPECT_FALSE(shell<SettingControl>()->switches[Music]->isChecked());
}

TEST_F(SettingsTest, TableOffersNoWayOut)
{
    open();
    click(u"Bảng xếp hạng"_s);
    EXPECT_TRUE(waitFor(u"Đại gia"_s));
    run(0.3);

    open();
    load(u"Motions.qml"_s);
    EXPECT_FALSE(label(u"Cài đặt"_s)) << "the lobby that it served is gone";
    open();
    EXPECT_FALSE(label(u"Đăng xuất"_s));
    picture(u"settings_table"_s);
    click(u"Góp ý"_s);
    run(0.3);
    EXPECT_FALSE(label(u"Cài đặt"_s));
    EXPECT_TRUE(label(u"PHẢN HỒI, GÓP Ý"_s));
    picture(u"settings_feedback"_s);
}

TEST_F(SettingsTest, LogOutLeavesNothingOfThePlayer)
{
    Element *lobby = Scenes::instance().scene();
    const QPointer<Bundles> bundles = new Bundles(lobby);
    practice.content.sentPart = 0.5;
    bundles->loadData(u"fish"_s);
    ASSERT_TRUE(waitFor([&] { return bundles->property("progress").toDouble() > 0; }));
    open();
    flip(SettingControl::Switch::Sound);
    practice.answerLate("PLAYER_PROFILE", 0.1);
    askPlayerProfile(GlobalState::playerId, {}, lobby, rememberOwnProfile);
    const MoneyManager &shown = MoneyManager::instance();
    GlobalState::setMoney(Money::Chip, 7'000'000);
    run(0.5);
    EXPECT_NE(shown.shownChips(), QString());
    click(u"Đăng xuất"_s);

    ASSERT_TRUE(waitFor([] { return server().isOpen(); }));
    run(3);
    EXPECT_FALSE(GlobalState::isLoggedIn);
    EXPECT_EQ(GlobalState::accountName, QString());
    EXPECT_EQ(shown.shownChips(), QString());
    EXPECT_FALSE(bundles);
    EXPECT_EQ(practice.sessions().size(), 1);
    EXPECT_FALSE(SoundManager::instance().isSoundOn());
    EXPECT_TRUE(label(u"Đăng nhập"_s));
    for (const QString &his : {u"demo"_s, u"1+"_s, u"5"_s, u"Đổi thưởng"_s, u"QUAY : 3"_s})
        EXPECT_FALSE(label(his)) << his.toStdString();
    picture(u"logged_out"_s);
    logIn(u"lan"_s);
    EXPECT_EQ(GlobalState::accountName, u"lan"_s);
}
