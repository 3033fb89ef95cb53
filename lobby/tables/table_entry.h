#pragma once

#include "core/known_table.h"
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
    void join(const KnownTable &table);

private:
    enum class Way { QuickPlay, Panel };

    bool admits(int level) const; // or says why not
    KnownTable newTable(int level) const;
    RoutineOf<bool> enterZone(int zone);
    RoutineOf<bool> findTable(int level);
    RoutineOf<bool> enterPlace(KnownTable table);
    RoutineOf<bool> setUpTable(int level);
    RoutineOf<bool> createTable(KnownTable table, Way way);

    TableList *m_list;
};
