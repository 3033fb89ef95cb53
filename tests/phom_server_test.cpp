/*
 * Plays Phom through the server's messages, with a client that rebuilds the table from what it is
 * told. MOVE changes the hand, the laid cards and the discards step by step, while readBoard()
 * replaces them all, so the results of both ways can be compared. takeTurn() first tries moves
 * that the present state must refuse and then makes one that is allowed; after it the caller has
 * to follow() and wait in isAsked() for the next turn.
 */
#include "practice/phom/match.h"
#include "tests/table_player.h"

using namespace Qt::StringLiterals;
using Phom::Match;

namespace {

struct Player : TablePlayer {
    using TablePlayer::TablePlayer;
    using Lines = QMap<int, Cards>; // by slot

    void read(Command command, InMessage message) override
    {
        // The fields have to be read in this order before any branch returns, and the check that
        // nothing is left over catches a changed format.
        if (command == "MOVE") {
            const Cards cards = message.readByteList();
            const int from = message.readByte();
            const int fromLine = message.readByte();
            const int to = message.readByte();
            const int toLine = message.readByte();
            const int index = message.readByte();
            EXPECT_TRUE(message.isOk() && message.atEnd());
            if (fromLine == Match::Deck && to != slot) {
                EXPECT_EQ(cards, Cards()); // nobody sees what others take
                return;
            }
            // For his own take the card is named, and the index tells where in the hand it
            // belongs.
            if (fromLine == Match::Deck) {
                hand.insert(index, cards.first());
                return;
            }
            // Whatever leaves a pile of discards must be its last card; takeLast() removes it
            // while it is compared.
            if (fromLine == Match::Discards) {
                ASSERT_EQ(discards[from].takeLast(), cards.first());
            } else if (from == slot) {
                hand = without(hand, cards);
            }
            // Laying down sends the player's whole line again and replaces the old one, so an
            // eaten card already there isn't doubled. Cards from somebody else are added to the
            // line, as discards are.
            if (toLine == Match::Laid && from == to)
                laid[to] = cards;
            else
                (toLine == Match::Laid ? laid : discards)[to] << cards;
        } else if (command == "SHOW_PLAYER_CARD") {
            const int player = message.readByte();
            shown[player] = message.readByteList();
        } else {
            TablePlayer::read(command, message);
        }
    }

    void readBoard(InMessage &message) override
    {
        laid.clear();
        discards.clear();
        shown.clear();
        for (int seats = message.readByte(); seats > 0; --seats) {
            const int player = message.readByte();
            for (int lines = message.readByte(); lines > 0; --lines) {
                const int line = message.readByte();
                // A number of zero or more is all that is told about a hidden hand, and no list
                // follows it. After a negative one comes the list of cards.
                if (message.readByte() >= 0) {
                    EXPECT_EQ(line, Match::Hand);
                    continue;
                }
                // Empty lines are read but get no key, because QMap takes a missing key and an
                // empty list for different things when the maps of two players are compared.
                const Cards cards = message.readByteList();
                if (line == Match::Hand) {
                    hand = cards;
                    // An open hand is taken for the reader's own and tells him where he sits. A
                    // watcher gets none and keeps the slot he had.
                    slot = player;
                } else if (!cards.isEmpty()) {
                    (line == Match::Laid ? laid : discards)[player] = cards;
                }
            }
        }
    }

    // Returns the server's objection, or an empty string when the card was accepted.
    QString discard(int card) { return move(OutMessage("REMOVE").writeByte(card)); }

