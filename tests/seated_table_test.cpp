/*
 * Plays through life at a table, from sitting down to being put out, and checks what the player
 * sees and what the server has been asked. A test typically sets the fields of ScriptedTable,
 * opens the table, sends news and lets time pass with run(), since much of the behaviour hangs on
 * seconds. The tests of leaving read the counter leaves for what reached the server, and the
 * current scene for where the player ended up. FarTable takes up leaving again over a line with a
 * delay, where what either side hears is already old.
 */
#include "core/sound_manager.h"
#include "lobby/tables/table_places.h"
#include "table/hand.h"
#include "tests/scripted_table.h"

using namespace Qt::StringLiterals;

struct SeatedTableTest : ScriptedTable {
    // The players by the spots at which they sit, the own one first.
    QStringList spots() const
    {
        // Spots where nobody sits stay empty strings, so a comparison also tells which spot is
        // free.
        QStringList names(4);
        for (const Seat *seat : table()->seats()->taken())
            names[seat->spot()] = seat->player().nickName;
        return names;
    }
    bool isInList()
    {
        return waitFor([] { return Scenes::instance().current() == u"TableList"; });
    }
    // Goes through all() and not taken(), because only the former can be indexed by slot when some
    // seats are empty.
    void tapSeat(int slot) { click(table()->seats()->all()[slot]); }
};

TEST_F(SeatedTableTest, PlayersSitRoundTheTableFromTheOwnSeatOn)
{
    // The spot is the slot counted on from the own one, round a table of four: with the own slot
    // 2, slot 1 comes to (1 - 2 + 4) % 4 = 3, the last. A watcher has no slot and sees the table
    // as slot 0 does.
    for (const auto &[slot, expected] : std::initializer_list<std::pair<int, QStringList>>{
             {2, {u"demo"_s, u"nguyenvanan1"_s, u"lan"_s, u"minh"_s}},
             {0, {u"lan"_s, u"minh"_s, u"demo"_s, u"nguyenvanan1"_s}},
             {-1, {u"lan"_s, u"minh"_s, u"demo"_s, u"nguyenvanan1"_s}}}) {
        mySlot = slot;
        open();
        EXPECT_EQ(spots(), expected) << slot;
        EXPECT_EQ(bool(label(u"1,234,567"_s)), slot == 0) << "in full only where he sits himself";
    }
    EXPECT_TRUE(label(u"TLMN - 50,000 Gold"_s));
    EXPECT_TRUE(label(u"50 K"_s));
    // Names are cut after ten letters; this one has twelve.
    EXPECT_TRUE(label(u"nguyenvana..."_s));
    push(OutMessage("OWNER_CHANGED").writeByte(3));
    EXPECT_TRUE(table()->seats()->takenAt(3)->isOwner());
    EXPECT_FALSE(table()->seats()->takenAt(1)->isOwner());
    // The news brings the id 203 where the table data said 103, and nothing about an owner. The
    // same name on the same seat is enough for him to stay the owner.
    sitDown(3, u"nguyenvanan1"_s);
    EXPECT_TRUE(table()->seats()->takenAt(3)->isOwner()) << "he is only told of again";
}

TEST_F(SeatedTableTest, HisTurnIsHeardAfterWhatHasLedToIt)
{
    SoundManager &sounds = SoundManager::instance();
    open();
    startMatch();
    // Starts a known sound right before the turn, so that the clip tells whether the sound of the
    // turn has taken its place. The news is sent without waiting, so that the test can look at the
    // very moment the seat gets the turn.
    const auto raiseBeforeHisTurn = [&] {
        sounds.playUISound(u"raise"_s);
        session().push(OutMessage("SET_TURN").writeByte(mySlot).writeShort(20).writeShort(0));
    };
    raiseBeforeHisTurn();
    ASSERT_TRUE(waitFor([this] { return table()->seats()->own()->isInTurn(); }));
    EXPECT_EQ(sounds.ui.clip(), u"raise"_s);
    run(0.8);
    EXPECT_EQ(sounds.ui.clip(), u"set_turn"_s);

    // The turn passes to slot 0 before its sound was due, so that sound has to be dropped and not
    // merely delayed.
    raiseBeforeHisTurn();
    setTurn(0, 20);
    run(0.8);
    EXPECT_EQ(sounds.ui.clip(), u"raise"_s) << "it has gone on";
    raiseBeforeHisTurn();
    endMatch({{0, {1, 500}}, {2, {4, -500}}});
    run(0.8);
    // Asks only that the turn isn't heard, so that a sound for the result may take the place of
    // the raise.
    EXPECT_NE(sounds.ui.clip(), u"set_turn"_s) << "the match is over";
}

TEST_F(SeatedTableTest, PictureOfTheTableTellsTheBet)
{
    gameCode = u"xito"_s;
    scene = u"XiTo"_s;
    // The levels stand on both sides of each step: 3 is the last with cloth 0, 4 to 7 share cloth
    // 1, and 8 begins cloth 2.
    for (const auto &[level, cloth] : {std::pair(3, 0), {4, 1}, {7, 1}, {8, 2}}) {
        GlobalState::table.betLevel = level;
        open();
        EXPECT_EQ(table()->cloth, cloth) << level;
    }
}

