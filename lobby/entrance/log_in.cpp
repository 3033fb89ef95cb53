/*
 * Brings the player into the game, and each way in follows the same path: begin takes one attempt
 * and marks it busy, a routine waits for what its request needs, and enter adds the common fields
 * and sends it. send ends the busy state before it passes on the answer or the failure. A
 * successful reply fills GlobalState, notes the way taken and tells the lobby. The way, the form
 * to reopen and an unsettled registration are static, because a new lobby has a new object of this
 * class.
 */
#include "lobby/entrance/log_in.h"

#include "core/content.h"
#include "core/global_state.h"
#include "engine/device/device.h"
#include "engine/device/options.h"
#include "engine/device/social.h"
#include "lobby/hall/lobby_control.h"
#include "shell/account_panels.h"
#include "shell/dialogs.h"
#include "shell/web_frames.h"

using namespace Qt::StringLiterals;

static const QString Language = u"vi-VN"_s;

static QString clientVersionTag()
{
    return options().webDomain + u"-1.0.0"_s;
}

// Behind the names and titles that the profile tells again.
static int readUnread(InMessage &reply)
{
    // The values are thrown away, but each read has to stay in its place, since the number comes
    // only after these three texts and three bytes.
    reply.readAscii();
    reply.readString();
    reply.readString();
    for (int i = 0; i < 3; ++i)
        reply.readByte();
    return reply.readInt();
}

LogIn::LogIn(LobbyControl *lobby) : QObject(lobby), m_lobby(lobby)
{
    connect(&Social::instance(), &Social::coversGame, this, [](bool covers) {
        FrameClock::instance().setTimeScale(covers ? 0 : 1);
    });
    // A form that stood open at the loss is kept for comeBack. When there is none, an earlier one
    // stays, such as the one that askAgain has stored.
    connect(&server(), &ServerConnection::lost, this, [] {
        if (const auto reopenForm = shell<AccountPanels>()->reopening())
            s_reopenForm = reopenForm;
    });
}

void LogIn::prepare()
{
    m_country.start();
    askForgottenPassword();
}

void LogIn::askForgottenPassword()
{
    OutMessage question("LOST_PWD.URL");
    question.writeString(GameUtil::brandTag);
    const auto onReply = [this](InMessage &reply) {
        const QString address = reply.readString();
        const bool isWanted = m_wantsPage;
        wantPage(false);
        if (!reply.isOk())
            return;
        m_forgottenPassword = address;
        if (isWanted && !address.isEmpty())
            openForgottenPassword();
    };
    server().ask(question, this, onReply, [this](RequestEnd) { wantPage(false); },
                 m_wantsPage ? ServerConnection::Openly : ServerConnection::Quietly);
}

void LogIn::wantPage(bool want)
{
    // The processing sign changes only when the wish does. Otherwise the end of a quiet question
    // would take away the sign that setBusy shows for a log-in.
    if (std::exchange(m_wantsPage, want) != want)
        shell<Dialogs>()->showProcessing(want);
}

void LogIn::openForgottenPassword()
{
    if (!m_forgottenPassword.isEmpty()) {
        shell<WebFrames>()->openWebview(m_forgottenPassword, true);
        return;
    }
    wantPage(true);
    startRoutine(this, askForWantedPage());
}

Routine LogIn::askForWantedPage()
{
    co_await server().connect();
    askForgottenPassword();
}

void LogIn::showLogPanel(const QString &kind)
{
    prepare();
    if (kind == u"log")
        shell<AccountPanels>()->showLogPanel(true);
    else if (kind == u"reg")
        shell<AccountPanels>()->showRegPanel(true);
}

void LogIn::doLogin(const QString &name, const QString &password, bool remember)
{
    begin(logInToAccount(name, password, remember));
}

// The texts are taken by value because the routine outlives the call that started it, and
// references could dangle after the first wait.
Routine LogIn::logInToAccount(QString name, QString password, bool remember)
{
    GlobalState::loginType = u"log"_s;
    s_mayBeRegistered = false; // he is about to find out
    co_await server().connect();
    OutMessage request("LOGIN_EX");
    request.writeAscii(clientVersionTag()).writeAscii(Language).writeByte(0);
    request.writeAscii(name.toLower()).writeString(password).writeString(GameUtil::brandTag);
    enter(request, {name, password}, remember);
}

void LogIn::loginFacebook()
{
    const QStringList permissions{u"public_profile"_s, u"email"_s};
    Social::instance().logIn(permissions, {this, [this](const Social::Result &result) {
        const auto account = Social::instance().account();
        if (result.isCancelled)
            GameUtil::showMessage(u"Bạn chưa đăng nhập Facebook"_s);
        else if (!result.error.isEmpty())
            GameUtil::showMessage(result.error);
        else if (account)
            begin(logInBySocialToken(account->token));
    }});
}

