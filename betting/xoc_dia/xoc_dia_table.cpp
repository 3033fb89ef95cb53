#include "betting/xoc_dia/xoc_dia_table.h"

#include "core/sound_manager.h"
#include "engine/scenes.h"

using namespace Qt::StringLiterals;

static const SceneName xocDia{u"XocDia"_s, u"qrc:/Betting/XocDiaScene.qml"_s};

XocDiaTable::XocDiaTable(QQuickItem *parent) : SeatedTable(u"xocdia"_s, u"XÓC ĐĨA"_s, parent)
{
    ownerCanKick = true;
    sharesState = true;
    keepsBoard = true;
    tellsTimeLeft = true;
    startSound = u"start_match"_s;
}

void XocDiaTable::created()
{
    SeatedTable::created();
    listen("SET_PLAYER_ATTR", &XocDiaTable::onSetPlayerAttr);
    listen("DIVIDE_CHIP", &XocDiaTable::onDivideChip);
    listen("GAMEOVER", &XocDiaTable::onRoundOver); // its results have come before
    connect(&m_bets, &BetRound::changed, this, &XocDiaTable::betsChanged);
    connect(&m_bets, &BetRound::settled, this, [this] {
        Q_EMIT betsChanged();
        doAction(std::exchange(m_next, {}));
    });
}

SeatedTable::Step XocDiaTable::readBoard(InMessage &message, Board)
{
    QMap<int, QList<BetDoors::Bet>> bets;
    for (int left = message.readByte(); left > 0 && message.isOk(); --left) {
        const int slot = message.readByte();
        bets[slot] << BetDoors::readBets(message.readString());
        message.readByte();
    }
    QList<int> past;
    for (int left = message.readByte(); left > 0 && message.isOk(); --left)
        past << std::clamp(message.readByte(), 0, 4);
    return [=, this] {
        BetRound::Stakes own;
        for (auto entry = bets.begin(); entry != bets.end(); ++entry) {
            const Seat *seat = seats()->of(entry.key());
            for (const BetDoors::Bet &bet : seat ? *entry : QList<BetDoors::Bet>()) {
                m_doors->bet(seat, seat == seats()->own(), bet, tableBet());
                if (seat == seats()->own())
                    own[bet.door] += bet.amount;
            }
        }
        m_bets.setStakes(own);
        showRoad(past);
    };
}

void XocDiaTable::showRoad(const QList<int> &past)
{
    constexpr int Length = 20;
    m_oddRounds = int(std::count_if(past.begin(), past.end(), [](int reds) { return reds % 2; }));
    m_evenRounds = int(past.size()) - m_oddRounds;
    m_road = past.size() == Length ? past.sliced(1) : past;
    m_road << ToCome;
    Q_EMIT roadChanged();
}

void XocDiaTable::clearMatch()
{
    SeatedTable::clearMatch();
    m_fall.stop();
    m_doors->clear();
    m_plate->reset();
    m_sideBets->endRound();
    m_buyer = nullptr;
    m_phase.clear();
}

QStringList XocDiaTable::chipTexts() const
{
    QStringList texts;
    for (const int units : BetDoors::Units)
        texts << QString::number(units * tableBet());
    return texts;
}

void XocDiaTable::setCan(Can can)
{
    m_can = can;
    Q_EMIT canChanged();
}

void XocDiaTable::showStatus(const QString &text)
{
    m_status = text;
    Q_EMIT statusChanged();
}