    // First what the state doesn't allow, then what its buttons do.
    void takeTurn()
    {
        const QString name = stateName();
        askedIn << name;
        if (name == u"take") {
            EXPECT_FALSE(move(OutMessage("EAT")).isEmpty());
            EXPECT_FALSE(discard(hand.first()).isEmpty());
            EXPECT_EQ(move(OutMessage("TAKE")), QString());
        } else if (name == u"eat") {
            EXPECT_EQ(move(OutMessage("EAT")), QString());
        } else if (name == u"drop") {
            // The whole hand can't be laid down, and sending needs a card. With the last command
            // the server picks the sets itself.
            EXPECT_FALSE(move(OutMessage("DROP_BAND").writeByteList(hand)).isEmpty());
            EXPECT_FALSE(move(OutMessage("SEND_CARD").writeByteList({})).isEmpty());
            EXPECT_EQ(move(OutMessage("DROP_AVAILABLE_BAND")), QString());
        } else {
            ASSERT_EQ(name, u"remove"_s);
            EXPECT_FALSE(move(OutMessage("TAKE")).isEmpty());
            EXPECT_FALSE(discard(-1).isEmpty());
            // A card may be refused because an eaten one needs it, so they are tried from the end
            // of the hand. any_of stops at the first one accepted, and no second card is
            // discarded.
            EXPECT_TRUE(std::any_of(hand.rbegin(), hand.rend(),
                                    [this](int card) { return discard(card).isEmpty(); }));
        }
    }

    Lines laid, discards, shown;
    QSet<QString> askedIn; // states
};

struct PhomServerTest : TableServerTest {
    PhomServerTest() : TableServerTest(u"0"_s) {}

    // True when he is asked, false when the match is over.
    bool isAsked(Player &player)
    {
        // The results end the wait too, since a match can finish without asking him again.
        EXPECT_TRUE(runUntil(player, [&] {
            return !player.results.isEmpty() || (player.turn == player.slot && player.state > 2);
        }));
        return player.results.isEmpty();
    }
};

} // namespace

TEST_F(PhomServerTest, APlayerTakesEatsLaysDownAndIsRefusedWhatHeMayNot)
{
    Player demo(practice, u"demo"_s, table);
    EXPECT_FALSE(demo.move(OutMessage("TAKE")).isEmpty());
    constexpr int AllStates = 4;
    // Whether he can eat or lay down depends on the deal, so after two matches up to ten more are
    // played until take, eat, drop and remove have all come up.
    for (int match = 0; match < 2 || (match < 12 && demo.askedIn.size() < AllStates); ++match) {
        ASSERT_TRUE(runUntil(demo, [&] { return !demo.hand.isEmpty() && demo.results.isEmpty(); }));
        if (match == 0)
            demo.look();
        const qint64 before = chipsAtTable();
        while (isAsked(demo)) {
            demo.takeTurn();
            demo.follow();
        }
        // What some lose the others win: the chips at the table stay the same, and the four
        // results add up to zero.
        EXPECT_EQ(chipsAtTable(), before);
        EXPECT_EQ(demo.results.size(), 4);
        EXPECT_EQ(std::accumulate(demo.results.begin(), demo.results.end(), qint64(0)), 0);
        EXPECT_EQ(demo.shown.value(demo.slot), demo.hand);
        // Without this the wait at the top of the loop could end at once on the old cards.
        demo.hand.clear();
    }
    EXPECT_EQ(demo.askedIn.size(), AllStates);
}

TEST_F(PhomServerTest, TheServerPlaysForWhoSleepsAndShowsTheTableToWhoComes)
{
    Player demo(practice, u"demo"_s, table);
    ASSERT_TRUE(runUntil(demo, [&] { return !demo.hand.isEmpty(); }));
    // The test makes no move for demo, so both discards are the server's doing.
    ASSERT_TRUE(runUntil(demo, [&] { return demo.discards[demo.slot].size() == 2; }));
    const Cards hand = demo.hand;
    const Cards discards = demo.discards[demo.slot];
    // A fresh board must show the same as the moves added up to. He has just discarded, so he is
    // waiting again.
    demo.look();
    EXPECT_EQ(demo.hand, hand);
    EXPECT_EQ(demo.discards[demo.slot], discards);
    EXPECT_EQ(demo.stateName(), u"wait"_s);

    Player lan(practice, u"lan"_s, table);
    lan.look();
    // Laid cards and discards are open to a watcher, but no hand is.
    EXPECT_EQ(lan.slot, GameTable::Watcher);
    EXPECT_EQ(lan.hand, Cards());
    EXPECT_EQ(lan.discards, demo.discards);
    EXPECT_EQ(lan.laid, demo.laid);
    ASSERT_TRUE(runUntil(demo, [&] { return !demo.results.isEmpty(); }));
}
