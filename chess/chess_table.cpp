/*
 * Runs a chess table around its moves: setup, buttons, seats and leaving. The current scene's name
 * decides between a live match and a replay, and created() follows it to openLive() or
 * openReplay(). Seat changes, match points and the end of a result lead to updateControls(), which
 * works out buttons and ranks anew and tells QML by changed(). While m_hasResult is set the board
 * keeps its side, until endResult() lets go.
 */
#include "chess/chess_table.h"

#include "chess/board_data.h"
#include "chess/kept_seat.h"
#include "chess/room/table_terms.h"
#include "core/global_state.h"
#include "engine/scenes.h"

using namespace Qt::StringLiterals;

static const SceneName chinese{u"TableChessTuongScene"_s, u"qrc:/Chess/ChessTableScene.qml"_s};
static const SceneName western{u"TableChessVuaScene"_s, u"qrc:/Chess/ChessTableScene.qml"_s};
static const SceneName replay{u"ChessReplayScene"_s, u"qrc:/Chess/ChessTableScene.qml"_s};

static bool isReplay()
{
    return Scenes::instance().current() == u"ChessReplayScene";
}

// Called before the table has members, so it reads only globals. A code without rules becomes
// xiangqi, because the constructor dereferences what findGame() returns for it.
static QString chosenGame()
{
    const QString game = isReplay() ? GlobalState::reviewGameCode : GlobalState::gameCode;
    return Rules::of(game) ? game : u"xiangqi"_s;
}

ChessTable::ChessTable(QQuickItem *parent)
    : SeatedTable(chosenGame(), findGame(chosenGame())->title.toString(), parent)
    , m_isReplay(isReplay())
    , m_isWestern(game().code == "chess"_L1)
{
    keepsBoard = true;
    turnTime = TurnTime::Left;
    showsRecords = true;
    titleForm = u"%1\n%2 Gold"_s;
    startSound = u"start_match"_s;
    endStyle.over = 0;
    endStyle.leaving = 3;
    endStyle.drawIsSilent = true;
    leaving()->tellsServer = true;
}

void ChessTable::created()
{
    // Must come first: both ways of opening read messages by the board's rules.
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
    server().listen("ASK_DRAW", this, [](InMessage &) {},
                    [](InMessage &push) { return push.atEnd(); });
    connect(m_board, &ChessBoard::wished, this, &ChessTable::wish);
    // Closing the card without a choice takes back the move that the board expects. promote()
    // resets m_promotion before it closes the card, so a move already sent isn't withdrawn here.
    connect(m_card, &SlidingCard::closed, this, [this](const QString &page) {
        if (page == u"promotion" && std::exchange(m_promotion, {-1, -1}).first >= 0)
            m_board->expectNothing();
    });
    for (const Seat *seat : seats()->all())
        connect(seat, &Seat::changed, this, &ChessTable::updateControls);
    // The result has gone when its card is neither pending nor open and the outcome text is empty.
    // Card or text may finish last, so both signals run the same test.
    const auto onGone = [this] {
        if (!m_showingResult.isRunning() && !m_card->isVisible() && m_outcome.text().isEmpty())
            endResult();
    };
    connect(m_card, &SlidingCard::pageChanged, this, onGone);
    connect(&m_outcome, &PassingText::changed, this, onGone);

    GlobalState::clientMode = GlobalState::table.plays;
    SeatedTable::created();
    listen("START_MATCH", &ChessTable::onStartMatch,
           [this](InMessage &push) { return readsAsStart(push, m_board->rules()); });
    if (const QString notice = std::exchange(GlobalState::pendingToast, {}); !notice.isEmpty())
        leaving()->notice()->show(notice, 3);
    server().askQuietly(OutMessage("GET_TABLE_DATA").writeAscii(GlobalState::table.path()), this,
                        [this](InMessage &reply) { onTableData(reply); });
}

void ChessTable::onTableData(InMessage &reply)
{
    const std::optional<ZoneTableData> data = readZoneTableData(reply);
    if (!data)
        return;
    const TableTerms terms(data->options);
    askBet(data->betLevel);
    m_limits = terms.game() + u'\n' + terms.move();
    Q_EMIT changed();
    // openLive() took the mode from table.plays, so somebody who played before he went to his past
    // matches asks for a seat again.
    if (GlobalState::clientMode == 1 && !seats()->own())
        m_mode.ask(1);
}

// Its room may not have known it.
void ChessTable::askBet(int level)
{
    server().askQuietly(OutMessage("LIST_BET_AMT"), this, [=, this](InMessage &reply) {
        // A failed reply and a level outside the list both give 0, which leaves the bet alone.
        // With bets of 100, 500 and 1000, level 1 shows 500.
        const qint32 bet = readBets(reply).value_or(QList<qint32>()).value(level);
        if (bet > 0)
            showBet(GlobalState::table.bet = bet);
    });
}

// A match holds him also when the seat opposite has been left: he can still win it.
void ChessTable::goBack()
{
    if (m_isReplay)
        Scenes::instance().load(u"ReviewMatchScene"_s);
    else if (leaving()->isRegistered())
        leaving()->changeMind(); // also while he reads the result
    else if (!hasSeatInMatch())
        leaving()->backToTableList();
    else
        m_card->open(u"leave"_s);
}