Routine LogIn::logInBySocialToken(QString token)
{
    GlobalState::loginType = u"fb"_s;
    co_await connected();
    co_await countryFound();
    OutMessage request("LOGIN_NEW");
    request.writeAscii(clientVersionTag()).writeAscii(Language).writeByte(12);
    request.writeString(m_deviceId).writeAsciiInt(token).writeAscii(GameUtil::brandTag);
    enter(request);
}

void LogIn::playNow()
{
    // Set up before the question goes out, so that the push finds someone listening. The answer to
    // the captcha question has ended the busy state by then, which lets begin take the log-in.
    server().listen("LOGIN_CAPTCHA.SUCCESS", this, [this](InMessage &push) {
        const bool isSolved = push.readByte() == 0 && push.isOk();
        // It may come when the player has logged in by another way.
        if (!isSolved || GlobalState::isLoggedIn)
            return;
        shell<WebFrames>()->closeWebViewLostPass();
        shell<WebFrames>()->closeWebViewAuthen();
        begin(logInAsGuest());
    });
    begin(askForCaptcha());
}

void LogIn::comeBack()
{
    // Taking the form out leaves the place empty, so it opens once. It goes before the ways below,
    // because it may hold what the player had typed.
    if (const auto reopenForm = std::exchange(s_reopenForm, {}))
        return reopenForm();
    if (!GlobalState::comesBack)
        return;
    const auto friendly = Social::instance().account();
    if (s_way == Command("LOGIN_NOW"))
        playNow();
    else if (s_way == Command("LOGIN_NEW") && friendly)
        begin(logInBySocialToken(friendly->token));
    else if (!AccountPanels::account().name.isEmpty())
        begin(logInAgain());
    else
        shell<AccountPanels>()->askAgain({}, AccountPanels::keepsPassword());
}

// While there is no server yet, his next tap tries the same, and he needs no form.
Routine LogIn::logInAgain()
{
    co_await server().connect();
    const auto [name, password] = AccountPanels::account();
    // Without a connection no request goes out whose end would clear the busy state, so it has to
    // be cleared here for his next tap to count.
    if (server().isOpen())
        co_await logInToAccount(name, password, AccountPanels::keepsPassword());
    else
        setBusy(false);
}

Routine LogIn::askForCaptcha()
{
    co_await connected();
    prepare();
    OutMessage question("LOGIN_NOW.CAPTCHA");
    question.writeAscii(clientVersionTag()).writeAscii(Language).writeString(m_deviceId);
    send(question, [this](InMessage &reply) {
        // The page's address is read only when a captcha is needed. Once the page is open this
        // attempt is over, and the listener in playNow takes up the rest.
        const bool isNeeded = reply.readInt() != 0;
        const QString page = isNeeded ? reply.readString() : QString();
        if (!reply.isOk())
            return;
        if (isNeeded)
            shell<WebFrames>()->openWebview(page, false);
        else
            begin(logInAsGuest());
    });
}

// Or the player goes in without one.
Routine LogIn::countryFound()
{
    constexpr double LongestLookUp = 5;
    // Measured in unscaled time, as the scale is 0 while the social network covers the game. Begun
    // at 12 seconds, the wait ends at about 17 at the latest.
    const double due = FrameClock::instance().unscaledTime() + LongestLookUp;
    while (m_country.isRunning() && FrameClock::instance().unscaledTime() < due)
        co_await nextFrame();
}

Routine LogIn::logInAsGuest()
{
    GlobalState::loginType.clear(); // of an account that hasn't let him in
    co_await connected();
    co_await countryFound();
    OutMessage request("LOGIN_NOW");
    request.writeAscii(u"client-1.0.0"_s).writeAscii(Language).writeByte(0);
    request.writeString(m_deviceId).writeAscii({}).writeString({}).writeString(GameUtil::brandTag);
    enter(request);
}

void LogIn::doReg(const QString &name, const QString &password)
{
    begin(registerAccount(name, password));
}

Routine LogIn::registerAccount(QString name, QString password)
{
    co_await seconds(0.5);
    co_await connected();
    OutMessage request("REGISTER_ACCOUNT_EX");
    request.writeAscii(GameUtil::brandTag).writeAscii(name.toLower()).writeAscii(password);
    request.writeAscii(u"0"_s).writeString(m_deviceId);
    // Noted before sending: if the connection was already gone, no account can have come of it,
    // however the request ends.
    const bool isSent = server().isOpen();
    const AccountPanels::Account account{name, password};
    send(request, [=, this](InMessage &) {
        shell<AccountPanels>()->endRegistration(account);
        doLogin(name, password, true);
    }, [=](RequestEnd how) {
        // A refusal settles the matter, while a lost or missing answer leaves it open. Then the
        // form returns with the new name and password, at once when unanswered, or through
        // comeBack after a loss.
        s_mayBeRegistered = isSent && (how == RequestEnd::Lost || how == RequestEnd::Unanswered);
        if (!s_mayBeRegistered)
            return;
        shell<AccountPanels>()->endRegistration(account);
        askAgain(account, true, how);
        tellOpenRegistration();
    });
}