TEST_F(SeatedTableTest, WatcherSitsDownAndNobodyVanishes)
{
    mySlot = -1;
    // Takes out the player himself, so that his name first appears with the news that he sits
    // down.
    players.removeAt(2);
    open();
    sitDown(2, u"demo"_s);
    const QQuickItem *title = label(u"TLMN - 50,000 Gold"_s);
    // Looks at each frame of the move and not just at its end: no face may leave the window or
    // cross the title on its way to the new spot.
    for (int frames = 0; frames < 54; ++frames) {
        frame();
        for (const Seat *seat : table()->seats()->taken()) {
            const QRectF face = seat->avatar()->mapRectToScene(seat->avatar()->boundingRect());
            EXPECT_TRUE(QRectF({}, window.size()).contains(face)) << frames;
            EXPECT_FALSE(title->mapRectToScene(title->boundingRect()).intersects(face)) << frames;
        }
        if (frames == 18)
            picture(u"table_seats_move"_s);
    }
    EXPECT_EQ(spots(), (QStringList{u"demo"_s, u"nguyenvanan1"_s, u"lan"_s, u"minh"_s}));
    // The amount is written in full, because the seat has become his own.
    EXPECT_TRUE(label(u"2,500"_s));
    sitDown(0, {});
    // Slot 0 is seen at spot 2 from slot 2. It falls empty without the others moving up.
    EXPECT_EQ(spots(), (QStringList{u"demo"_s, u"nguyenvanan1"_s, {}, u"minh"_s}));
    picture(u"table_empty_seat"_s);
}

TEST_F(SeatedTableTest, WhoSitsAloneReadsThatHeWaits)
{
    const QString waiting = u"Đang chờ người chơi khác…"_s;
    const QList<Player> all = players;
    players = {all[mySlot]};
    for (const auto &[code, name] : std::initializer_list<std::pair<QString, QString>>{
             {u"0"_s, u"Phom"_s}, {u"maubinh"_s, u"MauBinh"_s}, {u"chan"_s, u"Chan"_s},
             {u"poker"_s, u"Poker"_s}, {u"xito"_s, u"XiTo"_s}, {u"blackjack"_s, u"XiDach"_s},
             {u"1"_s, u"TLMNFirst"_s}, {u"1"_s, u"TLMN"_s}}) {
        gameCode = code;
        scene = name;
        open();
        EXPECT_TRUE(label(waiting)) << name.toStdString();
        picture(name.toLower() + u"_alone"_s);
    }
    // TLMN comes last in the list above, so the rest of the test goes on at that table.
    sitDown(0, u"lan"_s);
    EXPECT_FALSE(label(waiting));
    startMatch();
    endMatch({{0, {4, -500}}, {2, {1, 500}}});
    // He is alone again from here on, but the text has to hold back while the results are shown:
    // it is absent after two seconds and there after six.
    sitDown(0, {});
    run(2);
    EXPECT_FALSE(label(waiting)) << "he looks at how it ended";
    run(4);
    EXPECT_TRUE(label(waiting));

    mySlot = -1;
    players = {all[0]};
    open();
    EXPECT_FALSE(label(waiting)) << "he only watches";
}

// A first answer that is broken or refused is followed by a second question, and only the second
// failure sends the player back to the list. A refusal brings the server's own words, a broken
// answer a general text.
TEST_F(SeatedTableTest, TableThatDoesNotTellWhatLiesOnItIsLeft)
{
    enum Answer { Good, Broken, Refused };
    const QString refusal = u"Bàn chơi đang bận"_s;
    for (const auto &[answers, told] : std::initializer_list<std::pair<QList<Answer>, QString>>{
             {{Broken, Good}, {}},
             {{Refused, Good}, {}},
             {{Refused, Broken}, u"Không vào được bàn chơi"_s},
             {{Broken, Refused}, refusal}}) {
        int asked = 0;
        practice.on("GET_TABLE_DATA_EX", [&, answers = answers](Session &session, InMessage &) {
            // Runs past the end of the list if the client asks a third time, so two answers are
            // all that a case allows for.
            const Answer answer = answers[asked++];
            if (answer == Refused)
                session.refuse("GET_TABLE_DATA_EX", refusal);
            else
                session.answer(answer == Good ? tableData()
                                              : Session::answerTo("GET_TABLE_DATA_EX").writeByte(2));
        });
        // He has to get to the list even if the server won't let him leave the table that he
        // couldn't open.
        if (answers.last() == Refused)
            practice.refuseNext("ENTER_PARENT_PLACE", u"Không rời bàn được"_s);
        goToTable();
        EXPECT_TRUE(waitFor(told.isEmpty() ? players.constFirst().name : told));
        EXPECT_EQ(Scenes::instance().current(), told.isEmpty() ? u"TLMN"_s : u"TableList"_s);
        EXPECT_FALSE(told.isEmpty() && label(refusal)) << "it went well after all";
    }
    picture(u"table_not_opened"_s);
}

