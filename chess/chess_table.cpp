#include "chess/chess_table.h"

#include "chess/board_data.h"
#include "chess/castling_memory.h"
#include "chess/kept_seat.h"
#include "chess/room/table_terms.h"
#include "core/avatars.h"
#include "core/formats.h"
#include "core/global_state.h"
#include "engine/scenes.h"

using namespace Qt::StringLiterals;

static const SceneName chinese{u"TableChessTuongScene"_s, u"qrc:/Chess/ChessTableScene.qml"_s};
static const SceneName western{u"TableChessVuaScene"_s, u"qrc:/Chess/ChessTableScene.qml"_s};

static bool isReplayChosen()
{
    return GlobalState::mode == u"replay";
}

static QString chosenGame()
{
    const QString game = isReplayChosen() ? GlobalState::reviewGameCode : GlobalState::gameCode;
    return Rules::of(game) ? game : u"xiangqi"_s;
}

ChessTable::ChessTable(QQuickItem *parent)
    : SeatedTable(chosenGame(), findGame(chosenGame())->title.toString(), parent)
    , m_isReplay(isReplayChosen())
    , m_isWestern(game().code == "chess"_L1)
{
    keepsBoard = true;
    showsRecords = true;
    titleForm = u"%1\n%2 Gold"_s;
    startSound = u"start_match"_s;
    endStyle.over = 0;
    endStyle.leaving = 3;
    leaving()->style = {.asksFirst = true, .tellsServer = true, .cameFrom = "ChessTable"_L1};
}

void ChessTable::created()
{
    m_board->setRules(Rules::of(game().code));
    if (m_isReplay)
        openReplay();
    else
        openLive();
}

void ChessTable::openLive()
{
    listen("MOVE", &ChessTable::onMove);
    listen("CHANGE_PIECE", &ChessTable::onChangePiece);
    listen("HIGHLIGHT", &ChessTable::onHighlight);
    // It shows nothing, but an offer may cross the player's own.
    server().listen("ASK_DRAW", this, [](InMessage &) {});
    connect(m_board, &ChessBoard::wished, this, &ChessTable::wish);
    connect(leaving(), &Leaving::asked, this, [this] { m_card->open(u"leave"_s); });
    connect(m_card, &SlidingCard::closed, this, [this](const QString &page) {
        if (page == u"promotion" && std::exchange(m_promotion, {-1, -1}).first >= 0)
            m_board->settle();
    });
    for (const Seat *seat : seats()->all())
        connect(seat, &Seat::changed, this, &ChessTable::updateControls);

    GlobalState::clientMode = GlobalState::clientTargetMode;
    SeatedTable::created();
    if (const QString notice = std::exchange(GlobalState::pendingToast, {}); !notice.isEmpty())
        leaving()->notice()->show(notice, 3);
    const QString &place = GlobalState::chessPlacePath;
    server().ask(OutMessage("GET_TABLE_DATA").writeAscii(place), this,
                 [this](InMessage &reply) { onTableData(reply); });
}

void ChessTable::onTableData(InMessage &reply)
{
    const std::optional<ZoneTableData> data = readZoneTableData(reply);
    if (!data)
        return;
    const TableTerms terms(data->options);
    showBet(u"-%1"_s.arg(data->betLevel));
    GlobalState::chessGameMinutes = terms.gameMinutes;
    GlobalState::chessMoveSeconds = terms.moveSeconds;
    m_limits = terms.game() + u'\n' + terms.move();
    Q_EMIT changed();
    if (GlobalState::clientMode == 1 && !seats()->own())
        changeClientMode(1);
}

void ChessTable::goBack()
{
    if (m_isReplay)
        Scenes::instance().load(GlobalState::returnScene);
    else
        SeatedTable::goBack();
}

// The list of matches leads back to this table.
void ChessTable::openHistory()
{
    KeptSeat::hold(seats()->own());
    GlobalState::reviewReturnScene = Scenes::instance().current();
    Scenes::instance().load(u"ReviewMatchScene"_s);
}

void ChessTable::changeClientMode(int mode)
{
    if (areButtonsNew())
        return;
    const auto onDone = [=, this](InMessage &) {
        GlobalState::clientMode = mode;
        GlobalState::clientTargetMode = mode; // also when he comes back from his past matches
        m_waitsForSeat = mode == 1 && !seats()->own();
        Q_EMIT changed();
        const bool isFull = m_waitsForSeat && seats()->taken().size() == 2;
        leaving()->notice()->show(isFull ? u"Bạn đang chờ ghế trống"_s
                                  : mode ? u"Bạn đã ngồi vào bàn"_s
                                         : u"Bạn đã đứng dậy"_s,
                                  1);
    };
    server().send(OutMessage("SET_CLIENT_MODE").writeByte(mode), this, onDone);
}

