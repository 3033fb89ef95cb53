#include "engine/label.h"
#include "engine/scroll_list.h"
#include "lobby/mail/inbox.h"
#include "shell/chat_box.h"
#include "tests/client.h"
#include "tests/device.h"
#include "tests/peer.h"

#include <QTest>

using namespace Qt::StringLiterals;

namespace {

struct MailTest : ClientTest {
    MailTest() { logIn(); }

    void openInbox()
    {
        run(0.5);
        clickIcon(u"mail"_s);
        run(1.2);
    }
    void openTab(const QString &label)
    {
        click(label);
        run(0.5);
    }
    void write(const QString &text)
    {
        click(u"Nhập tin nhắn…"_s);
        type(text);
        send();
    }
    void send() { QTest::keyClick(&window, Qt::Key_Return); }
    Account &add(const QString &name) { return practice.accounts.add(name, {}); }

    // The number of rows in the list that is seen.
    int rows()
    {
        const QQuickItem *list = search([](const QQuickItem *item) {
            return item->isVisible() && qobject_cast<const ScrollList *>(item);
        });
        return list->property("view").value<QQuickItem *>()->property("count").toInt();
    }

    Account &player = *practice.accounts.find(u"demo"_s);
    Account &lan = *practice.accounts.find(u"lan"_s);
};

} // namespace

TEST_F(MailTest, NewPlayerFindsLettersInEveryTab)
{
    EXPECT_TRUE(label(u"1+"_s));
    openInbox();
    ASSERT_TRUE(waitFor([&] { return rows() == 1; }));
    picture(u"mail_system"_s);
    for (const QString &tab : {u"Tin nhắn"_s, u"Cá nhân"_s, u"Theo dõi"_s}) {
        openTab(tab);
        EXPECT_TRUE(waitFor([&] { return rows() == 2; })) << tab.toStdString();
    }
    picture(u"mail_followed"_s);
    clickIcon(u"close"_s);
    run(1);
    EXPECT_FALSE(shell<Inbox>()->isVisible());
    EXPECT_TRUE(Shell::instance()->launcher()->isVisible());
}

TEST_F(MailTest, SystemMailIsReadPageByPageAndItsLinksOpen)
{
    const SeenLinks &links = Links::use<SeenLinks>();
    for (int i = 1; i <= 198; ++i)
        practice.privateMail.notify(player, u"Thư số %1"_s.arg(i));
    const QString link = u"https://vantaro.example/the-nap?a=1&b=2"_s;
    practice.privateMail.notify(player, link + u" — thẻ nạp của bạn đã được duyệt, <b>Gold</b> đã vào "
                                "tài khoản. Nhớ đừng đưa mật khẩu cho ai, kể cả người tự xưng là "
                                "quản trị viên, và ghé sảnh tối nay để nhận thêm quà nhé!"_s);
    openInbox();
    ASSERT_TRUE(waitFor([&] { return rows() == 10; }));
    picture(u"mail_system_long"_s);
    const QQuickItem *text = search([&](const QQuickItem *item) {
        const auto *label = qobject_cast<const Label *>(item);
        return label && label->isVisible() && label->text().contains(u"<a href"_s);
    });
    ASSERT_TRUE(text);
    EXPECT_TRUE(text->property("text").toString().contains(u"duyệt, Gold đã"_s));
    click(text->mapToScene({100, 20}));
    EXPECT_EQ(links.seen, QStringList(link));

    clickIcon(u"arrow_left"_s);
    run(0.2);
    EXPECT_TRUE(label(u"Thư số 198"_s)) << "nothing comes before the first page";
    for (int page = 2; page <= 20; ++page) {
        clickIcon(u"arrow_right"_s);
        ASSERT_TRUE(waitFor(u"Thư số %1"_s.arg(209 - 10 * page))) << page;
    }
    run(0.2);
    picture(u"mail_last_page"_s);
    clickIcon(u"arrow_right"_s);
    run(0.2);
    EXPECT_TRUE(label(u"Thư số 9"_s));
    clickIcon(u"arrow_left"_s);
    EXPECT_TRUE(waitFor(u"Thư số 19"_s));
}

