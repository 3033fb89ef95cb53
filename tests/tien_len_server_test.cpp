#include "practice/practice_server.h"
#include "practice/tien_len/rules.h"
#include "tests/peer.h"
#include "tests/waiting.h"

#include <QTest>

#include <gtest/gtest.h>

using namespace Qt::StringLiterals;

namespace {

// Somebody at a table who follows the match by what reaches him.
struct Player {
    Player(PracticeServer &practice, const QString &name, const GameTable &table)
        : peer(practice, name)
    {
        peer.enter(table);
    }

    // The answer to a move: empty when it was accepted.
    QString move(const OutMessage &message)
    {
        peer.send(message);
        InMessage answer = peer.receive(message.command());
        return answer.readByte() == 0 ? QString() : answer.readString();
    }
    QString fire(const Cards &cards) { return move(OutMessage("FIRE_CARD").writeByteList(cards)); }
    QString pass() { return move(OutMessage("PASS_TURN")); }

    bool beatsTable(const Cards &cards) const
    {
        return onTable.isEmpty()
               || TienLen::beats(TienLen::playOf(cards), TienLen::playOf(onTable));
    }

    void follow() { peer.receiveAll(std::bind_front(&Player::read, this)); }

    void read(Command command, InMessage message)
    {
        if (command == "START_MATCH") {
            EXPECT_EQ(message.readByte(), 0);
            readBoard(message);
            onTable.clear();
            results.clear();
        } else if (command == "SET_TURN") {
            turn = message.readByte();
        } else if (command == "CLEAR_CARDS") {
            onTable.clear();
        } else if (command == "MOVE") {
            const Cards cards = message.readByteList();
            const int mover = message.readByte();
            EXPECT_TRUE(beatsTable(cards));
            onTable = cards;
            counts[mover] -= int(cards.size());
            if (mover == slot)
                hand = without(hand, cards);
        } else if (command == "GAMEOVER") {
            for (int left = message.readByte(); left > 0; --left) {
                const int player = message.readByte();
                message.readByte();
                results[player] = message.readLong();
            }
            EXPECT_TRUE(message.isOk());
        }
    }

    // The whole table, as he finds it when he comes in.
    void look()
    {
        peer.send(OutMessage("GET_TABLE_DATA_EX").writeAscii({}));
        InMessage data = peer.receive("GET_TABLE_DATA_EX");
        EXPECT_EQ(data.readByte(), 0);
        for (int states = data.readByte(); states > 0; --states) {
            data.readByte();
            stateNames << data.readAscii();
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
        data.readByte();
        EXPECT_EQ(data.readByte(), 0);
        readBoard(data);
    }

    void readBoard(InMessage &message)
    {
        counts.clear();
        for (int left = message.readByte(); left > 0; --left) {
            const int player = message.readByte();
            if (message.readByte() == 0)
                continue;
            message.readByte();
            counts[player] = message.readByte();
            if (counts[player] >= 0)
                continue;
            const Cards cards = message.readByteList();
            counts[player] = int(cards.size());
            if (player >= 0)
                slot = player;
            (player < 0 ? onTable : hand) = cards;
        }
        EXPECT_TRUE(message.isOk() && message.atEnd());
    }

    Peer peer;
    Cards hand;
    Cards onTable;
    QStringList stateNames;
    QMap<int, int> counts; // of cards
    QMap<int, qint64> results;
    int slot = -1;
    int turn = -1;
};

struct TienLenServerTest : testing::Test {
    TienLenServerTest()
    {
        practice.timetable.runByHand();
        practice.random.seed(1);
        EXPECT_TRUE(practice.start());
    }

    bool runUntil(Player &player, const std::function<bool()> &holds)
    {
        for (int i = 0; i < 1000; ++i) {
            player.follow();
            if (holds())
                return true;
            practice.timetable.advance(0.5);
        }
        return false;
    }

