#include "tests/chess_client.h"

using namespace Qt::StringLiterals;

namespace {

// He plays red, and Lan gives check.
struct ChessCheckTest : ChessTableTest {
    void begin(const QString &code, Chess::Rules rules, const QList<std::pair<int, int>> &men,
               const QSet<int> &covered = {})
    {
        ASSERT_NO_FATAL_FAILURE(sitWithLan(code));
        Chess::Board board(rules);
        for (const auto &[square, id] : men) {
            board.put(square, id);
            board.men[square].isCovered = covered.contains(square);
        }
        game().nextStart = board;
        live(0.5);
        click(u"Bắt đầu"_s);
        ASSERT_TRUE(live(5, [&] { return isOwnTurn(); }));
        live(0.5);
    }
    // The squares of the kings that have the sign.
    QList<int> inCheck() const
    {
        const double cell = at(1).x() - at(0).x();
        QList<int> squares;
        for (int square = 0; square < rules().squares(); ++square) {
            const QPointF corner = at(square) + QPointF(cell, -cell) * 0.35;
            if (search([=](const QQuickItem *item) {
                    return item->isVisible() && item->property("text") == u"!"_s
                           && (centre(item) - corner).manhattanLength() < 5;
                }))
                squares << square;
        }
        return squares;
    }
    void answer(int from, int to)
    {
        const int before = position().moves();
        EXPECT_EQ(lan->play(from, to), QString());
        ASSERT_TRUE(live(5, [&] { return position().moves() > before; }));
        live(0.5);
    }
};

TEST_F(ChessCheckTest, TheSignStandsAtTheKingForAsLongAsHeIsInCheck)
{
    ASSERT_NO_FATAL_FAILURE(begin(u"chess"_s, Chess::Rules::Western,
                                  {{4, 8}, {7, 25}, {8, 48}, {10, 50}, {56, -8}, {59, -24}, {47, -40}}));
    carry(7, 15);
    ASSERT_TRUE(live(5, [&] { return position().moves() == 1; }));
    EXPECT_EQ(inCheck(), QList<int>());
    answer(59, 60);
    EXPECT_EQ(inCheck(), QList{4});
    live(6);
    EXPECT_EQ(chess()->seats()->own()->note(), QString()) << "the warning has passed";
    EXPECT_EQ(inCheck(), QList{4});

    carry(8, 16); // the server refuses it
    ASSERT_TRUE(waitFor(u"Vua của bạn sẽ bị chiếu"_s));
    live(0.5);
    EXPECT_EQ(inCheck(), QList{4});
    comeBack();
    live(0.5);
    EXPECT_EQ(inCheck(), QList{4}) << "nobody has warned him there";
    click(at(15)); // his rook could take the horse, if he weren't in check
    picture(u"chess_in_check"_s);

    practice.on("PLAY", [](Session &session, InMessage &) {
        session.refuse("PLAY", u"Chờ một chút"_s);
    });
    carry(15, 12);
    EXPECT_EQ(inCheck(), QList<int>()) << "his rook stands between them";
    ASSERT_TRUE(waitFor(u"Chờ một chút"_s));
    live(0.5);
    EXPECT_EQ(inCheck(), QList{4});

    click(u"Xin hàng"_s);
    live(0.5);
    click(u"Đồng ý"_s);
    ASSERT_TRUE(live(5, [&] { return result() == u"THUA"; }));
    EXPECT_EQ(inCheck(), QList<int>()) << "nobody is to move";
    chess()->getTableDataEx();
    live(0.5);
    EXPECT_EQ(inCheck(), QList<int>());
}

TEST_F(ChessCheckTest, NobodyIsInCheckByAPieceThatHasYetToTurnOver)
{
    ASSERT_NO_FATAL_FAILURE(begin(u"mystery_xiangqi"_s, Chess::Rules::Hidden,
                                  {{3, 8}, {8, 33}, {85, -8}, {81, -33}, {89, -34}}, {8, 89}));
    practice.on("PLAY", [](Session &, InMessage &) {});
    carry(8, 4);
    live(0.5);
    EXPECT_FALSE(showsPiece(8));
    EXPECT_EQ(inCheck(), QList<int>()) << "it may be no rook";
    session().push(OutMessage("MOVE").writeByte(8).writeByte(4).writeByte(1).writeByte(33).writeByte(34));
    EXPECT_TRUE(waitFor([&] { return inCheck() == QList{85}; }));
    live(1);
    click(at(4)); // what he can take is lit, too
    picture(u"chess_gives_check"_s);
}

TEST_F(ChessCheckTest, AReplayShowsEachCheckForwardsAndBackwards)
{
    ASSERT_NO_FATAL_FAILURE(watchAgain({u"f2f3"_s, u"e7e5"_s, u"g2g4"_s, u"d8h4"_s}));
    const auto press = [this](const QString &key, int times = 1) {
        for (; times > 0; --times)
            clickIcon(key);
        live(3);
        return inCheck();
    };
    EXPECT_EQ(press(u"arrow_right"_s, 3), QList<int>());
    EXPECT_EQ(press(u"arrow_right"_s), QList{4});
    EXPECT_EQ(press(u"arrow_left"_s), QList<int>());
    EXPECT_EQ(press(u"arrow_right"_s), QList{4});
}

} // namespace
