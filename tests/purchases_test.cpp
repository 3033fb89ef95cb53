/*
 * Buys packs of Gold in the recharge panel and follows each receipt from the store to the practice
 * server and back to the player as a notice. The server is told beforehand to refuse, delay or
 * break off its answer, and the tests then check that a pack is credited exactly once, to the
 * right account. Receipts outlast a refusal, a lost connection and a new log-in, so many tests go
 * on with startAnew() or sendPending() after the first attempt. Refusals must be arranged before
 * the request that they are meant for.
 */
#include "core/global_state.h"
#include "engine/device/store.h"
#include "engine/label.h"
#include "lobby/payments/recharge_panel.h"
#include "net/server_connection.h"
#include "shell/purchases.h"
#include "tests/client.h"

using namespace Qt::StringLiterals;

struct PurchasesTest : ClientTest {
    static constexpr qint64 Start = 500'000;

    PurchasesTest()
    {
        practice.recharges.tabs = {{u"IAP"_s, u"Cửa hàng"_s}};
        logIn();
    }

    void open()
    {
        shell<RechargePanel>()->open();
        EXPECT_TRUE(waitFor(u"52,000 Gold"_s));
        run(0.4);
    }
    // Taps the pack, gives the store's sheet half a second to come up, and pays there.
    void buy(const QString &gold)
    {
        click(gold);
        run(0.5);
        click(u"Mua"_s);
    }
    // The store has his money, but the server refuses the receipt.
    void buyInVain()
    {
        open();
        practice.refuseNext("RECHARGE_BY_IAP_ANDROID", refusal);
        buy(u"52,000 Gold"_s);
        EXPECT_TRUE(waitForNotice(refusal));
    }
    // The notice in the dialog, by what it says first.
    bool waitForNotice(const QString &beginning)
    {
        const bool shown = waitFor([&] {
            return search([&](const QQuickItem *item) {
                const auto *label = qobject_cast<const Label *>(item);
                return label && label->isVisible() && label->text().startsWith(beginning);
            });
        });
        run(0.3);
        return shown;
    }
    // Another player, or the same one, in a game that has just begun.
    void startAnew(const QString &player)
    {
        Shell::instance()->restart();
        run(0.5);
        logIn(player);
        run(0.5);
    }
    // Looks the account up on the server's side, whoever is logged in on the client.
    qint64 chipsOf(const QString &player) { return practice.accounts.find(player)->chips; }
    void close()
    {
        click(u"Đóng"_s);
        run(0.3);
    }

    const QString refusal = u"Hệ thống nạp đang bảo trì"_s;
    // Bound to the account itself, so each check reads the balance of that moment and not the one
    // at the start.
    const qint64 &chips = practice.accounts.find(u"demo"_s)->chips;
    const QString credited = u"Giao dịch thành công. Tài khoản của bạn được cộng 52,000 Gold."_s;
};

