/*
 * Puts the client at a card table whose practice server answers from the fields of the fixture. A
 * test sets fields such as players, mySlot and isPlaying, calls open() to load the scene, and then
 * sends news with push() or the helpers built on it. The default handler calls tableData() anew
 * for each question, so a field changed later shows only once the client asks again. Helpers such
 * as sitDown() send news without touching the fields, so a test that expects another question has
 * to keep the two in step itself.
 */
#pragma once

#include "core/global_state.h"
#include "engine/scenes.h"
#include "net/server_connection.h"
#include "table/seated_table.h"
#include "tests/client.h"

// The client at a table, of Tien Len unless a test says otherwise, whose server says only what the
// test tells it to. The player is "demo".
struct ScriptedTable : ClientTest {
    struct Player {
        int slot;
        QString name;
        qint64 chip;
        bool isOwner = false;
    };
    // tableData() gives the two states these ids, and ENTER_STATE later names a state by the same
    // id.
    enum State { MyTurn = 5, Waiting = 6 };

    ScriptedTable()
    {
        logIn();
        server().listen(Marker, &window, [this](InMessage &) { ++m_heard; });
        practice.on("GET_TABLE_DATA_EX", [this](Session &session, InMessage &) {
            session.answer(tableData());
        });
        practice.on("ENTER_PARENT_PLACE", [this](Session &session, InMessage &) {
            ++leaves;
            session.answer(Session::answerTo("ENTER_PARENT_PLACE"));
        });
    }

    void goToTable(qint64 bet = 50000)
    {
        // These are set before the scene is loaded. The bet, for one, isn't among what tableData()
        // writes.
        GlobalState::gameCode = gameCode;
        GlobalState::table.game = gameCode;
        GlobalState::table.bet = bet;
        GlobalState::clientMode = 1;
        Scenes::instance().load(scene);
        frame();
    }
    void open(qint64 bet = 50000)
    {
        goToTable(bet);
        // Waits for the first player's name to be shown, so players mustn't be empty and that name
        // must be short enough not to be cut.
        EXPECT_TRUE(waitFor(players.constFirst().name));
    }

    SeatedTable *table() const { return qobject_cast<SeatedTable *>(Scenes::instance().scene()); }

    OutMessage tableData() const
    {
        OutMessage data = Session::answerTo("GET_TABLE_DATA_EX");
        data.writeByte(2);
        data.writeByte(MyTurn).writeAscii(turnState).writeByte(cardMode).writeByte(1);
        data.writeByte(1).writeAscii(QStringLiteral("FIRE")).writeString({}).writeByte(1).writeByte(0);
        data.writeByte(Waiting).writeAscii(QStringLiteral("wait")).writeByte(2).writeByte(0);
        data.writeByte(0);

        data.writeByte(mySlot).writeByte(isPlaying).writeByte(int(players.size()));
        for (const Player &player : players) {
            // Ids here are 100 + slot, whereas sitDown() gives 200 + slot, so the same name can
            // come back under another id.
            data.writeByte(player.slot).writeLong(100 + player.slot).writeAscii(player.name);
            data.writeShort(0).writeAscii({}).writeByte(0);
            data.writeLong(player.chip).writeLong(7).writeLong(0).writeByte(0);
            data.writeByte(player.isOwner);
        }
        data.writeByte(turnSlot).writeShort(turnSeconds).writeShort(5);
        // A watcher has mySlot -1, and turnSlot is -1 by default. Without the first test the two
        // would match and give him the turn.
        data.writeByte(mySlot >= 0 && mySlot == turnSlot ? MyTurn : Waiting);
        data.writeByte(1).writeByte(0).writeInt(12); // match points
        if (isPlaying)
            writeBoard(data);
        return data;
    }

