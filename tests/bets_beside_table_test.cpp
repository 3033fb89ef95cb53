/*
 * Lays bets in the Tài Xỉu and Bầu Cua windows while a match goes on at the table behind them, and
 * checks what he is told when a bet fails. The fixture joins a match first, and its helpers then
 * work a game's own controls once the round takes bets. The practice server has to be told to
 * refuse or to delay before the bet is laid. News of a failed bet must come as a label, not as an
 * open pop-up over the match.
 */
#include "betting/bau_cua/bau_cua.h"
#include "betting/tai_xiu/tai_xiu.h"
#include "core/pop_up.h"
#include "shell/shortcuts.h"
#include "tests/match_client.h"

using namespace Qt::StringLiterals;

namespace {

struct BetsBesideTableTest : MatchClient {
    BetsBesideTableTest() : MatchClient(u"Tiến Lên"_s)
    {
        enterTable();
        // Without a seat in a match there would be nothing to cover, and expectTold() would prove
        // little.
        EXPECT_TRUE(live(60, [this] { return table()->hasSeatInMatch(); }));
    }
    template <class Game> Game *game() const
    {
        return qobject_cast<Game *>(search([](const QQuickItem *item) { return qobject_cast<const Game *>(item); }));
    }
    template <class Game> void close()
    {
        game<Game>()->close();
        EXPECT_TRUE(live(2, [this] { return !game<Game>()->isVisible(); }));
    }
    void betOnTai(int thousands)
    {
        ASSERT_TRUE(live(90, [] { return TaiXiuRoom::instance().phase() == TaiXiuRoom::Bet; }));
        game<TaiXiu>()->choose(TaiXiuRoom::Tai);
        game<TaiXiu>()->pad()->addDigit(thousands);
        // The digit comes first and the thousand after it, so 5 lays 5,000.
        game<TaiXiu>()->pad()->addThousand();
        game<TaiXiu>()->bet();
    }
    void betOnCrab()
    {
        ASSERT_TRUE(live(90, [this] { return game<BauCua>()->room()->phase() == BauCuaRoom::Bet; }));
        game<BauCua>()->lay(BauCuaRoom::Crab);
        game<BauCua>()->confirm();
    }
    bool isCovered() const
    {
        return search([](const QQuickItem *item) {
            const auto *popUp = qobject_cast<const PopUp *>(item);
            return popUp && popUp->isOpen();
        });
    }
    void expectTold(const QString &text)
    {
        EXPECT_TRUE(live(5, [&] { return label(text); })) << text.toStdString();
        EXPECT_FALSE(isCovered()) << "his clock runs";
    }

    const QString refusal = u"Đã hết thời gian đặt cược"_s;
};

} // namespace

TEST_F(BetsBesideTableTest, RefusedOnesCoverNoMatch)
{
    const struct {
        Command command;
        QString name;
        std::function<void()> open, bet, close;
    } games[] = {
        {"TAIXIU.BET", u"Tài Xỉu"_s, [] { shell<Shortcuts>()->open(u"tai_xiu"_s); }, [this] { betOnTai(5); },
         [this] { close<TaiXiu>(); }},
        {"BAUCUA.BET", u"Bầu Cua"_s, [] { shell<Shortcuts>()->open(u"bau_cua"_s); }, [this] { betOnCrab(); },
         [this] { close<BauCua>(); }},
    };
    for (const auto &[command, name, open, bet, close] : games) {
        open();
        live(0.5);
        practice.refuseNext(command, refusal);
        bet();
        expectTold(refusal);

        // Now the refusal arrives after he has closed the window, so the text has to name the game
        // as well.
        practice.answerLate(command, 1);
        practice.refuseNext(command, refusal);
        bet();
        close();
        expectTold(name + u": "_s + refusal);
        picture(u"refused_beside_table_"_s + QString::number(command.code()));
    }
}

TEST_F(BetsBesideTableTest, WhoHasClosedTheWindowReadsThatABetNeverWentOut)
{
    shell<Shortcuts>()->open(u"tai_xiu"_s);
    live(0.5);
    // The answer to the first bet stays away far longer than the test waits, so the 5,000 are held
    // back behind the 1,000. When the gate closes, only the bet that was still waiting is told of.
    practice.answerLate("TAIXIU.BET", 1000);
    betOnTai(1);
    betOnTai(5);
    close<TaiXiu>();
    while (practice.taiXiu.phase() != u"sellGate")
        practice.timetable.advance(0.1);
    expectTold(u"Tài Xỉu: Không kịp đặt 5,000 Gold"_s);
}

TEST_F(BetsBesideTableTest, BetsAreOpenAlsoIfTheAnswerToWhoComesInIsOlder)
{
    const auto comeIn = [this](const EndlessRounds &rounds, Command command, const QString &window) {
        // The answer is made in "prepare" and held back by 8, so it is out of date when it comes:
        // bets have opened since, and he has laid one.
        while (rounds.phase() != u"prepare")
            practice.timetable.advance(0.1);
        practice.answerLate(command, 8);
        shell<Shortcuts>()->open(window);
        live(0.5);
    };
    comeIn(practice.taiXiu, "TAIXIU.ENTER", u"tai_xiu"_s);
    betOnTai(5);
    // Lets the late answer arrive. Neither the phase nor his bet may fall back to what it says.
    live(8);
    EXPECT_EQ(TaiXiuRoom::instance().phase(), TaiXiuRoom::Bet);
    EXPECT_EQ(game<TaiXiu>()->bets().on(TaiXiuRoom::Tai), 5'000);
    close<TaiXiu>();

    comeIn(practice.bauCua, "BAUCUA.ENTER", u"bau_cua"_s);
    betOnCrab();
    live(8);
    EXPECT_EQ(game<BauCua>()->room()->phase(), BauCuaRoom::Bet);
    EXPECT_EQ(game<BauCua>()->bets().on(BauCuaRoom::Crab), 1'000);
}
