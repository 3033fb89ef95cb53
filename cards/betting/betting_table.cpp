#include "cards/betting/betting_table.h"

#include "core/formats.h"
#include "core/global_state.h"
#include "core/sound_manager.h"

using namespace Qt::StringLiterals;

static const QString Folded = u"ÚP"_s;
static const QString Checked = u"Xem"_s;
static const QString Called = u"THEO"_s;
static const QString Raised = u"TỐ"_s;

BettingTable::BettingTable(const QString &gameCode, const QString &name, QQuickItem *parent)
    : SeatedTable(gameCode, name, parent)
{
    endStyle.paysAllWinners = true;
    endStyle.drawIsSilent = true;
    buttonMoves = {{Btn::Raise, "RAISE"}, {Btn::Call, "CALL"}, {Btn::Fold, "FOLD"}, {Btn::Check, "CHECK"},
                   {Btn::Open, "OPEN"}};
}

void BettingTable::created()
{
    SeatedTable::created();
    connect(felt(), &Felt::cleared, &m_hands, &DealtHands::clear);
    // Only a refusal has a text. What names slot 0 may mean "accepted": onBareMove() finds that out.
    const auto isMove = [](InMessage &push) {
        const int slot = push.readByte();
        InMessage refusal = push;
        return slot == 0 || refusal.readString().isEmpty();
    };
    for (const Command move : {Command("FOLD"), Command("CHECK")})
        server().listen(move, this, [=, this](InMessage &push) { onBareMove(move, push); }, isMove);
    listen("RAISE", &BettingTable::onRaise, [](InMessage &push) {
        InMessage answer = push;
        answer.readByte();
        return answer.readString().isEmpty() && readRaise(push).bet > 0;
    });
    listen("DIVIDE_CHIP", &BettingTable::onDivideChip);
    connect(m_panel, &BetPanel::confirmed, this, [this] {
        const qint64 amount = m_panel->chosen();
        m_panel->hide();
        raised(amount);
        sendMove(OutMessage("RAISE").writeInt(int(amount)));
    });
}

SeatedTable::Step BettingTable::readBoard(InMessage &message, Board how)
{
    constexpr int Middle = -1;
    const qint64 base = message.readInt();
    QList<SeatOnBoard> seats;
    QList<int> middle;
    message.readRows(message.readByte(), [&] {
        SeatOnBoard seat;
        seat.slot = message.readByte();
        seat.groups = message.readRows(message.readByte(), [&] { return readCardGroup(message); });
        if (seat.slot == Middle) {
            for (const CardGroup &group : std::as_const(seat.groups))
                middle << group.cards;
            return;
        }
        seat.available = message.readInt();
        seat.bet = message.readInt();
        seat.inPot = message.readInt();
        seats << seat;
    });
    QList<int> markers;
    while (message.isOk() && !message.atEnd())
        markers << message.readByte();
    return [=, this] {
        m_baseBet = m_highestBet = hasAnte ? base : 0;
        qint64 pot = 0;
        for (const SeatOnBoard &seat : seats) {
            laySeat(seat, how);
            pot += seat.inPot;
        }
        m_pot->set(pot);
        if (how == Board::Found)
            markFolded();
        layMiddle(middle, how);
        markSeats(markers);
        nameCall();
    };
}

void BettingTable::laySeat(const SeatOnBoard &entry, Board how)
{
    constexpr int InHand = 1;
    Seat *seat = seats()->all().value(entry.slot); // whoever has left plays on
    if (!seat)
        return;
    m_highestBet = std::max(m_highestBet, entry.bet);
    m_bets[seat] = entry.bet;
    if (seat == seats()->own()) {
        m_available = entry.available;
        m_isInHand = entry.bet > 0; // also if he has folded since
    }
    QList<int> hand;
    int count = 0;
    for (const CardGroup &group : entry.groups) {
        if (seat != seats()->own() || group.kind == InHand)
            hand << group.cards;
        count = std::max(count, group.count);
    }
    while (seat != seats()->own() && hand.size() < count) // what is only counted lies face down
        hand.prepend(DealtHands::FaceDown);
    if (!hand.isEmpty())
        dealTo(seat, hand, how);
    seat->bet()->set(std::max<qint64>(0, entry.bet - entry.inPot));
}

