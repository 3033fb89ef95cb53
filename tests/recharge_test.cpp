/*
 * Goes through the recharge panel as a player does: prepaid cards, gift codes, text messages and
 * the lists of offers. The helpers tap and type, and the results are read from the practice
 * server's account, its mail and the links that the client wanted to open. A card isn't answered
 * on the spot: the player reads that it is under way, and the outcome comes by mail. Tests that
 * need this order run the timetable by hand and advance it themselves. Handlers set with
 * practice.on() replace the server's own for the rest of a test.
 */
#include "core/global_state.h"
#include "engine/device/links.h"
#include "engine/device/settings.h"
#include "engine/drop_down.h"
#include "engine/input_field.h"
#include "engine/scenes.h"
#include "lobby/payments/card_page.h"
#include "lobby/payments/recharge_panel.h"
#include "tests/client.h"
#include "tests/device.h"

using namespace Qt::StringLiterals;

namespace {

struct RechargeTest : ClientTest {
    static constexpr qint64 Start = 500'000;

    RechargeTest()
    {
        logIn();
        run(1);
    }

    void open(const QString &button = u"Nạp Gold"_s)
    {
        click(button);
        EXPECT_TRUE(waitFor([] { return shell<RechargePanel>()->isOpen(); }));
    }
    // Waits until the panel has gone from the screen, so that it can be opened again straight
    // away.
    void close()
    {
        clickIcon(u"close"_s);
        run(1);
        EXPECT_FALSE(shell<RechargePanel>()->isVisible());
    }
    void openTab(const QString &name)
    {
        run(0.5);
        click(name);
        run(0.5);
    }
    // Finds the field by its placeholder, so the field must be empty when this is called.
    void write(const QString &placeholder, const QString &text)
    {
        click(placeholder);
        type(text);
    }
    void writeCard(const QString &serial, const QString &code)
    {
        // Emptied first, and drawn once, because write() needs to see the placeholders again.
        for (InputField *field : fields())
            field->setText({});
        frame();
        write(u"Số seri"_s, serial);
        write(u"Mã thẻ"_s, code);
    }
    // Takes the first visible drop-down list and needs the card form to be on the screen.
    void chooseFaceValue(const QString &value)
    {
        click(search([](const QQuickItem *item) {
            return item->isVisible() && qobject_cast<const DropDown *>(item);
        }));
        run(0.2);
        picture(u"recharge_face_values"_s);
        click(value);
        run(0.2);
    }
    // Leaves out the fields of tabs that are hidden. Tests rely on the first being the serial
    // number of a card, or the gift code.
    QList<InputField *> fields() const
    {
        QList<InputField *> shown;
        for (auto *field : shell<RechargePanel>()->findChildren<InputField *>()) {
            if (field->isVisible())
                shown << field;
        }
        return shown;
    }
    QString newestMail()
    {
        constexpr int Notices = 4;
        QString text;
        server().ask(OutMessage("PM.LIST").writeByte(Notices).writeShort(1), &window,
                     [&](InMessage &reply) {
                         // Fails when there is no mail; the two numbers and the name before the
                         // text are read just to get past them.
                         EXPECT_GT(reply.readByte(), 0);
                         reply.readLong();
                         reply.readLong();
                         reply.readAscii();
                         text = reply.readString();
                     });
        waitFor([&] { return !text.isEmpty(); });
        return text;
    }
    // The notice is read, and goes.
    void dismiss(const QString &notice)
    {
        // A failure here leaves this helper alone: the test that called it goes on.
        ASSERT_TRUE(waitFor(notice)) << notice.toStdString();
        run(0.3);
        click(u"Đóng"_s);
        run(0.3);
    }

    // Links are noted here instead of being opened; a test can also let them fail by setting works
    // to false.
    SeenLinks &links = Links::use<SeenLinks>();
    // The server's own account, so its chips can be read anew after each step.
    const Account &player = *practice.accounts.find(u"demo"_s);
    const QString underWay = u"Hệ thống đang xử lý. Thông tin sẽ được gửi vào hòm thư của bạn."_s;
};

} // namespace

