/*
 * Lets a test play a slot as a player would, by clicking its buttons and reading the labels and
 * reels, while the practice server is told which result to draw next. A spin sets that result,
 * clicks, and waits until the server has used it; the client then lives on until the reels stand
 * and the win is paid. The expect methods build on these steps and compare the chips before and
 * after. The result has to be set before the click, and the next one not before the last has been
 * used, or it would be overwritten.
 */
#pragma once

#include "core/formats.h"
#include "core/reel.h"
#include "slots/machine/slot_bonus.h"
#include "slots/machine/slot_machine.h"
#include "tests/floating_client.h"

// Who plays at a slot, whichever it is.
struct SlotPlayer : FloatingClient<SlotMachine> {
    using Outcome = Slots::Outcome;

    // Reads the amount off the screen, so it checks what the player is told. Text that is no
    // amount counts as 0.
    qint64 won() const
    {
        const auto *label = game()->property("won").value<Label *>();
        return GameUtil::parseMoney(label->text()).value_or(0);
    }
    int turningReels() const
    {
        const auto reels = game()->property("cells").value<SlotCells *>()->childItems();
        // The children may include items that are no reels; the cast gives null for those and they
        // are left out.
        return int(std::count_if(reels.begin(), reels.end(), [](const QQuickItem *item) {
            const auto *reel = qobject_cast<const Reel *>(item);
            return reel && reel->isSpinning();
        }));
    }
    bool isBannerShown() const
    {
        return game()->property("banner").value<Element *>()->isVisible();
    }
    // Virtual, so that a slot whose movement is not told by its reels alone can answer for itself.
    // The waiting methods below ask through it.
    virtual bool isTurning() const { return turningReels() > 0; }
    // The seconds until it holds.
    double liveUntil(const std::function<bool()> &holds)
    {
        constexpr double Longest = 240; // a bonus may have thirty cards
        double lived = 0;
        // The condition is tested before each frame, so one that holds already gives 0, and the
        // result is exact to about a sixtieth of a second. On a timeout the check fails but the
        // caller goes on.
        for (; !holds() && lived < Longest; lived += 1.0 / 60)
            live(1.0 / 60);
        EXPECT_LT(lived, Longest);
        return lived;
    }

