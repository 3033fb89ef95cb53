/*
 * Tests the lobby as a visitor and as a player who has logged in. A visitor is asked to log in
 * whatever he taps, until one tap makes him a guest. For a player, each game, slot, small game and
 * service is opened and closed again, and after most of them the lobby must be back in its place.
 * What has no scene yet has to answer with a message instead.
 */
#include "core/games.h"
#include "core/global_state.h"
#include "engine/scenes.h"
#include "shell/account_panels.h"
#include "shell/shell.h"
#include "tests/client.h"
#include "windows/floating_game.h"
#include "tests/device.h"

using namespace Qt::StringLiterals;

namespace {

struct LobbyTest : ClientTest {
    void enter()
    {
        logIn();
        run(1);
    }
    // Being in the lobby takes more than the scene's name: the blocks slide out to make way for a
    // panel, so the games have to be enabled and back inside the left edge. The call itself lets a
    // second pass.
    bool isInLobby()
    {
        run(1); // panels close, then the blocks slide back
        const QQuickItem *games = label(u"Tiến Lên"_s);
        return games && games->isEnabled() && centre(games).x() > 0;
    }
};

} // namespace

TEST_F(LobbyTest, VisitorIsInvitedAndPlaysInOneTap)
{
    run(1);
    picture(u"lobby_visitor"_s);
    window.resize(2400, 1080);
    run(0.2);
    picture(u"lobby_visitor_wide"_s);
    window.resize(1706, 960);
    for (const QString &icon : {u"tlmn"_s, u"tai_xiu"_s, u"fish"_s, u"gift"_s, u"mail"_s}) {
        // Nobody has logged in yet, so each of these leads to the login panel, known by its box
        // for remembering the password. It is closed again, or it would lie over the next icon.
        clickIcon(icon);
        run(0.3);
        EXPECT_TRUE(label(u"Nhớ mật khẩu"_s)) << icon.toStdString();
        shell<AccountPanels>()->showLogPanel(false);
        run(0.3);
    }
    EXPECT_FALSE(label(u"Đổi thưởng"_s));
    click(u"Chơi ngay"_s);
    ASSERT_TRUE(waitFor([] { return !GlobalState::accountName.isEmpty(); }));
    run(0.5);
    picture(u"lobby_guest"_s);
    EXPECT_FALSE(label(u"Chơi ngay"_s));
    EXPECT_TRUE(label(GlobalState::accountName));
    EXPECT_TRUE(isInLobby());
}

TEST_F(LobbyTest, EveryGameOpensOrSaysThatItComes)
{
    enter();
    picture(u"lobby"_s);
    window.resize(2400, 1080);
    run(0.2);
    picture(u"lobby_wide"_s);
    window.resize(1706, 960);
    for (const Game &game : allGames()) {
        clickIcon(game.icon);
        // The list of known scenes decides what to expect, so a game that gets its scene later is
        // tested fully without a change here.
        if (!SceneName::all().contains(game.entry)) {
            dismiss(u"Tính năng đang phát triển."_s);
        } else {
            ASSERT_TRUE(waitFor([&] { return Scenes::instance().current() == game.entry; }));
            EXPECT_EQ(GlobalState::gameCode, game.code);
            run(0.5);
            EXPECT_TRUE(label(game.title.toString()));
            clickIcon(u"back"_s);
            ASSERT_TRUE(waitFor([] { return Scenes::instance().current() == u"Lobby"; }));
        }
        ASSERT_TRUE(isInLobby()) << game.icon.data();
    }
    for (const auto &[icon, scene] : {std::pair(u"chest"_s, u"Chest"_s), {u"bird"_s, u"Bird"_s},
                                      {u"fish"_s, u"Fish"_s}}) {
        clickIcon(icon);
        if (!SceneName::all().contains(scene)) {
            dismiss(u"Tính năng đang phát triển."_s);
        } else {
            // The scene is copied into the lambda under its own name, because before C++20 a
            // structured binding can't be captured directly.
            ASSERT_TRUE(waitFor([&, scene = scene] { return Scenes::instance().current() == scene; }));
            run(0.5);
            clickIcon(u"back"_s);
            ASSERT_TRUE(waitFor([] { return Scenes::instance().current() == u"Lobby"; }));
        }
        ASSERT_TRUE(isInLobby());
    }
    // Creating the name registers a scene for it. This comes after the loop above, which would
    // otherwise take the bird for a finished slot.
    SceneName(u"Bird"_s, QUrl::fromLocalFile(u"" TESTS_FOLDER "/Motions.qml"_s).toString());
    clickIcon(u"bird"_s);
    // A slot shows its name over the lobby before it opens: at 0.9 seconds the lobby is still
    // there, at 1.1 the scene has changed.
    run(0.9);
    EXPECT_EQ(Scenes::instance().current(), u"Lobby"_s);
    EXPECT_TRUE(label(u"BIRD"_s));
    picture(u"lobby_opens_slot"_s);
    run(0.2);
    EXPECT_EQ(Scenes::instance().current(), u"Bird"_s);
    Scenes::instance().load(u"Lobby"_s);
    run(1);
    for (const QString &icon : {u"bau_cua"_s, u"lucky_wheel"_s,
                                u"slot_3x3"_s, u"slot_one_line"_s, u"slot_zombie"_s}) {
        const auto window = [this] {
            return search([](const QQuickItem *item) {
                return item->isVisible() && qobject_cast<const FloatingGame *>(item);
            });
        };
        clickIcon(icon);
        ASSERT_TRUE(waitFor([&] { return window(); })) << icon.toStdString();
        run(0.4);
        if (icon == u"bau_cua")
            picture(u"lobby_mini_game"_s);
        clickIcon(u"close"_s);
        run(0.3);
    }
}

