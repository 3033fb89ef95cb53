#pragma once

class PracticeServer;

// What can be played at the tables.
struct Games {
    explicit Games(PracticeServer *server);
};
