/*
 * Checks how clients move between places, take and give up seats, and get tables of their own,
 * with each Player sending a request and reading the answer to it. Game "1" is played by Rules,
 * which has no play of its own and writes joins, leaves and requests into the fixture's notes, so
 * a test can compare the order in which the server told it things. Tests that depend on time
 * switch the timetable to manual and advance it themselves.
 */
#include "practice/practice_server.h"
#include "tests/peer.h"
#include "tests/waiting.h"

#include <QTest>

#include <gtest/gtest.h>

using namespace Qt::StringLiterals;

namespace {

// A game that notes what it is told.
struct Rules : GameRules {
    explicit Rules(QStringList *notes) : notes(notes) {}

    void joined(int slot) override { *notes << u"joined %1"_s.arg(slot); }
    void left(int slot) override { *notes << u"left %1"_s.arg(slot); }
    void request(int slot, Session &session, Command command, InMessage &) override
    {
        *notes << u"asked by %1"_s.arg(slot);
        // Without this answer ask() would have nothing to receive after PASS_TURN.
        session.answer(Session::answerTo(command));
    }
    void writeStates(OutMessage &answer) const override { answer.writeByte(0).writeByte(0); }
    void writeBoard(OutMessage &answer, int slot) const override { answer.writeByte(slot); }

    QStringList *notes;
};

struct TablesTest : testing::Test {
    struct Player : Peer {
        using Peer::Peer;
        // True when it is granted.
        bool ask(const OutMessage &request)
        {
            // Works for requests that are answered under their own command, with zero as the first
            // byte when granted.
            send(request);
            return receive(request.command()).readByte() == 0;
        }
        bool move(Command command, const QString &place, int mode = 0)
        {
            return ask(OutMessage(command).writeAscii(place).writeString({}).writeByte(mode));
        }
        bool leave() { return ask(OutMessage("ENTER_PARENT_PLACE").writeString({}).writeByte(0)); }
        // Of the tables in zone 0: their number, and the seats taken at the first.
        std::pair<int, int> tables()
        {
            send(OutMessage("LIST_ZONE_TABLE").writeByte(1).writeAscii(u"0"_s));
            InMessage list = receive("LIST_ZONE_TABLE");
            list.readByte();
            const int count = list.readInt();
            list.readShort();
            list.readString();
            list.readShort(); // type and bet
            return {count, list.readByte()};
        }
        int ownSlot()
        {
            send(OutMessage("GET_TABLE_DATA_EX").writeAscii({}));
            InMessage data = receive("GET_TABLE_DATA_EX");
            data.readByte();
            // Takes both zero bytes of Rules::writeStates() at once. With states to list, the
            // loops of TablePlayer::look() would be needed here.
            data.readShort(); // no states
            return data.readByte();
        }
        // As the others at his table hear of a seat.
        std::pair<QString, int> seatChange()
        {
            InMessage push = receive("SLOT_IN_TABLE_CHANGED");
            const QString name = push.readAscii();
            return {name, push.readByte()};
        }
    };

    TablesTest()
    {
        EXPECT_TRUE(practice.start());
        // The rules write to the notes of this fixture, so all tables of game "1" share one list.
        practice.tables.addGame(
            u"1"_s, [this](GameTable &) { return std::make_unique<Rules>(&notes); }, {"PASS_TURN"});
    }

