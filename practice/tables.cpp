/*
 * Keeps the tables of every table game and answers the requests about them. The constructor
 * registers the handlers and a maker of rules for each game; open() builds a table and lets the
 * maker attach the rules. Listing, creating and joining find tables by zone, id or player, and
 * forward() hands a seated player's move to the rules of his table. Sessions remember a table only
 * by its id, which is looked up again for each request, so a table that has been closed simply
 * isn't found.
 */
#include "practice/tables.h"

#include "practice/amounts.h"
#include "practice/chess/table_options.h"
#include "practice/games.h"
#include "practice/practice_server.h"

using namespace Qt::StringLiterals;

// A level is an index into the bets of a game, and level / LevelsOfZone is its zone. Card level 5
// is the bet 5000 in zone 1; sixteen card bets make four zones. The length of each list should
// stay a multiple of four, or the last levels fall outside the zones isPlace() accepts.
static constexpr int LevelsOfZone = 4;
static const QList<qint32> cardBets{100,       200,       500,       1000,      2000,    5000,
                                    10'000,    20'000,    50'000,    100'000,   200'000, 500'000,
                                    1'000'000, 2'000'000, 5'000'000, 10'000'000};
// Twelve bets make three zones. 1000 stands twice, as level 3 at the end of zone 0 and as level 4
// at the start of zone 1, so a bet alone doesn't tell the level.
static const QList<qint32> chessBets{1,    200,  500,    1000,   1000,   2000,
                                     3000, 5000, 10'000, 20'000, 50'000, 100'000};

const QString Tables::NotInRoom = u"NotInRoom"_s;
const QString Tables::Full = u"Bàn chơi đã đủ người"_s;
const QString Tables::Closed = u"Bàn chơi đã bị đóng bởi chủ bàn"_s;

// Names of options.
static const QString Name = u"formattedName"_s;
static const QString Password = u"password"_s;
static const QString Seats = u"maxNumberOfSlot"_s;

// An unknown game gets the card bets, so callers must check the game themselves.
static const QList<qint32> &betsOf(const QString &game)
{
    return Tables::isChess(game) ? chessBets : cardBets;
}

// Widened to 64 bits before the product, since the highest bet times betsNeeded may not fit 32.
// The game must be a known one, as the result of the search is used unchecked.
static bool canPlay(const Account &player, const QString &game, qint32 bet)
{
    return player.chips >= qint64(bet) * findTableGame(game)->betsNeeded;
}

Tables::Tables(PracticeServer *server) : m_server(server)
{
    // Binding the server leaves a function that needs only the table, which is what a Maker is.
    for (const TableGame &game : tableGames())
        addGame(game.code, std::bind_front(game.rules, server), game.commands);
    server->on("LIST_BET_AMT", [this](Session &session, InMessage &) { tellBets(session); });
    server->on("LIST_ZONE_TABLE", [this](Session &s, InMessage &m) { tellTables(s, m); });
    server->on("GET_TABLE_DATA", [this](Session &s, InMessage &m) { tellTable(s, m); });
    server->on("CREATE_RULE", [this](Session &s, InMessage &m) { create(s, m); });
    server->on("GET_TABLE_DATA_EX", [this](Session &s, InMessage &) { tellTableData(s); });
    server->on("SET_CLIENT_MODE", [this](Session &s, InMessage &m) { setMode(s, m); });

    // Only the owner may kick, and only from a card table that has an owner. During a match just
    // watchers can be kicked, as a seated player is still needed in it.
    server->players.mayKick = [this](const Account &owner, const Account &player) {
        const GameTable *table = tableOf(player);
        return table && !isChess(table->setup.zone[1]) // boards show nothing of it
               && table->owner() != GameTable::Watcher && table->slotOf(owner) == table->owner()
               && !(table->isPlaying() && table->slotOf(player) != GameTable::Watcher);
    };
}

