/*
 * Deals a betting game from 32 cards and judges its hands. dealHands() gives each player two
 * cards, and dealMore() then gives one to each rival until they hold five. The first card of a
 * hand in m_hands is the hidden one, so what others see or guess during play is taken from mid(1).
 * Full hands are valued by the rules of MauBinh.
 */
#include "practice/xi_to/game.h"

#include "practice/mau_binh/rules.h"
#include "practice/practice_server.h"

namespace XiTo {

static constexpr int CardsEach = 5;
static constexpr int Ranks = 13;

// From the seven up to the ace.
static Cards allCards()
{
    constexpr int Seven = 6;
    Cards cards;
    for (int card = 0; card < 4 * Ranks; ++card) {
        // Remainder 0 is the ace and 6 the seven, which leaves eight ranks in four suits.
        if (card % Ranks == 0 || card % Ranks >= Seven)
            cards << card;
    }
    return cards;
}

// Equal cards first, and of those the highest.
static std::vector<std::pair<int, int>> groupsOf(const Cards &cards)
{
    QMap<int, int> counts;
    // The ace counts as 13 here, to rank above the king with 12.
    for (const int card : cards)
        ++counts[card % Ranks == 0 ? Ranks : card % Ranks];
    std::vector<std::pair<int, int>> groups;
    for (auto count = counts.begin(); count != counts.end(); ++count)
        groups.emplace_back(*count, count.key());
    // Pairs sort by count and then by rank, so two sevens, (2, 6), come before a single ace, (1,
    // 13).
    std::sort(groups.rbegin(), groups.rend());
    return groups;
}

BettingGame::Limits Game::limits() const
{
    return {maxBet() > 0 ? maxBet() : Unlimited, Unlimited};
}

void Game::dealHands(const QList<int> &players)
{
    m_deck = allCards();
    std::shuffle(m_deck.begin(), m_deck.end(), m_server->random);
    m_hands.clear();
    for (const int slot : players) {
        m_hands[slot] = {m_deck.takeLast(), m_deck.takeLast()};
        post(slot, m_table.setup.bet);
    }
}

bool Game::dealMore()
{
    constexpr int Deck = -1;
    constexpr int DeckLine = 0;
    constexpr int HandLine = 1;
    const QList<int> rivals = bets().rivals();
    if (m_hands[rivals.first()].size() == CardsEach)
        return false;
    for (const int slot : rivals) {
        const int card = m_deck.takeLast();
        OutMessage news("MOVE");
        news.writeByteList({card}).writeByte(Deck).writeByte(DeckLine).writeByte(slot);
        // The size before the card is added is the place where it will lie.
        news.writeByte(HandLine).writeByte(int(m_hands[slot].size()));
        m_table.push(news.writeInt(qint32(bets().pot())));
        m_hands[slot] << card;
    }
    return true;
}

int Game::opener() const
{
    const QList<int> rivals = bets().rivals();
    return *std::max_element(rivals.begin(), rivals.end(), [this](int slot, int other) {
        return groupsOf(m_hands[slot].mid(1)) < groupsOf(m_hands[other].mid(1));
    });
}

void Game::writeBoard(OutMessage &answer, int slot) const
{
    answer.writeInt(m_table.setup.bet).writeByte(int(bets().players().size()));
    writeHands(answer, slot);
}

Cards Game::handAsSeen(int slot, int reader) const
{
    return slot == reader ? m_hands[slot] : Cards{Hidden} + m_hands[slot].mid(1);
}

int Game::strengthOf(int slot) const
{
    return MauBinh::strengthOf(m_hands[slot]);
}

QList<OutMessage> Game::newsOfHands() const
{
    QList<OutMessage> hands;
    for (const int slot : bets().rivals()) {
        OutMessage news("SHOW_PLAYER_CARD");
        news.writeByte(slot).writeByteList(m_hands[slot]);
        hands << news.writeString(MauBinh::nameOf(strengthOf(slot)));
    }
    return hands;
}

double Game::chanceOf(int slot) const
{
    // Only the open cards of others are taken out: their hidden ones stay possible, so the
    // estimate doesn't peek.
    Cards unseen = without(allCards(), m_hands[slot]);
    for (const Cards &hand : m_hands)
        unseen = without(unseen, hand.mid(1));
    double least = 1;
    for (const int rival : bets().rivals()) {
        if (rival == slot)
            continue;
        const double chance = shareOf(unseen, [&](const Cards &coming) {
            qsizetype next = 0;
            const auto strengthWith = [&](Cards hand) {
                // Both hands draw from the same cards through next: with three cards each, the own
                // hand takes coming[0] and coming[1], and the rival, without his hidden card, the
                // three after them.
                while (hand.size() < CardsEach)
                    hand << coming[next++];
                return MauBinh::strengthOf(hand);
            };
            const int own = strengthWith(m_hands[slot]);
            return own >= strengthWith(m_hands[rival].mid(1));
        });
        least = std::min(least, chance);
    }
    return least;
}

} // namespace XiTo
