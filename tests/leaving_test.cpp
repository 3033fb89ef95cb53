#include "tests/pot_table.h"

using namespace Qt::StringLiterals;

// A server that empties seats while a match is on, and deals it to its end.
struct LeavingCase {
    bool hasPot;
    bool isOwnSeat;
    bool isOver;

    friend void PrintTo(const LeavingCase &test, std::ostream *out)
    {
        *out << (test.hasPot ? "a pot, " : "cards, ") << (test.isOwnSeat ? "his own seat" : "the other's")
             << (test.isOver ? ", after the end" : ", before the end");
    }
};

struct LeavingTest : PotPushes, testing::WithParamInterface<LeavingCase> {
    LeavingTest() : PotPushes(u"xito"_s, u"XiTo"_s, u"callTurn"_s)
    {
        if (!GetParam().hasPot) {
            gameCode = u"1"_s;
            scene = u"TLMN"_s;
            turnState = u"turn"_s;
        }
        players = {{0, u"lan"_s, 100'000}, {2, u"demo"_s, 100'000}};
    }
    void writeBoard(OutMessage &board) const override
    {
        if (GetParam().hasPot)
            PotPushes::writeBoard(board);
        else
            ScriptedTable::writeBoard(board);
    }
};

TEST_P(LeavingTest, WhoHasRegisteredSeesHisMatchToItsEnd)
{
    const auto empty = [this] {
        const int slot = GetParam().isOwnSeat ? mySlot : 0;
        players.removeIf([=](const Player &player) { return player.slot == slot; });
        mySlot = GetParam().isOwnSeat ? -1 : mySlot;
        sitDown(slot, {});
    };
    open(500);
    startMatch();
    run(2);
    clickIcon(u"back"_s);
    ASSERT_TRUE(table()->leaving()->isRegistered());
    if (!GetParam().isOver) {
        isPlaying = true;
        empty();
        run(3);
        EXPECT_EQ(leaves, 0) << "he can still win it";
    }
    isPlaying = false;
    endMatch({{2, {1, 3000}}, {0, {4, -3000}}});
    if (GetParam().isOver)
        empty();
    run(0.9);
    EXPECT_EQ(leaves, 0);
    EXPECT_TRUE(label(u"+3,000"_s) || label(u"+3 K"_s)) << "he reads it";
    run(1.5);
    EXPECT_EQ(leaves, 1);
}

INSTANTIATE_TEST_SUITE_P(Tables, LeavingTest,
                         testing::Values(LeavingCase{false, false, false}, LeavingCase{false, false, true},
                                         LeavingCase{false, true, false}, LeavingCase{false, true, true},
                                         LeavingCase{true, false, false}, LeavingCase{true, true, false},
                                         LeavingCase{true, true, true}));

struct CalledOffTest : ScriptedTable {};

// From a second before its time on, the end of the countdown is the beginning of the match.
TEST_F(CalledOffTest, WhoHasRegisteredGoesUnlessTheMatchBegins)
{
    open();
    for (const bool begins : {true, false}) {
        leaves = 0;
        setTurn(-2, 5);
        run(begins ? 4.5 : 2);
        setTurn(-2, 0);
        qobject_cast<SeatedTable *>(Scenes::instance().scene())->registerQuit();
        run(0.5);
        EXPECT_EQ(leaves, begins ? 0 : 1);
        if (!begins)
            return;
        startMatch();
        run(3);
        EXPECT_EQ(leaves, 0);
        endMatch({{2, {1, 3000}}, {0, {4, -3000}}});
        run(3);
        EXPECT_EQ(leaves, 1);
        ASSERT_TRUE(waitFor(u"Đóng"_s)); // this server has no list to go back to
        click(u"Đóng"_s);
        open();
    }
}
