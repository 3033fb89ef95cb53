/*
 * Writes the server's side of a betting game by hand, so that a client test decides each message
 * and its moment. BettingPushes names the scene and looks things up on the table; PotPushes adds
 * the board of a game with a common pot. A test sets stack and folded first, then calls deal(),
 * and after that pushes raises and showdowns.
 */
#pragma once

#include "tests/scripted_table.h"

// Hands of which the test tells every message. "lan" sits in slot 0, the player in slot 2.
struct BettingPushes : ScriptedTable {
    BettingPushes(const QString &code, const QString &name, const QString &state)
    {
        gameCode = code;
        scene = name;
        turnState = state;
    }

    Seat *seat(int slot) const { return table()->seats()->all()[slot]; }
    QString note(int slot) const { return seat(slot)->note(); }
    // Those that lie open on the table, in any place.
    int cards(int id) const
    {
        int count = 0;
        search([&](const QQuickItem *item) {
            const auto *card = qobject_cast<const Card *>(item);
            // A card shown twice counts twice; returning false keeps the search going through all
            // items.
            count += card && card->isVisible() && card->id() == id;
            return false;
        });
        return count;
    }
};

struct PotPushes : BettingPushes {
    using BettingPushes::BettingPushes;

    // Everybody has put in 500.
    void writeBoard(OutMessage &board) const override
    {
        board.writeInt(500).writeByte(int(players.size()));
        for (const Player &player : players) {
            // With folded at -1 no slot matches, so everybody still holds cards.
            const bool holds = player.slot != folded;
            board.writeByte(player.slot).writeByte(holds);
            if (player.slot == mySlot)
                board.writeByte(1).writeByte(-1).writeByteList({11, 24});
            else if (holds)
                board.writeByte(1).writeByte(2); // without saying which
            board.writeInt(stack).writeInt(500).writeInt(0);
        }
    }
    // Opens the table before the match starts; the markers, if any, follow the other fields of the
    // start message.
    void deal(const QList<int> &markers = {})
    {
        open(500);
        OutMessage match = start();
        for (const int marker : markers)
            match.writeByte(marker);
        push(match);
    }
    void raise(int slot, const QString &type, int bet)
    {
        push(OutMessage("RAISE").writeByte(slot).writeAscii(type).writeInt(bet).writeInt(0));
    }
    // One player is shown and is also the best; his hand and his best cards are the same pair.
    void showPair(int slot)
    {
        OutMessage hands("SHOW_PLAYER_CARD");
        hands.writeByte(slot).writeString(QStringLiteral("Đôi")).writeByte(1).writeByte(slot);
        push(hands.writeByteList({0, 13}).writeByteList({0, 13}).writeString(QStringLiteral("Đôi")));
    }
    int stack = 100'000;
    int folded = -1;
};
