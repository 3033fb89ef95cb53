#include "engine/button.h"
#include "engine/label.h"
#include "engine/random.h"
#include "shell/game_tip.h"
#include "tests/scripted_table.h"

using namespace Qt::StringLiterals;

namespace {

struct GameTipTest : ScriptedTable {
    const QQuickItem *tip() const
    {
        return search([](const QQuickItem *item) {
            const auto *label = qobject_cast<const Label *>(item);
            return label && label->isVisible() && label->text().contains(u"Chú ý: ");
        });
    }
    void load(const QString &scene)
    {
        Scenes::instance().load(scene);
        run(0.6);
    }
};

} // namespace

TEST_F(GameTipTest, ShowsOnceWhenAGameOpensAndNeverInTheWay)
{
    isPlaying = true;
    turnSlot = mySlot;
    middle = {30, 31};
    seedRandom(3); // the longest one
    goToTable();
    run(0.6);
    ASSERT_TRUE(tip());
    picture(u"game_tip"_s);

    int taps = 0;
    auto *below = qobject_cast<Button *>(create("ButtonElement { width: 1706; height: 960 }"));
    below->setParentItem(Scenes::instance().scene());
    below->stackBefore(search([](const QQuickItem *item) {
        return qobject_cast<const GameTip *>(item) != nullptr;
    }));
    below->onClick([&] { ++taps; });
    click(tip());
    EXPECT_EQ(taps, 1);
    delete below;

    run(1.7);
    picture(u"game_tip_end"_s);
    run(0.3);
    EXPECT_FALSE(tip());
    load(u"TLMN"_s);
    EXPECT_FALSE(tip()) << "the same game has only loaded anew";

    load(u"TableList"_s);
    EXPECT_FALSE(tip());
    load(u"TLMN"_s);
    EXPECT_TRUE(tip());
    load(u"Lobby"_s);
    EXPECT_FALSE(tip()) << "he has left before its end";
}