// Whoever has bet and holds no cards, while others do. A board may show only the player's own.
void BettingTable::markFolded()
{
    const auto holds = [this](const Seat *seat) { return !m_hands.of(seat).isEmpty(); };
    const QList<Seat *> &all = seats()->all();
    if (std::count_if(all.begin(), all.end(), holds) < 2)
        return;
    for (Seat *seat : seats()->taken()) {
        if (m_bets.value(seat) > 0 && !holds(seat))
            seat->showNote(Folded, -1);
    }
}

void BettingTable::dealTo(Seat *seat, const QList<int> &ids, Board how)
{
    m_hands.deal(seat, ids, m_deck, how == Board::Dealt ? 0.5 : 0);
    if (seat == seats()->own())
        m_isInHand = true; // to its end
}

bool BettingTable::holdsCards() const
{
    return m_isInHand;
}

void BettingTable::clearMatch()
{
    SeatedTable::clearMatch();
    m_payout.stop();
    m_isInHand = false;
    if (!isMoving()) // or its answer would pass for a move of slot 0
        m_bareAnswer = {};
    m_bets.clear();
    m_chips->clear();
    m_pot->set(0);
    m_panel->hide();
}

void BettingTable::startTurn(const Turn &turn)
{
    if (turn.length <= 0)
        seats()->endTurns();
    if (turn.slot != 0)
        goneOn();
    else if (turn.length > 0)
        m_bareAnswer.firstAsked();
    Seat *seat = seats()->takenAt(turn.slot);
    if (seat && turn.length > 0 && seat->note() != Folded)
        seat->showNote({}); // he is about to choose anew
    SeatedTable::startTurn(turn);
}

void BettingTable::showState()
{
    static const QHash<QString, QList<Btn>> shown{
        {u"callTurn"_s, {Btn::Raise, Btn::Call, Btn::Fold}},
        {u"checkTurn"_s, {Btn::Raise, Btn::Check}},
        {u"lastTurn"_s, {Btn::Open, Btn::Fold}},
        {u"limitedTurn"_s, {Btn::Call, Btn::Fold}},
    };
    const QList<Btn> can = shown.value(currentState().name);
    for (const Btn button : {Btn::Raise, Btn::Call, Btn::Fold, Btn::Check, Btn::Open})
        buttons[button]->setVisible(can.contains(button));
    nameCall();
    if (can.isEmpty())
        m_panel->hide();
}

void BettingTable::makeMove(Command move)
{
    if (move == "RAISE")
        openPanel();
    else
        sendMove(OutMessage(move));
}

void BettingTable::moveSent(Command move)
{
    if (move == "FOLD" || move == "CHECK")
        m_bareAnswer.await(move);
}

void BettingTable::openPanel()
{
    const qint64 step = GlobalState::table.bet;
    if (step <= 0)
        return;
    const RaiseLimits limits = raiseLimits(step);
    if (limits.chips > 0)
        m_panel->open(step, limits.most, limits.start, limits.chips);
    else
        remark()->show(u"Bạn không còn đủ Gold để tố thêm"_s, 2);
}

void BettingTable::onBareMove(Command move, InMessage &push)
{
    const int slot = push.readByte();
    Seat *seat = m_hands.seatOf(slot);
    if (!push.isOk())
        return;
    if (slot == 0 && seat != seats()->own()) {
        const auto meaning = m_bareAnswer.read(move, seat && seat->isInTurn());
        if (meaning == BareAnswer::Unclear)
            return;
        if (meaning == BareAnswer::Accepted)
            seat = seats()->own();
    }
    if (seat)
        showMove(seat, move);
}

void BettingTable::showMove(Seat *seat, Command move)
{
    hasMoved(seat);
    if (move == "CHECK") {
        seat->showNote(Checked);
        return;
    }
    m_hands.fold(seat, m_pot);
    folded();
    seat->showNote(Folded, -1);
}

