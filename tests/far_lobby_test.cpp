#include "core/global_state.h"
#include "core/lobby_gate.h"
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
