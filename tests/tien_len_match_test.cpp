/*
 * Plays whole matches of Tiến Lên through the client's own buttons and cards, against the practice
 * server and sometimes a Peer whose messages a test sends itself. playTurn makes one legal move
 * and playMatch repeats it until a result is shown. The other tests leave, lose the connection or
 * come back in the middle of a match, and check where the client leads the player and what it
 * offers him.
 */
#include "cards/tien_len/combination.h"
#include "core/formats.h"
#include "core/lost_match.h"
#include "practice/tien_len/rules.h"
#include "shell/shortcuts.h"
#include "table/hand.h"
#include "table/trick_pile.h"
#include "tests/match_client.h"
#include "tests/peer.h"

using namespace Qt::StringLiterals;

struct TienLenMatchTest : MatchClient {
    TienLenMatchTest() : MatchClient(u"Tiến Lên"_s) {}

    // The button alone isn't enough: it has to be enabled, and he must still hold cards. False as
    // well when no such button is on the screen.
    bool isMyTurn() const
    {
        const QQuickItem *fire = label(u"Đánh"_s);
        return fire && fire->parentItem()->isEnabled() && !part<Hand>("hand")->ids().isEmpty();
    }
    // The longest play that will do, with the lowest cards.
    void playTurn()
    {
        live(0.5);
        const QList<int> hand = part<Hand>("hand")->ids();
        const QList<int> last = part<TrickPile>("pile")->lastPlay();
        QList<int> best;
        for (const QList<int> &cards : TienLen::playsIn(hand)) {
            // True for a play to be skipped: the pile is empty and the play leaves out his lowest
            // card. So whenever he leads, the lowest card goes first.
            const bool leads = last.isEmpty() && !cards.contains(TienLen::sorted(hand).first());
            // Only a longer play replaces the one found, so among equals the first in the order of
            // playsIn stays.
            if (TienLen::canPlay(cards, last) && !leads && cards.size() > best.size())
                best = cards;
        }
        for (const int id : std::as_const(best))
            tap(id);
        click(best.isEmpty() ? u"Bỏ lượt"_s : u"Đánh"_s);
        // When everybody else has passed before, it is his turn again.
        EXPECT_TRUE(waitFor([&] { return !isMyTurn() || part<Hand>("hand")->ids() != hand; }));
        // The picture is taken only on failure, because the message behind ASSERT isn't evaluated
        // otherwise. The comma hands an empty text to the stream.
        ASSERT_FALSE(label(u"Thông báo"_s)) << (picture(u"match_notice"_s), "");
    }
    // Until results are shown.
    void playMatch()
    {
        ASSERT_TRUE(live(30, [&] { return table()->isPlaying; }));
        // live() is false when 60 seconds pass without a turn or a result, which ends the loop.
        // The check for fatal failures is needed because an ASSERT in playTurn leaves only
        // playTurn.
        while (live(60, [&] { return isMyTurn() || !result().isEmpty(); }) && result().isEmpty()
               && !testing::Test::HasFatalFailure())
            playTurn();
    }
};

TEST_F(TienLenMatchTest, PlaysThreeMatchesAndLeavesWithWhatIsLeft)
{
    enterTable();
    for (int match = 1; match <= 3; ++match) {
        ASSERT_TRUE(live(60, [&] { return isMyTurn(); }));
        if (match == 2) {
            clickIcon(u"chat"_s);
            live(0.5);
            click(u"Xin chào"_s);
            EXPECT_TRUE(waitFor([&] {
                return table()->seats()->own()->property("said").toString() == u"Xin chào";
            }));
            live(0.5);
        } else if (match == 3) {
            // Asked for during the match, leaving only takes effect at its end, so the third match
            // is played out first.
            clickIcon(u"back"_s);
            EXPECT_TRUE(label(u"Bạn đã đăng ký rời bàn."_s));
        }
        playMatch();
        live(1.2);
        picture(u"match_%1"_s.arg(match));
        live(2);
    }
    EXPECT_TRUE(isInList());
    EXPECT_TRUE(waitFor(GameUtil::formatMoney(session().account->chips)));
    picture(u"match_left"_s);
    EXPECT_FALSE(practice.tables.tableOf(*session().account));
}

TEST_F(TienLenMatchTest, WatchesAMatchAndPlaysTheNextAgainstSomebodyWhoLeaves)
{
    // A fixed seed deals the same cards on each run.
    practice.random.seed(7);
    Peer lan(practice, u"lan"_s);
    GameTable &game = practice.tables.open(u"1"_s, 2);
    lan.enter(game);
    // A match counts only if it is still running 4 seconds after it began; otherwise the next one
    // is awaited, so that there is something to watch.
    do {
        ASSERT_TRUE(live(20, [&] { return game.isPlaying(); }));
        live(4);
    } while (!game.isPlaying()); // somebody may win with what he is dealt
    join(game);
    // He joined a match under way, so he has no seat until a place is free.
    EXPECT_FALSE(table()->seats()->own());
    live(1);
    picture(u"match_watched"_s);

    ASSERT_TRUE(live(600, [&] { return table()->seats()->own(); })); // Lan sleeps through each turn
    live(0.3);
    picture(u"match_sits_down"_s);
    ASSERT_TRUE(live(60, [&] { return isMyTurn(); }));
    EXPECT_TRUE(table()->seats()->ofPlayer(u"lan"_s));
    // She leaves while the match is on. It must still come to a result, and afterwards her seat
    // must be empty.
    lan.send(OutMessage("ENTER_PARENT_PLACE").writeString({}).writeByte(0));
    playMatch();
    live(1);
    picture(u"match_left_by_another"_s);
    EXPECT_FALSE(table()->seats()->ofPlayer(u"lan"_s));
}

