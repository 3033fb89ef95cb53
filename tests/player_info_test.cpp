/*
 * Uses the card about a player, and the writing panel it opens, as a user would, by clicking and
 * typing, and checks both the screen and what reaches the practice server. That server can refuse
 * an answer, delay it or have it pushed by hand, which makes room for double taps, late answers
 * and panels closed too early. The short runs between the steps give the client time to catch up
 * before the next click or check.
 */
#include "shell/player_info.h"

#include "core/avatars.h"
#include "shell/report_panel.h"
#include "tests/client.h"
#include "tests/peer.h"

using namespace Qt::StringLiterals;

struct PlayerInfoTest : ClientTest {
    PlayerInfoTest() { logIn(); }

    // As a table does when the player taps a seat.
    void look(const QString &name, PlayerInfo::Mode mode = PlayerInfo::Mode::Other)
    {
        // The name must belong to an account, as the result of find() is used without a check.
        const Account &player = *practice.accounts.find(name);
        shell<PlayerInfo>()->showPlayerInfo({player.id, name, player.chips, player.man,
                                             GameUtil::avatarSource(int(player.id))},
                                            mode);
        EXPECT_TRUE(label(name));
        run(0.3);
    }
};

TEST_F(PlayerInfoTest, FriendIsAddedAndRemoved)
{
    const Account &lan = *practice.accounts.find(u"lan"_s);
    // A reference and not a copy, so the waits below see the server's set change.
    const QSet<qint64> &friends = practice.accounts.find(u"demo"_s)->friends;
    look(u"lan"_s);
    EXPECT_TRUE(label(u"500,000"_s));
    EXPECT_TRUE(label(u"Cao thủ Mậu Binh đây, solo đê"_s));
    EXPECT_FALSE(label(u"Đuổi"_s));
    picture(u"player_info"_s);
    // The place is kept because the first click may change the label. The second click lands on
    // the same spot, like a double tap, and mustn't undo the friendship.
    const QPointF button = centre(label(u"Thêm bạn"_s));
    click(u"Thêm bạn"_s);
    click(button);
    EXPECT_TRUE(waitFor([&] { return friends.contains(lan.id); }));
    run(0.2);
    EXPECT_FALSE(label(u"lan"_s));

    look(u"lan"_s);
    click(u"Xóa bạn"_s);
    EXPECT_TRUE(waitFor([&] { return friends.isEmpty(); }));
}

// He has tapped again meanwhile.
TEST_F(PlayerInfoTest, LateAnswerAboutAFriendUndoesNoNewerOne)
{
    const Account &lan = *practice.accounts.find(u"lan"_s);
    int requests = 0;
    // These handlers only count and never answer, so the test itself decides when an answer comes.
    for (const Command command : {Command("FRIEND.CREATE"), Command("FRIEND.DELETE")})
        practice.on(command, [&](Session &, InMessage &) { ++requests; });
    shell<PlayerInfo>()->showPlayerInfo({lan.id, lan.name, 0, 0, {}}, PlayerInfo::Mode::Other, true);
    const auto tap = [&](const QString &button) {
        run(0.5);
        // Counted before the click, so that an earlier request can't end the wait.
        const int before = requests;
        click(button);
        EXPECT_TRUE(waitFor([&] { return requests > before; })) << button.toStdString();
    };
    tap(u"Kết bạn"_s);
    // No answer has come by now, and the next tap sends the request a second time, so two answers
    // to FRIEND.CREATE are owed.
    run(3.3);
    tap(u"Kết bạn"_s);
    session().push(Session::answerTo("FRIEND.CREATE"));
    ASSERT_TRUE(waitFor(u"Hủy Kết bạn"_s));
    tap(u"Hủy Kết bạn"_s);
    session().push(Session::answerTo("FRIEND.DELETE"));
    ASSERT_TRUE(waitFor(u"Kết bạn"_s));
    // The second answer comes after the friendship was cancelled again and mustn't bring back the
    // button for cancelling.
    session().push(Session::answerTo("FRIEND.CREATE"));
    run(0.3);
    EXPECT_TRUE(label(u"Kết bạn"_s));
}

