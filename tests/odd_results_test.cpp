/*
 * Gives slot games results that the practice server wouldn't send: unknown symbols, answers cut
 * short, balances that come early or without a word. A test holds the server's own answer back,
 * clicks to spin and then answers through the session while the reels turn. The shown balance, the
 * banner, the pot and the jackpot notice have to wait for the reels before they tell a win, even
 * when the client knows of it already.
 */
#include "core/global_state.h"
#include "core/money_manager.h"
#include "core/pot_amount.h"
#include "engine/scenes.h"
#include "shell/jackpot_notice.h"
#include "tests/slot_player.h"

using namespace Qt::StringLiterals;

namespace {

struct OddResultsTest : SlotPlayer {
    // Names that Shortcuts doesn't open are loaded as scenes. The game counts as open when it can
    // take a spin, which the tests start right afterwards.
    void open(const QString &name)
    {
        if (!shell<Shortcuts>()->open(name))
            Scenes::instance().load(name);
        ASSERT_TRUE(waitFor([this] { return game() && game()->canSpin(); }));
        live(0.5);
    }
    // In place of what the practice server would say.
    void spinTo(const OutMessage &result)
    {
        // Keeps the server's own answer away for far longer than a test lasts, so that the one
        // given below is the first to arrive.
        practice.answerLate(result.command(), 1000);
        click(u"QUAY"_s);
        live(1.5);
        session().answer(result);
        liveUntil([this] { return !game()->isPlaying(); });
        live(2);
        EXPECT_FALSE(isTurning());
    }
};

// The number of cells goes first and then a byte for each, so a list that is too short or too long
// can still be read.
OutMessage withCells(Command command, const QList<int> &cells)
{
    OutMessage result = Session::answerTo(command).writeByte(int(cells.size()));
    for (const int cell : cells)
        result.writeByte(cell);
    return result;
}

} // namespace

TEST_F(OddResultsTest, SymbolsAndLinesThatNobodyKnowsArePaid)
{
    open(u"Chest"_s);
    // Twelve cells where the other Goblins answers here have 15, and among them values such as 42
    // and -3 that stand for no symbol.
    OutMessage goblins = withCells("GOBLINS.START", {4, 42, 5, 0, 6, 7, -3, 42, 8, 4, 42, 5});
    goblins.writeByte(2).writeByte(99).writeByte(4).writeByte(3).writeByte(1).writeByte(42).writeByte(3);
    spinTo(goblins.writeInt(5000).writeByte(7).writeByte(0).writeByte(0).writeByte(0).writeInt(7));
    EXPECT_EQ(won(), 5000);
    EXPECT_EQ(game()->property("freeSpins").toInt(), 7);
    picture(u"goblins_unknown_symbols"_s);
    Scenes::instance().load(u"Lobby"_s);
    live(1);

    open(u"slot_3x3"_s);
    spinTo(withCells("PIGS.START", {1, 2, 3, 4, 5, 6, 7, 8, 9, 10}).writeByte(0).writeInt(300).writeByte(0)
               .writeByte(0).writeByte(0));
    EXPECT_EQ(won(), 300);
    game()->close();

    open(u"slot_zombie"_s);
    OutMessage zombie = Session::answerTo("KEOHOLO.START").writeInt(4);
    for (const QString &cell : {u"2"_s, u"bat"_s, u"x10"_s, u""_s})
        zombie.writeString(cell);
    zombie.writeInt(200).writeInt(2000).writeInt(2).writeString(u"1-5"_s).writeString(u"1-5-9"_s);
    spinTo(zombie.writeByte(0).writeByte(0));
    EXPECT_EQ(won(), 2000);
    picture(u"zombie_unknown_symbols"_s);
    game()->close();

    open(u"slot_one_line"_s);
    // Split at the dashes this gives c, x and nothing. The last two cells have no symbol of their
    // own and have to show face 0.
    spinTo(Session::answerTo("GUMMY.START").writeString(u"c-x-"_s).writeInt(0).writeString({}).writeByte(0)
               .writeByte(0));
    const auto *cells = game()->property("cells").value<SlotCells *>();
    for (const int cell : {1, 2})
        EXPECT_EQ(cells->cell(cell)->source(), cells->face(0)) << "never one that wins the pot";
}

