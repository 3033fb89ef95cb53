/*
 * Plays a person at the log-in screens against a practice server and checks what he sees, which
 * requests leave the client and what is remembered for the next time. Controls are found by their
 * Vietnamese captions, so a changed caption breaks a test as surely as changed behaviour. The
 * fixture's helpers tap and type and then let the game run for a moment; the practice server is
 * told beforehand which request to refuse, delay, count or leave unanswered. The tests then lose
 * the connection or restart the shell, and compare account name, form fields, stored settings and
 * recorded requests with what should have outlasted it.
 */
#include "core/global_state.h"
#include "core/lobby_gate.h"
#include "engine/device/device.h"
#include "engine/device/options.h"
#include "engine/device/settings.h"
#include "engine/device/social.h"
#include "engine/scenes.h"
#include "lobby/settings/setting_control.h"
#include "net/server_connection.h"
#include "shell/account_panels.h"
#include "tests/client.h"
#include "tests/device.h"

#include <QDir>
#include <QTest>

using namespace Qt::StringLiterals;

namespace {

struct LogInTest : ClientTest {
    // The pause after the tap gives a panel time to come up before the next step looks for its
    // fields.
    void open(const QString &button)
    {
        click(button);
        run(0.3);
    }
    // Finds the field by its placeholder, so it works only while the field is empty; for a field
    // with text in it there is replace().
    void fill(const QString &placeholder, const QString &text)
    {
        click(placeholder);
        type(text);
    }
    static QString textOf(AccountPanels::Field field) { return shell<AccountPanels>()->fields[field]->text(); }
    static QString password() { return textOf(AccountPanels::Field::Password); }
    // Goes to the field itself, since a filled one shows no placeholder, and selects the old text
    // so that typing overwrites it.
    void replace(AccountPanels::Field field, const QString &text)
    {
        click(shell<AccountPanels>()->fields[field]);
        QTest::keyClick(&window, Qt::Key_A, Qt::ControlModifier);
        type(text);
    }
    // The switch carries no text, so it is reached through its caption, whose parent item it is.
    // The result is dereferenced unchecked: the form must be open when this is called.
    const Toggle &remembers() const
    {
        return *qobject_cast<Toggle *>(label(u"Nhớ mật khẩu"_s)->parentItem());
    }
    // The lobby has a button with the same caption, so finding the text isn't enough; it must lie
    // inside the panel.
    bool formOffersPlay() const { return shell<AccountPanels>()->isAncestorOf(label(u"Chơi ngay"_s)); }
    // First means further to the left: the horizontal centres of the two buttons are compared.
    // Without a button for playing at once the answer is false.
    bool isPlayFirst() const
    {
        const QQuickItem *play = label(u"Chơi ngay"_s);
        return play && centre(play).x() < centre(label(u"Đăng nhập"_s)).x();
    }
    // Waits for exactly this name, which the server knows in lower case: "NgocLan" in the form
    // becomes "ngoclan" here. The game runs on for a moment in either case, so that panels can
    // close before the next check.
    bool isLoggedIn(const QString &name)
    {
        const bool is = waitFor([&] { return GlobalState::accountName == name; });
        run(0.3);
        return is;
    }
    // Loses the connection and comes back to the lobby.
    void startAnew(const QString &button = u"Đăng nhập lại"_s)
    {
        // The default caption is for a player who has been logged in; tests in which there is no
        // log-in to return to pass "Thử lại" instead.
        practice.dropEverybody();
        comeBack(button);
    }
    void comeBack(const QString &button)
    {
        // A failed ASSERT leaves this helper but not the test that called it, so later failures in
        // the same test may only be consequences of this one.
        ASSERT_TRUE(waitFor(button));
        run(0.3);
        click(button);
        ASSERT_TRUE(waitFor([] { return server().isOpen(); }));
        run(0.3);
    }
    void logOut()
    {
        // Goes no further than the tap on the button. A guest whose account would be lost is then
        // asked to confirm, and the test has to answer that itself.
        shell<SettingControl>()->openSettingPanel();
        run(0.4);
        open(u"Đăng xuất"_s);
    }
    // What the client sends from now on, field by field; every request is refused.
    std::shared_ptr<QStringList> fieldsOf(Command command, const char *layout)
    {
        // The list is shared with the handler and fills after this has returned. Entries of later
        // requests are appended, so mid(3, 2) reads from the first one. With "aabassssb" a request
        // gives nine entries, name and password at 3 and 4.
        const auto fields = std::make_shared<QStringList>();
        practice.on(command, [=](Session &session, InMessage &request) {
            // Each letter reads one value and moves on in the request: a is ASCII, s a string, i
            // an int, and anything else a byte. The handler keeps the bare pointer, so the layout
            // must outlive it, as a literal does.
            for (const char *field = layout; *field; ++field) {
                *fields << (*field == 'a' ? request.readAscii()
                            : *field == 's' ? request.readString()
                            : QString::number(*field == 'i' ? request.readInt() : request.readByte()));
            }
            // A layout that is too long fails the first condition, one that is too short the
            // second, so that the letters describe the whole request.
            EXPECT_TRUE(request.isOk() && request.atEnd());
            session.refuse(command, u"Thử lại sau"_s);
        }, PracticeServer::For::Everybody);
        return fields;
    }
    // How often the client asks for this from now on; nothing is answered.
    std::shared_ptr<int> countOf(Command command)
    {
        // Some callers drop the counter and want just the silence; the handler holds its own share
        // of it.
        const auto count = std::make_shared<int>();
        practice.on(command, [=](Session &, InMessage &) { ++*count; }, PracticeServer::For::Everybody);
        return count;
    }
};

// A social network that answers within the call, with whatever result the test has put there. A
// test can change the result between two taps.
struct Friends : Social {
    Result result;

