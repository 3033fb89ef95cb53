/*
 * Sends made-up server messages to the client at Poker, XiTo and XiDach tables, and checks what
 * seats, piles, notes and buttons then show. A test sets fields such as mySlot, turnState and
 * players first, since deal() and open() set up the table with them, and what happens later comes
 * as pushes. run() lets time pass, so that cards and chips arrive before they are looked at. Where
 * a practice command is given an empty handler, the test itself decides when an answer comes, if
 * at all. Many messages are sent twice, late or out of order on purpose.
 */
#include "cards/betting/bet_panel.h"
#include "shell/refusals.h"
#include "tests/pot_table.h"

#include <QTest>

using namespace Qt::StringLiterals;

struct PokerPushes : PotPushes {
    PokerPushes() : PotPushes(u"poker"_s, u"Poker"_s, u"callTurn"_s) {}
};
TEST_F(PokerPushes, WhoHasTooLittleGoldLeavesByHimself)
{
    deal();
    answerRefusal("ENTER_PLACE", u"Bạn không được vào chơi do không đủ Gold"_s);
    EXPECT_FALSE(table()->leaving()->isRegistered());
}

TEST_F(PokerPushes, SeatsTellWhatTheirPlayersDidInThisRound)
{
    deal({0, 1, 2});
    EXPECT_EQ(cards(-1), 6) << "they lie face down";
    // A blind is laid by rule and not by choice, so it leaves no note, while a call does.
    raise(0, u"blind"_s, 1000);
    raise(1, u"call"_s, 1000);
    for (int times = 0; times < 2; ++times)
        raise(3, u"raise"_s, 2000);
    // The same raise told twice, and then a larger sum without a type: neither may wipe out the
    // note of what he chose.
    raise(3, {}, 2500);
    EXPECT_EQ(note(0), QString()) << "he has not chosen it";
    EXPECT_EQ(note(1), u"THEO"_s);
    push(OutMessage("SET_TURN").writeByte(3).writeShort(0).writeShort(0));
    EXPECT_EQ(note(3), u"TỐ"_s) << "also when he is told of again, or that his turn is over";
    push(OutMessage("FOLD").writeByte(1));
    // The new round clears the note of the raise but keeps that of the fold, and the cards told of
    // twice may lie there only once.
    for (int times = 0; times < 2; ++times)
        push(OutMessage("DEAL").writeByteList({5, 6, 7}).writeInt(0));
    run(1);
    EXPECT_EQ(cards(5), 1);
    EXPECT_EQ(note(1), u"ÚP"_s);
    EXPECT_EQ(note(3), QString());
    // That is 1000 + 1000 + 2500, and the 500 that the fourth player has had in since the deal.
    EXPECT_EQ(table()->property("pot").value<ChipPile *>()->amount(), 5000);
}

TEST_F(PokerPushes, HandOfWhoHasLeftIsPlayedToItsEnd)
{
    deal({0, 1, 2});
    // An empty name clears the seat. The cards dealt there stay in the hand, so folds, shown cards
    // and winnings must still find their seat.
    for (const int slot : {0, 1})
        sitDown(slot, {});
    EXPECT_EQ(seat(0)->property("marker"), QString());
    push(OutMessage("FOLD").writeByte(1));
    EXPECT_EQ(note(1), u"ÚP"_s);
    showPair(0);
    EXPECT_EQ(cards(13), 1);
    // One winner, slot 0: his bet of 500, the 1500 he earns and the pot of 2000, which is what
    // must end up before him.
    push(OutMessage("DIVIDE_CHIP").writeByte(1).writeByte(0).writeInt(500).writeInt(1500).writeInt(2000));
    run(2);
    EXPECT_EQ(seat(0)->bet()->amount(), 2000);
    endMatch({{0, {1, 1500}}, {1, {4, -500}}});
    run(1);
    EXPECT_EQ(seat(0)->result(), u"Thắng"_s);
    picture(u"poker_won_by_who_left"_s);
}