TEST_F(TienLenMatchTest, WinsAgainstTheOwnerWhoThenPutsHimOut)
{
    practice.random.seed(7); // she may win with what she is dealt
    Peer lan(practice, u"lan"_s);
    GameTable &game = practice.tables.open(u"1"_s, 2);
    lan.enter(game);
    join(game);
    // The table has slots 0 and 1, so 1 - own is Lan's.
    const int own = table()->seats()->own()->player().slotId;
    const auto passForLan = [&](Command command, InMessage message) {
        // The byte is read only from SET_TURN, as && stops before it for other commands.
        if (command == "SET_TURN" && message.readByte() == 1 - own)
            lan.send(OutMessage("PASS_TURN"));
    };
    // Lan's messages are handled inside the condition, while the client waits. Were they read only
    // between his turns, nobody would pass for her and the match would wait on her.
    while (live(60, [&] {
        lan.receiveAll(passForLan);
        return isMyTurn() || !result().isEmpty();
    }) && result().isEmpty())
        playTurn();
    live(0.6);
    picture(u"match_won"_s);
    EXPECT_EQ(result(), u"NHẤT"_s);

    // Lan came first and owns the table, so she may put him out once the match is over.
    lan.send(OutMessage("KICK_PLAYER").writeAscii(u"demo"_s));
    EXPECT_TRUE(waitFor(u"Chủ bàn đã mời bạn ra khỏi bàn"_s));
    EXPECT_TRUE(isInList());
    live(0.5);
    picture(u"match_put_out"_s);
    click(u"Đóng"_s);
    live(0.5);
    enterTable();
}

TEST_F(TienLenMatchTest, ATableForTwoOffersNoThirdSeat)
{
    // Counts the visible plus signs. The callback returns false so that the search doesn't stop at
    // the first.
    const auto freeSeats = [this] {
        int count = 0;
        search([&](const QQuickItem *item) {
            count += item->isVisible() && item->property("source").toString().endsWith(u"/icons/plus.svg");
            return false;
        });
        return count;
    };
    join(practice.tables.open(u"1"_s, 2, {{u"maxNumberOfSlot"_s, u"2"_s}}));
    live(0.2);
    EXPECT_EQ(freeSeats(), 1);
    clickIcon(u"back"_s);
    ASSERT_TRUE(waitFor(u"500"_s));
    click(u"Tạo bàn"_s);
    live(0.6);
    click(u"2 người"_s);
    // The same words as on the button of the list, but now they confirm the choice of two seats.
    click(u"Tạo bàn"_s);
    ASSERT_TRUE(waitFor([&] { return table() && table()->seats()->own(); }));
    live(0.2);
    EXPECT_EQ(freeSeats(), 1);
    practice.random.seed(7); // or somebody may win with what he is dealt
    Peer lan(practice, u"lan"_s);
    lan.enter(*practice.tables.find(session().table));
    ASSERT_TRUE(live(30, [&] { return table()->isPlaying; }));
    EXPECT_EQ(freeSeats(), 0);
    picture(u"match_for_two"_s);
    // The number of seats must also be right when the table is built again after a lost
    // connection.
    comeBack();
    EXPECT_EQ(freeSeats(), 0);
}

TEST_F(TienLenMatchTest, AMatchThatIsGoneLeavesHimInItsListAndTheLobbyGreetsHimLater)
{
    enterTable();
    ASSERT_TRUE(live(60, [&] { return isMyTurn(); }));
    comeToLobby();
    ASSERT_TRUE(waitFor(u"Vào lại"_s));
    int windows = 0;
    // Counts what opens by itself. Nothing may while he is in the list; the one window comes when
    // he gets to the lobby.
    QObject::connect(shell<Shortcuts>(), &Shortcuts::opened, &window, [&] { ++windows; });
    const QString reason = u"Bàn chơi đã bị đóng bởi chủ bàn"_s;
    // Prepared before the click, since it meets the next request to enter.
    practice.refuseNext("ENTER_PLACE", reason);
    live(0.5);
    click(u"Vào lại"_s);
    dismiss(reason);
    EXPECT_TRUE(isInList());
    live(1);
    EXPECT_EQ(windows, 0);
    clickIcon(u"back"_s);
    EXPECT_TRUE(waitFor([&] { return windows == 1; }));
    EXPECT_EQ(Scenes::instance().current(), u"Lobby"_s);
}

