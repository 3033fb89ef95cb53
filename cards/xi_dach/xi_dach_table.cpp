#include "cards/xi_dach/xi_dach_table.h"

#include "core/formats.h"
#include "core/global_state.h"
#include "core/sound_manager.h"
#include "engine/scenes.h"

using namespace Qt::StringLiterals;

static const QString Done = u"XONG"_s;
static const SceneName xiDach{u"XiDach"_s, u"qrc:/Cards/XiDachScene.qml"_s};

static bool isDone(const Seat *seat)
{
    return seat->note() == Done;
}

// The lobby and the list of tables spell it "XÌ DZÁCH". Players know both, so each screen keeps its own.
XiDachTable::XiDachTable(QQuickItem *parent)
    : SeatedTable(u"blackjack"_s, u"XÌ DÁCH"_s, parent)
{
    cloth = clothOfBet();
    endStyle.paysAllWinners = true;
    buttonMoves = {{Btn::Hit, "HIT"}, {Btn::Stay, "STAY"}, {Btn::Bet, "BET"}};
}

void XiDachTable::created()
{
    SeatedTable::created();
    connect(felt(), &Felt::cleared, &m_hands, &DealtHands::clear);
    listen("TAKE_CARD", &XiDachTable::onTakeCard);
    listen("MOVE", &XiDachTable::onMove);
    listen("SET_PLAYER_ATTR", &XiDachTable::onSetPlayerAttr);
    listen("SHOW_PLAYER_CARD", &XiDachTable::onShowPlayerCard);
    listen("DIVIDE_CHIP", &XiDachTable::onDivideChip);
    connect(m_panel, &BetPanel::visibleChanged, this, &XiDachTable::buttonsChanged); // it covers one
    connect(m_panel, &BetPanel::confirmed, this, [this] {
        constexpr double LongerThanUsual = 0.5; // an answer takes
        m_lastBet = m_panel->steps();
        m_sentBet = m_panel->chosen();
        const auto close = [this] {
            m_panel->hide();
            buttons[Btn::Bet]->hide();
        };
        close();
        sendMove(OutMessage("BET").writeShort(m_lastBet), close); // it may be open again until then
        m_betting = u"Đang đặt %1 Gold…"_s.arg(GameUtil::formatMoney(m_sentBet));
        callLater(this, LongerThanUsual, [this] {
            if (awaits("BET"))
                remark()->show(m_betting);
        });
    });
}

SeatedTable::Step XiDachTable::readBoard(InMessage &message, Board how)
{
    struct Hand {
        int slot;
        QList<int> cards;
        QString key;
        QString value;
        QString status;
    };
    const QList<Hand> hands = message.readRows(message.readByte(), [&] {
        Hand hand;
        hand.slot = message.readByte();
        hand.cards = message.readByteList();
        hand.key = message.readAscii();
        hand.value = message.readAscii();
        hand.status = message.readAscii();
        return hand;
    });
    QMap<int, int> bets;
    message.readRows(message.readByte(), [&] {
        const int slot = message.readByte();
        bets[slot] = message.readInt();
    });
    return [=, this] {
        m_deck->show();
        m_isInMatch = how == Board::Dealt; // then everybody plays who sits here
        const bool isBetting = std::all_of(hands.begin(), hands.end(),
                                           [](const Hand &hand) { return hand.cards.isEmpty(); });
        for (const Hand &hand : hands) {
            Seat *seat = seats()->all().value(hand.slot); // also that of a player who has left
            if (!seat)
                continue;
            if (seat == seats()->own() && isBetting)
                m_isInMatch = true;
            deal(seat, hand.cards, how == Board::Dealt ? 0.5 : 0);
            showPoints(seat, hand.key, hand.value);
            if (hand.status == u"done")
                seat->showNote(Done, 1);
        }
        for (auto bet = bets.begin(); bet != bets.end(); ++bet) {
            if (const Seat *seat = seats()->all().value(bet.key()))
                seat->bet()->set(*bet);
        }
        if (how == Board::Dealt)
            showState(); // he may have been asked for his bet already
    };
}

void XiDachTable::matchEnded(const QList<MatchResult> &)
{
    m_panel->hide();
    m_choice.reset();
}

void XiDachTable::clearMatch()
{
    SeatedTable::clearMatch();
    m_paying.stop();
    m_chips->clear();
    if (m_panel->isVisible())
        m_choice = m_panel->steps(); // he goes on choosing
    m_panel->hide();
    m_sentBet = 0;
    m_isInMatch = false;
}

