#include "engine/button.h"
#include "tests/match_client.h"

using namespace Qt::StringLiterals;

// Plays hands at one of the tables with bets, by clicking.
struct BettingTablesTest : MatchClient {
    explicit BettingTablesTest(const QString &game, const QString &name)
        : MatchClient(game), m_name(name)
    {
    }

    // Over the seats stand the same words, for what somebody has done.
    QQuickItem *buttonOf(const QString &text) const
    {
        return search([&](const QQuickItem *item) {
            const auto *button = qobject_cast<const Button *>(item);
            return button && button->isVisible() && button->text().startsWith(text); // an amount may follow
        });
    }
    // The first of these buttons that he sees.
    QString asked(const QStringList &buttons) const
    {
        for (const QString &button : buttons) {
            if (buttonOf(button))
                return button;
        }
        return {};
    }
    void playHands(int hands, const QStringList &buttons)
    {
        enterTable();
        for (int hand = 1; hand <= hands; ++hand) {
            ASSERT_TRUE(live(60, [&] { return table()->isPlaying; }));
            while (live(200, [&] { return !asked(buttons).isEmpty() || !result().isEmpty(); })
                   && result().isEmpty()) {
                live(0.7);
                const QString raise = u"Tố"_s;
                const bool raises = !m_seen.contains(raise) && buttonOf(raise); // once
                const QString button = raises ? raise : asked(buttons);
                if (button.isEmpty())
                    continue;
                if (!m_seen.contains(button))
                    picture(m_name + u"_%1"_s.arg(m_seen.size()));
                m_seen << button;
                const QPointF place = buttonOf(button)->mapToScene({40, 40});
                click(place);
                click(place); // whatever lies below it
                live(0.5);
                EXPECT_FALSE(buttonOf(u"Tố cáo"_s)) << "somebody's profile";
            }
            live(0.9);
            picture(m_name + u"_end_%1"_s.arg(hand));
            if (hand < hands)
                live(5);
        }
        live(0.3);
        clickIcon(u"back"_s);
        EXPECT_TRUE(waitFor([&] { return isInList(); }));
    }

    const QString m_name;
    QStringList m_seen;
};

struct XiToTest : BettingTablesTest {
    XiToTest() : BettingTablesTest(u"Xì Tố"_s, u"xi_to"_s) {}
};
TEST_F(XiToTest, PlaysThreeHandsAndLeaves)
{
    playHands(3, {u"Đặt"_s, u"Theo"_s, u"Xem"_s, u"Tất tay"_s});
}

struct PokerTest : BettingTablesTest {
    PokerTest() : BettingTablesTest(u"Poker"_s, u"poker"_s) {}
};
TEST_F(PokerTest, PlaysThreeHandsAndLeaves)
{
    playHands(3, {u"Đặt"_s, u"Theo"_s, u"Xem"_s, u"Tất tay"_s});
}

struct XiDachTest : BettingTablesTest {
    XiDachTest() : BettingTablesTest(u"Xì Dzách"_s, u"xi_dach"_s) {}
};
TEST_F(XiDachTest, PlaysThreeHandsAndLeaves)
{
    playHands(3, {u"Đặt"_s, u"Dằn bài"_s});
}
