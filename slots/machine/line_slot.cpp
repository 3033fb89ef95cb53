#include "slots/machine/line_slot.h"

#include "core/global_state.h"
#include "core/sound_manager.h"
#include "engine/last_taps.h"
#include "engine/scenes.h"
#include "lobby/payments/recharge_panel.h"
#include "lobby/settings/setting_control.h"
#include "shell/chat_box.h"

using namespace Qt::StringLiterals;

LineSlot::LineSlot(const SlotValues &values, const Commands &commands, const QString &music,
                   QQuickItem *parent)
    : SlotMachine(values, new Honours(commands.honours, Honours::Both::Pots, commands.otherWins),
                  parent),
      m_commands(commands), m_music(music)
{
    connect(this, &LineSlot::coveredChanged, this, &LineSlot::makeRoom);
    connect(this, &LineSlot::awayChanged, this, &LineSlot::makeRoom);
    connect(&server(), &ServerConnection::answeredLate, this, &LineSlot::askFreeSpins); // it may have been a spin
}

void LineSlot::created()
{
    SoundManager::instance().playBackgroundSound(m_music);
    m_ticker->hide();
    makeRoom();
    server().askQuietly(OutMessage("HONOUR"), this, [this](InMessage &reply) {
        const QStringList honours = reply.readStringList();
        m_ticker->onLoginSuccess(honours);
        m_ticker->setVisible(reply.isOk() && !honours.isEmpty());
    });
}

void LineSlot::makeRoom()
{
    if (Shell *shell = Shell::instance())
        shell->showLauncher(GlobalState::isLoggedIn && !isCovered() && !m_isAway);
}

void LineSlot::opened()
{
    askOnce(OutMessage(m_commands.info), [this](InMessage &reply) { return readInfo(reply); });
}

bool LineSlot::readInfo(InMessage &reply)
{
    const QList<int> bets = reply.readRows(reply.readByte(), [&] { return reply.readInt(); });
    if (!reply.isOk() || bets.isEmpty())
        return false;
    levels()->setAmounts(bets);
    askFreeSpins();
    const QList<Prize> prizes = readPrizes(reply);
    if (reply.isOk())
        setPayTable(prizes);
    return true;
}

void LineSlot::openBets()
{
    if (isPlaying())
        return;
    if (isClosedByServer()) {
        Scenes::instance().load(Scenes::instance().current());
        return;
    }
    opened(); // the server may have refused them before
    Q_EMIT betsOpened();
}

void LineSlot::chooseBet(int level)
{
    chooseBet(level, level == trialLevel());
}

void LineSlot::chooseBet(int level, bool isTrial)
{
    if (isPlaying())
        return;
    setTrial(isTrial);
    if (m_isTrial && lines()->count() == 0)
        lines()->choose(LineChoice::All); // there they can't be chosen
    if (m_isTrial || keptBet() == 0)
        levels()->choose(level); // what free spins keep is no choice for those that he pays
    clearWin();
    betChosen();
}

void LineSlot::betChosen()
{
    if (m_commands.freeSpinsComeFirst)
        return;
    setFreeSpins(m_known.value(levels()->bet()));
    askFreeSpins();
}

void LineSlot::changeTrial()
{
    if (isPlaying())
        return;
    const int before = levels()->chosen();
    setTrial(!m_isTrial);
    if (m_isTrial)
        lines()->choose(LineChoice::All);
    if (levels()->chosen() != before)
        betChosen();
    clearWin();
    Q_EMIT stakeChanged();
}

void LineSlot::setTrial(bool isTrial)
{
    if (m_isTrial == isTrial)
        return;
    m_isTrial = isTrial;
    m_freeOnTrial = 0;
    if (m_isTrial) {
        m_realLines = lines()->states();
        m_realLevel = levels()->chosen();
    } else {
        lines()->setStates(m_realLines);
        levels()->choose(m_realLevel);
    }
}

void LineSlot::setFreeSpins(const FreeSpins &spins)
{
    m_free = spins;
    m_known[spins.bet] = spins;
    Q_EMIT stakeChanged();
}

