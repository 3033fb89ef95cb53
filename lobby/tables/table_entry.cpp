#include "lobby/tables/table_entry.h"

#include "core/games.h"
#include "core/global_state.h"
#include "core/notices.h"
#include "engine/random.h"
#include "engine/scenes.h"
#include "lobby/tables/table_list.h"
#include "lobby/tables/table_messages.h"

using namespace Qt::StringLiterals;

static constexpr int Plays = 1; // he wants a seat

TableEntry::TableEntry(TableList *list) : QObject(list), m_list(list) {}

void TableEntry::enterTable(int button)
{
    const int zone = button / 10;
    const int level = zone * TablePlaces::LevelsOfZone + button % 10;
    if (!begin())
        return;
    enterZone(zone, [=, this] { findTable(level); });
}

void TableEntry::create(int level)
{
    const int zone = level / TablePlaces::LevelsOfZone;
    if (begin())
        enterZone(zone, [=, this] { sendCreateTable(level, Way::Panel); });
}

void TableEntry::join(int zone, int tableId, qint32 bet, const QString &password)
{
    if (!begin())
        return;
    GlobalState::zoneId = zone;
    getTableData(tableId, bet, password);
}

bool TableEntry::begin()
{
    if (m_list->cover()->isVisible())
        return false;
    m_game = findGame(GlobalState::gameCode);
    if (!m_game || !SceneName::all().contains(m_game->scene)) {
        GameUtil::showMessage(u"Tính năng đang phát triển."_s);
        return false;
    }
    if (!m_game->hasMaxBet)
        GlobalState::maxBet = 0; // that of another game
    m_list->cover()->show();
    return true;
}

void TableEntry::end()
{
    m_mayBeSeated = false;
    m_list->cover()->hide();
    m_list->showPendingNotices();
}

void TableEntry::send(const OutMessage &request, const ServerConnection::Handler &onReply)
{
    server().send(request, this, onReply, [this](RequestEnd) { end(); });
}

void TableEntry::enterZone(int zone, const std::function<void()> &then)
{
    GlobalState::zoneId = zone;
    GlobalState::clientMode = 0;
    send(TablePlaces::move("ENTER_SIBLING_PLACE", QString::number(zone)),
         [=](InMessage &) { then(); });
}

void TableEntry::findTable(int level)
{
    OutMessage question("LIST_ZONE_TABLE");
    question.writeByte(1).writeAscii(QString::number(GlobalState::zoneId));
    send(question, [=, this](InMessage &reply) {
        auto tables = readZoneTables(reply);
        if (!tables)
            return end();
        tables->removeIf([&](const ZoneTable &table) {
            return table.isLocked || table.seatsTaken >= m_game->seats || table.betLevel != level;
        });
        if (tables->isEmpty())
            sendCreateTable(level, Way::QuickPlay);
        else
            getTableData(tables->at(randomBelow(int(tables->size()))).id,
                         m_list->places()->betAmounts().value(level), {});
    });
}

void TableEntry::getTableData(int tableId, qint32 bet, const QString &password)
{
    const int zone = GlobalState::zoneId;
    const QString path = u"Lobby.%1.%2.%3"_s.arg(m_game->code).arg(zone).arg(tableId);
    send(OutMessage("GET_TABLE_DATA").writeAscii(path), [=, this](InMessage &reply) {
        const auto table = readZoneTableData(reply);
        bool isNumber = true;
        const int maxBet = table && table->options.contains(u"maxBet"_s)
                               ? table->options.value(u"maxBet"_s).toInt(&isNumber)
                               : 0;
        if (!table || !isNumber)
            return end();
        GlobalState::maxBet = maxBet;
        GlobalState::tableId = QString::number(tableId);
        GlobalState::betLevel = table->betLevel;
        GlobalState::betText = QString::number(bet);
        requestEnterPlace(path, password);
    });
}

void TableEntry::requestEnterPlace(const QString &path, const QString &password)
{
    GlobalState::clientTargetMode = Plays;
    OutMessage request("ENTER_PLACE");
    request.writeAscii(path).writeString(password).writeByte(Plays);
    m_mayBeSeated = true;
    send(request, [this](InMessage &) { gotoGameScene(); });
}

// The server seats him at the new table.
void TableEntry::sendCreateTable(int level, Way way)
{
    if (m_game->hasMaxBet)
        GlobalState::maxBet = m_list->creation()->maxBet();
    OutMessage request("CREATE_RULE");
    request.writeByte(level);
    const TableOptions &options = m_game->options;
    if (!options.list.empty() && (way == Way::QuickPlay || !options.isForQuickPlay)) {
        request.writeByte(options.count);
        for (const TableOption &option : options.list)
            request.writeAscii(option.name).writeString(m_list->creation()->chosen(option));
    }
    m_mayBeSeated = true;
    send(request, [=, this](InMessage &reply) {
        const QString tableId = reply.readAscii();
        if (tableId.isEmpty())
            return end();
        GlobalState::tableId = tableId;
        GlobalState::betLevel = level;
        GlobalState::betText = QString::number(m_list->places()->betAmounts().value(level));
        gotoGameScene();
    });
}

void TableEntry::gotoGameScene()
{
    GlobalState::returnScene = u"TableList"_s;
    Scenes::instance().load(tableScene(*m_game));
}