// The server has looked at the table before the news, and answers after it.
TEST_F(SeatedTableTest, DataThatIsOlderThanTheNewsHidesNobodyAndNoMatch)
{
    // Leaves slot 3 out of the data, so that hoa is known from the news alone.
    players.resize(3);
    QList<OutMessage> answers;
    // Keeps the answer as the table stood when the question came. Fields changed afterwards don't
    // alter it, which is what makes it old.
    practice.on("GET_TABLE_DATA_EX", [&](Session &, InMessage &) { answers << tableData(); });
    const auto answerOldest = [&] {
        EXPECT_TRUE(waitFor([&] { return !answers.isEmpty(); }));
        session().answer(answers.takeFirst());
        // Slot 1 is the owner already, so this changes nothing. It is there because push() waits,
        // and the answer sent before it has then been heard as well.
        push(OutMessage("OWNER_CHANGED").writeByte(1));
        run(0.2);
    };
    // Doesn't use open(), which would wait for a name that can't appear while the answer is held
    // back.
    goToTable();
    run(0.7);
    EXPECT_TRUE(label(u"Đang tải bàn chơi…"_s));
    picture(u"table_loading"_s);
    sitDown(3, u"hoa"_s);
    answerOldest();
    EXPECT_FALSE(label(u"Đang tải bàn chơi…"_s));
    const QStringList all{u"demo"_s, u"hoa"_s, u"lan"_s, u"minh"_s};
    EXPECT_EQ(spots(), all);
    EXPECT_TRUE(answers.isEmpty()) << "there is nothing else to ask";

    players << Player{3, u"hoa"_s, 2500};
    table()->getTableDataEx();
    EXPECT_TRUE(waitFor([&] { return !answers.isEmpty(); }));
    // The client's own question START_MATCH stays without an answer, so the news of the same name
    // that follows has to be taken as news by this table.
    practice.on("START_MATCH", [](Session &, InMessage &) {});
    server().tell(OutMessage("START_MATCH"), &window); // at another table, and its answer is due
    startMatch();
    EXPECT_TRUE(table()->isPlaying);
    setTurn(mySlot, 20);
    // Changed only after the second question was stored. The old answer therefore still says that
    // there is no match, and the question it leads to gets one that does.
    isPlaying = true;
    turnSlot = mySlot;
    answerOldest();
    EXPECT_FALSE(table()->isPlaying) << "the match isn't there yet";
    EXPECT_FALSE(label(u"Đang tải bàn chơi…"_s)) << "but the table is";
    answerOldest();
    EXPECT_TRUE(answers.isEmpty());
    EXPECT_TRUE(table()->holdsPlayer());
    EXPECT_TRUE(label(u"Đánh"_s));
    EXPECT_EQ(spots(), all);
}

// Whether they know of a play that was heard since the question nobody can tell. Over a far line there is
// always one.
TEST_F(SeatedTableTest, DataOvertakenByAPlayAreAskedForOnceMore)
{
    // The lines of a player between which the cards move in the Phom and Chan cases.
    enum { InHand = 1, Open = 3, Discards };
    const struct {
        QString code, scene;
        std::function<void(int)> play;
    } cases[] = {
        {u"1"_s, u"TLMN"_s, [this](int card) { move(0, {card}); }},
        {u"0"_s, u"Phom"_s, [this](int card) { move({card}, 0, InHand, 0, Discards); }},
        {u"chan"_s, u"Chan"_s, [this](int card) { move({card}, 0, InHand, 0, Open); }},
    };
    int questions = 0;
    isPlaying = true;
    for (const auto &game : cases) {
        gameCode = game.code;
        scene = game.scene;
        // The round before left a handler that doesn't answer, with which open() would wait in
        // vain.
        practice.on("GET_TABLE_DATA_EX", [&](Session &session, InMessage &) { session.answer(tableData()); });
        open();
        practice.on("GET_TABLE_DATA_EX", [&](Session &, InMessage &) { ++questions; });
        questions = 0;
        table()->getTableDataEx();
        // The first answer is overtaken by a play, so the table isn't known and a second question
        // follows. The second is overtaken as well but is accepted, or the client would go on
        // asking for as long as cards are played.
        for (const int asked : {1, 2}) {
            EXPECT_TRUE(waitFor([&] { return questions == asked; })) << game.scene.toStdString();
            game.play(asked);
            session().answer(tableData());
            run(0.5);
            EXPECT_EQ(table()->isKnown(), asked == 2) << game.scene.toStdString();
        }
        EXPECT_EQ(questions, 2) << game.scene.toStdString();
    }
}

// The one repeated question is granted anew for the next match. Question 2 follows the overtaken
// answer to 1, the start of the next match brings 3, and a play that overtakes its answer brings
// 4, which would be missing if the earlier repeat still counted.
TEST_F(SeatedTableTest, DataOvertakenAfterAMatchAreAskedForOnceMoreToo)
{
    int questions = 0;
    const auto isAsked = [&](int times) { return waitFor([&] { return questions == times; }); };
    isPlaying = true;
    open();
    practice.on("GET_TABLE_DATA_EX", [&](Session &, InMessage &) { ++questions; });
    table()->getTableDataEx();
    EXPECT_TRUE(isAsked(1));
    move(0, {1});
    session().answer(tableData());
    EXPECT_TRUE(isAsked(2));
    endMatch({{0, {1, 500}}, {1, {4, -500}}});
    session().answer(tableData()); // while he reads the results
    startMatch();
    EXPECT_TRUE(isAsked(3));
    move(0, {1});
    session().answer(tableData());
    EXPECT_TRUE(isAsked(4));
}

TEST_F(SeatedTableTest, PlayerWhoLosesHisSeatWatches)
{
    open();
    startMatch();
    setTurn(2, 20);
    EXPECT_TRUE(label(u"Đánh"_s));
    // The fields are changed along with the news, so that table data asked for from now on agree
    // that hoa sits at slot 2 and that he has no seat.
    isPlaying = true;
    mySlot = -1;
    players[2].name = u"hoa"_s;
    sitDown(2, {});
    EXPECT_FALSE(label(u"Đánh"_s));
    sitDown(2, u"hoa"_s);
    run(1);
    EXPECT_FALSE(table()->seats()->own()) << "it is hers now";
    // Without a seat of his own he sees the table from slot 0 on.
    EXPECT_EQ(spots(), (QStringList{u"lan"_s, u"minh"_s, u"hoa"_s, u"nguyenvanan1"_s}));
    picture(u"table_seat_lost"_s);
    // The match is still running, but it doesn't hold a watcher, so he is in the list without
    // having to wait for its end.
    clickIcon(u"back"_s);
    EXPECT_TRUE(isInList());
}