// Two seats are what makes a game a board game here. A card game for two would get the chess bets
// and options as well.
bool Tables::isChess(const QString &game)
{
    const TableGame *found = findTableGame(game);
    return found && found->seats == 2;
}

void Tables::addGame(const QString &code, const Maker &maker, const QList<Command> &commands)
{
    // A second call with the same code replaces the maker, but tables already open keep the rules
    // they have.
    m_makers.insert(code, maker);
    // The command is captured by value, as the loop variable is gone when a request arrives. The
    // code isn't captured: forward() takes the game from the session's table.
    for (const Command command : commands)
        m_server->on(command, [=, this](Session &s, InMessage &m) { forward(s, command, m); });
}

// The game must be known and the level a valid index of its bets; neither is checked here. The
// reference holds until closeDeserted() removes the table.
GameTable &Tables::open(const QString &game, int level, const QMap<QString, QString> &options,
                    bool isPermanent)
{
    const int most = findTableGame(game)->seats;
    // A missing or unreadable number becomes 0 and means all seats. With four at most, "3" gives
    // 3, "9" gives 4 and "1" gives 4.
    const int wanted = options.value(Seats).toInt();
    m_tables.push_back(std::make_unique<GameTable>(
        m_server, GameTable::Setup{++m_lastId,
                               {u"Lobby"_s, game, QString::number(level / LevelsOfZone)},
                               level,
                               betsOf(game)[level],
                               wanted >= 2 ? std::min(wanted, most) : most,
                               isChess(game) ? Chess::TableOptions::complete(options) : options,
                               isPermanent}));
    // The rules take a reference to their table, so it must exist first. It lies behind a
    // unique_ptr and keeps its address when the vector grows.
    GameTable &table = *m_tables.back();
    table.game = m_makers.value(game)(table);
    return table;
}

GameTable *Tables::find(int id) const
{
    const auto found = std::find_if(m_tables.begin(), m_tables.end(),
                                    [=](const auto &table) { return table->setup.id == id; });
    return found == m_tables.end() ? nullptr : found->get();
}

// The path is lobby, game, zone and id. Text that is no number becomes id 0, which no table has,
// as ids start at 1. The zone is compared too, so a right id under a wrong zone finds nothing.
GameTable *Tables::find(const QStringList &path) const
{
    GameTable *table = path.size() == 4 ? find(path[3].toInt()) : nullptr;
    return table && table->setup.zone == path.mid(0, 3) ? table : nullptr;
}

QList<GameTable *> Tables::inZone(const QStringList &path) const
{
    QList<GameTable *> tables;
    for (const auto &table : m_tables) {
        if (table->setup.zone == path)
            tables << table.get();
    }
    return tables;
}

GameTable *Tables::tableOf(const Account &player) const
{
    GameTable *left = nullptr;
    for (const auto &table : m_tables) {
        if (!table->hasPlayer(player))
            continue;
        // A table where he is present wins at once over a seat merely held for him, so the search
        // goes on after finding a held one.
        if (!table->holdsSeatOf(player))
            return table.get();
        if (table->game->needsPlayers())
            left = table.get();
    }
    return left;
}

// An unknown game is looked up among the card bets first, but findTableGame() then rejects it. The
// zone must be written just as QString::number() would: for cards "7" is clamped to 3 and differs,
// and "01" or "abc" fail likewise. Parts after the third aren't looked at.
bool Tables::isPlace(const QStringList &path)
{
    const int zone = path.value(2, u"0"_s).toInt();
    const int zones = int(betsOf(path.value(1)).size()) / LevelsOfZone;
    return path.value(0) == u"Lobby" && (path.size() < 2 || findTableGame(path[1]))
           && (path.size() < 3 || path[2] == QString::number(std::clamp(zone, 0, zones - 1)));
}

