/*
 * Holds the rules and the state of one match of Chan. The caller asks mayTake or mayPutDown first,
 * as take and putDown do not check again. Taking leaves no open card, so the same player has to
 * put one down; putting down opens that card to the next player.
 */
#include "practice/chan/match.h"

namespace Chan {

static constexpr int ChiChi = 27; // the only one without a number

// Cards nine apart share a number: 4, 13 and 22 all give 4.
static int numberOf(int card)
{
    return card == ChiChi ? 0 : card % 9;
}

// Equal cards are paired first, and what is left over by number. For 1, 1, 1, 10 that is one equal
// pair and one of number 1, with no single.
Pairs pairsIn(const Cards &cards)
{
    std::array<int, ChiChi + 1> counts{};
    for (int card : cards)
        ++counts[card];
    Pairs pairs;
    std::array<int, 9> left{};
    for (int card = 0; card <= ChiChi; ++card) {
        pairs.equal += counts[card] / 2;
        left[numberOf(card)] += counts[card] % 2;
    }
    for (int count : left) {
        pairs.ofNumber += count / 2;
        pairs.single += count % 2;
    }
    return pairs;
}

Cards Match::shuffledDeck(QRandomGenerator &random)
{
    Cards deck;
    // Leaves out 0, 9 and 18, so 25 different cards remain, four of each: 100 in all.
    for (int card = 0; card <= ChiChi; ++card) {
        if (numberOf(card) > 0 || card == ChiChi) // the ones are not played with
            deck << Cards(4, card);
    }
    std::shuffle(deck.begin(), deck.end(), random);
    return deck;
}

Match::Match(Cards deck, const QList<int> &players, int first)
    : m_stock(std::move(deck)), m_players(players), m_turn(first)
{
    for (int player : players) {
        const int count = CardsEach + (player == first);
        m_hands[player] = m_stock.first(count);
        m_stock.remove(0, count);
        std::sort(m_hands[player].begin(), m_hands[player].end(), [](int one, int other) {
            return std::pair(numberOf(one), one) < std::pair(numberOf(other), other);
        });
    }
}

bool Match::mayTake(int partner) const
{
    const Cards &hand = m_hands[m_turn];
    if (m_openDoor < 0 || !hand.contains(partner) || numberOf(partner) != numberOf(openCard()))
        return false;
    // Equal cards go first, and afterwards something else has to be put down.
    const Cards rest = without(hand, {partner});
    // The rest must hold a card unlike the open one, as mayPutDown forbids putting down the card
    // just taken. With 5, 5 in hand, an open 5 can't be taken.
    return (partner == openCard() || !hand.contains(openCard()))
           && rest.count(openCard()) < rest.size();
}

bool Match::mayPutDown(int card) const
{
    return m_openDoor < 0 && m_hands[m_turn].contains(card) && card != m_lastTaken;
}

void Match::take(int partner)
{
    m_lastTaken = m_doors[m_openDoor].takeLast();
    m_taken[m_turn] << m_lastTaken << partner;
    m_hands[m_turn].removeOne(partner);
    m_openDoor = -1;
}

void Match::putDown(int card)
{
    m_hands[m_turn].removeOne(card);
    m_doors[m_turn] << card;
    m_openDoor = m_turn;
    m_turn = m_players[(m_players.indexOf(m_turn) + 1) % m_players.size()];
}

bool Match::decline()
{
    const qsizetype own = m_players.indexOf(m_turn);
    if (m_openDoor == m_turn) {
        m_turn = m_players[(own + 1) % m_players.size()];
        return false;
    }
    m_isOver = m_stock.isEmpty();
    if (m_isOver)
        return false;
    const int card = m_stock.takeFirst();
    m_doors[m_turn] << card;
    m_openDoor = m_turn;
    // The one who turned the card up is asked first, so he wins if it completes several hands.
    for (qsizetype i = 0; i < m_players.size() && !m_isOver; ++i) {
        const int player = m_players[(own + i) % m_players.size()];
        m_isOver = wins(player, card);
        if (m_isOver)
            m_winner = player;
    }
    return true;
}

// Hand and taken cards make 19 between turns, so the new card makes 20, or ten pairs.
bool Match::wins(int seat, int card) const
{
    constexpr int EqualPairs = 6;
    const Pairs hand = pairsIn(m_hands[seat] + Cards{card});
    int equal = hand.equal;
    for (qsizetype i = 0; i < m_taken[seat].size(); i += 2)
        equal += m_taken[seat][i] == m_taken[seat][i + 1];
    return hand.single == 0 && equal >= EqualPairs;
}

} // namespace Chan
