#pragma once

#include "practice/practice_server.h"
#include "tests/stage.h"

// The whole game, started like a player starts it, with a practice server of its own.
class Client : public Stage {
public:
    Client();
    ~Client();

    // Through the lobby's own way, to the end.
    void logIn(const QString &name = QStringLiteral("demo"));
    // Waits for a notice and closes it.
    void dismiss(const QString &notice);
    // A service that fills the screen, by its button in the lobby and by its own way back.
    void openService(const QString &button);
    void closeService();
    // The server's side of this client.
    Session &session() { return *practice.sessions().constFirst(); }

    PracticeServer practice{QStringLiteral(BUILD_FOLDER "/practice")};

protected:
    void advance(double seconds) override { practice.delays.advance(seconds); }
    // A pop-up that has just opened is read first.
    void getReady() override;
};

struct ClientTest : testing::Test, Client {};
