/*
 * Sends Gold through the transfer form of a logged-in client and compares what the form says with
 * the accounts of the practice server. The form finds players, takes a name and an amount and
 * sends them once; the server moves the chips, answers, and tells the new balance in a message of
 * its own. The accounts used here start with 500,000 chips, and sums over all accounts show that
 * none are made or lost.
 */
#include "core/global_state.h"
#include "engine/input_field.h"
#include "net/server_connection.h"
#include "tests/client.h"
#include "tests/peer.h"

using namespace Qt::StringLiterals;

namespace {

struct MoneyTransferTest : ClientTest {
    MoneyTransferTest()
    {
        logIn();
        open();
    }
    void open() { openService(u"Chuyển Gold"_s); }
    // Empties the field first, since typing adds to what is there.
    void fill(const QString &placeholder, const QString &text)
    {
        InputField *field = fieldOf(placeholder);
        field->setText({});
        click(field);
        type(text);
    }
    InputField *fieldOf(const QString &placeholder) const
    {
        return qobject_cast<InputField *>(search([&](const QQuickItem *item) {
            return item->property("placeholder") == placeholder;
        }));
    }
    // The account must exist, as the result of find is used unchecked. It is a reference, so a
    // test can set the chips through it.
    Account &account(const QString &name) const { return *practice.accounts.find(name); }
    // A transfer moves chips from one account to another, so this sum has to be the same before
    // and after it, with the house included.
    qint64 allChips() const
    {
        qint64 sum = practice.accounts.house.chips;
        for (const Account *account : practice.accounts.named({}))
            sum += account->chips;
        return sum;
    }

    const QString recipient = u"Tên tài khoản"_s;
    const QString amount = u"Từ 1 Gold"_s;
};

} // namespace

