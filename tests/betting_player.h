/*
 * Plays whole hands at a server's table and keeps its own books of them, to check the server's
 * sums. readHands() starts the books afresh from a board, and read() then changes them with each
 * message, in the order in which they come. playHand() makes a move whenever isAsked() says so,
 * until there are results, and checkPayment() compares what was paid with what was bet. A message
 * that was skipped would upset the checks of later ones.
 */
#pragma once

#include "tests/table_player.h"

#include <QSet>

// Somebody at a table where hands are played for a pot.
struct BettingPlayer : TablePlayer {
    using TablePlayer::TablePlayer;
    using Amounts = QMap<int, qint64>; // by slot
    static constexpr int Hidden = 52;  // in place of a card

    void read(Command command, InMessage message) override
    {
        if (command == "FOLD") {
            folded << message.readByte();
        } else if (command == "CHECK") {
            // Only who has already bet as much as the highest may check.
            EXPECT_EQ(bets.value(message.readByte()), highest());
        } else if (command == "RAISE") {
            const int player = message.readByte();
            const QString type = message.readAscii();
            // Taken before the new bet is stored, or no bet could exceed it. The message tells a
            // player's whole bet, not what he adds: with 1000 as the highest, 2000 must be called
            // "raise" and 1000 must not.
            const qint64 before = highest();
            bets[player] = message.readInt();
            EXPECT_EQ(type == u"raise", bets[player] > before);
            EXPECT_LE(message.readInt(), bets[player]);
        } else if (command == "DIVIDE_CHIP") {
            qint64 sum = 0;
            for (int players = message.readByte(); players > 0; --players) {
                const int player = message.readByte();
                bets[player] = message.readInt();
                earned[player] = message.readInt();
                sum += bets[player];
            }
            EXPECT_EQ(message.readInt(), sum);
        } else {
            // The base class reads these to their end itself, so the check below is left out for
            // them.
            TablePlayer::read(command, message);
            return;
        }
        EXPECT_TRUE(message.isOk() && message.atEnd());
    }

    // The seats of a board, up to what a game has in its middle.
    void readHands(InMessage &message)
    {
        for (auto *amounts : {&bets, &earned})
            amounts->clear();
        folded.clear();
        hands.clear();
        strengths.clear();
        middle.clear();
        bet = message.readInt();
        for (int entries = message.readByte(); entries > 0; --entries) {
            const int player = message.readByte();
            for (int groups = message.readByte(); groups > 0; --groups) {
                message.readByte();
                EXPECT_LT(message.readByte(), 0);
                // A negative player stands for the middle. hands[player] makes an entry only if a
                // group of cards is read for him, and whoever has none by the end of his entry
                // counts as folded.
                const Cards cards = message.readByteList();
                (player < 0 ? middle : hands[player]) = cards;
                // A hand without hidden cards is taken for his own, which is how he learns his
                // slot.
                if (player >= 0 && !cards.contains(Hidden))
                    slot = player;
            }
            // The entry of the middle ends here; the three numbers follow only for players.
            if (player < 0)
                continue;
            available = message.readInt();
            bets[player] = message.readInt();
            message.readInt();
            if (!hands.contains(player))
                folded << player;
        }
        hand = hands.value(slot);
    }

    qint64 highest() const
    {
        qint64 highest = 0;
        for (const qint64 amount : bets)
            highest = std::max(highest, amount);
        return highest;
    }

    // First what the state doesn't allow, then something that it does.
    void takeTurn(int choice)
    {
        const QString name = stateName();
        askedIn << name;
        EXPECT_FALSE(move(OutMessage("RAISE").writeInt(0)).isEmpty());
        // In "lastTurn" this is the move itself, so nothing may be sent after it. In other states
        // it must be refused, and his turn goes on.
        EXPECT_EQ(move(OutMessage("OPEN")).isEmpty(), name == u"lastTurn");
        if (name == u"lastTurn")
            return;
        const bool isFree = name == u"checkTurn";
        constexpr Command call("CALL"), check("CHECK");
        EXPECT_FALSE(move(OutMessage(isFree ? call : check)).isEmpty());
        // Every third choice raises, by a growing number of bets: with a bet of 100, choice 3
        // sends 400, while 4 and 5 check or call.
        OutMessage allowed(choice % 3 == 0 ? Command("RAISE") : isFree ? check : call);
        if (choice % 3 == 0)
            allowed.writeInt(qint32(bet * (1 + choice)));
        EXPECT_EQ(move(allowed), QString());
    }