// Either all others act at the same time, or the dealer alone.
void XiDachTable::startTurn(const Turn &turn)
{
    if (turn.length < 0)
        return;
    seats()->endTurns();
    if (turn.length == 0 || turn.slot == Turn::Countdown)
        return;
    const bool isForAll = turn.slot < 0;
    for (Seat *seat : seats()->taken()) {
        if ((seat == seats()->ofOwner()) != isForAll)
            startTurnOf(seat, turn.length, turn.elapsed);
    }
}

void XiDachTable::startTurnOf(Seat *seat, int length, int elapsed)
{
    const bool plays = m_isInMatch || !isPlaying; // it may be told before the match
    if (seat == seats()->own() && !plays)
        return;
    seat->startTurn(length, elapsed);
    const bool hasBet = m_hands.of(seat).isEmpty() && seat->bet()->expected() > 0;
    seat->setReady(hasBet || isDone(seat)); // before the player came
}

void XiDachTable::showState()
{
    const bool bets = currentState().name == u"bet" && !seats()->isOwnerMe() && !isMoving();
    const bool draws = currentState().name == u"prepare";
    buttons[Btn::Bet]->setVisible(bets);
    buttons[Btn::Hit]->setVisible(draws);
    buttons[Btn::Stay]->setVisible(draws);
    if (bets)
        openPanel();
    else
        m_panel->hide();
}

// The next dealer may be named while bets are taken already. Who isn't it any longer bets as long as the
// others.
void XiDachTable::ownershipChanged(Seat *before)
{
    int left = 0;
    bool isBetting = true;
    for (const Seat *seat : seats()->all()) {
        left = std::max(left, seat->secondsLeft());
        isBetting = isBetting && m_hands.of(seat).isEmpty();
    }
    if (isBetting && left > 0) {
        if (before && before->isTaken())
            startTurnOf(before, left, 0);
        if (Seat *dealer = seats()->ofOwner())
            dealer->endTurn();
    }
    const Seat *own = seats()->own();
    const bool isMyChange = own && (own == before || own->isOwner());
    if (isMyChange && currentState().name == u"bet" && own->bet()->expected() == 0) {
        buttonsChanged();
        showState();
    }
}

// The limit of the table is told in steps, or 50 of them.
void XiDachTable::openPanel()
{
    constexpr int UsualMost = 50;
    const qint64 step = GlobalState::table.bet;
    if (step <= 0 || m_panel->isVisible()) // asked once more, he goes on choosing
        return;
    const qint64 limit = GlobalState::table.maxBet > 0 ? GlobalState::table.maxBet : UsualMost;
    const qint64 affordable = GlobalState::chipBalance / step;
    constexpr qint64 Most = std::numeric_limits<qint16>::max(); // that can be told
    const int steps = std::exchange(m_choice, {}).value_or(m_lastBet);
    m_panel->open(step, std::min({limit, affordable, Most}), steps, GlobalState::chipBalance);
}

void XiDachTable::makeMove(Command move)
{
    if (move == "BET")
        openPanel();
    else if (move != "HIT" || m_hands.isOpen(seats()->own())) // he has seen the last one
        sendMove(OutMessage(move));
}

void XiDachTable::isMovingChanged()
{
    if (!isMoving() && remark()->text() == m_betting)
        remark()->hide();
    SeatedTable::isMovingChanged();
}

// That he gets a card shows when it is there.
void XiDachTable::moveAnswered()
{
    if (!awaits("HIT"))
        SeatedTable::moveAnswered();
}

// To draw once more could bring him two cards: the table tells first whether he has this one.
void XiDachTable::moveOverdue()
{
    if (awaits("HIT"))
        getTableDataEx();
    else
        SeatedTable::moveOverdue();
}

void XiDachTable::deal(Seat *seat, const QList<int> &ids, double seconds)
{
    m_hands.deal(seat, ids, m_deck, seconds);
    if (seat == seats()->own() && !ids.isEmpty())
        m_isInMatch = true;
}

void XiDachTable::draw(Seat *seat, const QList<int> &ids)
{
    if (seat == seats()->own())
        moveShown();
    SoundManager::instance().playUISound(u"card_drop"_s);
    deal(seat, ids, 0.5);
    seat->setReady(isDone(seat)); // his bet was for the turn before
}

