#include "chess/castling_memory.h"
#include "chess/match_record.h"
#include "core/sound_manager.h"
#include "engine/device/settings.h"
#include "tests/chess_client.h"

using namespace Qt::StringLiterals;

namespace {

// At the boards servers differ in what they tell, and in what order.
struct ChessNewsTest : ChessTableTest {
    void tell(const OutMessage &news)
    {
        session().push(news);
        live(0.2);
    }
    void tellTurn(int slot, int length, int left)
    {
        tell(OutMessage("SET_TURN").writeByte(slot).writeShort(length).writeShort(left));
    }
    void tellStart()
    {
        OutMessage start("START_MATCH");
        game().writeBoard(start.writeByte(0), 0);
        tell(start.writeLong(7)); // and what we don't know
    }
};

TEST_F(ChessNewsTest, WhoHasRegisteredToLeaveStaysWhenTheOtherHasLeftUntilHeHasWon)
{
    ASSERT_NO_FATAL_FAILURE(sitWithLan(u"chess"_s));
    practice.on("SET_CLIENT_MODE", [](Session &, InMessage &) {}); // for it the match hasn't begun
    tellStart();
    clickIcon(u"back"_s);
    live(0.5);
    click(u"Đồng ý"_s);
    ASSERT_TRUE(chess()->leaving()->isRegistered());
    tell(OutMessage("SLOT_IN_TABLE_CHANGED").writeAscii({}).writeByte(1).writeLong(0).writeLong(0)
             .writeByte(0).writeShort(0).writeAscii({}).writeByte(0).writeByte(0).writeLong(0)
             .writeLong(0));
    live(3);
    ASSERT_TRUE(chess());
    tell(OutMessage("GAMEOVER").writeByte(2).writeByte(0).writeByte(1).writeLong(200)
             .writeByte(1).writeByte(4).writeLong(-200).writeString({}));
    live(2);
    EXPECT_TRUE(label(u"+200"_s));
    EXPECT_TRUE(live(2, [this] { return !chess(); }));
}

TEST_F(ChessNewsTest, WhoHasRegisteredToLeaveCanStillStayWhenTheMatchIsOver)
{
    ASSERT_NO_FATAL_FAILURE(sitWithLan(u"chess"_s));
    QList<int> modes;
    practice.on("SET_CLIENT_MODE", [&](Session &, InMessage &wish) { modes << wish.readByte(); });
    tellStart();
    clickIcon(u"back"_s);
    live(0.5);
    click(u"Đồng ý"_s);
    tell(OutMessage("GAMEOVER").writeByte(2).writeByte(0).writeByte(1).writeLong(200)
             .writeByte(1).writeByte(4).writeLong(-200).writeString({}));
    live(0.3);
    clickIcon(u"back"_s);
    live(5);
    EXPECT_TRUE(chess());
    EXPECT_EQ(modes, (QList{0, 1}));
}

TEST_F(ChessNewsTest, ATurnToldBeforeTheMatchRunsOnAndWhoHasLeftIsNamedInTheResult)
{
    practice.accounts.find(u"lan"_s)->avatar = 7;
    ASSERT_NO_FATAL_FAILURE(sitWithLan(u"chess"_s));
    EXPECT_TRUE(chess()->seats()->takenAt(1)->avatar()->source().endsWith(u"avatar_7.svg"));
    const ChessClocks *clocks = chess()->clocks();
    const auto times = [=] { return clocks->property("texts").toStringList(); };
    tellTurn(0, 60, 300);
    tellStart();
    EXPECT_EQ(clocks->running(), 0);
    EXPECT_EQ(times(), (QStringList{u"5:00"_s, {}}));
    EXPECT_TRUE(chess()->seats()->own()->isInTurn());

    tellTurn(1, 60, 300);
    SoundManager::instance().playUISound(u"bet"_s);
    tellTurn(0, -1, 295); // as long as he likes
    live(0.3);
    EXPECT_EQ(SoundManager::instance().ui.clip(), u"set_turn"_s);
    tellTurn(1, -1, 290);
    EXPECT_EQ(chess()->seats()->takenAt(1)->turnLeft(), 1);
    chess()->getTableDataEx();
    live(0.3);
    EXPECT_FALSE(times()[0].isEmpty());

    tellStart();
    tell(OutMessage("SLOT_IN_TABLE_CHANGED").writeAscii({}).writeByte(1).writeLong(0).writeLong(0)
             .writeByte(0).writeShort(0).writeAscii({}).writeByte(0).writeByte(0).writeLong(0)
             .writeLong(0));
    clickIcon(u"back"_s);
    EXPECT_EQ(chess()->card()->page(), u"leave"_s) << "he can still win";
    tell(OutMessage("GAMEOVER").writeByte(2).writeByte(0).writeByte(1).writeLong(200)
             .writeByte(1).writeByte(4).writeLong(-200).writeString({}));
    live(1.5);
    EXPECT_TRUE(label(u"lan"_s) && label(u"-200"_s));

    constexpr int None = -1;
    tell(OutMessage("START_MATCH").writeByte(0).writeByte(0).writeByte(None).writeByte(None));
    EXPECT_EQ(position().pieces().size(), 32) << "nobody is named, so all stand where they begin";

    OutMessage start("START_MATCH");
    start.writeByte(0).writeByte(3);
    for (const auto &[id, square] : {std::pair(8, 4), {-8, 60}, {48, 24}})
        start.writeByte(id).writeByte(id).writeByte(square).writeByte(1);
    practice.on("START_MATCH", [](Session &, InMessage &) {});
    server().tell(OutMessage("START_MATCH"), &window); // its answer is still due
    tell(start.writeByte(8).writeByte(24));
    EXPECT_EQ(position().last().to, 24) << "it begins with a move that has been played";
}

TEST_F(ChessNewsTest, ASeatShowsThatHeSitsAndAnAnswerThatHeMayGetUp)
{
    GameTable &table = practice.tables.open(u"chess"_s, 1);
    enter(table, 0);
    practice.on("SET_CLIENT_MODE", [&](Session &session, InMessage &wish) {
        if (wish.readByte() == 1)
            table.sit(*session.account);
        else
            session.answer(Session::answerTo("SET_CLIENT_MODE"));
    });
    click(u"Ngồi vào bàn"_s);
    ASSERT_TRUE(waitFor(u"Bạn đã ngồi vào bàn"_s));
    live(0.5);
    click(u"Đứng dậy"_s);
    EXPECT_TRUE(live(3, [&] { return label(u"Bạn đã đứng dậy"_s); }));
}

TEST_F(ChessNewsTest, NothingNewStandsUnderAFingerThatCameForAnother)
{
    GameTable &table = practice.tables.open(u"chess"_s, 1);
    enter(table);
    int starts = 0;
    practice.on("START_MATCH", [&](Session &, InMessage &) { ++starts; });
    const QPointF invites = centre(label(u"Mời đối thủ"_s));
    const QPointF getsUp = centre(label(u"Đứng dậy"_s));
    ChessGuest lan(practice, u"lan"_s, table);
    ASSERT_TRUE(waitFor(u"Bắt đầu"_s));
    click(u"Bắt đầu"_s); // in the very moment when it comes
    live(0.5);
    click(invites);
    live(0.5);
    EXPECT_EQ(starts, 0);
    EXPECT_EQ(centre(label(u"Đứng dậy"_s)), getsUp);
    click(u"Bắt đầu"_s);
    ASSERT_TRUE(live(3, [&] { return starts == 1; }));

    int offers = 0;
    practice.on("ASK_DRAW", [&](Session &, InMessage &) { ++offers; });
    tellStart();
    live(0.5);
    click(getsUp);
    live(0.2);
    EXPECT_EQ(offers, 0);
    const QPointF surrenders = centre(label(u"Xin hàng"_s));
    tell(OutMessage("GAMEOVER").writeByte(2).writeByte(0).writeByte(1).writeLong(200)
             .writeByte(1).writeByte(4).writeLong(-200).writeString({}));
    click(u"Ván đã chơi"_s);
    live(0.5);
    click(surrenders);
    live(0.4);
    EXPECT_EQ(result(), u"THẮNG"_s) << "he still looks at his win";
}

// He gets up while he reads how he has lost.
TEST_F(ChessNewsTest, TheTableTurnsWhenTheResultHasGone)
{
    GameTable &table = practice.tables.open(u"xiangqi"_s, 1);
    ChessGuest lan(practice, u"lan"_s, table);
    enter(table);
    tellStart();
    const Seat *own = chess()->seats()->own();
    ASSERT_EQ(own->player().slotId, 1);
    const auto lit = [this] { return chess()->board()->property("targets").toList().size(); };
    click(at(0));
    EXPECT_EQ(lit(), 2) << "a rook has so much room";
    tell(OutMessage("GAMEOVER").writeByte(2).writeByte(0).writeByte(1).writeLong(200)
             .writeByte(1).writeByte(4).writeLong(-200).writeString({}));
    tell(OutMessage("SLOT_IN_TABLE_CHANGED").writeAscii({}).writeByte(1).writeLong(0).writeLong(0)
             .writeByte(0).writeShort(0).writeAscii({}).writeByte(0).writeByte(0).writeLong(0)
             .writeLong(0));
    const auto isTurned = [&] {
        return chess()->board()->owner() != ChessBoard::Side::Black || own->spot() != 0
               || !chess()->property("seenFromBlack").toBool();
    };
    live(0.5);
    picture(u"chess_lost_and_left"_s);
    EXPECT_EQ(lit(), 0) << "nobody is to move";
    EXPECT_FALSE(chess()->seats()->own());
    EXPECT_FALSE(isTurned());
    live(2);
    EXPECT_FALSE(isTurned());
    clickIcon(u"close"_s);
    live(1.5);
    EXPECT_TRUE(isTurned());
    EXPECT_EQ(own->spot(), 1);
    EXPECT_EQ(own->opacity() + chess()->board()->opacity(), 2);
    picture(u"chess_left"_s);
}

TEST_F(ChessNewsTest, WhatThePlayerSaysCanBeReadAndWhyHeCouldntMoveGoesWithTheTurn)
{
    ASSERT_NO_FATAL_FAILURE(sitWithLan(u"xiangqi"_s));
    tellStart();
    tellTurn(1, 60, 300);
    clickIcon(u"chat"_s);
    live(0.5);
    clickIcon(u"smile"_s);
    live(0.2);
    picture(u"chess_emoticons"_s);
    click(search([](const QQuickItem *item) {
        return item->isVisible() && item->property("source").toString().endsWith(u"ico_emo_love.svg");
    }));
    const Seat *own = chess()->seats()->own();
    EXPECT_TRUE(waitFor([&] { return own->property("emoticon").toString().endsWith(u"ico_emo_love.svg"); }));
    live(0.5);

    const QString words = u"Chờ một chút nhé, nước này mình phải nghĩ thật lâu"_s;
    chess()->showChatPanels(own->player().nickName, words, {});
    carry(19, 20);
    ASSERT_TRUE(waitFor(u"Chưa đến lượt của bạn"_s));
    draw();
    const QQuickItem *said = label(words)->parentItem();
    const QRectF bubble = said->mapRectToItem(chess(), said->boundingRect());
    EXPECT_TRUE(chess()->boundingRect().contains(bubble));
    EXPECT_FALSE(bubble.intersects(chess()->board()->mapRectToItem(chess(), chess()->board()->boundingRect())));
    picture(u"chess_said"_s);
    tellTurn(0, 60, 300);
    EXPECT_FALSE(label(u"Chưa đến lượt của bạn"_s));
}

// Some servers answer no move, and tell only what it has brought about.
TEST_F(ChessNewsTest, AMoveIsOverWhenItIsShown)
{
    ASSERT_NO_FATAL_FAILURE(sitWithLan(u"chess"_s));
    int starts = 0;
    practice.on("START_MATCH", [&](Session &session, InMessage &) {
        session.answer(Session::answerTo("START_MATCH").writeString(u"OK"_s).writeLong(7));
        ++starts;
    });
    live(0.3);
    click(u"Bắt đầu"_s);
    ASSERT_TRUE(live(5, [&] { return starts == 1; }));
    live(0.2);
    EXPECT_FALSE(chess()->isPlaying) << "it is only accepted";
    server().tell(OutMessage("START_MATCH"), &window); // its answer is still due
    tellStart();
    ASSERT_TRUE(chess()->isPlaying);

    int plays = 0;
    practice.on("PLAY", [&](Session &, InMessage &) { ++plays; });
    live(0.5);
    carry(12, 28);
    live(1);
    EXPECT_FALSE(showsPiece(12));
    live(1.5);
    EXPECT_TRUE(showsPiece(12)) << "the server has passed over it";
    carry(12, 28);
    live(0.3);
    EXPECT_EQ(plays, 2);
    tellTurn(1, 60, 300); // the game goes on
    tellTurn(0, 60, 300);
    EXPECT_TRUE(showsPiece(12));
    practice.on("PLAY", [](Session &session, InMessage &move) {
        const int from = move.readByte();
        session.push(OutMessage("MOVE").writeByte(from).writeByte(move.readByte()));
    });
    live(0.5);
    click(at(28)); // the pawn is still chosen
    live(0.5);
    tapTwice(11, 27);
    live(0.5);
    EXPECT_EQ(position().moves(), 2);

    tell(OutMessage("MOVE").writeByte(11).writeByte(27)); // once more
    EXPECT_EQ(position().moves(), 2);
    tell(OutMessage("CHANGE_PIECE").writeByte(51).writeByte(8)); // no pawn becomes a king
    EXPECT_EQ(position().at(27)->code, 51);
    tell(OutMessage("KICK_PLAYER").writeByte(2).writeString(u"Mời bạn ra"_s));
    EXPECT_TRUE(chess() && chess()->isPlaying);

    const auto isWarned = [this] {
        const QVariantList marks = chess()->board()->property("marks").toList();
        return std::ranges::any_of(marks, [](const QVariant &mark) {
            return mark.toMap()[u"kind"_s] == u"check"_s;
        });
    };
    tell(OutMessage("HIGHLIGHT").writeByte(4)); // before the move that gives check
    tell(OutMessage("MOVE").writeByte(61).writeByte(25));
    EXPECT_TRUE(isWarned());
    tell(OutMessage("MOVE").writeByte(10).writeByte(18));
    EXPECT_FALSE(isWarned());
    tell(OutMessage("HIGHLIGHT").writeByte(25)); // who gives it
    EXPECT_EQ(chess()->seats()->own()->note(), u"Bị chiếu!"_s);
    EXPECT_EQ(chess()->seats()->takenAt(1)->note(), QString());

    click(u"Cầu hòa"_s);
    live(40);
    EXPECT_FALSE(label(u"Máy chủ không trả lời. Vui lòng thử lại."_s));
}

TEST_F(ChessNewsTest, ARefusedMoveIsTakenBackWhateverIsToldBeforeTheRefusal)
{
    ASSERT_NO_FATAL_FAILURE(sitWithLan(u"chess"_s));
    tellStart();
    tellTurn(0, 60, 300);
    practice.on("PLAY", [](Session &session, InMessage &) {
        session.push(OutMessage("ENTER_STATE").writeByte(1));
        session.push(OutMessage("SET_TURN").writeByte(-1).writeShort(0).writeShort(0));
        session.refuse("PLAY", u"Chờ một chút"_s);
    });
    carry(12, 28);
    EXPECT_TRUE(waitFor(u"Chờ một chút"_s));
    live(0.5);
    EXPECT_TRUE(showsPiece(12));
}

// It is his turn when he asks, and again when the answer comes, which was written in between.
TEST_F(ChessNewsTest, ABoardThatIsToldLateLacksNoMove)
{
    ASSERT_NO_FATAL_FAILURE(sitWithLan(u"chess"_s));
    live(0.5);
    click(u"Bắt đầu"_s);
    ASSERT_TRUE(live(5, [&] { return isOwnTurn(); }));
    const auto data = [this] {
        OutMessage data = Session::answerTo("GET_TABLE_DATA_EX");
        m_place->writeData(data, *session().account);
        return data;
    };
    practice.on("GET_TABLE_DATA_EX", [](Session &, InMessage &) {});
    chess()->getTableDataEx();
    live(0.5);
    tapTwice(12, 28);
    ASSERT_TRUE(live(5, [&] { return position().moves() == 1; }));
    const OutMessage late = data();
    EXPECT_EQ(lan->play(52, 36), QString());
    ASSERT_TRUE(live(5, [&] { return position().moves() == 2; }));
    practice.on("GET_TABLE_DATA_EX", [&](Session &session, InMessage &) { session.answer(data()); });
    session().answer(late);
    live(1);
    EXPECT_EQ(seen(), truth(0));
}

TEST_F(ChessNewsTest, TheCardOfAPlayerShowsHisAchievements)
{
    const Account &winner = *practice.accounts.find(u"lan"_s);
    practice.chessRatings.add(u"chess"_s, winner, *practice.accounts.find(u"demo"_s), 1);
    practice.chessRatings.add(u"xiangqi"_s, winner, *practice.accounts.find(u"demo"_s), 1);
    ASSERT_NO_FATAL_FAILURE(sitWithLan(u"chess"_s));
    live(0.3);
    click(chess()->seats()->all()[1]);
    ASSERT_TRUE(waitFor(u"Kinh nghiệm"_s));
    live(0.4);
    picture(u"chess_achievements"_s);
    const auto *trophy = search([](const QQuickItem *item) {
        return item->isVisible() && item->property("source").toString().endsWith(u"avatar_2.svg");
    });
    ASSERT_TRUE(trophy);
    click(trophy);
    live(0.4);
    picture(u"chess_achievement"_s);
    EXPECT_TRUE(search([](const QQuickItem *item) {
        return item->property("text").toString().startsWith(u"Thành tích: Ván thắng đầu tiên");
    }));
}

TEST_F(ChessNewsTest, WhoComesToARunningTurnSeesNoMoreTimeThanThereIs)
{
    ASSERT_NO_FATAL_FAILURE(sitWithLan(u"xiangqi"_s, {{u"turnDuration"_s, u"60"_s}}));
    live(0.5);
    click(u"Bắt đầu"_s);
    ASSERT_TRUE(live(5, [&] { return isOwnTurn(); }));
    live(2.7);
    chess()->getTableDataEx();
    live(0.1);
    EXPECT_EQ(chess()->seats()->own()->secondsLeft(), 57) << "57.2 are left, and he is told 58";
}

TEST_F(ChessNewsTest, CastlingIsOfferedUnlessItWasLostInThisVeryMatch)
{
    CastlingMemory::begin(u"another one"_s);
    CastlingMemory::lose(true);
    GameTable &table = practice.tables.open(u"chess"_s, 1);
    ChessGuest white(practice, u"lan"_s, table);
    ChessGuest black(practice, u"minh"_s, table);
    Chess::Board board(Chess::Rules::Western);
    for (const auto &[square, id] : {std::pair(4, 8), {0, 24}, {7, 25}, {60, -8}, {48, -48}})
        board.put(square, id);
    enter(table, 0);
    game().nextStart = board;
    EXPECT_EQ(white.move(OutMessage("START_MATCH")), QString());
    ASSERT_TRUE(live(5, [&] { return chess()->isPlaying; }));
    const auto comeBack = [&] {
        comeToLobby();
        enter(table, 0);
    };
    const auto castles = [this] { return rules().targets(position(), *position().at(4)).contains(2); };
    CastlingMemory::begin(u"another one"_s); // as if its start had been missed here
    CastlingMemory::lose(true);
    comeBack();
    EXPECT_TRUE(castles());
    ChessGuest lan(practice, u"lan"_s, table);
    ChessGuest minh(practice, u"minh"_s, table);
    for (const auto &[from, to] : {std::pair(4, 12), {48, 40}, {12, 4}, {40, 32}})
        EXPECT_EQ((from < 16 ? lan : minh).play(from, to), QString());
    ASSERT_TRUE(live(5, [&] { return position().moves() == 4; }));
    EXPECT_FALSE(castles());
    comeBack();
    EXPECT_FALSE(castles());
}

// Castling is told in one line, or the rook has one of its own.
TEST_F(ChessNewsTest, ARecordIsPlayedToItsEndHoweverItTellsOfCastling)
{
    ASSERT_NO_FATAL_FAILURE(watchAgain({u"g1f3"_s, u"e7e5"_s, u"g2g3"_s, u"d7d5"_s, u"f1g2"_s,
                                        u"c7c5"_s, u"e1g1"_s, u"h1f1"_s, u"b7b5"_s}));
    clickIcon(u"last"_s);
    ASSERT_TRUE(live(20, [&] { return chess()->card()->page() == u"end"; }));
    EXPECT_EQ(position().at(5)->id, 25);
    EXPECT_EQ(position().at(33)->id, -49);
}

TEST(MatchRecord, ASignBehindAMoveStopsNoReplay)
{
    OutMessage reply("GET_MATCH_DATA");
    reply.writeInt(200).writeByte(0).writeShort(4);
    for (const QString &move : {u"e2e4+"_s, u"e7-e8q"_s, u"e7e8Q"_s, u"g1f3"_s})
        reply.writeString(u"w;m;"_s + move);
    InMessage message(reply.toBytes());
    const auto record = readMatchRecord(message, *Rules::of(u"chess"_s));
    ASSERT_TRUE(record && record->moves.size() == 4);
    EXPECT_EQ(record->moves[0].to, 28);
    EXPECT_EQ(record->moves[1].promotion, 16);
    EXPECT_EQ(record->moves[2].promotion, 0);
}

} // namespace
