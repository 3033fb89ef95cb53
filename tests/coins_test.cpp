/*
 * Sends coins between two avatars and checks how many are in view at chosen moments. The tests
 * count visible children of FlyingCoins, since used coins stay there hidden until another flight
 * takes them.
 */
#include "engine/scenes.h"
#include "shell/flying_coins.h"
#include "tests/client.h"

using namespace Qt::StringLiterals;

struct CoinsTest : ClientTest {
    Element *seat(const QByteArray &avatar, const QByteArray &place)
    {
        Element *seat = create("Avatar { source: 'qrc:/Core/art/avatars/avatar_" + avatar
                               + ".svg'; place: Qt.point(" + place + ") }");
        seat->setParentItem(Scenes::instance().scene());
        return seat;
    }
    QList<Element *> coins()
    {
        QList<Element *> flying;
        for (QQuickItem *coin : shell<FlyingCoins>()->childItems()) {
            if (coin->isVisible())
                flying << qobject_cast<Element *>(coin);
        }
        return flying;
    }

    // Created after the ClientTest base, whose constructor has already loaded the scene they are
    // put into.
    Element *payer = seat("3", "-700, -200");
    Element *winner = seat("7", "500, 250");
};

TEST_F(CoinsTest, CoinsFlyFromSeatToSeatAndAreUsedAgain)
{
    FlyingCoins *effect = shell<FlyingCoins>();
    for (int flight = 0; flight < 2; ++flight) {
        // The last argument holds the flight back for 0.2 seconds: none is in view at 0.18, and
        // six to eight are at 0.53.
        effect->flyCoins(FlyingCoins::Kind::Line, 10, payer, winner, 0.2);
        run(0.18);
        EXPECT_EQ(coins().size(), 0);
        run(0.35);
        EXPECT_NEAR(double(coins().size()), 7, 1);
        picture(u"coins_fly"_s);
        run(0.15);
        for (const Element *coin : coins()) {
            // A coin may shrink only near its goal, here within 50 of the winner at 500, 250.
            if (coin->scaling().x() < 1) {
                EXPECT_LE(std::abs(coin->place().x() - 500), 50);
                EXPECT_LE(std::abs(coin->place().y() - 250), 50);
            }
        }
        run(1);
        EXPECT_EQ(coins().size(), 0);
    }
    // Two flights of ten would leave 20 children if coins weren't used again.
    EXPECT_LE(effect->childItems().size(), 14);
}

TEST_F(CoinsTest, CoinsBurstFromAWinner)
{
    shell<FlyingCoins>()->flyCoins(FlyingCoins::Kind::FireWorks, 10, winner);
    run(0.3);
    EXPECT_EQ(coins().size(), 11);
    picture(u"coins_fireworks"_s);
    run(0.25);
    // The number passed isn't the total: asked for 10, the burst shows 11 at 0.3 seconds and 20 at
    // 0.55.
    EXPECT_EQ(coins().size(), 20);
    run(3);
    shell<FlyingCoins>()->flyCoins(FlyingCoins::Kind::Volcano, 20, winner);
    run(1.1);
    picture(u"coins_volcano"_s);
    run(2);
    EXPECT_EQ(coins().size(), 0);
}

TEST_F(CoinsTest, NothingFliesOnWhenThePlayerLeaves)
{
    FlyingCoins *effect = shell<FlyingCoins>();
    effect->flyCoins(FlyingCoins::Kind::Line, 10, payer, winner);
    run(0.3);
    effect->delCoins();
    EXPECT_EQ(coins().size(), 0);
    // Coins that hadn't set out yet must not appear later either.
    run(0.5);
    EXPECT_EQ(coins().size(), 0);
    effect->flyCoins(FlyingCoins::Kind::Line, 1, payer, winner);
    run(0.4);
    ASSERT_EQ(coins().size(), 1);
    // A coin stopped in mid-flight may be used again and must start at full size.
    EXPECT_EQ(coins().constFirst()->scaling(), QPointF(1, 1));
}