void XiDachTable::onTakeCard(InMessage &push)
{
    Seat *seat = m_hands.seatOf(push.readByte());
    const int id = push.readByte();
    if (push.isOk() && seat)
        draw(seat, {id});
}

void XiDachTable::onMove(InMessage &push)
{
    const CardMove move = readMove(push);
    Seat *seat = m_hands.seatOf(move.toSlot);
    if (push.isOk() && seat)
        draw(seat, move.ids);
}

// What a hand is worth, by the server's key for it.
void XiDachTable::showPoints(Seat *seat, const QString &key, const QString &value)
{
    static const QHash<QString, QString> texts{
        {u"point0"_s, u"Đủ - %1 điểm"_s},       {u"point-1"_s, u"Đủ - %1 điểm"_s},
        {u"point-2"_s, u"Quắc - %1 điểm"_s},    {u"point-3"_s, u"Non - %1 điểm"_s},
        {u"point5"_s, u"Ngũ linh - %1 điểm"_s}, {u"point10"_s, u"Xì lát"_s},
        {u"point20"_s, u"Xì bàng"_s},
    };
    const QString name = texts.value(key).replace(u"%1"_s, value);
    m_hands.name(seat, name);
    const bool isNatural = key == u"point10" || key == u"point20";
    if (!isNatural || seat != seats()->own())
        return;
    m_hands.whenOpen(seat, [=, this] {
        remark()->hide(); // it stands in the same place
        banner()->show(name, 2);
    });
}

void XiDachTable::onSetPlayerAttr(InMessage &push)
{
    Seat *seat = m_hands.seatOf(push.readByte());
    const QString key = push.readAscii();
    const QString value = push.readAscii();
    push.readByte();
    if (!push.isOk() || !seat)
        return;
    if (seat == seats()->own()) {
        m_panel->hide();
        if (key == u"done" || key == u"bet")
            moveShown();
    }
    const qint64 bet = key == u"bet" ? value.toLongLong() : 0;
    if (bet > 0 && seat == seats()->own() && bet < std::exchange(m_sentBet, 0))
        remark()->show(u"Chỉ đặt được %1 Gold"_s.arg(GameUtil::formatMoney(bet)), 3);
    if (key == u"bet")
        layBet(seat, bet);
    else if (key == u"done")
        seat->showNote(Done, 1);
    else
        showPoints(seat, key, value);
    seat->setReady(key == u"bet" || isDone(seat));
}

// As it was told last: the server may lower it.
void XiDachTable::layBet(const Seat *seat, qint64 amount)
{
    if (const qint64 more = amount - seat->bet()->expected(); more > 0)
        m_chips->fly(seat->avatar(), seat->bet(), more);
    else if (amount > 0)
        seat->bet()->setExpected(amount);
}

void XiDachTable::onShowPlayerCard(InMessage &push)
{
    Seat *seat = m_hands.seatOf(push.readByte());
    const QList<int> ids = push.readByteList();
    const QString key = push.readAscii();
    const QString value = push.readAscii();
    if (!push.isOk() || !seat)
        return;
    m_hands.show(seat, ids);
    showPoints(seat, key, value);
}

// First the lost bets come to the dealer, more than was bet if they count double, and then he pays
// out of them.
void XiDachTable::onDivideChip(InMessage &push)
{
    constexpr double BeforePaying = 0.6;
    const Seat *bank = m_hands.seatOf(push.readByte());
    QMap<Seat *, int> amounts;
    push.readRows(push.readByte(), [&] {
        Seat *seat = m_hands.seatOf(push.readByte());
        const int amount = push.readInt();
        if (seat)
            amounts[seat] = amount;
    });
    if (!push.isOk() || !bank)
        return;
    qint64 paid = 0;
    for (auto entry = amounts.begin(); entry != amounts.end(); ++entry) {
        if (*entry < 0) {
            entry.key()->bet()->set(-*entry);
            m_chips->move(entry.key()->bet(), bank->bet());
        } else if (*entry > 0) {
            m_chips->fly(bank->bet(), entry.key()->bet(), *entry, BeforePaying);
        }
        paid += std::max(0, *entry);
    }
    m_paying = callLater(this, BeforePaying, [=] {
        bank->bet()->setExpected(std::max<qint64>(0, bank->bet()->expected() - paid));
    });
}

QString XiDachTable::resultText(const MatchResult &result) const
{
    return result.place == 11 ? u"Thắng"_s : result.place == 10 ? u"Hòa"_s : u"Thua"_s;
}
