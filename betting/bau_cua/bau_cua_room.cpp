/*
 * Follows the room's rounds from pushed messages and keeps phase, clock, pots, prizes and past
 * dice for the window. enter() starts listening and asks to be let in; from then on each push
 * moves the phase, mostly through begin(), and emits what the window acts on. Every handler that
 * reads fields does so first and drops the message if that failed, so a broken one changes
 * nothing. Losing the connection resets the round, and enter() must be called again.
 */
#include "betting/bau_cua/bau_cua_room.h"

#include "core/formats.h"
#include "net/server_connection.h"

using namespace Qt::StringLiterals;

BauCuaRoom::BauCuaRoom()
{
    connect(&m_clock, &RoundClock::changed, this, &BauCuaRoom::ticked);
    connect(&server(), &ServerConnection::lost, this, &BauCuaRoom::leave);
}

void BauCuaRoom::enter()
{
    if (m_isIn)
        return;
    // Listening starts before the question, so pushes may be handled before its answer;
    // onEntered() reckons with that.
    hear("BAUCUA.PREPARE", &BauCuaRoom::onPrepare);
    hear("BAUCUA.UPDATE_POT", &BauCuaRoom::onPots);
    hear("BAUCUA.START", &BauCuaRoom::onStart);
    hear("BAUCUA.COMPLETED", &BauCuaRoom::onCompleted);
    hear("BAUCUA.SHOW_RESULT", &BauCuaRoom::onResult);
    hear("BAUCUA.DIVIDE_CHIP", &BauCuaRoom::onDivide);
    hear("BAUCUA.GAMEOVER", &BauCuaRoom::onOver);
    ask();
}

void BauCuaRoom::ask()
{
    const auto how = m_isIn ? ServerConnection::Quietly : ServerConnection::Openly;
    server().ask(OutMessage("BAUCUA.ENTER"), this, [this](InMessage &reply) { onEntered(reply); }, {}, how);
}

void BauCuaRoom::leave()
{
    m_isIn = false;
    m_number.clear();
    setPots({});
    setPrizes({});
    begin(Waiting, 0);
    Q_EMIT left();
}

void BauCuaRoom::hear(Command command, void (BauCuaRoom::*handler)(InMessage &))
{
    server().listen(command, this, [=, this](InMessage &push) {
        // Each push begins with a byte that no handler needs; they start at their own fields.
        push.readByte();
        (this->*handler)(push);
    });
}

void BauCuaRoom::onEntered(InMessage &reply)
{
    const BauCuaNews::Entry entry = BauCuaNews::readEntry(reply);
    if (!reply.isOk())
        return;
    if (!std::exchange(m_isIn, true)) {
        m_thrown = entry.thrown;
        Q_EMIT resultsChanged();
        // If the start of bets was heard before this reply, the phase is Bet already. The second
        // answer then takes the other branch and tells only the stakes, without resetting the
        // round.
        if (m_phase != Waiting) { // news of a later phase have overtaken it: those stakes may be older, too
            ask();
            return;
        }
        showRound(entry);
        begin(entry.isOpen ? Bet : Waiting, entry.seconds);
        // Must come before staked, because the window clears its stakes on entered.
        Q_EMIT entered();
    } else if (m_number.isEmpty() && (m_phase == Shake || m_phase == Result)) {
        showRound(entry); // its start was told before he came
    }
    Q_EMIT staked(entry.stakes);
}

void BauCuaRoom::showRound(const BauCuaNews::Entry &entry)
{
    m_number = u"#%1"_s.arg(entry.number);
    Q_EMIT changed();
    setPots(entry.pots);
}

void BauCuaRoom::onPrepare(InMessage &push)
{
    const int seconds = push.readByte();
    if (!push.isOk())
        return;
    setPots({});
    setPrizes({});
    begin(Prepare, seconds);
    Q_EMIT prepared();
}

void BauCuaRoom::onPots(InMessage &push)
{
    const Amounts pots = BauCuaNews::readPots(push);
    if (push.isOk())
        setPots(pots);
}