TEST_F(SeatedTableTest, MatchIsCountedDownWhileThereAreOthers)
{
    open();
    // Four of the five seconds are said to have gone, yet the countdown runs through all five:
    // readings at 0.2, 1.2, 2.2, 3.2 and 4.2 seconds give the five texts. The elapsed time isn't
    // taken off here.
    setTurn(-2, 5, 4);
    QStringList seen;
    for (int i = 0; i < 5; ++i) {
        run(0.2);
        seen << table()->countdown()->property("text").toString();
        run(0.8);
    }
    EXPECT_EQ(seen, (QStringList{u"CHUẨN BỊ"_s, u"3"_s, u"2"_s, u"1"_s, u"BẮT ĐẦU"_s}));

    // Some servers tell it each second, with a field that we don't know.
    for (const int left : {11, 10}) {
        push(OutMessage("SET_TURN").writeByte(-2).writeShort(left).writeByte(1));
        run(1.1);
    }
    // The last news said 10, and 1.1 seconds later 8.9 are left, shown without the fraction.
    EXPECT_TRUE(label(u"8"_s));
    picture(u"table_countdown"_s);
    // With everyone else gone there is no match to count down to. The second look makes sure that
    // the next second doesn't bring the number back.
    for (const int slot : {0, 1, 3})
        sitDown(slot, {});
    EXPECT_FALSE(label(u"8"_s));
    run(1);
    EXPECT_FALSE(label(u"7"_s));
}

TEST_F(SeatedTableTest, TurnBelongsToTheMatchThatFollowsIt)
{
    open();
    const auto left = [this](int slot) { return table()->seats()->at(slot)->turnLeft(); };
    // The turn is told before the start of the match it belongs to, so the start mustn't clear it,
    // not even when it is repeated: after 2 of 20 seconds 0.9 is left.
    setTurn(1, 20);
    startMatch();
    startMatch(); // told twice
    run(2);
    EXPECT_NEAR(left(1), 0.9, 0.01);
    // This turn came during the match, so the next start ends it along with that match.
    setTurn(3, 20);
    startMatch(); // nobody has said how the last one ended
    EXPECT_EQ(left(3), 0);

    endMatch({{2, {1, 3000}}, {0, {4, -3000}}});
    run(1);
    // Told after the end, it belongs to the coming match again. It runs on through the start, and
    // after 5 of 20 seconds 0.75 is left.
    setTurn(0, 20);
    run(5);
    EXPECT_EQ(table()->seats()->own()->result(), QString()) << "the table is clean";
    startMatch();
    EXPECT_NEAR(left(0), 0.75, 0.01);
}

TEST_F(SeatedTableTest, ResultsBelongToWhoPlayed)
{
    open();
    startMatch();
    sitDown(0, {});
    sitDown(3, {});
    sitDown(3, u"hoa"_s); // she waits for the next match
    // Slot 0 left during the match, and his result still stands at the empty seat. At slot 3 the
    // result is that of the one who left, so hoa, who has taken the seat since, mustn't wear it.
    endMatch({{0, {4, -3000}}, {1, {3, -500}}, {2, {1, 4000}}, {3, {2, -500}}});
    run(1);
    picture(u"table_left_before_the_end"_s);
    EXPECT_EQ(table()->seats()->at(0)->result(), u"BÉT"_s);
    EXPECT_EQ(table()->seats()->at(1)->result(), u"HÒA"_s);
    EXPECT_EQ(table()->seats()->at(3)->result(), QString());
    EXPECT_TRUE(label(u"-3,000"_s));
}

TEST_F(SeatedTableTest, NewcomerDoesNotWearTheChipsOfThePlayerBefore)
{
    open();
    // Gives the seat an amount unlike any other at the table, so that one carried over to hoa
    // would show. Her 2,500 reads 3 K, since the seat is no longer his own and is shown in short
    // form.
    table()->balanceChanged(mySlot, 9000000, 0);
    run(0.3);
    sitDown(mySlot, {});
    sitDown(mySlot, u"hoa"_s);
    run(1);
    EXPECT_TRUE(label(u"3 K"_s));
}

TEST_F(SeatedTableTest, LeavesAtOnceWhenNothingHoldsThePlayer)
{
    open();
    // The delay leaves room for the second tap before the answer is there. That tap mustn't send a
    // second request.
    practice.answerLate("ENTER_PARENT_PLACE", 0.1);
    clickIcon(u"back"_s);
    clickIcon(u"back"_s);
    EXPECT_TRUE(isInList());
    EXPECT_EQ(leaves, 1);
    EXPECT_EQ(TablePlaces::origin, Origin::Table);
}

TEST_F(SeatedTableTest, LeavesThoughNoAnswerComes)
{
    open();
    practice.leaveUnanswered("ENTER_PARENT_PLACE");
    clickIcon(u"back"_s);
    // Nothing answers, so it is the client that has to stop waiting, within a second.
    run(1);
    EXPECT_TRUE(isInList());
}

TEST_F(SeatedTableTest, TableGoesOnWhenTheServerRefusesToLetHimGo)
{
    open();
    // Only the next request is refused, so the tap at the end of the test gets through.
    practice.refuseNext("ENTER_PARENT_PLACE", u"Không rời bàn được"_s);
    clickIcon(u"back"_s);
    EXPECT_TRUE(waitFor(u"Không rời bàn được"_s));
    sitDown(0, u"hoa"_s);
    EXPECT_TRUE(label(u"hoa"_s)) << "it still hears the server";
    click(u"Đóng"_s);
    run(0.5);
    clickIcon(u"back"_s);
    EXPECT_TRUE(isInList());
}

