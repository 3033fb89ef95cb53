#include "chess/board_data.h"
#include "practice/chess/game.h"
#include "tests/table_player.h"

using namespace Qt::StringLiterals;

namespace {

struct Player : TablePlayer {
    Player(PracticeServer &practice, const QString &name, const GameTable &table,
           bool plays = true)
        : TablePlayer(practice, name, table, plays)
        , rules(*Rules::of(table.setup.zone[1]))
    {
    }

    void readBoard(InMessage &message) override
    {
        position = ::readBoard(message, rules);
        position.setCastling(true, true);
    }

    void read(Command command, InMessage message) override
    {
        news << command.code();
        if (command == "MOVE") {
            const int from = message.readByte();
            const int to = message.readByte();
            QList<Position::Change> reveals;
            for (int left = rules.rows == 8 ? 0 : message.readByte(); left > 0; --left) {
                const int id = message.readByte();
                reveals << Position::Change{id, message.readByte()};
            }
            EXPECT_TRUE(message.isOk() && message.atEnd());
            const auto step = rules.step(position, from, to);
            ASSERT_TRUE(step);
            position.play(*step, reveals);
        } else if (command == "CHANGE_PIECE") {
            const int id = message.readByte();
            position.change({id, message.readByte()});
        } else if (command == "SET_TURN") {
            turn = message.readByte();
            turnSeconds = message.readShort();
            secondsLeft = message.readShort();
        } else {
            TablePlayer::read(command, message);
        }
    }

    QString play(int from, int to, int choice = 0)
    {
        OutMessage message("PLAY");
        message.writeByte(from).writeByte(to);
        return move(choice ? message.writeByte(choice) : message);
    }

    // The first of the lit squares that the server accepts.
    void playAny(QRandomGenerator &random)
    {
        QList<std::pair<int, int>> moves;
        for (const Position::Piece &piece : position.pieces()) {
            if (piece.isTaken() || piece.isRed() != (slot == 0))
                continue;
            for (const int square : rules.targets(position, piece))
                moves << std::pair(piece.square, square);
        }
        std::shuffle(moves.begin(), moves.end(), random);
        EXPECT_TRUE(std::any_of(moves.begin(), moves.end(), [this](const auto &move) {
            return play(move.first, move.second).isEmpty();
        }));
    }

