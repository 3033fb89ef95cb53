#include "practice/xi_dach/rules.h"
#include "tests/table_player.h"
#include "tests/waiting.h"

#include <QTest>

using namespace Qt::StringLiterals;
using namespace XiDach;

namespace {

constexpr int Hidden = 52;

struct Player : TablePlayer {
    using TablePlayer::TablePlayer;

    QString bet(int steps) { return move(OutMessage("BET").writeShort(steps)); }
    QString hit() { return move(OutMessage("HIT")); }
    QString stay() { return move(OutMessage("STAY")); }
    Cards ownHand() const { return hands[slot]; }

    void read(Command command, InMessage message) override
    {
        if (command == "MOVE") {
            const Cards cards = message.readByteList();
            message.readShort();
            take(message.readByte(), cards);
            message.readShort();
        } else if (command == "TAKE_CARD") {
            const int player = message.readByte();
            take(player, {message.readByte()});
        } else if (command == "SET_PLAYER_ATTR") {
            const int player = message.readByte();
            const QString key = message.readAscii();
            const QString value = message.readAscii();
            message.readByte();
            if (key == u"bet")
                bets[player] = value.toInt();
            else if (key == u"done")
                done << player;
            else
                EXPECT_EQ(value.toInt(), pointsOf(hands[player])); // his own ones
        } else if (command == "SHOW_PLAYER_CARD") {
            const int player = message.readByte();
            const Cards cards = message.readByteList();
            EXPECT_EQ(cards.size(), hands[player].size());
            EXPECT_FALSE(message.readAscii().isEmpty());
            EXPECT_EQ(message.readAscii().toInt(), pointsOf(cards));
            hands[player] = cards;
        } else if (command == "DIVIDE_CHIP") {
            dealer = message.readByte();
            for (int left = message.readByte(); left > 0; --left) {
                const int player = message.readByte();
                divided[player] = message.readInt();
            }
        } else {
            TablePlayer::read(command, message);
            return;
        }
        EXPECT_TRUE(message.isOk() && message.atEnd());
    }

    void take(int player, const Cards &cards)
    {
        for (const int card : cards)
            EXPECT_EQ(card == Hidden, player != slot);
        hands[player] << cards;
    }

    void readBoard(InMessage &message) override
    {
        hands.clear();
        bets.clear();
        divided.clear();
        done.clear();
        for (int players = message.readByte(); players > 0; --players) {
            const int player = message.readByte();
            hands[player] = message.readByteList();
            message.readAscii();
            message.readAscii();
            if (message.readAscii() == u"done")
                done << player;
        }
        for (int left = message.readByte(); left > 0; --left) {
            const int player = message.readByte();
            bets[player] = message.readInt();
        }
    }

    // What his state allows, after what it doesn't.
    void act(int age)
    {
        if (stateName() == u"bet") {
            EXPECT_FALSE(hit().isEmpty());
            EXPECT_FALSE(stay().isEmpty());
            EXPECT_FALSE(bet(0).isEmpty());
            EXPECT_FALSE(move(OutMessage("BET")).isEmpty());
            EXPECT_EQ(bet(3), QString());
            EXPECT_FALSE(bet(3).isEmpty());
        } else {
            EXPECT_FALSE(bet(1).isEmpty());
            const bool isYoung = scoreOf(ownHand(), age).kind == Kind::TooYoung;
            EXPECT_EQ(stay().isEmpty(), !isYoung);
            EXPECT_TRUE(!isYoung || hit().isEmpty());
        }
    }
    bool isAsked() const { return stateName() == u"bet" || stateName() == u"prepare"; }

    QMap<int, Cards> hands;
    QMap<int, int> bets;
    QMap<int, int> divided;
    QSet<int> done;
    int dealer = -1;
};

struct XiDachServerTest : TableServerTest {
    XiDachServerTest() : TableServerTest(u"blackjack"_s) {}

    // He finds the match in its first moment.
    void beginMatch(Player &player)
    {
        ASSERT_TRUE(runUntil(player, [&] { return table.isPlaying(); }));
        player.look();
    }

