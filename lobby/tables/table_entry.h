#pragma once

#include "net/server_connection.h"

#include <QtQml/qqmlregistration.h>

struct Game;
class TableList;

// The ways from the list to a table. One at a time: until the player is there, or is refused,
// whatever else he taps changes nothing.
class TableEntry : public QObject {
    Q_OBJECT
    QML_ANONYMOUS

public:
    enum class Way { QuickPlay, Panel };

    explicit TableEntry(TableList *list);

    // To some table of a bet with a free seat, or else to a new one. The tens of the button's
    // number are a zone, the units a bet in it.
    Q_INVOKABLE void enterTable(int button);
    void create(int level);
    void join(int zone, int tableId, qint32 bet, const QString &password);

    // He has asked for a seat, and the answer may be on its way.
    bool mayBeSeated() const { return m_mayBeSeated; }

private:
    bool begin();
    void end();
    void send(const OutMessage &request, const ServerConnection::Handler &onReply);

    void enterZone(int zone, const std::function<void()> &then);
    void findTable(int level);
    void getTableData(int tableId, qint32 bet, const QString &password);
    void requestEnterPlace(const QString &path, const QString &password);
    void sendCreateTable(int level, Way way);
    void gotoGameScene();

    TableList *m_list;
    const Game *m_game = nullptr;
    bool m_mayBeSeated = false;
};