// An empty text means that he may play. The held seat is checked before the chips, so he learns
// first where he has to return.
QString Tables::obstacle(const Account &player, const QString &game, qint32 bet) const
{
    // Who left in the middle of a match comes back to it before he plays anywhere else.
    const GameTable *table = tableOf(player);
    if (table && table->holdsSeatOf(player)) {
        return u"Bạn còn ván %1 chưa xong ở bàn cược %2 Gold. "
               "Hãy vào lại bàn đó hoặc chờ ván kết thúc."_s.arg(
                   findTableGame(table->setup.zone[1])->name, grouped(table->setup.bet));
    }
    return canPlay(player, game, bet) ? QString() : u"Bạn không được vào chơi do không đủ Gold"_s;
}

// Pointers to the removed tables dangle afterwards, so this must run before any are collected, as
// in tellTables().
void Tables::closeDeserted()
{
    std::erase_if(m_tables, [](const auto &table) {
        return !table->setup.isPermanent && table->isDeserted();
    });
}

void Tables::tellBets(Session &session)
{
    if (session.place.size() < 2) {
        session.refuse("LIST_BET_AMT", NotInRoom);
        return;
    }
    const QString &game = session.place[1];
    const QList<qint32> &bets = betsOf(game);
    OutMessage answer = Session::answerTo("LIST_BET_AMT");
    answer.writeByte(int(bets.size()));
    for (const qint32 bet : bets)
        answer.writeInt(bet);
    // Card games get a second list, as long as the first, saying which bets he can afford. For
    // boards the loop doesn't run and the answer ends after the bets.
    for (qsizetype i = 0; i < bets.size() && !isChess(game); ++i)
        answer.writeInt(canPlay(*session.account, game, bets[i]));
    session.answer(answer);
}

void Tables::tellTables(Session &session, InMessage &request)
{
    // At the boards the first field chooses between two channels, which show the same here; the
    // second one names the game, not the zone.
    const bool isForChess = isChess(session.place.value(1));
    request.readByte();
    const QString place = request.readAscii();
    const QStringList zone =
        session.place.mid(0, 2) + QStringList{isForChess ? session.place.value(2) : place};
    // The size of the place must be checked besides the zone: from the lobby alone, a field
    // holding a game's code would give a path of two parts, which isPlace() accepts.
    if (!request.isOk() || session.place.size() < 2 || !isPlace(zone)) {
        session.refuse("LIST_ZONE_TABLE", NotInRoom);
        return;
    }
    closeDeserted();
    const Account &player = *session.account;
    const GameTable *own = tableOf(player);
    QList<GameTable *> tables = inZone(zone);
    // Who has a table already sees only that one, and an empty list if it stands in another zone.
    tables.removeIf([=](const GameTable *table) { return own && table != own; });
    OutMessage answer = Session::answerTo("LIST_ZONE_TABLE");
    answer.writeInt(int(tables.size()));
    for (const GameTable *table : std::as_const(tables)) {
        // At a board, the seat held for the player himself is added to the count.
        const int taken =
            table->seatsTakenFor(player) + (isForChess && table->holdsSeatOf(player));
        const bool isClosed = taken == table->setup.seats && !isForChess; // nobody watches cards
        // A full card table is shown as locked even to those who sit at it; a password locks only
        // for those who aren't there.
        const bool isLocked =
            isClosed || (!table->password().isEmpty() && !table->hasPlayer(player));
        answer.writeShort(table->setup.id).writeString(table->setup.options.value(Name));
        answer.writeByte(0).writeByte(table->setup.level).writeByte(taken);
        answer.writeByte(!table->isPlaying()).writeByte(isLocked);
    }
    session.answer(answer);
}

