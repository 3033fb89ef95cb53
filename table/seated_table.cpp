/*
 * Carries a table through its matches: what the server pushes about seats, owner, states, match
 * start and match end is read completely first, and changes nothing if it can't be read. created()
 * hooks up these pushes and then asks for the table's data, which bring the known states and the
 * players. A match start clears the last match before the new board is laid; a match end hands
 * over the results and leaves the table standing. Payments are parked in m_paid meanwhile, so that
 * a balance doesn't give away a result that nobody can see yet.
 */
#include "table/seated_table.h"

#include "core/formats.h"
#include "core/global_state.h"
#include "core/money_manager.h"
#include "core/notices.h"
#include "core/sound_manager.h"
#include "lobby/settings/setting_control.h"
#include "shell/chat_box.h"
#include "shell/invitations.h"
#include "shell/player_info.h"

using namespace Qt::StringLiterals;

// The game code must be one that findGame() knows, as its result is dereferenced unchecked. The
// felt and the seats are still null here, so whatever needs them waits for created().
SeatedTable::SeatedTable(const QString &gameCode, const QString &name, QQuickItem *parent)
    : Controller(parent), OpenTable(gameCode), OwnMove(this), m_game(*findGame(gameCode)), m_name(name)
{
}

// What a player is told who hasn't asked to go.
enum KickStatus { Warned = -1, PutOut = 2 };

void SeatedTable::created()
{
    constexpr double UsualLoading = 0.5;
    // Only these two statuses are taken as a push; a message with another one isn't meant for this
    // handler.
    listen("KICK_PLAYER", &SeatedTable::onKickPlayer, [](InMessage &push) {
        const int status = push.readByte();
        push.readString();
        return status == PutOut || status == Warned;
    });
    listen("ENTER_STATE", &SeatedTable::onEnterState);
    listen("SET_TURN", &SeatedTable::onSetTurn);
    listen("SLOT_IN_TABLE_CHANGED", &SeatedTable::onSlotInTableChanged);
    listen("OWNER_CHANGED", &SeatedTable::onOwnerChanged);
    listen("START_MATCH", &SeatedTable::onStartMatch,
           [](InMessage &) { return true; }); // the answer to another table may still be due
    listen("GAMEOVER", &SeatedTable::onGameOver);
    connect(m_felt, &Felt::cleared, this, [this] {
        for (Seat *seat : m_seats->all())
            seat->loseCards();
    });
    // A payment to his own seat that showPaid() has held back gets its chance here. If the result
    // is still hidden, it stays in m_paid for a later call.
    connect(&MoneyManager::instance(), &MoneyManager::winReleased, this, [this] {
        if (!hidesBalances())
            showPaid();
    });
    // The loading sign appears only if the data take longer than half a second; their arrival
    // stops this timer.
    m_slowLoading = callLater(this, UsualLoading, [this] { setLoading(true); });
    setState({});
    showBet(GlobalState::table.bet);
    getTableDataEx();
}

void SeatedTable::showBet(qint64 bet)
{
    m_title = titleForm.arg(m_name, GameUtil::formatMoney(bet));
    Q_EMIT titleChanged();
}

void SeatedTable::onStartMatch(InMessage &push)
{
    const QHash<int, int> points = readMatchPoints(push);
    // This only reads. The returned step lays the cards further down, after clearMatch(), which
    // would otherwise sweep them off the felt again.
    const Step layBoard = readBoard(push, Board::Dealt);
    if (!push.isOk())
        return;
    endMove();
    showMatchPoints(points);
    // A turn announced before its match already belongs to this one, so its ring must go on.
    if (!m_isTurnOfNext)
        m_seats->endTurns();
    clearMatch();
    m_seats->settle(); // cards are dealt to where they stand
    endCountdown();
    isPlaying = true;
    m_matchEnd.rememberPlayers();
    SoundManager::instance().playUISound(startSound);
    layBoard();
}

void SeatedTable::onGameOver(InMessage &push)
{
    const QList<MatchResult> results = readResults(push);
    // m_results is empty from clearMatch() on, so the first results of a match count even if they
    // equal those of the match before.
    if (!push.isOk() || results == m_results) // told twice
        return;
    m_results = results;
    m_turnSlot = -1; // the next match may begin with the same player
    m_turnSound.stop();
    endMove();
    m_seats->endTurns();
    setState({});
    matchEnded(results);
    m_matchEnd.show(results);
}

void SeatedTable::clearMatch()
{
    m_matchEnd.cutShort();
    // Whatever is still owed is shown now, without asking hidesBalances(): the result it could
    // give away is being cleared.
    showPaid();
    m_seats->coins()->delCoins();
    m_results.reset();
    m_felt->clear();
    for (Seat *seat : m_seats->all())
        seat->endMatch();
    holdSeats(false);
    Q_EMIT companyChanged();
}