TEST_F(RechargeTest, CardIsCreditedOnceAndMailSaysSo)
{
    open();
    ASSERT_TRUE(waitFor(u"Nạp thẻ"_s));
    run(0.3);
    picture(u"recharge_card"_s);
    chooseFaceValue(u"50K"_s);
    const QString card = u"Thẻ VTT số seri 123456789 mệnh giá 50,000 VND "_s;
    const QString credited = card + u"được nạp thành công. Bạn nhận được 52,000 Gold."_s;
    // Run in this order on one account: the first card makes 552,000, the same code again and a
    // wrong code add nothing, and the last one makes 604,000.
    const struct { QString code, mail; qint64 chips; } cards[] = {
        {u"8812345678"_s, credited, Start + 52'000},
        {u"8812345678"_s, card + u"không nạp được: thẻ này đã dùng rồi"_s, Start + 52'000},
        {u"1234567890"_s, card + u"không nạp được: mã thẻ không đúng"_s, Start + 52'000},
        {u"8800000000"_s, credited, Start + 104'000}};
    // The outcome of a card now waits for advance(), so the notice and the emptied fields are
    // checked before the mail comes.
    practice.timetable.runByHand();
    for (const auto &[code, mail, chips] : cards) {
        writeCard(u"123456789"_s, code);
        const QPointF submit = centre(label(u"Nạp thẻ"_s));
        click(submit);
        // A second request with the same code would be told that the card is used, and the newest
        // mail would say so.
        click(submit);
        dismiss(underWay);
        for (const InputField *field : fields())
            EXPECT_EQ(field->text(), QString());
        practice.timetable.advance(2);
        EXPECT_EQ(newestMail(), mail);
        EXPECT_EQ(player.chips, chips);
        // The account is credited at once, but the client hears of it by a message, so its own
        // balance has to be waited for.
        EXPECT_TRUE(waitFor([&, chips = chips] { return GlobalState::chipBalance == chips; }));
    }
    practice.refuseNext("RECHARGE_BY_SC_EX", u"Thẻ không nạp được: hệ thống đang bảo trì"_s);
    writeCard(u"123456789"_s, u"8811111111"_s);
    click(u"Nạp thẻ"_s);
    dismiss(u"Thẻ không nạp được: hệ thống đang bảo trì"_s);
    // Time enough for a card that had been accepted: the refused one must not be credited later
    // either.
    practice.timetable.advance(2);
    EXPECT_EQ(player.chips, Start + 104'000);
}

TEST_F(RechargeTest, CardThatCannotBeRightStaysWithThePlayer)
{
    int requests = 0;
    practice.on("RECHARGE_BY_SC_EX", [&](Session &, InMessage &) { ++requests; });
    open();
    ASSERT_TRUE(waitFor(u"Nạp thẻ"_s));
    const QString serialFault = u"Seri có độ dài trong khoảng 9 - 15"_s;
    const QString codeFault = u"Mã thẻ có độ dài trong khoảng 10 - 15"_s;
    // Each row breaks one rule, except that the first breaks two and the serial number is reported
    // first. Spaces don't count: "88 123 4567" has eleven characters but nine digits, one short of
    // ten. The last row is right but for the face value, which hasn't been chosen yet.
    const struct { QString serial, code, fault; } cards[] = {
        {u"12345678"_s, u"1"_s, serialFault},
        {u"1234567890123456"_s, u"8812345678"_s, serialFault},
        {u"123456789"_s, u"881234567"_s, codeFault},
        {u"123456789"_s, u"88 123 4567"_s, codeFault},
        {u"123456789012345"_s, u"8812345678123456"_s, codeFault},
        {u"123456789"_s, u"8812345678"_s, u"Vui lòng chọn mệnh giá thẻ nạp"_s}};
    for (const auto &[serial, code, fault] : cards) {
        writeCard(serial, code);
        click(u"Nạp thẻ"_s);
        dismiss(fault);
    }
    chooseFaceValue(u"50K"_s);
    // Ten characters, so the length is right and the letter "Đ" alone is at fault.
    writeCard(u"123456789"_s, u"88123456Đ8"_s);
    click(u"Nạp thẻ"_s);
    dismiss(u"Seri và mã thẻ chỉ gồm chữ không dấu và số"_s);
    EXPECT_EQ(fields()[0]->text(), u"123456789"_s);
    click(u"VNP"_s);
    EXPECT_EQ(fields()[0]->text(), QString()) << "a card of another network";
    EXPECT_EQ(requests, 0);
}

TEST_F(RechargeTest, KnownCardsCanBeAskedForAgain)
{
    open();
    ASSERT_TRUE(waitFor(u"Nạp thẻ"_s));
    run(0.5);
    close();
    // The panel has been open before, so this refusal meets a form whose prices were already
    // known. He must get a button to load them again.
    practice.refuseNext("GET_SC_RECHARGE_DATA", u"Máy chủ bận"_s);
    open();
    dismiss(u"Máy chủ bận"_s);
    picture(u"recharge_card_failed"_s);
    click(u"Tải lại bảng giá"_s);
    EXPECT_TRUE(waitFor(u"Nạp thẻ"_s));
    run(0.5);
    // Empty fields bring up the fault of the serial number, which shows that the form is working
    // again.
    click(u"Nạp thẻ"_s);
    dismiss(u"Seri có độ dài trong khoảng 9 - 15"_s);
}

TEST_F(RechargeTest, KnownCardsThatComeAgainLeaveWhatHeHasChosenAndTyped)
{
    QStringList card;
    // Keeps the four strings of the request in the order in which they are sent: network, code,
    // serial number, face value.
    practice.on("RECHARGE_BY_SC_EX", [&](Session &, InMessage &request) {
        for (int i = 0; i < 4; ++i)
            card << request.readAscii();
    });
    open();
    ASSERT_TRUE(waitFor(u"Nạp thẻ"_s));
    run(0.5);
    close();
    practice.timetable.runByHand();
    // With the timetable run by hand, the second list can't arrive until the test has chosen and
    // typed everything.
    practice.answerLate("GET_SC_RECHARGE_DATA", 1);
    open();
    ASSERT_TRUE(waitFor(u"VNP"_s));
    run(0.5);
    click(u"VNP"_s);
    chooseFaceValue(u"50K"_s);
    writeCard(u"123 456 789 "_s, u" 88 1234 5678"_s); // as it is printed
    const auto *page = shell<RechargePanel>()->findChild<CardPage *>();
    const auto *request = page->property("request").value<ListRequest *>();
    // Makes sure that the list is still on its way; otherwise the rest would prove nothing.
    ASSERT_TRUE(request->isUnderWay());
    practice.timetable.advance(1);
    ASSERT_TRUE(waitFor([=] { return request->isAnswered(); }));
    click(u"Nạp thẻ"_s);
    dismiss(underWay);
    ASSERT_TRUE(waitFor([&] { return !card.isEmpty(); }));
    // The choice of network and value has survived the new list, and the spaces typed with both
    // numbers are gone.
    EXPECT_EQ(card, QStringList({u"VNP"_s, u"8812345678"_s, u"123456789"_s, u"50000"_s}));
}

TEST_F(RechargeTest, NobodyWaitsForTheAnswerToACard)
{
    int cards = 0;
    // Counts the cards and gives no answer to them.
    practice.on("RECHARGE_BY_SC_EX", [&](Session &, InMessage &) { ++cards; });
    open();
    ASSERT_TRUE(waitFor(u"Nạp thẻ"_s));
    chooseFaceValue(u"50K"_s);
    // The same request that tells the client whether a card has arrived. Sent by the test as well,
    // before and after each card, it must not confuse that reckoning.
    const auto askAlso = [this] { server().askQuietly(OutMessage("GET_CURRENT_PATH"), &window, {}); };
    practice.answerLate("GET_CURRENT_PATH", 20);
    askAlso();
    for (const QString &code : {u"8812345678"_s, u"8812345679"_s}) {
        writeCard(u"123456789"_s, code);
        click(u"Nạp thẻ"_s);
        askAlso();
        run(0.1);
        EXPECT_TRUE(label(underWay));
        dismiss(underWay);
    }
    // Longer than the client waits for an answer: no notice of an uncertain card may come up.
    run(35);
    EXPECT_EQ(cards, 2);
    EXPECT_FALSE(label(u"Đóng"_s));
    EXPECT_EQ(storedValue(u"openPayments"_s).toList(), QVariantList()) << "the server has them";
}

TEST_F(RechargeTest, CardThatMayBeLostIsNamedWithoutItsCode)
{
    // The first round cuts the connection as the card arrives. The second keeps it open, but the
    // request that would confirm the card gets no answer.
    for (const bool isCutOff : {true, false}) { // or the server answers nothing
        practice.on("RECHARGE_BY_SC_EX", [=, this](Session &, InMessage &) {
            if (isCutOff)
                practice.dropEverybody();
            else
                practice.leaveUnanswered("GET_CURRENT_PATH");
        });
        open();
        ASSERT_TRUE(waitFor(u"Nạp thẻ"_s));
        chooseFaceValue(u"50K"_s);
        writeCard(u"123456789"_s, u"8812345678"_s);
        click(u"Nạp thẻ"_s);
        run(0.1);
        EXPECT_TRUE(label(underWay));
        // What is kept on the device until the card is confirmed: the serial number, to name the
        // card later, but not the code that is worth money.
        const QString noted = QDebug::toString(storedValue(u"openPayments"_s));
        EXPECT_TRUE(noted.contains(u"123456789"_s));
        EXPECT_FALSE(noted.contains(u"8812345678"_s));
        if (isCutOff) {
            ASSERT_TRUE(waitFor([] { return !server().isOpen(); }));
            // After the cut the notice has to come from what was stored, in a client started anew
            // and after the log-in.
            Shell::instance()->restart();
            ASSERT_TRUE(waitFor([] { return server().isOpen(); }));
            logIn();
        } else {
            // Past the time that the client waits for an answer.
            run(31);
        }
        dismiss(u"Chưa rõ kết quả nạp thẻ VTT 50,000 VND, seri 123456789. Giao dịch có thể đã xong, hãy kiểm "
                "tra số dư và hòm thư trước khi thử lại."_s);
    }
}

TEST_F(RechargeTest, GiftCodeCountsOnce)
{
    open(u"Giftcode"_s);
    ASSERT_TRUE(waitFor(u"Nhận quà"_s));
    run(0.5);
    picture(u"recharge_gift"_s);
    click(u"Nhận quà"_s);
    dismiss(u"Vui lòng nhập giftcode"_s);
    // Spaces alone are treated like an empty field.
    write(u"Nhập giftcode"_s, u"  "_s);
    click(u"Nhận quà"_s);
    dismiss(u"Vui lòng nhập giftcode"_s);
    // A space before and a no-break space after the code, as copied text may have them; both must
    // be cut off.
    fields()[0]->setText(u" TANTHU\u00A0"_s);
    // Keeps the first request under way during the second tap, which would otherwise be told that
    // the code is used.
    practice.answerLate("RECHARGE_BY_GIFT_CODE", 0.5);
    click(u"Nhận quà"_s);
    click(u"Nhận quà"_s);
    dismiss(u"Mã quà tặng TANTHUđược nạp thành công. Tài khoản của bạn được tặng 50000 Gold"_s);
    // Small letters make the same code. After a refusal the text stays in the field, so that he
    // can correct it.
    for (const QString &code : {u"TANTHU"_s, u"tanthu"_s}) {
        fields()[0]->setText(code);
        click(u"Nhận quà"_s);
        dismiss(u"Giftcode này đã dùng rồi"_s);
        EXPECT_EQ(fields()[0]->text(), code);
    }
    EXPECT_EQ(player.chips, Start + 50'000);

    close();
    open();
    ASSERT_TRUE(waitFor(u"Nạp thẻ"_s)) << "the first tab again";
}

TEST_F(RechargeTest, SmsIsWrittenForTheChosenNetwork)
{
    open();
    openTab(u"SMS"_s);
    ASSERT_TRUE(waitFor(u"52,000 Gold"_s));
    picture(u"recharge_sms"_s);
    click(u"50,000 VND"_s);
    EXPECT_EQ(links.seen, QStringList(u"sms:0?body=KHONG%20GUI%20TIN%20NAY"_s)) << "it reaches nobody";

    // Answers with a list in which each network has its own wording for every pack: with 50,000
    // VND and SAO, 50,000 / 1000 gives "SAO NAP 50".
    practice.on("PAYMENT.SMS_PLUS_EX", [this](Session &session, InMessage &) {
        const Recharges &offers = practice.recharges;
        OutMessage answer = Session::answerTo("PAYMENT.SMS_PLUS_EX").writeString({});
        answer.writeByte(int(offers.networks.size()));
        for (const Recharges::Network &network : offers.networks) {
            answer.writeAscii(network.code).writeString(network.name);
            answer.writeByte(int(offers.packs.size()));
            for (const Recharges::Pack &pack : offers.packs) {
                answer.writeAscii(u"%1 NAP %2"_s.arg(network.code).arg(pack.price / 1000));
                answer.writeAscii(u"9029"_s).writeInt(pack.price).writeInt(pack.gold);
            }
        }
        session.answer(answer);
    });
    openTab(u"SMS PLUS"_s);
    ASSERT_TRUE(waitFor(u"52,000 Gold"_s));
    run(0.3);
    picture(u"recharge_sms_plus"_s);
    click(u"VNP"_s);
    run(0.3);
    EXPECT_TRUE(label(u"52,000"_s));
    click(u"Mạng Sao"_s);
    run(0.3);
    picture(u"recharge_sms_plus_other"_s);
    // Forgets the link of the first tab, so that the comparison below sees this tap alone.
    links.seen.clear();
    click(u"50,000 VND"_s);
    EXPECT_EQ(links.seen, QStringList(u"sms:9029?body=SAO%20NAP%2050"_s));
    // If no message can be written on the device, he is told the text and the number to send it
    // to.
    links.works = false;
    click(u"50,000 VND"_s);
    dismiss(u"Thiết bị này không gửi được tin nhắn. Hãy dùng điện thoại, soạn “SAO NAP 50” gửi 9029."_s);
}

TEST_F(RechargeTest, PanelNeverStaysWaiting)
{
    // Runs parallel to tabs: the list at each index fills the tab with the same index.
    const Command lists[] = {"GET_SC_RECHARGE_DATA", "GET_SMS_RECHARGE_DATA", "PAYMENT.SMS_PLUS_EX",
                             "RECHARGE_BY_IAP_ANDROID_LIST"};
    const QString tabs[] = {u"THẺ CÀO"_s, u"SMS"_s, u"SMS PLUS"_s, u"CỬA HÀNG"_s};
    practice.refuseNext("PAYMENT.LIST_EX", u"Vui lòng thử lại sau"_s);
    open();
    dismiss(u"Vui lòng thử lại sau"_s);
    picture(u"recharge_failed"_s);
    click(u"Không tải được. Chạm để thử lại."_s);
    EXPECT_TRUE(waitFor(tabs[0]));
    run(0.5);
    close();
    practice.answerLate("PAYMENT.LIST_EX", 0.6);
    open();
    EXPECT_TRUE(isWaiting());
    // The delay of 0.6 s ends during the second that close() runs, so the answer meets a closed
    // panel; the next opening must still work.
    close(); // the answer comes now
    for (int i = 0; i < 4; ++i) {
        practice.answerLate(lists[i], 0.8);
        open();
        ASSERT_TRUE(waitFor(tabs[i]));
        // The first tab opens with the panel and needs no tap.
        if (i > 0)
            openTab(tabs[i]);
        else
            run(0.5);
        // The card prices came with an earlier opening and stay visible while they are asked for
        // again; the other three tabs have nothing to show yet.
        EXPECT_EQ(isWaiting(), i > 0) << i << ", but known prices stay as they are";
        close();
        open();
        ASSERT_TRUE(waitFor(tabs[i]));
        practice.refuseNext(lists[i], u"Vui lòng thử lại sau"_s);
        if (i > 0)
            openTab(tabs[i]);
        dismiss(u"Vui lòng thử lại sau"_s);
        EXPECT_FALSE(isWaiting()) << i;
        close();
    }
    // A tab with an unknown key is left out. The gift tab asked for below isn't offered either, so
    // the panel falls back to SMS, which has no packs.
    practice.recharges.tabs = {{u"CRYPTO"_s, u"Khác"_s}, {u"SMS"_s, u"SMS"_s}};
    practice.recharges.packs.clear();
    open(u"Giftcode"_s);
    EXPECT_TRUE(waitFor(u"Chưa có gói nạp nào"_s)) << "the first tab that it knows";
    // Tabs are written in capitals, so "Khác" would appear like this.
    EXPECT_FALSE(label(u"KHÁC"_s));
    EXPECT_FALSE(isWaiting());
    close();
    // Without any tab the panel says so instead of waiting for a list.
    practice.recharges.tabs.clear();
    open();
    EXPECT_TRUE(waitFor(u"Chưa có cách nạp nào"_s));
    EXPECT_FALSE(isWaiting());
    close();
}

TEST_F(RechargeTest, NothingCoversATable)
{
    open();
    ASSERT_TRUE(waitFor(u"Nạp thẻ"_s));
    // The panel belongs to the shell and not to the scene, so a change of scene has to close it.
    Scenes::instance().load(u"TableList"_s);
    run(1);
    EXPECT_FALSE(shell<RechargePanel>()->isVisible());
}

// For the eye: nothing, one row, many rows, and amounts of a thousand million.
TEST_F(RechargeTest, ListsOfAnyLength)
{
    const QList<Recharges::Pack> packs(200, {1'000'000'000, 1'234'567'890});
    // first(count) needs count to be within the 200 packs made above.
    for (const int count : {0, 1, 200}) {
        practice.recharges.packs = packs.first(count);
        practice.shop.packs = QList<Shop::Pack>(count, {u"gold"_s, 1'000'000'000'000, 1'234'567'890'123});
        open();
        ASSERT_TRUE(waitFor(u"THẺ CÀO"_s));
        for (const Recharges::Tab &tab : practice.recharges.tabs.first(4)) {
            // The card tab is open already when the panel appears, so it isn't tapped.
            if (tab.key != u"CARD")
                openTab(tab.label.toUpper());
            // An empty list must end the waiting just as a long one does.
            EXPECT_TRUE(waitFor([&] { return !isWaiting(); }));
            run(0.6);
            picture(u"recharge_%1_%2"_s.arg(tab.key).arg(count));
        }
        close();
    }
}
