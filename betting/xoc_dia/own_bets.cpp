#include "betting/xoc_dia/own_bets.h"

OwnBets::OwnBets()
{
    connect(&m_round, &BetRound::changed, this, &OwnBets::changed);
    connect(&m_round, &BetRound::unanswered, this, &OwnBets::unanswered);
    connect(&m_round, &BetRound::settled, this, [this] {
        Q_EMIT changed();
        if (const auto next = std::exchange(m_next, nullptr))
            (this->*next)();
    });
}

// What waits for an earlier bet doesn't go out any more. What has gone out may still be refused.
void OwnBets::close()
{
    m_isOpen = false;
    const auto waiting = std::exchange(m_next, nullptr);
    const Stakes more = waiting == &OwnBets::repeatLast  ? m_last
                        : waiting == &OwnBets::doubleAll ? m_round.expected()
                                                         : Stakes();
    if (const qint64 amount = m_round.close() + BetRound::sum(more); amount > 0)
        Q_EMIT missed(amount);
}

void OwnBets::endRound(const Stakes &lying)
{
    m_last.clear();
    for (auto stake = lying.begin(); stake != lying.end(); ++stake) {
        if (const qint64 repeated = *stake - m_notRepeated.value(stake.key()); repeated > 0)
            m_last[stake.key()] = repeated;
    }
    m_notRepeated.clear();
    m_taken = 0;
    m_hasRepeated = m_hasDoubled = false;
    m_round.prepare();
}

void OwnBets::bet(int door, int units, const std::function<void()> &onAccepted)
{
    m_round.bet(OutMessage("BET").writeShort(units).writeByte(door), {{door, units * m_unit}},
                [=](bool isAccepted) {
                    if (isAccepted && onAccepted)
                        onAccepted();
                });
}

void OwnBets::lay(int door, int units)
{
    if (m_isOpen && !m_next) // which comes first
        bet(door, units);
}

bool OwnBets::canTakeBack() const
{
    constexpr int Most = 3;
    return m_taken < Most && hasBets();
}

// Where nothing lies the server may say nothing either.
void OwnBets::takeBack()
{
    if (mayGo(&OwnBets::takeBack) && canTakeBack())
        takeBackThen([this](bool isAccepted) { m_taken += isAccepted; });
}

void OwnBets::takeBackThen(const BetRound::Ending &then)
{
    m_round.bet(OutMessage("UNBET"), {}, [=, this](bool isAccepted) {
        if (isAccepted) {
            m_round.setStakes({});
            m_notRepeated.clear();
        }
        then(isAccepted);
    });
}

bool OwnBets::mayGo(void (OwnBets::*step)())
{
    if (!m_isOpen)
        return false;
    if (m_round.isSending()) {
        m_next = step;
        return false;
    }
    return true;
}

// In place of what lies there; where that can't be taken back it stays alone.
void OwnBets::repeatLast()
{
    if (!mayGo(&OwnBets::repeatLast) || !canRepeat())
        return;
    m_taken = 0;
    const auto betAgain = [this](bool isFree) {
        if (isFree && !m_isOpen) {
            Q_EMIT missed(BetRound::sum(m_last));
            return;
        }
        for (auto last = m_last.begin(); isFree && last != m_last.end(); ++last)
            bet(last.key(), unitsOf(*last), [this] { m_hasRepeated = true; });
    };
    if (m_round.stakes().isEmpty())
        betAgain(true);
    else
        takeBackThen(betAgain);
}

void OwnBets::doubleAll()
{
    constexpr int MostRemembered = 20; // more can be bet, but isn't repeated
    if (!mayGo(&OwnBets::doubleAll) || !canDouble())
        return;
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

void OwnBets::forget(const QList<int> &doors)
{
    Stakes stakes = m_round.stakes();
    for (const int door : doors)
        stakes.remove(door);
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