    // By the hands that all have seen: the table's owner against each of the others.
    void checkPayments(const Player &player) const
    {
        EXPECT_EQ(player.dealer, table.owner());
        EXPECT_EQ(player.results.size(), player.hands.size());
        EXPECT_EQ(player.divided.size(), player.hands.size() - 1);
        const Score dealer = scoreOf(player.hands[player.dealer], AgeOfDealer);
        qint64 sum = 0;
        for (auto paid = player.divided.begin(); paid != player.divided.end(); ++paid) {
            const Score score = scoreOf(player.hands[paid.key()], AgeOfPlayers);
            EXPECT_EQ(*paid, compare(score, dealer) * player.bets[paid.key()]);
            EXPECT_EQ(player.results[paid.key()], *paid);
            sum += *paid;
        }
        EXPECT_EQ(player.results[player.dealer], -sum);
    }
};

} // namespace

TEST_F(XiDachServerTest, AllArePaidByTheDealerWhoeverHeIs)
{
    for (const bool isDealer : {true, false}) {
        // When he has left, the next one is the dealer.
        EXPECT_TRUE(QTest::qWaitFor([&] { return practice.sessions().isEmpty(); }, LongestWaitMs));
        Player demo(practice, u"demo"_s, table);
        EXPECT_FALSE(demo.hit().isEmpty());
        for (int match = 0; match < 8; ++match) {
            beginMatch(demo);
            EXPECT_EQ(table.owner() == demo.slot, isDealer);
            const qint64 before = chipsAtTable();
            const auto isAsked = [&] { return demo.isAsked() || !demo.results.isEmpty(); };
            while (runUntil(demo, isAsked) && demo.results.isEmpty()) {
                demo.act(isDealer ? AgeOfDealer : AgeOfPlayers);
                demo.follow();
            }
            checkPayments(demo);
            EXPECT_EQ(chipsAtTable(), before);
            EXPECT_EQ(demo.bets.value(demo.slot), isDealer ? 0 : 3 * table.setup.bet);
        }
    }
}

TEST_F(XiDachServerTest, TheServerPlaysForWhoSleepsOrLeaves)
{
    table.sit(practice.bots.newcomer());
    Player lan(practice, u"lan"_s, table);
    auto demo = std::make_unique<Player>(practice, u"demo"_s, table);
    beginMatch(lan);
    demo->look();
    const int slot = demo->slot;
    const qint64 before = chipsAtTable();
    ASSERT_TRUE(runUntil(*demo, [&] { return demo->stateName() == u"prepare"; }));
    EXPECT_EQ(demo->bets[slot], table.setup.bet);
    demo.reset();
    EXPECT_TRUE(QTest::qWaitFor([&] { return practice.sessions().size() == 1; }, LongestWaitMs));

    practice.timetable.advance(1);
    demo = std::make_unique<Player>(practice, u"demo"_s, table);
    demo->look();
    EXPECT_EQ(demo->slot, slot);
    EXPECT_FALSE(demo->ownHand().contains(Hidden));
    EXPECT_EQ(demo->stateName(), u"prepare"_s);
    ASSERT_TRUE(runUntil(lan, [&] { return !lan.results.isEmpty(); }));
    checkPayments(lan);
    EXPECT_EQ(chipsAtTable(), before);
    for (const int player : {lan.slot, slot})
        EXPECT_NE(scoreOf(lan.hands[player], AgeOfPlayers).kind, Kind::TooYoung);
}

TEST_F(XiDachServerTest, NobodyBetsMoreThanTheDealerCanPay)
{
    Account &dealer = *practice.accounts.find(u"demo"_s);
    dealer.chips = 3 * table.setup.bet;
    Player demo(practice, u"demo"_s, table);
    beginMatch(demo);
    const qint64 before = chipsAtTable();
    ASSERT_TRUE(runUntil(demo, [&] { return !demo.ownHand().isEmpty(); }));
    EXPECT_EQ(std::accumulate(demo.bets.begin(), demo.bets.end(), 0), 3 * table.setup.bet);
    EXPECT_EQ(dealer.chips, 0);
    ASSERT_TRUE(runUntil(demo, [&] { return !demo.results.isEmpty(); }));
    checkPayments(demo);
    EXPECT_EQ(chipsAtTable(), before);
}