// After a lost connection he hears of it when there is a new one.
void LogIn::tellOpenRegistration()
{
    // The order counts: without a connection the flag isn't touched, and greetServer calls this
    // again after it has connected.
    if (server().isOpen() && std::exchange(s_mayBeRegistered, false)) {
        GameUtil::showMessage(u"Chưa rõ kết quả đăng ký.\nHãy thử đăng nhập bằng tên và mật khẩu "
                              "vừa đặt."_s);
    }
}

// One attempt at a time: what is tapped during it changes nothing.
void LogIn::begin(Routine attempt)
{
    if (m_isBusy)
        return;
    // From here an attempt has to reach setBusy(false), through send or by itself, or begin would
    // turn down the next ones.
    setBusy(true);
    startRoutine(this, std::move(attempt));
}

void LogIn::setBusy(bool busy)
{
    m_isBusy = busy;
    shell<Dialogs>()->showProcessing(busy);
}

// The connection is open or lost, and the id of the device is known.
Routine LogIn::connected()
{
    if (m_deviceId.isEmpty())
        Device::instance().id({this, [this](const QString &id) { m_deviceId = id; }});
    co_await server().connect();
    while (m_deviceId.isEmpty())
        co_await nextFrame();
}

void LogIn::send(const OutMessage &request, const ServerConnection::Handler &onReply,
                 const ServerConnection::EndHandler &onFailed)
{
    server().ask(request, this, [=, this](InMessage &reply) {
        // First, since the handler may begin a new attempt: after a registration doLogin would be
        // ignored if this one still counted as busy.
        setBusy(false);
        onReply(reply);
    }, [=, this](RequestEnd how) {
        setBusy(false);
        if (onFailed)
            onFailed(how);
    });
}

void LogIn::askAgain(const AccountPanels::Account &account, bool keepsPassword, RequestEnd how)
{
    // Copies are captured because the form may open only in the next lobby, when this request and
    // its object are gone.
    const auto openForm = [=] { shell<AccountPanels>()->askAgain(account, keepsPassword); };
    if (how == RequestEnd::Lost)
        s_reopenForm = openForm;
    else
        openForm();
}

// How every log-in ends, whatever way it took.
void LogIn::enter(OutMessage &request, const AccountPanels::Account &account, bool keepsPassword)
{
    request.writeString(Shell::instance()->countryCode);
    request.writeString(Shell::instance()->userID()).writeByte(1);
    const Command command = request.command();
    const bool isGuest = command == Command("LOGIN_NOW");
    send(request, [=, this](InMessage &reply) {
        const qint64 playerId = reply.readLong();
        // A guest's reply is read no further than the id. The check follows the reads, so a reply
        // that isn't ok changes no state.
        const int unread = isGuest ? 0 : readUnread(reply);
        if (!reply.isOk())
            return;
        GlobalState::playerId = playerId;
        GlobalState::isLoggedIn = true;
        const bool comesBack = std::exchange(GlobalState::comesBack, false);
        s_way = command;
        if (!isGuest) {
            GlobalState::setUnread(unread);
            AccountPanels::remember(account, keepsPassword);
            m_country.start();
        }
        shell<AccountPanels>()->showLogPanel(false);
        m_lobby->playerLoggedIn();
        // Only a guest newly come in is warned, not one brought back after a loss, and only where
        // the device doesn't keep the id that he is known by.
        if (isGuest && !comesBack && !Device::instance().keepsId()) {
            const QString wayOut = Device::instance().hasClosedRing()
                ? u"Nếu máy đã lưu tài khoản khách của bạn: tắt game, mở lại và nhập mật khẩu chùm khóa "
                  "(keyring) khi được hỏi."_s
                : u"Muốn lần sau còn Gold, hãy đăng xuất, đăng ký rồi chơi lại từ đầu."_s;
            GameUtil::showMessage(u"Bạn đang chơi không có tài khoản: tắt game là mất hết Gold.\n"_s + wayOut);
        }
    }, [=](RequestEnd how) {
        // Only the log-in by name has a form to return to. After a refusal the account goes
        // through withoutSlips; after other failures the entries come back as they were.
        const bool isRefused = how == RequestEnd::Refused;
        if (command == Command("LOGIN_EX"))
            askAgain(isRefused ? AccountPanels::withoutSlips(account) : account, keepsPassword, how);
    });
}

void LogIn::checkShowButton()
{
    m_lobby->welcome()->checkShowButton();
}
