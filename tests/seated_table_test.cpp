#include "cards/tien_len/tien_len_table.h"
#include "core/global_state.h"
#include "engine/scenes.h"
#include "tests/client.h"

using namespace Qt::StringLiterals;

// A table whose server says only what the test tells it to.
struct SeatedTableTest : ClientTest {
    struct Player {
        int slot;
        QString name;
        qint64 chip;
        bool isOwner = false;
    };

    SeatedTableTest()
    {
        logIn();
        practice.on("GET_TABLE_DATA_EX", [this](Session &session, InMessage &) {
            session.answer(tableData());
        });
        practice.on("ENTER_PARENT_PLACE", [this](Session &session, InMessage &) {
            ++leaves;
            session.answer(Session::answerTo("ENTER_PARENT_PLACE"));
        });
        practice.on("FIRE_CARD", [this](Session &session, InMessage &request) {
            fired = request.readByteList();
            session.answer(Session::answerTo("FIRE_CARD"));
        });
    }

    OutMessage tableData()
    {
        OutMessage data = Session::answerTo("GET_TABLE_DATA_EX");
        data.writeByte(2);
        data.writeByte(5).writeAscii(u"turn"_s).writeByte(2).writeByte(1);
        data.writeByte(1).writeAscii(u"FIRE"_s).writeString(u"Đánh"_s).writeByte(1).writeByte(0);
        data.writeByte(6).writeAscii(u"wait"_s).writeByte(2).writeByte(0);
        data.writeByte(0);
        data.writeByte(mySlot).writeByte(isPlaying).writeByte(int(players.size()));
        for (const Player &player : players) {
            data.writeByte(player.slot).writeLong(100 + player.slot).writeAscii(player.name);
            data.writeShort(0).writeAscii({}).writeByte(0);
            data.writeLong(player.chip).writeLong(0).writeLong(0).writeByte(0);
            data.writeByte(player.isOwner);
        }
        data.writeByte(turnSlot).writeShort(20).writeShort(5).writeByte(mySlot == turnSlot ? 5 : 6);
        data.writeByte(0); // match points
        writeBoard(data);
        return data;
    }

    // Every seat that plays, and what lies in the middle.
    void writeBoard(OutMessage &message)
    {
        message.writeByte(int(players.size()) + 1);
        for (const Player &player : players) {
            message.writeByte(player.slot).writeByte(1).writeByte(1);
            if (player.slot == mySlot)
                message.writeByte(-1).writeByteList(hand);
            else
                message.writeByte(13);
        }
        message.writeByte(-1).writeByte(1).writeByte(2).writeByte(-1).writeByteList(middle);
    }

    TienLenTable *open()
    {
        GlobalState::gameCode = u"1"_s;
        GlobalState::betText = u"50000"_s;
        Scenes::instance().load(u"TLMN"_s);
        EXPECT_TRUE(waitFor(players.constFirst().name));
        return table();
    }
    TienLenTable *table() { return qobject_cast<TienLenTable *>(Scenes::instance().scene()); }

    void push(const OutMessage &message)
    {
        session().push(message);
        settle();
    }
    // Until what has been sent has arrived.
    void settle() { run(0.1); }

    int mySlot = 2;
    bool isPlaying = false;
    int turnSlot = -1;
    QList<Player> players{{0, u"lan"_s, 1234567}, {1, u"minh"_s, 50000, true},
                          {2, u"demo"_s, 1000000}, {3, u"nguyenvanan1"_s, 999}};
    QList<int> hand{2, 15, 3, 29, 43, 5, 18, 8, 22, 49, 11, 25, 40};
    QList<int> middle;
    QList<int> fired;
    int leaves = 0;
};

TEST_F(SeatedTableTest, Looks)
{
    open();
    run(0.3);
    picture(u"table_waiting"_s);
    OutMessage start("START_MATCH");
    start.writeByte(0);
    writeBoard(start);
    push(start);
    run(0.6);
    picture(u"table_dealing"_s);
    run(2);
    push(OutMessage("SET_TURN").writeByte(2).writeShort(20).writeShort(0));
    push(OutMessage("ENTER_STATE").writeByte(5));
    run(1);
    picture(u"table_my_turn"_s);
    const auto move = [&](int slot, const QList<int> &cards) {
        push(OutMessage("MOVE").writeByteList(cards).writeByte(slot).writeInt(0));
    };
    move(2, {2, 15});
    run(0.2);
    picture(u"table_own_play"_s);
    run(0.8);
    push(OutMessage("SET_TURN").writeByte(3).writeShort(20).writeShort(0));
    push(OutMessage("ENTER_STATE").writeByte(6));
    move(3, {4, 17});
    run(0.3);
    picture(u"table_other_play"_s);
    run(0.7);
    move(0, {7, 20});
    run(1);
    push(OutMessage("SET_TURN").writeByte(1).writeShort(20).writeShort(8));
    run(0.2);
    picture(u"table_trick"_s);
    push(OutMessage("SHOW_PLAYER_CARD").writeByte(0).writeByteList({0, 1, 13, 26, 30}));
    push(OutMessage("SHOW_PLAYER_CARD").writeByte(1).writeByteList({6, 19, 32, 10, 23, 36, 9, 50, 51}));
    push(OutMessage("SHOW_PLAYER_CARD").writeByte(3).writeByteList({14, 27, 31}));
    push(OutMessage("SHOW_PLAYER_CARD").writeByte(2).writeByteList({3, 29, 43}));
    OutMessage over("GAMEOVER");
    over.writeByte(4);
    over.writeByte(2).writeByte(1).writeLong(1250000);
    over.writeByte(0).writeByte(4).writeLong(-750000);
    over.writeByte(1).writeByte(2).writeLong(-250000);
    over.writeByte(3).writeByte(3).writeLong(-250000);
    push(over);
    run(0.5);
    picture(u"table_won"_s);
    run(1.2);
    picture(u"table_results"_s);
    run(4);
    picture(u"table_after"_s);
}