TEST_F(PlayerInfoTest, OwnCardHasNothingToDo)
{
    // The 100 chips given here differ from the 500,000 in the account, so the label shows which of
    // the two is used.
    shell<PlayerInfo>()->showPlayerInfo({7, u"demo"_s, 100, 200, GameUtil::avatarSource(7)},
                                        PlayerInfo::Mode::Me);
    run(0.3);
    EXPECT_TRUE(label(u"500,000"_s)) << "what he has, not what lies before him at the table";
    picture(u"player_info_own"_s);
    for (const QString &button : {u"Tố cáo"_s, u"Thêm bạn"_s, u"Nhắn tin"_s, u"Đuổi"_s})
        EXPECT_FALSE(label(button)) << button.toStdString();
}

TEST_F(PlayerInfoTest, OnlyTheOwnerOfATableKicks)
{
    // A second connection, needed to see the kick arrive at the other player.
    Peer lan(practice, u"lan"_s);
    look(u"lan"_s, PlayerInfo::Mode::Kick);
    picture(u"player_info_kick"_s);
    // Nothing allows the kick yet, so the server refuses and its reason has to be closed before
    // the next try.
    click(u"Đuổi"_s);
    ASSERT_TRUE(waitFor(u"Chỉ chủ bàn đuổi được, trừ người đang chơi dở ván"_s));
    run(0.3);
    click(u"Đóng"_s);
    run(0.3);

    practice.players.mayKick = [](const Account &owner, const Account &player) {
        return owner.name == u"demo" && player.name == u"lan";
    };
    look(u"lan"_s, PlayerInfo::Mode::Kick);
    click(u"Đuổi"_s);
    run(0.3);
    // The player who is kicked must hear of it himself.
    EXPECT_EQ(lan.receive("KICK_PLAYER").readByte(), 2);
}

TEST_F(PlayerInfoTest, PlayerIsReportedOnce)
{
    practice.accounts.add(u"a_very_long_account_name"_s, u"123456"_s);
    look(u"a_very_long_account_name"_s);
    click(u"Tố cáo"_s);
    run(0.3);
    // 15 of the 24 characters are shown before the dots, but the report further down must carry
    // the full name.
    EXPECT_TRUE(label(u"a_very_long_acc..."_s));

    // A report without a reason is refused, and the panel stays open for typing one.
    click(u"Gửi tố cáo"_s);
    ASSERT_TRUE(waitFor(u"Vui lòng nhập lý do"_s));
    run(0.3);
    click(u"Đóng"_s);
    run(0.3);

    click(find<InputField>(u"reportText"_s));
    type(u"Chửi bậy trong bàn, thoát giữa ván"_s);
    picture(u"report"_s);
    // The refusal must leave the text in its field, as the next attempt sends it without typing it
    // again.
    practice.refuseNext("REPORT_ABUSE", u"Vui lòng thử lại sau"_s);
    click(u"Gửi tố cáo"_s);
    ASSERT_TRUE(waitFor(u"Vui lòng thử lại sau"_s));
    run(0.3);
    click(u"Đóng"_s);
    run(0.3);

    // Found once, since the first click may take the label away. The two clicks must make a single
    // report.
    const QPointF send = centre(label(u"Gửi tố cáo"_s));
    getReady(send);
    click(send);
    click(send);
    EXPECT_TRUE(waitFor([&] { return !label(u"Gửi tố cáo"_s); }));
    ASSERT_EQ(practice.players.reports().size(), 1);
    EXPECT_EQ(practice.players.reports()[0].about, u"a_very_long_account_name"_s);
    EXPECT_EQ(practice.players.reports()[0].text, u"Chửi bậy trong bàn, thoát giữa ván"_s);
    EXPECT_EQ(find<InputField>(u"reportText"_s)->text(), QString());
}

