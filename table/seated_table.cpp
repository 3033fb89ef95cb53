#include "table/seated_table.h"

#include "core/formats.h"
#include "core/global_state.h"
#include "core/notices.h"
#include "core/player_profile.h"
#include "core/sound_manager.h"
#include "lobby/setting_control.h"
#include "shell/chat_box.h"
#include "shell/invitations.h"
#include "shell/player_info.h"

using namespace Qt::StringLiterals;

SeatedTable::SeatedTable(const QString &gameCode, const QString &name, QQuickItem *parent)
    : Controller(parent), OpenTable(gameCode), m_game(*findGame(gameCode)), m_name(name)
{
}

void SeatedTable::created()
{
    listen("KICK_PLAYER", &SeatedTable::onKickPlayer);
    listen("ENTER_STATE", &SeatedTable::onEnterState);
    listen("SET_TURN", &SeatedTable::onSetTurn);
    listen("SLOT_IN_TABLE_CHANGED", &SeatedTable::onSlotInTableChanged);
    listen("OWNER_CHANGED", &SeatedTable::onOwnerChanged);
    listen("START_MATCH", &SeatedTable::onStartMatch);
    showBet(GlobalState::betText);
    getTableDataEx();
}

// The table list knows either the amount or its position in the list of bets.
void SeatedTable::showBet(const QString &bet)
{
    if (!bet.startsWith(u'-')) {
        const qint64 amount = GameUtil::parseMoney(bet).value_or(0);
        m_title = u"%1 - %2 Gold"_s.arg(m_name, GameUtil::formatMoney(amount));
        Q_EMIT titleChanged();
        return;
    }
    server().ask(OutMessage("LIST_BET_AMT"), this, [this, position = -bet.toInt()](InMessage &reply) {
        QList<int> amounts;
        for (int left = reply.readByte(); left > 0 && reply.isOk(); --left)
            amounts << reply.readInt();
        if (!reply.isOk() || position >= amounts.size())
            return;
        GlobalState::betText = GameUtil::formatMoney(amounts[position]);
        showBet(GlobalState::betText);
    });
}

void SeatedTable::getTableDataEx()
{
    server().send(OutMessage("GET_TABLE_DATA_EX").writeAscii({}), this,
                  std::bind_front(&SeatedTable::onTableDataEx, this));
}

void SeatedTable::onTableDataEx(InMessage &reply)
{
    const TableData data = readTableData(reply);
    const Step layBoard = data.isPlaying ? readBoard(reply, Board::Found) : Step();
    if (!reply.isOk())
        return;
    clearMatch();
    isPlaying = data.isPlaying;
    m_states = data.states;
    m_state = data.states.value(data.state);
    m_seats->load(data);
    if (layBoard)
        layBoard();
    follow(data.turn);
    if (m_seats->own())
        enterState(m_state);
}

void SeatedTable::onStartMatch(InMessage &push)
{
    skipMatchPoints(push);
    const Step layBoard = readBoard(push, Board::Dealt);
    if (!push.isOk())
        return;
    clearMatch();
    m_countdown.stop();
    isPlaying = true;
    SoundManager::instance().playUISound(u"card_start"_s);
    layBoard();
}

void SeatedTable::clearMatch()
{
    m_matchEnd.cutShort();
    m_felt->clear();
    m_seats->endTurns();
    for (Seat *seat : m_seats->all())
        seat->endMatch();
}

bool SeatedTable::holdsPlayer() const
{
    return isPlaying && holdsCards() && m_seats->taken().size() >= 2;
}

void SeatedTable::onKickPlayer(InMessage &push)
{
    const int status = push.readByte();
    const QString text = push.readString();
    if (!push.isOk())
        return;
    if (status == 2)
        m_leaving.beKicked(text);
    else if (status == -1)
        GameUtil::showMessage(text);
}

void SeatedTable::onEnterState(InMessage &push)
{
    const int id = push.readByte();
    if (!push.isOk() || !m_states.contains(id))
        return;
    m_state = m_states[id];
    enterState(m_state);
}

void SeatedTable::onSetTurn(InMessage &push)
{
    const Turn turn = readTurn(push);
    if (push.isOk())
        follow(turn);
}

void SeatedTable::follow(const Turn &turn)
{
    if (turn.slot != Turn::Countdown)
        startTurn(turn);
    else if (m_leaving.isRegistered())
        m_leaving.backToTableList();
    else if (turn.length > turn.elapsed)
        m_countdown.start(turn.length - turn.elapsed);
    else
        m_countdown.stop();
}

void SeatedTable::startTurn(const Turn &turn)
{
    if (turn.length <= 0)
        return;
    m_seats->endTurns();
    if (Seat *seat = m_seats->of(turn.slot))
        seat->startTurn(turn.length, turn.elapsed);
}

void SeatedTable::onSlotInTableChanged(InMessage &push)
{
    const SeatPlayer player = readSeatChange(push);
    if (!push.isOk())
        return;
    const Seat *own = m_seats->own();
    m_seats->change(player);
    // The seats have moved away from the cards that lie with them.
    if (m_seats->own() != own && m_matchEnd.isRunning())
        m_felt->clear();
    else if (m_seats->own() != own && isPlaying)
        getTableDataEx();
    if (m_seats->taken().size() < 2)
        m_countdown.stop();
}

void SeatedTable::onOwnerChanged(InMessage &push)
{
    const int slot = push.readByte();
    if (push.isOk())
        m_seats->setOwner(slot);
}

void SeatedTable::balanceChanged(int slot, qint64 chip, qint64 man)
{
    if (Seat *seat = m_seats->of(slot))
        seat->setBalance(chip, man);
}

void SeatedTable::sendMove(const OutMessage &move, const std::function<void()> &onAccepted)
{
    if (m_move)
        return;
    m_move = move.command();
    const auto onReply = [=, this](InMessage &) {
        m_move.reset();
        if (onAccepted)
            onAccepted();
    };
    server().send(move, this, onReply, [this](RequestEnd) { m_move.reset(); }, false);
}

bool SeatedTable::refuseMove(Command command, const QString &why)
{
    if (m_move != command)
        return false;
    m_remark.show(why, 3);
    return true;
}

void SeatedTable::showChatPanels(const QString &player, const QString &text,
                                 const QString &emoticon)
{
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
    if (!seat->isTaken()) {
        shell<Invitations>()->sendInvite();
        return;
    }
    const auto show = [seat, player = seat->player()](bool isFriend, PlayerInfo::Mode mode) {
        const QString avatar = seat->avatar()->source();
        shell<PlayerInfo>()->showPlayerInfo(
            {player.playerId, player.nickName, player.chip, player.man, isFriend, avatar}, mode);
    };
    if (seat == m_seats->own()) {
        show(true, PlayerInfo::Mode::Me);
        return;
    }
    askPlayerProfile(seat->player().playerId, this, [=, this](const PlayerProfile &profile) {
        show(profile.isFriend,
             m_seats->isOwnerMe() ? PlayerInfo::Mode::Kick : PlayerInfo::Mode::Other);
    });
}

void SeatedTable::showChatBox()
{
    shell<ChatBox>()->showChatBox(Chat::Table);
}

void SeatedTable::openSettingPanel()
{
    shell<SettingControl>()->openSettingPanel();
}
