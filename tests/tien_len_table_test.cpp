/*
 * Drives the card table on the screen with scripted server messages and looks at what the player
 * would see: where cards lie, which buttons are lit, what is sent. A test opens the table, deals
 * with startMatch and then alternates messages such as move and setTurn with taps and with run,
 * which lets the animations go on. The player sits at slot 2 unless a test changes mySlot. Cards
 * are numbers from 0 to 51 with suits thirteen apart, so 2 and 15 are both threes and 40 is the
 * highest two. Plays sent to the server end up in fired, which the tests compare or wait for.
 */
#include "cards/tien_len/combination.h"
#include "cards/tien_len/tien_len_table.h"
#include "core/sound_manager.h"
#include "tests/scripted_table.h"

using namespace Qt::StringLiterals;

struct TienLenTableTest : ScriptedTable {
    TienLenTableTest()
    {
        // In the single-card mode the request holds one bare byte instead of a list, so it has to
        // be read differently.
        practice.on("FIRE_CARD", [this](Session &session, InMessage &request) {
            fired = cardMode == 1 ? QList{request.readByte()} : request.readByteList();
            session.answer(Session::answerTo("FIRE_CARD"));
        });
    }

    void play()
    {
        open();
        startMatch();
        // Long enough for the deal to be over, so that taps and places in the tests meet cards
        // that lie still.
        run(2.2);
        setTurn(mySlot, 20);
    }
    // Null when no visible card has this number, which the tests use to check that a card is gone.
    // Helpers such as places and tap need a card that is there.
    Card *card(int id) const
    {
        return qobject_cast<Card *>(search([=](const QQuickItem *item) {
            const auto *card = qobject_cast<const Card *>(item);
            return card && card->isVisible() && card->id() == id;
        }));
    }
    QList<QPointF> places(const QList<int> &ids) const
    {
        QList<QPointF> places;
        for (const int id : ids)
            places << card(id)->place();
        return places;
    }
    // Cards of the hand overlap, each 87 to the right of the one before. A point 30 from the left
    // edge lies on the strip that the next card leaves free.
    void tap(int id) { click(card(id)->mapToScene({30, 120})); }
    Seat *seat(int slot) const
    {
        return qobject_cast<TienLenTable *>(Scenes::instance().scene())->seats()->takenAt(slot);
    }
    // The label is a sibling of the button's face, which is the first child of their parent and
    // knows whether it is off.
    bool liesFlat(const QString &button) const
    {
        return label(button)->parentItem()->childItems().constFirst()->property("isOff").toBool();
    }

    QList<int> fired;
};

TEST_F(TienLenTableTest, CardsAreDealtOneByOne)
{
    tellsOnlyOwnHand = true; // everybody has as many
    open();
    startMatch();
    run(0.6);
    picture(u"tien_len_deal"_s);
    run(1.4);
    EXPECT_EQ(card(40)->source(), u"qrc:/Table/art/cards/40.svg"_s);
    const QPointF first = card(2)->place();
    for (int i = 0; i < hand.size(); ++i)
        EXPECT_EQ(card(hand[i])->place(), first + QPointF(87 * i, 0));
    // The server has told no counts for the others here, so 13 is worked out from the player's own
    // hand.
    for (const int slot : {0, 1, 3})
        EXPECT_EQ(seat(slot)->cards(), 13);
    picture(u"tien_len_dealt"_s);
}

TEST_F(TienLenTableTest, NobodyHasToWaitForTheDeal)
{
    open();
    startMatch();
    move(0, {6, 19});
    run(0.3);
    // Slot 2 is the player himself. Both cards must leave the hand although the deal hasn't
    // brought the second one to it.
    move(2, {2, 40}); // the first card is there, the last one still in the deck
    run(0.2);
    picture(u"tien_len_play_in_deal"_s);
    push(OutMessage("CLEAR_CARDS"));
    run(2);
    EXPECT_EQ(seat(0)->cards(), 11);
    EXPECT_EQ(seat(1)->cards(), 13);
    // First and last of the 13 are gone, and the 11 between them must have closed up without gaps.
    const QList<int> left = hand.mid(1, 11);
    for (int i = 0; i < left.size(); ++i)
        EXPECT_EQ(card(left[i])->place(), card(left[0])->place() + QPointF(87 * i, 0));
    EXPECT_FALSE(card(2) || card(40));

    // Somebody wins with what he is dealt.
    startMatch();
    show(0, {6, 19, 32});
    show(2, hand);
    run(2);
    // Once his cards lie open, the stack of hidden ones with its number has to vanish.
    EXPECT_EQ(seat(0)->cards(), Seat::NoStack);
    for (const int id : hand + QList{6, 19, 32})
        EXPECT_EQ(card(id)->source(), u"qrc:/Table/art/cards/%1.svg"_s.arg(id));
    picture(u"tien_len_won_in_deal"_s);
}

