#include "chess/room/room_tables.h"

#include "core/formats.h"

using namespace Qt::StringLiterals;

void RoomTables::show(const QList<ZoneTable> &tables)
{
    beginResetModel();
    m_rows.clear();
    m_ids.clear();
    for (const ZoneTable &table : tables) {
        m_rows << Row{table};
        m_ids << table.id;
    }
    endResetModel();
}

void RoomTables::change(const ZoneTable &table)
{
    const qsizetype row = rowOf(table.id);
    if (row < 0) {
        if (m_ids.contains(table.id) || table.seatsTaken == 0)
            return;
        m_ids << table.id;
        beginInsertRows({}, int(m_rows.size()), int(m_rows.size()));
        m_rows << Row{table};
        endInsertRows();
    } else if (table.seatsTaken == 0) {
        beginRemoveRows({}, int(row), int(row));
        m_rows.removeAt(row);
        endRemoveRows();
    } else {
        m_rows[row].table = table;
        m_rows[row].isKnown = false;
        changed(row);
    }
}

const ZoneTable *RoomTables::find(int id) const
{
    const qsizetype row = rowOf(id);
    return row < 0 ? nullptr : &m_rows[row].table;
}

std::optional<int> RoomTables::nextUnknown(int firstShown) const
{
    for (qsizetype i = 0; i < m_rows.size(); ++i) {
        const Row &row = m_rows[(firstShown + i) % m_rows.size()];
        if (!row.isKnown)
            return row.table.id;
    }
    return {};
}

std::optional<ZoneTableData> RoomTables::knownData(int id) const
{
    const qsizetype row = rowOf(id);
    return row >= 0 && m_rows[row].isKnown ? m_rows[row].data : std::nullopt;
}

void RoomTables::learn(int id, const std::optional<ZoneTableData> &data)
{
    const qsizetype row = rowOf(id);
    if (row < 0)
        return;
    m_rows[row].data = data;
    m_rows[row].isKnown = true;
    changed(row);
}

qsizetype RoomTables::rowOf(int id) const
{
    const auto row = std::find_if(m_rows.begin(), m_rows.end(),
                                  [=](const Row &row) { return row.table.id == id; });
    return row == m_rows.end() ? -1 : row - m_rows.begin();
}

void RoomTables::changed(qsizetype row)
{
    Q_EMIT dataChanged(index(int(row)), index(int(row)));
}

int RoomTables::rowCount(const QModelIndex &parent) const
{
    return parent.isValid() ? 0 : int(m_rows.size());
}

QVariant RoomTables::data(const QModelIndex &index, int) const
{
    const Row &row = m_rows[index.row()];
    QVariantMap shown = row.data ? describe(*row.data) : QVariantMap();
    shown[u"id"_s] = row.table.id;
    shown[u"name"_s] = row.table.name;
    shown[u"bet"_s] = GameUtil::formatMoney(bets.value(row.table.betLevel));
    shown[u"taken"_s] = row.table.seatsTaken;
    shown[u"isPlaying"_s] = row.table.seatsTaken > 1 && !row.table.isWaiting;
    shown[u"isLocked"_s] = row.table.isLocked;
    return shown;
}

QHash<int, QByteArray> RoomTables::roleNames() const
{
    return {{Qt::DisplayRole, "table"}};
}