    // The server has not used it yet.
    bool isDue() const
    {
        // The server puts Any back once it has used a result. When the variant holds something
        // else, such as a list of cells, get_if gives null and that counts as due.
        const Outcome *next = std::get_if<Outcome>(&practice.slotGames.next);
        return !next || *next != Outcome::Any;
    }
    void spin(Outcome outcome)
    {
        practice.slotGames.next = outcome;
        click(QStringLiteral("QUAY"));
        EXPECT_TRUE(game()->isPlaying());
        // On return the server has drawn, though the reels may still turn, so the caller is free
        // to set the result of the following spin.
        EXPECT_TRUE(waitFor([this] { return !isDue(); }));
    }
    // Until the player may go on, and has what he won.
    void settle()
    {
        liveUntil([this] { return !game()->isPlaying(); });
        // The win reaches the account later than the result reaches the screen.
        live(2);
        EXPECT_FALSE(isTurning());
        EXPECT_TRUE(game()->canSpin());
    }
    int freeSpins() const { return game()->property("freeSpins").toInt(); }
    // By auto-play, and without a win.
    void playFreeSpins()
    {
        const qint64 before = chips();
        practice.slotGames.next = Outcome::Loss;
        click(QStringLiteral("Tự quay"));
        // One loss was set before the click and each round sets one more. With 3 free spins left
        // the loop runs for 3 and 2, which makes three losses.
        for (int left = freeSpins(); left > 1; --left) {
            ASSERT_TRUE(waitFor([this] { return !isDue(); }));
            practice.slotGames.next = Outcome::Loss;
        }
        ASSERT_TRUE(waitFor([this] { return freeSpins() == 0; }));
        EXPECT_EQ(chips(), before);
    }
    static qint64 totalOf(const SlotBonus *bonus)
    {
        const auto *label = bonus->property("total").value<Label *>();
        return GameUtil::parseMoney(label->text()).value_or(0);
    }
    // He takes all that is in it at once, and has it.
    void expectAllTaken(const SlotBonus *bonus, int stake)
    {
        const qint64 before = chips();
        if (freeSpins() > 0)
            stake = 0; // an earlier spin has won this one
        spin(Outcome::Bonus);
        ASSERT_TRUE(waitFor([=] { return bonus->mayPick(); }));
        // Taken before the bonus is opened, so that the lines' win and the bonus total are counted
        // apart. A stake of 2000, a line win of 500 and a total of 3000 leave the player 1500
        // richer.
        const qint64 line = won();
        live(0.5);
        click(QStringLiteral("Mở tất cả"));
        settle();
        EXPECT_EQ(chips(), before - stake + line + totalOf(bonus));
    }
    // It costs nothing, and nothing spins by itself.
    void expectRefusal(Command start)
    {
        const qint64 before = chips();
        practice.refuseNext(start, QStringLiteral("NotEnoughAmount"));
        click(QStringLiteral("Tự quay"));
        dismiss(QStringLiteral("Bạn không đủ Gold."));
        EXPECT_FALSE(game()->isPlaying() || game()->isAutoSpin() || isTurning());
        // Long enough for auto-play to try again if the refusal had not switched it off.
        live(3);
        EXPECT_EQ(chips(), before);
    }
    // Auto-play goes on when a result has been shown for so long.
    void expectPauses(const std::vector<std::pair<Outcome, double>> &pauses)
    {
        constexpr double LastReelStands = 0.25; // before the result is told
        practice.slotGames.next = pauses[0].first;
        click(QStringLiteral("Tự quay"));
        for (const auto &[outcome, pause] : pauses) {
            practice.slotGames.next = outcome;
            ASSERT_TRUE(waitFor([this] { return !isDue(); }));
            liveUntil([this] { return !isTurning(); });
            // Measured from the last reel's stop to the next start. A pause of 1 second may thus
            // take 1.1 to 1.4.
            EXPECT_NEAR(liveUntil([this] { return isTurning(); }), pause + LastReelStands, 0.15);
        }
    }
    // On twenty lines, however often he taps.
    void expectPayments(const QString &name, int stake)
    {
        // FreeSpins has to come last: the spins after it would cost no stake, and the sum below
        // would be wrong.
        const std::pair<Outcome, const char *> cases[] = {{Outcome::Loss, "_lost"},
                                                          {Outcome::Win, "_win"},
                                                          {Outcome::BigWin, "_big_win"},
                                                          {Outcome::Pot, "_pot"},
                                                          {Outcome::FreeSpins, "_free_spins"}};
        for (const auto &[outcome, end] : cases) {
            const qint64 before = chips();
            spin(outcome);
            // A second tap during the spin. If it were taken for another spin, the stake would be
            // missing twice from the chips below.
            click(QStringLiteral("QUAY"));
            live(0.3);
            if (outcome == Outcome::Loss)
                picture(name + QStringLiteral("_spinning"));
            liveUntil([this] { return !isTurning(); });
            live(1.2);
            picture(name + QString::fromLatin1(end));
            settle();
            EXPECT_EQ(chips(), before - stake + won()) << end;
            live(2);
            EXPECT_EQ(isBannerShown(), outcome == Outcome::Pot) << end << ", until the next spin";
            const bool mayBeEmpty = outcome == Outcome::FreeSpins; // worth no chips by themselves
            EXPECT_TRUE(mayBeEmpty || (won() > 0) == (outcome != Outcome::Loss)) << end;
            live(1);
            if (outcome == Outcome::Win)
                picture(name + QStringLiteral("_line"));
            if (outcome == Outcome::Pot)
                picture(name + QStringLiteral("_pot_stays"));
        }
    }
};