TEST_F(TienLenTableTest, PlayThatTheServerPassesOverCanBeMadeAgain)
{
    int plays = 0;
    // Replaces the usual handler and gives no answer, so the client can't know whether its play
    // has arrived.
    practice.on("FIRE_CARD", [&](Session &, InMessage &) { ++plays; });
    play();
    tap(2);
    const auto fire = [&] {
        click(u"Đánh"_s);
        run(0.3);
        return plays;
    };
    EXPECT_EQ(fire(), 1);
    setTurn(mySlot, 20);
    EXPECT_EQ(fire(), 1) << "it may still be taken, though his turn is told again";
    // About two seconds after the first click the play counts as lost, and the same cards may be
    // sent again.
    run(1.5);
    EXPECT_EQ(fire(), 2);
    // Leaving the state and entering it again proves that the server is past the first play, so no
    // waiting is needed.
    push(OutMessage("ENTER_STATE").writeByte(Waiting));
    push(OutMessage("ENTER_STATE").writeByte(MyTurn));
    EXPECT_EQ(fire(), 3) << "the game has gone on without it";
    // The answers to all three plays come late and together. They must neither bring up a remark
    // nor hold back the play with card 3.
    for (int times = 0; times < 3; ++times)
        session().answer(Session::answerTo("FIRE_CARD"));
    move(mySlot, {2});
    run(0.5);
    EXPECT_EQ(seat(mySlot)->cards(), Seat::NoStack);
    EXPECT_FALSE(label(u"Bạn chưa chọn bài"_s));
    tap(3);
    EXPECT_EQ(fire(), 4);
}

// Unless the tap may still be meant for the turn that he has missed.
TEST_F(TienLenTableTest, CardsAreReadyBeforeHisTurnAndPlayedAtOnce)
{
    play();
    // In the first round his turn passes unused, so a click just after the next one begins may
    // have been meant for the old turn and is ignored. In the second he had played before, so
    // nothing is in doubt and the click counts at once.
    for (const bool isMissed : {true, false}) {
        setTurn(0, 20);
        tap(isMissed ? 2 : 3);
        setTurn(mySlot, 20);
        click(u"Đánh"_s);
        run(0.1);
        EXPECT_EQ(fired.isEmpty(), isMissed);
        run(0.4);
        click(u"Đánh"_s);
        run(0.3);
        EXPECT_EQ(fired.constLast(), isMissed ? 2 : 3);
        EXPECT_NE(SoundManager::instance().ui.clip(), u"set_turn"_s) << "he has seen that it is his";
        // Emptying fired along with the move lets the next round start from nothing; its first
        // check depends on that.
        move(mySlot, std::exchange(fired, {}));
        run(0.5);
    }
}

TEST_F(TienLenTableTest, PlayerPlaysWhatHeHasRaised)
{
    play();
    click(u"Đánh"_s);
    EXPECT_TRUE(waitFor(u"Bạn chưa chọn bài"_s));
    picture(u"tien_len_remark"_s);
    tap(15);
    EXPECT_FALSE(label(u"Bạn chưa chọn bài"_s));
    tap(2);
    tap(3);
    EXPECT_TRUE(liesFlat(u"Đánh"_s)) << "3, 3 and 4 are no play";
    run(0.4); // he looks
    tap(3);
    EXPECT_FALSE(liesFlat(u"Đánh"_s));
    picture(u"tien_len_raised"_s);
    click(u"Đánh"_s);
    EXPECT_TRUE(waitFor([this] { return !fired.isEmpty(); }));
    // Sent in the order of the hand, though 15 was tapped before 2.
    EXPECT_EQ(fired, (QList{2, 15}));
    run(0.1);
    EXPECT_TRUE(card(2)->isRaised) << "until the server tells the play to all";
    move(2, fired);
    run(0.2);
    picture(u"tien_len_own_play"_s);
    run(0.5);
    // 3 and 29 were apart from the played cards and are now neighbours, one step of 87 from each
    // other.
    EXPECT_EQ(places({3, 29})[1] - places({3, 29})[0], QPointF(87, 0));

    tap(5);
    tap(18);
    click(u"Bỏ chọn"_s);
    run(0.2);
    // Card 3 wasn't raised, so its height is that of a card at rest.
    EXPECT_EQ(card(5)->place().y(), card(3)->place().y());
}

