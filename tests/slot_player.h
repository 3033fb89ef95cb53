#pragma once

#include "core/formats.h"
#include "core/reel.h"
#include "slots/machine/slot_machine.h"
#include "tests/floating_client.h"

// Who plays at a slot, whichever it is.
struct SlotPlayer : FloatingClient<SlotMachine> {
    using Outcome = Slots::Outcome;

    qint64 won() const
    {
        const auto *label = game()->property("won").value<Label *>();
        return GameUtil::parseMoney(label->text()).value_or(0);
    }
    int turningReels() const
    {
        const auto reels = game()->property("cells").value<SlotCells *>()->childItems();
        return int(std::count_if(reels.begin(), reels.end(), [](const QQuickItem *item) {
            const auto *reel = qobject_cast<const Reel *>(item);
            return reel && reel->isSpinning();
        }));
    }
    bool isTurning() const { return turningReels() > 0; }
    // The seconds until it holds.
    double liveUntil(const std::function<bool()> &holds)
    {
        double lived = 0;
        for (; !holds() && lived < 60; lived += 1.0 / 60)
            live(1.0 / 60);
        EXPECT_LT(lived, 60);
        return lived;
    }

    // The server has not used it yet.
    bool isDue() const { return practice.slotGames.next != Slots::Machine::Next(Outcome::Any); }
    void spin(Outcome outcome)
    {
        practice.slotGames.next = outcome;
        click(QStringLiteral("QUAY"));
        EXPECT_TRUE(game()->isPlaying());
        EXPECT_TRUE(waitFor([this] { return !isDue(); }));
    }
    // Until the player may go on, and has what he won.
    void settle()
    {
        liveUntil([this] { return !game()->isPlaying(); });
        live(2);
        EXPECT_FALSE(isTurning());
        EXPECT_TRUE(game()->canSpin());
    }
};
