#include "chess/room/chess_room.h"

#include "core/lost_match.h"
#include "engine/scenes.h"
#include "lobby/tables/table_places.h"
#include "net/answer.h"

using namespace Qt::StringLiterals;

static const SceneName chessRoom{u"WaitChessScene"_s, u"qrc:/Chess/WaitChessScene.qml"_s};

static QPointer<ChessRoom> theRoom;

ChessRoom::ChessRoom(QQuickItem *parent) : TablesScreen(parent)
{
    theRoom = this;
}

ChessRoom *ChessRoom::instance()
{
    return theRoom;
}

bool ChessRoom::hasVariants()
{
    return GlobalState::gameCode == u"xiangqi";
}

KnownTable ChessRoom::tableIn(int room, int number)
{
    return {.game = GlobalState::gameCode, .zone = room, .number = number};
}

// From the lobby he comes through the door of the game, to its first room or to that of his lost match; from a
// table back into its room.
void ChessRoom::entered()
{
    server().listen("TABLE_IN_ROOM_CHANGED", this, [this](InMessage &news) { hearOfTable(news); });
    connect(m_chosen->panel(), &PopUp::closed, this, &ChessRoom::showInvitation);
    if (TablePlaces::origin == Origin::Lobby) {
        const LostMatch *match = lostMatchIn(GlobalState::gameCode);
        m_room = match ? match->table.zone : 0;
        comeIn();
    } else {
        chooseRoom(GlobalState::table.zone);
    }
}

void ChessRoom::comeIn()
{
    m_way = {TablePlaces::move("ENTER_CHILD_PLACE", GlobalState::gameCode),
             TablePlaces::move("ENTER_CHILD_PLACE", QString::number(m_room))};
    goOn();
}

// From the top: each step is refused for ever if the server sees him somewhere else.
void ChessRoom::tryAgain()
{
    TablePlaces::leave(true);
    comeIn();
}

void ChessRoom::chooseRoom(int room)
{
    m_room = room;
    m_channel = 0;
    m_knowsRooms = false;
    m_way = {TablePlaces::move("ENTER_SIBLING_PLACE", QString::number(room))};
    goOn();
}

// Who is still on his way doesn't begin it anew: the server has taken a step of it already.
void ChessRoom::chooseChannel(int channel)
{
    m_channel = channel;
    if (m_stage == Stage::OnTheWay && !m_way.isEmpty())
        Q_EMIT changed();
    else
        goOn();
}

void ChessRoom::goOn()
{
    m_looking.stop();
    forgetTapped();
    m_tables.show({});
    setStage(Stage::OnTheWay);
    m_visit = runUntilHidden(visit());
}

void ChessRoom::setStage(Stage stage)
{
    m_stage = stage;
    Q_EMIT changed();
}

Routine ChessRoom::visit()
{
    while (!m_way.isEmpty()) {
        const auto moved = co_await answerTo(m_way.first());
        if (!moved)
            co_return setStage(Stage::Refused);
        m_way.removeFirst();
    }
    const bool isRead = co_await readRoom();
    setStage(isRead ? Stage::Here : Stage::Refused);
    if (isRead)
        m_looking = runUntilHidden(lookAtTables());
}

static std::optional<QVariantList> readRooms(InMessage &reply)
{
    constexpr int MostRooms = 3;
    QVariantList rooms;
    reply.readRows(reply.readByte(), [&] {
        reply.readByte();
        const QString name = reply.readString();
        const int players = reply.readShort();
        reply.readShort();
        const int seats = 2 * reply.readShort();
        if (rooms.size() == MostRooms)
            rooms.removeLast(); // whatever comes behind the third stands in its place
        rooms << QVariantMap{{u"name"_s, name}, {u"players"_s, u"%1/%2"_s.arg(players).arg(seats)}};
    });
    return reply.isOk() ? std::optional(rooms) : std::nullopt;
}

RoutineOf<bool> ChessRoom::readRoom()
{
    QList<OutMessage> questions;
    if (!m_knowsRooms)
        questions << OutMessage("LIST_BET_AMT") << OutMessage("LIST_ZONE_ROOM");
    questions << OutMessage("LIST_ZONE_TABLE").writeByte(m_channel).writeAscii(GlobalState::gameCode);
    auto answers = co_await answersTo(questions);
    auto tables = answers.takeLast();
    if (!m_knowsRooms)
        m_knowsRooms = showRooms(answers.first(), answers.last());
    const auto list = tables ? readZoneTables(*tables) : std::nullopt;
    if (!m_knowsRooms || !list)
        co_return false;
    m_tables.show(*list);
    co_return true;
}

