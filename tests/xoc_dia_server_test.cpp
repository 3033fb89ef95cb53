#include "practice/xoc_dia/game.h"
#include "tests/table_player.h"

using namespace Qt::StringLiterals;
using namespace XocDia;

namespace {

struct Player : TablePlayer {
    using TablePlayer::TablePlayer;

    QString bet(int units, int door) { return move(OutMessage("BET").writeShort(units).writeByte(door)); }
    QString sell(int door) { return move(OutMessage("SELL_GATE").writeByte(door)); }
    QString buy(int door) { return move(OutMessage("BUY_GATE").writeByte(door)); }
    QString sideBet(int type, int other, int units, int door)
    {
        OutMessage message("SIDE_BET");
        return move(message.writeByte(type).writeByte(other).writeShort(units).writeByte(door));
    }
    void readBoard(InMessage &message) override
    {
        for (int entries = message.readByte(); entries > 0; --entries) {
            message.readByte();
            message.readString();
            message.readByte();
        }
        for (int past = message.readByte(); past > 0; --past)
            EXPECT_LE(message.readByte(), Coins);
    }
    void read(Command command, InMessage message) override
    {
        if (command != "GAMEOVER")
            TablePlayer::read(command, message);
    }
};

struct XocDiaServerTest : TableServerTest {
    XocDiaServerTest() : TableServerTest(u"xocdia"_s)
    {
        for (const QString &name : {u"demo"_s, u"lan"_s})
            practice.accounts.find(name)->chips = 1'000'000'000;
    }
    Game &game() { return static_cast<Game &>(*table.game); }
    // Two of a hundred chips that somebody has won.
    qint64 keptByHouse()
    {
        qint64 kept = 0;
        for (const qint64 result : game().round().results(game().past().last()))
            kept += std::max<qint64>(0, result) * 2 / 100;
        return kept;
    }
    void runUntil(const std::function<bool()> &holds)
    {
        for (int i = 0; i < 1000 && !holds(); ++i)
            practice.timetable.advance(0.25);
        ASSERT_TRUE(holds());
    }
};

} // namespace

TEST_F(XocDiaServerTest, EveryRoundAddsUpToZero)
{
    const Player demo(practice, u"demo"_s, table);
    QSet<int> dealers;
    int sales = 0, purchases = 0;
    for (int round = 0; round < 1000 && !HasFailure(); ++round) {
        runUntil([&] { return table.isPlaying(); });
        const qint64 before = chipsAtTable();
        runUntil([&] { return !table.isPlaying(); });
        EXPECT_EQ(chipsAtTable(), before - keptByHouse()) << round;
        for (const GameTable::Seat &seat : table.seats())
            EXPECT_TRUE(!seat.account || seat.account->chips >= 0);
        dealers << game().round().dealer();
        sales += game().round().sold() != Nobody;
        purchases += game().round().buyer() != Nobody;
    }
    EXPECT_GT(dealers.size(), 3);
    EXPECT_GT(purchases, 0);
    EXPECT_GT(sales, purchases) << "some find no buyer";
}

TEST_F(XocDiaServerTest, PlayersDoOnlyWhatThePhaseAndTheirRoleAllow)
{
    Player demo(practice, u"demo"_s, table);
    Player lan(practice, u"lan"_s, table);
    const int demoSlot = table.slotOf(*practice.accounts.find(u"demo"_s));
    const int lanSlot = table.slotOf(*practice.accounts.find(u"lan"_s));
    table.setOwner(demoSlot);
    runUntil([&] { return game().state() == Game::Shaking; });
    EXPECT_FALSE(lan.bet(1, Even).isEmpty());
    runUntil([&] { return game().state() == Game::Betting; });
    EXPECT_FALSE(demo.bet(1, Even).isEmpty()) << "the dealer";
    for (const auto &[units, door] : {std::pair{0, 0}, {-5, 0}, {1, -1}, {1, 6}})
        EXPECT_FALSE(lan.bet(units, door).isEmpty()) << units << " on " << door;
    EXPECT_FALSE(lan.sell(Even).isEmpty());
    const qint64 before = practice.accounts.find(u"lan"_s)->chips;
    EXPECT_EQ(lan.bet(1000, Even), QString());
    EXPECT_EQ(lan.bet(10, AllRed), QString());
    EXPECT_EQ(practice.accounts.find(u"lan"_s)->chips, before - 1010 * table.setup.bet);
    EXPECT_FALSE(lan.sideBet(1, demoSlot, 5, Even).isEmpty()) << "to the dealer";
    EXPECT_FALSE(lan.sideBet(2, 0, 5, Even).isEmpty()) << "nobody has offered it";

    runUntil([&] { return game().state() == Game::Selling; });
    EXPECT_FALSE(lan.sell(Even).isEmpty());
    EXPECT_FALSE(demo.sell(AllRed).isEmpty());
    EXPECT_EQ(demo.sell(Even), QString());
    EXPECT_EQ(game().round().total(AllRed), 0) << "given back with the sale";
    runUntil([&] { return game().state() == Game::Buying; });
    EXPECT_FALSE(demo.buy(Even).isEmpty());
    EXPECT_FALSE(lan.buy(Odd).isEmpty());
    EXPECT_EQ(lan.buy(Even), QString());
    EXPECT_EQ(game().round().buyer(), lanSlot);
}

TEST(XocDiaRoundTest, DoorsPayByTheirOddsAndTheBuyerStandsForHis)
{
    enum { Dealer, Guest, Buyer };
    for (const auto &[door, reds, won] : std::initializer_list<std::tuple<int, int, int>>{
             {Even, 0, 1}, {Even, 2, 1}, {Even, 3, -1}, {Odd, 1, 1}, {Odd, 4, -1}, {AllRed, 4, 15},
             {AllRed, 0, -1}, {AllWhite, 0, 15}, {ThreeRed, 3, 3}, {ThreeRed, 1, -1}, {ThreeWhite, 1, 3}}) {
        Round round(Dealer);
        round.bet(Guest, door, 100);
        EXPECT_EQ(round.results(reds)[Guest], 100 * won) << door << " with " << reds;
        EXPECT_EQ(round.results(reds)[Dealer], -100 * won);
        EXPECT_EQ(round.risk(), 100 * oddsOf(door));
    }
    Round round(Dealer);
    round.bet(Guest, Odd, 100);
    round.sell(Odd);
    EXPECT_EQ(round.results(1).value(Guest), 0) << "nobody has bought it";
    round.buy(Buyer);
    EXPECT_EQ(round.results(1)[Buyer], -100);
    EXPECT_EQ(round.results(2)[Buyer], 100);
    EXPECT_EQ(round.results(2).value(Dealer), 0);
    round.betAside(Guest, Buyer, Even, 30);
    EXPECT_EQ(round.results(2)[Guest], -100 + 30);
}
