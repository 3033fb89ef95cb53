/*
 * Keeps the amounts and turns of one hand and knows nothing of cards or accounts. The keys of
 * m_players give the order of turns. A round starts with begin and goes on through fold, call and
 * raise, which act for m_turn, so it must not be Nobody, and pass the turn on through give. Once
 * give finds nobody to ask, gather settles what was matched, and after the last round divide
 * shares it out.
 */
#include "practice/betting_round.h"

#include <algorithm>

BettingRound::BettingRound(const QMap<int, qint64> &stacks, Limits limits) : m_limits(limits)
{
    for (auto stack = stacks.begin(); stack != stacks.end(); ++stack)
        m_players[stack.key()].stack = *stack;
}

void BettingRound::post(int seat, qint64 amount)
{
    m_players[seat].bet += std::min(amount, left(seat));
}

void BettingRound::begin(int first)
{
    for (Player &player : m_players)
        player.hasMoved = false;
    m_raises = 0;
    give(first);
}

void BettingRound::limit(int seat, qint64 chips)
{
    Player &player = m_players[seat];
    // With 300 bet and 200 chips left the stack is at most 500. It can only shrink: chips won
    // elsewhere don't count in this hand.
    player.stack = std::min(player.stack, player.bet + chips);
}

void BettingRound::fold()
{
    m_players[m_turn].hasFolded = true;
    give(after(m_turn));
}

void BettingRound::call()
{
    Player &player = m_players[m_turn];
    player.bet = std::min(player.stack, highest());
    player.hasMoved = true;
    give(after(m_turn));
}

void BettingRound::raise(qint64 amount)
{
    const qint64 most = highestRaise();
    // The lower bound is cut to the upper one, as clamp needs them in order. With a lowest raise
    // of 100 but only 60 possible, it becomes 60.
    const qint64 raise = std::clamp(amount, std::min(m_limits.lowestRaise, most), most);
    if (raise > 0) {
        m_players[m_turn].bet = highest() + raise;
        ++m_raises;
    }
    // After a raise his bet is already the highest, so this only marks the move and passes the
    // turn on.
    call();
}

BettingRound::Share BettingRound::gather()
{
    const auto isLower = [](const Player &player, const Player &other) {
        return player.bet < other.bet;
    };
    const auto top = std::max_element(m_players.begin(), m_players.end(), isLower);
    qint64 matched = 0;
    for (auto player = m_players.begin(); player != m_players.end(); ++player) {
        if (player != top)
            matched = std::max(matched, player->bet);
    }
    // Bets of 500, 300 and 200 return 200 to the first. If two share the highest bet, nothing
    // comes back.
    const Share back{top.key(), top->bet - matched};
    top->bet = matched;
    for (Player &player : m_players)
        player.gathered = player.bet;
    return back;
}

QMap<int, qint64> BettingRound::divide(const std::function<int(int)> &strengthOf) const
{
    QMap<int, qint64> shares;
    QList<int> seats = rivals();
    // Each turn of the loop divides one layer of the bets. With 100, 300 and 300, the first pot is
    // 300 for the best of all three, the second 400 between the last two. At least one seat leaves
    // each time, so the loop ends.
    for (qint64 floor = 0; !seats.isEmpty();) {
        qint64 level = bet(seats.first());
        for (const int seat : std::as_const(seats))
            level = std::min(level, bet(seat));
        // Whoever has folded may have put in more than all that are left.
        const bool isLast = std::all_of(seats.begin(), seats.end(),
                                        [&](int seat) { return bet(seat) == level; });
        qint64 amount = 0;
        for (const Player &player : m_players)
            amount += std::max<qint64>(0, (isLast ? player.bet : std::min(player.bet, level)) - floor);

        QList<int> winners;
        for (const int seat : std::as_const(seats)) {
            if (!winners.isEmpty() && strengthOf(seat) > strengthOf(winners.first()))
                winners.clear();
            if (winners.isEmpty() || strengthOf(seat) == strengthOf(winners.first()))
                winners << seat;
        }
        // 100 chips among three winners make 34, 33 and 33.
        for (qsizetype i = 0; i < winners.size(); ++i) // single chips go to the first ones
            shares[winners[i]] += amount / winners.size() + (i < amount % winners.size());
        seats.removeIf([&](int seat) { return bet(seat) == level; });
        floor = level;
    }
    return shares;
}

QList<int> BettingRound::rivals() const
{
    QList<int> seats = players();
    seats.removeIf([this](int seat) { return !isIn(seat); });
    return seats;
}

int BettingRound::after(int seat) const
{
    const auto next = m_players.upperBound(seat);
    return next == m_players.end() ? m_players.firstKey() : next.key();
}

qint64 BettingRound::highest() const
{
    qint64 highest = 0;
    for (const Player &player : m_players)
        highest = std::max(highest, player.bet);
    return highest;
}

qint64 BettingRound::highestRaise() const
{
    // With 500 left and 200 to call, 300 remain for a raise, but only if some rival has chips to
    // answer it.
    const qint64 rest = std::max<qint64>(0, left(m_turn) - toCall());
    return canAnswer(m_turn) ? std::min(rest, m_limits.highestRaise) : 0;
}

qint64 BettingRound::pot() const
{
    qint64 pot = 0;
    for (const Player &player : m_players)
        pot += player.bet;
    return pot;
}

bool BettingRound::canAnswer(int seat) const
{
    const QList<int> seats = rivals();
    return std::any_of(seats.begin(), seats.end(),
                       [&](int other) { return other != seat && left(other) > 0; });
}

// Against players who are all in there is nothing to bet any more, once their bets are matched.
bool BettingRound::isAsked(int seat) const
{
    // A raise asks those again who have moved, since their bets are now lower. At equal bets
    // hasMoved decides, so a posted blind still gets its turn.
    return isIn(seat) && left(seat) > 0
           && (bet(seat) < highest() || (!m_players[seat].hasMoved && canAnswer(seat)));
}

void BettingRound::give(int first)
{
    m_turn = Nobody;
    if (rivals().size() < 2)
        return;
    // The first seat must belong to the hand, because the search stops only on coming back to it.
    int seat = first;
    do {
        if (isAsked(seat)) {
            m_turn = seat;
            return;
        }
        seat = after(seat);
    } while (seat != first);
}