QString ChessTable::rankOf(int slot) const
{
    const Seat *seat = seats()->of(slot);
    if (!seat)
        return {};
    const QString level = u"Level %1"_s.arg(seat->player().level);
    return m_points.contains(slot) ? u"%1\n%2 điểm"_s.arg(level).arg(m_points[slot]) : level;
}

void ChessTable::updateControls()
{
    const auto before = std::pair(m_isSeated, m_isInMatch);
    m_isSeated = seats()->own();
    m_waitsForSeat &= !m_isSeated;
    m_isInMatch = isPlaying && m_isSeated;
    if (before != std::pair(m_isSeated, m_isInMatch))
        m_buttonsSince = FrameClock::instance().unscaledTime();
    m_canStart =
        !isPlaying && !m_isPausing && seats()->isOwnerMe() && seats()->taken().size() == 2;
    m_canInvite =
        !isPlaying && !m_board->position().pieces().isEmpty() && seats()->taken().size() < 2;
    m_isSeenFromBlack = m_board->owner() == ChessBoard::Side::Black;
    m_points.removeIf([this](QHash<int, int>::iterator points) {
        return !seats()->of(points.key()); // he has left
    });
    m_ranks = {rankOf(0), rankOf(1)};
    Q_EMIT changed();
}

bool ChessTable::areButtonsNew() const
{
    constexpr double Pause = 0.4;
    return FrameClock::instance().unscaledTime() < m_buttonsSince + Pause;
}

void ChessTable::startMatch()
{
    sendMove(OutMessage("START_MATCH"), [this] {
        m_canStart = false;
        Q_EMIT changed();
    });
}

void ChessTable::offerDraw()
{
    if (!areButtonsNew())
        server().send(OutMessage("ASK_DRAW"), this, {}, {}, false);
}

void ChessTable::surrender()
{
    server().send(OutMessage("SURRENDER"), this, {}, {}, false);
    m_card->close();
}

// Whenever the player has another seat, or none.
void ChessTable::enterState(const TableState &)
{
    const Seat *own = seats()->own();
    m_board->setOwner(!own                         ? ChessBoard::Side::None
                      : own->player().slotId == 0 ? ChessBoard::Side::Red
                                                  : ChessBoard::Side::Black);
    updateControls();
}

void ChessTable::moveRefused()
{
    SeatedTable::moveRefused();
    m_board->settle();
}

void ChessTable::fillSeat()
{
    if (m_isSeated && m_canInvite)
        m_guests->open();
    else if (!m_isSeated && !m_isReplay)
        changeClientMode(1);
}

void ChessTable::showMatchPoints(const QHash<int, int> &ofSlots)
{
    m_points.insert(ofSlots);
    updateControls();
}

// It may be told before the match begins.
void ChessTable::startTurn(const Turn &turn)
{
    if (turn.slot < 0)
        return;
    m_turn = turn;
    m_turnBegan = FrameClock::instance().bootTime();
    if (isPlaying)
        showTurn();
}

// The last value of a turn is what the player has left for the match.
void ChessTable::showTurn()
{
    const int passed = int(FrameClock::instance().bootTime() - m_turnBegan);
    seats()->endTurns();
    if (Seat *seat = seats()->of(m_turn.slot))
        seat->startTurn(std::max(0, m_turn.length), passed);
    m_clocks.run(m_turn.slot, m_turn.elapsed - passed);
}

SeatedTable::Step ChessTable::readBoard(InMessage &message, Board how)
{
    Position position = ::readBoard(message, m_board->rules(), how == Board::Dealt);
    return [=, this]() mutable {
        m_showingResult.stop();
        m_pause.stop();
        m_isPausing = false;
        m_card->close();
        for (const Seat *seat : seats()->taken())
            m_players[seat->player().slotId] = seat->player();
        if (m_isWestern && isPlaying) {
            if (how == Board::Dealt)
                CastlingMemory::begin(match());
            CastlingMemory::restore(match(), position);
        }
        enterState({}); // he may have another seat
        m_board->lay(position, how == Board::Dealt ? ChessBoard::MoveSeconds : 0);
        if (how == Board::Dealt) {
            m_clocks.clear();
            if (m_turn.slot >= 0)
                showTurn();
        }
    };
}

// Nothing has been won at this table since it began.
QString ChessTable::match() const
{
    return u"%1 %2 %3"_s.arg(GlobalState::chessPlacePath)
        .arg(m_players.value(0).chip)
        .arg(m_players.value(1).chip);
}

void ChessTable::onMove(InMessage &push)
{
    const int from = push.readByte();
    const int to = push.readByte();
    QList<Position::Change> reveals;
    for (int left = m_isWestern ? 0 : push.readByte(); left > 0 && push.isOk(); --left) {
        const int id = push.readByte();
        const int code = push.readByte();
        if (m_board->rules().kindOf(code) != Rules::Kind::None)
            reveals << Position::Change{id, code};
    }
    if (!push.isOk())
        return;
    if (!m_board->play(from, to, reveals)) {
        qWarning("A move from %d to %d doesn't fit the board", from, to);
        getTableDataEx();
        return;
    }
    const Position &position = m_board->position();
    const bool isRed = position.last().piece > 0;
    if (m_isWestern && isPlaying && !m_board->rules().keepsCastling(position, isRed))
        CastlingMemory::lose(isRed);
}