    const Rules &rules;
    Position position;
    QList<quint16> news;
    int turnSeconds = 0;
    int secondsLeft = 0;
};

QStringList describe(const Position &position)
{
    QStringList pieces;
    for (const Position::Piece &piece : position.pieces()) {
        pieces << u"%1=%2@%3%4"_s.arg(piece.id).arg(piece.code).arg(piece.square)
                      .arg(piece.isOpen ? u""_s : u"?"_s);
    }
    pieces.sort();
    return pieces;
}

struct ChessServerTest : TableServerTest {
    ChessServerTest() : TableServerTest(u"xiangqi"_s) {}
};
struct ChessMatchTest : ChessServerTest, testing::WithParamInterface<const char *> {};

// Plays the record of a match from its start.
Position replay(Player &player, qint64 id, const QString &game)
{
    player.peer.send(OutMessage("GET_MATCH_DATA").writeLong(id).writeAscii(game));
    InMessage data = player.peer.receive("GET_MATCH_DATA");
    EXPECT_EQ(data.readByte(), 0);
    EXPECT_GT(data.readInt(), 0);
    EXPECT_EQ(data.readByte(), 2);
    for (int i = 0; i < 2; ++i) {
        EXPECT_GT(data.readLong(), 0);
        EXPECT_FALSE(data.readAscii().isEmpty());
        data.readShort();
        data.readAscii();
        data.readByte();
        data.readLong();
        data.readLong();
        data.readInt();
        data.readByte();
    }
    Position position = player.rules.start();
    QSet<QString> kinds;
    const auto squareOf = [](const QString &name) {
        return 8 * (name[1].digitValue() - 1) + name[0].unicode() - u'a';
    };
    for (int left = data.readShort(); left > 0; --left) {
        const QStringList parts = data.readString().split(u';');
        kinds << parts[1];
        if (parts[1] == u"m") {
            const QStringList squares = parts[2].split(u'-');
            const bool isWestern = squares.size() == 1;
            const int from = isWestern ? squareOf(parts[2]) : squares[0].toInt();
            const int to = isWestern ? squareOf(parts[2].mid(2)) : squares[1].toInt();
            const auto step = player.rules.step(position, from, to);
            EXPECT_TRUE(step);
            position.play(*step);
            static const QMap<QChar, int> promotions{{u'q', 16}, {u'r', 24}, {u'b', 33}, {u'n', 40}};
            if (isWestern && parts[2].size() == 5) {
                const int code = promotions.value(parts[2][4]);
                position.change({step->piece, step->piece > 0 ? code : -code});
            }
        } else if (parts[1] == u"c") {
            const bool isRed = parts[2][0] == u'r';
            const Position::Step last = position.last();
            const int id = (last.piece > 0) == isRed ? last.piece : last.victim;
            EXPECT_EQ(std::abs(id) / 8, parts[2][1].digitValue());
            const int code = 8 * parts[2][4].digitValue() + 1;
            position.change({id, isRed ? code : -code});
        }
    }
    EXPECT_TRUE(data.isOk() && data.atEnd());
    for (const QString &kind : {u"start"_s, u"obtainColor"_s, u"obtainFirstTurn"_s, u"duration"_s,
                                u"end"_s})
        EXPECT_TRUE(kinds.contains(kind)) << kind.toStdString();
    return position;
}

QList<qint64> matchesOf(Player &player, int place)
{
    const auto day = [](int distance) {
        return QDate::currentDate().addDays(distance).toString(u"dd/MM/yyyy"_s);
    };
    OutMessage question("LIST_MATCH");
    question.writeLong(-1).writeAscii({}).writeAscii(day(-1)).writeAscii(day(0)).writeAscii({});
    player.peer.send(question.writeShort(place));
    InMessage list = player.peer.receive("LIST_MATCH");
    EXPECT_EQ(list.readByte(), 0);
    QList<qint64> ids;
    for (int left = list.readByte(); left > 0 && list.isOk(); --left) {
        ids << list.readLong();
        list.readAscii();
        list.readLong();
        list.readInt();
        for (int players = list.readByte(); players > 0; --players) {
            list.readLong();
            list.readShort();
            list.readAscii();
        }
    }
    EXPECT_TRUE(list.isOk() && list.atEnd());
    return ids;
}

} // namespace

TEST_P(ChessMatchTest, AMatchAgainstAnOpponentIsPlayedAndCanBeWatchedAgain)
{
    const QString game = QString::fromLatin1(GetParam());
    Player demo(practice, u"demo"_s, *practice.tables.inZone({u"Lobby"_s, game, u"1"_s})[1]);
    ASSERT_TRUE(runUntil(demo, [&] { return demo.turn >= 0; })); // the opponent has the table
    demo.look();
    EXPECT_EQ(demo.slot, 0);
    QRandomGenerator random(5);
    for (int moves = 0; moves < 25 && demo.results.isEmpty(); ++moves) {
        ASSERT_TRUE(runUntil(demo, [&] { return demo.turn == 0 || !demo.results.isEmpty(); }));
        if (!demo.results.isEmpty())
            break;
        demo.playAny(random);
        EXPECT_FALSE(demo.play(0, 0).isEmpty());
        demo.turn = -1;
    }
    if (demo.results.isEmpty())
        demo.move(OutMessage("SURRENDER"));
    ASSERT_TRUE(runUntil(demo, [&] { return !demo.results.isEmpty(); }));
    EXPECT_EQ(demo.results.value(0), -2000);
    EXPECT_EQ(demo.results.value(1), 2000);

    const QList<qint64> matches = matchesOf(demo, 1);
    ASSERT_EQ(matches.size(), 1);
    EXPECT_EQ(matchesOf(demo, -1), matches);
    EXPECT_EQ(matchesOf(demo, 6), QList<qint64>());
    const Position again = replay(demo, matches.first(), game);
    for (const Position::Piece &piece : demo.position.pieces()) {
        const Position::Piece &same = *again.find(piece.id);
        EXPECT_EQ(piece.square, same.square);
        if (piece.isOpen) {
            EXPECT_EQ(demo.rules.kindOf(piece.code), demo.rules.kindOf(same.code));
        }
    }
}

