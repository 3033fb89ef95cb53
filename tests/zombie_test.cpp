/*
 * Plays the slot_zombie game through its window, with the practice server's replies fixed in
 * advance, and checks what the player sees. Each test opens the game by shortcut, clicks buttons
 * by their captions and lets time pass in small steps, so that a picture or an amount can be
 * checked in the middle of a round. Covered are the multiplied win, fast play, too few chips, the
 * bets on offer and the list of winners.
 */
#include "core/global_state.h"
#include "slots/machine/win_lines.h"
#include "tests/slot_player.h"

using namespace Qt::StringLiterals;

namespace {

// Three bats on a diagonal win two stakes, and the last reels make twelve of them.
const QList<int> twelveStakes{5, 3, 4, 6, 5, 7, 6, 7, 5, 1, 2, 1, 1, 3, 1};

struct ZombieTest : SlotPlayer {
    void open()
    {
        // The tap only starts the opening; canSpin() turns true once the game can take a bet, and
        // the short wait after it lets the window settle.
        shell<Shortcuts>()->open(u"slot_zombie"_s);
        ASSERT_TRUE(waitFor([this] { return game() && game()->canSpin(); }));
        live(0.3);
    }
    int drawnLines() const { return game()->property("winLines").value<WinLines *>()->shown(); }
    void spinTo(const QList<int> &cells)
    {
        // The cells have to be set before the click, since they decide the spin which that click
        // asks for.
        practice.slotGames.next = cells;
        click(u"QUAY"_s);
        ASSERT_TRUE(waitFor([this] { return !isDue(); }));
    }
};

} // namespace

TEST_F(ZombieTest, LinesAreDrawnWhileTheLastReelsStillMultiply)
{
    open();
    const qint64 before = chips();
    spinTo(twelveStakes);
    liveUntil([this] { return turningReels() == 2; });
    live(0.02);
    // With two reels still turning the line is already drawn, and the win stands at two stakes of
    // 100, not yet multiplied.
    EXPECT_EQ(drawnLines(), 1);
    EXPECT_EQ(won(), 200);
    live(0.1);
    picture(u"zombie_multiplying"_s);
    liveUntil([this] { return !isTurning(); });
    // The reels have stopped but the amount is still 200; it reaches 1200 during the next 0.9
    // seconds.
    EXPECT_EQ(won(), 200);
    live(0.9);
    EXPECT_EQ(won(), 1200);
    settle();
    picture(u"zombie_multiplied"_s);
    // The 1200 includes the 200 shown first: one stake goes out and twelve come in, a gain of
    // 1100.
    EXPECT_EQ(chips(), before - 100 + 1200);
    EXPECT_EQ(drawnLines(), 1) << "until the next spin";
    spin(Outcome::Loss);
    EXPECT_EQ(drawnLines(), 0);
    settle();
    EXPECT_EQ(won(), 0);
}

TEST_F(ZombieTest, SuperSpeedLeavesOutTheCounting)
{
    open();
    click(u"Nhanh"_s);
    spinTo(twelveStakes);
    EXPECT_LT(liveUntil([this] { return !isTurning(); }), 0.5);
    live(0.04);
    EXPECT_EQ(won(), 1200);
    click(u"Nhanh"_s); // not while it plays
    settle();
    spinTo(twelveStakes);
    // As quick as the first spin, so the click during that round did not switch the speed back.
    EXPECT_LT(liveUntil([this] { return !isTurning(); }), 0.5);
}

TEST_F(ZombieTest, NobodySpinsWithoutChips)
{
    open();
    const qint64 before = chips();
    // One chip short of the stake of 100.
    GlobalState::setMoney(Money::Chip, 99);
    for (const QString &button : {u"QUAY"_s, u"Tự quay"_s}) {
        click(button);
        dismiss(u"Không đủ tiền cược."_s);
        EXPECT_FALSE(game()->isPlaying() || game()->isAutoSpin() || isTurning());
    }
    // Time enough for a round that started late to show itself in the balance.
    live(3);
    EXPECT_EQ(chips(), before);
}

TEST_F(ZombieTest, EachBetReadsWhatItTakes)
{
    practice.refuseNext("KEOHOLO.GET_INFO", u"Bận"_s);
    shell<Shortcuts>()->open(u"slot_zombie"_s);
    dismiss(u"Bận"_s);
    EXPECT_FALSE(game()->canSpin());
    live(0.3);
    picture(u"zombie_refused"_s);

    // Holds back the practice server's own answer, so that the one written below is what the game
    // reads.
    practice.answerLate("KEOHOLO.GET_INFO", 1);
    click(u"Thử lại"_s);
    live(0.1);
    // The byte 4 goes ahead of the four bets that follow it.
    OutMessage info = Session::answerTo("KEOHOLO.GET_INFO").writeByte(4);
    session().answer(info.writeInt(500).writeInt(2700).writeInt(5000).writeInt(1'000'000));
    ASSERT_TRUE(waitFor([this] { return game()->canSpin(); }));
    live(0.3);
    picture(u"zombie_four_bets"_s);
    EXPECT_EQ(game()->levels()->bet(), 500);
    // Whole thousands are shortened, so 5000 reads 5K, while 2700 and 500 stay in full. Starting
    // from the largest makes each click change the bet, as 500 is chosen at first.
    const std::pair<QString, int> bets[] = {{u"1000K"_s, 1'000'000}, {u"5K"_s, 5000}, {u"2700"_s, 2700}, {u"500"_s, 500}};
    for (const auto &[caption, bet] : bets) {
        click(caption);
        EXPECT_EQ(game()->levels()->bet(), bet);
    }
}

TEST_F(ZombieTest, HonoursNeedOnlyTheMarkOfAPot)
{
    open();
    practice.answerLate("KEOHOLO.GLORY_BOARD", 1);
    clickIcon(u"trophy"_s);
    live(0.1);
    OutMessage board = Session::answerTo("KEOHOLO.GLORY_BOARD").writeByte(4);
    for (const QString &win : {u"20:15|lan|100|500,000|true"_s, u"20:10|minh|100|3,000|True"_s,
                               u"20:05|hoa|100|4,000"_s, u"20:00|nam|100|5,000||true"_s})
        board.writeString(win);
    session().answer(board);
    ASSERT_TRUE(waitFor(u"lan"_s));
    const auto winners = [this](const char *list) {
        QStringList names;
        for (const QVariant &row : game()->honours()->property(list).toList())
            names << row.toStringList().first();
        return names;
    };
    // Only lan has exactly "true" in the fifth field. The size of the win plays no part.
    EXPECT_EQ(winners("pots"), QStringList{u"lan"_s});
    // The capital in "True" and the empty fifth field of nam make big wins of both; hoa, with four
    // fields, is in neither list.
    EXPECT_EQ(winners("bigWins"), (QStringList{u"minh"_s, u"nam"_s}));
}
