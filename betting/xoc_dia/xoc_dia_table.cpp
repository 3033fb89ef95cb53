/*
 * Runs the table through its phases, from shaking and betting to the sale of a door and the
 * result. showState() takes up each phase, and offerMoves() derives from it, and from who is the
 * dealer, what the player may do. His taps go to m_bets, while SET_PLAYER_ATTR tells of everyone's
 * bets and lays them on m_doors. DIVIDE_CHIP brings the result and starts showFall(); GAMEOVER
 * hands his stakes to m_bets for repeating and starts clearAway(), which waits for the fall.
 * Balances that would give the result away are held back meanwhile.
 */
#include "betting/xoc_dia/xoc_dia_table.h"

#include "core/global_state.h"
#include "core/sound_manager.h"
#include "engine/scenes.h"

using namespace Qt::StringLiterals;

static const SceneName xocDia{u"XocDia"_s, u"qrc:/Betting/XocDiaScene.qml"_s};
static const QString Summary = u"Tổng kết"_s;

XocDiaTable::XocDiaTable(QQuickItem *parent) : SeatedTable(u"xocdia"_s, u"XÓC ĐĨA"_s, parent)
{
    ownerCanKick = true;
    sharesState = true;
    keepsBoard = true;
    turnTime = TurnTime::LeftAndWhole;
    startSound = u"start_match"_s;
}

void XocDiaTable::created()
{
    connect(&m_clock, &RoundClock::changed, this, &XocDiaTable::clockChanged);
    connect(this, &SeatedTable::titleChanged, this, [this] { m_bets.setUnit(GlobalState::table.bet); });
    connect(&m_bets, &OwnBets::changed, this, [this] {
        m_doors->expect(seats()->own(), m_bets.expected(), GlobalState::table.bet);
    });
    connect(&m_bets, &OwnBets::missed, this, [this](qint64 amount) {
        remark()->add(BetRound::missedText(amount), 4);
    });
    const auto tellSilence = [this] { remark()->add(u"Chưa rõ cược đã được nhận hay chưa"_s, 4); };
    connect(&m_bets, &OwnBets::unanswered, this, tellSilence);
    connect(m_sideBets, &SideBets::unanswered, this, tellSilence);
    SeatedTable::created();
    listen("SET_PLAYER_ATTR", &XocDiaTable::onSetPlayerAttr);
    listen("DIVIDE_CHIP", &XocDiaTable::onDivideChip);
    listen("GAMEOVER", &XocDiaTable::onRoundOver); // its results have come before
    for (const Seat *seat : seats()->all()) {
        // Without this test each change of a seat would pass through endBetting() and drop the
        // taps not yet sent.
        connect(seat, &Seat::changed, this, [this] {
            if (m_isDealer != seats()->isOwnerMe())
                offerMoves();
        });
    }
}

// The message is read to its end here, and the returned step applies copies of what was read. The
// player's own bets are also summed by door for m_bets, or he couldn't take back or double what
// lies there already.
SeatedTable::Step XocDiaTable::readBoard(InMessage &message, Board)
{
    QMap<int, QList<BetDoors::Bet>> bets;
    message.readRows(message.readByte(), [&] {
        const int slot = message.readByte();
        bets[slot] << BetDoors::readBets(message.readString());
        message.readByte();
    });
    const QList<int> past =
        message.readRows(message.readByte(), [&] { return std::clamp(message.readByte(), 0, 4); });
    return [=, this] {
        OwnBets::Stakes own;
        for (auto entry = bets.begin(); entry != bets.end(); ++entry) {
            const Seat *seat = seats()->at(entry.key());
            const bool isOwn = seat == seats()->own();
            for (const BetDoors::Bet &bet : seat ? *entry : QList<BetDoors::Bet>()) {
                m_doors->bet(seat, isOwn, bet, GlobalState::table.bet);
                if (isOwn)
                    own[bet.door] += bet.amount;
            }
        }
        m_bets.setStakes(own);
        showRoad(past);
    };
}

