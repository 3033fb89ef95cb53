#include "betting/bet_round.h"

void BetRound::prepare()
{
    ++m_round;
    setStakes({});
    close();
}

void BetRound::close()
{
    const auto unsent = m_bets.empty() ? m_bets.end() : m_bets.begin() + 1;
    const std::deque<Bet> dropped(unsent, m_bets.end());
    m_bets.erase(unsent, m_bets.end());
    for (const Bet &bet : dropped) {
        if (bet.then)
            bet.then(false);
    }
    Q_EMIT changed();
}

void BetRound::setStakes(const Stakes &stakes)
{
    if (!m_bets.empty()) { // it may be in there already
        m_bets.front().stakes.removeIf([&](std::pair<const int &, qint64 &> sent) {
            return stakes.value(sent.first) >= on(sent.first) + sent.second;
        });
    }
    m_stakes = stakes;
    Q_EMIT changed();
}

void BetRound::bet(const OutMessage &request, const Stakes &stakes, const Ending &then)
{
    m_bets.push_back({request, stakes, then, m_round});
    if (m_bets.size() == 1)
        sendNext();
    Q_EMIT changed();
}

void BetRound::sendNext()
{
    // An answer that came together with what has settled it says nothing of the next one.
    const auto endThis = [this, sent = ++m_sent](bool isAccepted) {
        if (sent == m_sent && !m_bets.empty())
            end(isAccepted);
    };
    server().send(m_bets.front().request, this, [=](InMessage &) { endThis(true); },
                  [=](RequestEnd) { endThis(false); });
}

void BetRound::settle(Command command, bool isAccepted)
{
    if (m_bets.empty() || m_bets.front().request.command() != command)
        return;
    server().settle(command, this);
    ++m_sent;
    end(isAccepted);
}

void BetRound::settleSoon(Command command)
{
    constexpr double LatestAnswer = 0.3;
    callLater(this, LatestAnswer, [=, this, sent = m_sent] {
        if (sent == m_sent)
            settle(command);
    });
}

void BetRound::end(bool isAccepted)
{
    const Bet bet = std::move(m_bets.front());
    m_bets.pop_front();
    if (isAccepted && bet.round == m_round) {
        for (auto stake = bet.stakes.begin(); stake != bet.stakes.end(); ++stake)
            m_stakes[stake.key()] += stake.value();
    }
    if (!m_bets.empty())
        sendNext();
    Q_EMIT changed();
    if (bet.then)
        bet.then(isAccepted);
    if (m_bets.empty())
        Q_EMIT settled();
}

qint64 BetRound::underWay(int door) const
{
    qint64 sum = 0;
    for (const Bet &bet : m_bets)
        sum += bet.round == m_round ? bet.stakes.value(door) : 0;
    return sum;
}

qint64 BetRound::sent(int door) const
{
    const bool isOfRound = !m_bets.empty() && m_bets.front().round == m_round;
    return isOfRound ? m_bets.front().stakes.value(door) : 0;
}

// Something has come back: if as much stays as was booked, it is of a bet whose answer is still to come.
qint64 BetRound::refund(int door, qint64 stays)
{
    const qint64 staked = on(door) + (stays >= on(door) ? underWay(door) : 0);
    for (Bet &bet : m_bets)
        bet.stakes.remove(door);
    m_stakes[door] = stays;
    Q_EMIT changed();
    return std::max<qint64>(0, staked - stays);
}
