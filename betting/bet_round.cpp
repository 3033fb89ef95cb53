#include "betting/bet_round.h"

void BetRound::prepare()
{
    ++m_round;
    const auto unsent = m_bets.empty() ? m_bets.end() : m_bets.begin() + 1;
    const std::deque<Bet> dropped(unsent, m_bets.end());
    m_bets.erase(unsent, m_bets.end());
    setStakes({});
    for (const Bet &bet : dropped) {
        if (bet.then)
            bet.then(false);
    }
}

void BetRound::setStakes(const Stakes &stakes)
{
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
    server().send(m_bets.front().request, this, [this](InMessage &) { end(true); },
                  [this](RequestEnd) { end(false); });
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

qint64 BetRound::refund(int door, qint64 stays)
{
    const qint64 back = std::max<qint64>(0, on(door) - stays);
    m_stakes[door] = stays;
    Q_EMIT changed();
    return back;
}