TEST_F(TienLenTableTest, SingleCardStatesSendOneCard)
{
    cardMode = 1;
    play();
    tap(3);
    tap(2);
    click(u"Đánh"_s);
    EXPECT_TRUE(waitFor([this] { return !fired.isEmpty(); }));
    // Two cards were tapped and one goes out, the one tapped last.
    EXPECT_EQ(fired, QList{2});
}

TEST_F(TienLenTableTest, RefusedPlayStaysInTheHand)
{
    play();
    practice.refuseNext("FIRE_CARD", u"Không đánh được bài này"_s);
    tap(40);
    click(u"Đánh"_s);
    EXPECT_TRUE(waitFor(u"Không đánh được bài này"_s));
    EXPECT_TRUE(card(40)->isRaised);
    setTurn(3, 20); // his time was over
    EXPECT_TRUE(label(u"Không đánh được bài này"_s)) << "he has yet to read it";
    setTurn(mySlot, 20);
    EXPECT_FALSE(label(u"Không đánh được bài này"_s));
    // His turn was missed in between, so a click right away would be ignored as in
    // CardsAreReadyBeforeHisTurnAndPlayedAtOnce. The card is still raised and needs no new tap.
    run(0.5);
    click(u"Đánh"_s);
    EXPECT_TRUE(waitFor([this] { return fired == QList{40}; }));
}

TEST_F(TienLenTableTest, PlaysLieOverOneAnotherUntilTheTrickIsOver)
{
    play();
    run(1);
    move(3, {4, 17, 30});
    run(0.25);
    picture(u"tien_len_flight"_s);
    run(0.5);
    EXPECT_EQ(seat(3)->cards(), 10);
    const QList<QPointF> first = places({4, 17, 30});
    EXPECT_EQ(first[1] - first[0], QPointF(65, 0));
    move(0, {6, 19, 32});
    run(0.6);
    // A new play pushes the one before it 90 down, so that both can be seen.
    EXPECT_EQ(places({4, 17, 30})[0], first[0] + QPointF(0, 90));
    move(1, {7, 20, 33});
    move(2, {8, 22}); // so soon that the last one is still on its way
    run(0.8);
    // Older plays don't move further: the first stays at 90 while the third joins it there. Both
    // have three cards, hence the same left edge.
    EXPECT_EQ(places({4})[0], first[0] + QPointF(0, 90));
    EXPECT_EQ(places({7})[0], first[0] + QPointF(0, 90));
    EXPECT_EQ(card(7)->scaling(), card(8)->scaling());
    picture(u"tien_len_trick"_s);
    push(OutMessage("CLEAR_CARDS"));
    run(0.5);
    for (const int id : {4, 7, 8})
        EXPECT_FALSE(card(id));
}

TEST_F(TienLenTableTest, CardsThatAreToldTwiceLieThereOnce)
{
    play();
    // Counts the cards instead of finding one, as card() would be content with the first of two
    // copies lying on each other.
    const auto count = [](int id) {
        const QList<QQuickItem *> all = Scenes::instance().scene()->findChildren<QQuickItem *>();
        return std::count_if(all.begin(), all.end(), [=](const QQuickItem *item) {
            const auto *card = qobject_cast<const Card *>(item);
            return card && card->isVisible() && card->id() == id;
        });
    };
    for (int times = 0; times < 2; ++times) {
        move(0, {4, 17});
        show(3, {14, 27});
        run(1);
    }
    for (const int id : {4, 17, 14, 27})
        EXPECT_EQ(count(id), 1) << id;
    // 13 less the two cards, not less four: the repeated move must not be counted again.
    EXPECT_EQ(seat(0)->cards(), 11);
    move(2, {2, 50}); // one of them isn't in his hand
    run(1);
    // Card 50 has no place in the hand to come from, yet it lies beside 2 as in any other play.
    EXPECT_EQ(places({50})[0] - places({2})[0], QPointF(65, 0));
}

