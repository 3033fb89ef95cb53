/*
 * Fills tables of Poker, Xì Dách and Xì Tố to the last seat and checks that nothing on them
 * overlaps. FullTable makes the players and their hands, and each game adds its board and
 * messages. A match runs from startMatch through the cards and takeTurn to endMatch, and the last
 * two take a picture and call expectNothingCovered. Matches are repeated with winners in different
 * seats, since the winner's seat changes what is shown where.
 */
#include "cards/xi_dach/xi_dach_table.h"
#include "shell/news_room.h"
#include "tests/scripted_table.h"

using namespace Qt::StringLiterals;

// All seats are taken and all hands compared, as large as they can be: who has won, and with what, is
// seen at once.
struct FullTable : ScriptedTable {
    FullTable(const QString &code, const QString &name, int seats)
    {
        gameCode = code;
        scene = name;
        players.clear();
        for (int slot = 0; slot < seats; ++slot)
            players << Player{slot, slot == mySlot ? u"demo"_s : u"player%1"_s.arg(slot), 500'000, slot == 1};
    }

    int seats() const { return int(players.size()); }
    // Steps of 7 through 52 cards meet no card twice, as 7 and 52 share no factor, so hands differ
    // while seats times cards is at most 52. With two cards each, slot 2 gets 4 * 7 = 28 and 35,
    // and slot 8 gets 112 % 52 = 8 and 15.
    static QList<int> handOf(int slot, int cards)
    {
        QList<int> ids;
        for (int i = 0; i < cards; ++i)
            ids << (slot * cards + i) * 7 % 52;
        return ids;
    }
    // He chooses how much to put in, too, where he can.
    void takeTurn()
    {
        setTurn(mySlot, 20);
        run(0.5);
        picture(scene.toLower() + u"_full_turn"_s);
        expectNothingCovered();
        // Games without this button skip the raise. Where it is there, the panel it opens has to
        // find room as well, so everything is measured a second time.
        if (label(u"Tố"_s)) {
            click(u"Tố"_s);
            run(0.5);
            picture(scene.toLower() + u"_full_raise"_s);
            expectNothingCovered();
        }
        setTurn(0, 20);
    }
    // The others lose as much as they can.
    void endMatch(int winner, int place)
    {
        QMap<int, std::pair<int, qint64>> results;
        for (int slot = 0; slot < seats(); ++slot)
            results[slot] = {4, -100'000};
        // Replaces the loss written for him in the loop. The sums cancel out: with nine seats he
        // wins 800,000 and eight others lose 100,000 each.
        results[winner] = {place, 100'000 * (seats() - 1)};
        ScriptedTable::endMatch(results);
        run(1.5);
        picture(scene.toLower() + u"_full_%1"_s.arg(winner));
        expectNothingCovered();
    }
    // Faces, hands, bets, the pot and the cards in the middle, also by news or by what he can do.
    void expectNothingCovered() const
    {
        // All areas are in the table's coordinates, or comparing them would mean nothing. Items
        // are mapped by add, which leaves out hidden ones; hands and middle cards are taken as
        // they come and must already be in them.
        QList<std::pair<QString, QRectF>> parts;
        const auto add = [&](const QString &name, const QQuickItem *item, const QRectF &area) {
            if (item->isVisible())
                parts << std::pair(name, item->mapRectToItem(table(), area));
        };
        for (const Seat *seat : table()->seats()->taken()) {
            const QString name = seat->player().nickName;
            add(name, seat->avatar(), seat->avatar()->boundingRect());
            add(name + u"'s bet"_s, seat->bet(), seat->bet()->childrenRect());
            parts << std::pair(name + u"'s hand"_s, seat->property("hand").toRectF());
        }
        // A table that lacks one of these properties gives null here, and the part is passed over,
        // so one check serves all the games.
        if (const auto *middle = table()->property("middle").value<CardLine *>()) {
            // Each card is a part of its own, so the middle cards may not overlap one another
            // either.
            for (const Card *card : middle->cards())
                parts << std::pair(u"middle"_s, card->area());
        }
        if (auto *pot = table()->property("pot").value<ChipPile *>())
            add(u"pot"_s, pot, pot->childrenRect());
        if (const auto *panel = table()->property("panel").value<BetPanel *>())
            add(u"panel"_s, panel, panel->boundingRect());
        for (const QString &move : {u"Úp"_s, u"Tố"_s, u"Theo"_s, u"Dằn bài"_s, u"Rút bài"_s}) {
            // The label is only the text; its parent is the area measured.
            if (const QQuickItem *text = label(move))
                add(move, text->parentItem(), text->parentItem()->boundingRect());
        }
        if (const NewsRoom *room = NewsRoom::open())
            add(u"news"_s, room, room->boundingRect());
        const auto *launcher = find<Button>(u"miniGames"_s);
        add(u"launcher"_s, launcher, launcher->boundingRect());
        for (qsizetype i = 0; i < parts.size(); ++i) {
            // Stopping before i compares each pair once and nothing with itself. Areas that only
            // touch at an edge, or are empty, don't intersect.
            for (qsizetype j = 0; j < i; ++j) {
                EXPECT_FALSE(parts[i].second.intersects(parts[j].second))
                    << parts[i].first.toStdString() << " and " << parts[j].first.toStdString();
            }
        }
    }
};

struct FullPoker : FullTable {
    FullPoker() : FullTable(u"poker"_s, u"Poker"_s, 9) { turnState = u"callTurn"_s; }

    // Everybody has put in 500.
    void writeBoard(OutMessage &board) const override
    {
        board.writeInt(500).writeByte(seats());
        for (int slot = 0; slot < seats(); ++slot) {
            board.writeByte(slot).writeByte(1).writeByte(1);
            // His own cards are sent by their ids, after a -1 where the others have the number of
            // their cards.
            if (slot == mySlot)
                board.writeByte(-1).writeByteList(handOf(slot, 2));
            else
                board.writeByte(2);
            board.writeInt(100'000).writeInt(500).writeInt(0);
        }
    }
    // Everybody puts in 5,000 more, and he is asked.
    void bet()
    {
        // 5500 is the 500 already on the board and the 5,000 put in now.
        for (int slot = 0; slot < seats(); ++slot)
            push(OutMessage("RAISE").writeByte(slot).writeAscii(u"raise"_s).writeInt(5500).writeInt(500));
        run(1);
        takeTurn();
    }
};
TEST_F(FullPoker, HandsAndFacesAreFreeInTheEnd)
{
    const QStringList names{u"Sảnh"_s, u"Thùng phá sảnh"_s, u"Mậu thầu"_s, u"Cù lũ"_s};
    open(500);
    for (const int winner : {8, 3, 2}) {
        startMatch();
        // The pot holds 500 from each of the nine.
        push(OutMessage("DEAL").writeByteList({47, 48, 49, 50, 51}).writeInt(4500));
        bet();
        OutMessage hands("SHOW_PLAYER_CARD");
        hands.writeByte(winner).writeString(u"Thú"_s).writeByte(seats());
        for (int slot = 0; slot < seats(); ++slot) {
            const QList<int> hand = handOf(slot, 2);
            hands.writeByte(slot).writeByteList(hand);
            // The best five are the first card of the hand and four from the middle, so the second
            // card counts for nobody. That is why it ends up shaded even for the winner, while his
            // first card stays bright.
            hands.writeByteList({hand[0], 47, 48, 50, 51}).writeString(names[slot % 4]);
        }
        push(hands);
        OutMessage paid("DIVIDE_CHIP");
        // The winner's own 5500 and the 44,000 of the eight others make 49,500.
        push(paid.writeByte(1).writeByte(winner).writeInt(5500).writeInt(44'000).writeInt(49'500));
        run(2);
        endMatch(winner, 1);
        for (const Seat *seat : table()->seats()->all()) {
            const QList<Card *> hand = table()->handOf(seat);
            EXPECT_EQ(hand[0]->property("shaded").toBool(), seat != table()->seats()->at(winner));
            EXPECT_TRUE(hand[1]->property("shaded").toBool()) << "it doesn't count";
        }
    }
}

struct FullXiDach : FullTable {
    FullXiDach() : FullTable(u"blackjack"_s, u"XiDach"_s, 6) { turnState = u"prepare"_s; }

    void writeBoard(OutMessage &board) const override
    {
        board.writeByte(0).writeByte(seats());
        for (int slot = 0; slot < seats(); ++slot)
            board.writeByte(slot).writeInt(5000);
    }
};
TEST_F(FullXiDach, HandsAndFacesAreFreeInTheEnd)
{
    open(500);
    for (const int winner : {0, 2}) {
        startMatch();
        // Five cards for each of the six make the widest hands, 30 different cards in all.
        for (int slot = 0; slot < seats(); ++slot) {
            OutMessage hand("SHOW_PLAYER_CARD");
            hand.writeByte(slot).writeByteList(handOf(slot, 5));
            push(hand.writeAscii(u"point5"_s).writeAscii(u"21"_s));
        }
        run(1);
        takeTurn();
        endMatch(winner, 11);
    }
}

// Cards may come before the bets.
TEST_F(FullXiDach, WhoBetsSeesHisCards)
{
    turnState = u"bet"_s;
    open(500);
    startMatch();
    for (int slot = 0; slot < seats(); ++slot) {
        OutMessage card("MOVE");
        card.writeByteList(handOf(slot, 2)).writeByte(-1).writeByte(0);
        push(card.writeByte(slot).writeByte(0).writeByte(0));
    }
    // The board gave everybody a bet of 5,000, him too. With 0 he is again someone who has yet to
    // bet.
    table()->seats()->own()->bet()->set(0);
    push(OutMessage("ENTER_STATE").writeByte(MyTurn));
    run(1);
    picture(u"xidach_full_bet"_s);
    expectNothingCovered();
}

// Board and betting are those of FullPoker. They loop up to seats(), which follows the list of
// players, so cutting the list is enough to make them fit five.
struct FullXiTo : FullPoker {
    FullXiTo()
    {
        gameCode = u"xito"_s;
        scene = u"XiTo"_s;
        players.resize(5);
    }
};
TEST_F(FullXiTo, HandsAndFacesAreFreeInTheEnd)
{
    open(500);
    for (const int winner : {0, 2}) {
        startMatch();
        // Unlike in Poker, the hands are opened before the betting, so his turn is measured with
        // five cards at every seat.
        for (int slot = 0; slot < seats(); ++slot) {
            OutMessage hand("SHOW_PLAYER_CARD");
            push(hand.writeByte(slot).writeByteList(handOf(slot, 5)).writeString(u"Thùng phá sảnh"_s));
        }
        OutMessage round = OutMessage("MOVE").writeByteList({});
        for (const int field : {0, 1, 0, 1, 0})
            round.writeByte(field);
        // No card moves with this message; it brings the pot, five times 500.
        push(round.writeInt(2500));
        bet();
        OutMessage paid("DIVIDE_CHIP");
        // Again his 5500 and what the others put in, here four times 5500, make the whole of
        // 27,500.
        push(paid.writeByte(1).writeByte(winner).writeInt(5500).writeInt(22'000).writeInt(27'500));
        run(2);
        endMatch(winner, 1);
    }
}