    // The second value turns up in LOGIN_NEW as its length 2 and the bytes 97 and 98.
    std::optional<Account> account() const override { return Account{u"7"_s, u"ab"_s}; }
    void logIn(const QStringList &, const Callback<Result> &answer) override { answer(result); }
};

} // namespace

TEST_F(LogInTest, NewPlayerRegistersAndHisPasswordIsRemembered)
{
    // The key ring has to be in place before he registers, or the password would have nowhere to
    // stay.
    Credentials::use<KeyRing>();
    picture(u"lobby_ways_in"_s);
    open(u"Đăng ký"_s);
    fill(u"Tên tài khoản"_s, u"NgocLan"_s);
    fill(u"Mật khẩu"_s, u"bi mat"_s);
    // Differs from the first entry by one accent, so the registration must not go through until
    // the field is corrected.
    fill(u"Nhập lại mật khẩu"_s, u"bi mát"_s);
    click(u"Đăng ký"_s);
    picture(u"registration"_s);
    replace(AccountPanels::Field::RepeatedPassword, u"bi mat"_s);
    click(u"Đăng ký"_s);
    ASSERT_TRUE(isLoggedIn(u"ngoclan"_s));
    EXPECT_FALSE(label(u"Chơi ngay"_s));
    EXPECT_FALSE(label(u"Đăng ký"_s));

    // From here on nothing is typed: the log-in can succeed only with the name and password that
    // were kept.
    Shell::instance()->restart();
    run(0.5);
    open(u"Đăng nhập"_s);
    picture(u"log_in"_s);
    click(u"Đăng nhập"_s);
    ASSERT_TRUE(isLoggedIn(u"ngoclan"_s));
    QFile settings(QDir::home().filePath(u"portal/portal.conf"_s));
    ASSERT_TRUE(settings.open(QIODevice::ReadOnly));
    // The name may stand in the settings, but the password must not appear there in plain text.
    EXPECT_FALSE(settings.readAll().contains("bi mat"));
}

TEST_F(LogInTest, DeviceWithoutAKeyRingAsksForThePasswordAgain)
{
    open(u"Đăng nhập"_s);
    fill(u"Tên tài khoản"_s, u"demo"_s);
    fill(u"Mật khẩu"_s, u"123456"_s);
    click(u"Đăng nhập"_s);
    ASSERT_TRUE(isLoggedIn(u"demo"_s));
    startAnew();
    ASSERT_TRUE(isLoggedIn(u"demo"_s)) << "as long as the game runs, his match is one tap away";
    // Neither "true" nor "false" is stored, so a device that gets a key ring later doesn't find a
    // choice that was never made.
    EXPECT_EQ(stored<QString>(u"rememberPass"_s), QString()) << "he had no choice";
    Shell::instance()->restart();
    Scenes::instance().load(u"TableList"_s); // by the second of two quick taps
    run(0.5);
    open(u"Đăng nhập"_s);
    // Holds only if the switch is both off and disabled.
    EXPECT_FALSE(remembers().isChecked() || remembers().isEnabled());
    click(u"Đăng nhập"_s);
    run(0.5);
    picture(u"log_in_without_password"_s);
    EXPECT_TRUE(label(u"Bạn chưa nhập mật khẩu"_s));
    EXPECT_FALSE(GlobalState::isLoggedIn);
}

TEST_F(LogInTest, WhoGetsNoAnswerNeedntTypeAgain)
{
    // The server's timetable now moves only when a test advances it, so the delayed answer doesn't
    // arrive however long the game runs.
    practice.timetable.runByHand();
    practice.answerLate("LOGIN_EX", 1000);
    open(u"Đăng nhập"_s);
    fill(u"Tên tài khoản"_s, u"demo"_s);
    fill(u"Mật khẩu"_s, u"123456"_s);
    click(u"Đăng nhập"_s);
    // Long enough for the client to give up waiting and say so.
    run(31);
    dismiss(u"Máy chủ không trả lời. Vui lòng thử lại."_s);
    // The delay was for one answer. This tap succeeds with the fields as they were left.
    click(u"Đăng nhập"_s);
    EXPECT_TRUE(isLoggedIn(u"demo"_s));
}