TEST_F(LobbyTest, WhatIsTappedLaterGoesBeforeASlotThatIsAboutToOpen)
{
    enter();
    for (const QString &icon : {u"settings"_s, u"event"_s, u"chat"_s, u"bau_cua"_s}) {
        clickIcon(u"chest"_s);
        run(0.2);
        clickIcon(icon);
        // With the 0.2 seconds before, this is well past the 1.1 at which a slot has opened, so
        // the second tap must have called it off.
        run(1.5);
        ASSERT_EQ(Scenes::instance().current(), u"Lobby"_s) << icon.toStdString();
        clickIcon(u"close"_s);
        run(1);
    }
}

TEST_F(LobbyTest, EveryServiceOpensAndLeadsBack)
{
    // Put in place before anything is tapped, so that links are collected here.
    const SeenLinks &links = Links::use<SeenLinks>();
    enter();
    const std::pair<QString, QString> services[] = {
        {u"Nạp Gold"_s, u"THẺ CÀO"_s},   {u"Đổi thưởng"_s, u"Thẻ cào"_s},
        {u"Chuyển Gold"_s, u"Chuyển Gold"_s}, {u"Nhận Gold"_s, u"Mời bạn bè"_s},
        {u"Giftcode"_s, u"Nhận quà"_s},   {u"Góp ý"_s, u"PHẢN HỒI, GÓP Ý"_s},
        {u"trophy"_s, u"Đại gia"_s},      {u"mail"_s, u"Hòm thư"_s}, {u"event"_s, u"Nổ hũ thế nào?"_s},
        {u"chat"_s, u"Nhập tin nhắn…"_s}, {u"settings"_s, u"Cài đặt"_s},  {u"demo"_s, u"Thông tin cá nhân"_s},
    };
    for (const auto &[button, content] : services) {
        // The first text is either a caption or the name of an icon, and a caption goes first.
        if (label(button))
            click(button);
        else
            clickIcon(button);
        if (button == u"Đổi thưởng") {
            // Caught while the blocks are still moving.
            run(0.2);
            picture(u"lobby_makes_way"_s);
        }
        ASSERT_TRUE(waitFor(content)) << button.toStdString();
        run(0.6);
        if (button == u"Đổi thưởng")
            picture(u"service_coming"_s);
        clickIcon(u"close"_s);
        ASSERT_TRUE(isInLobby()) << button.toStdString();
    }
    click(u"Sự kiện"_s);
    run(0.2);
    picture(u"lobby_events"_s);
    click(u"Fanpage Vantaro"_s);
    // The count runs over the whole test, so it also shows that none of the services above has
    // opened a link.
    EXPECT_EQ(links.seen.size(), 1);
}
