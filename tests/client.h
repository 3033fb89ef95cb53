#pragma once

#include "practice/practice_server.h"
#include "tests/stage.h"
#include "tests/wire.h"

// The whole game, started like a player starts it, with a practice server of its own.
class Client : public Stage {
public:
    Client();
    ~Client();

    // Moves the clocks of both sides, where run() moves only that of the game: what the server does by
    // itself goes on, too, if a test runs its timetable by hand.
    void live(double seconds) { live(seconds, [] { return false; }); }
    bool live(double longest, const std::function<bool()> &until);

    // Through the lobby's own way, to the end.
    void logIn(const QString &name = QStringLiteral("demo"));
    // Waits for a notice and closes it.
    void dismiss(const QString &notice);
    // A service that fills the screen, by its button in the lobby and by its own way back.
    void openService(const QString &button);
    void closeService();
    // Something turns until an answer comes.
    bool isWaiting() const;
    // The server's side of this client.
    Session &session() { return *practice.sessions().constFirst(); }

    // So many seconds each way from now on; for who began with a FarLine.
    void moveAway(double seconds) { wire->oneWay = seconds; }
    // By then the game knows how far that is.
    void awaitPings();

    PracticeServer practice{QStringLiteral(BUILD_FOLDER "/practice")};
    std::unique_ptr<Wire> wire;

protected:
    void advance(double seconds) override;
};

struct ClientTest : testing::Test, Client {};

// Stands before the client among the bases of a test that moves away from the server. Any other test
// plays over such a line with FAR_LINE=1.5 in its environment.
struct FarLine {
    FarLine() { isUsed = true; }
    static inline bool isUsed = qEnvironmentVariableIsSet("FAR_LINE");
};
