/*
 * Checks the state shared by the whole client: how balances are stored and told, and what a
 * log-out clears. The state is static and outlives each test, so the tests set what they compare.
 */
#include "core/global_state.h"

#include "tests/stage.h"

TEST(GlobalStateTest, BalancesAreStoredAndTold)
{
    GlobalState::setMoney(Money::Chip, 200);
    QList<Money> told;
    auto screen = std::make_unique<QObject>();
    QObject::connect(&GlobalState::events(), &GlobalState::moneyChanged, screen.get(),
                     [&](Money kind) { told << kind; });
    // Too large for 32 bits, so a narrower type on the way would show. The 200 before it becomes
    // the previous balance.
    GlobalState::setMoney(Money::Chip, 1LL << 40);
    GlobalState::setMoney(Money::Man, 7);
    // Destroying the receiver ends the connection: the 8 is stored but no longer told.
    screen.reset();
    GlobalState::setMoney(Money::Man, 8);

    EXPECT_EQ(told, QList<Money>({Money::Chip, Money::Man}));
    EXPECT_EQ(GlobalState::previousChipBalance, 200);
    EXPECT_EQ(GlobalState::chipBalance, 1LL << 40);
    EXPECT_EQ(GlobalState::manBalance, 8);
}

TEST(GlobalStateTest, LogOutForgetsThePlayerAndKeepsThePlace)
{
    // Everything is first moved off its cleared value, or resetState could do nothing and still
    // pass.
    GlobalState::isLoggedIn = GlobalState::storeReviewMode = true;
    GlobalState::canTransfer = GlobalState::canCashOut = true;
    GlobalState::eventCount = 3;
    GlobalState::playerId = 5;
    GlobalState::accountName = GlobalState::table.password = QStringLiteral("secret");
    GlobalState::gameCode = QStringLiteral("poker");
    GlobalState::resetState();
    EXPECT_FALSE(GlobalState::isLoggedIn || GlobalState::storeReviewMode);
    EXPECT_FALSE(GlobalState::canTransfer || GlobalState::canCashOut);
    EXPECT_EQ(GlobalState::eventCount, 0);
    EXPECT_EQ(GlobalState::playerId, 0);
    EXPECT_EQ(GlobalState::accountName + GlobalState::table.password, QString());
    EXPECT_EQ(GlobalState::reviewMatchId, -1);
    EXPECT_EQ(GlobalState::gameCode, QStringLiteral("poker"));
}