TEST_F(SeatedTableTest, WhoIsDealtInOnHisWayOutLeavesAfterTheMatch)
{
    open();
    // The answer is held back and given by hand below, so that the start of the match is heard
    // before the refusal.
    practice.on("ENTER_PARENT_PLACE", [](Session &, InMessage &) {});
    clickIcon(u"back"_s);
    startMatch();
    isPlaying = true;
    session().refuse("ENTER_PARENT_PLACE", u"Ván đã bắt đầu"_s);
    EXPECT_TRUE(waitFor(u"Bạn đã đăng ký rời bàn."_s));
    EXPECT_TRUE(table()->holdsPlayer());
    // The refusal turns the wish to leave at once into one to leave after the match, instead of
    // being shown as a failure.
    EXPECT_TRUE(table()->leaving()->isRegistered());
}

TEST_F(SeatedTableTest, LeavesAfterTheMatchUnlessHeChangesHisMind)
{
    open();
    // The round in which he stays has to come first, because the other one ends in the list.
    for (const bool changesHisMind : {true, false}) {
        startMatch();
        run(2);
        clickIcon(u"back"_s);
        EXPECT_TRUE(label(u"Bạn đã đăng ký rời bàn."_s));
        picture(u"table_leave_registered"_s);
        run(1);
        // A second tap one second after the first keeps the wish. The tap after the match, some
        // 3.5 seconds after the first, takes it back.
        click(QPointF(66, 66)); // the same arrow
        EXPECT_TRUE(table()->leaving()->isRegistered()) << "he wants to go all the more";
        run(1.5);
        endMatch({{2, {1, 3000}}, {0, {4, -3000}}});
        run(1);
        EXPECT_EQ(leaves, 0);
        if (changesHisMind) {
            clickIcon(u"back"_s);
            EXPECT_TRUE(label(u"Bạn đã hủy đăng ký rời bàn."_s));
        }
        run(1.5);
        // The first round sends no request at all, the second exactly one.
        EXPECT_EQ(leaves, changesHisMind ? 0 : 1);
    }
    EXPECT_TRUE(isInList());
}

TEST_F(SeatedTableTest, LeavesAfterHisResultAndBeforeTheNextMatch)
{
    gameCode = u"0"_s;
    scene = u"Phom"_s;
    // With 10 seconds to the next match he goes between 3.5 and 4.5 seconds after the end, with 3
    // already between 1.5 and 2.5. The time for reading the result shrinks so that he is out
    // before the next deal.
    for (const auto &[untilNext, seen] : {std::pair(10, 3.5), {3, 1.5}}) {
        open();
        leaves = 0;
        startMatch();
        run(2);
        clickIcon(u"back"_s);
        endMatch({{2, {1, 3000}}, {0, {4, -3000}}});
        setTurn(-2, untilNext);
        run(seen);
        EXPECT_EQ(leaves, 0) << untilNext;
        EXPECT_EQ(table()->seats()->own()->result(), u"NHẤT"_s);
        run(1);
        EXPECT_EQ(leaves, 1) << untilNext;
        EXPECT_TRUE(waitFor(u"Đóng"_s)); // this server has no list to go back to
        click(u"Đóng"_s);
    }
}

struct FarTable : FarLine, SeatedTableTest {};
// The seconds are counted from the sending, without waiting for the client to hear it. The request
// has to be at the server after 3.9 seconds, before the four it announced are over, although both
// news and request have to cross the line.
TEST_F(FarTable, LeavesBeforeTheServerBeginsTheNextMatch)
{
    gameCode = u"0"_s;
    scene = u"Phom"_s;
    moveAway(1);
    awaitPings();
    open();
    startMatch();
    clickIcon(u"back"_s);
    endMatch({{2, {1, 3000}}, {0, {4, -3000}}});
    session().push(OutMessage("SET_TURN").writeByte(-2).writeShort(4));
    run(3.9);
    EXPECT_EQ(leaves, 1);
}
TEST_F(FarTable, WhoCanNoLongerMissTheNextMatchPlaysItAndGoes)
{
    const auto countDown = [this](int seconds) {
        session().push(OutMessage("SET_TURN").writeByte(-2).writeShort(seconds));
    };
    moveAway(1.5);
    awaitPings();
    open();
    countDown(4);
    run(3);
    // One second is less than the way over this line, so a request sent now would come after the
    // start. The tap is therefore kept for the end of the match.
    countDown(1); // it is told each second
    clickIcon(u"back"_s);
    EXPECT_TRUE(label(u"Bạn đã đăng ký rời bàn."_s));
    picture(u"far_line_leaves_after_match"_s);
    run(1);
    startMatch();
    EXPECT_TRUE(table()->holdsPlayer());
    run(3);
    // Being dealt in mustn't send the request: it goes out only once the match is over.
    EXPECT_EQ(leaves, 0);
    endMatch({{2, {1, 3000}}, {0, {4, -3000}}});
    run(4);
    EXPECT_EQ(leaves, 1);
}
TEST_F(FarTable, WhoStayedForAMatchThatIsCalledOffGoes)
{
    const auto countDown = [this](int seconds) {
        session().push(OutMessage("SET_TURN").writeByte(-2).writeShort(seconds));
        run(2);
    };
    moveAway(1.5);
    awaitPings();
    open();
    countDown(4);
    // About two seconds are left, too few to be out in time, so he is kept for the match and
    // nothing has been sent yet.
    clickIcon(u"back"_s);
    EXPECT_EQ(leaves, 0);
    // A countdown of zero that no start follows. The wish to leave is then carried out without a
    // match in between.
    countDown(0);
    run(2);
    EXPECT_EQ(leaves, 1);
}