INSTANTIATE_TEST_SUITE_P(Games, ChessMatchTest,
                         testing::Values("xiangqi", "mystery_xiangqi", "chess"),
                         [](const auto &game) { return game.param; });

struct TwoAtABoardTest : ChessServerTest {
    // Lan comes second and is black.
    void begin(Player &demo, Player &lan)
    {
        EXPECT_FALSE(lan.move(OutMessage("START_MATCH")).isEmpty());
        EXPECT_EQ(demo.move(OutMessage("START_MATCH")), QString());
        ASSERT_TRUE(runUntil(demo, [&] { return demo.turn == 0; }));
        lan.follow();
        demo.look();
        lan.look();
    }
};

TEST_F(TwoAtABoardTest, WhoTakesACoveredPieceIsTheOnlyOneToSeeIt)
{
    GameTable &table = practice.tables.open(u"mystery_xiangqi"_s, 0);
    Player demo(practice, u"demo"_s, table);
    Player lan(practice, u"lan"_s, table);
    Player watcher(practice, u"minh"_s, table, false);
    begin(demo, lan);
    ASSERT_EQ(demo.play(19, 82), QString()); // over the cannon's place onto the horse
    for (Player *player : {&demo, &lan, &watcher}) {
        player->follow();
        const QStringList seen = describe(player->position);
        EXPECT_EQ(player->position.taken(false).first().isOpen, player == &demo);
        player->look();
        EXPECT_EQ(describe(player->position), seen);
    }
    EXPECT_EQ(watcher.slot, GameTable::Watcher);
    EXPECT_EQ(demo.position.at(82)->code, lan.position.at(82)->code);
}

TEST_F(TwoAtABoardTest, BothAgreeOnADrawAndWhoWishedToGetsUpAfterwards)
{
    GameTable &table = practice.tables.open(u"chess"_s, 1);
    Player demo(practice, u"demo"_s, table);
    Player lan(practice, u"lan"_s, table);
    begin(demo, lan);
    EXPECT_EQ(lan.move(OutMessage("SET_CLIENT_MODE").writeByte(0)), QString());
    EXPECT_EQ(demo.play(12, 28), QString());
    EXPECT_EQ(lan.play(52, 36), QString()); // he still plays
    EXPECT_EQ(demo.move(OutMessage("ASK_DRAW")), QString());
    lan.news.clear();
    lan.follow();
    EXPECT_TRUE(lan.news.contains(Command("ASK_DRAW").code()));
    EXPECT_EQ(demo.play(6, 21), QString());
    EXPECT_EQ(lan.play(57, 42), QString()); // that was a no
    EXPECT_EQ(lan.move(OutMessage("ASK_DRAW")), QString());
    EXPECT_EQ(demo.move(OutMessage("ASK_DRAW")), QString());
    demo.follow();
    EXPECT_EQ(demo.results, (QMap<int, qint64>{{0, 0}, {1, 0}}));
    EXPECT_FALSE(table.seats()[1].account);
    EXPECT_FALSE(lan.play(57, 42).isEmpty());
}

TEST_F(TwoAtABoardTest, APawnBecomesWhatItsPlayerChoosesAndMates)
{
    GameTable &table = practice.tables.open(u"chess"_s, 1);
    Player demo(practice, u"demo"_s, table);
    Player lan(practice, u"lan"_s, table);
    Chess::Board board(Chess::Rules::Western);
    for (const auto &[square, id] : {std::pair(4, 8), {48, 48}, {62, -8}, {53, -53}, {54, -54},
                                     {55, -55}})
        board.put(square, id);
    static_cast<Chess::Game &>(*table.game).nextStart = board;
    begin(demo, lan);
    EXPECT_FALSE(demo.play(48, 56).isEmpty()); // into what?
    EXPECT_EQ(demo.play(48, 56, 2), QString());
    ASSERT_TRUE(runUntil(demo, [&] { return !demo.results.isEmpty(); }));
    EXPECT_EQ(demo.position.at(56)->code, 24);
    EXPECT_EQ(demo.results.value(0), 200);
}

