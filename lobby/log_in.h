#pragma once

#include "core/lobby_gate.h"
#include "engine/routine.h"
#include "net/out_message.h"

class LobbyControl;

// The ways into an account.
class LogIn : public QObject, public LobbyGate {
    Q_OBJECT

public:
    explicit LogIn(LobbyControl *lobby);

    void showLogPanel(const QString &kind) override;
    void doLogin(const QString &name, const QString &password, bool remember) override;
    void doReg(const QString &name, const QString &password) override;
    void loginFacebook() override {}
    void checkShowButton() override {}
    QString forgetPassURL() const override { return m_forgetPassURL; }

private:
    Routine loginRoutine(OutMessage request);

    QString m_forgetPassURL;
};