void Tables::tellTable(Session &session, InMessage &request)
{
    // The client names the table by its path joined with dots, as Lobby, game, zone and id.
    const GameTable *table = find(request.readAscii().split(u'.'));
    if (!table) {
        session.refuse("GET_TABLE_DATA", Closed);
        return;
    }
    OutMessage answer = Session::answerTo("GET_TABLE_DATA");
    answer.writeAscii({});
    QList<const Account *> players;
    for (const GameTable::Seat &seat : table->seats()) {
        if (seat.account)
            players << seat.account;
    }
    answer.writeByte(int(players.size()));
    for (const Account *player : players) {
        answer.writeLong(player->id).writeAscii(player->name).writeAscii({});
        answer.writeShort(player->avatar).writeLong(player->chips).writeLong(player->man);
        answer.writeLong(0).writeByte(0);
    }
    // Works on a copy, so that the table keeps its password while the client never gets it. The
    // count is written after the removal and must match the pairs that follow.
    QMap<QString, QString> options = table->setup.options;
    options.remove(Password);
    answer.writeByte(int(options.size()));
    for (auto option = options.cbegin(); option != options.cend(); ++option)
        answer.writeAscii(option.key()).writeString(option.value());
    session.answer(answer.writeByte(0).writeByte(table->setup.level));
}

void Tables::create(Session &session, InMessage &request)
{
    const int level = request.readByte();
    QMap<QString, QString> options;
    // The options may be missing altogether. Checking isOk() in each turn ends the loop early when
    // the message is shorter than its count says.
    for (int left = request.atEnd() ? 0 : request.readByte(); left > 0 && request.isOk(); --left) {
        const QString name = request.readAscii();
        options[name] = request.readString();
    }
    options.remove({});
    // A level may only be opened from its own zone: level 5 needs zone "1". Negative ones are
    // excluded first, because -1 / 4 is 0 and would pass for zone "0". A match also proves that
    // the place has a game in it.
    const bool isHere =
        level >= 0 && session.place.value(2) == QString::number(level / LevelsOfZone);
    // The bet is looked up only when the level has passed, as the index would otherwise be
    // unchecked.
    const QString refusal = request.isOk() && isHere
                                ? obstacle(*session.account, session.place[1],
                                           betsOf(session.place[1])[level])
                                : NotInRoom;
    if (!refusal.isEmpty()) {
        session.refuse("CREATE_RULE", refusal);
        return;
    }
    // He leaves his old place only now, so a refused request changes nothing for him.
    m_server->places.leave(session);
    GameTable &table = open(session.place[1], level, options, false);
    session.table = table.setup.id;
    constexpr double FirstSeconds = 10;
    table.keepFree(FirstSeconds);
    table.sit(*session.account);
    session.answer(Session::answerTo("CREATE_RULE").writeAscii(QString::number(session.table)));
}

void Tables::tellTableData(Session &session)
{
    const GameTable *table = find(session.table);
    if (!table) {
        session.refuse("GET_TABLE_DATA_EX", NotInRoom);
        return;
    }
    // The order matters to a client that joins late: first the table as a whole, then the
    // countdown, and what the running match adds last.
    OutMessage answer = Session::answerTo("GET_TABLE_DATA_EX");
    table->writeData(answer, *session.account);
    session.answer(answer);
    table->tellCountdown(session);
    if (table->isPlaying())
        table->game->tellRest(session);
}

void Tables::setMode(Session &session, InMessage &request)
{
    const bool plays = request.readByte() == 1;
    GameTable *table = find(session.table);
    // A seat is tried for only if the table exists, and a failure then means that it is full. Any
    // mode but 1 makes him a watcher.
    if (!table || (plays && !table->sit(*session.account))) {
        session.refuse("SET_CLIENT_MODE", table ? Full : NotInRoom);
        return;
    }
    if (!plays)
        table->standUp(*session.account);
    session.answer(Session::answerTo("SET_CLIENT_MODE"));
}

// The slot comes from the table and not from the message, so nobody can move for another. Watchers
// are refused here, and the rules get only requests of seated players; whose turn it is they must
// check themselves.
void Tables::forward(Session &session, Command command, InMessage &request)
{
    const GameTable *table = find(session.table);
    const int slot = table ? table->slotOf(*session.account) : GameTable::Watcher;
    if (slot == GameTable::Watcher || !table->game)
        session.refuse(command, u"Bạn không ở bàn chơi"_s);
    else
        table->game->request(slot, session, command, request);
}
