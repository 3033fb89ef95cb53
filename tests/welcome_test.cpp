#include "core/global_state.h"
#include "core/lobby_gate.h"
#include "engine/scenes.h"
#include "lobby/hall/lobby_control.h"
#include "tests/client.h"

using namespace Qt::StringLiterals;

namespace {

struct WelcomeTest : ClientTest {
    // Comes back to the lobby, and waits until the server has told all.
    void openLobby()
    {
        practice.events.announcements.resize(5);
        GlobalState::eventCount = 0; // or what he knows stands there before
        Scenes::instance().load(u"Lobby"_s);
        run(0.1);
        ASSERT_TRUE(waitFor(u"5"_s)) << "the events come last";
        run(0.1);
    }
    bool isOffered(const QString &service) { return label(service) != nullptr; }
};

} // namespace

TEST_F(WelcomeTest, PlayerIsKnownWhereverHeHasGoneMeanwhile)
{
    practice.refuseNext("PLAYER_PROFILE", u"Máy chủ bận"_s);
    LobbyGate::instance()->doLogin(u"demo"_s, u"123456"_s, false);
    ASSERT_TRUE(waitFor(u"Máy chủ bận"_s));
    run(0.3);
    click(u"Đóng"_s);
    practice.answerLate("PLAYER_PROFILE", 15);
    run(1);
    click(u"Phỏm"_s);
    ASSERT_TRUE(waitFor(u"10 K"_s));
    run(6); // it has been asked again
    EXPECT_FALSE(label(u"demo"_s));
    EXPECT_TRUE(waitFor(u"demo"_s));
    EXPECT_TRUE(label(u"500,000"_s));
}

TEST_F(WelcomeTest, RestOfAProfileMayBeUnreadable)
{
    practice.on("PLAYER_PROFILE", [](Session &session, InMessage &) {
        OutMessage profile = Session::answerTo("PLAYER_PROFILE");
        profile.writeAscii(u"demo"_s).writeString({}).writeAscii({}).writeByte(0).writeAscii({});
        session.answer(profile.writeString({}).writeLong(1'234'567).writeLong(8).writeAscii({}));
    });
    logIn();
    EXPECT_TRUE(waitFor(u"1,234,567"_s));
    EXPECT_TRUE(waitFor(u"Chuyển Gold"_s));
}

TEST_F(WelcomeTest, NobodyHearsOfRefusalsOfWhatHeHasNotAsked)
{
    const Command all[] = {"APP.MAINTAIN", "BONUS_BUTTON.SHOW", "HONOUR", "UTIL.GET_HEADLINES",
                           "UTIL.STORE_REVIEW_BYPASS_EX", "EVENT.LIST", "XPOT.INFO",
                           "MINIGAME.GET_POT_ALL", "MINIGAME.LUCKY_STATUS", "TAIXIU.ENTER"};
    for (const Command question : all)
        practice.refuseNext(question, u"Chưa hỗ trợ"_s);
    logIn();
    run(2);
    EXPECT_FALSE(label(u"Chưa hỗ trợ"_s));
}

TEST_F(WelcomeTest, ServerOpensServices)
{
    logIn();
    using Switches = std::pair<int, int>;
    const std::pair<Switches, Switches> cases[] = {
        // transfer and cash-out, as sent and as shown
        {{0, 0}, {0, 0}}, {{1, 1}, {1, 1}}, {{2, 0}, {1, 0}}, {{0, 1}, {1, 0}}, {{1, 2}, {1, 0}},
    };
    for (const auto &[sent, shown] : cases) {
        practice.portal.transferSwitch = sent.first;
        practice.portal.cashOutSwitch = sent.second;
        openLobby();
        EXPECT_EQ(Switches(isOffered(u"Chuyển Gold"_s), isOffered(u"Đổi thưởng"_s)), shown)
            << sent.first << sent.second;
    }
    EXPECT_TRUE(isOffered(u"Giftcode"_s) && isOffered(u"Nhận Gold"_s));
    practice.portal.isUnderReview = true;
    openLobby();
    EXPECT_FALSE(isOffered(u"Giftcode"_s) || isOffered(u"Nhận Gold"_s));
}

TEST_F(WelcomeTest, TickerBringsHeadlinesAndHonours)
{
    const auto texts = [] {
        QSet<QString> texts;
        for (const Label *text : LobbyControl::instance()->loopText->findChildren<Label *>())
            texts << text->text();
        return texts;
    };
    const QString honour = u"Chúc mừng Hoàng Nam vô địch"_s;
    practice.portal.honours = {u"Chúc mừng Thu Trang vừa nổ hũ"_s,
                               u"Chúc mừng <color=yellow>Hoàng Nam</color> vô địch"_s};
    practice.answerLate("HONOUR", 0.2); // behind the headlines
    logIn();
    for (int i = 0; i < 50 && !texts().contains(honour); ++i)
        run(5);
    EXPECT_TRUE(texts().contains(honour));
    picture(u"lobby_headlines"_s);

    practice.portal.honours.clear();
    practice.portal.headlines.clear();
    openLobby();
    run(40);
    EXPECT_EQ(texts().size(), 1);
    EXPECT_TRUE(texts().values().first().startsWith(u"Chào mừng bạn đến với Vantaro"_s));
}
