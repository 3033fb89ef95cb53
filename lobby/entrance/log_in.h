#pragma once

#include "core/lobby_gate.h"
#include "engine/routine.h"
#include "lobby/entrance/country_look_up.h"
#include "net/server_connection.h"
#include "shell/account_panels.h"

#include <QtQml/qqmlregistration.h>

class LobbyControl;

// The ways into an account: by name and password, by the social network, or by the device alone.
class LogIn : public QObject, public LobbyGate {
    Q_OBJECT
    QML_ANONYMOUS
    Q_PROPERTY(bool knowsPlayer READ knowsPlayer CONSTANT)

public:
    explicit LogIn(LobbyControl *lobby);

    // What the log-in will need to know, asked ahead.
    void prepare();

    Q_INVOKABLE void showLogPanel(const QString &kind) override;
    void doLogin(const QString &name, const QString &password, bool remember) override;
    void doReg(const QString &name, const QString &password) override;
    void loginFacebook() override;
    Q_INVOKABLE void playNow() override;
    // After a lost connection: to the form with what he had typed, or in again by the way that he took the last
    // time, in one tap if all that it needs is known.
    void comeBack();
    // The answer to a registration is lost: the account may exist.
    static void tellOpenRegistration();

    void checkShowButton() override;
    void openForgottenPassword() override;

private:
    static bool knowsPlayer() { return AccountPanels::knowsPlayer(); }
    Routine logInToAccount(QString name, QString password, bool remember);
    Routine logInAgain();
    Routine logInBySocialToken(QString token);
    Routine logInAsGuest();
    Routine askForCaptcha();
    Routine registerAccount(QString name, QString password);

    void begin(Routine attempt);
    void setBusy(bool busy);
    Routine connected();
    Routine countryFound();
    void send(const OutMessage &request, const ServerConnection::Handler &onReply,
              const ServerConnection::EndHandler &onFailed = {});
    // At once, or after the new connection.
    static void askAgain(const AccountPanels::Account &account, bool keepsPassword, RequestEnd how);
    void enter(OutMessage &request, const AccountPanels::Account &account = {},
               bool keepsPassword = false);
    void askForgottenPassword();
    Routine askForWantedPage();
    void wantPage(bool want);

    static inline Command s_way{0};
    static inline bool s_mayBeRegistered = false;
    static inline std::function<void()> s_reopenForm; // that a lost connection has closed

    LobbyControl *m_lobby;
    CountryLookUp m_country;
    QString m_forgottenPassword; // the address of the page
    bool m_wantsPage = false;
    QString m_deviceId;
    bool m_isBusy = false;
};