    // Whoever has folded loses his bet, and the strongest hand wins all that it could.
    void checkPayment() const
    {
        qint64 sum = 0;
        for (auto earning = earned.begin(); earning != earned.end(); ++earning) {
            sum += *earning;
            EXPECT_EQ(results.value(earning.key()), *earning);
            if (folded.contains(earning.key())) {
                EXPECT_EQ(*earning, -bets[earning.key()]);
            }
        }
        EXPECT_EQ(sum, 0);
        const auto strongest = std::max_element(strengths.begin(), strengths.end());
        // Without hands shown, or with a tie for the strongest, there is no single winner to
        // reckon for.
        if (strongest == strengths.end() || std::count(strengths.begin(), strengths.end(), *strongest) > 1)
            return;
        qint64 won = 0;
        for (auto stake = bets.begin(); stake != bets.end(); ++stake) {
            // He wins from each no more than he has bet himself: with 2000 of his own against 3000
            // and 1000, that is 2000 + 1000 = 3000.
            if (stake.key() != strongest.key())
                won += std::min(*stake, bets[strongest.key()]);
        }
        EXPECT_EQ(earned[strongest.key()], won);
    }

    Amounts bets, earned;
    QSet<int> folded;
    QMap<int, Cards> hands;
    QMap<int, int> strengths; // of those that were shown
    Cards middle;
    qint64 bet = 0;
    qint64 available = 0;
    QSet<QString> askedIn; // states
};

struct BettingServerTest : TableServerTest {
    using TableServerTest::TableServerTest;

    bool isAsked(const BettingPlayer &player) const
    {
        return player.turn == player.slot && player.stateName().endsWith(QStringLiteral("Turn"));
    }

    // A whole hand, from the deal to the result.
    void playHand(BettingPlayer &player, int choice)
    {
        ASSERT_TRUE(runUntil(player, [&] { return !player.hand.isEmpty() && player.results.isEmpty(); }));
        if (player.stateNames.isEmpty())
            player.look();
        // Some bets have already left the players' chips, so they are added to get the full sum.
        // After the payment all of it must be back in the chips.
        const qint64 before = std::accumulate(player.bets.begin(), player.bets.end(), chipsAtTable());
        while (runUntil(player, [&] { return !player.results.isEmpty() || isAsked(player); })
               && player.results.isEmpty()) {
            player.takeTurn(choice++);
            player.follow();
        }
        EXPECT_EQ(chipsAtTable(), before);
        player.checkPayment();
        // Or the next call would take this hand for a new one as soon as the results are gone.
        player.hand.clear();
    }

    // He is asked, and the time runs out. What he sends then comes too late, but isn't refused.
    void sleep(BettingPlayer &player)
    {
        ASSERT_TRUE(runUntil(player, [&] { return !player.hand.isEmpty(); }));
        player.look();
        ASSERT_TRUE(runUntil(player, [&] { return isAsked(player); }));
        const qint64 bet = player.bets[player.slot];
        const bool mustPay = player.stateName() != u"checkTurn";
        // He still has his turn after 19 and has lost it after 20, so the limit lies between.
        practice.timetable.advance(19);
        player.follow();
        ASSERT_TRUE(isAsked(player));
        practice.timetable.advance(1);
        player.follow();
        EXPECT_FALSE(isAsked(player));
        // Who would have had to pay is folded, and who could check stays in. His bet is the same
        // either way.
        EXPECT_EQ(player.folded.contains(player.slot), mustPay);
        EXPECT_EQ(player.bets[player.slot], bet);
        EXPECT_EQ(player.move(OutMessage("FOLD")), QString());
        EXPECT_FALSE(player.move(OutMessage("CALL")).isEmpty());
    }
};