    PracticeServer practice{QStringLiteral(BUILD_FOLDER "/practice")};
    QStringList notes;
};

TEST_F(TablesTest, PlacesAreATree)
{
    Player lan(practice, u"lan"_s);
    const OutMessage bets("LIST_BET_AMT");
    EXPECT_FALSE(lan.ask(bets));
    EXPECT_FALSE(lan.move("ENTER_CHILD_PLACE", u"chess3d"_s));
    EXPECT_TRUE(lan.move("ENTER_CHILD_PLACE", u"xito"_s));
    EXPECT_TRUE(lan.ask(bets));
    EXPECT_TRUE(lan.move("ENTER_SIBLING_PLACE", u"3"_s));
    EXPECT_FALSE(lan.move("ENTER_SIBLING_PLACE", u"4"_s));
    // The refused move has left him in a game, as bets can still be listed.
    EXPECT_TRUE(lan.ask(bets));
    // Entering a child took him down one level and the sibling kept him there, so three leaves are
    // more than he needs. The extra ones are granted too, and afterwards a child can still be
    // entered.
    for (int i = 0; i < 3; ++i)
        EXPECT_TRUE(lan.leave());
    EXPECT_TRUE(lan.move("ENTER_CHILD_PLACE", u"0"_s));
}

TEST_F(TablesTest, SeatIsHeldUntilTheMatchIsOver)
{
    Player lan(practice, u"lan"_s);
    lan.move("ENTER_PLACE", u"Lobby.1.0"_s);
    ASSERT_TRUE(lan.ask(OutMessage("CREATE_RULE").writeByte(0)));
    GameTable &table = *practice.tables.tableOf(*practice.accounts.find(u"lan"_s));
    const QString path = u"Lobby.1.0.%1"_s.arg(table.setup.id);
    auto minh = std::make_unique<Player>(practice, u"minh"_s);
    ASSERT_TRUE(minh->move("ENTER_PLACE", path, 1));
    // He hears of his own seat first, and this push has to be read before the one about the second
    // player.
    EXPECT_EQ(lan.seatChange(), std::pair(u"lan"_s, 0));
    EXPECT_EQ(lan.seatChange(), std::pair(u"minh"_s, 1));
    EXPECT_TRUE(minh->ask(OutMessage("PASS_TURN")));

    // Who comes during a match watches it.
    table.beginMatch();
    Player demo(practice, u"demo"_s);
    ASSERT_TRUE(demo.move("ENTER_PLACE", path, 1));
    // He sent the same request as the player before him, mode 1 included; the running match is
    // what makes him a watcher.
    EXPECT_EQ(demo.ownSlot(), GameTable::Watcher);
    EXPECT_FALSE(demo.ask(OutMessage("PASS_TURN")));

    // The player who lost his connection finds only this table, with his seat free.
    minh.reset();
    // The server notices a closed connection only while events are handled, so the test waits for
    // the note before the same name connects again.
    EXPECT_TRUE(QTest::qWaitFor([&] { return notes.contains(u"left 1"_s); }, LongestWaitMs));
    minh = std::make_unique<Player>(practice, u"minh"_s);
    minh->move("ENTER_PLACE", u"Lobby.1.0"_s);
    // One table with two seats taken: the rules were told "left 1", yet the seat still counts as
    // his. That is also why he can't create another table below.
    EXPECT_EQ(minh->tables(), std::pair(1, 2));
    minh->send(OutMessage("CREATE_RULE").writeByte(0));
    InMessage refusal = minh->receive("CREATE_RULE");
    EXPECT_EQ(refusal.readByte(), 1);
    EXPECT_EQ(refusal.readString(), u"Bạn còn ván Tiến Lên chưa xong ở bàn cược 100 Gold. "
                                    "Hãy vào lại bàn đó hoặc chờ ván kết thúc."_s);
    ASSERT_TRUE(minh->move("ENTER_PLACE", path, 1));
    EXPECT_EQ(minh->ownSlot(), 1);

    ASSERT_TRUE(lan.leave());
    // Leaving in the middle of a match doesn't pass on ownership. Slot 0 stays owner until
    // endMatch(), then slot 1 takes over and the watcher gets the seat that became free.
    EXPECT_EQ(table.owner(), 0);
    table.endMatch();
    EXPECT_EQ(minh->receive("OWNER_CHANGED").readByte(), 1);
    EXPECT_EQ(demo.ownSlot(), 0);
    // Watching leaves no trace: the refused PASS_TURN of the watcher is missing, and the last
    // "joined 0" is him sitting down after the match. The second "joined 1" is the player who came
    // back.
    EXPECT_EQ(notes, (QStringList{u"joined 0"_s, u"joined 1"_s, u"asked by 1"_s, u"left 1"_s,
                                  u"joined 1"_s, u"left 0"_s, u"joined 0"_s}));

    // The owner sends others away, to the place of the game.
    EXPECT_FALSE(demo.ask(OutMessage("KICK_PLAYER").writeAscii(u"minh"_s)));
    EXPECT_TRUE(minh->ask(OutMessage("KICK_PLAYER").writeAscii(u"demo"_s)));
    EXPECT_EQ(demo.receive("KICK_PLAYER").readByte(), 2);
    EXPECT_TRUE(demo.move("ENTER_CHILD_PLACE", u"0"_s));
}

// At Chan the server plays for everybody.
TEST_F(TablesTest, WhoIsNotNeededInHisMatchPlaysElsewhereAtOnce)
{
    practice.timetable.runByHand();
    practice.random.seed(1); // somebody wins
    const Account &account = *practice.accounts.find(u"lan"_s);
    // The first pass walks away with the connection open, the second loses it and connects again.
    // Both use the same server and account, so the notes are cleared at the start and the new
    // table is left at the end.
    for (const bool isDropped : {false, true}) {
        notes.clear();
        auto lan = std::make_unique<Player>(practice, u"lan"_s);
        lan->move("ENTER_PLACE", u"Lobby.chan.0"_s);
        ASSERT_TRUE(lan->ask(OutMessage("CREATE_RULE").writeByte(0)));
        const GameTable &old = *practice.tables.tableOf(account);
        for (int second = 0; second < 60 && !old.isPlaying(); ++second)
            practice.timetable.advance(1);
        ASSERT_TRUE(old.isPlaying());
        if (isDropped) {
            lan.reset();
            // The seat must be held before he returns, or the second pass would not test a dropped
            // player.
            ASSERT_TRUE(QTest::qWaitFor([&] { return old.holdsSeatOf(account); }, LongestWaitMs));
            lan = std::make_unique<Player>(practice, u"lan"_s);
        }

        lan->move("ENTER_PLACE", u"Lobby.1.0"_s);
        // More than one table is listed, unlike for a player whose match still needs him, who sees
        // just that one.
        EXPECT_GT(lan->tables().first, 1);
        ASSERT_TRUE(lan->ask(OutMessage("CREATE_RULE").writeByte(0)));
        const GameTable *table = practice.tables.tableOf(account);
        ASSERT_NE(table, &old);
        EXPECT_TRUE(old.holdsSeatOf(account));
        // Throws away what came up to now, so the check after the match sees only news sent while
        // it was played out.
        lan->receiveAll([](Command, InMessage) {});

        // His Gold is told at the table where he is now, and nothing else of the old match.
        const qint64 before = account.chips;
        for (int second = 0; second < 600 && old.isPlaying(); ++second)
            practice.timetable.advance(1);
        EXPECT_FALSE(old.hasPlayer(account));
        EXPECT_NE(account.chips, before);
        EXPECT_EQ(practice.tables.tableOf(account), table);
        constexpr Command ofTables[] = {"MOVE", "SET_TURN", "GAMEOVER", "SLOT_IN_TABLE_CHANGED",
                                        "OWNER_CHANGED", "KICK_PLAYER"};
        QList<std::pair<int, qint64>> balances;
        lan->receiveAll([&](Command command, InMessage news) {
            EXPECT_EQ(std::ranges::count(ofTables, command), 0);
            if (command != "BALANCE_CHANGED")
                return;
            const int slot = news.readByte();
            balances.emplace_back(slot, news.readLong());
        });
        // Slot 0 is his seat at the new table, and the amount has to be the balance he ends up
        // with.
        EXPECT_TRUE(balances.contains(std::pair(0, account.chips)));
        EXPECT_EQ(notes, QStringList{u"joined 0"_s});
        ASSERT_TRUE(lan->leave());
    }
}

TEST_F(TablesTest, BotsComeWhenTheyAreInvited)
{
    practice.timetable.runByHand();
    Player lan(practice, u"lan"_s);
    lan.move("ENTER_PLACE", u"Lobby.1.0"_s);
    // Counted before his own table exists, so that the same number afterwards shows it is gone.
    const int others = lan.tables().first;
    ASSERT_TRUE(lan.ask(OutMessage("CREATE_RULE").writeByte(0)));
    EXPECT_EQ(lan.seatChange(), std::pair(u"lan"_s, 0));
    EXPECT_TRUE(lan.ask(OutMessage("INVITE").writeAscii(u"thuytien"_s)));
    // The invited bot sits down only as the timetable advances; two seconds are enough.
    practice.timetable.advance(2);
    EXPECT_EQ(lan.seatChange(), std::pair(u"thuytien"_s, 1));

    // Without its last player the table closes.
    ASSERT_TRUE(lan.leave());
    EXPECT_EQ(lan.tables().first, others);
    EXPECT_FALSE(practice.tables.tableOf(*practice.accounts.find(u"thuytien"_s)));
}

TEST_F(TablesTest, NewTableIsKeptFreeForFriends)
{
    practice.timetable.runByHand();
    Player lan(practice, u"lan"_s);
    const Player minh(practice, u"minh"_s);
    lan.move("ENTER_PLACE", u"Lobby.0.0"_s);
    ASSERT_TRUE(lan.ask(OutMessage("CREATE_RULE").writeByte(0)));
    const Account &owner = *practice.accounts.find(u"lan"_s);
    const GameTable &table = *practice.tables.tableOf(owner);
    practice.timetable.advance(9);
    EXPECT_TRUE(lan.ask(OutMessage("INVITE").writeAscii(u"minh"_s)));
    practice.timetable.advance(29);
    // The invitation starts the wait anew. It was sent at second 9, and at second 38, 29 seconds
    // later, the owner still sits alone; by second 41, 32 seconds after it, somebody else has
    // come.
    EXPECT_EQ(table.seatsTakenFor(owner), 1);
    practice.timetable.advance(3);
    EXPECT_GT(table.seatsTakenFor(owner), 1);
}

} // namespace