TEST_F(PurchasesTest, PackIsBoughtAndCredited)
{
    open();
    picture(u"recharge"_s);
    const QPointF pack = centre(label(u"52,000 Gold"_s));
    // Two quick taps may open just one sheet: after a single cancel no buy button may be left.
    click(pack);
    click(pack);
    run(0.5);
    picture(u"recharge_store"_s);
    click(u"Hủy"_s);
    EXPECT_FALSE(label(u"Mua"_s));

    buy(u"52,000 Gold"_s);
    ASSERT_TRUE(waitForNotice(credited));
    picture(u"recharged"_s);
    EXPECT_EQ(chips, Start + 52'000);
    EXPECT_EQ(GlobalState::chipBalance, chips);
    close();

    // Nothing is waiting any more, which shows that the credited receipt is done with.
    click(u"Khôi phục giao dịch"_s);
    EXPECT_TRUE(waitForNotice(u"Không có giao dịch nào đang chờ"_s));
}

TEST_F(PurchasesTest, PanelFillsTheScreenAndGoes)
{
    const Element *launcher = Shell::instance()->launcher();
    Shell::instance()->showLauncher(true);
    open();
    EXPECT_FALSE(launcher->isVisible());
    clickIcon(u"close"_s);
    run(0.4);
    EXPECT_FALSE(shell<RechargePanel>()->isVisible());
    EXPECT_TRUE(launcher->isVisible());

    // Asked for twice, 0.2 s apart, the panel is still hidden at 0.4 s, but it must come
    // afterwards and take taps.
    shell<RechargePanel>()->showRecharge();
    run(0.2);
    shell<RechargePanel>()->showRecharge();
    run(0.2);
    EXPECT_FALSE(shell<RechargePanel>()->isVisible());
    run(0.8);
    EXPECT_TRUE(waitFor(u"52,000 Gold"_s));
    click(u"52,000 Gold"_s);
    EXPECT_TRUE(label(u"Mua"_s));
}

TEST_F(PurchasesTest, RefusedReceiptIsToldOnceAndSentAgain)
{
    buyInVain();
    picture(u"recharge_refused"_s);
    EXPECT_EQ(chips, Start);
    close();

    // This resending is refused too, but he didn't ask for it and has read the refusal already, so
    // no dialog may appear.
    practice.refuseNext("RECHARGE_BY_IAP_ANDROID", refusal);
    shell<Purchases>()->sendPending(); // as every log-in does
    run(1);
    EXPECT_FALSE(label(u"Đóng"_s));
    practice.refuseNext("RECHARGE_BY_IAP_ANDROID", refusal);
    click(u"Khôi phục giao dịch"_s);
    ASSERT_TRUE(waitForNotice(refusal)) << "he has asked";
    close();

    // The delay lets the second tap fall while the first request is under way. A balance of
    // 552,000 at the end shows that the pack was credited once.
    practice.answerLate("RECHARGE_BY_IAP_ANDROID", 0.5);
    run(0.5); // the tap that closed the notice may have been one of two
    const QPointF restore = centre(label(u"Khôi phục giao dịch"_s));
    click(restore);
    click(restore);
    ASSERT_TRUE(waitForNotice(credited));
    run(1);
    EXPECT_EQ(chips, Start + 52'000);
}

TEST_F(PurchasesTest, RefusalThatALostConnectionHasCoveredIsToldAgain)
{
    buyInVain();
    // The notice of the lost connection takes the place of the refusal before he has closed it, so
    // the refusal can't count as read.
    practice.dropEverybody();
    ASSERT_TRUE(waitFor(u"Đăng nhập lại"_s));
    run(0.3);
    practice.refuseNext("RECHARGE_BY_IAP_ANDROID", refusal);
    click(u"Đăng nhập lại"_s);
    EXPECT_TRUE(waitForNotice(refusal));
}

TEST_F(PurchasesTest, LostAnswerIsMadeUpForAtTheNextLogInOnce)
{
    open();
    practice.breakOff("RECHARGE_BY_IAP_ANDROID", 3);
    buy(u"52,000 Gold"_s);
    ASSERT_TRUE(waitFor(u"Đăng nhập lại"_s));
    run(0.3);
    click(u"Đăng nhập lại"_s);
    ASSERT_TRUE(waitFor([] { return server().isOpen(); }));
    logIn();
    ASSERT_TRUE(waitForNotice(credited));
    picture(u"recharged_after_log_in"_s);
    // One pack more, neither none nor two, although the first request was broken off and the
    // receipt went out again after the log-in.
    EXPECT_EQ(chips, Start + 52'000);
    // Starts at -1 so that a callback that doesn't come isn't taken for an empty store.
    int pending = -1;
    Store::instance().restore({&window, [&](int count) { pending = count; }});
    EXPECT_EQ(pending, 0);
}

TEST_F(PurchasesTest, StoreMayAnswerWhenSomebodyElsePlays)
{
    const QString pack = u"gold.50000"_s;
    open();
    // This sheet stays open under those that follow, through the restart and the change of player.
    click(u"52,000 Gold"_s);
    run(0.5);
    startAnew(u"lan"_s);
    for (const QString &answer : {u"Hủy"_s, u"Mua"_s}) { // his own sheet lies over that of the first one
        shell<Purchases>()->buy(pack);
        run(0.5);
        click(answer);
    }
    ASSERT_TRUE(waitForNotice(credited));
    close();
    // Now the first player's sheet is paid while "lan" plays. His balance must stay at 552,000:
    // the second receipt isn't his.
    click(u"Mua"_s);
    run(1);
    EXPECT_FALSE(label(u"Mua"_s));
    EXPECT_EQ(chipsOf(u"lan"_s), Start + 52'000) << "for what he has bought";

    // With the store set up anew, the receipt must still be there for "demo", and the log-in of
    // "lan" must leave it alone.
    Store::use<Store>();
    startAnew(u"lan"_s);
    EXPECT_EQ(chipsOf(u"lan"_s), Start + 52'000);
    EXPECT_EQ(chips, Start);
    startAnew(u"demo"_s);
    EXPECT_TRUE(waitForNotice(credited));
    EXPECT_EQ(chips, Start + 52'000);
}

TEST_F(PurchasesTest, RefusedReceiptWaitsForItsBuyerOrForWhoAsks)
{
    buyInVain();
    startAnew(u"lan"_s);
    open();
    practice.refuseNext("RECHARGE_BY_IAP_ANDROID", refusal);
    click(u"Khôi phục giao dịch"_s);
    ASSERT_TRUE(waitForNotice(refusal));
    close();
    // No refusal is arranged here, so a receipt sent by mistake would be credited to "lan" at once
    // and show in his balance.
    shell<Purchases>()->sendPending();
    run(1);
    EXPECT_EQ(chipsOf(u"lan"_s), Start) << "he has asked once";
    click(u"Khôi phục giao dịch"_s);
    ASSERT_TRUE(waitForNotice(credited));
    EXPECT_EQ(chipsOf(u"lan"_s), Start + 52'000);
}

TEST_F(PurchasesTest, ReceiptOfAnUnknownBuyerIsForWhoeverPlays)
{
    open();
    practice.refuseNext("RECHARGE_BY_IAP_ANDROID", refusal);
    // Goes past Purchases, so nobody is noted as the buyer, and the next player to log in gets the
    // Gold without asking.
    Store::instance().buy(u"gold.50000"_s);
    run(0.5);
    click(u"Mua"_s);
    ASSERT_TRUE(waitForNotice(refusal));
    startAnew(u"lan"_s);
    ASSERT_TRUE(waitForNotice(credited));
    EXPECT_EQ(chipsOf(u"lan"_s), Start + 52'000);
}

TEST_F(PurchasesTest, ReceiptsGoOutOneAfterTheOtherAndHeReadsOfEach)
{
    // Ends where the transaction number begins, since notices are matched by their beginning.
    const QString refused = refusal + u"\nMã giao dịch "_s;
    open();
    for (const QString &gold : {u"52,000 Gold"_s, u"110,000 Gold"_s, u"225,000 Gold"_s}) {
        practice.refuseNext("RECHARGE_BY_IAP_ANDROID", refusal);
        buy(gold);
        ASSERT_TRUE(waitForNotice(refused));
        close();
    }
    // One refusal for three receipts: the 110,000 stays uncredited, and 52,000 + 225,000 make the
    // 277,000 awaited below.
    practice.refuseNext("RECHARGE_BY_IAP_ANDROID", refusal);
    click(u"Khôi phục giao dịch"_s);
    EXPECT_TRUE(waitFor([&] { return chips == Start + 277'000; }));
    run(0.5);
    const QString success = u"Giao dịch thành công. Tài khoản của bạn được cộng %1 Gold. Mã giao dịch "_s;
    // The notices queue up, and each must be closed before the next can be read.
    for (const QString &notice : {refused, success.arg(u"225,000"_s), success.arg(u"52,000"_s)}) {
        EXPECT_TRUE(waitForNotice(notice)) << notice.toStdString();
        close();
    }
    EXPECT_FALSE(label(u"Đóng"_s));
}

TEST_F(PurchasesTest, NothingMoreIsBoughtUntilThePurchaseIsCredited)
{
    const QString waiting = u"Đang xử lý giao dịch. Xong là Gold được cộng ngay."_s;
    open();
    practice.answerLate("RECHARGE_BY_IAP_ANDROID", 3);
    buy(u"52,000 Gold"_s);
    run(0.5);
    EXPECT_TRUE(label(waiting));
    picture(u"recharge_under_way"_s);
    // While the first purchase is waiting for its answer, a tap on another pack must not open the
    // store.
    click(u"110,000 Gold"_s);
    run(0.3);
    EXPECT_FALSE(label(u"Mua"_s));
    ASSERT_TRUE(waitForNotice(credited));
    close();
    EXPECT_FALSE(label(waiting));
    click(u"110,000 Gold"_s);
    EXPECT_TRUE(label(u"Mua"_s));
}

TEST_F(PurchasesTest, NothingIsPaidThatCannotBeCredited)
{
    open();
    practice.answerLate("RECHARGE_BY_IAP_ANDROID", 60);
    buy(u"52,000 Gold"_s);
    // Longer than the client waits for an answer, but well short of the 60 s after which it would
    // come.
    run(32);
    dismiss(u"Máy chủ chưa trả lời. Số dư sẽ được cập nhật khi có kết quả."_s);
    // The first purchase is still open, so he is offered a new connection instead of the store's
    // sheet.
    click(u"110,000 Gold"_s);
    EXPECT_TRUE(waitForNotice(u"Máy chủ vẫn chưa trả lời."_s));
    picture(u"recharge_blocked"_s);
    EXPECT_TRUE(label(u"Kết nối lại"_s));
    EXPECT_FALSE(label(u"Mua"_s));
}

TEST_F(PurchasesTest, UnreadableReceiptStaysInTheStore)
{
    int requests = 0;
    // Takes the place of the server's own handler, so that any request at all is counted.
    practice.on("RECHARGE_BY_IAP_ANDROID", [&](Session &, InMessage &) { ++requests; });
    // The first isn't complete JSON; the second is, but its payload is null. Neither may reach the
    // server.
    for (const QString &receipt : {u"{"_s, u"{\"TransactionID\":\"1\",\"Payload\":null}"_s}) {
        Q_EMIT Store::instance().purchased({u"gold.50000"_s, receipt});
        EXPECT_TRUE(waitForNotice(u"Giao dịch không thành công"_s));
        close();
        // The same receipt once more, as the store may report it again: the player isn't told a
        // second time.
        Q_EMIT Store::instance().purchased({u"gold.50000"_s, receipt});
        run(0.1);
        EXPECT_FALSE(label(u"Giao dịch không thành công"_s)) << "he knows";
    }
    EXPECT_EQ(requests, 0);
}
