#pragma once

#include <optional>

class InMessage;
class PracticeServer;
class Session;

// Five eggs, of which the player breaks one. What it holds is drawn when he strikes it.
class GoldenEggs {
public:
    explicit GoldenEggs(PracticeServer *server);

    // The prize that comes next by its place in the table, for who wants to see it.
    std::optional<int> next;

private:
    void tellLevels(Session &session) const;
    void open(Session &session, InMessage &request);
    int drawPrize(int bet);

    PracticeServer *m_server;
};