TEST_F(LogInTest, WhoLosesTheConnectionAtHisLogInNeedntTypeAgain)
{
    Credentials::use<KeyRing>();
    // The log-in is received but not answered, so the connection breaks while the client is
    // waiting for it.
    const auto logIns = countOf("LOGIN_EX");
    open(u"Đăng nhập"_s);
    fill(u"Tên tài khoản"_s, u"demo"_s);
    fill(u"Mật khẩu"_s, u"123456"_s);
    // Turns the switch off, as it is on by default where there is a key ring; the last check
    // relies on that.
    click(u"Nhớ mật khẩu"_s);
    click(u"Đăng nhập"_s);
    ASSERT_TRUE(waitFor([=] { return *logIns == 1; }));
    // Takes the place of the counting handler, so the second attempt is recorded and refused, and
    // the form stays to be looked at.
    const auto fields = fieldsOf("LOGIN_EX", "aabassssb");
    startAnew(u"Thử lại"_s);
    click(u"Đăng nhập"_s);
    dismiss(u"Thử lại sau"_s);
    EXPECT_EQ(fields->mid(3, 2), QStringList({u"demo"_s, u"123456"_s}));
    EXPECT_FALSE(remembers().isChecked()) << "as he chose";
}

// He may have left the game to look for the rest.
TEST_F(LogInTest, FormOutlastsALostConnection)
{
    open(u"Đăng nhập"_s);
    fill(u"Tên tài khoản"_s, u"demo"_s);
    startAnew(u"Thử lại"_s);
    fill(u"Mật khẩu"_s, u"123456"_s);
    click(u"Đăng nhập"_s);
    ASSERT_TRUE(isLoggedIn(u"demo"_s));

    // The same again for registration, where two of the three fields are filled when the
    // connection goes. After the restart the first half has no open form left.
    Shell::instance()->restart();
    run(0.5);
    open(u"Đăng ký"_s);
    fill(u"Tên tài khoản"_s, u"NgocLan"_s);
    fill(u"Mật khẩu"_s, u"bi mat"_s);
    startAnew(u"Thử lại"_s);
    fill(u"Nhập lại mật khẩu"_s, u"bi mat"_s);
    click(u"Đăng ký"_s);
    EXPECT_TRUE(isLoggedIn(u"ngoclan"_s));
}

// The server plays his hand meanwhile.
TEST_F(LogInTest, LostConnectionLeadsBackToTheAccountInOneTap)
{
    Credentials::use<KeyRing>();
    // Without "remember" the password still serves as long as the game runs; the choice decides
    // only what is left for the next start.
    for (const bool keeps : {false, true}) {
        LobbyGate::instance()->doLogin(u"demo"_s, u"123456"_s, keeps);
        ASSERT_TRUE(isLoggedIn(u"demo"_s));
        startAnew();
        ASSERT_TRUE(isLoggedIn(u"demo"_s));
        EXPECT_FALSE(label(u"Nhớ mật khẩu"_s));
        EXPECT_EQ(stored<QString>(u"rememberPass"_s), keeps ? u"true"_s : u"false"_s) << "as he chose";
    }
    // The country is part of the request compared below, so it has to be known before that is
    // recorded.
    ASSERT_EQ(Shell::instance()->countryCode, u"VN"_s);
    const auto fields = fieldsOf("LOGIN_EX", "aabassssb");
    startAnew();
    dismiss(u"Thử lại sau"_s);
    // Entries 3 to 6 of the request: name, password, brand and country. They show that the one tap
    // sent what had let him in before.
    EXPECT_EQ(fields->mid(3, 4), QStringList({u"demo"_s, u"123456"_s, u"VANTARO"_s, u"VN"_s}));
    picture(u"log_in_not_let_back"_s);
    EXPECT_TRUE(label(u"Nhớ mật khẩu"_s));
    EXPECT_EQ(textOf(AccountPanels::Field::Name), u"demo"_s);
    EXPECT_EQ(password(), u"123456"_s) << "the server may still hold his old session";
    // Typed, but not submitted with the form's button. After the next break the form must show
    // this text and not the older password.
    replace(AccountPanels::Field::Password, u"654321"_s);
    startAnew();
    EXPECT_EQ(password(), u"654321"_s) << "he has another one by now";
}

TEST_F(LogInTest, WhoLosesTheConnectionAsTheLobbyOpensHearsOfIt)
{
    logIn();
    practice.dropEverybody();
    // Waits until the client itself has noticed the break, so that the lobby is loaded with the
    // connection already gone. Processing events is enough for that and doesn't run the game.
    while (server().isConnected())
        QCoreApplication::processEvents();
    Scenes::instance().load(u"Lobby"_s);
    comeBack(u"Đăng nhập lại"_s);
    EXPECT_TRUE(isLoggedIn(u"demo"_s));
}

TEST_F(LogInTest, WhoLogsOutAsTheConnectionBreaksOffHearsNothingOfIt)
{
    logIn();
    practice.dropEverybody();
    while (server().isConnected())
        QCoreApplication::processEvents();
    // Called directly, because the way through the settings panel would let the game run first and
    // give the notice time to appear.
    shell<SettingControl>()->logOut();
    run(1);
    EXPECT_FALSE(label(u"Mất kết nối"_s));
}