TEST_F(TwoAtABoardTest, TheClockOfWhoHasLeftRunsOnAndTheBoardIsThereWhenHeComesBack)
{
    GameTable &table = practice.tables.open(u"xiangqi"_s, 0, {{u"turnDuration"_s, u"60"_s}});
    Player demo(practice, u"demo"_s, table);
    {
        Player lan(practice, u"lan"_s, table);
        begin(demo, lan);
        EXPECT_EQ(demo.play(19, 82), QString());
    }
    demo.follow();
    EXPECT_EQ(demo.turn, 1);
    practice.timetable.advance(20);
    Player lan(practice, u"lan"_s, table);
    lan.look();
    EXPECT_EQ(lan.slot, 1);
    EXPECT_EQ(describe(lan.position), describe(demo.position));
    EXPECT_EQ(lan.play(81, 82), QString());
    lan.follow();
    EXPECT_EQ(lan.turnSeconds, 60);
    EXPECT_EQ(lan.secondsLeft, 15 * 60);
    practice.timetable.advance(59);
    demo.follow();
    EXPECT_TRUE(demo.results.isEmpty());
    practice.timetable.advance(2);
    demo.follow();
    EXPECT_EQ(demo.results.value(1), 1);
}

TEST_F(TwoAtABoardTest, WhoSleepsLosesOneMatchAndGetsUp)
{
    GameTable &table = practice.tables.open(u"chess"_s, 0, {{u"turnDuration"_s, u"60"_s}});
    Player demo(practice, u"demo"_s, table);
    Player lan(practice, u"lan"_s, table);
    begin(demo, lan);
    EXPECT_EQ(demo.play(12, 28), QString());
    practice.timetable.advance(61);
    demo.follow();
    EXPECT_EQ(demo.results.value(0), 1);
    EXPECT_EQ(table.slotOf(*practice.accounts.find(u"lan"_s)), GameTable::Watcher);
    EXPECT_EQ(table.slotOf(*practice.accounts.find(u"demo"_s)), 0);
}

TEST_F(TwoAtABoardTest, TheWaitingRoomTellsOfTablesAndFindsOne)
{
    GameTable &any = *practice.tables.inZone({u"Lobby"_s, u"chess"_s, u"0"_s}).first();
    Player demo(practice, u"demo"_s, any);
    Player lan(practice, u"lan"_s, any);
    for (Player *player : {&demo, &lan}) {
        player->peer.send(OutMessage("ENTER_PARENT_PLACE").writeString({}).writeByte(0));
        EXPECT_EQ(player->peer.receive("ENTER_PARENT_PLACE").readByte(), 0);
    }
    demo.peer.send(OutMessage("LIST_ZONE_ROOM"));
    InMessage rooms = demo.peer.receive("LIST_ZONE_ROOM");
    EXPECT_EQ(rooms.readByte(), 0);
    EXPECT_EQ(rooms.readByte(), 3);

    OutMessage question("CREATE_RULE");
    question.writeByte(1).writeByte(2).writeAscii(u"password"_s).writeString(u"bí mật"_s);
    lan.peer.send(question.writeAscii(u"turnDuration"_s).writeString(u"-1"_s));
    InMessage created = lan.peer.receive("CREATE_RULE");
    EXPECT_EQ(created.readByte(), 0);
    const int id = created.readAscii().toInt();
    InMessage change = demo.peer.receive("TABLE_IN_ROOM_CHANGED");
    while (change.readShort() != id)
        change = demo.peer.receive("TABLE_IN_ROOM_CHANGED");
    change.readString();
    change.readByte();
    EXPECT_EQ(change.readByte(), 1); // the bet
    EXPECT_EQ(change.readByte(), 1); // player
    EXPECT_EQ(change.readByte(), 1); // waits
    EXPECT_EQ(change.readByte(), 1); // locked
    EXPECT_EQ(change.readByte(), 0); // not full
    EXPECT_TRUE(change.isOk() && change.atEnd());

    demo.peer.send(OutMessage("LIST_ZONE_TABLE").writeByte(0).writeAscii(u"chess"_s));
    InMessage tables = demo.peer.receive("LIST_ZONE_TABLE");
    EXPECT_EQ(tables.readByte(), 0);
    EXPECT_EQ(tables.readInt(), 5);
    demo.peer.send(OutMessage("QUICK_PLAY"));
    InMessage found = demo.peer.receive("QUICK_PLAY");
    EXPECT_EQ(found.readByte(), 0);
    const GameTable *table = practice.tables.find(found.readAscii().split(u'.'));
    ASSERT_TRUE(table);
    EXPECT_NE(table->setup.id, id); // not the locked one
    demo.peer.enter(*table);
}

