#pragma once

#include "engine/controller.h"
#include "lobby/log_in.h"

// The first screen, and the one that games return to.
class LobbyControl : public Controller {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(LogIn *logIn READ logIn CONSTANT)
    Q_PROPERTY(Element *waysIn MEMBER m_waysIn)

public:
    using Controller::Controller;

    LogIn *logIn() { return &m_logIn; }
    // Whatever way he took.
    void playerLoggedIn(int unreadMessages);

protected:
    void created() override;

private:
    Routine greetServer();

    LogIn m_logIn{this};
    Element *m_waysIn = nullptr;
};