TEST_F(OddResultsTest, NothingTellsAPotBeforeTheReelsDo)
{
    open(u"Chest"_s);
    const auto pots = game()->findChildren<PotAmount *>();
    const auto pot = std::find_if(pots.begin(), pots.end(), [](auto *pot) { return pot->isVisible(); });
    ASSERT_TRUE(pot != pots.end());
    // The first three characters on the plate are no part of the sum. The pot grows by 5,000,000
    // below, so less than a million means that it has been won and begun anew. A text without a
    // sum counts as 0 and thus as broken.
    const auto isBroken = [plate = (*pot)->property("label").value<Label *>()] {
        return GameUtil::parseMoney(plate->text().mid(3)).value_or(0) < 1'000'000;
    };
    Jackpots::Pot &won = *practice.jackpots.find(game()->code(), 100);
    practice.jackpots.grow(won, 5'000'000);
    practice.answerLate("GOBLINS.START", 1000);
    click(u"QUAY"_s);
    live(4); // the stake is gone
    const qint64 before = MoneyManager::instance().shownAmount();
    // The new balance and the won pot are known before the result, so either could give the win
    // away. Both must stay hidden while the reels turn.
    session().push(OutMessage("BALANCE_CHANGED").writeByte(-1).writeLong(before + 9000).writeLong(0));
    practice.jackpots.win(won, u"demo"_s);
    OutMessage result = withCells("GOBLINS.START", {4, 5, 6, 7, 8, 4, 5, 6, 7, 8, 4, 5, 6, 7, 8});
    result.writeByte(0).writeInt(9000).writeByte(0).writeByte(0).writeByte(0).writeByte(1).writeInt(0);
    session().answer(result);
    live(1.2);
    ASSERT_EQ(GlobalState::chipBalance, before + 9000);
    EXPECT_TRUE(isTurning());
    EXPECT_EQ(MoneyManager::instance().shownAmount(), before);
    const auto *notice = shell<JackpotNotice>()->property("notice").value<Label *>();
    EXPECT_FALSE(notice->isVisible());
    EXPECT_FALSE(isBroken());
    liveUntil([this] { return !isTurning(); });
    live(1);
    EXPECT_TRUE(isBannerShown());
    EXPECT_FALSE(notice->isVisible()) << "its sum is still counted";
    live(3);
    EXPECT_EQ(MoneyManager::instance().shownAmount(), before + 9000);
    EXPECT_TRUE(notice->isVisible());
    EXPECT_TRUE(isBroken());
    picture(u"jackpot_over_a_slot"_s);
    const auto *reels = game()->property("cells").value<SlotCells *>();
    const auto *banner = shell<JackpotNotice>()->property("banner").value<Element *>();
    // The places are compared in the scene, because the banner belongs to the shell and the others
    // to the game.
    const QRectF covered = banner->mapRectToScene(banner->boundingRect());
    for (const QQuickItem *item : std::initializer_list<const QQuickItem *>{reels, *pot})
        EXPECT_FALSE(covered.intersects(item->mapRectToScene(item->boundingRect())));
}

TEST_F(OddResultsTest, StakeAndWinThatComeInOneAreToldApart)
{
    open(u"Chest"_s);
    const qint64 before = MoneyManager::instance().shownAmount();
    practice.answerLate("GOBLINS.START", 1000);
    click(u"QUAY"_s);
    live(0.4); // not yet sent
    OutMessage result = withCells("GOBLINS.START", {4, 5, 6, 7, 8, 4, 5, 6, 7, 8, 4, 5, 6, 7, 8});
    result.writeByte(0).writeInt(300).writeByte(0).writeByte(0).writeByte(0).writeByte(0).writeInt(0);
    session().account->chips = 0; // the practice server would take the stake by itself
    live(0.2);
    // A stake of 2000 and a win of 300 in one change make -1700. The stake is shown while the
    // reels turn, and the win after them.
    session().push(OutMessage("BALANCE_CHANGED").writeByte(-1).writeLong(before - 1700).writeLong(0));
    session().answer(result);
    live(1.7);
    EXPECT_TRUE(isTurning());
    EXPECT_NEAR(MoneyManager::instance().shownAmount(), before - 2000, 400);
    live(4);
    EXPECT_EQ(MoneyManager::instance().shownAmount(), before - 1700);
}

TEST_F(OddResultsTest, ALostSpinNeverShowsAWin)
{
    open(u"slot_zombie"_s);
    OutMessage lost = Session::answerTo("KEOHOLO.START").writeInt(15);
    for (int cell = 0; cell < 15; ++cell)
        lost.writeString(QString::number(2 + cell % 5));
    // The win is the second of these numbers, here 0. The 5000 before it must not be taken for
    // one.
    lost.writeInt(5000).writeInt(0).writeInt(0).writeByte(0).writeByte(0);
    practice.answerLate("KEOHOLO.START", 1000);
    click(u"QUAY"_s);
    live(1.5);
    session().answer(lost);
    liveUntil([this] {
        EXPECT_EQ(won(), 0);
        // Ends at the first failure too, or each further step would report it again.
        return !game()->isPlaying() || HasFailure();
    });
}

TEST_F(OddResultsTest, ResultThatCantBeReadSaysSoAndAsksForTheBalance)
{
    open(u"slot_one_line"_s);
    practice.answerLate("GUMMY.START", 1000);
    click(u"QUAY"_s);
    live(1.5);
    // The client isn't told of these chips, so its balance can match at the end if it has asked
    // for it anew.
    session().account->chips += 777'000; // without a word
    // The answer ends after the symbols, so the game finds nothing where the rest should be.
    session().answer(Session::answerTo("GUMMY.START").writeString(u"a-a-a"_s));
    dismiss(u"Không nhận được kết quả. Số dư của bạn đang được cập nhật."_s);
    EXPECT_FALSE(game()->isPlaying() || isTurning());
    EXPECT_TRUE(waitFor([this] { return GlobalState::chipBalance == chips(); }));
}

TEST_F(OddResultsTest, BetsThatCantBeReadAreAskedForAgain)
{
    const std::pair<QString, Command> games[] = {{u"egg_break"_s, Command("EGGY.GET_INFO")},
                                                 {u"slot_one_line"_s, Command("GUMMY.GET_INFO")},
                                                 {u"cao_thap"_s, Command("CAOTHAP.GET_INFO")}};
    for (const auto &[name, question] : games) {
        practice.answerLate(question, 1000);
        shell<Shortcuts>()->open(name);
        live(0.5);
        // The answer ends after a single byte, so the bets are missing and the game has to offer
        // another try.
        session().answer(Session::answerTo(question).writeByte(3));
        ASSERT_TRUE(waitFor(u"Thử lại"_s)) << name.toStdString();
        live(0.5);
        click(u"Thử lại"_s);
        EXPECT_TRUE(waitFor([this] { return !label(u"Thử lại"_s); })) << name.toStdString();
        clickIcon(u"close"_s);
        live(1);
    }
}