// As in a lift.
TEST_F(LogInTest, WhoFindsNoServerYetStillComesBackInOneTap)
{
    logIn();
    // Keeps the real port and puts in one where no server is expected to listen, so each attempt
    // to connect fails.
    const auto port = std::exchange(options().serverPort, 1);
    practice.dropEverybody();
    // The second round shows that a failed attempt brings the button back, with the same caption.
    for (int attempts = 0; attempts < 2; ++attempts) {
        ASSERT_TRUE(waitFor(u"Đăng nhập lại"_s));
        run(0.3);
        click(u"Đăng nhập lại"_s);
        run(0.5);
    }
    // Has to come before comeBack(), which insists on an open connection.
    options().serverPort = port;
    comeBack(u"Đăng nhập lại"_s);
    EXPECT_TRUE(isLoggedIn(u"demo"_s));
}

TEST_F(LogInTest, WhoGetsNoAnswerStillComesBackInOneTap)
{
    logIn();
    practice.timetable.runByHand();
    practice.answerLate("LOGIN_EX", 1000);
    // The tap for coming back sends the log-in by itself, and this is the one that stays
    // unanswered.
    startAnew();
    run(31);
    dismiss(u"Máy chủ không trả lời. Vui lòng thử lại."_s);
    ASSERT_FALSE(GlobalState::isLoggedIn);
    // The form has come up filled in, so one more tap is enough.
    click(u"Đăng nhập"_s);
    EXPECT_TRUE(isLoggedIn(u"demo"_s));
}

TEST_F(LogInTest, WhoClosesThePanelLeavesNoPasswordBehind)
{
    // The panel is closed once from the log-in form and once from registration; both ways must
    // forget the password.
    for (const bool registers : {false, true}) {
        logIn();
        // Set before the connection is lost, since coming back sends the log-in at once. The
        // refusal then opens the form with the password in it.
        practice.refuseNext("LOGIN_EX", u"Thử lại sau"_s);
        startAnew();
        dismiss(u"Thử lại sau"_s);
        if (registers)
            open(u"Đăng ký"_s);
        clickIcon(u"close"_s);
        run(0.5);
        startAnew(u"Thử lại"_s);
        EXPECT_FALSE(label(u"Facebook"_s)) << "the panel stays closed";
        open(u"Đăng nhập"_s);
        EXPECT_EQ(password(), QString());
        clickIcon(u"close"_s);
        run(0.5);
    }
}

TEST_F(LogInTest, GuestPlaysInOneTapAndComesBackToHisAccount)
{
    Credentials::use<KeyRing>();
    click(u"Chơi ngay"_s);
    ASSERT_TRUE(waitFor([] { return !GlobalState::accountName.isEmpty(); }));
    EXPECT_EQ(Shell::instance()->countryCode, u"VN"_s);
    // A guest isn't stored as the user, so the log-in form won't offer his name.
    EXPECT_EQ(stored<QString>(u"user"_s), QString());
    const QString guest = GlobalState::accountName;
    startAnew();
    EXPECT_TRUE(isLoggedIn(guest)) << "in one tap";
    EXPECT_FALSE(label(u"Đóng"_s));
    EXPECT_EQ(Shell::instance()->countryCode, u"VN"_s);
    // He must have Gold before he logs out, so that there is something he could have been asked
    // about.
    ASSERT_TRUE(waitFor([] { return GlobalState::chipBalance > 0; }));
    logOut();
    run(0.5);
    EXPECT_TRUE(label(u"Chơi ngay"_s)) << "he loses nothing, and isn't asked";
    click(u"Chơi ngay"_s);
    EXPECT_TRUE(isLoggedIn(guest));
}

TEST_F(LogInTest, GuestIsToldThatHisDeviceKeepsNoAccount)
{
    click(u"Chơi ngay"_s);
    // No key ring is set up in this test, so his account can't outlast the game. The whole text is
    // compared, including the line break.
    const QString notice = u"Bạn đang chơi không có tài khoản: tắt game là mất hết Gold.\nMuốn lần sau còn "
                           "Gold, hãy đăng xuất, đăng ký rồi chơi lại từ đầu."_s;
    ASSERT_TRUE(waitFor(notice));
    run(0.5);
    picture(u"guest_without_account"_s);
    dismiss(notice);

    logOut();
    picture(u"guest_logs_out"_s);
    const QString question = u"Bạn đang chơi không có tài khoản: tắt game là mất hết Gold.\nBạn có chắc chắn muốn "
                             "đăng xuất không?"_s;
    // Both answers are tried: "Không" must leave him logged in, and only "Đồng ý" ends the
    // session.
    ASSERT_TRUE(label(question));
    click(u"Không"_s);
    run(0.5);
    EXPECT_TRUE(GlobalState::isLoggedIn);
    logOut();
    click(u"Đồng ý"_s);
    run(0.5);
    EXPECT_FALSE(GlobalState::isLoggedIn);
}

