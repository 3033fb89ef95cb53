/*
 * Sends a player's moves and waits for each answer, and keeps turn, state and results up to date
 * from pushed messages whenever follow() is called. look() sets turn and state from one full
 * snapshot instead, along with the names stateName() looks up. What lies on the board is left to
 * readBoard() in derived players. The fixture moves the server's clock by hand, so a match goes on
 * while runUntil() steps it.
 */
#include "tests/table_player.h"

TablePlayer::TablePlayer(PracticeServer &practice, const QString &name, const GameTable &table,
                         bool plays)
    : peer(practice, name)
{
    peer.enter(table, plays);
}

QString TablePlayer::move(const OutMessage &message)
{
    peer.send(message);
    InMessage answer = peer.receive(message.command());
    return answer.readByte() == 0 ? QString() : answer.readString();
}

void TablePlayer::look()
{
    peer.send(OutMessage("GET_TABLE_DATA_EX").writeAscii({}));
    InMessage data = peer.receive("GET_TABLE_DATA_EX");
    EXPECT_EQ(data.readByte(), 0);
    // Counts stand before their entries, so even values nobody needs are read; skipping one would
    // shift everything after it.
    for (int states = data.readByte(); states > 0; --states) {
        const int id = data.readByte();
        stateNames[id] = data.readAscii();
        data.readByte();
        for (int actions = data.readByte(); actions > 0; --actions) {
            data.readByte();
            data.readAscii();
            data.readString();
            data.readShort();
        }
    }
    data.readByte();
    slot = data.readByte();
    EXPECT_EQ(data.readByte(), 1);
    for (int seats = data.readByte(); seats > 0; --seats) {
        data.readByte();
        data.readLong();
        data.readAscii();
        data.readShort();
        data.readAscii();
        data.readByte();
        for (int amounts = 0; amounts < 3; ++amounts)
            data.readLong();
        data.readShort();
    }
    turn = data.readByte();
    data.readInt();
    state = data.readByte();
    EXPECT_EQ(data.readByte(), 0);
    readBoard(data);
    // The snapshot has to be used up exactly, which also catches a readBoard() that takes too
    // little or too much.
    EXPECT_TRUE(data.isOk() && data.atEnd());
}

void TablePlayer::read(Command command, InMessage message)
{
    if (command == "START_MATCH") {
        EXPECT_EQ(message.readByte(), 0);
        readBoard(message);
        EXPECT_TRUE(message.isOk() && message.atEnd());
        // Results stay readable after GAMEOVER until the next match starts.
        results.clear();
    } else if (command == "SET_TURN") {
        turn = message.readByte();
    } else if (command == "ENTER_STATE") {
        state = message.readByte();
    } else if (command == "GAMEOVER") {
        for (int left = message.readByte(); left > 0; --left) {
            const int player = message.readByte();
            message.readByte();
            results[player] = message.readLong();
        }
        EXPECT_TRUE(message.isOk());
    }
}

TableServerTest::TableServerTest(const QString &game) : table(practice.tables.open(game, 0))
{
    practice.timetable.runByHand();
    practice.random.seed(1);
    EXPECT_TRUE(practice.start());
}

bool TableServerTest::runUntil(TablePlayer &player, const std::function<bool()> &holds)
{
    // At most 1000 steps of 0.5, so 500 seconds on the timetable; messages are read before the
    // condition is tested.
    for (int i = 0; i < 1000; ++i) {
        player.follow();
        if (holds())
            return true;
        practice.timetable.advance(0.5);
    }
    return false;
}

qint64 TableServerTest::chipsAtTable() const
{
    qint64 sum = 0;
    for (const GameTable::Seat &seat : table.seats())
        sum += seat.account ? seat.account->chips : 0;
    return sum;
}
