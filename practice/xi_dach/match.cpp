/*
 * Takes one match through betting, drawing, the dealer's turn and its end. m_asked lists who still
 * has to decide; finishMove removes one at a time, and the phase changes when nobody is left.
 * objection tells beforehand what is allowed, as the moves themselves test nothing.
 */
#include "practice/xi_dach/match.h"

using namespace Qt::StringLiterals;

namespace XiDach {

Match::Match(const Cards &deck, const QList<int> &players, int dealer)
    : m_deck(deck), m_players(players), m_dealer(dealer)
{
    // The dealer moves to the end of the list: he is dealt his cards last, and he isn't asked to
    // bet.
    m_players.removeOne(dealer);
    m_asked = m_players;
    m_players << dealer;
}

bool Match::isAsked(int seat) const
{
    return m_asked.contains(seat);
}

Score Match::score(int seat) const
{
    return scoreOf(m_hands[seat], seat == m_dealer ? AgeOfDealer : AgeOfPlayers);
}

bool Match::isOpen(int seat) const
{
    // A natural of the dealer needs no case of its own, because deal then ends the match, which
    // opens all hands.
    return m_phase == Phase::Over || (seat != m_dealer && isNatural(seat));
}

QString Match::objection(int seat, Action action) const
{
    if ((action == Action::Bet) != (m_phase == Phase::Betting))
        return m_phase == Phase::Betting ? u"Đang trong giờ đặt cược"_s : u"Đã hết giờ đặt cược"_s;
    if (!isAsked(seat))
        return u"Không phải lượt của bạn"_s;
    if (action == Action::Stay && score(seat).kind == Kind::TooYoung)
        return u"Bài chưa đủ điểm, hãy rút thêm"_s;
    return {};
}

void Match::placeBet(int seat, qint64 chips)
{
    m_bets[seat] = chips;
    finishMove(seat);
}

int Match::hit(int seat)
{
    const int card = m_deck.takeLast();
    m_hands[seat] << card;
    if (score(seat).kind == Kind::Over || m_hands[seat].size() == MostCards)
        finishMove(seat);
    return card;
}

void Match::stay(int seat)
{
    finishMove(seat);
}

void Match::finishMove(int seat)
{
    m_asked.removeOne(seat);
    if (!m_asked.isEmpty())
        return;
    if (m_phase == Phase::Betting) {
        deal();
    } else if (m_phase == Phase::Drawing) {
        m_phase = Phase::Dealer;
        m_asked = {m_dealer};
    } else {
        m_phase = Phase::Over;
    }
}

void Match::deal()
{
    for (int round = 0; round < 2; ++round) {
        for (const int seat : std::as_const(m_players))
            m_hands[seat] << m_deck.takeLast();
    }
    // m_asked is empty at this point, since finishMove deals only after the last bet.
    for (const int seat : std::as_const(m_players)) {
        if (seat != m_dealer && !isNatural(seat))
            m_asked << seat;
    }
    m_phase = Phase::Drawing;
    if (m_asked.isEmpty() || isNatural(m_dealer)) {
        // When the dealer has a natural, other players may already be listed, and nobody may be
        // asked once the match is over.
        m_asked.clear();
        m_phase = Phase::Over;
    }
}

} // namespace XiDach
