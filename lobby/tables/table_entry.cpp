#include "lobby/tables/table_entry.h"

#include "core/games.h"
#include "core/global_state.h"
#include "core/notices.h"
#include "engine/random.h"
#include "lobby/tables/table_list.h"
#include "lobby/tables/table_messages.h"
#include "net/answer.h"

using namespace Qt::StringLiterals;

static constexpr int Plays = 1; // he wants a seat
static const QString Places = u"maxNumberOfSlot"_s;

static const Game &game()
{
    return *findGame(GlobalState::gameCode);
}

TableEntry::TableEntry(TableList *list) : QObject(list), m_list(list) {}

void TableEntry::enterTable(int button)
{
    const int level = button / 10 * TablePlaces::LevelsOfZone + button % 10;
    const TablePlaces *places = m_list->places();
    if (places->isOpen(level))
        m_list->setOut(findTable(level));
    else
        GameUtil::showMessage(places->isTooHigh(level) ? u"Bạn chưa đủ Gold cho mức này"_s
                                                       : u"Mức này đang đóng"_s);
}

void TableEntry::create(int level)
{
    m_list->setOut(setUpTable(level));
}

void TableEntry::join(int zone, int table, qint32 bet, const QString &password)
{
    m_list->setOut(enterPlace(zone, table, bet, password));
}

RoutineOf<bool> TableEntry::enterZone(int level)
{
    GlobalState::zoneId = level / TablePlaces::LevelsOfZone;
    GlobalState::clientMode = 0;
    const OutMessage step = TablePlaces::move("ENTER_SIBLING_PLACE", QString::number(GlobalState::zoneId));
    const auto entered = co_await answerTo(step);
    co_return entered.has_value();
}

RoutineOf<bool> TableEntry::findTable(int level)
{
    if (!co_await enterZone(level))
        co_return false;
    OutMessage question("LIST_ZONE_TABLE");
    question.writeByte(1).writeAscii(QString::number(GlobalState::zoneId));
    auto answer = co_await answerTo(question);
    auto tables = answer ? readZoneTables(*answer) : std::nullopt;
    if (!tables)
        co_return false;
    tables->removeIf([=](const ZoneTable &table) {
        return table.isLocked || table.seatsTaken >= game().seats || table.betLevel != level;
    });
    if (tables->isEmpty())
        co_return co_await createTable(level, Way::QuickPlay);
    const int table = tables->at(randomBelow(int(tables->size()))).id;
    const qint32 bet = m_list->places()->betAmounts().value(level);
    co_return co_await enterPlace(GlobalState::zoneId, table, bet, QString());
}

RoutineOf<bool> TableEntry::enterPlace(int zone, int table, qint32 bet, QString password)
{
    GlobalState::zoneId = zone;
    const QString path = u"Lobby.%1.%2.%3"_s.arg(game().code).arg(zone).arg(table);
    auto answer = co_await answerTo(OutMessage("GET_TABLE_DATA").writeAscii(path));
    const auto data = answer ? readZoneTableData(*answer) : std::nullopt;
    if (!data)
        co_return false;
    bool isNumber = false;
    const int maxBet = data->options.value(u"maxBet"_s, u"0"_s).toInt(&isNumber);
    if (!isNumber)
        co_return false;
    GlobalState::maxBet = maxBet;
    GlobalState::betLevel = data->betLevel;
    GlobalState::betText = QString::number(bet);
    GlobalState::tablePassword = password;
    GlobalState::tablePlaces = data->options.value(Places).toInt();
    GlobalState::clientTargetMode = Plays;
    OutMessage request("ENTER_PLACE");
    request.writeAscii(path).writeString(password).writeByte(Plays);
    co_return co_await m_list->takeSeat(request, table);
}

RoutineOf<bool> TableEntry::setUpTable(int level)
{
    if (!co_await enterZone(level))
        co_return false;
    co_return co_await createTable(level, Way::Panel);
}

RoutineOf<bool> TableEntry::createTable(int level, Way way)
{
    GlobalState::maxBet = game().newTable.hasMaxBet ? m_list->creation()->maxBet() : 0;
    GlobalState::betLevel = level;
    GlobalState::betText = QString::number(m_list->places()->betAmounts().value(level));
    GlobalState::tablePassword.clear();
    GlobalState::tablePlaces = 0;
    OutMessage request("CREATE_RULE");
    request.writeByte(level);
    const TableOptions &options = game().newTable.options;
    if (!options.list.empty() && (way == Way::QuickPlay || !options.isForQuickPlay)) {
        request.writeByte(options.count);
        for (const TableOption &option : options.list) {
            const QString value = m_list->creation()->chosen(option);
            request.writeAscii(option.name).writeString(value);
            if (option.name == Places)
                GlobalState::tablePlaces = value.toInt();
        }
    }
    co_return co_await m_list->takeSeat(request);
}