    PracticeServer practice{QStringLiteral(BUILD_FOLDER "/practice")};
    GameTable &table = practice.tables.open(u"1"_s, 0);
};

} // namespace

TEST_F(TienLenServerTest, ThreeOpponentsComeAndPlayAgainstWhoIsAlone)
{
    Player demo(practice, u"demo"_s, table);
    EXPECT_FALSE(demo.pass().isEmpty());
    ASSERT_TRUE(runUntil(demo, [&] { return demo.hand.size() == 13; }));
    EXPECT_EQ(demo.counts.size(), 4);
    const auto chips = [&] {
        qint64 sum = 0;
        for (const GameTable::Seat &seat : table.seats())
            sum += seat.account->chips;
        return sum;
    };
    const qint64 before = chips();

    const auto isAsked = [&] { return demo.turn == demo.slot || !demo.results.isEmpty(); };
    while (runUntil(demo, isAsked) && demo.results.isEmpty()) {
        EXPECT_FALSE(demo.fire({demo.hand.first(), demo.hand.first()}).isEmpty());
        // The lowest cards that do.
        const QList<Cards> plays = TienLen::playsIn(demo.hand);
        const auto play = std::find_if(plays.begin(), plays.end(),
                                       [&](const Cards &cards) { return demo.beatsTable(cards); });
        EXPECT_EQ(play == plays.end() ? demo.pass() : demo.fire(*play), QString());
        demo.turn = -1;
    }
    ASSERT_EQ(demo.results.size(), 4);
    EXPECT_EQ(std::accumulate(demo.results.begin(), demo.results.end(), qint64(0)), 0);
    const auto won = [](qint64 sum) { return sum > 0; };
    EXPECT_EQ(std::count_if(demo.results.begin(), demo.results.end(), won), 1);
    EXPECT_EQ(chips(), before);

    demo.peer.send(OutMessage("MATCH.HISTORY").writeString(u"1"_s).writeByte(1)
                       .writeString(u"01-01-2020"_s).writeString(u"31-12-2099"_s));
    InMessage history = demo.peer.receive("MATCH.HISTORY");
    EXPECT_EQ(history.readByte(), 0);
    EXPECT_EQ(history.readByte(), 1);
    history.readLong();
    for (int text = 1; text < 5; ++text)
        history.readString();
    EXPECT_EQ(history.readString().remove(u'+').remove(u','),
              QString::number(demo.results[demo.slot]));
    ASSERT_TRUE(runUntil(demo, [&] { return demo.results.isEmpty(); })); // the next match
}

TEST_F(TienLenServerTest, WhoComesDuringTheCountdownSeesTheRestOfIt)
{
    Player demo(practice, u"demo"_s, table);
    ASSERT_TRUE(runUntil(demo, [&] { return demo.turn == GameTable::Start; }));
    practice.timetable.advance(2);
    Player lan(practice, u"lan"_s, table);
    lan.peer.send(OutMessage("GET_TABLE_DATA_EX").writeAscii({}));
    InMessage countdown = lan.peer.receive("SET_TURN");
    EXPECT_EQ(countdown.readByte(), GameTable::Start);
    EXPECT_EQ(countdown.readShort(), 3);
}

TEST_F(TienLenServerTest, WhoSleepsPlaysHisLowestCardOrPasses)
{
    Player demo(practice, u"demo"_s, table);
    ASSERT_TRUE(runUntil(demo, [&] { return demo.turn == demo.slot && demo.slot >= 0; }));
    const Cards hand = demo.hand;
    const bool leads = demo.onTable.isEmpty();
    practice.timetable.advance(19);
    demo.follow();
    EXPECT_EQ(demo.hand, hand);
    practice.timetable.advance(1);
    demo.follow();
    EXPECT_EQ(demo.hand, leads ? hand.mid(1) : hand);
    EXPECT_NE(demo.turn, demo.slot);
}

TEST_F(TienLenServerTest, ASecondPersonWatchesAndTakesTheSeatOfAnOpponent)
{
    Player demo(practice, u"demo"_s, table);
    ASSERT_TRUE(runUntil(demo, [&] { return demo.hand.size() == 13; }));
    Player lan(practice, u"lan"_s, table);
    ASSERT_TRUE(runUntil(lan, [&] { return !lan.results.isEmpty(); }));
    EXPECT_TRUE(lan.hand.isEmpty());
    ASSERT_TRUE(runUntil(lan, [&] { return lan.hand.size() == 13; }));
    demo.follow();
    EXPECT_EQ(demo.hand.size(), 13);
    EXPECT_NE(lan.slot, demo.slot);
}

TEST_F(TienLenServerTest, AMatchGoesOnWithoutAPlayerWhoFindsItAgain)
{
    auto lost = std::make_unique<Player>(practice, u"demo"_s, table);
    ASSERT_TRUE(runUntil(*lost, [&] { return lost->hand.size() == 13; }));
    const int slot = lost->slot;
    lost.reset();
    EXPECT_TRUE(QTest::qWaitFor([&] { return practice.sessions().isEmpty(); }, LongestWaitMs));
    practice.timetable.advance(8);
    ASSERT_TRUE(table.isPlaying());

    Player demo(practice, u"demo"_s, table);
    demo.look();
    EXPECT_EQ(demo.slot, slot);
    EXPECT_FALSE(demo.hand.isEmpty());
    EXPECT_TRUE(demo.stateNames.contains(u"turn"_s));
    ASSERT_TRUE(runUntil(demo, [&] { return !demo.results.isEmpty(); }));
    EXPECT_TRUE(demo.results.contains(slot));
}
