#pragma once

#include "core/global_state.h"
#include "core/lobby_gate.h"
#include "engine/scenes.h"
#include "lobby/table_list.h"
#include "table/seated_table.h"
#include "tests/client.h"

// A player who comes from the list of a game's tables and plays or watches whole matches against
// the opponents of the practice server. Both clocks run side by side, as fast as the machine can.
struct MatchClient : ClientTest {
    explicit MatchClient(const QString &gameCode) : m_gameCode(gameCode)
    {
        practice.timetable.runByHand();
        server().listen("BALANCE_CHANGED", &window, hearBalance);
        logIn();
        openList();
    }

    static void hearBalance(InMessage &push)
    {
        const int slot = push.readByte();
        const qint64 chip = push.readLong();
        const qint64 man = push.readLong();
        if (slot < 0)
            GlobalState::setMoney(Money::Chip, chip);
        for (OpenTable *table : OpenTable::of(GlobalState::gameCode))
            table->balanceChanged(slot, chip, man);
    }

    void openList()
    {
        GlobalState::gameCode = m_gameCode;
        GlobalState::returnScene = QStringLiteral("Lobby");
        Scenes::instance().load(QStringLiteral("TableList"));
    }

    bool live(double longest, const std::function<bool()> &until)
    {
        for (double lived = 0; lived < longest && !until(); lived += 1.0 / 60) {
            practice.timetable.advance(1.0 / 60);
            frame();
        }
        return until();
    }
    void live(double seconds)
    {
        live(seconds, [] { return false; });
    }

    void enterTable(const QString &bet = QStringLiteral("500"))
    {
        ASSERT_TRUE(waitFor(bet));
        click(bet);
        ASSERT_TRUE(waitFor([&] { return table() && table()->seats()->own(); }));
    }
    // By invitation, so that it is this table.
    void join(const GameTable &game)
    {
        ASSERT_TRUE(waitFor(QStringLiteral("500")));
        TableList::instance()->beInvited(game.setup.level, 0, game.setup.id, {});
        live(0.3);
        click(QStringLiteral("Đồng ý"));
        ASSERT_TRUE(waitFor([&] { return table() && !table()->seats()->taken().isEmpty(); }));
    }
    SeatedTable *table() const
    {
        return qobject_cast<SeatedTable *>(Scenes::instance().scene());
    }
    bool isInList() const { return Scenes::instance().current() == QStringLiteral("TableList"); }

private:
    const QString m_gameCode;
};
