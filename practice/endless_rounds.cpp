/*
 * Carries games that run in rounds by the clock, where visitors and bots bet against a bank.
 * begin() sets a phase and the step that follows it; stakes go to bank() and winnings come from
 * it. Chips of real players pass through the house account on their way, those of bots move
 * directly.
 */
#include "practice/endless_rounds.h"

#include "practice/practice_server.h"

static constexpr qint64 OpponentChips = 5'000'000;

static void move(Account &from, Account &to, qint64 chips)
{
    from.chips -= chips;
    to.chips += chips;
}

EndlessRounds::EndlessRounds(PracticeServer *server) : m_server(server)
{
    for (Account &opponent : m_opponents) {
        opponent.chips = OpponentChips;
        opponent.isBot = true;
    }
}

void EndlessRounds::begin(const QString &phase, int seconds, const Step &next)
{
    m_phase = phase;
    m_phaseEnd = m_server->timetable.now() + seconds;
    after(seconds, next);
}

int EndlessRounds::secondsLeft() const
{
    return int(std::max(0.0, m_phaseEnd - m_server->timetable.now()));
}

void EndlessRounds::after(double seconds, const Step &step) const
{
    m_server->timetable.after(seconds, m_server, step);
}

std::array<int, 3> EndlessRounds::threeDice()
{
    // Wanted dice serve for one throw, since next is emptied here. With only a 4 in it, the first
    // die is 4 and the others are random, from 1 to 6.
    const QList<int> wanted = std::exchange(next, {});
    std::array<int, 3> dice;
    for (int i = 0; i < 3; ++i)
        dice[size_t(i)] = wanted.value(i, m_server->random.bounded(1, 7));
    return dice;
}

void EndlessRounds::letIn(Session &session)
{
    if (!m_visitors.contains(&session))
        m_visitors << &session;
    // Sessions that have been deleted leave null pointers behind.
    m_visitors.removeAll(nullptr);
}

Session *EndlessRounds::visitor(const Account &player) const
{
    Session *session = m_server->sessionOf(player);
    return m_visitors.contains(session) ? session : nullptr;
}

void EndlessRounds::push(const OutMessage &message) const
{
    for (const QPointer<Session> &visitor : m_visitors) {
        if (visitor)
            visitor->push(message);
    }
}

bool EndlessRounds::takeStake(Session &session, Command command, qint64 stake)
{
    // Has to come first: if it refuses, the bank must get nothing.
    if (!m_server->house.take(session, command, stake))
        return false;
    move(m_server->accounts.house, bank(), stake);
    return true;
}

void EndlessRounds::payOut(Account &player, qint64 chips)
{
    if (player.isBot) {
        move(bank(), player, chips);
        return;
    }
    move(bank(), m_server->accounts.house, chips);
    m_server->house.pay(player, chips, 0);
}

void EndlessRounds::letOpponentsBet(int seconds, const std::function<void(Account &, qint64)> &bet)
{
    for (Account &opponent : m_opponents) {
        if (&opponent == &bank())
            continue;
        // Helps from 500,000 downwards, with half of what the bank has, or nothing if the bank is
        // below 0.
        if (opponent.chips < OpponentChips / 10) // who has lost too much plays on
            move(bank(), opponent, std::max<qint64>(0, bank().chips / 2));
        // With 15 seconds the bets fall between 1 and 13, while the phase still runs.
        after(1 + m_server->random.generateDouble() * (seconds - 3), [=, this, player = &opponent] {
            // From 2 to 39 thousandths of what he has at that moment, cut to hundreds: 4,321,000
            // chips and 7 give 30,247, so 30,200. Below 1000 chips this is 0 and he doesn't bet.
            const qint64 stake = player->chips / 1000 * m_server->random.bounded(2, 40) / 100 * 100;
            if (stake <= 0)
                return;
            move(*player, bank(), stake);
            bet(*player, stake);
        });
    }
}

void EndlessRounds::remember(Account &player, const QStringList &bet)
{
    constexpr int Longest = 50;
    // The key is the address of the account, so an account has to stay where it is. The newest bet
    // comes first and the oldest falls off after 50, so the count fits into the byte that
    // writeOwnBets() sends.
    QList<QStringList> &own = m_ownBets[&player];
    own.prepend(bet);
    own.resize(std::min<qsizetype>(own.size(), Longest));
}

void EndlessRounds::writeOwnBets(const Account &player, OutMessage &answer) const
{
    const QList<QStringList> own = m_ownBets.value(&player);
    answer.writeByte(int(own.size()));
    for (const QStringList &bet : own) {
        for (const QString &text : bet)
            answer.writeString(text);
    }
}