// The list of matches leads back to this table.
void ChessTable::openHistory()
{
    if (isSecondTap())
        return;
    KeptSeat::hold(seats()->own(), m_board->rules());
    GlobalState::reviewReturnScene = Scenes::instance().current();
    Scenes::instance().load(u"ReviewMatchScene"_s);
}

void ChessTable::changeClientMode(int mode)
{
    if (!isSecondTap())
        m_mode.ask(mode);
}

QString ChessTable::rankOf(int slot) const
{
    const Seat *seat = seats()->takenAt(slot);
    if (!seat)
        return {};
    const QString level = u"Level %1"_s.arg(seat->player().level);
    return m_points.contains(slot) ? u"%1\n%2 điểm"_s.arg(level).arg(m_points[slot]) : level;
}

void ChessTable::updateControls()
{
    // Starting needs both seats taken and inviting needs a free one, so the two are never true
    // together. An invitation also waits until the board has pieces.
    m_canStart =
        !isPlaying && !m_isPausing && seats()->isOwnerMe() && seats()->taken().size() == 2;
    m_canInvite =
        !isPlaying && !m_board->position().pieces().isEmpty() && seats()->taken().size() < 2;
    const std::tuple buttons(isSeated(), hasSeatInMatch(), m_canStart, m_canInvite);
    if (std::exchange(m_buttons, buttons) != buttons)
        buttonsChanged();
    m_points.removeIf([this](QHash<int, int>::iterator points) {
        return !seats()->takenAt(points.key()); // he has left
    });
    // m_players has the names from when a board was last laid, so whoever sat down since then
    // differs from it.
    for (const Seat *seat : seats()->taken()) {
        const SeatPlayer &player = seat->player();
        if (player.nickName != m_players.value(player.slotId).nickName)
            m_clocks.forget(player.slotId); // it was that of who sat there before
    }
    m_ranks = {rankOf(0), rankOf(1)};
    Q_EMIT changed();
}

void ChessTable::startMatch()
{
    if (isSecondTap())
        return;
    sendMove(OutMessage("START_MATCH"), [this] {
        m_canStart = false;
        m_buttons = {}; // when it comes back it is another one
        Q_EMIT changed();
    });
}

void ChessTable::invite()
{
    if (!isSecondTap())
        m_guests->open();
}

void ChessTable::offerDraw()
{
    if (!isSecondTap())
        say("ASK_DRAW", m_offersDraw);
}

void ChessTable::surrender()
{
    say("SURRENDER", m_surrenders);
    m_card->close();
}

// Once: what it brings about may take a while to show.
void ChessTable::say(Command wish, bool &isUnderWay)
{
    // The callback clears the flag through its reference, so it must be a member of the table and
    // not a local.
    if (std::exchange(isUnderWay, true))
        return;
    server().tell(OutMessage(wish), this);
    server().callWhenOverdue(this, 0, [this, &isUnderWay] {
        isUnderWay = false;
        Q_EMIT changed();
    });
    Q_EMIT changed();
}

// Whenever the player has another seat, or none.
void ChessTable::showState()
{
    // The side comes first, since changed() from updateControls() makes QML read seenFromBlack
    // again.
    turnToOwnSide();
    updateControls();
    m_mode.seatsChanged();
}

void ChessTable::turnToOwnSide()
{
    const Seat *own = seats()->own();
    // Slot 0 is red, the other black, and a watcher has no side. A change of seat during a result
    // is made up for by endResult().
    if (!m_hasResult) {
        m_board->setOwner(!own                         ? ChessBoard::Side::None
                          : own->player().slotId == 0 ? ChessBoard::Side::Red
                                                      : ChessBoard::Side::Black);
    }
}

void ChessTable::endResult()
{
    // Does nothing without a result, so readBoard() can call it before each board. The flag must
    // be down before turnToOwnSide(), which otherwise leaves the board as it is.
    if (!std::exchange(m_hasResult, false))
        return;
    seats()->stayPut(false);
    turnToOwnSide();
    updateControls();
}

void ChessTable::fillSeat()
{
    if (isSeated() && m_canInvite)
        m_guests->open();
    else if (!isSeated() && !m_isReplay)
        changeClientMode(1);
}

void ChessTable::showMatchPoints(const QHash<int, int> &ofSlots)
{
    // Slots that aren't given keep their points, until updateControls() drops those of empty
    // seats.
    m_points.insert(ofSlots);
    updateControls();
}

bool ChessTable::refuseMove(Command command, const QString &why)
{
    // Both go out through say() and not sendMove(), so their refusal never reaches the base class,
    // even when nothing is shown.
    if (command == "ASK_DRAW" || command == "SURRENDER") {
        if (isPlaying) // else the match has ended before it
            remark()->show(why, 3);
        return true;
    }
    return SeatedTable::refuseMove(command, why);
}

void ChessTable::showChatPanels(const QString &player, const QString &text, const QString &emoticon)
{
    if (!m_isReplay)
        SeatedTable::showChatPanels(player, text, emoticon);
}

void ChessTable::balanceChanged(int slot, qint64 chip, qint64 man)
{
    if (!m_isReplay)
        SeatedTable::balanceChanged(slot, chip, man);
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
    // The recorded players are loaded into the seats like live ones, so that updateControls()
    // finds them there and writes their ranks.
    TableData data;
    data.players = record->players;
    seats()->load(data);
    showBet(record->bet);
    m_replay.load(m_board, *record, game().title.toString());
    updateControls();
    callLater(this, BeforeStory, [this] { m_card->open(u"story"_s); });
}
