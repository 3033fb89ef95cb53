#include "betting/bet_round.h"

void BetRound::prepare()
{
    close();
    if (!m_bets.empty())
        m_bets.front().stakes.clear(); // it was for the last round
    setStakes({});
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
    m_bets.push_back({request, stakes, then});
    if (m_bets.size() == 1)
        sendNext();
    Q_EMIT changed();
}

void BetRound::sendNext()
{
    const OutMessage &request = m_bets.front().request;
    const Command command = request.command();
    const auto onFailed = [=, this](RequestEnd how) {
        end(command, false);
        if (how == RequestEnd::Unanswered)
            Q_EMIT unanswered();
    };
    m_sentIn = FrameClock::instance().frame();
    server().send(request, this, [=, this](InMessage &) { end(command, true); }, onFailed);
}

void BetRound::settle(Command command, bool isAccepted)
{
    server().settle(command, this);
    end(command, isAccepted);
}

// An answer that came together with what has settled its bet says nothing of the next one.
void BetRound::end(Command command, bool isAccepted)
{
    if (m_bets.empty() || m_bets.front().request.command() != command)
        return;
    const Bet bet = std::move(m_bets.front());
    m_bets.pop_front();
    if (isAccepted) {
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
        sum += bet.stakes.value(door);
    return sum;
}

qint64 BetRound::sent(int door) const
{
    const bool canBeTold = !m_bets.empty() && FrameClock::instance().frame() > m_sentIn;
    return canBeTold ? m_bets.front().stakes.value(door) : 0;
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
