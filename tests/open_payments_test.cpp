/*
 * Checks what becomes of payments whose outcome the player hasn't learned. pay() sends a command
 * with a purpose, and the device keeps a record of it until a readable answer or a refusal comes.
 * beginAnew() drops the connection and restarts the shell, so what is told after the next login
 * has to come from the stored list that count() measures. The warnings are then read and closed as
 * the player would do it.
 */
#include "core/global_state.h"
#include "engine/device/settings.h"
#include "lobby/payments/open_payments.h"
#include "lobby/payments/payment.h"
#include "shell/shell.h"
#include "tests/client.h"

#include <QDateTime>

using namespace Qt::StringLiterals;

namespace {

struct OpenPaymentsTest : ClientTest {
    OpenPaymentsTest() { logIn(); }

    void pay(Command command, const QString &purpose)
    {
        (new Payment(Shell::instance()))->send(OutMessage(command), purpose, [](InMessage &reply) {
            // Reading the number is what makes an answer count as readable; one that is too short
            // leaves the payment open.
            reply.readInt();
        });
    }
    // Nothing is left of the run before but what the device keeps.
    void beginAnew(const QString &player = u"demo"_s)
    {
        server().close();
        Shell::instance()->restart();
        ASSERT_TRUE(waitFor([] { return server().isOpen(); }));
        logIn(player);
        run(0.5);
    }
    static QString warning(const QString &purpose)
    {
        return u"Chưa rõ kết quả %1. Giao dịch có thể đã xong, hãy kiểm tra số dư và hòm thư trước khi "
               "thử lại."_s.arg(purpose);
    }
    static qsizetype count() { return storedValue(Key).toList().size(); }

    static inline const QString Key = u"openPayments"_s;
};

} // namespace

TEST_F(OpenPaymentsTest, HeHearsOfThemUntilHeHasClosedTheirWarning)
{
    practice.leaveUnanswered("TRANSFER");
    practice.leaveUnanswered("CASH_OUT.CANCEL");
    pay("TRANSFER", u"chuyển 1 Gold cho lan"_s);
    // The %3 has to come through as it is written; a text put together by several arg() calls
    // could take it for a place marker.
    pay("CASH_OUT.CANCEL", u"hủy %3"_s);
    shell<OpenPayments>()->tell();
    run(0.5);
    EXPECT_FALSE(label(u"Đóng"_s)) << "they are still under way";

    const QString both = warning(u"chuyển 1 Gold cho lan"_s) + u'\n' + warning(u"hủy %3"_s);
    beginAnew();
    ASSERT_TRUE(label(both));
    picture(u"open_payments"_s);
    beginAnew(u"lan"_s);
    EXPECT_FALSE(label(u"Đóng"_s)) << "they are none of hers";
    beginAnew();
    ASSERT_TRUE(label(both)) << "he hasn't closed it";

    pay("TRANSFER", u"chuyển 2 Gold cho minh"_s);
    run(31);
    // After 31 seconds the payment is no longer under way, so its warning is told now. It comes
    // behind the joined warning still on the screen and the notice of the missing answer.
    shell<OpenPayments>()->tell();
    dismiss(both);
    dismiss(u"Máy chủ chưa trả lời. Số dư sẽ được cập nhật khi có kết quả."_s);
    dismiss(warning(u"chuyển 2 Gold cho minh"_s));
    EXPECT_FALSE(label(u"Đóng"_s)) << "each is told once";
    EXPECT_EQ(count(), 0);
}

TEST_F(OpenPaymentsTest, OnlyAnAnswerThatCanBeReadEndsThem)
{
    practice.on("TRANSFER", [](Session &session, InMessage &) {
        session.answer(Session::answerTo("TRANSFER").writeInt(1));
    });
    practice.on("CASH_OUT.CANCEL", [](Session &session, InMessage &) {
        session.refuse("CASH_OUT.CANCEL", u"Không hủy được"_s);
    });
    // This answer lacks the number that pay() reads, so of the three payments it alone ends in a
    // warning.
    practice.on("CASH_OUT.EXCHANGE_ITEM", [](Session &session, InMessage &) {
        session.answer(Session::answerTo("CASH_OUT.EXCHANGE_ITEM"));
    });
    pay("TRANSFER", u"chuyển Gold"_s);
    pay("CASH_OUT.CANCEL", u"hủy"_s);
    pay("CASH_OUT.EXCHANGE_ITEM", u"đổi thẻ"_s);
    // Counted before the answers have been handled: the record is stored on sending.
    EXPECT_EQ(count(), 3);
    dismiss(warning(u"đổi thẻ"_s));
    EXPECT_EQ(count(), 0);

    server().close();
    pay("TRANSFER", u"chuyển Gold"_s);
    EXPECT_EQ(count(), 0) << "it hasn't gone out";
}

TEST_F(OpenPaymentsTest, WhatTheDeviceKeepsMayBeOldOrBroken)
{
    const QVariant player = GlobalState::playerId;
    const QDateTime now = QDateTime::currentDateTime();
    const auto record = [&](const QString &purpose, int days) {
        return QVariantMap{{u"number"_s, days}, {u"player"_s, player}, {u"purpose"_s, purpose},
                           {u"time"_s, now.addDays(days).toMSecsSinceEpoch()},
                           {u"whereToLook"_s, u"số dư và hòm thư"_s}};
    };
    // Of these five, the one of 31 days ago is dropped and the last two can't be read. The one of
    // 29 days ago is told with its date, the one 400 days ahead without.
    store(Key, QVariantList{record(u"cũ"_s, -31), record(u"một"_s, -29), record(u"hai"_s, 400), u"x"_s,
                            QVariantMap{{u"player"_s, player}}});
    beginAnew();
    dismiss(warning(u"một ngày "_s + now.addDays(-29).toString(u"dd-MM-yyyy"_s)) + u'\n' + warning(u"hai"_s));
    EXPECT_EQ(count(), 0);

    store(Key, u"@Variant(x"_s);
    beginAnew();
    EXPECT_FALSE(label(u"Đóng"_s));
}
