/*
 * Plays against the practice server over its own messages, as a client would. Player keeps a
 * picture of the table from what it is told: the board sets it up, each MOVE changes it and
 * CLEAR_CARDS empties the middle. The tests wait with runUntil until this picture shows what they
 * need, then act or move the server's clock by hand. Because Player applies the same rules as the
 * server, a MOVE that doesn't beat the table fails whichever test is running.
 */
#include "practice/tien_len/rules.h"
#include "tests/table_player.h"
#include "tests/waiting.h"

#include <QTest>

using namespace Qt::StringLiterals;

namespace {

struct Player : TablePlayer {
    using TablePlayer::TablePlayer;

    QString fire(const Cards &cards) { return move(OutMessage("FIRE_CARD").writeByteList(cards)); }
    QString pass() { return move(OutMessage("PASS_TURN")); }

    // An empty table is beaten by anything, so who leads may start with whatever he likes.
    bool beatsTable(const Cards &cards) const
    {
        return onTable.isEmpty()
               || TienLen::beats(TienLen::playOf(cards), TienLen::playOf(onTable));
    }

    void read(Command command, InMessage message) override
    {
        if (command == "CLEAR_CARDS") {
            onTable.clear();
        } else if (command == "MOVE") {
            // The cards come before the mover in the message, and both must be read in this order.
            // The check has to come before onTable is replaced, or the play would be compared with
            // itself.
            const Cards cards = message.readByteList();
            const int mover = message.readByte();
            EXPECT_TRUE(beatsTable(cards));
            onTable = cards;
            counts[mover] -= int(cards.size());
            if (mover == slot)
                hand = without(hand, cards);
        } else {
            TablePlayer::read(command, message);
        }
    }

    void readBoard(InMessage &message) override
    {
        // The board tells everything anew, so counts of players who have left must not stay
        // behind.
        counts.clear();
        onTable.clear();
        for (int left = message.readByte(); left > 0; --left) {
            const int player = message.readByte();
            // A zero here ends the entry. Reading on would take the bytes of the next player for
            // this one's.
            if (message.readByte() == 0)
                continue;
            message.readByte();
            counts[player] = message.readByte();
            // A count of zero or more stands for hidden cards, and nothing follows it. A negative
            // one announces a list of cards, whose size then replaces the count.
            if (counts[player] >= 0)
                continue;
            const Cards cards = message.readByteList();
            counts[player] = int(cards.size());
            // A negative player means the middle of the table; otherwise the open cards are one's
            // own and tell which slot one sits at.
            if (player >= 0)
                slot = player;
            (player < 0 ? onTable : hand) = cards;
        }
    }

    Cards onTable;
    QMap<int, int> counts; // of cards
};

struct TienLenServerTest : TableServerTest {
    TienLenServerTest() : TableServerTest(u"1"_s) {}
};

} // namespace

TEST_F(TienLenServerTest, ThreeOpponentsComeAndPlayAgainstWhoIsAlone)
{
    Player demo(practice, u"demo"_s, table);
    // No match is running yet, so a pass is refused.
    EXPECT_FALSE(demo.pass().isEmpty());
    ASSERT_TRUE(runUntil(demo, [&] { return demo.hand.size() == 13; }));
    // Four entries are the four seats. Cards in the middle would have added a fifth under the
    // negative number.
    EXPECT_EQ(demo.counts.size(), 4);
    const qint64 before = chipsAtTable();

    const auto isAsked = [&] { return demo.turn == demo.slot || !demo.results.isEmpty(); };
    while (runUntil(demo, isAsked) && demo.results.isEmpty()) {
        // The same card twice would look like a pair. The refusal must leave the turn as it is,
        // for the real play follows at once.
        EXPECT_FALSE(demo.fire({demo.hand.first(), demo.hand.first()}).isEmpty());
        // The lowest cards that do.
        const QList<Cards> plays = TienLen::playsIn(demo.hand);
        const auto play = std::find_if(plays.begin(), plays.end(),
                                       [&](const Cards &cards) { return demo.beatsTable(cards); });
        // When demo leads, beatsTable accepts the first play, so he passes just when something
        // lies there that he can't beat. An empty answer means that the server took the move.
        EXPECT_EQ(play == plays.end() ? demo.pass() : demo.fire(*play), QString());
        // Forgets the turn that has just been used. Otherwise isAsked would hold at once and the
        // loop would move again before the server has told whose turn it is.
        demo.turn = -1;
    }
    ASSERT_EQ(demo.results.size(), 4);
    // What the losers pay is what the winner gets, so the results cancel out and the chips at the
    // table stay the same in number.
    EXPECT_EQ(std::accumulate(demo.results.begin(), demo.results.end(), qint64(0)), 0);
    const auto won = [](qint64 sum) { return sum > 0; };
    EXPECT_EQ(std::count_if(demo.results.begin(), demo.results.end(), won), 1);
    EXPECT_EQ(chipsAtTable(), before);

    demo.peer.send(OutMessage("MATCH.HISTORY").writeString(u"1"_s).writeByte(1)
                       .writeString(u"01-01-2020"_s).writeString(u"31-12-2099"_s));
    InMessage history = demo.peer.receive("MATCH.HISTORY");
    EXPECT_EQ(history.readByte(), 0);
    EXPECT_EQ(history.readByte(), 1);
    history.readLong();
    for (int text = 1; text < 4; ++text)
        history.readString();
    // The history writes the sum with a plus sign and thousands separators, such as +1,500, while
    // the result is a bare number. A minus stays and has to match.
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
    // Two steps of the countdown have gone by, so the newcomer is told the 3 that are left and not
    // the whole of it.
    EXPECT_EQ(countdown.readShort(), 3);
}

