#pragma once

#include "engine/controller.h"
#include "lobby/log_in.h"

// The first screen, and the one that games return to.
class LobbyControl : public Controller {
    Q_OBJECT
    QML_ELEMENT

public:
    using Controller::Controller;

protected:
    void created() override;

private:
    LogIn m_logIn{this};
};