void XocDiaTable::showRoad(const QList<int> &past)
{
    // Of 20 rounds the first makes room for the one to come, so the road stays at 20 places, yet
    // the counts cover all 20: 12 odd ones leave 8 even.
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
    // Stopped first, or a routine under way would go on to settle or clear doors that are already
    // emptied.
    m_fall.stop();
    m_reading.stop();
    m_clearing.stop();
    m_doors->clear();
    m_plate->reset();
    m_sideBets->endRound();
    m_buyer = nullptr;
    m_phase.clear();
}

bool XocDiaTable::hasStake() const
{
    // Bets still unanswered count too, for expected() includes what has been tapped or sent. The
    // dealer has a stake even without a bet.
    const bool hasBet = !m_bets.expected().isEmpty() || !m_sideBets->agreements().isEmpty();
    return isPlaying && seats()->own() && (hasBet || seats()->isOwnerMe());
}

// It is paid at the end of the round, also to who has been left alone with it.
void XocDiaTable::goBack()
{
    if (hasStake())
        leaving()->changeMind();
    else
        SeatedTable::goBack();
}

QStringList XocDiaTable::chipTexts() const
{
    QStringList texts;
    for (const int units : BetDoors::Units)
        texts << QString::number(units * GlobalState::table.bet);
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

void XocDiaTable::showState()
{
    const QString &phase = currentState().name;
    if (!phase.isEmpty() && phase == m_phase)
        return; // told twice
    // Set before offerMoves(), which goes by it; that in turn sets m_can and m_isDealer, on which
    // the texts below depend.
    m_phase = phase;
    m_isClockCovered = false;
    Q_EMIT clockChanged();
    offerMoves();
    if (phase == u"shake") {
        showStatus(u"Nhà cái xóc đĩa"_s);
        m_clock.set(0);
        m_plate->shake();
    } else if (m_can == Can::Bet) {
        SoundManager::instance().playUISound(u"ready"_s);
        showStatus(u"Hãy chọn cửa để đặt"_s);
    } else if (phase == u"bet") {
        showStatus(u"Chờ người chơi đặt cửa"_s);
    } else if (phase == u"sellGate") {
        showStatus(m_isDealer ? u"Nhà cái bắt đầu cân cửa"_s : u"Thời gian cân cửa"_s);
    }
}

// In this phase. The next dealer may be named at any time.
void XocDiaTable::offerMoves()
{
    m_isDealer = seats()->isOwnerMe();
    const bool isPlayer = seats()->own() && !m_isDealer;
    // Closed before it is opened again, so taps that haven't gone out don't slip from one phase
    // into another; m_bets reports their sum as missed.
    endBetting();
    if (m_phase == u"bet" && isPlayer) {
        setCan(Can::Bet);
        m_bets.open();
        m_sideBets->open(GlobalState::table.bet);
    } else if (m_phase == u"buyGate" && isPlayer && !m_buyer) {
        setCan(Can::Buy);
    } else if (m_isDealer) {
        setCan(m_phase == u"sellGate" ? Can::Sell : Can::WaitToSell);
    } else {
        setCan(Can::Nothing);
    }
}

// While the plate is shaken no time is shown. It may be that of the next phase, told before it.
void XocDiaTable::startTurn(const Turn &turn)
{
    // The clock runs on unseen, and showState() uncovers it with the next phase. Of 20 s with 5
    // gone, 15 are left.
    m_isClockCovered = m_phase == u"shake" && m_plate->isShaking();
    m_clock.startOverLine(turn.length - turn.elapsed);
}

void XocDiaTable::countDown(int seconds)
{
    m_clock.start(seconds);
    if (seconds > 0)
        showStatus(u"Nhà cái chuẩn bị xóc"_s);
    else if (seats()->taken().size() < 2)
        showStatus(u"Vui lòng chờ..."_s);
}

QString XocDiaTable::clock() const
{
    return m_isClockCovered || m_clock.left() <= 0 ? QString() : QString::number(m_clock.left());
}

void XocDiaTable::endBetting()
{
    m_bets.close();
    m_sideBets->close();
    // A balance told in one phase must not keep a bet of the next from being taken off.
    m_isBalanceTold = false;
}

void XocDiaTable::layChip(int door)
{
    // An index below 0 counts as the first chip, of 1 unit; index 2 lays 10 units.
    m_bets.lay(door, BetDoors::Units.at(size_t(std::max(0, m_units->index()))));
}

void XocDiaTable::buyGate()
{
    if (m_can == Can::Buy && !isSecondTap())
        sendMove(OutMessage("BUY_GATE").writeByte(m_doors->sold()));
}

void XocDiaTable::sellGate(int door)
{
    if (m_can == Can::Sell && !isSecondTap())
        sendMove(OutMessage("SELL_GATE").writeByte(door), [this] { setCan(Can::WaitToSell); });
}

bool XocDiaTable::refuseMove(Command command, const QString &why)
{
    // These three aren't sent with sendMove(), so their refusal is remarked on here and not handed
    // to SeatedTable.
    if (command != "BET" && command != "UNBET" && command != "SIDE_BET")
        return SeatedTable::refuseMove(command, why);
    remark()->add(why, 4);
    return true;
}

void XocDiaTable::onSetPlayerAttr(InMessage &push)
{
    Seat *seat = seats()->at(push.readByte()); // the bets of who has left are still there
    const QString action = push.readAscii();
    const QString what = push.readAscii();
    if (!push.isOk() || !seat)
        return;
    const bool isOwn = seat == seats()->own();
    if (isOwn && action.endsWith(u"_gate"))
        moveShown();
    // What the balance changes by: bets of 5000 and 1000 make it -6000, taking them back +6000. A
    // bet of his told again is skipped before it is counted.
    qint64 back = 0;
    if (action == u"bet") {
        SoundManager::instance().playUISound(u"bet"_s);
        for (const BetDoors::Bet &bet : BetDoors::readBets(what)) {
            // hear() wants the whole sum on the door: with 3000 lying there, a bet of 2000 is
            // heard as 5000.
            if (isOwn && !m_bets.hear(bet.door, m_doors->ownOn(bet.door) + bet.amount))
                continue; // told twice
            m_doors->bet(seat, isOwn, bet, GlobalState::table.bet);
            back -= bet.amount;
        }
    } else if (action == u"unbet") {
        if (isOwn)
            m_bets.hearTakenBack();
        const QList<BetDoors::Bet> bets = BetDoors::readBets(what);
        const auto lies = [this](const BetDoors::Bet &bet) { return m_doors->ownOn(bet.door) > 0; };
        // If none of the named doors holds anything of his, they were cleared the first time, and
        // giving the money back again would raise the balance twice.
        const bool isToldTwice = isOwn && std::none_of(bets.begin(), bets.end(), lies);
        for (const BetDoors::Bet &bet : isToldTwice ? QList<BetDoors::Bet>() : bets) {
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

// The server may pay before it tells the result; balances would tell what lies under the bowl. Before the
// doors are closed for good a higher one may also be a bet that has come back: then no result follows at
// once.
void XocDiaTable::balanceChanged(int slot, qint64 chip, qint64 man)
{
    constexpr double AtOnce = 0.5;
    const Seat *seat = seats()->takenAt(slot);
    // Remembered for onSetPlayerAttr(): if 10000 has already become 8000, the bet of 2000 told
    // next must not be taken off again.
    m_isBalanceTold |= seat && seat == seats()->own();
    const bool isCovered = !m_phase.isEmpty() && m_phase != u"result";
    // A lower balance gives nothing away, since a stake explains it, but a higher one in a covered
    // phase might be a win: with 8000 shown, 10000 has to wait.
    if (!hidesBalances() && (!seat || !isCovered || chip <= seat->player().chip)) {
        showBalance(slot, chip, man);
        return;
    }
    payLater(slot, chip, man);
    if (m_phase == u"buyGate")
        return;
    // If the coins are falling by then, showFall() shows the payment after the result.
    callLater(this, AtOnce, [this] {
        if (!m_fall.isRunning())
            showPaid();
    });
}

void XocDiaTable::hearSale(int door)
{
    showStatus(door == 0 ? u"Nhà cái bán chẵn"_s : u"Nhà cái bán lẻ"_s);
    // sell() names the doors whose bets are given back, and forget() takes his stakes off the same
    // ones, so that doors and bets agree.
    m_bets.forget(m_doors->sell(door));
}

void XocDiaTable::onDivideChip(InMessage &push)
{
    // All is read into locals and the message checked before anything changes, so a broken one
    // leaves the table as it was.
    Fall fall;
    fall.reds = push.readByte();
    fall.mainDoor = push.readByte();
    fall.sideDoor = push.readByte();
    push.readRows(push.readByte(), [&] {
        MatchResult result;
        result.slot = push.readByte();
        result.amount = push.readInt();
        if (const Seat *seat = seats()->takenAt(result.slot)) {
            result.playerId = seat->player().playerId;
            fall.results << result;
        }
    });
    if (!push.isOk())
        return;
    // The results count, whatever the coins are said to show.
    fall.reds = std::clamp(fall.reds, 0, 4);
    // A main door of 1 with side door 4 gives the winners 1 and 4. Side doors 0 and 1 are left
    // out, as is anything past 5.
    BetDoors::Settlement settlement{{fall.mainDoor == 0 ? 0 : 1}, m_doors->sold(), m_buyer,
                                    seats()->ofOwner()};
    if (fall.sideDoor > 1 && fall.sideDoor < BetDoors::Count)
        settlement.winners << fall.sideDoor;
    endMove();
    m_phase = u"result"_s; // whoever becomes the dealer now can do nothing yet
    setCan(Can::Nothing);
    endBetting();
    m_clock.set(0);
    m_fall = startRoutine(this, showFall(fall, settlement));
}

// Both arguments are copies, for the routine outlives onDivideChip(). The doors are settled once
// the bowl has been lifted, 1 s in; results and balances follow 4 s later.
Routine XocDiaTable::showFall(Fall fall, BetDoors::Settlement settlement)
{
    showStatus(u"Mở bát"_s);
    m_plate->lift(fall.reds);
    co_await seconds(CoinPlate::LiftingTime);
    m_doors->settle(settlement);
    co_await seconds(4);
    showStatus(Summary);
    showResults(fall.results);
    showPaid();
    m_reading = callLater(this, 2, [] {});
}

void XocDiaTable::showResults(const QList<MatchResult> &results)
{
    for (const MatchResult &result : results) {
        Seat *seat = seats()->takenAt(result.slot);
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
    if (!std::exchange(isPlaying, false) && m_phase != u"result")
        return; // told twice
    // Read before clearAway() empties the doors. All six are entered, but m_bets remembers just
    // the sums above 0.
    OwnBets::Stakes own;
    for (int door = 0; door < BetDoors::Count; ++door)
        own[door] = m_doors->ownOn(door);
    m_bets.endRound(own);
    m_buyer = nullptr;
    setState({});
    m_clearing = startRoutine(this, clearAway());
}

// The server may end the round while the coins are still to be seen.
Routine XocDiaTable::clearAway()
{
    // Without this wait the doors would be emptied and the plate covered while the fall is still
    // being shown.
    if (m_fall.isRunning())
        co_await ended(m_fall);
    if (m_status == Summary)
        showStatus({}); // the bowl passes there
    m_doors->endRound();
    m_sideBets->endRound();
    m_plate->cover();
    for (Seat *seat : seats()->all())
        seat->showNote({});
}
