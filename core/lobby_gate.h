#pragma once

#include "core/global_state.h"

// The lobby owns the way into an account; the shell, which carries the panels for it, asks here.
class LobbyGate {
public:
    LobbyGate() { s_open = this; }
    virtual ~LobbyGate()
    {
        if (s_open == this)
            s_open = nullptr;
    }
    Q_DISABLE_COPY_MOVE(LobbyGate)

    // Null while another scene is open.
    static LobbyGate *instance() { return s_open; }

    // Whether somebody plays. Who has not logged in yet is shown how, and what he tapped is dropped.
    static bool hasPlayer()
    {
        if (!GlobalState::isLoggedIn && s_open)
            s_open->showLogPanel(QStringLiteral("log"));
        return GlobalState::isLoggedIn;
    }

    virtual void showLogPanel(const QString &kind) = 0; // "log" or "reg"
    virtual void doLogin(const QString &name, const QString &password, bool remember) = 0;
    virtual void doReg(const QString &name, const QString &password) = 0;
    virtual void loginFacebook() = 0;
    virtual void playNow() = 0; // without an account
    virtual void checkShowButton() = 0;
    virtual void openForgottenPassword() = 0; // the page by which he gets a new one

private:
    static inline LobbyGate *s_open = nullptr;
};