// It may keep the account that he had before.
TEST_F(LogInTest, GuestIsToldThatHisKeyRingStayedClosed)
{
    Credentials::use<KeyRing>().cancellations = 100;
    click(u"Chơi ngay"_s);
    // Unlike on a device without a key ring, he is told to restart and open it, not to register: a
    // new account wouldn't bring back one that is already stored.
    const QString notice = u"Bạn đang chơi không có tài khoản: tắt game là mất hết Gold.\nNếu máy đã lưu tài "
                           "khoản khách của bạn: tắt game, mở lại và nhập mật khẩu chùm khóa (keyring) khi "
                           "được hỏi."_s;
    ASSERT_TRUE(waitFor(notice));
    run(0.5);
    picture(u"guest_with_closed_key_ring"_s);
}

TEST_F(LogInTest, WhoHasNoAccountPlaysFromTheFormToo)
{
    // A game tapped without an account leads to the log-in form. There he must find the way to
    // play at once as well.
    clickIcon(u"tlmn"_s);
    run(0.5);
    picture(u"log_in_visitor"_s);
    startAnew(u"Thử lại"_s);
    ASSERT_TRUE(formOffersPlay()) << "also after a lost connection";
    click(u"Chơi ngay"_s);
    run(0.3);
    EXPECT_FALSE(label(u"Nhớ mật khẩu"_s));
    EXPECT_TRUE(waitFor([] { return GlobalState::isLoggedIn; }));
}

// Whether the lobby and the form suggest playing as a guest depends on what is known of him. A
// refused attempt, an earlier log-in and an account at the social network are tried in turn, with
// restarts between them so that only stored knowledge counts.
TEST_F(LogInTest, WhoHasAnAccountIsLedBackToIt)
{
    const auto closeForm = [this] {
        clickIcon(u"close"_s);
        run(0.5);
    };
    open(u"Đăng nhập"_s);
    fill(u"Tên tài khoản"_s, u"demo"_s);
    fill(u"Mật khẩu"_s, u"654321"_s);
    click(u"Đăng nhập"_s);
    ASSERT_TRUE(waitFor(u"Đóng"_s));
    run(0.3);
    click(u"Đóng"_s);
    run(0.5);
    EXPECT_FALSE(formOffersPlay()) << "after a refusal";
    closeForm();
    // A refusal changes the form but not the lobby: somebody who has never got in is still offered
    // the guest's way first.
    EXPECT_TRUE(isPlayFirst());

    logIn(); // without his password
    Shell::instance()->restart();
    run(1);
    picture(u"lobby_known_player"_s);
    EXPECT_FALSE(isPlayFirst());
    EXPECT_TRUE(label(u"Khách"_s)) << "with another purse";
    open(u"Đăng nhập"_s);
    EXPECT_FALSE(formOffersPlay());
    closeForm();

    Social::use<Friends>();
    LobbyGate::instance()->loginFacebook();
    ASSERT_TRUE(waitFor([] { return GlobalState::isLoggedIn; }));
    Shell::instance()->restart();
    run(1);
    EXPECT_FALSE(isPlayFirst()) << "he has no name, but friends";
    LobbyGate::instance()->loginFacebook();
    ASSERT_TRUE(waitFor([] { return !GlobalState::accountName.isEmpty(); }));
    Social::use<Social>(); // which has forgotten him
    startAnew();
    // With no social account to go back to, one tap can't log him in, so he gets the form.
    EXPECT_TRUE(label(u"Nhớ mật khẩu"_s));
    EXPECT_FALSE(formOffersPlay()) << "after a lost connection";
}

TEST_F(LogInTest, PageForALostPasswordWaitsForItsAddress)
{
    const SeenPages &pages = WebPages::use<SeenPages>();
    // The first lobby gets time for its own requests, so that the delayed answer is the one for
    // the lobby after the restart.
    ASSERT_TRUE(waitFor([] { return server().isOpen(); }));
    run(0.5);
    practice.timetable.runByHand();
    practice.answerLate("LOST_PWD.URL", 1);
    Shell::instance()->restart(); // nothing is known in the next lobby
    run(0.5);
    open(u"Đăng nhập"_s);
    click(u"Quên mật khẩu"_s);
    run(0.5);
    // He has tapped before the address is known. No page may open yet, but the tap must not be
    // lost: the page comes once the timetable moves on.
    EXPECT_EQ(pages.shown, QString());
    practice.timetable.advance(1);
    EXPECT_TRUE(waitFor([&] { return pages.shown.startsWith(u"http"_s); }));
}

TEST_F(LogInTest, GuestPassesACaptcha)
{
    qputenv("QTWEBENGINE_DISABLE_SANDBOX", "1"); // so that the page shows also for root
    practice.pages.asksCaptcha = true;
    click(u"Chơi ngay"_s);
    const QPoint button(700, 565);
    // The captcha is a web page, in which label() finds nothing. So the test looks at one pixel of
    // its button until that is gold: much red and little blue.
    const auto isDrawn = [&] {
        const QColor colour = window.grabWindow().pixelColor(button);
        return colour.red() > 200 && colour.blue() < 100; // gold
    };
    ASSERT_TRUE(waitFor(isDrawn));
    picture(u"captcha"_s);
    click(button);
    ASSERT_TRUE(waitFor([] { return GlobalState::isLoggedIn; }));
    run(0.6);
    EXPECT_FALSE(label(u"Xác nhận"_s));
}