void LineSlot::askFreeSpins()
{
    const int bet = levels()->bet();
    const auto onReply = [=, this, landed = m_landed](InMessage &reply) {
        if (landed != m_landed)
            return askFreeSpins(); // it may be older than the last spin, and bring one back
        FreeSpins spins{std::max(0, reply.readInt()), bet, {}};
        reply.readInt();
        spins.lines = readLines(reply.readString());
        if (m_commands.freeSpinsComeFirst)
            spins.bet = reply.readInt();
        const bool isCurrent = m_commands.freeSpinsComeFirst
                                   ? spins.left == 0 || levels()->amounts().contains(spins.bet)
                                   : bet == levels()->bet();
        if (reply.isOk() && isCurrent)
            setFreeSpins(spins);
    };
    OutMessage question(m_commands.freeSpins);
    if (!m_commands.freeSpinsComeFirst)
        question.writeInt(bet).writeString(code());
    server().askQuietly(question, this, onReply);
}

// "0-4-9", by their places in the table.
QList<int> LineSlot::readLines(const QString &text) const
{
    QList<int> found;
    for (const QString &number : text.split(u'-', Qt::SkipEmptyParts)) {
        bool isNumber = false;
        const int line = number.toInt(&isNumber);
        if (isNumber && line >= 0 && size_t(line) < values().lines.size())
            found << line;
    }
    return found;
}

Stake LineSlot::stake() const
{
    Stake stake = SlotMachine::stake();
    stake.isTrial = m_isTrial;
    stake.isFree = !m_isTrial && m_free.left > 0;
    if (stake.isFree) {
        stake.bet = m_free.bet;
        if (!m_free.lines.isEmpty())
            stake.lines = m_free.lines;
    }
    return stake;
}

void LineSlot::landed(const Stake &stake, const SpinResult &result)
{
    if (!stake.isTrial) {
        ++m_landed;
        const bool areKnown = m_free.left > 0 && !m_free.lines.isEmpty(); // as the server has named them
        FreeSpins spins = areKnown ? m_free : FreeSpins{0, stake.bet, stake.lines};
        spins.left = result.freeSpins;
        setFreeSpins(spins);
        if (stake.isFree && this->stake().total() > stake.total())
            setAutoSpin(false); // he has seen it play for less
        if (stake.isFree && !this->stake().isFree)
            LastTaps::instance().isNew(this); // who taps on means another free one
        return;
    }
    m_freeOnTrial = result.freeSpins;
    Q_EMIT stakeChanged();
}

void LineSlot::rest()
{
    SlotMachine::rest();
    if (isPlaying())
        askFreeSpins(); // it isn't known whether the spin was one of them
}

OutMessage LineSlot::spinMessage(const Stake &stake) const
{
    OutMessage message(m_commands.spin);
    writeStake(message, stake);
    return message.writeByte(stake.isTrial).writeString(code()).writeByte(1);
}

std::optional<SpinResult> LineSlot::readSpin(InMessage &answer) const
{
    SpinResult result;
    readSymbols(answer, values().lines, result);
    result.won = answer.readInt();
    result.freeSpinsWon = answer.readByte();
    result.bonus = answer.readByte();
    result.isBigWin = answer.readByte() == 1;
    result.isPot = answer.readByte() == 1;
    result.freeSpins = std::max(0, answer.readInt());
    return answer.isOk() ? std::optional(result) : std::nullopt;
}

void LineSlot::openRecharge()
{
    if (isPlaying())
        return;
    const auto makeWay = [this](bool isAway) {
        m_isAway = isAway;
        Q_EMIT awayChanged();
    };
    makeWay(true);
    auto *panel = shell<RechargePanel>();
    connect(panel, &RechargePanel::closed, this, [=] { makeWay(false); }, Qt::SingleShotConnection);
    panel->open();
}

void LineSlot::openSettings()
{
    shell<SettingControl>()->openSettingPanel();
}

void LineSlot::openChat()
{
    shell<ChatBox>()->showChatBox(Chat::General);
}

void LineSlot::leave()
{
    SoundManager::instance().playUISound(u"sl7_click"_s);
    callLater(this, 0.1, [] { Scenes::instance().load(u"Lobby"_s); });
}