TEST_F(TwoAtABoardTest, WhoIsAloneGetsAnOpponentWhoAgreesToAFairDraw)
{
    GameTable &table = practice.tables.open(u"chess"_s, 4);
    Player demo(practice, u"demo"_s, table);
    ASSERT_TRUE(runUntil(demo, [&] { return table.seats()[1].account; }));
    Chess::Board board(Chess::Rules::Western);
    for (const auto &[square, id] : {std::pair(4, 8), {60, -8}, {16, 48}, {24, -48}})
        board.put(square, id);
    static_cast<Chess::Game &>(*table.game).nextStart = board;
    EXPECT_EQ(demo.move(OutMessage("START_MATCH")), QString());
    int from = 4;
    for (const int to : {5, 6, 7, 15, 14, 13, 12, 11, 3, 2}) { // never the same position
        ASSERT_TRUE(runUntil(demo, [&] { return demo.turn == 0; }));
        EXPECT_EQ(demo.play(from, to), QString());
        demo.turn = -1;
        from = to;
    }
    ASSERT_TRUE(runUntil(demo, [&] { return demo.turn == 0; }));
    EXPECT_EQ(demo.move(OutMessage("ASK_DRAW")), QString());
    practice.timetable.advance(1.5);
    demo.follow();
    EXPECT_EQ(demo.results, (QMap<int, qint64>{{0, 0}, {1, 0}}));
}

TEST_F(TwoAtABoardTest, AProfileTellsOfTheMatchesAndAFriendIsKnownByHisName)
{
    GameTable &table = practice.tables.open(u"chess"_s, 1);
    Player demo(practice, u"demo"_s, table);
    Player lan(practice, u"lan"_s, table);
    begin(demo, lan);
    EXPECT_EQ(lan.move(OutMessage("SURRENDER")), QString());
    EXPECT_EQ(demo.move(OutMessage("FRIEND.CREATE").writeAscii(u"lan"_s)), QString());
    const Account &player = *practice.accounts.find(u"lan"_s);
    EXPECT_TRUE(practice.accounts.find(u"demo"_s)->friends.contains(player.id));

    OutMessage profile("PLAYER_PROFILE");
    practice.chessRatings.write(profile, player);
    InMessage ratings(profile.toBytes());
    QMap<QString, QList<int>> results;
    for (int left = ratings.readByte(); left > 0; --left) {
        QList<int> &counts = results[ratings.readAscii()];
        ratings.readString();
        ratings.readString();
        for (int i = 0; i < 3; ++i)
            counts << ratings.readInt();
        EXPECT_EQ(ratings.readShort(), 1);
        for (int i = 0; i < 3; ++i)
            ratings.readLong();
    }
    EXPECT_TRUE(ratings.isOk() && ratings.atEnd());
    EXPECT_EQ(results.value(u"chess"_s), (QList<int>{0, 1, 0}));
    EXPECT_EQ(results.value(u"xiangqi"_s), (QList<int>{0, 0, 0}));
}