TEST_F(TienLenServerTest, WhoSleepsPlaysHisLowestCardOrPasses)
{
    Player demo(practice, u"demo"_s, table);
    ASSERT_TRUE(runUntil(demo, [&] { return demo.turn == demo.slot && demo.slot >= 0; }));
    const Cards hand = demo.hand;
    const bool leads = demo.onTable.isEmpty();
    // One step short of the 20 that a turn lasts nothing may happen yet; the next step ends it.
    practice.timetable.advance(19);
    demo.follow();
    EXPECT_EQ(demo.hand, hand);
    practice.timetable.advance(1);
    demo.follow();
    // The hand is sorted, so its first card is the lowest, and that is what goes when he leads.
    // Otherwise he passes and keeps all his cards.
    EXPECT_EQ(demo.hand, leads ? hand.mid(1) : hand);
    EXPECT_NE(demo.turn, demo.slot);
}

TEST_F(TienLenServerTest, ASecondPersonWatchesAndTakesTheSeatOfAnOpponent)
{
    Player demo(practice, u"demo"_s, table);
    ASSERT_TRUE(runUntil(demo, [&] { return demo.hand.size() == 13; }));
    Player lan(practice, u"lan"_s, table);
    ASSERT_TRUE(runUntil(lan, [&] { return !lan.results.isEmpty(); }));
    // He came after the deal, so he watches this match to its results without cards, and the next
    // deal includes him.
    EXPECT_TRUE(lan.hand.isEmpty());
    ASSERT_TRUE(runUntil(lan, [&] { return lan.hand.size() == 13; }));
    demo.follow();
    EXPECT_EQ(demo.hand.size(), 13);
    EXPECT_NE(lan.slot, demo.slot);
}

TEST_F(TienLenServerTest, AMatchGoesOnWithoutAPlayerWhoFindsItAgain)
{
    // Held by pointer so that the connection can be dropped in the middle of the match, before a
    // second Player logs in under the same name.
    auto lost = std::make_unique<Player>(practice, u"demo"_s, table);
    ASSERT_TRUE(runUntil(*lost, [&] { return lost->hand.size() == 13; }));
    const int slot = lost->slot;
    lost.reset();
    EXPECT_TRUE(QTest::qWaitFor([&] { return practice.sessions().isEmpty(); }, LongestWaitMs));
    // Time goes on with nobody connected, and the match must neither stop nor end because of it.
    practice.timetable.advance(8);
    ASSERT_TRUE(table.isPlaying());

    Player demo(practice, u"demo"_s, table);
    demo.look();
    // He is back at his old slot with the cards that are left, perhaps fewer than 13, and is told
    // the names of the states again.
    EXPECT_EQ(demo.slot, slot);
    EXPECT_FALSE(demo.hand.isEmpty());
    EXPECT_TRUE(demo.stateNames.values().contains(u"turn"_s));
    ASSERT_TRUE(runUntil(demo, [&] { return !demo.results.isEmpty(); }));
    EXPECT_TRUE(demo.results.contains(slot));
}
