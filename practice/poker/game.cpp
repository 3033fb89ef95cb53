/*
 * Gives a betting game what is particular to hold'em: the deal, the blinds, the board and the
 * worth of hands. How many cards lie on the board tells how far the hand has come, and so what is
 * dealt next and who opens. Hands and board come from one deck, which is made anew for each deal.
 */
#include "practice/poker/game.h"

#include "practice/mau_binh/rules.h"
#include "practice/poker/rules.h"
#include "practice/practice_server.h"

namespace Poker {

static constexpr int BoardCards = 5;
static constexpr int DeckSize = 52;

BettingGame::Limits Game::limits() const
{
    constexpr qint64 UsualBets = 10;
    // Without a highest bet of its own, the game takes ten times the bet of the table.
    return {Unlimited, maxBet() > 0 ? maxBet() : UsualBets * m_table.setup.bet};
}

void Game::dealHands(const QList<int> &players)
{
    m_deck = shuffledDeck(DeckSize, m_server->random);
    m_board.clear();
    m_hands.clear();
    for (const int slot : players)
        m_hands[slot] = {m_deck.takeLast(), m_deck.takeLast()};

    // The order matters: the dealer moves on from the last hand's, and both blinds are counted
    // from the new one. With two players the dealer himself has the small blind.
    m_dealer = bets().after(m_dealer);
    m_smallBlind = players.size() == 2 ? m_dealer : bets().after(m_dealer);
    m_bigBlind = bets().after(m_smallBlind);
    post(m_smallBlind, m_table.setup.bet / 2);
    post(m_bigBlind, m_table.setup.bet);
}

bool Game::dealMore()
{
    constexpr int Flop = 3;
    if (m_board.size() == BoardCards)
        return false;
    Cards cards;
    // Three cards, then one and one more make five; after that there is nothing to deal.
    for (int left = m_board.isEmpty() ? Flop : 1; left > 0; --left)
        cards << m_deck.takeLast();
    m_board << cards;
    m_table.push(OutMessage("DEAL").writeByteList(cards).writeInt(qint32(bets().pot())));
    return true;
}

int Game::opener() const
{
    // Before the board is begun the blinds have already bet, so the one after the big blind opens.
    return bets().after(m_board.isEmpty() ? m_bigBlind : m_dealer);
}

void Game::writeBoard(OutMessage &answer, int slot) const
{
    constexpr int Middle = -1;
    constexpr int BoardLine = 0;
    const bool hasBoard = !m_board.isEmpty();
    // The board is written like one more hand, so it has to be in the count.
    answer.writeInt(m_table.setup.bet).writeByte(int(bets().players().size()) + hasBoard);
    writeHands(answer, slot);
    if (hasBoard)
        writeCards(answer.writeByte(Middle).writeByte(1).writeByte(BoardLine), m_board, true);
    answer.writeByte(m_dealer).writeByte(m_smallBlind).writeByte(m_bigBlind);
}

Cards Game::handAsSeen(int slot, int reader) const
{
    // Others get as many hidden cards as there are, so they see that he has a hand but not which.
    return slot == reader ? m_hands[slot] : Cards{Hidden, Hidden};
}

int Game::strengthOf(int slot) const
{
    return Poker::strengthOf(bestOf(m_hands[slot] + m_board));
}

QList<OutMessage> Game::newsOfHands() const
{
    const QList<int> rivals = bets().rivals();
    // Needs at least one rival. Of equal hands the first in the list is named.
    const int best = *std::max_element(rivals.begin(), rivals.end(), [this](int slot, int other) {
        return strengthOf(slot) < strengthOf(other);
    });
    OutMessage news("SHOW_PLAYER_CARD");
    news.writeByte(best).writeString(MauBinh::nameOf(strengthOf(best)));
    news.writeByte(int(rivals.size()));
    for (const int slot : rivals) {
        news.writeByte(slot).writeByteList(m_hands[slot]);
        news.writeByteList(bestOf(m_hands[slot] + m_board));
        news.writeString(MauBinh::nameOf(strengthOf(slot)));
    }
    return {news};
}

double Game::chanceOf(int slot) const
{
    // The cards of his rivals stay among the unseen, so the estimate rests only on what he could
    // know himself.
    const Cards unseen = without(shuffledDeck(DeckSize, m_server->random), m_hands[slot] + m_board);
    return shareOf(unseen, [&](const Cards &coming) {
        // The first two cards are a rival's hand and the next fill up the board for both: after
        // three cards on the board, two more. A tie counts for him.
        const Cards board = m_board + coming.mid(2, BoardCards - m_board.size());
        return Poker::strengthOf(bestOf(m_hands[slot] + board))
               >= Poker::strengthOf(bestOf(coming.first(2) + board));
    });
}

} // namespace Poker