TEST_F(TienLenMatchTest, TheWayBackStaysUntilHeIsThereOrPutsItOff)
{
    const QString offer = u"Vào lại"_s;
    const auto invite = [this] {
        session().push(OutMessage("INVITE").writeAscii(u"lan"_s).writeByte(0).writeShort(1).writeString({})
                           .writeByte(0).writeByte(0));
    };
    enterTable();
    ASSERT_TRUE(live(60, [&] { return isMyTurn(); }));
    comeToLobby();
    ASSERT_TRUE(waitFor(offer));
    invite();
    live(0.5);
    EXPECT_TRUE(label(offer)) << "an invitation doesn't take its place";
    // The table's scene opens, but its data stays away, so he can lose the connection once more
    // before he is really back.
    practice.answerLate("GET_TABLE_DATA_EX", 20);
    click(offer);
    ASSERT_TRUE(waitFor([&] { return table() != nullptr; }));
    live(0.5);
    for (int times = 0; times < 2; ++times) { // before he sees his table, and before he has answered
        comeToLobby();
        ASSERT_TRUE(waitFor(offer)) << times;
    }
    live(0.5);
    // Putting it off ends the offer's hold: an invitation is shown again, and a new login leaves
    // him in the lobby.
    click(u"Để sau"_s);
    ASSERT_TRUE(waitFor(u"500"_s));
    invite();
    EXPECT_TRUE(waitFor(u"Đồng ý"_s));
    comeToLobby();
    live(1);
    EXPECT_EQ(Scenes::instance().current(), u"Lobby"_s);
    // The offer belongs to the game of the match, so the list of Phỏm has none and that of Tiến
    // Lên still does.
    for (const QString &game : {u"Phỏm"_s, u"Tiến Lên"_s}) {
        click(game);
        ASSERT_TRUE(waitFor([this] { return isInList(); }));
        live(0.5);
        EXPECT_EQ(bool(label(offer)), game == u"Tiến Lên");
        if (!label(offer)) {
            clickIcon(u"back"_s);
            ASSERT_TRUE(waitFor(u"Tiến Lên"_s));
            live(1);
        }
    }
}

TEST_F(TienLenMatchTest, WhoIsDealtInOnHisWayOutCanGoBack)
{
    enterTable();
    ASSERT_TRUE(live(60, [&] { return isMyTurn(); }));
    const int before = session().table;
    // Noted while he still sits there; after leaving, the session's table is 0.
    noteLostMatch();
    table()->leaving()->backToTableList();
    ASSERT_TRUE(waitFor(u"Vào lại"_s));
    EXPECT_EQ(session().table, 0);
    click(u"Vào lại"_s);
    ASSERT_TRUE(waitFor([&] { return table() && table()->hasSeatInMatch(); }));
    EXPECT_EQ(session().table, before);
}

TEST_F(TienLenMatchTest, WhoComesBackTooLateForHisMatchIsLedToTheList)
{
    const QString news = u"Ván của bạn đã kết thúc"_s;
    // In both passes the match ends while he is in the lobby. If he goes back, he is told so and
    // led to the list; if he put it off and sits down elsewhere, the old news must not follow him.
    for (const bool isBack : {true, false}) {
        enterTable();
        ASSERT_TRUE(live(60, [&] { return isMyTurn(); }));
        const GameTable *match = practice.tables.find(session().table);
        comeToLobby();
        ASSERT_TRUE(waitFor(u"Vào lại"_s));
        ASSERT_TRUE(live(600, [&] { return !match->isPlaying(); }));
        click(isBack ? u"Vào lại"_s : u"Để sau"_s);
        if (isBack) {
            ASSERT_TRUE(waitFor([this] { return table(); })); // the next one would cost him Gold
            EXPECT_TRUE(live(5, [&] { return isInList() && label(news); }));
            picture(u"match_has_ended"_s);
            dismiss(news);
        } else {
            enterTable(u"1 K"_s);
            live(0.3);
            EXPECT_FALSE(label(news));
        }
    }
}

TEST_F(TienLenMatchTest, NobodyIsLedToTheMatchOfAnother)
{
    enterTable();
    ASSERT_TRUE(live(60, [&] { return isMyTurn(); }));
    // Refuses the login that follows the lost connection, so that somebody else can log in on the
    // same client.
    practice.refuseNext("LOGIN_EX", u"Thử lại sau"_s);
    loseConnection();
    dismiss(u"Thử lại sau"_s);
    logIn(u"lan"_s);
    live(1);
    EXPECT_EQ(Scenes::instance().current(), u"Lobby"_s);
}

TEST_F(TienLenMatchTest, ComesBackToHisCardsWhenTheConnectionWasLost)
{
    enterTable();
    ASSERT_TRUE(live(60, [&] { return isMyTurn(); }));
    playTurn();
    live(1);
    // Taken after his move, so the cards just played aren't among those he may come back to.
    const QList<int> hand = part<Hand>("hand")->ids();
    comeBack();
    EXPECT_FALSE(hand.isEmpty());
    for (const int id : part<Hand>("hand")->ids())
        EXPECT_TRUE(hand.contains(id)); // some may have been played for him meanwhile
    live(0.5);
    picture(u"match_came_back"_s);
    // The cards must be playable too, not just shown, so the match is played to its end.
    playMatch();
}
