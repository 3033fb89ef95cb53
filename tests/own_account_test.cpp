/*
 * Drives the profile panel of the logged-in player: its figures, its details, the change of
 * password and the choice of an avatar. Tests alter the demo account directly on the practice
 * server and then check that the panel catches up. enter() logs in and opens the profile,
 * closeTop() closes the panel on top, and fill() writes into the fields that passwordFields()
 * finds. The password test also puts KeyRing in place of the device's credentials, so that it can
 * read what was remembered.
 */
#include "core/avatars.h"
#include "core/global_state.h"
#include "engine/input_field.h"
#include "lobby/payments/recharge_panel.h"
#include "shell/account_panels.h"
#include "tests/client.h"
#include "tests/device.h"

using namespace Qt::StringLiterals;

namespace {

struct OwnAccountTest : ClientTest {
    void enter(const QString &name = u"demo"_s)
    {
        logIn(name);
        run(1);
        openProfile();
    }
    void openProfile()
    {
        click(centre(search([](const QQuickItem *item) {
            return item->inherits("PlayerHeader") && item->isVisible();
        })));
        ASSERT_TRUE(waitFor(u"Thông tin cá nhân"_s));
        run(0.6);
    }
    void closeTop()
    {
        clickIcon(u"close"_s);
        run(0.6);
    }
    void dismiss(const QString &notice)
    {
        ASSERT_TRUE(waitFor(notice)) << notice.toStdString();
        run(0.3);
        click(u"Đóng"_s);
        run(0.3);
    }
    void fill(const QString &current, const QString &replacement, const QString &repeated)
    {
        const QString texts[] = {current, replacement, repeated};
        const QList<InputField *> fields = passwordFields();
        // The three fields are indexed below, so a missing one has to stop the helper first.
        ASSERT_EQ(fields.size(), 3);
        for (int i = 0; i < 3; ++i)
            fields[i]->setText(texts[i]);
    }
    // Finds the fields by their hints, in the order in which fill() hands over its texts. A hint
    // without a visible field gives null, which is removed, so the size tells how many are on the
    // screen.
    QList<InputField *> passwordFields() const
    {
        QList<InputField *> fields;
        for (const QString &hint : {u"Mật khẩu cũ"_s, u"Mật khẩu mới"_s, u"Nhập lại mật khẩu mới"_s}) {
            fields << qobject_cast<InputField *>(search([&](const QQuickItem *item) {
                return item->isVisible() && item->property("placeholder") == hint;
            }));
        }
        fields.removeAll(nullptr);
        return fields;
    }

    // Set after the base class has been built, and with it the practice server; the demo account
    // has to exist by then, since the pointer is dereferenced at once.
    Account &demo = *practice.accounts.find(u"demo"_s);
};

} // namespace

