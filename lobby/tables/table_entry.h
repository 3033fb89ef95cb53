#pragma once

#include "engine/routine.h"

#include <QtQml/qqmlregistration.h>

class TableList;

// The ways from the list to a table.
class TableEntry : public QObject {
    Q_OBJECT
    QML_ANONYMOUS

public:
    explicit TableEntry(TableList *list);

    // To some table of a bet with a free seat, or else to a new one. The tens of the button's
    // number are a zone, the units a bet in it.
    Q_INVOKABLE void enterTable(int button);
    void create(int level);
    void join(int zone, int table, qint32 bet, const QString &password);

private:
    enum class Way { QuickPlay, Panel };

    RoutineOf<bool> enterZone(int level);
    RoutineOf<bool> findTable(int level);
    RoutineOf<bool> enterPlace(int zone, int table, qint32 bet, QString password);
    RoutineOf<bool> setUpTable(int level);
    RoutineOf<bool> createTable(int level, Way way);

    TableList *m_list;
};