TEST_F(MailTest, RefusedOrEmptyListLeavesTheInboxInUse)
{
    practice.refuseNext("PM.LIST", u"Hòm thư đang bảo trì"_s);
    openInbox();
    ASSERT_TRUE(waitFor(u"Hòm thư đang bảo trì"_s));
    run(0.3);
    click(u"Đóng"_s);
    run(0.3);
    picture(u"mail_failed"_s);
    click(u"Không tải được. Chạm để thử lại."_s);
    ASSERT_TRUE(waitFor([&] { return rows() == 1; }));
    EXPECT_FALSE(label(u"Không tải được. Chạm để thử lại."_s));
    practice.on("PM.LIST", [](Session &session, InMessage &) {
        session.answer(Session::answerTo("PM.LIST").writeByte(0).writeShort(-1).writeShort(-1));
    });
    for (const QString &tab : {u"Cá nhân"_s, u"Hệ thống"_s}) {
        openTab(tab);
        EXPECT_TRUE(waitFor(u"Chưa có tin nhắn nào"_s)) << tab.toStdString();
    }
    picture(u"mail_empty"_s);
}

TEST_F(MailTest, LettersShowWhoWritesAndLeadToHim)
{
    Account &longName = add(u"mot_cai_ten_rat_dai_ba_muoi_ky"_s);
    const QString text = u"Ẩn số cuối cùng của ván bài tối qua là gì thế bạn ơi? "_s;
    practice.privateMail.write(longName, player, text.repeated(4));
    practice.privateMail.write(add(u"AdminHoTro"_s), player, u"Bạn cần giúp gì không?"_s);
    openInbox();
    openTab(u"Tin nhắn"_s);
    ASSERT_TRUE(waitFor(text.repeated(4).first(100) + u"..."_s));
    picture(u"mail_letters"_s);

    click(longName.name);
    ASSERT_TRUE(waitFor(text.repeated(4)));
    run(0.3);
    picture(u"mail_conversation"_s);
    clickIcon(u"back"_s);
    run(0.6);
    EXPECT_TRUE(waitFor(u"Admin"_s)) << "it begins anew with the letters of the portal";
}

TEST_F(MailTest, TwoPlayersWriteToEachOtherWhileBothViewsAreOpen)
{
    Peer peer(practice, u"lan"_s);
    openInbox();
    click(u"Nhắn tin"_s);
    click(u"Tìm người chơi"_s);
    type(u"lan"_s);
    send();
    ASSERT_TRUE(waitFor(u"lan"_s));
    picture(u"mail_search"_s);
    click(u"Online"_s);
    run(0.2);

    write(u"Tối nay rảnh không?"_s);
    InMessage letter = peer.receive("PM.CREATE");
    letter.readLong();
    letter.readAscii();
    EXPECT_EQ(letter.readString(), u"Tối nay rảnh không?"_s);
    ASSERT_TRUE(waitFor(u"Tối nay rảnh không?"_s));

    // The same conversation, in the chat as well.
    shell<ChatBox>()->showChatBox(Chat::Private);
    const auto seen = [this](const QString &text) {
        int times = 0;
        search([&](const QQuickItem *item) {
            const auto *label = qobject_cast<const Label *>(item);
            times += label && label->isVisible() && label->text() == text;
            return false;
        });
        return times;
    };
    ASSERT_TRUE(waitFor([&] { return seen(u"Tối nay rảnh không?"_s) == 2; }));
    run(0.4);
    peer.send(OutMessage("PM.CREATE").writeAscii(u"demo"_s).writeString(u"Rảnh, 8 giờ nhé!"_s));
    EXPECT_TRUE(waitFor([&] { return seen(u"Rảnh, 8 giờ nhé!"_s) == 2; }));
    write(u"Hẹn gặp ở bàn!"_s);
    EXPECT_TRUE(waitFor([&] { return seen(u"Hẹn gặp ở bàn!"_s) == 2; }));
    picture(u"mail_and_chat"_s);
    clickIcon(u"close"_s);
    run(0.5);
    EXPECT_EQ(seen(u"Hẹn gặp ở bàn!"_s), 1);
    picture(u"mail_talk"_s);
}

TEST_F(MailTest, LateAnswersReachOnlyWhatWasAskedFor)
{
    practice.privateMail.write(lan, player, u"Của Lan"_s);
    openInbox();
    ASSERT_TRUE(waitFor(u"Admin"_s));

    // Another tab is opened, the inbox closed, and opened again before the first answer.
    practice.answerLate("PM.LIST", 20);
    openTab(u"Tin nhắn"_s);
    openTab(u"Hệ thống"_s);
    clickIcon(u"close"_s);
    run(1);
    openInbox();
    EXPECT_TRUE(label(u"Admin"_s)) << "what he knows stands there at once";
    practice.delays.advance(20);
    run(0.5);
    EXPECT_FALSE(label(u"Của Lan"_s));

    // A letter that is still on its way when another conversation is open belongs to its own.
    openTab(u"Tin nhắn"_s);
    ASSERT_TRUE(waitFor(u"Của Lan"_s));
    click(u"Của Lan"_s);
    run(0.2);
    practice.answerLate("PM.CREATE", 20);
    write(u"Chào Lan"_s);
    run(0.1);
    clickIcon(u"back"_s);
    run(0.6);
    openTab(u"Tin nhắn"_s);
    click(u"thuytien"_s);
    ASSERT_TRUE(waitFor(u"Chào bạn mới! Cần gì cứ nhắn mình nhé."_s));
    practice.delays.advance(20);
    run(0.5);
    EXPECT_FALSE(label(u"Chào Lan"_s));
}