void XocDiaTable::enterState(const TableState &state)
{
    if (!state.name.isEmpty() && state.name == m_phase)
        return; // told twice
    m_phase = state.name;
    const bool isDealer = seats()->isOwnerMe();
    const bool isPlayer = seats()->own() && !isDealer;
    endBetting();
    setCan(isDealer ? Can::WaitToSell : Can::Nothing);
    m_sideBets->close();
    if (state.name == u"shake") {
        showStatus(u"Nhà cái xóc đĩa"_s);
        startClock(0);
        m_plate->shake();
    } else if (state.name == u"bet" && isPlayer) {
        SoundManager::instance().playUISound(u"ready"_s);
        showStatus(u"Hãy chọn cửa để đặt"_s);
        setCan(Can::Bet);
        m_sideBets->open(tableBet());
    } else if (state.name == u"bet") {
        showStatus(u"Chờ người chơi đặt cửa"_s);
    } else if (state.name == u"sellGate") {
        showStatus(isDealer ? u"Nhà cái bắt đầu cân cửa"_s : u"Thời gian cân cửa"_s);
        if (isDealer)
            setCan(Can::Sell);
    } else if (state.name == u"buyGate" && isPlayer && !m_buyer) {
        setCan(Can::Buy);
    }
}

// What waits for an earlier bet doesn't go out any more, and what has gone out needs no answer: if it
// has been taken, the server tells it to all players.
void XocDiaTable::endBetting()
{
    m_next.clear();
    m_bets.close();
    m_bets.settle("BET");
    m_bets.settle("UNBET", false);
    m_isBalanceTold = false;
}

// A device that slept meanwhile may still be shaking when the bets begin.
void XocDiaTable::startTurn(const Turn &turn)
{
    if (currentState().name != u"shake" || !m_plate->isShaking())
        startClock(turn.length - turn.elapsed);
}

void XocDiaTable::countDown(int seconds)
{
    startClock(seconds);
    if (seconds > 0)
        showStatus(u"Nhà cái chuẩn bị xóc"_s);
    else if (seats()->taken().size() < 2)
        showStatus(u"Vui lòng chờ..."_s);
}

void XocDiaTable::startClock(int length)
{
    m_running.stop();
    m_clock.clear();
    Q_EMIT clockChanged();
    if (length > 0)
        m_running.start(this, runClock(length), RoutineEnds::WhenDestroyed);
}

// It ends on time, also for a device that slept meanwhile, and goes on showing a 1.
Routine XocDiaTable::runClock(int length)
{
    const double end = FrameClock::instance().bootTime() + length;
    for (int left = length; left > 0;
         left = int(std::lround(end - FrameClock::instance().bootTime()))) {
        m_clock = QString::number(left);
        Q_EMIT clockChanged();
        co_await seconds(1);
    }
}

void XocDiaTable::bet(int door, int units, const std::function<void()> &onAccepted)
{
    m_bets.bet(OutMessage("BET").writeShort(units).writeByte(door), {{door, units * tableBet()}},
               [=](bool isAccepted) {
                   if (isAccepted && onAccepted)
                       onAccepted();
               });
}

void XocDiaTable::doBet(int door)
{
    if (m_can != Can::Bet || !m_next.isEmpty()) // which comes first
        return;
    const int units = BetDoors::Units.at(size_t(std::max(0, m_units->index())));
    bet(door, units);
}

bool XocDiaTable::canTakeBack() const
{
    constexpr int Most = 3;
    return m_taken < Most && hasBets();
}

void XocDiaTable::doAction(const QString &name)
{
    if (name == u"buyGate" && m_can == Can::Buy) {
        if (!isSecondTap())
            sendMove(OutMessage("BUY_GATE").writeByte(m_doors->sold()));
    } else if (m_can != Can::Bet) {
        return;
    } else if (name == u"unbet") {
        m_next.clear();
        if (canTakeBack()) {
            takeBack([this](bool isAccepted) {
                m_taken += isAccepted && !m_bets.stakes().isEmpty();
            });
        }
    } else if (m_bets.isSending()) {
        m_next = name;
    } else if (name == u"rebet") {
        m_taken = 0;
        repeatBets();
    } else if (name == u"betx2") {
        m_taken = 0;
        doubleBets();
    }
}

