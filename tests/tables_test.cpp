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
    EXPECT_TRUE(lan.ask(bets));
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
    EXPECT_EQ(lan.seatChange(), std::pair(u"lan"_s, 0));
    EXPECT_EQ(lan.seatChange(), std::pair(u"minh"_s, 1));
    EXPECT_TRUE(minh->ask(OutMessage("PASS_TURN")));

    // Who comes during a match watches it.
    table.beginMatch();
    Player demo(practice, u"demo"_s);
    ASSERT_TRUE(demo.move("ENTER_PLACE", path, 1));
    EXPECT_EQ(demo.ownSlot(), GameTable::Watcher);
    EXPECT_FALSE(demo.ask(OutMessage("PASS_TURN")));

    // The player who lost his connection finds only this table, with his seat free.
    minh.reset();
    EXPECT_TRUE(QTest::qWaitFor([&] { return notes.contains(u"left 1"_s); }, LongestWaitMs));
    minh = std::make_unique<Player>(practice, u"minh"_s);
    minh->move("ENTER_PLACE", u"Lobby.1.0"_s);
    EXPECT_EQ(minh->tables(), std::pair(1, 2));
    EXPECT_FALSE(minh->ask(OutMessage("CREATE_RULE").writeByte(0)));
    ASSERT_TRUE(minh->move("ENTER_PLACE", path, 1));
    EXPECT_EQ(minh->ownSlot(), 1);

    ASSERT_TRUE(lan.leave());
    EXPECT_EQ(table.owner(), 0);
    table.endMatch();
    EXPECT_EQ(minh->receive("OWNER_CHANGED").readByte(), 1);
    EXPECT_EQ(demo.ownSlot(), 0);
    EXPECT_EQ(notes, (QStringList{u"joined 0"_s, u"joined 1"_s, u"asked by 1"_s, u"left 1"_s,
                                  u"joined 1"_s, u"left 0"_s, u"joined 0"_s}));

    // The owner sends others away, to the place of the game.
    EXPECT_FALSE(demo.ask(OutMessage("KICK_PLAYER").writeAscii(u"minh"_s)));
    EXPECT_TRUE(minh->ask(OutMessage("KICK_PLAYER").writeAscii(u"demo"_s)));
    EXPECT_EQ(demo.receive("KICK_PLAYER").readByte(), 2);
    EXPECT_TRUE(demo.move("ENTER_CHILD_PLACE", u"0"_s));
}

TEST_F(TablesTest, BotsComeWhenTheyAreInvited)
{
    practice.timetable.runByHand();
    Player lan(practice, u"lan"_s);
    lan.move("ENTER_PLACE", u"Lobby.1.0"_s);
    const int others = lan.tables().first;
    ASSERT_TRUE(lan.ask(OutMessage("CREATE_RULE").writeByte(0)));
    EXPECT_EQ(lan.seatChange(), std::pair(u"lan"_s, 0));
    EXPECT_TRUE(lan.ask(OutMessage("INVITE").writeAscii(u"thuytien"_s)));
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
    EXPECT_EQ(table.seatsTakenFor(owner), 1);
    practice.timetable.advance(3);
    EXPECT_GT(table.seatsTakenFor(owner), 1);
}

} // namespace
