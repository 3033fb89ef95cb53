#include "engine/button.h"
#include "tests/match_client.h"

using namespace Qt::StringLiterals;

// Three seconds there and back: whatever he taps, nothing shows before that.
struct FarPokerTest : FarLine, MatchClient {
    FarPokerTest() : MatchClient(u"Poker"_s) {}

    QQuickItem *button(const QString &text) const
    {
        return search([&](const QQuickItem *item) {
            const auto *button = qobject_cast<const Button *>(item);
            return button && button->isVisible() && button->text() == text;
        });
    }
};
TEST_F(FarPokerTest, SecondTapPaysNoRaiseThatNobodyHasSeen)
{
    enterTable();
    int calls = 0;
    const auto count = [&](Session &, InMessage &) { ++calls; };
    ASSERT_TRUE(live(120, [&] { return button(u"Theo"_s); }));
    moveAway(1.5);
    practice.on("CALL", count);
    live(0.5);
    const QPointF place = centre(button(u"Theo"_s));
    for (int taps = 0; taps < 5; ++taps) {
        click(place);
        live(0.9);
    }
    EXPECT_EQ(calls, 1);
}