// In TLMN a tap one second into the countdown leaves at once, while one after three seconds is
// held back, until a tap at 8.2 finds that no match has come. In Chan the tap after three seconds
// isn't held back.
TEST_F(FarTable, LeavesAtOnceWhereNoMatchIsAboutToHoldHim)
{
    const struct {
        QString code, scene;
        QList<double> taps; // since he has heard that the match begins in five seconds
    } cases[] = {
        {u"1"_s, u"TLMN"_s, {1}},
        {u"1"_s, u"TLMN"_s, {8.2}}, // it has been called off
        {u"1"_s, u"TLMN"_s, {3, 8.2}},
        {u"chan"_s, u"Chan"_s, {3}},
    };
    moveAway(1.5);
    awaitPings();
    for (const auto &each : cases) {
        gameCode = each.code;
        scene = each.scene;
        open();
        leaves = 0;
        session().push(OutMessage("SET_TURN").writeByte(-2).writeShort(5));
        // Lets the news cross the line, so that the taps count from when he hears it.
        run(1.5);
        double now = 0;
        for (const double tap : each.taps) {
            // Runs only the time since the tap before: for taps at 3 and 8.2 seconds that is 3 and
            // then 5.2.
            run(tap - std::exchange(now, tap));
            // Looked at before each tap, so the third case also shows that its first tap sent
            // nothing in 5.2 seconds.
            EXPECT_EQ(leaves, 0);
            clickIcon(u"back"_s);
        }
        // Enough for the request to reach the server, but not for any further waiting by the
        // client.
        run(1.7);
        EXPECT_EQ(leaves, 1) << scene.toStdString() << now;
        EXPECT_TRUE(waitFor(u"Đóng"_s)); // this server has no list to go back to
        click(u"Đóng"_s);
    }
}

// What he hears before its data come is what they tell.
TEST_F(FarTable, RunningMatchIsLoadedOnceAndLeavesHimHisChoice)
{
    int questions = 0;
    practice.on("GET_TABLE_DATA_EX", [&](Session &session, InMessage &) {
        ++questions;
        session.answer(tableData());
    });
    isPlaying = true;
    turnSlot = mySlot;
    moveAway(1.5);
    awaitPings();
    goToTable();
    // Both are on their way while the first question is still open. They mustn't count as news
    // that makes the answer old, or there would be a second question.
    session().push(OutMessage("SET_TURN").writeByte(mySlot).writeShort(20).writeShort(0));
    session().push(OutMessage("ENTER_STATE").writeByte(MyTurn));
    EXPECT_TRUE(waitFor([this] { return table()->isPlaying; }));
    run(4);
    EXPECT_EQ(questions, 1);

    const auto *cards = table()->property("hand").value<Hand *>();
    for (const int position : {0, 2})
        click(cards->cards()[position]->mapToScene({30, 120}));
    // Taken as a copy before the hand loses its first card, so it still holds the cards 2 and 3.
    const QList<int> chosen{hand[0], hand[2]};
    EXPECT_EQ(cards->raised(), chosen);
    hand.removeFirst(); // the server has played it for him
    table()->getTableDataEx();
    EXPECT_TRUE(waitFor([&] { return cards->ids() == hand; }));
    // Card 2 has gone with the new data, and card 3 has to stay raised though its position has
    // changed.
    EXPECT_EQ(cards->raised(), chosen.last(1));
}

TEST_F(SeatedTableTest, BestHandIsToldByTheServerAndNotOverTheRules)
{
    const QString none = u"Hôm nay bạn chưa có bài đẹp nào"_s;
    practice.on("TLMN.BAIDEP", [](Session &session, InMessage &) {
        session.answer(Session::answerTo("TLMN.BAIDEP").writeString({}));
    });
    // Meant for the first question that gets through, the refused round of the loop below. A tap
    // that went through the open rules would use it up too early.
    practice.refuseNext("TLMN.BAIDEP", u"Chưa mở"_s);
    practice.on("BAIDEP.THELE", [](Session &session, InMessage &) { // however long they are
        // Sixty lines, so that the rules are longer than the panel can be expected to show at
        // once.
        const QString rules = u"Năm lá bài đẹp nhất trong ngày sẽ được ghi lại.\n"_s.repeated(60);
        session.answer(Session::answerTo("BAIDEP.THELE").writeInt(1).writeString(rules));
    });
    open();
    run(0.5);
    clickIcon(u"help"_s);
    run(0.5);
    clickIcon(u"trophy"_s);
    run(0.5);
    picture(u"table_rules"_s);
    EXPECT_FALSE(label(u"Bài đẹp trong ngày"_s));
    clickIcon(u"close"_s);
    for (const bool isRefused : {true, false}) {
        run(0.5);
        clickIcon(u"trophy"_s);
        run(0.5);
        EXPECT_TRUE(label(u"Bài đẹp trong ngày"_s));
        // The text for no hand is shown only when the server has said so. After a refusal the
        // panel opens without it.
        EXPECT_EQ(label(none) != nullptr, !isRefused);
        picture(u"best_hand_long"_s);
        clickIcon(u"close"_s);
    }
}

TEST_F(SeatedTableTest, CupStaysInItsCornerOfTheWindowUntilItIsDraggedToASide)
{
    open();
    const QQuickItem *cup = search([](const QQuickItem *item) {
        return item->property("icon").toString() == u"trophy";
    });
    ASSERT_TRUE(cup);
    // Gives the centre of the cup after the window has taken a new size and had time to lay itself
    // out.
    const auto placeIn = [&](QSize size) {
        window.resize(size);
        run(0.1);
        return centre(cup);
    };
    // The cup keeps its distance from the right edge, 66 here, and doesn't follow the height. In
    // the wide window the distance grows by 44 to 110.
    EXPECT_EQ(placeIn({1706, 960}), QPointF(1640, 162));
    EXPECT_EQ(placeIn({1706, 1280}), QPointF(1640, 162));
    EXPECT_EQ(placeIn({2400, 960}), QPointF(2290, 162)) << "clear of the round corner";
    // Let go at x 290, the cup goes on to the left side, and y keeps what it was dragged to, 162 +
    // 300. It stays at that side in the next size, again 44 nearer to the edge than in the wide
    // window.
    drag(cup, {-2000, 300});
    EXPECT_EQ(centre(cup), QPointF(98, 462));
    EXPECT_EQ(placeIn({1706, 960}), QPointF(54, 462));
}