// The answer comes when the next turn has begun, or never.
TEST_F(TienLenTableTest, MoveIsOverWhenTheTableShowsIt)
{
    play();
    // The first round ends with the move alone, the second with move and turn, the third with the
    // turn alone. That a round has freed the hand is seen when the next one can send its card.
    for (int round = 0; round < 3; ++round) {
        practice.on("FIRE_CARD", [&](Session &, InMessage &request) { fired = request.readByteList(); });
        const int id = hand[round];
        tap(id);
        click(u"Đánh"_s);
        EXPECT_TRUE(waitFor([&] { return fired == QList{id}; })) << round;
        if (round < 2)
            move(2, fired);
        if (round > 0)
            setTurn(2, 20);
        run(0.7);
    }
}

TEST_F(TienLenTableTest, MatchIsJoinedWhileItRuns)
{
    isPlaying = true;
    turnSlot = 2;
    // A pair of aces lies in the middle when he comes in.
    middle = {0, 13};
    open();
    run(0.5); // a tap may still be meant for the screen before
    // Thirteen cards have twelve gaps of 87 between the first and the last, so the hand lies
    // complete without any deal.
    EXPECT_EQ(card(2)->place() + QPointF(87 * 12, 0), card(40)->place());
    EXPECT_EQ(seat(0)->cards(), 13);
    EXPECT_TRUE(label(u"Đánh"_s));
    EXPECT_EQ(seat(2)->secondsLeft(), 14) << "the sixth of 20 has begun";
    picture(u"tien_len_joined"_s);
    tap(40);
    const QPointF lying = card(13)->place();
    move(0, {}); // he passes
    EXPECT_TRUE(liesFlat(u"Đánh"_s)) << "a two doesn't beat a pair";
    run(0.5);
    EXPECT_EQ(card(13)->place(), lying) << "it is still to be beaten";
    push(OutMessage("CLEAR_CARDS"));
    // With the pair gone he leads, and the raised two is a play by itself.
    EXPECT_FALSE(liesFlat(u"Đánh"_s));

    // As a watcher, somebody else sits at the first spot.
    mySlot = -1;
    open();
    run(0.2);
    EXPECT_EQ(seat(0)->cards(), 13);
    EXPECT_FALSE(label(u"Đánh"_s));
    EXPECT_TRUE(label(u"1 M"_s)) << "a stranger's balance, in short";
    picture(u"tien_len_watched"_s);
    mySlot = 2;
    sitDown(2, u"demo"_s);
    EXPECT_TRUE(waitFor([this] { return card(40); })) << "all cards are laid anew, his own too";
}

