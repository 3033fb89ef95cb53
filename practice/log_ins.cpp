#include "practice/log_ins.h"

#include "practice/practice_server.h"

using namespace Qt::StringLiterals;

LogIns::LogIns(PracticeServer *server) : m_server(server)
{
    const auto add = [=, this](Command command, void (LogIns::*way)(Session &, InMessage &)) {
        server->on(command, [=, this](Session &session, InMessage &m) { (this->*way)(session, m); },
                   PracticeServer::For::Everybody);
    };
    add("LOGIN_EX", &LogIns::logIn);
    add("LOGIN_NEW", &LogIns::logInByToken);
    add("LOGIN_NOW", &LogIns::logInGuest);
    add("REGISTER_ACCOUNT_EX", &LogIns::registerAccount);
}

static void skipClient(InMessage &request)
{
    request.readAscii(); // version
    request.readAscii(); // language
    request.readByte();  // kind of log-in
}

static OutMessage welcome(Command command, const Account &account)
{
    OutMessage answer = Session::answerTo(command);
    answer.writeLong(account.id).writeAscii(account.name).writeString(account.displayName);
    return answer.writeString({});
}

// An account plays in one place at a time.
void LogIns::seat(Session &session, Account &account)
{
    if (Session *elsewhere = m_server->sessionOf(account); elsewhere && elsewhere != &session)
        elsewhere->putOut(u"Tài khoản của bạn vừa đăng nhập ở nơi khác."_s);
    m_server->bots.greet(account);
    session.account = &account;
}

void LogIns::welcomeBack(Session &session, Command command)
{
    session.answer(welcome(command, *session.account)
                       .writeByte(0)
                       .writeByte(0)
                       .writeByte(0)
                       .writeInt(m_server->privateMail.unreadOf(*session.account)));
}

void LogIns::logIn(Session &session, InMessage &request)
{
    skipClient(request);
    const QString name = request.readAscii();
    const QString password = request.readString();
    Account *account = m_server->accounts.find(name);
    if (!request.isOk() || !account || password.isEmpty() || account->password != password) {
        session.refuse("LOGIN_EX", u"Tên tài khoản hoặc mật khẩu không đúng"_s);
        return;
    }
    seat(session, *account);
    welcomeBack(session, "LOGIN_EX");
}

void LogIns::logInByToken(Session &session, InMessage &request)
{
    skipClient(request);
    request.readString(); // device
    QString token;
    for (int left = request.readInt(); left > 0 && request.isOk(); --left)
        token += QChar(request.readByte());
    if (!request.isOk() || token.isEmpty()) {
        session.refuse("LOGIN_NEW", u"Không đăng nhập được bằng tài khoản này"_s);
        return;
    }
    Account &account = m_server->accounts.ofKey(u"social "_s + token, u"banbe"_s);
    seat(session, account);
    welcomeBack(session, "LOGIN_NEW");
}

void LogIns::logInGuest(Session &session, InMessage &request)
{
    skipClient(request);
    const QString device = request.readString();
    if (!request.isOk() || device.isEmpty() || !m_server->pages.mayPlay(device)) {
        session.refuse("LOGIN_NOW", u"Thiết bị này chưa được xác nhận"_s);
        return;
    }
    Account &guest = m_server->accounts.ofKey(u"device "_s + device, u"khach"_s);
    seat(session, guest);
    session.answer(welcome("LOGIN_NOW", guest).writeString({}).writeByte(0));
    m_server->privateMail.tellUnread(guest); // for which this answer has no place
}

void LogIns::registerAccount(Session &session, InMessage &request)
{
    request.readAscii(); // brand
    const QString name = request.readAscii();
    const QString password = request.readAscii();
    if (!request.isOk() || name.size() < 6 || password.size() < 6) {
        session.refuse("REGISTER_ACCOUNT_EX", u"Tên tài khoản hoặc mật khẩu quá ngắn"_s);
    } else if (m_server->accounts.find(name)) {
        session.refuse("REGISTER_ACCOUNT_EX", u"Tên tài khoản đã có người dùng"_s);
    } else {
        m_server->accounts.add(name, password);
        session.answer(Session::answerTo("REGISTER_ACCOUNT_EX"));
    }
}
