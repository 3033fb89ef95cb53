#pragma once

#include "core/pop_up.h"
#include "engine/input_field.h"
#include "engine/label.h"
#include "engine/toggle.h"
#include "shell/shell.h"

// Where a player says who he is. What he filled in goes to the lobby, which has the way into the
// account.
class AccountPanels : public Controller {
    Q_OBJECT
    QML_ELEMENT
    Q_CLASSINFO("RegisterEnumClassesUnscoped", "false")
    Q_PROPERTY(PopUp *logIn MEMBER m_logIn)
    Q_PROPERTY(PopUp *registration MEMBER m_registration)
    Q_PROPERTY(PopUp *verification MEMBER m_verification)
    Q_PROPERTY(Toggle *remembers MEMBER m_remembers)
    Q_PROPERTY(Element *withoutAccount MEMBER m_withoutAccount)

public:
    static constexpr QLatin1StringView File{"Shell/AccountPanelsView.qml"};
    static constexpr auto InLayer = Shell::Layer::Panels;

    enum class Field { Name, Password, NewName, NewPassword, RepeatedPassword };
    Q_ENUM(Field)
    BOUND_LIST(InputField, Field, fields)
    BOUND_LIST(Label, Field, complaints) // what is wrong with each of them

    using Controller::Controller;

    Q_INVOKABLE void showLogPanel(bool show);
    Q_INVOKABLE void doLogin();
    Q_INVOKABLE void doLoginFB();
    Q_INVOKABLE void playNow();
    struct Account {
        QString name;
        QString password;
    };
    // With which the player is in, or was before, or nothing where he needed none. It is kept as long as the
    // game runs, and the password beyond that only if he wants it.
    static void remember(const Account &account, bool keepsPassword = false);
    static const Account &account() { return s_account; }
    static bool keepsPassword();
    // It has a new password: if it is the remembered one, it stays so.
    static void renewPassword(const Account &account);
    // What needn't be typed again after a refusal, which may pass: a password that has let him in, and a name
    // without the blanks of a pasted one, unless his own has some.
    static Account withoutSlips(Account refused);
    // Somebody with an account has played here, and as a guest he would be a stranger.
    static bool knowsPlayer();
    // He has closed a panel instead: whoever comes next begins with nothing of his.
    Q_INVOKABLE void forgetAccount();
    // Shows the form that is open as it stands now, also in the next shell; none without one.
    std::function<void()> reopening() const;
    // For who hasn't been let in: with what he needn't type again.
    void askAgain(const Account &account, bool keepsPassword);
    // Says for a moment what is wrong with a field.
    static void complain(Label *about, const QString &text);

    Q_INVOKABLE void showRegPanel(bool show);
    Q_INVOKABLE void doReg();
    // He has an account now, as far as is known.
    void endRegistration(const Account &account);

    // By a web page, or by an SMS that the player sends.
    Q_INVOKABLE void showPassLostPanel();
    Q_INVOKABLE void doPassLost();

    void showAuthen(bool show);
    Q_INVOKABLE void doAuthen();

private:
    void showPanel(PopUp *panel, bool show);
    void offerToRemember(bool isWanted);
    void complain(Field about, const QString &text) { complain(complaints[about], text); }

    static inline Account s_account;
    static inline bool s_hasKeyRing = true; // as far as it is known

    PopUp *m_logIn = nullptr;
    PopUp *m_registration = nullptr;
    PopUp *m_verification = nullptr;
    Toggle *m_remembers = nullptr;
    Element *m_withoutAccount = nullptr; // for who may have none
};
