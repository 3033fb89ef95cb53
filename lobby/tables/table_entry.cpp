#include "lobby/tables/table_entry.h"

#include "core/formats.h"
#include "core/games.h"
#include "core/global_state.h"
#include "core/notices.h"
#include "engine/random.h"
#include "lobby/tables/table_list.h"
#include "lobby/tables/table_messages.h"
#include "net/answer.h"

using namespace Qt::StringLiterals;

static const QString Places = u"maxNumberOfSlot"_s;

static const Game &game()
{
    return *findGame(GlobalState::gameCode);
}

TableEntry::TableEntry(TableList *list) : QObject(list), m_list(list) {}

void TableEntry::enterTable(int button)
{
    const int level = button / 10 * TablePlaces::LevelsOfZone + button % 10;
    if (admits(level))
        m_list->setOut(findTable(level));
}

void TableEntry::create(int level)
{
    if (admits(level))
        m_list->setOut(setUpTable(level));
}

bool TableEntry::admits(int level) const
{
    const TablePlaces *places = m_list->places();
    if (places->isOpen(level))
        return true;
    if (places->isTooHigh(level)) {
        GameUtil::showMessage(u"Bạn chưa đủ Gold cho mức %1. Nên có từ %2 Gold."_s.arg(
            GameUtil::formatMoneyExact(places->betAmounts()[level]),
            GameUtil::formatMoney(places->chipsFor(level))));
    } else {
        GameUtil::showMessage(u"Mức này đang đóng"_s);
    }
    return false;
}

void TableEntry::join(const KnownTable &table)
{
    m_list->setOut(enterPlace(table));
}

KnownTable TableEntry::newTable(int level) const
{
    return {.game = GlobalState::gameCode,
            .zone = level / TablePlaces::LevelsOfZone,
            .betLevel = level,
            .bet = m_list->places()->betAmounts().value(level)};
}

RoutineOf<bool> TableEntry::enterZone(int zone)
{
    GlobalState::clientMode = 0;
    const auto entered = co_await answerTo(TablePlaces::move("ENTER_SIBLING_PLACE", QString::number(zone)));
    co_return entered.has_value();
}

RoutineOf<bool> TableEntry::findTable(int level)
{
    KnownTable table = newTable(level);
    if (!co_await enterZone(table.zone))
        co_return false;
    OutMessage question("LIST_ZONE_TABLE");
    question.writeByte(1).writeAscii(QString::number(table.zone));
    auto answer = co_await answerTo(question);
    auto tables = answer ? readZoneTables(*answer) : std::nullopt;
    if (!tables)
        co_return false;
    tables->removeIf([=](const ZoneTable &each) {
        return each.isLocked || each.seatsTaken >= game().seats || each.betLevel != level;
    });
    if (tables->isEmpty())
        co_return co_await createTable(table, Way::QuickPlay);
    table.number = tables->at(randomBelow(int(tables->size()))).id;
    co_return co_await enterPlace(table);
}

RoutineOf<bool> TableEntry::enterPlace(KnownTable table)
{
    auto answer = co_await answerTo(OutMessage("GET_TABLE_DATA").writeAscii(table.path()));
    const auto data = answer ? readZoneTableData(*answer) : std::nullopt;
    if (!data)
        co_return false;
    bool isNumber = false;
    table.maxBet = data->options.value(u"maxBet"_s, u"0"_s).toInt(&isNumber);
    if (!isNumber)
        co_return false;
    table.betLevel = data->betLevel;
    table.places = data->options.value(Places).toInt();
    co_return co_await m_list->takeSeat(table.entry(), table);
}

RoutineOf<bool> TableEntry::setUpTable(int level)
{
    const KnownTable table = newTable(level);
    if (!co_await enterZone(table.zone))
        co_return false;
    co_return co_await createTable(table, Way::Panel);
}

RoutineOf<bool> TableEntry::createTable(KnownTable table, Way way)
{
    if (game().newTable.hasMaxBet)
        table.maxBet = m_list->creation()->maxBet();
    OutMessage request("CREATE_RULE");
    request.writeByte(table.betLevel);
    const TableOptions &options = game().newTable.options;
    if (!options.list.empty() && (way == Way::QuickPlay || !options.isForQuickPlay)) {
        request.writeByte(options.count);
        for (const TableOption &option : options.list) {
            const QString value = m_list->creation()->chosen(option);
            request.writeAscii(option.name).writeString(value);
            if (option.name == Places)
                table.places = value.toInt();
        }
    }
    const bool isThere = co_await m_list->takeSeat(request, table);
    GlobalState::clientMode = isThere; // its owner has a seat at once
    co_return isThere;
}