TEST_F(OwnAccountTest, ProfileFollowsTheAccountAndLeadsOn)
{
    auto &pages = WebPages::use<SeenPages>();
    demo.vipPoints = 1234;
    enter();
    ASSERT_TRUE(waitFor(u"1234"_s));
    ASSERT_TRUE(waitFor(u"Xác thực SĐT"_s));
    picture(u"profile_unverified"_s);
    EXPECT_FALSE(label(u"Đổi mật khẩu"_s));

    click(u"Xác thực SĐT"_s);
    ASSERT_TRUE(waitFor([&] { return !pages.shown.isEmpty(); }));
    // The number is entered on the server, as if the web page had verified it; closing the page
    // has to bring it into the profile.
    demo.phone = u"0912345678"_s;
    closeTop();
    ASSERT_TRUE(waitFor(u"0912345678"_s));
    EXPECT_TRUE(waitFor([&] { return !label(u"Xác thực SĐT"_s); }));
    EXPECT_TRUE(label(u"Đổi mật khẩu"_s));

    practice.accounts.credit(demo, 1'000'000'000);
    // The account starts with 500,000, so the billion makes 1,000,500,000.
    EXPECT_TRUE(waitFor(u"1,000,500,000"_s));
    run(4);
    picture(u"profile"_s);

    click(u"Thông tin chi tiết"_s);
    ASSERT_TRUE(waitFor(u"SĐT: 0912345678"_s));
    run(0.5);
    picture(u"profile_details"_s);
    // Changed behind the open details, so that the profile has to catch up when they close.
    demo.vipPoints = 1235;
    closeTop();
    EXPECT_TRUE(waitFor(u"1235"_s));
    EXPECT_TRUE(label(u"Thông tin cá nhân"_s));

    click(u"Nạp Gold"_s);
    ASSERT_TRUE(waitFor([&] { return !label(u"Thông tin cá nhân"_s) && shell<RechargePanel>()->isOpen(); }));
    run(0.6);
    closeTop();
    openProfile();
}

TEST_F(OwnAccountTest, LongNamesFitAndRefusalsLeaveAWayBack)
{
    const QString name(30, u'w');
    practice.accounts.add(name, u"123456"_s).phone = u"84912345678"_s;
    enter(name);
    ASSERT_TRUE(waitFor(name));
    picture(u"profile_long_name"_s);
    // Only the next request is refused. The name that shows after the notice is closed comes from
    // a second one, which the client sends without a click.
    practice.refuseNext("PLAYER_PROFILE", u"Máy chủ bận"_s);
    click(u"Thông tin chi tiết"_s);
    dismiss(u"Máy chủ bận"_s);
    ASSERT_TRUE(waitFor(u"wwwwwwwwwwww..."_s)) << "it is asked again by itself";
    picture(u"profile_details_long_name"_s);
    closeTop();
    closeTop();
    openProfile();
    EXPECT_TRUE(waitFor(name));
}

TEST_F(OwnAccountTest, NewPasswordReplacesTheRememberedOneOfItsAccountOnly)
{
    Credentials::use<KeyRing>();
    demo.phone = u"0912345678"_s;
    enter();
    // Remembered as Demo though he logged in as demo: the names have to match whatever their case,
    // and the entry keeps its spelling.
    AccountPanels::remember({u"Demo"_s, u"123456"_s}, true);
    ASSERT_TRUE(waitFor(u"Đổi mật khẩu"_s));

    int requests = 0;
    practice.on("CHANGE_PASSWORD", [&](Session &session, InMessage &request) {
        ++requests;
        if (request.readString() != demo.password)
            return session.refuse("CHANGE_PASSWORD", u"Mật khẩu cũ không đúng"_s);
        demo.password = request.readString();
        session.answer(Session::answerTo("CHANGE_PASSWORD"));
    });
    click(u"Đổi mật khẩu"_s);
    run(0.3);
    picture(u"password_change"_s);
    // The first five are refused by the client itself. Only the last, with a wrong old password,
    // reaches the handler, which is why one request is counted after the loop.
    const struct {
        QString current, replacement, repeated, notice;
    } refused[] = {
        {{}, u"a"_s, u"b"_s, u"Mật khẩu cũ không được để trống"_s},
        {u"123456"_s, {}, u"b"_s, u"Mật khẩu mới không được để trống"_s},
        {u"123456"_s, u"b"_s, {}, u"Mật khẩu mới không được để trống"_s},
        {u"123456"_s, u"mat khau"_s, u"Mat khau"_s, u"Hai mật khẩu không khớp"_s},
        {u"123456"_s, u"mat khau "_s, u"mat khau"_s, u"Hai mật khẩu không khớp"_s}, // he'd not get in again
        {u"654321"_s, u"mat khau"_s, u"mat khau"_s, u"Mật khẩu cũ không đúng"_s},
    };
    for (const auto &entry : refused) {
        fill(entry.current, entry.replacement, entry.repeated);
        click(u"Xác nhận"_s);
        ASSERT_TRUE(waitFor(entry.notice)) << entry.notice.toStdString();
        if (label(u"Đóng"_s))
            dismiss(entry.notice); // the server has said it
    }
    EXPECT_EQ(requests, 1);
    EXPECT_EQ(KeyRing::secrets[u"password/Demo"_s], u"123456"_s);

    // The space at the end belongs to the password and has to reach both the server and the key
    // ring.
    fill(u"123456"_s, u"mật khẩu "_s, u"mật khẩu "_s);
    const QPointF confirm = centre(label(u"Xác nhận"_s));
    getReady(confirm);
    click(confirm);
    // The second click falls on the same spot and must not send another request: one refused
    // before and one now make two.
    click(confirm);
    dismiss(u"Đổi mật khẩu thành công"_s);
    EXPECT_EQ(requests, 2);
    EXPECT_EQ(demo.password, u"mật khẩu "_s);
    EXPECT_EQ(KeyRing::secrets[u"password/Demo"_s], u"mật khẩu "_s);

    // Now another account is the remembered one, and changing demo's password must leave its entry
    // alone.
    AccountPanels::remember({u"lan"_s, u"bi mat"_s}, true);
    click(u"Thông tin chi tiết"_s);
    run(0.6);
    click(u"Đổi mật khẩu"_s);
    run(0.3);
    // What was typed before must not come back; that there are three fields is checked by fill()
    // next.
    for (const InputField *field : passwordFields())
        EXPECT_EQ(field->text(), QString());
    fill(u"mật khẩu "_s, u"123456"_s, u"123456"_s);
    // With the clock in hand the answer is held back until the panel has been closed; advance(1)
    // then lets it come.
    practice.timetable.runByHand();
    practice.answerLate("CHANGE_PASSWORD", 1);
    click(u"Xác nhận"_s);
    run(0.3);
    closeTop(); // the answer comes all the same
    practice.timetable.advance(1);
    dismiss(u"Đổi mật khẩu thành công"_s);
    EXPECT_EQ(demo.password, u"123456"_s);
    EXPECT_EQ(KeyRing::secrets[u"password/lan"_s], u"bi mat"_s);
    EXPECT_FALSE(KeyRing::secrets.values().contains(u"123456"_s));
}

TEST_F(OwnAccountTest, ChosenAvatarStaysUntilHeLogsOut)
{
    enter();
    const auto showing = [&](const QString &source) {
        return search([&](const QQuickItem *item) {
            return item->isVisible() && item->property("source").toString() == source;
        });
    };
    click(showing(GlobalState::ownAvatarSprite));
    run(0.5);
    picture(u"avatars"_s);
    const QString chosen = GameUtil::avatarSource(29);
    click(showing(chosen));
    run(0.5);
    EXPECT_TRUE(showing(chosen));
    closeTop();
    run(0.5);
    EXPECT_TRUE(showing(chosen)) << "the lobby shows it too";

    openProfile();
    click(u"Thông tin chi tiết"_s);
    run(0.6);
    click(showing(chosen));
    ASSERT_TRUE(waitFor(u"Chọn ảnh đại diện"_s));
    closeTop();
    // With this login type a click on the picture must not open the choice.
    GlobalState::loginType = u"fb"_s;
    click(showing(chosen));
    run(0.5);
    EXPECT_FALSE(label(u"Chọn ảnh đại diện"_s));
    // The reset of the shared state stands for logging out here and has to clear the choice as
    // well.
    GlobalState::resetState();
    EXPECT_EQ(GlobalState::chosenAvatar, QString());
}