bool ChessRoom::showRooms(std::optional<InMessage> bets, std::optional<InMessage> rooms)
{
    const auto amounts = bets ? readBets(*bets) : std::nullopt;
    const auto names = rooms ? readRooms(*rooms) : std::nullopt;
    if (!amounts || !names)
        return false;
    m_tables.bets = *amounts;
    m_rooms = *names;
    for (qsizetype i = 0; i < m_rooms.size(); ++i) {
        QVariantMap room = m_rooms[i].toMap();
        room[u"bets"_s] = ChessTableCreation::betsOf(int(i), *amounts);
        m_rooms[i] = room;
    }
    return true;
}

// One after the other, so that those on the screen are complete first. What the player himself wants
// to know goes first: only one question can wait, and this one would take its place.
Routine ChessRoom::lookAtTables()
{
    while (const auto unknown = m_tables.nextUnknown(m_firstShown)) {
        if (m_opening.isRunning() || cover()->isVisible()) {
            co_await nextFrame();
            continue;
        }
        const int id = *unknown;
        const auto data = co_await ChosenTable::ask(tableIn(m_room, id), ServerConnection::Quietly);
        if (!data && m_opening.isRunning())
            continue; // his own question has taken its place
        m_tables.learn(id, data);
        if (data && id == m_awaited) {
            setAwaited(NoTable);
            openTable(id);
        }
    }
}

void ChessRoom::hearOfTable(InMessage &news)
{
    ZoneTable table = readZoneTable(news);
    const bool isFull = news.readByte() == 1;
    if (!news.isOk() || m_stage != Stage::Here)
        return;
    if (table.seatsTaken > 0)
        table.seatsTaken = isFull ? 2 : 1;
    m_tables.change(table);
    if (!m_looking.isRunning())
        m_looking = runUntilHidden(lookAtTables());
}

void ChessRoom::openTable(int id)
{
    const ZoneTable *table = m_tables.find(id);
    if (table && id != m_awaited)
        m_opening = runUntilHidden(open({.table = tableIn(m_room, id),
                                         .isLocked = table->isLocked,
                                         .hasRoom = table->seatsTaken < 2}));
}

// One that he reads isn't changed under his finger.
void ChessRoom::beInvited(const Invitation &invitation)
{
    if (cover()->isVisible() || m_invitation->panel()->isOpen() || !bet(invitation.table.betLevel))
        return;
    m_invited = {.table = invitation.table, .host = invitation.host};
    m_invited->table.zone = invitation.table.betLevel / BetsOfRoom; // nothing else tells it
    showInvitation();
}

// The table that he has tapped himself goes first, until he has closed its card.
void ChessRoom::showInvitation()
{
    if (m_invited && m_awaited == NoTable && !m_chosen->panel()->isVisible())
        m_opening = runUntilHidden(openInvitation(*m_invited));
}

// One at a time: that of the last table which he has tapped, or else was invited to. What is known of it
// stands there at once.
Routine ChessRoom::open(ChosenTable::Place place)
{
    const int id = *place.table.number;
    const auto known = m_tables.knownData(id);
    if (known)
        m_chosen->open(place, *known);
    setAwaited(known ? NoTable : id);
    const auto how = known ? ServerConnection::Quietly : ServerConnection::Openly;
    const auto data = co_await ChosenTable::ask(place.table, how);
    setAwaited(NoTable);
    if (data && place.table.zone == m_room)
        m_tables.learn(id, data);
    if (data && known)
        m_chosen->renew(*data);
    else if (data)
        m_chosen->open(place, *data);
    showInvitation();
}

Routine ChessRoom::openInvitation(ChosenTable::Place place)
{
    std::optional<ZoneTableData> data;
    if (place.table.zone != m_room) // where tables of its bet are, or else where he is
        data = co_await ChosenTable::ask(place.table, ServerConnection::Quietly);
    if (!data) {
        place.table.zone = m_room;
        data = co_await ChosenTable::ask(place.table);
    }
    if (data && !data->players.isEmpty()) {
        co_await seconds(0.3); // what lay there has gone
        m_invitation->open(place, *data);
    }
    m_invited.reset();
}

void ChessRoom::setAwaited(int table)
{
    m_awaited = table;
    Q_EMIT awaitedChanged();
}

void ChessRoom::forgetTapped()
{
    if (m_awaited == NoTable)
        return;
    leaveCard();
    showInvitation();
}

void ChessRoom::leaveCard()
{
    m_opening.stop();
    setAwaited(NoTable);
}

void ChessRoom::openPastMatches()
{
    TablePlaces::origin = Origin::Table; // he will still be in his room
    GlobalState::table.zone = m_room;
    GlobalState::reviewReturnScene = u"WaitChessScene"_s;
    Scenes::instance().load(u"ReviewMatchScene"_s);
}