struct OpenRules : SeatedTableTest {
    // Nothing has happened yet, in whichever game.
    void writeBoard(OutMessage &board) const override { board.writeInt(0).writeByte(0); }
};
TEST_F(OpenRules, CoverTheButtonsOfATurn)
{
    const struct {
        QString code, scene, state, button;
        Command command;
    } tables[] = {
        {u"poker"_s, u"Poker"_s, u"callTurn"_s, u"Theo"_s, "CALL"},
        {u"xito"_s, u"XiTo"_s, u"callTurn"_s, u"Úp"_s, "FOLD"},
        {u"blackjack"_s, u"XiDach"_s, u"prepare"_s, u"Dằn bài"_s, "STAY"},
        {u"xocdia"_s, u"XocDia"_s, u"sellGate"_s, u"Bán chẵn"_s, "SELL_GATE"},
    };
    int moves = 0;
    isPlaying = true;
    // The player himself becomes the owner in place of slot 1, so that there is one owner only.
    players[1].isOwner = false;
    players[mySlot].isOwner = true;
    for (const auto &table : tables) {
        gameCode = table.code;
        scene = table.scene;
        turnState = table.state;
        practice.on(table.command, [&](Session &, InMessage &) { ++moves; });
        open(500);
        // The table data put him into the waiting state, as turnSlot is -1. This brings the
        // buttons of the state that turnState names.
        push(OutMessage("ENTER_STATE").writeByte(MyTurn));
        run(0.5);
        const int before = moves;
        // The place is noted while the button can be seen. The tap there mustn't reach it through
        // the rules, and the same tap after closing has to, which shows that the place was right.
        const QPointF button = centre(label(table.button));
        clickIcon(u"help"_s);
        run(0.5);
        click(button);
        run(0.1);
        EXPECT_EQ(moves, before) << scene.toStdString();
        picture(scene.toLower() + u"_rules"_s);
        clickIcon(u"close"_s);
        run(0.5);
        click(button);
        EXPECT_TRUE(waitFor([&] { return moves > before; })) << scene.toStdString();
    }
}

TEST_F(SeatedTableTest, IsPutOutInTheMiddleOfAMatch)
{
    open();
    startMatch();
    practice.on("KICK_PLAYER", [](Session &, InMessage &) {});
    // The client's own question has the same name as the news below, which has to be heard as news
    // all the same.
    server().tell(OutMessage("KICK_PLAYER").writeAscii(u"lan"_s), &window); // its answer is due
    push(OutMessage("KICK_PLAYER").writeByte(-1).writeString(u"Đừng đánh chậm quá"_s));
    EXPECT_TRUE(waitFor(u"Đừng đánh chậm quá"_s));
    // The slot -1 above brought a text, while his own slot takes him to the list even during a
    // match. He sends no request to leave, as the server has already put him out.
    push(OutMessage("KICK_PLAYER").writeByte(2).writeString(u"Chủ bàn mời bạn ra"_s));
    EXPECT_TRUE(isInList());
    EXPECT_EQ(TablePlaces::origin, Origin::PutOut);
    EXPECT_TRUE(waitFor(u"Chủ bàn mời bạn ra"_s));
    EXPECT_EQ(leaves, 0);
}

// Both come at once when the match has cost him his last Gold.
TEST_F(SeatedTableTest, WhoIsPutOutAtTheEndOfAMatchReadsItsResultsFirst)
{
    for (const auto &[code, name] : {std::pair(u"1"_s, u"TLMN"_s), {u"0"_s, u"Phom"_s}}) {
        gameCode = code;
        scene = name;
        open();
        startMatch();
        run(3);
        endMatch({{0, {1, 3000}}, {2, {4, -3000}}});
        // His seat is emptied, he is put out twice and a wish to leave is registered, all before
        // he could read the result. None of it may cut the results short.
        sitDown(mySlot, {});
        for (int times = 0; times < 2; ++times)
            push(OutMessage("KICK_PLAYER").writeByte(2).writeString(u"Bạn đã hết Gold"_s));
        table()->registerQuit(); // for the same reason
        // Phom shows its results for longer: they are still there after 3 seconds, in TLMN after
        // 0.9, and two seconds later he is in the list in both.
        run(name == u"Phom" ? 3 : 0.9);
        EXPECT_TRUE(label(u"-3,000"_s)) << name.toStdString();
        run(2);
        EXPECT_TRUE(isInList()) << name.toStdString();
        EXPECT_EQ(TablePlaces::origin, Origin::PutOut);
        click(u"Đóng"_s);
        EXPECT_EQ(leaves, 0) << "he is out already";
    }
}

TEST_F(SeatedTableTest, IsPutOutWhileHeLeaves)
{
    practice.on("ENTER_PARENT_PLACE", [](Session &, InMessage &) {}); // the answer comes late
    open();
    clickIcon(u"back"_s);
    push(OutMessage("KICK_PLAYER").writeByte(2).writeString(u"Bạn đã hết Gold"_s));
    EXPECT_TRUE(isInList());
    // He had asked to leave before he was put out, so the origin isn't PutOut, as it is when the
    // server alone sends him away.
    EXPECT_EQ(TablePlaces::origin, Origin::Lobby);
}