void BettingTable::goneOn()
{
    if (const std::optional<Command> move = m_bareAnswer.unclear())
        showMove(seats()->all().first(), *move);
}

void BettingTable::hasMoved(const Seat *seat)
{
    m_panel->hide();
    if (seat == seats()->own())
        moveShown();
    if (seat == seats()->all().first())
        m_bareAnswer.firstMoved();
}

BettingTable::Raise BettingTable::readRaise(InMessage &push)
{
    const int slot = push.readByte();
    const QString type = push.readAscii();
    const qint64 bet = push.readInt();
    return {slot, type, bet, push.readInt()};
}

void BettingTable::onRaise(InMessage &push)
{
    const Raise raise = readRaise(push);
    Seat *seat = m_hands.seatOf(raise.slot);
    if (!push.isOk() || !seat)
        return;
    hasMoved(seat);
    SoundManager::instance().playUISound(u"raise"_s);
    nameRaise(seat, raise);
    if (const qint64 more = raise.bet - raise.inPot - seat->bet()->expected(); more > 0)
        m_chips->fly(seat->avatar(), seat->bet(), more);
}

void BettingTable::nameRaise(Seat *seat, const Raise &raise)
{
    const bool isNews = std::exchange(m_bets[seat], raise.bet) != raise.bet;
    const bool isHigher = raise.bet > m_highestBet;
    m_highestBet = std::max(m_highestBet, raise.bet);
    nameCall();
    if (raise.bet > m_baseBet && (seat->note().isEmpty() ? hasName(raise) : isNews))
        seat->showNote(isHigher ? Raised : Called, isHigher);
}

// A tap that was meant for less doesn't count: with another amount it is another button.
void BettingTable::nameCall()
{
    const qint64 amount = std::min(toCall(), GlobalState::chipBalance);
    buttons[Btn::Call]->setText(amount > 0 ? u"Theo "_s + GameUtil::formatMoneyExact(amount) : u"Theo"_s);
}

void BettingTable::beginRound(qint64 pot)
{
    goneOn();
    collectBets(pot);
    for (Seat *seat : seats()->all()) {
        if (seat->note() != Folded)
            seat->showNote({});
    }
}

qint64 BettingTable::toCall() const
{
    return m_highestBet - m_bets.value(seats()->own());
}

void BettingTable::collectBets(qint64 pot)
{
    if (pot > 0)
        returnUncalled(pot);
    for (Seat *seat : seats()->all())
        m_chips->move(seat->bet(), m_pot);
}

// The pot is told without what nobody has matched of the last raise.
void BettingTable::returnUncalled(qint64 pot)
{
    const QList<Seat *> &all = seats()->all();
    const auto isLower = [this](const Seat *seat, const Seat *other) {
        return m_bets.value(seat) < m_bets.value(other);
    };
    const Seat *highest = *std::max_element(all.begin(), all.end(), isLower);
    qint64 called = 0;
    qint64 collected = m_pot->expected();
    for (const Seat *seat : all) {
        collected += seat->bet()->expected();
        called = seat == highest ? called : std::max(called, m_bets.value(seat));
    }
    const qint64 back = std::min({collected - pot, m_bets.value(highest) - called,
                                  highest->bet()->expected()});
    if (back <= 0)
        return;
    m_bets[highest] -= back;
    m_highestBet -= back;
    m_chips->giveBack(highest->bet(), highest->purse(), back);
}

void BettingTable::onDivideChip(InMessage &push)
{
    const Seat *winner = nullptr;
    push.readRows(push.readByte(), [&] {
        const Seat *seat = seats()->all().value(push.readByte());
        push.readInt();
        if (push.readInt() > 0 && seat)
            winner = seat;
    });
    const qint64 pot = push.readInt();
    if (!push.isOk())
        return;
    goneOn();
    collectBets(pot);
    if (winner)
        m_payout = startRoutine(this, payOut(pot, winner));
}

Routine BettingTable::payOut(qint64 pot, const Seat *winner)
{
    co_await seconds(1);
    m_pot->setExpected(pot); // as the server has it
    m_chips->move(m_pot, winner->bet());
    co_await seconds(ChipFlights::Flight);
    showPaid();
}