// A board does so by itself.
void SeatedTable::holdSeats(bool hold)
{
    if (!keepsBoard)
        m_seats->stayPut(hold);
}

QString SeatedTable::amountText(qint64 amount) const
{
    // The sign is set apart from the number: -500 gives "-" and formatMoney(500), and 0 gets a
    // "+".
    return (amount < 0 ? u"-"_s : u"+"_s) + GameUtil::formatMoney(std::abs(amount));
}

// Its scene asks before it is complete. Who has just lost his seat still looks at his own match.
bool SeatedTable::watches() const
{
    return m_seats && !m_seats->own() && !m_seats->ownPlace() && !m_seats->taken().isEmpty();
}

bool SeatedTable::isAlone() const
{
    return m_seats && m_seats->own() && m_seats->taken().size() == 1 && !isPlaying
           && !m_matchEnd.isRunning();
}

bool SeatedTable::isDealtIn() const
{
    return isPlaying && m_seats->own() && holdsCards() && m_seats->taken().size() >= 2;
}

void SeatedTable::onKickPlayer(InMessage &push)
{
    const int status = push.readByte();
    const QString text = push.readString();
    if (!push.isOk())
        return;
    if (status == PutOut && !isChess(m_game.code)) // nobody is put out of a board
        m_leaving.beKicked(text);
    else if (status == Warned)
        GameUtil::showMessage(text);
}

void SeatedTable::onEnterState(InMessage &push)
{
    const int id = push.readByte();
    // Once the table's data have named the states, an unknown id is ignored. Before that any id is
    // accepted, and line up with its meaning when the data come.
    if (!push.isOk() || (!m_states.contains(id) && !m_states.isEmpty()))
        return;
    if (id != m_state.id)
        endMove();
    else if (isMoving())
        return; // told again, it says nothing of his move
    setState(m_states.value(id, {id, {}, 0})); // while the table loads, nobody knows what it means
}

void SeatedTable::setState(const TableState &state)
{
    // Only a real change of state drops a late move and restarts the time in which a tap counts as
    // meant for the old buttons. showState() runs either way.
    if (m_state.id != state.id) {
        dropLateMove();
        buttonsChanged();
    }
    m_state = state;
    Q_EMIT companyChanged();
    showState();
}

void SeatedTable::onSlotInTableChanged(InMessage &push)
{
    const SeatPlayer player = readSeatChange(push);
    if (!push.isOk())
        return;
    // Kept by slot, so the latest news of a seat wins. Table data already on their way may be
    // older than this, and it is applied again after they are loaded.
    m_seatChanges[player.slotId] = player;
    changeSeat(player);
}

void SeatedTable::changeSeat(const SeatPlayer &player)
{
    // Both are noted before the change, to be compared with what the seats say after it.
    const Seat *own = m_seats->own();
    Seat *owner = m_seats->ofOwner();
    const bool isHisMatch = m_seats->ownPlace() && (isPlaying || m_matchEnd.isShown());
    if (isHisMatch)
        holdSeats(true); // beside the cards that tell how it goes
    m_seats->change(player);
    m_paid.remove(player.slotId); // he is told with what he has
    // While the results are shown, his own seat keeps its cards even if he has just lost it.
    const Seat *reader = m_matchEnd.isShown() ? own : nullptr;
    const bool isOver = !isPlaying && !m_matchEnd.isRunning();
    if (Seat *seat = m_seats->at(player.slotId); seat && !seat->isTaken() && isOver && seat != reader)
        seat->endMatch(); // results that stay on the table go with him
    if (m_seats->own() != own)
        setState({}); // he watches, or has just sat down
    if (own && !m_seats->own())
        seatLost();
    // The view changes when he sits down or loses his seat. During a match the data are asked for
    // anew; outside one the felt is cleared, unless his own match is still to be seen there.
    if (m_seats->own() != own && isInMatch()) {
        getTableDataEx(); // how it looks from there
    } else if (m_seats->own() != own && !isHisMatch) {
        m_felt->clear();
        holdSeats(false);
    }
    if (m_seats->taken().size() < 2)
        endCountdown();
    if (m_seats->ofOwner() != owner)
        ownershipChanged(owner);
    Q_EMIT companyChanged();
}

void SeatedTable::endCountdown()
{
    countDown(0);
    m_leaving.matchBeginsIn(0);
}

void SeatedTable::onOwnerChanged(InMessage &push)
{
    const int slot = push.readByte();
    if (!push.isOk())
        return;
    Seat *before = m_seats->ofOwner();
    m_seats->setOwner(slot);
    ownershipChanged(before);
}

