/*
 * Plays the end of a match in several card games while the server empties the seat of the player
 * at this device. The table is scripted: play() deals and starts, showHands() and end() push the
 * server's messages, and the seat is lost at a chosen point between them. view() turns seats and
 * visible cards into sorted text, so that two tables can be compared as lists. The tests demand
 * that the finished match looks the same as if he had stayed, and that the next one is shown from
 * his new place.
 */
#include "tests/pot_table.h"

using namespace Qt::StringLiterals;

// The match costs the player his last Gold, and the server empties his seat.
struct LostSeat : PotPushes {
    LostSeat() : PotPushes({}, {}, u"callTurn"_s) {}

    // The point at which slot 2 is emptied. Never comes first, because its view is what the others
    // are measured by.
    enum When { Never, BeforeHands, BeforeEnd, AfterEnd };
    struct Game {
        QString code;
        QString scene;
        int cards; // of each player
        double untilResults;
    };
    static inline const QList<Game> games{{u"1"_s, u"TLMN"_s, 13, 0}, {u"1"_s, u"TLMNFirst"_s, 13, 0},
                                          {u"0"_s, u"Phom"_s, 9, 2.5}, {u"maubinh"_s, u"MauBinh"_s, 13, 7},
                                          {u"xito"_s, u"XiTo"_s, 5, 0}, {u"poker"_s, u"Poker"_s, 2, 0}};

    // Deals in turn, every fourth card to a slot: slot 2 gets 2, 6, 10 and so on. With 13 cards
    // that ends at 50, and four slots share 0 to 51 without a duplicate.
    QList<int> cardsOf(int slot) const
    {
        QList<int> ids;
        for (int i = 0; i < game.cards; ++i)
            ids << slot + 4 * i;
        return ids;
    }
    void writeBoard(OutMessage &board) const override
    {
        if (game.scene == u"XiTo" || game.scene == u"Poker") {
            PotPushes::writeBoard(board);
        } else if (game.scene != u"MauBinh") {
            ScriptedTable::writeBoard(board);
        } else {
            board.writeByte(1).writeByte(2).writeByte(3);
            // The 13 cards are laid out in rows of 5, 5 and 3, which start at positions 0, 5 and
            // 10 of the hand.
            for (const auto &[row, begin, length] : {std::tuple(1, 0, 5), {2, 5, 5}, {3, 10, 3}})
                board.writeByte(row).writeByte(-1).writeByteList(cardsOf(2).mid(begin, length));
        }
    }
    void play(const Game &game)
    {
        // Must come first, as cardsOf() reads the number of cards from the member. The parameter
        // hides it in here.
        this->game = game;
        gameCode = game.code;
        scene = game.scene;
        hand = cardsOf(mySlot);
        tellsOnlyOwnHand = true;
        open();
        startMatch();
        run(4);
    }
    void showHands()
    {
        // Poker shows all hands in one message, the other games send one for each player. MauBinh
        // adds the comparison of the rows afterwards.
        if (game.scene == u"Poker") {
            OutMessage hands("SHOW_PLAYER_CARD");
            hands.writeByte(0).writeString(u"Đôi"_s).writeByte(int(players.size()));
            for (const Player &player : players) {
                hands.writeByte(player.slot).writeByteList(cardsOf(player.slot));
                hands.writeByteList(cardsOf(0)).writeString(u"Đôi"_s);
            }
            push(hands);
            return;
        }
        for (const Player &player : players) {
            OutMessage shown("SHOW_PLAYER_CARD");
            shown.writeByte(player.slot).writeByteList(cardsOf(player.slot));
            if (game.scene == u"MauBinh")
                shown.writeAscii({}).writeShort(0);
            else if (game.scene == u"XiTo")
                shown.writeString(u"Đôi"_s);
            push(shown);
        }
        if (game.scene != u"MauBinh")
            return;
        OutMessage duels("DROP");
        duels.writeByte(1).writeByte(2);
        // The two players see opposite results: slot 0 wins each row by 1, and slot 2 loses it by
        // 1.
        for (const int slot : {0, 2}) {
            duels.writeByte(slot).writeAscii({}).writeAscii({}).writeByte(0).writeByte(3);
            for (int row = 1; row <= 3; ++row)
                duels.writeByte(row).writeString(u"Đôi"_s).writeByte(slot == 0 ? 1 : -1);
        }
        push(duels);
    }
    void end(When lost)
    {
        practice.answerLate("GET_TABLE_DATA_EX", 0.5);
        // Empties the seat at the one point that was asked for; with Never no call matches.
        const auto reach = [=, this](When now) {
            if (now == lost)
                sitDown(2, {});
        };
        reach(BeforeHands);
        showHands();
        reach(BeforeEnd);
        endMatch({{0, {1, 3000}}, {2, {4, -3000}}});
        reach(AfterEnd);
    }
    // Where everybody sits, and all cards that can be seen.
    QStringList view() const
    {
        QStringList view;
        const auto add = [&](const QString &name, const QPointF &place) {
            // Places are rounded to whole units, so tiny differences at the end of a movement
            // don't count.
            view << u"%1 at %2, %3"_s.arg(name).arg(std::round(place.x())).arg(std::round(place.y()));
        };
        for (const Seat *seat : table()->seats()->all())
            add(u"seat %1"_s.arg(table()->seats()->all().indexOf(seat)), seat->place());
        // Returning false keeps the search going, so that it visits all items instead of stopping
        // at the first card.
        search([&](const QQuickItem *item) {
            if (const auto *card = qobject_cast<const Card *>(item); card && card->isVisible())
                add(u"card %1 %2"_s.arg(card->id()).arg(card->property("shaded").toBool()), card->place());
            return false;
        });
        view.sort();
        return view;
    }

