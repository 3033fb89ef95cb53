/*
 * Loads the table list and checks the tip laid over it: it shows, lets a tap through to the chat
 * below and goes away by itself.
 */
#include "core/global_state.h"
#include "engine/label.h"
#include "engine/random.h"
#include "engine/scenes.h"
#include "lobby/tables/table_places.h"
#include "tests/client.h"

using namespace Qt::StringLiterals;

struct GameTipTest : ClientTest {
    const QQuickItem *tip() const
    {
        return search([](const QQuickItem *item) {
            const auto *label = qobject_cast<const Label *>(item);
            return label && label->isVisible() && label->text().contains(u"Chú ý: ");
        });
    }
};

TEST_F(GameTipTest, LiesOverTheChatLineForAMoment)
{
    logIn();
    // Has to come before the scene is loaded, so that the same tip is drawn each time.
    seedRandom(3); // the longest one
    GlobalState::gameCode = u"1"_s;
    TablePlaces::origin = Origin::Lobby;
    Scenes::instance().load(u"TableList"_s);
    run(0.5);
    ASSERT_TRUE(tip());
    picture(u"game_tip"_s);
    click(tip());
    run(0.5);
    EXPECT_TRUE(label(u"Thế giới"_s)) << "a tap reaches the chat below";
    clickIcon(u"close"_s);
    run(1.6);
    EXPECT_FALSE(tip());
}
