/*
 * Plays the lobby against a practice server whose answers take seconds, and checks what the player
 * sees in the meantime. The fixture sets the distance before the log-in, so even the first answers
 * are late. Values already known have to stand there at once, unknown ones stay empty, and
 * repeated taps must not lead to needless requests.
 */
#include "core/global_state.h"
#include "core/lobby_gate.h"
#include "engine/scenes.h"
#include "lobby/account/profile_details.h"
#include "lobby/account/profile_panel.h"
#include "tests/client.h"
#include "tests/first_window.h"

using namespace Qt::StringLiterals;

// Three seconds there and back.
struct FarLobbyTest : FarLine, ClientTest {
    FarLobbyTest() { moveAway(1.5); }
};

TEST_F(FarLobbyTest, GoldIsEmptyUntilItIsKnown)
{
    keepsFirstWindow = true;
    LobbyGate::instance()->doLogin(u"demo"_s, u"123456"_s, false);
    ASSERT_TRUE(waitFor([] { return GlobalState::isLoggedIn; }));
    run(2);
    EXPECT_FALSE(label(u"00"_s));
    picture(u"lobby_gold_unknown"_s);
    EXPECT_TRUE(waitFor(u"500,000"_s));
}

TEST_F(FarLobbyTest, WhatHeKnowsStandsThereAtOnce)
{
    logIn();
    ASSERT_TRUE(waitFor(u"2"_s)) << "the events come last";
    run(1);
    click(u"demo"_s);
    run(0.6);
    EXPECT_EQ(shell<ProfilePanel>()->property("chips").value<Label *>()->text(), u"500,000"_s);
    picture(u"profile_awaited"_s);
    clickIcon(u"close"_s);
    run(0.6);
    const QPointer before = Scenes::instance().scene();
    Scenes::instance().load(u"Lobby"_s);
    // The pointer turns null once the old scene is destroyed, so the labels below can't be left
    // over from it.
    ASSERT_TRUE(waitFor([&] { return !before; }));
    // Far less than one exchange, so whatever shows by now was known before the scene was loaded.
    run(0.3);
    for (const QString &known : {u"Chuyển Gold"_s, u"Đổi thưởng"_s, u"2"_s})
        EXPECT_TRUE(label(known)) << known.toStdString();
    picture(u"lobby_again"_s);
}

TEST_F(FarLobbyTest, PagesTurnAsFastAsHeTaps)
{
    constexpr double LongestAnswer = 20; // by the game's clock, however slow the machine is
    QList<int> asked;
    // Pages 1 to 3 hold one match each, numbered 1001 to 1003; from page 4 on the answer is empty.
    practice.on("MATCH.HISTORY", [&](Session &session, InMessage &request) {
        request.readString();
        asked << request.readByte();
        OutMessage page = Session::answerTo("MATCH.HISTORY").writeByte(asked.last() < 4 ? 1 : 0);
        if (asked.last() < 4)
            page.writeLong(1000 + asked.last());
        for (int text = 0; text < 5 && asked.last() < 4; ++text)
            page.writeString(u"0"_s);
        session.answer(page);
    });
    logIn();
    run(1);
    click(u"demo"_s);
    run(0.6);
    click(u"Thông tin chi tiết"_s);
    ASSERT_TRUE(live(LongestAnswer, [&] { return label(u"1001"_s); }));
    const auto number = [] {
        return shell<ProfileDetails>()->property("matches").value<MatchSearch *>()->property("page").toInt();
    };
    const auto tap = [&](int times) {
        for (int taps = 0; taps < times; ++taps)
            clickIcon(u"arrow_right"_s);
    };
    tap(4);
    run(0.1);
    EXPECT_EQ(number(), 5);
    EXPECT_TRUE(label(u"1001"_s));
    picture(u"profile_matches_turning"_s);
    ASSERT_TRUE(live(LongestAnswer, [&] { return number() == 1; })) << "there is no fifth one";
    // Four quick taps lead from page 1 to 5, but pages 3 and 4 are passed over without a request.
    // Page 5 turns out empty, which brings him back to page 1.
    EXPECT_EQ(asked, QList<int>({1, 2, 5}));
    tap(2);
    EXPECT_TRUE(live(LongestAnswer, [&] { return label(u"1003"_s); })) << "but there are others";
    EXPECT_EQ(number(), 3);
}

TEST_F(FarLobbyTest, SameNameIsSearchedForOnce)
{
    logIn();
    openService(u"Chuyển Gold"_s);
    click(u"Tìm người chơi"_s);
    type(u"lan"_s);
    clickIcon(u"search"_s);
    run(1.5);
    clickIcon(u"search"_s);
    // This ends 3.3 seconds after the first search, enough for its answer. A second search sent at
    // 1.5 seconds would be answered only after 4.5.
    run(1.8);
    EXPECT_TRUE(label(u"lan"_s));
}