void BauCuaRoom::onStart(InMessage &push)
{
    const int seconds = push.readByte();
    const QString number = u"#%1"_s.arg(push.readInt());
    if (!push.isOk())
        return;
    // Going on would emit betsOpened, on which the window throws away chips not yet confirmed.
    if (m_phase == Bet && number == m_number) {
        startClock(seconds); // told again: what lies there stays
        return;
    }
    m_number = number;
    setPots({});
    setPrizes({});
    begin(Bet, seconds);
    Q_EMIT betsOpened();
}

void BauCuaRoom::onCompleted(InMessage &push)
{
    const int seconds = push.readByte();
    if (!push.isOk())
        return;
    begin(Shake, seconds);
    Q_EMIT betsClosed();
}

void BauCuaRoom::onResult(InMessage &push)
{
    constexpr int Shown = 21;
    const Dice dice = BauCuaNews::readDice(push);
    if (!push.isOk())
        return;
    // A repeated result replaces the last row instead of adding one. With 21 rows held, a new
    // round drops the oldest, while a repeat leaves 21.
    if (std::exchange(m_isThrown, true))
        m_thrown.removeLast(); // it was told before
    if (m_thrown.size() >= Shown)
        m_thrown.removeFirst();
    m_thrown << dice;
    Q_EMIT resultsChanged();
    // Set directly, since begin() would clear m_isThrown and a repeated result would then count as
    // a new round.
    m_phase = Result;
    Q_EMIT changed();
    Q_EMIT diceShown(dice);
}

void BauCuaRoom::onDivide(InMessage &push)
{
    const Amounts prizes = BauCuaNews::readPrizes(push);
    if (!push.isOk())
        return;
    // Prizes bring the result phase by themselves, whether or not the dice have been told.
    m_phase = Result;
    Q_EMIT changed();
    setPrizes(prizes);
}

void BauCuaRoom::onOver(InMessage &)
{
    m_clock.stop();
    // True only if no dice were told since the last begin().
    m_endsUnseen = !m_isThrown;
    m_phase = Result;
    Q_EMIT changed();
}

void BauCuaRoom::begin(Phase phase, int seconds)
{
    // Must be set before startClock(), which picks the kind of clock by the phase.
    m_phase = phase;
    m_isThrown = m_endsUnseen = false;
    startClock(seconds);
    Q_EMIT changed();
}

void BauCuaRoom::startClock(int seconds)
{
    if (m_phase == Bet)
        m_clock.startOverLine(std::max(0, seconds));
    else
        m_clock.start(std::max(0, seconds));
}

void BauCuaRoom::setPots(const Amounts &pots)
{
    m_pots = pots;
    Q_EMIT potsChanged();
}

void BauCuaRoom::setPrizes(const Amounts &prizes)
{
    m_prizes = prizes;
    Q_EMIT prizesChanged();
}

QString BauCuaRoom::caption() const
{
    switch (m_phase) {
    case Prepare:
        return u"CHUẨN BỊ"_s;
    case Bet:
        return u"ĐẶT CƯỢC"_s;
    case Shake:
        return u"ĐANG LẮC"_s;
    case Result:
        return u"KẾT QUẢ"_s;
    default:
        return u"VUI LÒNG CHỜ"_s;
    }
}

QString BauCuaRoom::countdown() const
{
    return u"00:"_s + GameUtil::formatMoneyFull(m_clock.left());
}

QStringList BauCuaRoom::pots() const
{
    QStringList texts;
    for (const qint64 pot : m_pots)
        texts << GameUtil::formatMoneyK(pot);
    return texts;
}

QString BauCuaRoom::amountText(qint64 amount)
{
    // 20000 is shown in thousands; 1500 leaves a remainder of 500 and is written in full.
    return amount % 1000 == 0 ? GameUtil::formatMoneyK(amount) : GameUtil::formatMoney(amount);
}

QStringList BauCuaRoom::prizes() const
{
    QStringList texts;
    // Pictures without a prize still get a text, so that positions match the pictures.
    for (const qint64 prize : m_prizes)
        texts << (prize > 0 ? u'+' + amountText(prize) : QString());
    return texts;
}

QVariantList BauCuaRoom::results() const
{
    QVariantList rows;
    for (auto dice = m_thrown.crbegin(); dice != m_thrown.crend(); ++dice)
        rows << QVariant::fromValue(*dice);
    return rows;
}