TEST_F(MoneyTransferTest, ChipsGoOnceToThePlayerWhoWasFound)
{
    // The list cuts this name short, but a click on it has to fill in the whole one.
    const QString longName = u"nguyen_thi_thanh_huyen_1990_hn"_s;
    practice.accounts.add(longName, u"123456"_s);
    for (int i = 0; i < 12; ++i)
        practice.accounts.add(u"nguyen%1"_s.arg(i), u"123456"_s);
    // More than a signed 32-bit number holds, so a balance cut to that size on its way would show.
    account(u"demo"_s).chips = 3'000'000'000;
    const qint64 before = allChips();
    picture(u"transfer"_s);

    fill(u"Tìm người chơi"_s, u"nobody"_s);
    clickIcon(u"search"_s);
    ASSERT_TRUE(waitFor(u"Không tìm thấy người chơi nào"_s));
    clickIcon(u"friend"_s);
    type(u"nguyen"_s); // the cursor is there
    EXPECT_EQ(fieldOf(u"Tìm người chơi"_s)->text(), u"nguyen"_s);
    fill(u"Tìm người chơi"_s, u"nguyen"_s);
    clickIcon(u"search"_s);
    ASSERT_TRUE(waitFor(u"nguyen_thi_than..."_s));
    draw();
    clickIcon(u"arrow_right"_s);
    ASSERT_TRUE(waitFor(u"nguyen5"_s));
    draw();
    clickIcon(u"arrow_left"_s);
    ASSERT_TRUE(waitFor(u"nguyen_thi_than..."_s));
    draw();
    click(u"nguyen_thi_than..."_s);
    EXPECT_EQ(fieldOf(recipient)->text(), longName);
    fill(amount, u"1000000000"_s);
    EXPECT_TRUE(label(u"1,000,000,000 Gold"_s));
    picture(u"transfer_filled"_s);

    // The place is taken beforehand, because the label reads differently while a transfer is under
    // way. If the second click sent the amount again, 1,000,000,000 would be left instead of
    // 2,000,000,000.
    const QPointF button = centre(label(u"Chuyển"_s));
    click(button);
    click(button);
    ASSERT_TRUE(waitFor(u"Bạn đã chuyển thành công 1,000,000,000 Gold cho tài khoản "_s + longName));
    run(0.3);
    picture(u"transfer_done"_s);
    EXPECT_EQ(fieldOf(recipient)->text(), longName);
    EXPECT_EQ(fieldOf(amount)->text(), QString());
    EXPECT_EQ(account(u"demo"_s).chips, 2'000'000'000);
    EXPECT_EQ(account(longName).chips, 1'000'500'000);
    EXPECT_EQ(allChips(), before);
    EXPECT_TRUE(waitFor([] { return GlobalState::chipBalance == 2'000'000'000; }));
}

TEST_F(MoneyTransferTest, NextPageBelongsToTheSearchThatHasBegun)
{
    for (int i = 0; i < 12; ++i)
        practice.accounts.add(u"nguyen%1"_s.arg(i), u"123456"_s);
    fill(u"Tìm người chơi"_s, u"nguyen"_s);
    clickIcon(u"search"_s);
    ASSERT_TRUE(waitFor(u"nguyen0"_s));
    draw();
    practice.answerLate("FRIEND.LIST", 5);
    fill(u"Tìm người chơi"_s, u"minh"_s);
    clickIcon(u"search"_s);
    run(0.5);
    // The arrow still stands there for the first search, which has a second page. The new name has
    // a single match, so a second page of it would be empty.
    clickIcon(u"arrow_right"_s);
    run(0.1);
    practice.delays.advance(5);
    run(0.5);
    EXPECT_TRUE(label(u"minh"_s)) << "and not the second page of one";

    fill(u"Tìm người chơi"_s, u"nguyen"_s);
    clickIcon(u"search"_s);
    ASSERT_TRUE(waitFor(u"nguyen0"_s));
    clickIcon(u"friend"_s);
    run(0.5);
    EXPECT_FALSE(search([](const QQuickItem *item) {
        return item->isVisible() && item->property("icon") == u"arrow_right"_s;
    })) << "nobody was searched for";
}

TEST_F(MoneyTransferTest, PlayersSendChipsToEachOther)
{
    Peer lan(practice, u"lan"_s);
    const qint64 before = allChips();
    fill(recipient, u"lan"_s);
    fill(amount, u"100000"_s);
    click(u"Chuyển"_s);
    dismiss(u"Bạn đã chuyển thành công 100,000 Gold cho tài khoản lan"_s);
    InMessage news = lan.receive("BALANCE_CHANGED");
    news.readByte();
    EXPECT_EQ(news.readLong(), 600'000);

    lan.send(OutMessage("TRANSFER").writeAscii(u"demo"_s).writeLong(50'000));
    EXPECT_EQ(lan.receive("TRANSFER").readByte(), 0);
    EXPECT_TRUE(waitFor([] { return GlobalState::chipBalance == 450'000; }));

    // A client that doesn't look at the amount takes nothing from anybody.
    for (const qint64 wrong : {-1000ll, 0ll, 550'001ll}) {
        // Lan has 500,000 + 100,000 - 50,000, so 550,001 is one too many, and a negative amount
        // would draw chips from demo.
        lan.send(OutMessage("TRANSFER").writeAscii(u"demo"_s).writeLong(wrong));
        EXPECT_NE(lan.receive("TRANSFER").readByte(), 0) << wrong;
    }
    EXPECT_EQ(account(u"demo"_s).chips, 450'000);
    EXPECT_EQ(allChips(), before);
}

TEST_F(MoneyTransferTest, WhatCannotBeSentIsRefused)
{
    fill(recipient, u"lan"_s);
    fill(amount, u"9223372036854775807"_s);
    EXPECT_TRUE(label(u"9,223,372,036,854,775,807 Gold"_s));
    picture(u"transfer_greatest_amount"_s);
    // The last of these is above 9,223,372,036,854,775,807, the greatest that fits. A click with a
    // wrong amount must not move chips, as the accounts show at the end.
    for (const QString &wrong : {u"-1000"_s, u"0"_s, u"12.5"_s, u"1,000"_s, u"9999999999999999999"_s}) {
        fill(amount, wrong);
        EXPECT_TRUE(label(u"Số không hợp lệ"_s)) << wrong.toStdString();
        click(u"Chuyển"_s);
    }

    const std::tuple<QString, QString, QString> cases[] = {
        {u"Lân"_s, u"1000"_s,
         u"Chưa chuyển Gold: tên tài khoản chỉ gồm chữ không dấu, số và ký hiệu"_s},
        {u"nobody"_s, u"1000"_s, u"Không tìm thấy tài khoản nhận Gold"_s},
        {u"demo"_s, u"1000"_s, u"Hãy nhập tên tài khoản khác"_s},
        {u"lan"_s, u"500001"_s, u"Bạn không đủ Gold."_s},
    };
    for (const auto &[name, gold, refusal] : cases) {
        fill(recipient, name);
        fill(amount, gold);
        click(u"Chuyển"_s);
        dismiss(refusal);
        EXPECT_EQ(fieldOf(recipient)->text(), name);
        EXPECT_EQ(fieldOf(amount)->text(), gold);
    }
    EXPECT_EQ(account(u"demo"_s).chips, 500'000);
    EXPECT_EQ(account(u"lan"_s).chips, 500'000);
}

TEST_F(MoneyTransferTest, LateAnswerNamesWhatWasSent)
{
    // From here on the test moves the server's time by itself, so the answer can't come while the
    // form is closed and opened again.
    practice.timetable.runByHand();
    practice.answerLate("TRANSFER", 5);
    fill(recipient, u"lan"_s);
    fill(amount, u"1000"_s);
    click(u"Chuyển"_s);
    run(0.1);
    picture(u"transfer_sending"_s);
    closeService();
    open();
    EXPECT_EQ(fieldOf(recipient)->text(), QString());
    fill(recipient, u"minh"_s);
    fill(amount, u"2000"_s);
    // The form has been opened anew but still knows of the transfer under way. This click must
    // send nothing, or minh would have 502,000.
    click(u"Đang chuyển…"_s);
    practice.timetable.advance(5);
    dismiss(u"Bạn đã chuyển thành công 1,000 Gold cho tài khoản lan"_s);
    // A success empties the amount that was sent, but this one was typed later and has to stay.
    EXPECT_EQ(fieldOf(amount)->text(), u"2000"_s);
    EXPECT_EQ(account(u"minh"_s).chips, 500'000);
    click(u"Chuyển"_s);
    dismiss(u"Bạn đã chuyển thành công 2,000 Gold cho tài khoản minh"_s);
}

TEST_F(MoneyTransferTest, OutcomeIsOpenWhenTheAnswerIsLost)
{
    // The connection ends instead of the answer, yet the transfer has been made: lan has 501,000
    // at the end. So the client may say neither that it worked nor that it failed.
    practice.breakOff("TRANSFER", 0);
    fill(recipient, u"lan"_s);
    fill(amount, u"1000"_s);
    click(u"Chuyển"_s);
    ASSERT_TRUE(waitFor(u"Đăng nhập lại"_s));
    run(0.3);
    click(u"Đăng nhập lại"_s);
    ASSERT_TRUE(waitFor([] { return server().isOpen(); }));
    logIn();
    dismiss(u"Chưa rõ kết quả chuyển 1,000 Gold cho lan. Giao dịch có thể đã xong, hãy "
            "kiểm tra số dư và hòm thư trước khi thử lại."_s);
    EXPECT_EQ(account(u"lan"_s).chips, 501'000);
}
