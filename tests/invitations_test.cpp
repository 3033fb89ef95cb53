/*
 * Checks how a player invites others to his table: how many are asked, how long he has to wait
 * before the next round, and which answers he is told. Other players are peers logged in to the
 * practice server, where some tests replace the handler for "INVITE" to count the messages. A
 * round first fetches a list of players and then sends the invitations. endWait() ends the waiting
 * time, and tests use it to start another round at once.
 */
#include "shell/invitations.h"

#include "engine/random.h"
#include "table/seated_table.h"
#include "tests/peer.h"
#include "tests/scripted_table.h"

#include <cmath>

using namespace Qt::StringLiterals;

struct InvitationsTest : ClientTest {
    InvitationsTest() { logIn(); }
};

TEST_F(InvitationsTest, SomePlayersAreInvitedEveryTenSeconds)
{
    int invitations = 0;
    // The first invitation is refused and the rest succeed. He must be told of the success and not
    // of the one refusal.
    practice.on("INVITE", [&](Session &session, InMessage &) {
        if (++invitations == 1)
            session.refuse("INVITE", u"Người chơi chưa đăng nhập vào game"_s);
        else
            session.answer(Session::answerTo("INVITE"));
    });
    const Peer lan(practice, u"lan"_s);
    const Peer minh(practice, u"minh"_s);
    // The choice of players is random, and a fixed seed makes it the same in each run.
    seedRandom(2);
    // Taken before the first call, since the ten seconds are counted from there. The second call
    // right after it sends nothing more: two peers, two invitations.
    const double end = FrameClock::instance().bootTime() + 10;
    shell<Invitations>()->sendInvite();
    shell<Invitations>()->sendInvite();
    ASSERT_TRUE(waitFor(u"Gửi lời mời thành công"_s));
    run(0.3);
    picture(u"invited"_s);
    EXPECT_EQ(invitations, 2);
    click(u"Đóng"_s);

    run(4);
    // Rounded up to whole seconds as the dialog does it, so 5.4 seconds left are told as 6.
    const double left = std::ceil(end - FrameClock::instance().bootTime());
    shell<Invitations>()->sendInvite();
    run(0.3);
    EXPECT_TRUE(label(u"Bạn phải chờ %1 giây nữa mới có thể tiếp tục mời người chơi khác."_s.arg(left)));
    picture(u"invite_wait"_s);
    // About 10.6 seconds have been run since the first call, so the wait is over and a new round
    // goes out.
    run(6);
    shell<Invitations>()->sendInvite();
    EXPECT_TRUE(waitFor([&] { return invitations > 2; }));
    shell<Invitations>()->endWait();
    shell<Invitations>()->sendInvite();
    EXPECT_TRUE(waitFor([&] { return invitations > 4; }));
}

TEST_F(InvitationsTest, AllAreInvitedAtOnceAndSuccessIsToldOnce)
{
    int invitations = 0;
    // Counts but does not answer, so that the test can push the answers itself at the moment it
    // wants.
    practice.on("INVITE", [&](Session &, InMessage &) { ++invitations; });
    const Peer lan(practice, u"lan"_s);
    const Peer minh(practice, u"minh"_s);
    seedRandom(2);
    shell<Invitations>()->sendInvite();
    ASSERT_TRUE(waitFor([&] { return invitations == 2; })) << "the first one has no answer yet";
    const QString success = u"Gửi lời mời thành công"_s;
    session().push(Session::answerTo("INVITE"));
    dismiss(success);
    // The success has been told and dismissed. Neither a second one nor a refusal may open a
    // dialog for the same round.
    session().push(Session::answerTo("INVITE"));
    session().refuse("INVITE", u"nobody waits for it"_s);
    run(0.5);
    EXPECT_FALSE(label(u"Đóng"_s));

    shell<Invitations>()->endWait();
    shell<Invitations>()->sendInvite();
    ASSERT_TRUE(waitFor([&] { return invitations == 4; }));
    // Ending the wait also gives up the round, so an answer that comes for it afterwards is not
    // shown.
    shell<Invitations>()->endWait(); // he has left that table
    session().refuse("INVITE", u"Người chơi chưa đăng nhập vào game"_s);
    run(0.5);
    EXPECT_FALSE(label(u"Đóng"_s));
}

TEST_F(InvitationsTest, LateListInvitesNobodyTwice)
{
    int invitations = 0;
    practice.on("INVITE", [&](Session &, InMessage &) { ++invitations; });
    const Peer lan(practice, u"lan"_s);
    // Two delays for two requests. The first attempt gives up before its list comes, and the
    // second is started while that list is still on its way. Both have arrived after five seconds,
    // but lan may be invited only once.
    practice.answerLate("LIST_ZONE_PLAYER", 4);
    practice.answerLate("LIST_ZONE_PLAYER", 4);
    shell<Invitations>()->sendInvite();
    dismiss(u"Chưa tìm được người để mời. Vui lòng thử lại."_s);
    shell<Invitations>()->sendInvite();
    run(5);
    EXPECT_EQ(invitations, 1);
}

TEST_F(InvitationsTest, InvitationReachesTheOtherPlayer)
{
    shell<Invitations>()->sendInvite();
    EXPECT_TRUE(waitFor(u"Hiện không có ai để mời"_s));
    // Now at a table, while she looks for one.
    Peer lan(practice, u"lan"_s);
    lan.send(OutMessage("ENTER_CHILD_PLACE").writeAscii(u"1"_s).writeString({}).writeByte(0));
    EXPECT_EQ(lan.receive("ENTER_CHILD_PLACE").readByte(), 0);
    // He is put at a table by hand, with a place and a table that exist on the server. The
    // invitation needs both, and she has to be in the same zone.
    session().place = QStringList{u"Lobby"_s, u"1"_s, u"0"_s};
    session().table = practice.tables.open(u"1"_s, 0).setup.id;
    shell<Invitations>()->endWait();
    shell<Invitations>()->sendInvite();
    ASSERT_TRUE(waitFor(u"Gửi lời mời thành công"_s));
    EXPECT_EQ(lan.receive("INVITE").readAscii(), u"demo"_s);
}

struct InvitedAtTableTest : ScriptedTable {};

TEST_F(InvitedAtTableTest, InvitationWhileHeInvitesOthersChangesNothing)
{
    const Peer lan(practice, u"lan"_s);
    practice.on("INVITE", [](Session &session, InMessage &) {
        // Somebody else's invitation reaches him just before the answer to his own. It must
        // neither take the place of that answer nor cost him the connection.
        session.push(OutMessage("INVITE").writeAscii(u"minh"_s).writeByte(0).writeShort(1)
                         .writeString({}).writeByte(0).writeByte(1));
        session.answer(Session::answerTo("INVITE"));
    });
    // Frees a seat, since it is the tap on an empty one that invites.
    players.removeLast();
    open();
    run(0.5); // an earlier tap was meant for what has gone
    click(table()->seats()->all()[3]);
    EXPECT_TRUE(waitFor(u"Gửi lời mời thành công"_s));
    EXPECT_TRUE(server().isConnected());
}