TEST_F(MailTest, LetterThatHasJustMovedUnderHisFingerStaysClosed)
{
    openInbox();
    openTab(u"Cá nhân"_s);
    ASSERT_TRUE(waitFor(u"thuytien"_s));
    openTab(u"Hệ thống"_s);
    practice.privateMail.write(lan, player, u"Của Lan"_s);
    practice.answerLate("PM.LIST", 5);
    openTab(u"Cá nhân"_s);
    run(1);
    const QPointF first = centre(label(u"thuytien"_s));
    practice.delays.advance(5);
    ASSERT_TRUE(waitFor(u"Của Lan"_s));
    click(first);
    run(0.5);
    EXPECT_EQ(shell<Inbox>()->property("view").toInt(), Inbox::Lists);
    click(first);
    run(0.1);
    EXPECT_EQ(shell<Inbox>()->property("partner").toString(), lan.name);
}

TEST_F(MailTest, PartnersWithAlikeIdsStayApart)
{
    Account &alike = add(u"song_sinh"_s);
    alike.id = lan.id + (1LL << 32);
    practice.privateMail.write(lan, player, u"Của Lan"_s);
    openInbox();
    openTab(u"Cá nhân"_s);
    ASSERT_TRUE(waitFor(u"Của Lan"_s));
    click(u"Của Lan"_s);
    practice.privateMail.write(alike, player, u"Của người khác"_s);
    practice.privateMail.write(lan, player, u"Còn đó không?"_s);
    ASSERT_TRUE(waitFor(u"Còn đó không?"_s));
    EXPECT_FALSE(label(u"Của người khác"_s));
}

TEST_F(MailTest, RefusedLetterIsToldOrGivenBackWhereverItsWriterIs)
{
    practice.privateMail.write(lan, player, u"Của Lan"_s);
    practice.on("PM.CREATE", [](Session &, InMessage &) {}); // it is answered by hand
    const auto openLetter = [this](const QString &text) {
        openTab(u"Tin nhắn"_s);
        ASSERT_TRUE(waitFor(text));
        click(text);
        run(0.2);
    };
    const auto goBack = [this] {
        clickIcon(u"back"_s);
        run(0.6);
    };
    openInbox();
    openLetter(u"Của Lan"_s);
    write(u"Chào Lan"_s);
    run(0.1);
    goBack();
    session().refuse("PM.CREATE", u"Đang bận"_s);
    ASSERT_TRUE(waitFor(u"Đang bận\nChưa gửi được tin nhắn cho lan: “Chào Lan”"_s));
    click(u"Đóng"_s);
    run(0.3);

    // The server tells him the one letter, twice, while the other is on its way.
    openLetter(u"Của Lan"_s);
    write(u"Còn đó không?"_s);
    run(0.1);
    goBack();
    openLetter(u"thuytien"_s);
    write(u"Chào Tiên"_s);
    run(0.1);
    OutMessage letter("PM.CREATE");
    letter.writeLong(lan.id).writeAscii(player.name).writeString(u"Còn đó không?"_s);
    for (int told = 0; told < 2; ++told) {
        session().push(letter);
        run(0.1);
    }
    session().refuse("PM.CREATE", u"Đang bận"_s);
    ASSERT_TRUE(waitFor(u"Đang bận"_s));
    EXPECT_TRUE(search([](const QQuickItem *item) {
        return item->isVisible() && item->property("text") == u"Chào Tiên"_s;
    })) << "it stands in its field again";
}

TEST_F(MailTest, InboxCoversNoOtherScreen)
{
    openInbox();
    click(u"Nhắn tin"_s);
    load(u"Motions.qml"_s);
    run(0.5);
    EXPECT_FALSE(shell<Inbox>()->isVisible());
    EXPECT_TRUE(Shell::instance()->launcher()->isVisible());
}
