#include "shell/events_window.h"
#include "tests/client.h"
#include "tests/device.h"

using namespace Qt::StringLiterals;

namespace {

struct EventsTest : ClientTest {
    EventsTest()
    {
        practice.events.announcements = {
            {41, u"Giờ vàng nổ hũ"_s, u"Hũ Minipoker nhân đôi từ 20h đến 22h"_s,
             u"https://example.com/gio-vang"_s,
             u"Mọi hũ của Minipoker được nhân đôi trong khung giờ vàng, từ 20h đến 22h mỗi tối.\n\n"
             "• Áp dụng cho cả ba mức cược.\n• Gold thưởng được cộng ngay sau lượt nổ hũ."_s},
            {42, u"Đua top Tài Xỉu"_s, u"Ba cao thủ đầu bảng chia nhau 50 triệu Gold"_s,
             u"https://example.com/dua-top"_s, u"Hạng nhất: 25,000,000 Gold"_s},
            {43, u"Tặng ba lượt quay"_s, u"Lượt nào cũng trúng Gold"_s, {},
             u"Mỗi người chơi được tặng ba lượt ở Vòng Quay May Mắn."_s},
            {44, u"Bảo trì đêm thứ Tư"_s, u"Từ 3h đến 4h sáng, mọi bàn chơi tạm nghỉ"_s, {},
             u"Để các ván bài mượt hơn, máy chủ được nâng cấp từ 3h đến 4h sáng thứ Năm."_s},
        };
        logIn();
        shell<EventsWindow>()->open();
    }

    template <class Type> static Type *part(const char *name)
    {
        return shell<EventsWindow>()->property(name).value<Type *>();
    }
    static Label *content() { return part<Label>("content"); }
    bool waitForContent(const QString &part)
    {
        return waitFor([&] { return content()->text().contains(part); });
    }
};

} // namespace

TEST_F(EventsTest, EventIsReadItsLinkOpenedAndTheWindowClosed)
{
    const SeenLinks &links = Links::use<SeenLinks>();
    run(0.1);
    picture(u"events_half_open"_s);
    ASSERT_TRUE(waitForContent(u"khung giờ vàng"_s));
    run(0.3);
    picture(u"events"_s);
    EXPECT_FALSE(Shell::instance()->launcher()->isVisible());

    click(u"Đua top Tài Xỉu"_s);
    ASSERT_TRUE(waitForContent(u"Hạng nhất"_s));
    click(u"Xem thêm"_s);
    EXPECT_EQ(links.seen, QStringList(u"https://example.com/dua-top"_s));

    click(u"Tặng ba lượt quay"_s);
    ASSERT_TRUE(waitForContent(u"được tặng ba lượt"_s));
    EXPECT_FALSE(label(u"Xem thêm"_s));
    picture(u"event_without_link"_s);

    clickIcon(u"close"_s);
    run(0.4);
    EXPECT_FALSE(shell<EventsWindow>()->isVisible());
    EXPECT_TRUE(Shell::instance()->launcher()->isVisible());
}

TEST_F(EventsTest, QuickTapsShowTheNewestEventOnly)
{
    ASSERT_TRUE(waitForContent(u"khung giờ vàng"_s));
    run(0.3);
    practice.answerLate("EVENT.DETAIL", 0.2);
    for (const QString &title :
         {u"Đua top Tài Xỉu"_s, u"Tặng ba lượt quay"_s, u"Bảo trì đêm thứ Tư"_s})
        click(title);
    picture(u"event_awaited"_s);
    EXPECT_EQ(content()->text(), QString());
    ASSERT_TRUE(waitFor([&] { return !content()->text().isEmpty(); }));
    EXPECT_TRUE(content()->text().contains(u"máy chủ được nâng cấp"_s));
}

TEST_F(EventsTest, ReopenedWindowForgetsWhatWasAskedBefore)
{
    ASSERT_TRUE(waitForContent(u"khung giờ vàng"_s));
    practice.answerLate("EVENT.DETAIL", 0.1);
    practice.answerLate("EVENT.LIST", 0.3);
    shell<EventsWindow>()->showEventDetail(1);
    shell<EventsWindow>()->close();
    shell<EventsWindow>()->open();
    ASSERT_TRUE(waitFor([&] { return !content()->text().isEmpty(); }));
    EXPECT_TRUE(content()->text().contains(u"khung giờ vàng"_s));
}

TEST_F(EventsTest, AnswerThatComesWhileTheWindowClosesDoesNotHoldIt)
{
    ASSERT_TRUE(waitForContent(u"khung giờ vàng"_s));
    practice.on("EVENT.LIST", [](Session &, InMessage &) {});
    shell<EventsWindow>()->open();
    run(0.5);
    shell<EventsWindow>()->close();
    session().push(Session::answerTo("EVENT.LIST").writeByte(0));
    run(0.5);
    EXPECT_FALSE(shell<EventsWindow>()->isVisible());
}

TEST_F(EventsTest, OnlyWebPagesAreOffered)
{
    const std::pair<QString, bool> cases[] = {
        {u"https://example.com/a?b=1"_s, true},
        {u"http://example.com"_s, true},
        {u"www.example.com/a"_s, true},
        {u"file:///etc/passwd"_s, false},
        {u"javascript:alert(1)"_s, false},
        {u"intent://scan/#Intent;end"_s, false},
        {{}, false},
    };
    for (const auto &[link, isOffered] : cases) {
        practice.on("EVENT.LIST", [link = link](Session &session, InMessage &) {
            session.answer(Session::answerTo("EVENT.LIST")
                               .writeByte(1)
                               .writeInt(41)
                               .writeString(link)
                               .writeString({})
                               .writeString(link));
        });
        shell<EventsWindow>()->open();
        ASSERT_TRUE(waitForContent(u"khung giờ vàng"_s));
        EXPECT_EQ(bool(label(u"Xem thêm"_s)), isOffered) << link.toStdString();
    }
}

TEST_F(EventsTest, EmptyAndRefusedListsLeaveNothingToWaitFor)
{
    ASSERT_TRUE(waitForContent(u"khung giờ vàng"_s));
    practice.refuseNext("EVENT.LIST", u"Sự kiện đang được cập nhật"_s);
    shell<EventsWindow>()->open();
    ASSERT_TRUE(waitFor(u"Sự kiện đang được cập nhật"_s));
    EXPECT_FALSE(isWaiting());
    run(0.3);
    click(u"Đóng"_s);
    run(0.3);
    picture(u"events_failed"_s);
    practice.refuseNext("EVENT.DETAIL", u"Sự kiện đang được cập nhật"_s);
    click(u"Không tải được. Chạm để thử lại."_s);
    dismiss(u"Sự kiện đang được cập nhật"_s);
    EXPECT_TRUE(label(u"Giờ vàng nổ hũ"_s));
    click(u"Không tải được. Chạm để thử lại."_s);
    ASSERT_TRUE(waitForContent(u"khung giờ vàng"_s));

    practice.on("EVENT.LIST", [](Session &session, InMessage &) {
        session.answer(Session::answerTo("EVENT.LIST").writeByte(0));
    });
    shell<EventsWindow>()->open();
    ASSERT_TRUE(waitFor(u"Chưa có sự kiện nào"_s));
    EXPECT_FALSE(isWaiting());
    run(0.4);
    picture(u"events_empty"_s);
}