void XocDiaTable::takeBack(const BetRound::Ending &then)
{
    m_bets.bet(OutMessage("UNBET"), {}, [=, this](bool isAccepted) {
        then(isAccepted); // it may look at what lay there
        if (!isAccepted)
            return;
        m_bets.setStakes({});
        m_notRepeated.clear();
    });
}

// In place of what lies there; where that can't be taken back it stays alone.
void XocDiaTable::repeatBets()
{
    if (!canRepeat())
        return;
    const auto betAgain = [this](bool isFree) {
        for (auto last = m_lastBets.begin(); isFree && last != m_lastBets.end(); ++last)
            bet(last.key(), unitsOf(*last), [this] { m_hasRepeated = true; });
    };
    if (m_bets.stakes().isEmpty())
        betAgain(true);
    else
        takeBack(betAgain);
}

void XocDiaTable::doubleBets()
{
    constexpr int MostRemembered = 20; // more can be bet, but isn't repeated
    if (!canDouble())
        return;
    const BetRound::Stakes stakes = m_bets.stakes();
    for (auto stake = stakes.begin(); stake != stakes.end(); ++stake) {
        const int units = unitsOf(*stake);
        bet(stake.key(), units, [this] { m_hasDoubled = true; });
        if (2 * units > MostRemembered)
            m_notRepeated[stake.key()] = *stake;
    }
}

void XocDiaTable::doSellGate(int door)
{
    if (m_can == Can::Sell && !isSecondTap())
        sendMove(OutMessage("SELL_GATE").writeByte(door), [this] { setCan(Can::WaitToSell); });
}

bool XocDiaTable::refuseMove(Command command, const QString &why)
{
    if (command != "BET" && command != "UNBET" && command != "SIDE_BET")
        return SeatedTable::refuseMove(command, why);
    remark()->show(why, 3);
    return true;
}

void XocDiaTable::onSetPlayerAttr(InMessage &push)
{
    Seat *seat = seats()->of(push.readByte());
    const QString action = push.readAscii();
    const QString what = push.readAscii();
    push.readByte();
    if (!push.isOk() || !seat)
        return;
    const bool isOwn = seat == seats()->own();
    if (isOwn && action.endsWith(u"_gate"))
        moveShown();
    qint64 back = 0;
    if (action == u"bet") {
        SoundManager::instance().playUISound(u"bet"_s);
        for (const BetDoors::Bet &bet : BetDoors::readBets(what)) {
            if (isOwn && !hearOwnBet(bet))
                continue;
            m_doors->bet(seat, isOwn, bet, tableBet());
            back -= bet.amount;
        }
    } else if (action == u"unbet") {
        if (isOwn)
            m_bets.settle("UNBET");
        for (const BetDoors::Bet &bet : BetDoors::readBets(what)) {
            if (isOwn && m_doors->ownOn(bet.door) == 0)
                continue; // told twice
            m_doors->takeBack(seat, isOwn, bet);
            back += bet.amount;
        }
    } else if (action == u"sell_gate" && (what == u"0" || what == u"1")) {
        hearSale(what.toInt());
    } else if (action == u"buy_gate" && m_doors->sold() != BetDoors::None) {
        m_buyer = seat;
        seat->showNote(m_doors->sold() == 0 ? u"MUA CHẴN"_s : u"MUA LẺ"_s, 1);
        if (m_can == Can::Buy)
            setCan(Can::Nothing);
    }
    // Unless the server has told the new balance before.
    if (isOwn && back != 0 && !std::exchange(m_isBalanceTold, false))
        seat->setBalance(seat->player().chip + back, seat->player().man);
}

// A bet may be told before its answer, in place of it, or twice: of his own lies there only what the
// player has sent.
bool XocDiaTable::hearOwnBet(const BetDoors::Bet &bet)
{
    const qint64 lying = m_doors->ownOn(bet.door) + bet.amount;
    const qint64 accepted = m_bets.on(bet.door);
    if (tableBet() > 0 && lying > accepted + m_bets.underWay(bet.door))
        return false;
    if (lying > accepted)
        m_bets.settle("BET");
    return true;
}