TEST_F(LogInTest, RefusalsLeaveAUsableScreen)
{
    practice.refuseNext("LOGIN_NOW.CAPTCHA", u"Máy chủ bận"_s);
    click(u"Chơi ngay"_s);
    dismiss(u"Máy chủ bận"_s);
    open(u"Đăng ký"_s);
    fill(u"Tên tài khoản"_s, u"NgocLan"_s);
    fill(u"Mật khẩu"_s, u"bi mat"_s);
    fill(u"Nhập lại mật khẩu"_s, u"bi mat"_s);
    practice.refuseNext("REGISTER_ACCOUNT_EX", u"Tên này đã có người dùng"_s);
    click(u"Đăng ký"_s);
    dismiss(u"Tên này đã có người dùng"_s);
    // This time the registration itself goes through and the log-in that follows it is refused.
    // The same button must still be usable after either failure.
    practice.refuseNext("LOGIN_EX", u"Tài khoản chưa mở"_s);
    click(u"Đăng ký"_s);
    dismiss(u"Tài khoản chưa mở"_s);
    clickIcon(u"close"_s);
    run(0.3);
    click(u"Chơi ngay"_s);
    EXPECT_TRUE(waitFor([] { return GlobalState::isLoggedIn; }));
    EXPECT_EQ(GlobalState::loginType, QString()) << "he has no password to change";
}

TEST_F(LogInTest, WrongPasswordIsTypedAgainWithoutTheRest)
{
    Credentials::use<KeyRing>();
    open(u"Đăng nhập"_s);
    fill(u"Tên tài khoản"_s, u"Demo"_s);
    fill(u"Mật khẩu"_s, u"654321"_s);
    // Switches remembering off before the refused attempt. The last check shows that the refusal
    // didn't reset it.
    click(u"Nhớ mật khẩu"_s);
    click(u"Đăng nhập"_s);
    ASSERT_TRUE(waitFor(u"Đóng"_s));
    run(0.5);
    picture(u"log_in_refused"_s);
    click(u"Đóng"_s);
    run(0.5);
    EXPECT_TRUE(label(u"Mật khẩu"_s)) << "it is empty";
    fill(u"Mật khẩu"_s, u"123456"_s);
    click(u"Đăng nhập"_s);
    ASSERT_TRUE(isLoggedIn(u"demo"_s));
    EXPECT_EQ(stored<QString>(u"rememberPass"_s), u"false"_s) << "as he chose at first";
}

TEST_F(LogInTest, RefusalKeepsWhatHasLetHimIn)
{
    // The name ends in a space. It is an account of its own, so trimming the name would lock its
    // owner out.
    practice.accounts.add(u"binh "_s, u"123456"_s);
    LobbyGate::instance()->doLogin(u"Binh "_s, u"123456"_s, false);
    ASSERT_TRUE(isLoggedIn(u"binh "_s));
    practice.refuseNext("LOGIN_EX", u"Thử lại sau"_s);
    startAnew();
    dismiss(u"Thử lại sau"_s);
    // What the form keeps after a refusal. The name that once let him in stays as it is, space
    // included, while any other is trimmed: " NgocLan " becomes "NgocLan". The password stays only
    // if both match that earlier log-in.
    const struct {
        QString name, password, keptName, keptPassword;
    } attempts[] = {
        {u"binh "_s, u"123456"_s, u"binh "_s, u"123456"_s},
        {u"binh "_s, u"654321"_s, u"binh "_s, {}},
        {u" NgocLan "_s, u"123456"_s, u"NgocLan"_s, {}},
    };
    const auto attemptAll = [&](bool isStranger) {
        for (const auto &attempt : attempts) {
            replace(AccountPanels::Field::Name, attempt.name);
            replace(AccountPanels::Field::Password, attempt.password);
            practice.refuseNext("LOGIN_EX", u"Thử lại sau"_s);
            click(u"Đăng nhập"_s);
            dismiss(u"Thử lại sau"_s);
            EXPECT_EQ(textOf(AccountPanels::Field::Name), attempt.keptName);
            EXPECT_EQ(password(), isStranger ? QString() : attempt.keptPassword);
        }
    };
    attemptAll(false);
    clickIcon(u"close"_s);
    run(0.5);
    open(u"Đăng nhập"_s);
    // Closing the panel has dropped the password, so even the right pair comes back without it.
    // The name with its space is still recognised.
    attemptAll(true); // but his name is remembered
}

TEST_F(LogInTest, RefusalKeepsTheRememberedPassword)
{
    Credentials::use<KeyRing>();
    KeyRing::secrets[u"password/demo"_s] = u"123456"_s; // of an earlier run
    // Both entries are needed: the stored user tells under which key his password is looked up.
    store(u"user"_s, u"demo"_s);
    open(u"Đăng nhập"_s);
    practice.refuseNext("LOGIN_EX", u"Thử lại sau"_s);
    click(u"Đăng nhập"_s);
    dismiss(u"Thử lại sau"_s);
    // A refusal must not wipe the password, or this second tap would fail for want of one.
    click(u"Đăng nhập"_s);
    EXPECT_TRUE(isLoggedIn(u"demo"_s));
}

