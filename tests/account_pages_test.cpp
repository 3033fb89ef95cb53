/*
 * Tests the web pages round an account against the practice server. SeenPages notes the address
 * the game would open in a browser, and fillIn() posts the form there, so the tests play both the
 * game's part and the browser's.
 */
#include "core/global_state.h"
#include "shell/account_panels.h"
#include "tests/client.h"
#include "tests/device.h"

#include <QNetworkAccessManager>
#include <QNetworkReply>

using namespace Qt::StringLiterals;

namespace {

struct AccountPagesTest : ClientTest {
    SeenPages &pages = WebPages::use<SeenPages>();

    // Fills in the page that the game shows, as its browser would. Answers with the page's text.
    QString fillIn(const QByteArray &entries)
    {
        QNetworkRequest request{QUrl(pages.shown)};
        request.setHeader(QNetworkRequest::ContentTypeHeader, u"application/x-www-form-urlencoded"_s);
        QNetworkReply *reply = web.post(request, entries);
        EXPECT_TRUE(waitFor([=] { return reply->isFinished(); }));
        // The reply is deleted only when the event loop runs again, so it can still be read in the
        // next line.
        reply->deleteLater();
        return QString::fromUtf8(reply->readAll());
    }
    void closePage()
    {
        click(search([](const QQuickItem *item) {
            return item->isVisible() && item->property("icon") == u"close"_s;
        }));
        // Time for the page to go; after it no address may be left.
        run(0.6);
        EXPECT_EQ(pages.shown, QString());
    }

    QNetworkAccessManager web;
};

} // namespace

TEST_F(AccountPagesTest, VerifiedPhoneBringsBackALostPassword)
{
    logIn();
    shell<AccountPanels>()->showAuthen(true);
    run(0.3);
    picture(u"phone_verification"_s);
    click(u"Xác thực"_s);
    ASSERT_TRUE(waitFor([&] { return !pages.shown.isEmpty(); }));
    EXPECT_TRUE(fillIn("phone=09").contains(u"không đúng"_s));
    EXPECT_TRUE(fillIn("phone=0912345678").contains(u"Bạn được thưởng 2,000 Gold"_s));
    // The same number a second time is accepted as known, but brings no more Gold.
    EXPECT_TRUE(fillIn("phone=0912345678").contains(u"Gold đã nhận rồi"_s));
    EXPECT_TRUE(waitFor([] { return GlobalState::chipBalance == 502'000; }));
    closePage();
    EXPECT_TRUE(waitFor([] { return GlobalState::phoneNumber == u"0912345678"_s; }));

    // Back to the login, where the forgotten password is asked for. The guest's captcha page is
    // opened and closed first, so that the password page has to follow another one.
    Shell::instance()->restart();
    ASSERT_TRUE(waitFor(u"Đăng nhập"_s));
    practice.pages.asksCaptcha = true;
    click(u"Khách"_s);
    ASSERT_TRUE(waitFor([&] { return !pages.shown.isEmpty(); }));
    closePage();
    click(u"Đăng nhập"_s);
    run(0.3);
    click(u"Quên mật khẩu"_s);
    // A number other than the one verified above must not change the password.
    EXPECT_TRUE(fillIn("name=demo&phone=0987654321&password=mat+khau").contains(u"không đúng"_s));
    EXPECT_TRUE(fillIn("name=demo&phone=0912345678&password=mat+khau").contains(u"Đã đổi mật khẩu"_s));
    closePage();
    // In a posted form a plus sign stands for a space, so "mat+khau" is stored as "mat khau".
    EXPECT_EQ(practice.accounts.find(u"demo"_s)->password, u"mat khau"_s);
}

TEST_F(AccountPagesTest, SmsForALostPasswordNamesTheAccount)
{
    const SeenLinks &links = Links::use<SeenLinks>();
    click(u"Đăng nhập"_s);
    run(0.3);
    click(u"Lấy mật khẩu qua SMS"_s);
    // Without a name in the field no message is prepared.
    EXPECT_TRUE(links.seen.isEmpty());
    click(u"Tên tài khoản"_s);
    type(u"demo"_s);
    click(u"Lấy mật khẩu qua SMS"_s);
    // The space between the two words must be escaped in the link.
    EXPECT_EQ(links.seen, QStringList(u"sms:8000?body=MK%20demo"_s));
    EXPECT_FALSE(pages.shown.isEmpty());
}