TEST_F(PlayerInfoTest, SlowAnswerHoldsNobodyUp)
{
    // The server's time moves only when the test advances it, so the answer is still out while the
    // panel is closed and opened again for minh.
    practice.timetable.runByHand();
    practice.answerLate("REPORT_ABUSE", 1);
    look(u"lan"_s);
    click(u"Tố cáo"_s);
    run(0.3);
    click(find<InputField>(u"reportText"_s));
    type(u"Thoát giữa ván"_s);
    click(u"Gửi tố cáo"_s);
    run(0.1);
    picture(u"report_sending"_s);
    clickIcon(u"close"_s);
    run(0.3);
    EXPECT_FALSE(label(u"Gửi tố cáo"_s));
    look(u"minh"_s);
    click(u"Tố cáo"_s);
    run(0.3);
    // Now the answer about lan arrives. It mustn't close the panel, which is about somebody else.
    practice.timetable.advance(1);
    EXPECT_TRUE(waitFor([&] { return find<InputField>(u"reportText"_s)->text().isEmpty(); }));
    run(0.3);
    EXPECT_TRUE(label(u"Gửi tố cáo"_s)) << "he is writing about minh by now";
}

TEST_F(PlayerInfoTest, MessageGoesToThePlayerShownLast)
{
    QString sent;
    // Takes over the request to note the name and the text, and answers it so that the panel can
    // close.
    practice.on("PM.CREATE", [&](Session &session, InMessage &message) {
        sent = message.readAscii();
        sent += u": "_s + message.readString();
        session.answer(Session::answerTo("PM.CREATE"));
    });
    // The same card is shown twice, and lan has to replace minh as the one written to.
    look(u"minh"_s);
    look(u"lan"_s);
    click(u"Nhắn tin"_s);
    run(0.3);
    click(find<InputField>(u"reportText"_s));
    type(u"Tối nay chơi Phỏm nhé!"_s);
    picture(u"message"_s);
    click(u"Gửi tin nhắn"_s);
    EXPECT_TRUE(waitFor([&] { return !label(u"Gửi tin nhắn"_s); }));
    EXPECT_EQ(sent, u"lan: Tối nay chơi Phỏm nhé!"_s);
}

TEST_F(PlayerInfoTest, OperatorsGetFeedback)
{
    shell<ReportPanel>()->openReportPanel(ReportPanel::Mode::Feedback);
    run(0.3);
    click(find<InputField>(u"reportText"_s));
    type(u"Game hay lắm, nhưng buổi tối bàn cờ tướng lúc nào cũng hết chỗ. Mong ban quản trị mở "
         "thêm vài bàn nữa cho anh em. Cảm ơn!"_s);
    picture(u"feedback"_s);
    click(u"Gửi góp ý"_s);
    EXPECT_TRUE(waitFor(u"Góp ý của bạn đã được gửi đến BQT. Cảm ơn bạn rất nhiều, "
                        "chúc bạn có những phút giây vui vẻ!"_s));
    // Feedback ends up in the same list as the reports about players.
    ASSERT_EQ(practice.players.reports().size(), 1);
    EXPECT_TRUE(practice.players.reports()[0].text.startsWith(u"Game hay lắm"_s));
    EXPECT_EQ(find<InputField>(u"reportText"_s)->text(), QString());
    run(0.3);
    click(u"Đóng"_s);
    run(0.3);

    shell<ReportPanel>()->openReportPanel(ReportPanel::Mode::Feedback);
    run(0.3);
    click(find<InputField>(u"reportText"_s));
    // These words are never sent, and closing the panel has to drop them.
    type(u"Chưa gửi"_s);
    clickIcon(u"close"_s);
    run(0.3);
    EXPECT_EQ(find<InputField>(u"reportText"_s)->text(), QString()) << "the next words may be for somebody else";
}