    // The hands of all players, or only the player's own, and what lies in the middle.
    virtual void writeBoard(OutMessage &message) const
    {
        // Counts the blocks that follow, one for each hand told and one for the middle: 5 with
        // four players, 2 with the own hand alone. The latter needs a player at mySlot.
        message.writeByte(tellsOnlyOwnHand ? 2 : int(players.size()) + 1);
        for (const Player &player : players) {
            if (tellsOnlyOwnHand && player.slot != mySlot)
                continue;
            message.writeByte(player.slot).writeByte(1).writeByte(1);
            // Known cards are listed after a -1, while a hidden hand is given by its size alone.
            if (player.slot == mySlot)
                message.writeByte(-1).writeByteList(hand);
            else
                message.writeByte(13);
        }
        message.writeByte(-1).writeByte(1).writeByte(2).writeByte(-1).writeByteList(middle);
    }

    // The marker goes out behind the message on the same session, so once it is heard the message
    // has been heard too. Time passes during the wait, which is why tests that count seconds from
    // the sending use session().push() instead.
    void push(const OutMessage &message)
    {
        session().push(message);
        session().push(OutMessage(Marker));
        EXPECT_TRUE(waitFor([this, heard = m_heard] { return m_heard > heard; }));
    }
    OutMessage start() const
    {
        OutMessage start("START_MATCH");
        start.writeByte(0);
        writeBoard(start);
        return start;
    }
    void startMatch() { push(start()); }
    void setTurn(int slot, int seconds, int elapsed = 0)
    {
        push(OutMessage("SET_TURN").writeByte(slot).writeShort(seconds).writeShort(elapsed));
        // A slot below zero is no player's, as with -2 for the countdown to a match, so no state
        // goes with it.
        if (slot >= 0)
            push(OutMessage("ENTER_STATE").writeByte(slot == mySlot ? MyTurn : Waiting));
    }
    void move(int slot, const QList<int> &cards)
    {
        push(OutMessage("MOVE").writeByteList(cards).writeByte(slot).writeInt(0));
    }
    void move(const QList<int> &cards, int from, int fromLine, int to, int toLine)
    {
        OutMessage news("MOVE");
        news.writeByteList(cards).writeByte(from).writeByte(fromLine);
        push(news.writeByte(to).writeByte(toLine).writeByte(0));
    }
    void show(int slot, const QList<int> &cards)
    {
        push(OutMessage("SHOW_PLAYER_CARD").writeByte(slot).writeByteList(cards));
    }
    // An empty name empties the seat.
    void sitDown(int slot, const QString &name)
    {
        OutMessage change("SLOT_IN_TABLE_CHANGED");
        change.writeAscii(name).writeByte(slot).writeLong(2500).writeLong(0).writeByte(0).writeShort(0);
        push(change.writeAscii({}).writeByte(0).writeByte(0).writeLong(200 + slot).writeLong(0));
    }
    // By slot: place and amount.
    void endMatch(const QMap<int, std::pair<int, qint64>> &results)
    {
        OutMessage over("GAMEOVER");
        over.writeByte(int(results.size()));
        // QMap hands the results out in order of slot, whatever order the test wrote them in.
        for (auto result = results.begin(); result != results.end(); ++result)
            over.writeByte(result.key()).writeByte(result->first).writeLong(result->second);
        push(over);
    }

    QString gameCode = QStringLiteral("1");
    QString scene = QStringLiteral("TLMN");
    QString turnState = QStringLiteral("turn");
    bool tellsOnlyOwnHand = false;
    int mySlot = 2;
    bool isPlaying = false;
    int turnSlot = -1;
    int turnSeconds = 20;
    int cardMode = 2;
    // Index and slot agree here, and tests that write players[mySlot] or players[2] rely on it.
    QList<Player> players{{0, QStringLiteral("lan"), 1234567},
                          {1, QStringLiteral("minh"), 50000, true},
                          {2, QStringLiteral("demo"), 1000000},
                          {3, QStringLiteral("nguyenvanan1"), 999}};
    QList<int> hand{2, 15, 3, 29, 43, 5, 18, 8, 22, 49, 11, 25, 40};
    QList<int> middle;
    int leaves = 0;

private:
    // Follows every push, so that the test knows when the client has heard it.
    static constexpr Command Marker{"NAVIGATE"};
    int m_heard = 0;
};