TEST_F(SeatedTableTest, NewcomerIsKnownByHisIdAndWearsNoOldResult)
{
    mySlot = -1;
    players.removeAt(2);
    open();
    startMatch();
    endMatch({{0, {1, 3000}}, {1, {4, -3000}}});
    // The seat goes from lan to hoa with no news of an empty seat between them, and the old result
    // has to go with lan.
    sitDown(0, u"hoa"_s); // nobody has said that her place was left
    EXPECT_EQ(table()->seats()->all()[0]->result(), QString());
    sitDown(1, {});
    // An empty seat keeps the result of the player who left it. It is read through all(), since
    // taken() leaves such a seat out.
    EXPECT_EQ(table()->seats()->all()[1]->result(), u"BÉT"_s);
    GlobalState::accountName.clear(); // his profile is late
    // sitDown() gives slot 1 the id 200 + 1. With the account name empty, only this id can tell
    // that the seat is his own.
    GlobalState::playerId = 201;
    sitDown(1, u"demo"_s);
    EXPECT_EQ(table()->seats()->own(), table()->seats()->takenAt(1));
    EXPECT_EQ(table()->seats()->all()[1]->result(), QString());
}

TEST_F(SeatedTableTest, SeatsTellWhoSitsThere)
{
    // Makes the player the owner, so that ownerCanKick decides alone whether the button for
    // putting someone out is there.
    players[2].isOwner = true;
    players[1].isOwner = false;
    players[0].name = u"lan"_s;
    open();
    run(0.5); // an earlier tap was meant for what has gone
    // On his own seat there is nobody to write to, so that button has to be missing.
    tapSeat(2);
    run(0.3);
    EXPECT_FALSE(label(u"Nhắn tin"_s));
    clickIcon(u"close"_s);
    run(0.3);
    // The profile is that of an account, the rest is known here.
    practice.on("PLAYER_PROFILE", [](Session &session, InMessage &) {
        OutMessage profile = Session::answerTo("PLAYER_PROFILE");
        profile.writeAscii(u"lan"_s).writeString({}).writeAscii({}).writeByte(0).writeAscii({});
        profile.writeString({}).writeLong(0).writeLong(0);
        for (int i = 0; i < 4; ++i)
            profile.writeAscii({});
        profile.writeByte(0).writeAscii({}).writeString({}).writeAscii({}).writeString({}).writeLong(0);
        session.answer(profile.writeByte(0).writeByte(0).writeByte(0).writeByte(1));
    });
    for (const bool canKick : {false, true}) {
        table()->ownerCanKick = canKick;
        tapSeat(0);
        EXPECT_TRUE(waitFor(u"Xóa bạn"_s));
        run(0.3);
        EXPECT_EQ(label(u"Đuổi"_s) != nullptr, canKick);
        picture(u"table_player_info"_s);
        clickIcon(u"close"_s);
        run(0.3);
    }
}

TEST_F(SeatedTableTest, PlayersTalkOverTheirSeats)
{
    open();
    const auto say = [this](const QString &name, const QString &text, const QString &emoticon) {
        // The last byte tells the kind: 2 for text, 1 for an emoticon.
        push(OutMessage("BROADCAST").writeAscii(name).writeString(text).writeAscii(emoticon).writeByte(
            emoticon.isEmpty() ? 2 : 1));
    };
    say(u"minh"_s, u"Đánh nhanh lên bạn ơi, sắp hết giờ rồi kìa!"_s, {});
    say(u"nguyenvanan1"_s, u"Xin chào!"_s, {});
    say(u"demo"_s, u"Ván này tới trắng"_s, {});
    say(u"lan"_s, {}, u"laugh"_s);
    // Nobody of that name sits here, so there is no seat to show it over.
    say(u"nobody"_s, u"?"_s, {});
    run(0.5);
    picture(u"table_talk"_s);
    say(u"demo"_s, u"Nhầm"_s, {});
    EXPECT_TRUE(label(u"Nhầm"_s));
    // The new text takes the place of the old one without more time: 0.5 + 2.6 seconds after the
    // first word it is gone, though it is itself only 2.6 seconds old.
    run(2.6);
    EXPECT_FALSE(label(u"Nhầm"_s)) << "three seconds since the first word";
}

TEST_F(SeatedTableTest, PlacesThatTheTableDoesNotHaveAreLeftOut)
{
    // The data themselves name slots beyond the four seats, and the turn is at one of them.
    players << Player{9, u"ghost"_s, 1} << Player{-3, u"spirit"_s, 1};
    isPlaying = true;
    turnSlot = 9;
    open();
    EXPECT_EQ(table()->seats()->taken().size(), 4);
    // The seats are 0 to 3, so 4 and -1 lie just outside, and -128 and 127 are the ends of a
    // signed byte. The slot -2 isn't in the list because SET_TURN uses it for the countdown.
    for (const int slot : {-128, -5, -1, 4, 127}) {
        sitDown(slot, u"ghost"_s);
        setTurn(slot, 20);
        move(slot, {1, 200, -7});
        show(slot, {60, 2});
        push(OutMessage("OWNER_CHANGED").writeByte(slot));
        push(OutMessage("SET_PLAYER_ATTR").writeByte(slot).writeAscii(u"freeze"_s).writeAscii({}).writeByte(0));
        // One result belongs to no seat and one to slot 0, so the list has to be read on past the
        // unknown slot.
        endMatch({{slot, {1, 100}}, {0, {2, -100}}});
        table()->balanceChanged(slot, 1, 1);
        run(0.3);
    }
    EXPECT_EQ(table()->seats()->taken().size(), 4);
}