TEST_F(PokerPushes, CallTellsHowMuchItPays)
{
    turnSlot = mySlot;
    deal({0, 1, 2});
    // He has 500 in already, and the button tells only the rest: 2000 - 500 = 1500, 5500 - 500 = 5
    // K, 412,845 - 500 = 412,345.
    push(OutMessage("ENTER_STATE").writeByte(MyTurn));
    const struct {
        int bet;
        QString call;
    } raises[] = {{2000, u"Theo 1,500"_s}, {5500, u"Theo 5 K"_s}, {412'845, u"Theo 412,345"_s}};
    for (const auto &[bet, call] : raises) {
        raise(3, u"raise"_s, bet);
        EXPECT_TRUE(label(call)) << bet;
    }
    picture(u"poker_call"_s);
    // The rest would be 1,999,500, but the button stops at the 500 K that he owns.
    raise(3, u"raise"_s, 2'000'000);
    EXPECT_TRUE(label(u"Theo 500 K"_s)) << "he has no more";

    // With 200 million in his account the whole 125,500,500 - 500 can be paid, which makes the
    // longest text that the button has to hold here.
    push(OutMessage("BALANCE_CHANGED").writeByte(-1).writeLong(200'000'000).writeLong(0));
    raise(3, u"raise"_s, 125'500'500);
    const QQuickItem *most = label(u"Theo 125,500,000"_s);
    ASSERT_TRUE(most);
    // The first child of the label is looked at, since a text that is cut short would still be
    // found by its full wording.
    EXPECT_FALSE(most->childItems().constFirst()->property("truncated").toBool());
    picture(u"poker_call_millions"_s);
}

TEST_F(PokerPushes, WhatNobodyCalledGoesBackToItsOwner)
{
    deal({0, 1, 2});
    raise(0, u"raise"_s, 3000);
    // The pot holds 3000 + 2000 and 500 from each of the two others, 6000 in all. Slot 1 can win
    // only 2000 of the 3000, so 1000 go back to slot 0 and he is paid 5000.
    raise(1, u"call"_s, 2000); // all that he had
    run(0.6);
    const auto *pot = table()->property("pot").value<ChipPile *>();
    OutMessage paid("DIVIDE_CHIP");
    // His new balance is told before the payment. The seat must go on showing 50,000 until the
    // chips have reached it, or it would give away the outcome too early.
    session().push(OutMessage("BALANCE_CHANGED").writeByte(1).writeLong(53000).writeLong(0));
    push(paid.writeByte(1).writeByte(1).writeInt(2000).writeInt(3000).writeInt(5000));
    picture(u"poker_uncalled"_s);
    run(0.6);
    EXPECT_EQ(pot->amount(), 5000) << "of 6000";
    run(0.7);
    EXPECT_EQ(seat(1)->player().chip, 50000) << "the pot is on its way to him";
    run(0.5);
    EXPECT_EQ(seat(1)->bet()->amount(), 5000);
    EXPECT_EQ(seat(1)->player().chip, 53000);
}

TEST_F(PokerPushes, NothingIsToldOfCardsThatAreGone)
{
    mySlot = -1;
    players.removeAt(2);
    deal({0, 1, 3});
    showPair(0);
    run(0.5);
    EXPECT_EQ(seat(0)->worth(), u"Đôi"_s);
    endMatch({{0, {1, 1500}}, {1, {4, -500}}});
    // This hand is shown only after the match has ended. Its worth may not appear, and that of
    // slot 0, which was seen before, has to vanish with the cards.
    showPair(1);
    sitDown(2, u"demo"_s); // he has watched, and all seats go round the table
    run(1);
    picture(u"poker_watcher_seated"_s);
    EXPECT_EQ(cards(13), 0);
    for (const int slot : {0, 1})
        EXPECT_EQ(seat(slot)->worth(), QString()) << slot;
}

TEST_F(PokerPushes, WhoComesBackSeesWhoHasFolded)
{
    isPlaying = true;
    // The fold is part of the table data here; no push tells of it.
    folded = 1;
    open(500);
    EXPECT_EQ(note(1), u"ÚP"_s);
    // The two notes are joined, so that one check covers both seats.
    EXPECT_EQ(note(0) + note(3), QString());
}

// "Accepted" reads like a fold of slot 0.
TEST_F(PokerPushes, HisFoldIsHisAlsoWhenTableDataKnowNothingOfIt)
{
    isPlaying = true;
    turnSlot = mySlot;
    open(500);
    // Neither command is answered by the practice server, so that the test can choose the order of
    // the two answers.
    for (const Command command : {Command("GET_TABLE_DATA_EX"), Command("FOLD")})
        practice.on(command, [](Session &, InMessage &) {});
    table()->getTableDataEx();
    run(0.5);
    click(u"Úp"_s);
    // These data were asked for before he folded, so they don't show it. The answer after them has
    // to be counted for mySlot, not for slot 0.
    session().answer(tableData());
    session().answer(Session::answerTo("FOLD"));
    EXPECT_TRUE(waitFor(u"ÚP"_s));
    EXPECT_EQ(note(0), QString());
    EXPECT_EQ(note(mySlot), u"ÚP"_s);
}

// He can't raise by more than he has left after the call.
struct RaisePushes : PotPushes {
    using PotPushes::PotPushes;

    // Raises as far as the panel lets him, and checks on the way that a notice covers neither the
    // panel nor a visible bet.
    void raiseAll()
    {
        int raised = 0;
        practice.on("RAISE", [&](Session &session, InMessage &message) {
            raised = message.readInt();
            session.answer(Session::answerTo("RAISE"));
        });
        deal({0, 1, 2});
        // One bet is more than he can add, so the raise is cut to what he has: the call costs
        // 30,000 - 500 = 29,500, and 99,500 - 29,500 leaves 70,000.
        GlobalState::table.bet = 200'000;
        GlobalState::chipBalance = 99'500;
        raise(0, u"raise"_s, 30'000);
        setTurn(mySlot, 20);
        run(0.5);
        click(u"Tố"_s);
        run(0.5);
        picture(scene.toLower() + u"_raise"_s);
        EXPECT_TRUE(label(u"70,000"_s));
        const QString told = u"Gửi lời mời thành công"_s;
        table()->showRemark(told);
        run(0.2);
        picture(scene.toLower() + u"_raise_told"_s);
        // The items have different parents, so their areas can be compared only in the coordinates
        // of the scene.
        const auto areaOf = [](const QQuickItem *item) { return item->mapRectToScene(item->boundingRect()); };
        // The label is only the text; its parent is taken as the area of the whole notice.
        const QRectF notice = areaOf(label(told)->parentItem());
        EXPECT_FALSE(notice.intersects(areaOf(table()->property("panel").value<BetPanel *>())));
        for (const Seat *seat : table()->seats()->all())
            EXPECT_FALSE(seat->bet()->isVisible() && notice.intersects(areaOf(seat->bet())));
        click(u"Đặt"_s);
        EXPECT_TRUE(waitFor([&] { return raised > 0; }));
        EXPECT_EQ(raised, 70'000);
    }
};
struct PokerRaise : RaisePushes {
    PokerRaise() : RaisePushes(u"poker"_s, u"Poker"_s, u"callTurn"_s) {}
};
TEST_F(PokerRaise, EndsAtWhatIsLeftAfterTheCall) { raiseAll(); }
struct XiToRaise : RaisePushes {
    XiToRaise() : RaisePushes(u"xito"_s, u"XiTo"_s, u"callTurn"_s) {}
};
TEST_F(XiToRaise, EndsAtWhatIsLeftAfterTheCall) { raiseAll(); }

TEST_F(XiToRaise, GrowsWhileItsButtonIsHeld)
{
    deal();
    // A small bet and a large balance leave room for many steps, so the limit doesn't stop the
    // count while the button is held.
    GlobalState::table.bet = 100;
    GlobalState::chipBalance = 100'000;
    setTurn(mySlot, 20);
    run(0.5);
    click(u"Tố"_s);
    run(0.5);
    clickIcon(u"plus"_s);
    // One click is one step, from 100 to 200.
    EXPECT_TRUE(label(u"200"_s));
    const auto *plus = search([](const QQuickItem *item) {
        return item->isVisible() && item->property("icon") == u"plus"_s;
    });
    const QPoint place = centre(plus).toPoint();
    // Press and release are sent apart, with time between them, since the steps have to repeat
    // while the button is down.
    QTest::mousePress(&window, Qt::LeftButton, {}, place);
    run(1);
    QTest::mouseRelease(&window, Qt::LeftButton, {}, place);
    const int steps = table()->property("panel").value<BetPanel *>()->steps();
    EXPECT_GT(steps, 10);
    run(0.5);
    // Time goes on after the release, but no more steps may be added.
    EXPECT_EQ(table()->property("panel").value<BetPanel *>()->steps(), steps);
}

// Or it would lie where he has just raised.
TEST_F(XiToRaise, FoldKeepsItsPlaceWhereHeCantRaise)
{
    QPointF place;
    for (const QString &state : {u"callTurn"_s, u"limitedTurn"_s, u"lastTurn"_s}) {
        turnState = state;
        deal();
        setTurn(mySlot, 20);
        run(0.5);
        const QPointF fold = centre(label(u"Úp"_s));
        // The place is null only in the first pass, when there is nothing to compare with yet.
        EXPECT_TRUE(place.isNull() || fold == place) << state.toStdString();
        place = fold;
    }
}

struct XiToPushes : PotPushes {
    XiToPushes() : PotPushes(u"xito"_s, u"XiTo"_s, u"callTurn"_s) {}
};
TEST_F(XiToPushes, PlayerIsInTheHandIfHeHasCards)
{
    players.removeAt(2); // nobody deals to him
    players << Player{4, u"hoa"_s, 5000};
    mySlot = -1;
    deal();
    mySlot = 2;
    EXPECT_FALSE(table()->holdsPlayer());

    players[2] = {2, u"demo"_s, 1'000'000};
    deal();
    // His worth is known from the data of the table already, so it doesn't wait for the cards to
    // land.
    EXPECT_EQ(seat(mySlot)->worth(), u"Đôi"_s) << "before his cards lie there";
    EXPECT_TRUE(table()->holdsPlayer());
    // Card 7 is moved to him twice by the same message, and may still lie there only once.
    for (int times = 0; times < 2; ++times) {
        OutMessage card("MOVE");
        card.writeByteList({7}).writeByte(-1).writeByte(0).writeByte(mySlot).writeByte(1).writeByte(2);
        push(card.writeInt(2000));
    }
    EXPECT_EQ(cards(7), 1) << "told of twice";
    // A fold ends his moves but not his part in the match, so the table must not let go of him
    // yet.
    push(OutMessage("FOLD").writeByte(mySlot));
    EXPECT_TRUE(table()->holdsPlayer()) << "to its end";
}

struct XiDachPushes : BettingPushes {
    XiDachPushes() : BettingPushes(u"blackjack"_s, u"XiDach"_s, u"prepare"_s) {}

    // Values travel as text, numbers too, so a bet of 500 is sent as "500".
    void tell(int slot, const QString &key, const QString &value)
    {
        push(OutMessage("SET_PLAYER_ATTR").writeByte(slot).writeAscii(key).writeAscii(value).writeByte(0));
    }
};
TEST_F(XiDachPushes, EverybodyPlaysAndLosesWhatIsTold)
{
    open(500);
    setTurn(-1, 15);
    EXPECT_TRUE(seat(2)->isInTurn()) << "the match is about to begin";
    // The message names no players at all, and yet he has to count as one of them.
    push(OutMessage("START_MATCH").writeByte(0).writeByte(0).writeByte(0));
    EXPECT_TRUE(table()->holdsPlayer()) << "also without a word about him";
    setTurn(-1, 15);
    // Slot 1 deals and so has no bet to lay; the other three are all in turn at once.
    for (int slot = 0; slot < 4; ++slot)
        EXPECT_EQ(seat(slot)->isInTurn(), slot != 1) << slot;
    // The lower bet comes second and must replace the first, not be added to it or ignored.
    for (const QString &bet : {u"1500"_s, u"500"_s}) {
        tell(2, u"bet"_s, bet);
        run(0.6);
        EXPECT_EQ(seat(2)->bet()->amount(), bet.toInt()) << "the server may lower it";
    }
    for (int times = 0; times < 2; ++times)
        push(OutMessage("TAKE_CARD").writeByte(2).writeByte(9));
    EXPECT_EQ(cards(9), 1) << "told of twice";
    EXPECT_FALSE(seat(2)->isReady()) << "he has bet, and draws now";
    // The points are told while his card still lies face down. "XONG" may show at once, but the
    // worth would betray the card, so it waits until that is turned over.
    for (const QString &key : {u"point0"_s, u"done"_s, u"done"_s})
        tell(2, key, u"18"_s);
    EXPECT_EQ(note(2), u"XONG"_s);
    EXPECT_EQ(seat(2)->worth(), QString()) << "his card has yet to be turned over";
    run(0.5);
    EXPECT_EQ(seat(2)->worth(), u"Đủ - 18 điểm"_s);
    picture(u"xi_dach_done"_s);
    // He had bet 500 but loses 1000, so the pile that goes to slot 1 has to follow the message and
    // not the bet on the table.
    push(OutMessage("DIVIDE_CHIP").writeByte(1).writeByte(1).writeByte(2).writeInt(-1000));
    run(1);
    EXPECT_EQ(seat(1)->bet()->amount(), 1000) << "it counts double";
    EXPECT_EQ(seat(2)->bet()->amount(), 0);
}

TEST_F(XiDachPushes, WhoIsAskedBeforeTheMatchCanBetInIt)
{
    turnState = u"bet"_s;
    open(500);
    // He is asked first and the match starts after it, so the start must not close the panel that
    // is already open.
    push(OutMessage("ENTER_STATE").writeByte(MyTurn));
    push(OutMessage("START_MATCH").writeByte(0).writeByte(0).writeByte(0));
    EXPECT_TRUE(label(u"Đặt cược"_s));
    run(0.5);
    picture(u"xi_dach_asked"_s);

    // The server lays 200 instead of what he sent, and tells it only by the push about his seat.
    // The client has to notice the difference and say so.
    practice.on("BET", [&](Session &session, InMessage &) {
        OutMessage news("SET_PLAYER_ATTR");
        session.push(news.writeByte(mySlot).writeAscii(u"bet"_s).writeAscii(u"200"_s).writeByte(0));
    });
    click(u"Đặt"_s);
    EXPECT_TRUE(waitFor(u"Chỉ đặt được 200 Gold"_s)) << "less than he has sent";
}

// "Cược" lies below the edges of both buttons of the panel.
TEST_F(XiDachPushes, SecondTapNeitherBetsNorOpensThePanelAgain)
{
    int bets = 0;
    practice.on("BET", [&](Session &, InMessage &) { ++bets; });
    turnState = u"bet"_s;
    turnSlot = mySlot;
    open(500);
    // Waits, taps without a pause between the taps, and returns whether the panel is open
    // afterwards.
    const auto tap = [this](int times, const QPointF &place) {
        run(0.5);
        for (int tapped = 0; tapped < times; ++tapped)
            click(place);
        run(0.1);
        return label(u"Đặt cược"_s) != nullptr;
    };
    // The first tap on "close" shuts the panel, and the second hits "Cược" beneath it, which must
    // not open it again. Then the first tap on "bet" opens it through "Cược", and the second must
    // not lay a bet. Another one soon after is ignored as well; only after a longer pause does the
    // tap count, send one bet and shut the panel.
    const QPointF close(790, 596), bet(860, 596);
    EXPECT_FALSE(tap(2, close));
    EXPECT_TRUE(tap(2, bet));
    EXPECT_TRUE(tap(1, bet)) << "he may still mean the first button";
    EXPECT_EQ(bets, 0);
    run(1);
    EXPECT_FALSE(tap(1, bet));
    EXPECT_EQ(bets, 1);
}

TEST_F(XiDachPushes, WhoTapsAsThePanelOpensByItselfBetsNothing)
{
    int bets = 0;
    practice.on("BET", [&](Session &, InMessage &) { ++bets; });
    turnState = u"bet"_s;
    open(500);
    run(2);
    push(OutMessage("START_MATCH").writeByte(0).writeByte(0).writeByte(0));
    push(OutMessage("ENTER_STATE").writeByte(MyTurn));
    // The tap comes in the very moment in which the panel opens, so it can't have been meant for
    // its button. A later one is.
    click(centre(label(u"Đặt"_s)));
    run(0.3);
    EXPECT_EQ(bets, 0);
    click(u"Đặt"_s);
    EXPECT_TRUE(waitFor([&] { return bets == 1; }));
}

TEST_F(XiDachPushes, WhatHeHasChosenOutlastsNewTableData)
{
    turnState = u"bet"_s;
    turnSlot = mySlot;
    open(500);
    run(0.5);
    // One step up from the 500 of the table. The new table data below must not set it back.
    clickIcon(u"plus"_s);
    EXPECT_TRUE(label(u"1,000"_s));
    table()->getTableDataEx();
    run(0.5);
    EXPECT_TRUE(label(u"1,000"_s));

    // The 1,000 were never sent, and a bet of 500 has been laid for him. The choice ends with this
    // match, so the next one may not offer it again.
    tell(mySlot, u"bet"_s, u"500"_s); // the server has bet for him
    endMatch({{mySlot, {10, 0}}});
    run(10);
    push(OutMessage("START_MATCH").writeByte(0).writeByte(0).writeByte(0));
    push(OutMessage("ENTER_STATE").writeByte(MyTurn));
    EXPECT_TRUE(label(u"Đặt cược"_s));
    EXPECT_FALSE(label(u"1,000"_s)) << "he has never laid it";
}

TEST_F(XiDachPushes, NobodyIsAskedAgainWhileHisBetIsOnItsWay)
{
    // Both stay unanswered, so that the old table data can be delivered while his bet is still on
    // its way.
    for (const Command command : {Command("GET_TABLE_DATA_EX"), Command("BET")})
        practice.on(command, [](Session &, InMessage &) {});
    turnState = u"bet"_s;
    turnSlot = mySlot;
    goToTable(500);
    session().answer(tableData());
    EXPECT_TRUE(waitFor(u"Đặt cược"_s));
    table()->getTableDataEx();
    run(0.5);
    click(u"Đặt"_s);
    // These data still say that he is to bet, as they know nothing of the one he has just sent.
    // The panel has to stay shut.
    session().answer(tableData());
    run(0.5);
    EXPECT_FALSE(label(u"Đặt cược"_s));
    // A refusal ends the wait, and as nothing was laid he must be asked again.
    session().refuse("BET", u"Máy chủ bận"_s);
    EXPECT_TRUE(waitFor(u"Đặt cược"_s));
}

TEST_F(XiDachPushes, NextDealerMayBeNamedWhileOthersBet)
{
    turnState = u"bet"_s;
    const auto begin = [this] {
        open(500);
        push(OutMessage("START_MATCH").writeByte(0).writeByte(0).writeByte(0));
        setTurn(-1, 15);
    };
    // Names a dealer, checks that all of the first four seats but his are in turn, and returns
    // whether the panel is open for us.
    const auto isAskedAsDealer = [this](int dealer) {
        push(OutMessage("OWNER_CHANGED").writeByte(dealer));
        for (int slot = 0; slot < 4; ++slot)
            EXPECT_EQ(seat(slot)->isInTurn(), slot != dealer) << slot << " when it is " << dealer;
        return label(u"Đặt cược"_s) != nullptr;
    };
    begin();
    push(OutMessage("ENTER_STATE").writeByte(MyTurn));
    EXPECT_FALSE(isAskedAsDealer(mySlot));
    // With the dealer at the empty slot 4, mySlot has to bet again, so the panel that was shut
    // must come back.
    EXPECT_TRUE(isAskedAsDealer(4)) << "where nobody sits yet";
    sitDown(4, u"hoa"_s);
    EXPECT_TRUE(seat(4)->isOwner());
    // From here on his bet lies there, so he isn't asked any more, whoever deals.
    tell(mySlot, u"bet"_s, u"500"_s);
    EXPECT_FALSE(isAskedAsDealer(mySlot));
    EXPECT_FALSE(isAskedAsDealer(4)) << "he has bet";
    EXPECT_TRUE(seat(mySlot)->isReady());

    // The same start once more, now as somebody who only watches.
    mySlot = -1;
    begin();
    EXPECT_FALSE(isAskedAsDealer(0)) << "he watches";
}

TEST_F(XiDachPushes, CardIsNeverAskedForTwiceButABetCanBe)
{
    int hits = 0, bets = 0, looks = 0;
    // Neither command gets an answer, as if it had been lost on the way.
    practice.on("HIT", [&](Session &, InMessage &) { ++hits; });
    practice.on("BET", [&](Session &, InMessage &) { ++bets; });
    open(500);
    turnSlot = mySlot;
    setTurn(mySlot, 20);
    run(0.5);
    // Set only after open(), so that just the looks that follow the lost card are counted.
    practice.on("GET_TABLE_DATA_EX", [&](Session &session, InMessage &) {
        ++looks;
        session.answer(tableData());
    });
    // The first tap sends, and the next two are swallowed while the client can't know whether a
    // card is coming. One look at the table shows that none came, and only then does the fourth
    // tap send again.
    for (const int expected : {1, 1, 1, 2}) {
        click(u"Rút bài"_s);
        run(0.9);
        EXPECT_EQ(hits, expected) << "not before the table has told that he has no card of the first";
    }
    EXPECT_EQ(looks, 1);

    turnState = u"bet"_s;
    open(500);
    run(0.5);
    click(u"Đặt"_s);
    run(0.3);
    EXPECT_FALSE(label(u"Đặt cược"_s));
    // The panel shuts after the first bet and is back once the wait is over, with no answer from
    // the server. The second tap may then send the bet again.
    run(2.5);
    click(u"Đặt"_s);
    run(0.3);
    EXPECT_EQ(bets, 2);
}

// Whatever tells of it, in any order: his move is over, and nobody else's.
struct MovePushes : PotPushes {
    MovePushes() : PotPushes(u"poker"_s, u"Poker"_s, u"checkTurn"_s) {}

    // Answer is a bare reply to the command, and LongAnswer has a number behind it. Push tells of
    // the move with his slot, and Turn only names the next player, without a word about the move
    // itself.
    enum News { Answer, LongAnswer, Push, Turn };
};
TEST_F(MovePushes, NewsOfOthersIsNoAnswerHoweverLong)
{
    // Added behind the usual fields. The client must tell news from answers by more than the
    // length of a message.
    constexpr qint64 More = 7;
    practice.on("CHECK", [](Session &, InMessage &) {});
    practice.on("RAISE", [](Session &, InMessage &) {});
    deal({0, 1, 2});
    setTurn(mySlot, 20);
    run(0.5);
    click(u"Xem"_s);
    // Sent past the buttons, so that a check and a raise of his are both without an answer when
    // the news of the others arrives.
    server().tell(OutMessage("RAISE").writeInt(500), &window);
    run(0.1);
    push(OutMessage("CHECK").writeByte(1).writeLong(More));
    EXPECT_EQ(note(1), u"Xem"_s);
    push(OutMessage("RAISE").writeByte(3).writeAscii(u"raise"_s).writeInt(2000).writeInt(0).writeLong(More));
    EXPECT_EQ(note(3), u"TỐ"_s);
    push(Session::answerTo("RAISE").writeString(u"OK"_s).writeLong(More));
    // It begins with the same byte as the news of slot 1 above, but a text follows, which makes it
    // a refusal of his own move. So it is shown to him and leaves no note on a seat.
    push(OutMessage("CHECK").writeByte(1).writeString(u"Chưa đến lượt bạn"_s));
    EXPECT_TRUE(label(u"Chưa đến lượt bạn"_s));
    EXPECT_EQ(note(0) + note(mySlot), QString());
}

TEST_F(MovePushes, MoveIsOverWhenItsOutcomeIsSeen)
{
    QList<News> told;
    int asked = 0;
    // Plays back what stands in `told` at that moment, in its order. The list is held by
    // reference, so each part of the test changes the server just by setting it.
    const auto onMove = [&](Session &session, Command command) {
        ++asked;
        for (const News news : std::as_const(told)) {
            if (news == Answer)
                session.answer(Session::answerTo(command));
            else if (news == LongAnswer)
                session.answer(Session::answerTo(command).writeInt(7));
            else if (news == Push)
                session.push(OutMessage(command).writeByte(mySlot));
            else
                session.push(OutMessage("SET_TURN").writeByte(3).writeShort(20).writeShort(0));
        }
    };
    practice.on("CHECK", [&](Session &session, InMessage &) { onMove(session, "CHECK"); });
    practice.on("FOLD", [&](Session &session, InMessage &) { onMove(session, "FOLD"); });
    deal({0, 1, 2});
    // Each way must end his move. That shows in the pass after it, where the button sends again
    // only if nothing is pending any more, and so `asked` grows.
    for (const QList<News> &way : QList<QList<News>>{{Turn}, {Answer, Push}, {Push, Answer}, {Answer},
                                                     {Push}, {LongAnswer, Push}, {Push, Push}}) {
        told = way;
        setTurn(mySlot, 20);
        run(0.5);
        const int before = asked;
        click(u"Xem"_s);
        EXPECT_TRUE(waitFor([&] { return asked > before; })) << "the move before is over";
        setTurn(3, 20);
    }
    EXPECT_EQ(note(mySlot), u"Xem"_s);
    EXPECT_EQ(note(0), QString());

    told = {Answer, Push};
    turnState = u"callTurn"_s;
    deal({0, 1, 2});
    setTurn(mySlot, 20);
    run(0.5);
    click(u"Úp"_s);
    EXPECT_TRUE(waitFor([&] { return note(mySlot) == u"ÚP"_s; }));
    EXPECT_EQ(note(0), QString()) << "a bare answer names nobody";
    // Slot 0 is in turn now and his own move is over, so the same zero byte that could be a bare
    // answer has to be read as a fold of slot 0.
    setTurn(0, 20);
    push(OutMessage("FOLD").writeByte(0));
    EXPECT_EQ(note(0), u"ÚP"_s) << "now it is his";

    // His fold is known from the push alone and the answer is still due. A zero byte during the
    // turn of slot 0 can then mean either that answer or a fold of slot 0.
    told = {Push};
    for (const bool isHis : {false, true}) {
        deal({0, 1, 2});
        setTurn(mySlot, 20);
        run(0.5);
        click(u"Úp"_s);
        EXPECT_TRUE(waitFor([&] { return note(mySlot) == u"ÚP"_s; }));
        setTurn(0, 20);
        push(OutMessage("FOLD").writeByte(0));
        // What comes next decides. If slot 0 raises, he can't have folded, so the byte was the
        // late answer. If the turn passes on without another move of his, the fold was his.
        if (!isHis)
            raise(0, u"raise"_s, 1000);
        setTurn(3, 20);
        EXPECT_EQ(note(0), isHis ? u"ÚP"_s : u"TỐ"_s) << "or that was the answer, late";
    }

    turnState = u"checkTurn"_s;
    deal({0, 1, 2});
    setTurn(mySlot, 20);
    run(0.5);
    click(u"Xem"_s);
    EXPECT_TRUE(waitFor([&] { return note(mySlot) == u"Xem"_s; }));
    setTurn(0, 20);
    push(OutMessage("CHECK").writeByte(0));
    showPair(0);
    // No next player is named here, as the hands are already being shown. The check of slot 0 must
    // be credited to him all the same, and may not hide the worth of his cards.
    setTurn(-1, 0);
    run(0.5);
    EXPECT_EQ(note(0), u"Xem"_s);
    EXPECT_EQ(seat(0)->worth(), u"Đôi"_s);
}
