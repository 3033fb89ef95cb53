#include "cards/betting/betting_table.h"

#include "core/sound_manager.h"

using namespace Qt::StringLiterals;

BettingTable::BettingTable(const QString &gameCode, const QString &name, QQuickItem *parent)
    : SeatedTable(gameCode, name, parent)
{
    endStyle.paysAllWinners = true;
}

void BettingTable::created()
{
    SeatedTable::created();
    listen("FOLD", &BettingTable::onFold);
    listen("RAISE", &BettingTable::onRaise);
    listen("CHECK", &BettingTable::onCheck);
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
    for (int left = message.readByte(); left > 0 && message.isOk(); --left) {
        SeatOnBoard seat;
        seat.slot = message.readByte();
        for (int groups = message.readByte(); groups > 0 && message.isOk(); --groups)
            seat.groups << readCardGroup(message);
        if (seat.slot == Middle) {
            for (const CardGroup &group : std::as_const(seat.groups))
                middle << group.cards;
            continue;
        }
        seat.available = message.readInt();
        seat.bet = message.readInt();
        seat.inPot = message.readInt();
        seats << seat;
    }
    QList<int> markers;
    while (message.isOk() && !message.atEnd())
        markers << message.readByte();
    return [=, this] {
        m_baseBet = m_highestBet = base;
        qint64 pot = 0;
        for (const SeatOnBoard &seat : seats) {
            laySeat(seat, how);
            pot += seat.inPot;
        }
        m_pot->set(pot);
        layMiddle(middle, how);
        markSeats(markers);
    };
}

void BettingTable::laySeat(const SeatOnBoard &entry, Board how)
{
    constexpr int InHand = 1;
    m_highestBet = std::max(m_highestBet, entry.bet);
    Seat *seat = seats()->of(entry.slot);
    if (!seat)
        return;
    if (seat == seats()->own()) {
        m_available = entry.available;
        m_isInHand = true; // to its end, even if he folds
    }
    for (const CardGroup &group : entry.groups) {
        if (group.isOpen && (seat != seats()->own() || group.kind == InHand))
            dealTo(seat, group.cards, how);
    }
    seat->bet()->set(entry.bet - entry.inPot);
}

void BettingTable::dealTo(Seat *seat, const QList<int> &ids, Board how)
{
    m_hands.deal(seat, ids, m_deck, how == Board::Dealt ? 0.5 : 0);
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
    m_hands.clear();
    m_chips->clear();
    m_pot->set(0);
    m_panel->hide();
}

void BettingTable::startTurn(const Turn &turn)
{
    if (turn.length <= 0)
        seats()->endTurns();
    SeatedTable::startTurn(turn);
}

void BettingTable::enterState(const TableState &state)
{
    static const QHash<QString, QList<Btn>> shown{
        {u"callTurn"_s, {Btn::Raise, Btn::Call, Btn::Fold}},
        {u"checkTurn"_s, {Btn::Raise, Btn::Check}},
        {u"lastTurn"_s, {Btn::Open, Btn::Fold}},
        {u"limitedTurn"_s, {Btn::Call, Btn::Fold}},
    };
    const QList<Btn> can = shown.value(state.name);
    for (const Btn button : {Btn::Raise, Btn::Call, Btn::Fold, Btn::Check, Btn::Open})
        buttons[button]->setVisible(can.contains(button));
    if (can.isEmpty())
        m_panel->hide();
}

void BettingTable::stateBtnAct(const QString &action)
{
    if (isSecondTap())
        return;
    if (action == u"raise") {
        const qint64 step = tableBet();
        const RaiseLimits limits = raiseLimits(step);
        m_panel->open(step, limits.most, limits.start);
    } else if (action == u"fold") {
        sendMove(OutMessage("FOLD"));
    } else if (action == u"call") {
        sendMove(OutMessage("CALL"));
    } else if (action == u"check") {
        sendMove(OutMessage("CHECK"));
    } else if (action == u"open") {
        sendMove(OutMessage("OPEN"));
    }
}

void BettingTable::onFold(InMessage &push)
{
    Seat *seat = seats()->of(push.readByte());
    if (!push.isOk() || !seat)
        return;
    m_hands.fold(seat, m_pot);
    folded();
    seat->showNote(u"ÚP"_s, -1);
    m_panel->hide();
}

void BettingTable::onCheck(InMessage &push)
{
    Seat *seat = seats()->of(push.readByte());
    if (!push.isOk() || !seat)
        return;
    seat->showNote(u"Xem"_s);
    m_panel->hide();
}

// What he has put in since the hand began, and how much of that is in the pot already.
void BettingTable::onRaise(InMessage &push)
{
    Seat *seat = seats()->of(push.readByte());
    push.readAscii();
    const qint64 bet = push.readInt();
    const qint64 inPot = push.readInt();
    if (!push.isOk() || !seat)
        return;
    if (bet > m_highestBet)
        seat->showNote(u"TỐ"_s, 1);
    else if (bet > m_baseBet)
        seat->showNote(u"THEO"_s);
    m_highestBet = std::max(m_highestBet, bet);
    SoundManager::instance().playUISound(u"raise"_s);
    if (const qint64 more = bet - inPot - seat->bet()->expected(); more > 0)
        m_chips->fly(seat->avatar(), seat->bet(), more);
    m_panel->hide();
}

void BettingTable::collectBets()
{
    for (Seat *seat : seats()->all())
        m_chips->move(seat->bet(), m_pot);
}

void BettingTable::onDivideChip(InMessage &push)
{
    Seat *winner = nullptr;
    for (int left = push.readByte(); left > 0 && push.isOk(); --left) {
        Seat *seat = seats()->of(push.readByte());
        push.readInt();
        if (push.readInt() > 0 && seat)
            winner = seat;
    }
    const qint64 pot = push.readInt();
    if (!push.isOk())
        return;
    collectBets();
    if (!winner)
        return;
    m_payout = callLater(this, 1, [=, this] {
        m_pot->set(pot); // without what nobody had matched
        m_chips->move(m_pot, winner->bet());
    });
}