// The server may pay just before it tells that the match is over.
void SeatedTable::balanceChanged(int slot, qint64 chip, qint64 man)
{
    constexpr double JustBefore = 0.2;
    payLater(slot, chip, man);
    // If the match end arrives within this time and its results are awaited, the payment stays
    // parked; otherwise it shows after 0.2 seconds.
    callLater(this, JustBefore, [this] {
        if (!hidesBalances())
            showPaid();
    });
}

void SeatedTable::showBalance(int slot, qint64 chip, qint64 man)
{
    // An older parked payment must not overwrite this balance later.
    m_paid.remove(slot);
    if (Seat *seat = m_seats->takenAt(slot))
        seat->setBalance(chip, man);
}

void SeatedTable::payLater(int slot, qint64 chip, qint64 man)
{
    if (const Seat *seat = m_seats->takenAt(slot))
        m_paid[slot] = {seat->player().playerId, chip, man};
}

void SeatedTable::showPaid()
{
    const bool isWinHeld = MoneyManager::instance().isWinHeld();
    // The map is emptied before the loop, because showBalance() removes entries from m_paid and a
    // held win is put back into it; walking m_paid itself would break the iteration.
    const QHash<int, Paid> paid = std::exchange(m_paid, {});
    for (auto each = paid.begin(); each != paid.end(); ++each) {
        const Seat *seat = m_seats->takenAt(each.key());
        if (!seat || seat->player().playerId != each->playerId)
            continue;
        if (isWinHeld && seat == m_seats->own())
            m_paid[each.key()] = *each; // it may be of what he plays beside the table
        else
            showBalance(each.key(), each->chip, each->man);
    }
}

QList<Card *> SeatedTable::takeFromStack(Seat *seat, const QList<int> &ids)
{
    const QList<Card *> cards = m_felt->put(ids, true, seat->stack());
    // Scaled to the height of the stack: a stack 60 high and a card 120 high give 0.5.
    for (Card *card : cards)
        card->setScaling(seat->stack()->height() / card->height());
    // A seat without a counted stack stays so. Otherwise the count stops at 0: 3 cards less 5 ids
    // leave 0, not -2.
    if (seat->cards() != Seat::NoStack)
        seat->setCards(std::max(0, seat->cards() - int(ids.size())));
    return cards;
}

int SeatedTable::clothOfBet()
{
    constexpr int LevelsOfCloth = 4;
    // Whole division makes steps of four levels: 0 to 3 give 0, 4 to 7 give 1, and from 8 on it
    // stays 2.
    return std::clamp(GlobalState::table.betLevel / LevelsOfCloth, 0, 2);
}

bool SeatedTable::showRemark(const QString &text)
{
    m_remark.show(text, 5);
    return true;
}

bool SeatedTable::refuseMove(Command command, const QString &why)
{
    if (command == "GET_TABLE_DATA_EX") {
        // getTableDataEx() reads this when it decides whether to try again, and shows it if it
        // gives up.
        m_refusal = why; // nothing to tell before the second attempt
        return true;
    }
    if (!awaits(command))
        return false;
    showRefusal(why);
    return true;
}

void SeatedTable::showRefusal(const QString &why)
{
    // Remembered so that the start of his own turn hides this remark, but not another one that has
    // replaced it.
    m_moveRefusal = why;
    m_remark.show(why, 3);
}

void SeatedTable::showChatPanels(const QString &player, const QString &text,
                                 const QString &emoticon)
{
    // Who has no seat here gets no bubble. An emoticon takes precedence over the text.
    Seat *seat = m_seats->ofPlayer(player);
    if (!seat)
        return;
    if (emoticon.isEmpty())
        seat->say(text);
    else
        seat->showEmoticon(Chat::pictureOf(emoticon));
}

void SeatedTable::showPlayerInfo(Seat *seat)
{
    if (isMoving() || isSecondTap())
        return; // he has tapped a button that is gone now
    if (!seat->isTaken()) {
        fillSeat();
        return;
    }
    const SeatPlayer &player = seat->player();
    // The id is compared too, as he may have no seat that counts as his own. Being himself goes
    // before the right to kick, so an owner can't be offered to kick himself.
    const bool isOwn = seat == m_seats->own() || player.playerId == GlobalState::playerId;
    const bool canKick = ownerCanKick && m_seats->isOwnerMe();
    const auto mode = isOwn     ? PlayerInfo::Mode::Me
                      : canKick ? PlayerInfo::Mode::Kick
                                : PlayerInfo::Mode::Other;
    shell<PlayerInfo>()->showPlayerInfo(
        {player.playerId, player.nickName, player.chip, player.man, seat->avatar()->source()}, mode,
        showsRecords);
}

void SeatedTable::fillSeat()
{
    shell<Invitations>()->sendInvite();
}

void SeatedTable::showChatBox()
{
    shell<ChatBox>()->showChatBox(Chat::Table);
}

void SeatedTable::openSettingPanel()
{
    shell<SettingControl>()->openSettingPanel();
}