void ChessTable::onChangePiece(InMessage &push)
{
    const int id = push.readByte();
    const int code = push.readByte();
    if (push.isOk() && m_board->rules().kindOf(code) != Rules::Kind::None)
        m_board->change({id, code});
}

void ChessTable::onHighlight(InMessage &push)
{
    constexpr double WarningSeconds = 4;
    const int square = push.readByte();
    if (!push.isOk() || square < 0 || square >= m_board->rules().squares())
        return;
    const Position::Piece *king = m_board->position().at(square);
    const int inCheck = !king ? m_clocks.running() : king->isRed() ? 0 : 1;
    if (Seat *seat = seats()->of(inCheck))
        seat->showNote(u"Chiếu!"_s, -1, WarningSeconds);
    if (king)
        m_board->warn(square);
}

void ChessTable::wish(int from, int to)
{
    const Position::Piece *piece = m_board->position().at(from);
    if (!piece)
        return;
    if (!m_board->rules().promotes(*piece, to)) {
        play(from, to);
        return;
    }
    m_promotion = {from, to};
    m_card->open(u"promotion"_s);
}

void ChessTable::promote(int choice)
{
    const auto [from, to] = std::exchange(m_promotion, {-1, -1});
    if (from < 0)
        return;
    play(from, to, choice);
    m_card->close();
}

void ChessTable::play(int from, int to, int choice)
{
    OutMessage move("PLAY");
    move.writeByte(from).writeByte(to);
    if (choice > 0)
        move.writeByte(choice);
    if (!sendMove(move))
        m_board->settle();
}

bool ChessTable::refuseMove(Command command, const QString &why)
{
    if (command == "ASK_DRAW" || command == "SURRENDER") {
        remark()->show(why, 3);
        return true;
    }
    return SeatedTable::refuseMove(command, why);
}

QString ChessTable::resultText(const MatchResult &result) const
{
    return result.amount > 0 ? u"THẮNG"_s : result.amount < 0 ? u"THUA"_s : u"HÒA"_s;
}

QString ChessTable::amountText(qint64 amount) const
{
    return amount ? (amount > 0 ? u"+"_s : QString()) + QString::number(amount) : QString();
}

void ChessTable::matchEnded(const QList<MatchResult> &results)
{
    constexpr double BeforeResult = 1;
    constexpr double BeforeStart = 7;
    isPlaying = false;
    m_turn = {};
    m_clocks.stop();
    m_card->close();
    m_results.clear();
    for (const MatchResult &result : results) {
        const SeatPlayer player = m_players.value(result.slot); // he may have left
        if (player.nickName.isEmpty())
            continue;
        if (player.playerId == GlobalState::playerId) {
            m_outcome.show(result.amount > 0   ? u"won"_s
                           : result.amount < 0 ? u"lost"_s
                                               : u"drawn"_s,
                           2);
        }
        Seat *seat = seats()->ofPlayer(player.nickName);
        if (seat && seat->player().chip == player.chip) // otherwise he knows already
            seat->setBalance(player.chip + result.amount, player.man);
        const QVariantMap row{{u"name"_s, player.nickName},
                              {u"avatar"_s, GameUtil::avatarSource(player.avatar)},
                              {u"text"_s, resultText(result)},
                              {u"amount"_s, amountText(result.amount)},
                              {u"won"_s, result.amount > 0}};
        m_results.insert(result.amount > 0 ? 0 : m_results.size(), row);
    }
    m_isPausing = true;
    m_pause = callLater(this, BeforeStart, [this] {
        m_isPausing = false;
        updateControls();
    });
    if (!m_results.isEmpty())
        m_showingResult = callLater(this, BeforeResult, [this] { m_card->open(u"result"_s); });
    updateControls();
}

void ChessTable::openReplay()
{
    connect(&m_replay, &ChessReplay::ended, this, [this] { m_card->open(u"end"_s); });
    OutMessage question("GET_MATCH_DATA");
    question.writeLong(GlobalState::reviewMatchId).writeAscii(GlobalState::reviewGameCode);
    server().ask(question, this, [this](InMessage &reply) { onMatchData(reply); });
}

void ChessTable::onMatchData(InMessage &reply)
{
    constexpr double BeforeStory = 0.2;
    const std::optional<MatchRecord> record = readMatchRecord(reply, m_board->rules());
    if (!record)
        return;
    TableData data;
    data.players = record->players;
    seats()->load(data);
    showBet(QString::number(record->bet));
    m_story = tell(*record, game().title.toString(), m_isWestern);
    m_replay.load(m_board, record->moves);
    updateControls();
    callLater(this, BeforeStory, [this] { m_card->open(u"story"_s); });
}