TEST_F(TienLenTableTest, WonMatchFeelsLikeOne)
{
    play();
    push(OutMessage("SET_PLAYER_ATTR").writeByte(1).writeAscii(u"freeze"_s).writeAscii({}).writeByte(0));
    push(OutMessage("SET_PLAYER_ATTR").writeByte(2).writeAscii(u"4_sequence_pair"_s).writeAscii({}).writeByte(2));
    EXPECT_TRUE(label(u"4 đôi thông"_s));
    move(2, hand);
    run(0.3);
    picture(u"tien_len_banner"_s);
    // Cards of slot 0 and 1 are shown before the results and those of slot 3 after them. The
    // losers' cards have to be shaded in both orders.
    show(0, {0, 1, 13, 26, 30});
    show(1, {6, 19, 32, 10, 23, 36, 9, 50, 51, 4, 17, 7, 33});
    // For each slot its place and then what it has won or lost.
    endMatch({{0, {4, -750000000}}, {1, {2, -250000}}, {2, {1, 1250000}}, {3, {3, -250000}}});
    show(3, {14, 27, 31});
    for (const int id : {0, 6, 14})
        EXPECT_TRUE(card(id)->property("shaded").toBool()) << id << ", whichever is told first";
    // The new balance arrives while the results are on show and must wait until they have gone.
    table()->balanceChanged(2, 2250000, 0);
    run(0.5);
    picture(u"tien_len_won"_s);
    sitDown(1, {}); // he doesn't take his result along
    run(1);
    EXPECT_TRUE(label(u"NHẤT"_s));
    EXPECT_TRUE(label(u"CÓNG"_s)) << "says more than a place";
    EXPECT_TRUE(label(u"+1,250,000"_s));
    EXPECT_TRUE(label(u"-250,000"_s));
    picture(u"tien_len_results"_s);
    // Grows to the area around the whole last play, which the losers' cards must leave free.
    QRectF play;
    for (const int id : hand) {
        EXPECT_EQ(card(id)->turn(), 0) << "the last play lies straight";
        play |= card(id)->area();
    }
    EXPECT_EQ(card(50)->place() - card(6)->place(), QPointF(0, -76)) << "a long hand has two rows";
    for (const int id : {6, 4, 14, 31, 0, 30})
        EXPECT_FALSE(card(id)->area().intersects(play)) << id;
    push(OutMessage("SET_PLAYER_ATTR").writeByte(0).writeAscii(u"freeze"_s).writeAscii({}).writeByte(0));
    EXPECT_EQ(seat(0)->result(), u"CÓNG"_s) << "also when it is told late";
    run(4);
    EXPECT_FALSE(label(u"NHẤT"_s));
    run(1);
    EXPECT_TRUE(label(u"2,250,000"_s)) << "his balance is back";
    EXPECT_FALSE(card(26));
}

TEST_F(TienLenTableTest, NextMatchDoesNotWaitForTheLastOneToBeCleared)
{
    play();
    endMatch({{2, {4, 0}}, {0, {1, 0}}}); // nobody has won
    run(2);
    EXPECT_EQ(SoundManager::instance().effects.clip(), u"lost"_s);
    EXPECT_TRUE(label(u"+0"_s));
    // Begins while the results still stand; they have to go at once.
    startMatch();
    EXPECT_FALSE(label(u"+0"_s));
    // Longer than the results would have stayed. A clearing still due from the last match must not
    // take the new cards with it.
    run(5);
    for (const int id : hand)
        EXPECT_TRUE(card(id)) << id;
    EXPECT_EQ(seat(0)->cards(), 13);
}

// The button applies the server's rules on its own, so it can light up without asking. An empty
// last means that he leads, and then any proper play will do.
TEST(TienLenPlays, ButtonShowsWhatTheServerWouldTake)
{
    // Suits are thirteen apart; 0 is an ace, 1 a two, 2 a three.
    const QList<int> fourPairs{2, 15, 3, 16, 4, 17, 5, 18};
    // With 3, 17 and 5 he holds 4, 5, 6 in mixed suits, which beats 3, 4, 5. The single 1 beats
    // 39, as the lowest two stands above the highest ace. Four threes take one two or two of them
    // but no ace, and four pairs in a row beat even four aces.
    for (const auto &[cards, last, expected] :
         std::initializer_list<std::tuple<QList<int>, QList<int>, bool>>{
             {{}, {}, false}, {{2}, {}, true}, {{2, 3}, {}, false}, {{2, 3, 4}, {}, true},
             {{12, 0, 1}, {}, false}, {{15}, {2}, true}, {{2}, {15}, false},
             {{1}, {39}, true}, {{3, 16}, {2, 15}, true}, {{3, 16}, {2}, false},
             {{3, 17, 5}, {2, 3, 17}, true}, {{2, 15, 28, 41}, {40}, true},
             {{2, 15, 28, 41}, {1, 40}, true}, {fourPairs.mid(0, 6), {40}, true},
             {fourPairs.mid(0, 6), {1, 40}, false}, {fourPairs, {1, 40}, true},
             {fourPairs, {0, 13, 26, 39}, true}, {{2, 15, 28, 41}, {39}, false}})
        EXPECT_EQ(TienLen::canPlay(cards, last), expected)
            << testing::PrintToString(cards) << " on " << testing::PrintToString(last);
}
