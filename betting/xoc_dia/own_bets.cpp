#include "betting/xoc_dia/own_bets.h"

static constexpr int MostRemembered = 20; // units: more can be bet at once, but isn't repeated

OwnBets::OwnBets(std::function<qint64()> balance) : m_balance(std::move(balance))
{
    connect(&m_round, &BetRound::changed, this, &OwnBets::changed);
    connect(&m_round, &BetRound::unanswered, this, &OwnBets::unanswered);
}

void OwnBets::close()
{
    m_isOpen = false;
    if (const qint64 amount = dropUnsent(); amount > 0)
        Q_EMIT missed(amount);
}

// What has gone out may still be refused.
qint64 OwnBets::dropUnsent()
{
    const qint64 amount = BetRound::sum(waiting());
    m_following.stop();
    m_taps.clear();
    return amount + m_round.dropUnsent();
}

void OwnBets::endRound(const Stakes &lying)
{
    Stakes meant = std::exchange(m_givenBack, {});
    BetRound::add(meant, lying);
    m_last.clear();
    for (auto stake = meant.begin(); stake != meant.end(); ++stake) {
        if (const qint64 repeated = *stake - m_notRepeated.value(stake.key()); repeated > 0)
            m_last[stake.key()] = repeated;
    }
    m_notRepeated.clear();
    m_taken = 0;
    m_hasRepeated = m_hasDoubled = false;
    m_round.prepare();
}

bool OwnBets::isTapped(Key key) const
{
    return std::any_of(m_taps.begin(), m_taps.end(), [=](const Tap &tap) { return tap.key == key; });
}

bool OwnBets::canTakeBack() const
{
    constexpr int Most = 3;
    return m_taken < Most && hasBets() && !isTapped(TakeBack);
}

void OwnBets::lay(int door, int units)
{
    tap({Door, door, units});
}

// What has yet to go out needn't come back.
void OwnBets::takeBack()
{
    if (m_isOpen && canTakeBack()) {
        dropUnsent();
        tap({TakeBack});
    }
}

void OwnBets::repeatLast()
{
    if (m_isOpen && canRepeat()) {
        dropUnsent();
        tap({Repeat});
    }
}

void OwnBets::doubleAll()
{
    if (canDouble())
        tap({Double});
}

void OwnBets::tap(const Tap &tap)
{
    if (!m_isOpen)
        return;
    m_taps.push_back(tap);
    if (!m_following.isRunning())
        m_following = startRoutine(this, followTaps());
    Q_EMIT changed();
}

Routine OwnBets::followTaps()
{
    while (!m_taps.empty()) {
        co_await answered();
        if (m_taps.front().key == Door) {
            layTapped();
        } else {
            co_await press(m_taps.front().key);
            m_taps.pop_front();
        }
        Q_EMIT changed();
    }
}

// An answer may take seconds, so what waits for the same door goes out in one bet. No chip overtakes a
// button, and none makes the bet more than he has: the server would refuse them all.
void OwnBets::layTapped()
{
    const int door = m_taps.front().door;
    int units = 0;
    for (auto tap = m_taps.begin(); tap != m_taps.end() && tap->key == Door;) {
        const int sum = units + tap->units;
        if (tap->door != door) {
            ++tap;
        } else if (units == 0 || (sum <= MostRemembered && sum * m_unit <= m_balance())) {
            units = sum;
            tap = m_taps.erase(tap);
        } else {
            break;
        }
    }
    bet(door, units);
}

// It concerns all that lies there by then, and nothing that he bets after it.
Routine OwnBets::press(Key key)
{
    if (key != Double && !m_round.stakes().isEmpty()) { // or the server may say nothing
        sendBack(key);
        co_await answered();
    }
    m_taps.front().isSent = true;
    if (key == Repeat && m_round.stakes().isEmpty()) // where that can't be taken back it stays alone
        layLast();
    else if (key == Double)
        layAgain();
    co_await answered();
}

Routine OwnBets::answered() const
{
    while (m_round.isSending())
        co_await nextFrame();
}

void OwnBets::sendBack(Key why)
{
    m_round.bet(OutMessage("UNBET"), {}, [=, this](bool isAccepted) {
        if (!isAccepted)
            return;
        m_taken += why == TakeBack;
        m_round.setStakes({});
        m_notRepeated.clear();
    });
}

void OwnBets::layLast()
{
    m_taken = 0;
    for (auto last = m_last.begin(); last != m_last.end(); ++last)
        bet(last.key(), unitsOf(*last), [this] { m_hasRepeated = true; });
}

void OwnBets::layAgain()
{
    m_taken = 0;
    const Stakes stakes = m_round.stakes();
    for (auto stake = stakes.begin(); stake != stakes.end(); ++stake) {
        const int units = unitsOf(*stake);
        bet(stake.key(), units, [=, this, door = stake.key(), more = *stake] {
            m_hasDoubled = true;
            if (2 * units > MostRemembered)
                m_notRepeated[door] = more;
        });
    }
}

void OwnBets::bet(int door, int units, const std::function<void()> &onAccepted)
{
    m_round.bet(OutMessage("BET").writeShort(units).writeByte(door), {{door, units * m_unit}},
                [=](bool isAccepted) {
                    if (isAccepted && onAccepted)
                        onAccepted();
                });
}

// What he has tapped would lay so much, once its turn comes.
OwnBets::Stakes OwnBets::waiting() const
{
    Stakes lying = m_round.expected(), waiting;
    for (const Tap &tap : m_taps) {
        if (tap.isSent)
            continue;
        if (tap.key == TakeBack || tap.key == Repeat)
            lying.clear();
        const Stakes laid = tap.key == Door     ? Stakes{{tap.door, tap.units * m_unit}}
                            : tap.key == Repeat ? m_last
                            : tap.key == Double ? lying
                                                : Stakes();
        BetRound::add(lying, laid);
        BetRound::add(waiting, laid);
    }
    return waiting;
}

OwnBets::Stakes OwnBets::expected() const
{
    Stakes stakes = m_round.expected();
    BetRound::add(stakes, waiting());
    return stakes;
}

void OwnBets::forget(const QList<int> &doors)
{
    Stakes stakes = m_round.stakes();
    for (const int door : doors)
        m_givenBack[door] += stakes.take(door);
    m_round.setStakes(stakes);
}

// It may be told before its answer, in place of it, or twice: there lies only what the player has sent.
bool OwnBets::hear(int door, qint64 lying)
{
    return m_unit == 0 || m_round.show("BET", door, lying);
}

void OwnBets::hearTakenBack()
{
    m_round.settle("UNBET", true);
    m_round.setStakes({}); // also if the next one went without waiting for it
}