    Game game;
};

TEST_F(LostSeat, WhatDecidedTheMatchIsSeenFromThereUntilTheTableIsCleared)
{
    for (const Game &game : games) {
        QStringList kept;
        // The first round fills the expected view for this game. The pause leaves time for the
        // results: 8.5 seconds for MauBinh, 1.5 where nothing is added.
        for (const When lost : {Never, BeforeHands, BeforeEnd, AfterEnd}) {
            play(game);
            end(lost);
            run(game.untilResults + 1.5);
            picture(u"lost_seat_%1_%2"_s.arg(game.scene.toLower()).arg(lost));
            if (lost == Never)
                kept = view();
            EXPECT_EQ(view(), kept) << game.scene.toStdString() << lost;
        }
    }
}

TEST_F(LostSeat, NextMatchIsSeenFromWhereHeSitsByThen)
{
    // The rounds below remove or rename a player, so each one starts again from this copy.
    const QList<Player> all = players;
    for (const Game &game : games) {
        if (game.scene == u"MauBinh" || game.scene == u"Poker")
            continue; // one keeps the size of the first hand, the other one lets him go
        // His seat stays empty, goes to somebody else, or is taken by himself again.
        for (const QString &next : {QString(), u"hoa"_s, u"demo"_s}) {
            mySlot = 2;
            players = all;
            play(game);
            end(AfterEnd);
            run(1);
            const QStringList seen = view();
            if (!next.isEmpty())
                sitDown(2, next);
            run(1);
            EXPECT_EQ(view(), seen) << "he still looks at the last one";
            picture(u"lost_seat_%1_taken_%2"_s.arg(game.scene.toLower(), next));

            if (next.isEmpty())
                players.removeAt(2);
            else
                players[2].name = next;
            // Unless he has sat down again he only watches: he has no slot, and no hand of his own
            // is told.
            mySlot = next == u"demo" ? 2 : -1;
            tellsOnlyOwnHand = mySlot >= 0;
            startMatch();
            run(4);
            picture(u"lost_seat_%1_next_%2"_s.arg(game.scene.toLower(), next));
            const QStringList after = view();
            // The same match on a newly opened table is the measure. Nothing of the lost seat may
            // be left in the view.
            open();
            startMatch();
            run(4);
            EXPECT_EQ(after, view()) << game.scene.toStdString() << next.toStdString();
        }
    }
}

TEST_F(LostSeat, WhereResultsStayHeLearnsThatHeWatches)
{
    play(games[1]);
    end(AfterEnd);
    run(6);
    EXPECT_TRUE(label(u"Bạn đang xem"_s));
}

TEST_F(LostSeat, WhereResultsStayHeComesToTheSeatThatHeHasGotInstead)
{
    // Frees a seat that he can take while the results are still on the table.
    players.removeAt(3);
    play(games[1]);
    end(AfterEnd);
    sitDown(3, u"demo"_s);
    run(6);
    // Seat 3 must have moved to spot 0, since he now plays from there.
    EXPECT_EQ(table()->seats()->all()[3]->spot(), 0);
}
