/*
 * Declares the private steps that take a session together with a request, an account or a command;
 * the server is kept as a plain pointer.
 */
#pragma once

#include "net/command.h"
#include "practice/accounts.h"

// The ways into an account.
class LogIns {
public:
    explicit LogIns(PracticeServer *server);

private:
    void logIn(Session &session, InMessage &request);
    void logInByToken(Session &session, InMessage &request);
    void logInGuest(Session &session, InMessage &request);
    void registerAccount(Session &session, InMessage &request);
    void seat(Session &session, Account &account);
    void welcomeBack(Session &session, Command command);

    PracticeServer *m_server;
};
