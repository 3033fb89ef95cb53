/*
 * Plays one match from the sorted hands to the payments. objection and objectionToPass judge a
 * move beforehand; play and pass then act for m_turn without testing again. passOn looks for the
 * next seat that may move and closes the trick on the way, and end settles what the losers owe.
 */
#include "practice/tien_len/match.h"

using namespace Qt::StringLiterals;

namespace TienLen {

Match::Match(Hands hands, int leader) : m_hands(std::move(hands))
{
    int lowest = INT_MAX;
    for (int seat = 0; seat < Seats; ++seat) {
        m_hands[seat] = sorted(m_hands[seat]);
        if (leader < 0 && !m_hands[seat].isEmpty() && strengthOf(m_hands[seat].first()) < lowest) {
            m_turn = seat;
            m_openingCard = m_hands[seat].first();
            lowest = strengthOf(m_openingCard);
        }
    }
    if (leader >= 0)
        m_turn = leader;
    // Begins with whoever leads, so he comes first if two hands win at once. end sets m_winner,
    // which stops the loop before m_turn, by then -1, is used again.
    for (int step = 0; step < Seats && m_winner < 0; ++step) {
        const int seat = (m_turn + step) % Seats;
        if (winsAtOnce(m_hands[seat])) {
            m_wonAtOnce = true;
            end(seat);
        }
    }
}

QString Match::objection(int seat, const Cards &cards) const
{
    if (seat != m_turn)
        return u"Chưa đến lượt của bạn"_s;
    const Play play = playOf(cards);
    if (play.kind == Kind::None || !holds(m_hands[seat], cards))
        return u"Bài đánh ra không hợp lệ"_s;
    if (!m_trick.isEmpty() && !beats(play, playOf(m_trick.last())))
        return u"Bài của bạn không chặn được bài trên bàn"_s;
    if (m_passedAt[seat] && bombOf(play) != FourPairs)
        return u"Bạn đã bỏ lượt, chỉ có thể chặt bằng bốn đôi thông"_s;
    if (m_hands[seat].contains(m_openingCard) && !cards.contains(m_openingCard))
        return u"Lượt đầu phải có lá bài nhỏ nhất"_s;
    return {};
}

QString Match::objectionToPass(int seat) const
{
    if (seat != m_turn)
        return u"Chưa đến lượt của bạn"_s;
    return m_trick.isEmpty() ? u"Bạn đang đánh đầu vòng, không thể bỏ lượt"_s : QString();
}

void Match::play(const Cards &cards)
{
    // Needs the old m_lastPlayer and the old last play. If three pairs chop a black two and four
    // of a kind chop those, 1 + 2 = 3 bets are due from whoever played the three pairs.
    if (!m_trick.isEmpty() && bombOf(playOf(cards)))
        m_chop = {m_lastPlayer, m_turn, m_chop.bets + fineFor(m_trick.last())};
    m_trick << sorted(cards);
    m_lastPlayer = m_turn;
    m_openingCard = -1;
    m_hands[m_turn] = without(m_hands[m_turn], cards);
    if (m_hands[m_turn].isEmpty())
        end(m_turn);
    else
        passOn();
}

void Match::pass()
{
    m_passedAt[m_turn] = m_trick.size();
    passOn();
}

bool Match::mayMove(int seat) const
{
    if (!m_passedAt[seat])
        return !m_hands[seat].isEmpty();
    // Whoever passed is out of the trick, but four pairs in a row chop at any time.
    const QList<Cards> bombs = bombsIn(m_hands[seat]);
    // Without bombs this is the empty play, a NoBomb. The trick must have grown since the pass, or
    // he would be asked again about the same play.
    const Play best = playOf(bombs.value(0));
    return m_passedAt[seat] < m_trick.size() && bombOf(best) == FourPairs
           && beats(best, playOf(m_trick.last()));
}

void Match::passOn()
{
    // Stops at m_lastPlayer at the latest: endTrick wipes the passes, and he still has cards, or
    // play would have called end.
    do {
        m_turn = (m_turn + 1) % Seats;
        if (m_turn == m_lastPlayer)
            endTrick();
    } while (!mayMove(m_turn));
}

void Match::endTrick()
{
    if (m_chop.bets)
        m_payments << std::exchange(m_chop, {});
    m_trick.clear();
    m_passedAt.fill(0);
    m_lastPlayer = -1;
}

void Match::end(int winner)
{
    endTrick();
    constexpr int AtOnce = 4;
    constexpr int Frozen = 2;
    for (int seat = 0; seat < Seats; ++seat) {
        const Cards &left = m_hands[seat];
        if (seat == winner || left.isEmpty())
            continue;
        // Who never played and holds a red two pays 2 + 2 = 4 bets; after a win at once it is 4
        // whatever he holds.
        const int lost = m_wonAtOnce ? AtOnce : (isFrozen(seat) ? Frozen : 1) + fineFor(left);
        m_payments << Payment{seat, winner, lost};
    }
    m_winner = winner;
    m_turn = -1;
}

} // namespace TienLen
