#include "practice/phom/match.h"

using namespace Qt::StringLiterals;

namespace Phom {

Match::Match(const Cards &deck, const QList<int> &players, int leader)
    : m_seats(players), m_deck(deck), m_turn(leader), m_roundLeader(leader)
{
    for (const int seat : players) {
        m_players[seat].hand = sorted(m_deck.first(CardsEach));
        m_deck.remove(0, CardsEach);
    }
}

int Match::next(int seat, int step) const
{
    return m_seats[(m_seats.indexOf(seat) + step + m_seats.size()) % m_seats.size()];
}

int Match::offered() const
{
    const Cards &discards = m_players[next(m_turn, -1)].discards;
    return discards.isEmpty() ? Nobody : discards.last();
}

Cards Match::laid(int seat) const
{
    return joined(m_players[seat].sets) + m_players[seat].eaten;
}

int Match::winner() const
{
    const int best = m_grades.key(AllInSets, Nobody);
    return best == Nobody ? m_grades.key(First, Nobody) : best;
}

QString Match::objection(int seat, Action action, const Cards &cards) const
{
    static const QMap<Action, Phase> phases{
        {Action::Take, Phase::Taking},           {Action::Eat, Phase::Taking},
        {Action::LayDownAll, Phase::LayingDown}, {Action::LayDown, Phase::LayingDown},
        {Action::Send, Phase::LayingDown},       {Action::Discard, Phase::Discarding}};
    if (seat != m_turn)
        return u"Chưa đến lượt của bạn"_s;
    if (phases[action] != m_phase)
        return u"Lúc này không làm được"_s;

    const Player &player = m_players[seat];
    if (action == Action::Eat) {
        const int card = offered();
        const bool mayEat = card != Nobody && !m_finished.contains(seat)
                            && arrange(player.hand + player.eaten + Cards{card},
                                       player.eaten + Cards{card});
        return mayEat ? QString() : u"Bạn không thể ăn lá bài này"_s;
    }
    if (action == Action::Take || action == Action::LayDownAll)
        return {};
    if (cards.isEmpty() || !holds(player.hand, cards))
        return u"Bài đánh ra không hợp lệ"_s;
    if (action == Action::Discard) {
        const bool mayGo = cards.size() == 1
                           && arrange(without(player.hand, cards) + player.eaten, player.eaten);
        return mayGo ? QString() : u"Bạn phải giữ lại phỏm có lá bài đã ăn"_s;
    }
    if (cards.size() == player.hand.size())
        return u"Bạn phải giữ lại một lá bài để đánh"_s;
    if (action == Action::Send && player.sets.isEmpty())
        return u"Bạn phải hạ phỏm trước khi gửi bài"_s;
    if (action == Action::Send)
        return canSend(cards) ? QString() : u"Không gửi được bài này vào phỏm nào"_s;
    return setsOf(cards).isEmpty() ? u"Các lá bài này không thành phỏm"_s : QString();
}

void Match::act(Action action, const Cards &cards)
{
    switch (action) {
    case Action::Take:
        take();
        return;
    case Action::Eat:
        eat();
        return;
    case Action::Discard:
        discard(cards.first());
        return;
    case Action::LayDown:
        layDown(setsOf(cards));
        break;
    case Action::Send:
        send(cards);
        break;
    case Action::LayDownAll:
        // Whoever has nothing more to lay down keeps what he could send.
        const QList<Cards> sets = setsToLayDown();
        if (sets.isEmpty()) {
            m_phase = Phase::Discarding;
            return;
        }
        layDown(sets);
    }
    goOnWithTurn();
}

void Match::take()
{
    const bool isNewRound = std::all_of(m_seats.begin(), m_seats.end(), [this](int seat) {
        return discards(seat).size() == discards(m_turn).size();
    });
    if (isNewRound)
        m_roundLeader = m_turn;
    Cards &hand = m_players[m_turn].hand;
    const int card = m_deck.takeFirst();
    m_steps << Step{{card}, {Nobody, Deck}, {m_turn, Hand}, int(hand.size())};
    hand << card;
    goOnWithTurn();
}

void Match::eat()
{
    constexpr int InLastRound = 4;
    const int giver = next(m_turn, -1);
    Cards &discards = m_players[giver].discards;
    Cards &eaten = m_players[m_turn].eaten;
    const bool isLastRound = discards.size() == Rounds;
    eaten << discards.takeLast();
    m_steps << Step{{eaten.last()}, {giver, Discards}, {m_turn, Laid}};
    m_payments << Payment{giver, m_turn, isLastRound ? InLastRound : int(eaten.size())};

    // The discard of whoever led the round fills the gap, and he has another turn at its end.
    if (m_roundLeader != giver) {
        discards << m_players[m_roundLeader].discards.takeLast();
        m_steps << Step{{discards.last()}, {m_roundLeader, Discards}, {giver, Discards}};
    }
    m_roundLeader = next(m_roundLeader);
    goOnWithTurn();
}

// With a card more than he may keep.
void Match::goOnWithTurn()
{
    const Player &player = m_players[m_turn];
    const Arrangement cards = *arrange(player.hand + player.eaten, player.eaten);
    if (player.sets.isEmpty() && cards.rest.size() <= 1) {
        winWithAllInSets(cards);
        return;
    }
    const auto canSendOne = [this](int card) { return canSend({card}); };
    const bool canLayDown = player.discards.size() == Rounds - 1
                            && (!setsToLayDown().isEmpty()
                                || (player.hand.size() > 1
                                    && std::any_of(player.hand.begin(), player.hand.end(),
                                                   canSendOne)));
    m_phase = canLayDown ? Phase::LayingDown : Phase::Discarding;
}

QList<Cards> Match::setsToLayDown() const
{
    const Player &player = m_players[m_turn];
    Arrangement cards = *arrange(player.hand + player.eaten, player.eaten);
    if (cards.rest.isEmpty())
        cards.sets.removeLast(); // something has to be discarded
    return cards.sets;
}

// What he has chosen of his hand, with the eaten cards that belong to it; the others must find their
// sets in what he keeps. Nothing where that can't be.
QList<Cards> Match::setsOf(const Cards &cards) const
{
    const Player &player = m_players[m_turn];
    const Cards &eaten = player.eaten;
    for (int choice = (1 << eaten.size()) - 1; choice >= 0; --choice) {
        Cards used;
        for (int i = 0; i < eaten.size(); ++i) {
            if (choice & 1 << i)
                used << eaten[i];
        }
        const Cards others = without(eaten, used);
        const auto chosen = arrange(cards + used, used);
        if (chosen && chosen->rest.isEmpty() && arrange(without(player.hand, cards) + others, others))
            return chosen->sets;
    }
    return {};
}

void Match::layDown(const QList<Cards> &sets)
{
    Player &player = m_players[m_turn];
    for (const Cards &set : sets) {
        player.hand = without(player.hand, set);
        player.eaten = without(player.eaten, set);
    }
    player.sets << sets;
    m_steps << Step{laid(m_turn), {m_turn, Hand}, {m_turn, Laid}};
}

// One may fit only when another has been sent; nothing unless all of them go.
QList<Match::Sent> Match::placesFor(Cards cards) const
{
    std::array<Player, Seats> players = m_players;
    QList<Sent> places;
    const auto sendOne = [&] {
        for (const int card : std::as_const(cards)) {
            for (const int seat : m_seats) {
                for (qsizetype i = 0; i < players[seat].sets.size(); ++i) {
                    if (!isSet(players[seat].sets[i] + Cards{card}))
                        continue;
                    players[seat].sets[i] << card;
                    places << Sent{card, seat, i};
                    cards.removeOne(card);
                    return true;
                }
            }
        }
        return false;
    };
    while (!cards.isEmpty()) {
        if (!sendOne())
            return {};
    }
    return places;
}

bool Match::canSend(const Cards &cards) const
{
    return !m_players[m_turn].sets.isEmpty() && !placesFor(cards).isEmpty();
}

void Match::send(const Cards &cards)
{
    Player &player = m_players[m_turn];
    for (const Sent &sent : placesFor(cards)) {
        Cards &set = m_players[sent.seat].sets[sent.set];
        set << sent.card;
        std::sort(set.begin(), set.end());
        player.hand.removeOne(sent.card);
        const bool isOwn = sent.seat == m_turn;
        m_steps << Step{isOwn ? laid(m_turn) : Cards{sent.card}, {m_turn, Hand}, {sent.seat, Laid}};
    }
}

void Match::discard(int card)
{
    Player &player = m_players[m_turn];
    player.hand.removeOne(card);
    player.discards << card;
    m_steps << Step{{card}, {m_turn, Hand}, {m_turn, Discards}};
    if (player.discards.size() == Rounds && !m_finished.contains(m_turn))
        m_finished << m_turn;
    const bool isOver = std::all_of(m_seats.begin(), m_seats.end(),
                                    [this](int seat) { return discards(seat).size() == Rounds; });
    if (isOver) {
        compare();
    } else {
        m_turn = next(m_turn);
        m_phase = Phase::Taking;
    }
}

// The fewest points win, and among equals whoever was first to show them.
void Match::compare()
{
    constexpr int LostWithoutSet = 4;
    const auto rankOf = [this](int seat) {
        const bool hasSet = !m_players[seat].sets.isEmpty();
        return std::pair(!hasSet, hasSet ? pointsOf(hand(seat)) : 0);
    };
    QList<int> order = m_finished;
    std::stable_sort(order.begin(), order.end(),
                     [&](int seat, int other) { return rankOf(seat) < rankOf(other); });
    m_grades[order.first()] = First;
    for (int place = 1; place < order.size(); ++place) {
        const int seat = order[place];
        const bool hasSet = !m_players[seat].sets.isEmpty();
        m_grades[seat] = hasSet ? First + place : WithoutSet;
        m_payments << Payment{seat, order.first(), hasSet ? place : LostWithoutSet};
    }
    m_phase = Phase::Over;
    m_turn = Nobody;
}

void Match::winWithAllInSets(const Arrangement &cards)
{
    constexpr int LostToAllInSets = 5;
    layDown(cards.sets);
    if (!cards.rest.isEmpty()) {
        m_players[m_turn].hand.clear();
        m_players[m_turn].discards << cards.rest;
        m_steps << Step{cards.rest, {m_turn, Hand}, {m_turn, Discards}};
    }
    for (const int seat : std::as_const(m_seats)) {
        m_grades[seat] = seat == m_turn ? AllInSets : Last;
        if (seat != m_turn)
            m_payments << Payment{seat, m_turn, LostToAllInSets};
    }
    m_phase = Phase::Over;
    m_turn = Nobody;
}

} // namespace Phom
