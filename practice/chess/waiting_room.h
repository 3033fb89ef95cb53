#pragma once

#include <QObject>

class GameTable;
class PracticeServer;
class Session;

namespace Chess {

// Where players of chess stand before they go to a table: its rooms, and what changes in them.
class WaitingRoom : public QObject {
public:
    explicit WaitingRoom(PracticeServer *server);

    // A table has come, or looks different now.
    void tell(const GameTable &table) const;

private:
    void tellRooms(Session &session) const;
    void findTable(Session &session) const;

    PracticeServer *m_server;
};

} // namespace Chess