void XocDiaTable::balanceChanged(int slot, qint64 chip, qint64 man)
{
    SeatedTable::balanceChanged(slot, chip, man);
    const Seat *own = seats()->own();
    m_isBalanceTold |= own && own->player().slotId == slot;
}

void XocDiaTable::hearSale(int door)
{
    showStatus(door == 0 ? u"Nhà cái bán chẵn"_s : u"Nhà cái bán lẻ"_s);
    BetRound::Stakes stakes = m_bets.stakes();
    for (const int emptied : m_doors->sell(door))
        stakes.remove(emptied);
    m_bets.setStakes(stakes);
}

void XocDiaTable::onDivideChip(InMessage &push)
{
    Fall fall;
    fall.reds = push.readByte();
    fall.mainDoor = push.readByte();
    fall.sideDoor = push.readByte();
    for (int left = push.readByte(); left > 0 && push.isOk(); --left) {
        MatchResult result;
        result.slot = push.readByte();
        result.amount = push.readInt();
        if (const Seat *seat = seats()->of(result.slot)) {
            result.playerId = seat->player().playerId;
            fall.results << result;
        }
    }
    if (!push.isOk())
        return;
    // The results count, whatever the coins are said to show.
    fall.reds = std::clamp(fall.reds, 0, 4);
    BetDoors::Settlement settlement{{fall.mainDoor == 0 ? 0 : 1}, m_doors->sold(), m_buyer,
                                    seats()->ofOwner()};
    if (fall.sideDoor > 1 && fall.sideDoor < BetDoors::Count)
        settlement.winners << fall.sideDoor;
    endMove();
    setCan(Can::Nothing);
    endBetting();
    m_sideBets->close();
    startClock(0);
    m_fall.start(this, showFall(fall, settlement), RoutineEnds::WhenDestroyed);
}

Routine XocDiaTable::showFall(Fall fall, BetDoors::Settlement settlement)
{
    showStatus(u"Mở bát"_s);
    m_plate->lift(fall.reds);
    co_await seconds(CoinPlate::LiftingTime);
    m_doors->settle(settlement);
    co_await seconds(4);
    showStatus(u"Tổng kết"_s);
    showResults(fall.results);
}

void XocDiaTable::showResults(const QList<MatchResult> &results)
{
    for (const MatchResult &result : results) {
        Seat *seat = seats()->of(result.slot);
        if (!seat || seat->player().playerId != result.playerId)
            continue; // he has left
        const bool hasWon = result.amount > 0;
        if (seat == seats()->own()) {
            SoundManager::instance().playUISound(hasWon ? u"win"_s : u"lost"_s);
            if (hasWon)
                Q_EMIT won();
        }
        if (result.amount == 0)
            continue;
        seat->showResult(resultText(result), hasWon);
        seat->showAmount(result.amount, [this](qint64 amount) { return amountText(amount); });
    }
}

QString XocDiaTable::resultText(const MatchResult &result) const
{
    return result.amount > 0 ? u"Thắng"_s : u"Thua"_s;
}

QString XocDiaTable::amountText(qint64 amount) const
{
    return (amount < 0 ? u"-"_s : u"+"_s) + QString::number(std::abs(amount));
}

void XocDiaTable::onRoundOver(InMessage &)
{
    isPlaying = false;
    m_lastBets.clear();
    for (int door = 0; door < BetDoors::Count; ++door) {
        if (const qint64 stake = m_doors->ownOn(door) - m_notRepeated.value(door); stake > 0)
            m_lastBets[door] = stake;
    }
    m_notRepeated.clear();
    m_taken = 0;
    m_hasRepeated = m_hasDoubled = false;
    m_bets.prepare();
    m_buyer = nullptr;
    m_doors->endRound();
    m_sideBets->endRound();
    m_plate->cover();
    for (Seat *seat : seats()->all())
        seat->showNote({});
    setState({});
}