TEST_F(LogInTest, KeyRingThatOpensLateChangesNobodysAccount)
{
    // Holds back the answer for one password until the test releases it, and passes other keys on.
    struct SlowRing : KeyRing {
        std::function<void()> tellPassword;

        void read(const QString &key, const Callback<std::optional<QString>> &answer) override
        {
            if (key == u"password/demo")
                tellPassword = [=] { answer(u"123456"_s); };
            else
                KeyRing::read(key, answer);
        }
    };
    // Makes demo the known player, so that opening the form after the restart asks for his
    // password.
    logIn();
    Shell::instance()->restart();
    run(0.5);
    const auto &ring = Credentials::use<SlowRing>();
    open(u"Đăng nhập"_s);
    open(u"Đăng ký"_s);
    LobbyGate::instance()->doReg(u"ngoclan"_s, u"bi mat"_s);
    ASSERT_TRUE(isLoggedIn(u"ngoclan"_s));
    // The old player's password arrives when somebody else is logged in. If the read had never
    // been asked for, the empty function would throw here.
    ring.tellPassword();
    startAnew();
    EXPECT_TRUE(isLoggedIn(u"ngoclan"_s));
}

TEST_F(LogInTest, RegistrationWithoutAnAnswerMayHaveSucceeded)
{
    // The server creates the account but keeps silent about it, as the later look into its
    // accounts shows.
    practice.leaveUnanswered("REGISTER_ACCOUNT_EX");
    const QString notice = u"Chưa rõ kết quả đăng ký.\nHãy thử đăng nhập bằng tên và mật khẩu vừa đặt."_s;
    for (const bool isLost : {false, true}) {
        // The second name ends in a space, so the log-in afterwards works only if the name is kept
        // exactly as typed.
        const QString name = isLost ? u"ngocmai "_s : u"ngoclan"_s;
        open(u"Đăng ký"_s);
        fill(u"Tên tài khoản"_s, name);
        fill(u"Mật khẩu"_s, u"bi mat"_s);
        fill(u"Nhập lại mật khẩu"_s, u"bi mat"_s);
        click(u"Đăng ký"_s);
        type(u"x"_s); // behind the waiting sign
        EXPECT_EQ(textOf(AccountPanels::Field::RepeatedPassword), u"bi mat"_s);
        ASSERT_TRUE(waitFor([&] { return practice.accounts.find(name); }));
        // The client can lose the answer in two ways, by a break or by waiting in vain, and both
        // must lead to the same notice.
        if (isLost) {
            startAnew(u"Thử lại"_s);
        } else {
            run(31);
        }
        ASSERT_TRUE(waitFor(notice)) << isLost;
        run(0.3);
        picture(u"registration_open"_s);
        click(u"Đóng"_s);
        run(0.3);
        startAnew(u"Thử lại"_s);
        run(0.5);
        EXPECT_FALSE(label(notice)) << "it is told once";
        // One refusal in between shows that name and password stay in the form until he is really
        // in.
        practice.refuseNext("LOGIN_EX", u"Thử lại sau"_s);
        click(u"Đăng nhập"_s);
        dismiss(u"Thử lại sau"_s);
        click(u"Đăng nhập"_s);
        ASSERT_TRUE(isLoggedIn(name)) << "by what he has typed";
        Shell::instance()->restart();
        run(0.5);
    }
}

TEST_F(LogInTest, RegistrationThatNeverWentOutIsSentFromItsForm)
{
    open(u"Đăng ký"_s);
    fill(u"Tên tài khoản"_s, u"NgocLan"_s);
    fill(u"Mật khẩu"_s, u"bi mat"_s);
    fill(u"Nhập lại mật khẩu"_s, u"bi mat"_s);
    click(u"Đăng ký"_s);
    // The connection goes right after the tap, before the request has left, unlike in the test
    // above. So he must not be told that the result is unclear.
    practice.dropEverybody();
    ASSERT_TRUE(QTest::qWaitFor([] { return !server().isOpen(); })); // the clock of the game stands still
    comeBack(u"Thử lại"_s);
    EXPECT_FALSE(label(u"Đóng"_s)) << "nothing is open";
    ASSERT_FALSE(practice.accounts.find(u"ngoclan"_s));
    click(u"Đăng ký"_s);
    EXPECT_TRUE(isLoggedIn(u"ngoclan"_s));
}

TEST_F(LogInTest, DoubleTapsSendOneRequest)
{
    const auto logIns = countOf("LOGIN_EX");
    open(u"Đăng nhập"_s);
    fill(u"Tên tài khoản"_s, u"demo"_s);
    fill(u"Mật khẩu"_s, u"123456"_s);
    // Taken before the first tap, since the caption may be gone by the second. As the log-in isn't
    // answered, the first request is still open when the second tap comes.
    const QPointF button = centre(label(u"Đăng nhập"_s));
    click(button);
    click(button);
    run(0.5);
    EXPECT_EQ(*logIns, 1);
}

