#pragma once

#include "chess/room/table_terms.h"

#include <QAbstractListModel>
#include <QSet>
#include <QtQml/qqmlregistration.h>

// The tables of a room. Their stakes and seats are known at once, who sits there a little later.
class RoomTables : public QAbstractListModel {
    Q_OBJECT
    QML_ANONYMOUS

public:
    using QAbstractListModel::QAbstractListModel;

    QList<qint32> bets; // of the game

    void show(const QList<ZoneTable> &tables);
    // What the server tells of one of them. A table without players goes, and comes back with the
    // next list only.
    void change(const ZoneTable &table);

    const ZoneTable *find(int id) const;
    // The next one whose players aren't known: from the first row on the screen down, then those above.
    std::optional<int> nextUnknown(int firstShown = 0) const;
    // Nothing if the server doesn't tell it.
    void learn(int id, const std::optional<ZoneTableData> &data);
    // If the server has told of no change since.
    std::optional<ZoneTableData> knownData(int id) const;

    int rowCount(const QModelIndex &parent = {}) const override;
    QVariant data(const QModelIndex &index, int role) const override;
    QHash<int, QByteArray> roleNames() const override;

private:
    struct Row {
        ZoneTable table;
        std::optional<ZoneTableData> data = {};
        bool isKnown = false;
    };

    qsizetype rowOf(int id) const;
    void changed(qsizetype row);

    QList<Row> m_rows;
    QSet<int> m_ids; // of all tables since the last list
};
