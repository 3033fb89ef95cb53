#include "cards/chan/chan_table.h"
#include "practice/practice_server.h"
#include "tests/match_client.h"

using namespace Qt::StringLiterals;

struct ChanMatchTest : MatchClient {
    ChanMatchTest() : MatchClient(u"chan"_s) {}

    // Every card that can be seen lies where nothing moves it any more.
    int cardsShown() const
    {
        int count = 0;
        for (const QQuickItem *item : table()->felt()->childItems())
            count += qobject_cast<const Card *>(item) && item->isVisible();
        return count;
    }
};

TEST_F(ChanMatchTest, WatchesAMatchToItsEndAndLeaves)
{
    enterTable();
    ASSERT_TRUE(live(30, [&] { return table()->isPlaying; }));
    live(1);
    picture(u"chan_deal"_s);
    live(4);
    const auto isOver = [&] { return !table()->seats()->own()->result().isEmpty(); };
    live(40, isOver);
    picture(u"chan_playing"_s);
    ASSERT_TRUE(live(400, isOver)) << (picture(u"chan_stuck"_s), "");
    live(1.5);
    picture(u"chan_result"_s);
    clickIcon(u"back"_s);
    EXPECT_TRUE(waitFor([&] { return isInList(); }));
}