TEST_F(LogInTest, ConnectionLostInTheMiddleLeadsBack)
{
    const auto logIns = countOf("LOGIN_NOW");
    click(u"Chơi ngay"_s);
    ASSERT_TRUE(waitFor([=] { return *logIns == 1; }));
    startAnew(u"Thử lại"_s);
    EXPECT_FALSE(GlobalState::isLoggedIn);
    logIn();
    // The guest's log-in isn't repeated behind his back once the connection is there again.
    EXPECT_EQ(*logIns, 1);
}

TEST_F(LogInTest, AnswerThatNeverComesHoldsNobodyUp)
{
    // The country is a detail that the log-in can do without; the captcha question further down is
    // not, so there he is told that no answer came.
    countOf("IP_LOOKUP.URL");
    click(u"Chơi ngay"_s);
    EXPECT_TRUE(waitFor([] { return GlobalState::isLoggedIn; })) << "without a country";
    Shell::instance()->restart();
    run(0.5);
    countOf("LOGIN_NOW.CAPTCHA");
    click(u"Chơi ngay"_s);
    run(31);
    dismiss(u"Máy chủ không trả lời. Vui lòng thử lại."_s);
    logIn();
}

TEST_F(LogInTest, FriendsOfTheSocialNetworkComeInByItsToken)
{
    auto &friends = Social::use<Friends>();
    // There is a remembered player to begin with, so the empty user name below proves that the
    // social log-in has replaced him.
    AccountPanels::remember({u"demo"_s, u"123456"_s}, true);
    friends.result.isCancelled = true;
    open(u"Đăng nhập"_s);
    click(u"Facebook"_s);
    dismiss(u"Bạn chưa đăng nhập Facebook"_s);
    friends.result.isCancelled = false;
    click(u"Facebook"_s);
    ASSERT_TRUE(waitFor([] { return !GlobalState::accountName.isEmpty(); }));
    run(0.3);
    EXPECT_FALSE(label(u"Facebook"_s));
    EXPECT_EQ(stored<QString>(u"user"_s), QString());
    const QString name = GlobalState::accountName;
    startAnew();
    EXPECT_TRUE(isLoggedIn(name)) << "in one tap";
}

// Compares whole requests, field by field and in order, for each way in. Names go out in lower
// case, while passwords keep their capitals and accents.
TEST_F(LogInTest, EveryWayInTellsTheServerWhatItExpects)
{
    Social::use<Friends>();
    QString device;
    // The identifier comes through a callback and several requests contain it, so it must be there
    // before the expected fields are put together.
    Device::instance().id({&window, [&](const QString &id) { device = id; }});
    ASSERT_TRUE(waitFor([&] { return !device.isEmpty(); }));
    ASSERT_TRUE(waitFor([] { return !Shell::instance()->countryCode.isEmpty(); }));
    const QString version = u"vantaro.example-1.0.0"_s, language = u"vi-VN"_s, brand = u"VANTARO"_s;
    LobbyGate *lobby = LobbyGate::instance();
    const struct {
        Command command;
        const char *layout;
        std::function<void()> tap;
        QStringList fields;
    } ways[] = {
        {"LOGIN_EX", "aabassssb", [=] { lobby->doLogin(u"NgocLan"_s, u"Bí mật"_s, true); },
         {version, language, u"0"_s, u"ngoclan"_s, u"Bí mật"_s, brand, u"VN"_s, u"null"_s, u"1"_s}},
        {"LOGIN_NEW", "aabsibbassb", [=] { lobby->loginFacebook(); },
         {version, language, u"12"_s, device, u"2"_s, u"97"_s, u"98"_s, brand, u"VN"_s, u"null"_s, u"1"_s}},
        {"LOGIN_NOW.CAPTCHA", "aas", [=, this] { click(u"Chơi ngay"_s); }, {version, language, device}},
        {"REGISTER_ACCOUNT_EX", "aaaas", [=] { lobby->doReg(u"NgocLan"_s, u"Bi mat"_s); },
         {brand, u"ngoclan"_s, u"Bi mat"_s, u"0"_s, device}},
    };
    for (const auto &way : ways) {
        const auto fields = fieldsOf(way.command, way.layout);
        way.tap();
        dismiss(u"Thử lại sau"_s);
        EXPECT_EQ(*fields, way.fields);
        shell<AccountPanels>()->showLogPanel(false); // a refused one asks again
        run(0.3);
    }
    const auto fields = fieldsOf("LOGIN_NOW", "aabsassssb");
    // With 0 as the answer the client asks for no captcha and goes on to LOGIN_NOW, which the loop
    // above couldn't reach because it refused the question.
    practice.on("LOGIN_NOW.CAPTCHA", [](Session &session, InMessage &) {
        session.answer(Session::answerTo("LOGIN_NOW.CAPTCHA").writeInt(0));
    }, PracticeServer::For::Everybody);
    click(u"Chơi ngay"_s);
    EXPECT_TRUE(waitFor(u"Thử lại sau"_s));
    EXPECT_EQ(*fields, QStringList({u"client-1.0.0"_s, language, u"0"_s, device, {}, {}, brand, u"VN"_s,
                                    u"null"_s, u"1"_s}));
}
