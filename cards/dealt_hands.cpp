/*
 * Keeps the cards that lie beside each seat while they are dealt, turned over and folded. Each
 * hand has a time, openAt, when its last card will be open; deal() and show() set it, whenOpen()
 * and name() wait for it.
 */
#include "cards/dealt_hands.h"

#include "engine/random.h"

static int knownId(int id)
{
    // Ids from 0 to 51 stay as they are; 52 and all others become -1, a card without a known face.
    return id >= 0 && id < DealtHands::FaceDown ? id : -1;
}

Seat *DealtHands::seatOf(int slot) const
{
    Seat *seat = m_table->seats()->all().value(slot);
    return seat && (seat->isTaken() || m_hands.contains(seat)) ? seat : nullptr;
}

void DealtHands::deal(Seat *seat, const QList<int> &ids, const Element *deck, double seconds)
{
    // Only open cards are in here. If he has 7 and is told {7, 52}, 7 is skipped and a face-down
    // card is added.
    const QList<int> known = this->ids(seat);
    // This makes an entry even when ids is empty, and seatOf() then knows the seat as one that
    // plays.
    QList<Card *> &hand = m_hands[seat].cards;
    for (const int id : ids) {
        if (known.contains(id))
            continue;
        Card *card = m_table->felt()->put(knownId(id), seconds <= 0, deck);
        if (seconds > 0 && card->id() >= 0)
            card->turnOver(seconds / 2, seconds / 2);
        m_hands[seat].openAt = FrameClock::instance().time() + seconds;
        hand << card;
    }
    seat->showCards(hand, seconds);
    seat->showWorth(seat->worth(), hand); // until it is named anew
}

void DealtHands::show(Seat *seat, const QList<int> &ids)
{
    constexpr double Turn = 0.3;
    if (ids.isEmpty())
        return;
    QList<Card *> &hand = m_hands[seat].cards;
    while (hand.size() > ids.size())
        m_table->felt()->remove(hand.takeLast());
    while (hand.size() < ids.size())
        hand << m_table->felt()->put(-1, false, seat->avatar());
    for (qsizetype i = 0; i < ids.size(); ++i) {
        // An unknown id leaves the card as it lies, and one that already has this id isn't turned
        // a second time.
        if (knownId(ids[i]) < 0 || hand[i]->id() == ids[i])
            continue;
        hand[i]->lay(ids[i], false);
        hand[i]->turnOver(Turn);
    }
    // His own too: nobody sees more than another.
    m_hands[seat].openAt = FrameClock::instance().time() + Turn;
    seat->showCards(hand, Turn);
}

void DealtHands::clear()
{
    stopRoutines(this);
    m_hands.clear();
}

double DealtHands::timeUntilOpen(const Seat *seat) const
{
    // Without an entry openAt is 0, so nobody waits for a hand that isn't there.
    return m_hands.value(seat).openAt - FrameClock::instance().time();
}

RoutineHandle DealtHands::whenOpen(const Seat *seat, std::function<void()> then)
{
    if (const double wait = timeUntilOpen(seat); wait > 0)
        return callLater(this, wait, std::move(then));
    then();
    return {};
}

void DealtHands::name(Seat *seat, const QString &worth)
{
    if (worth.isEmpty())
        return;
    const RoutineHandle naming = whenOpen(seat, [=, this] { seat->showWorth(worth, of(seat)); });
    // Looked up with find(), as operator[] would make an entry for a seat that has no hand.
    if (const auto hand = m_hands.find(seat); hand != m_hands.end())
        hand->naming = naming;
}

void DealtHands::fold(Seat *seat, const Element *pile)
{
    constexpr double Flight = 0.3;
    // Out of the map first, so that a new hand can begin while these cards still fly. The waiting
    // name is stopped, or it would appear after the fold.
    const Hand hand = m_hands.take(seat);
    hand.naming.stop();
    seat->showWorth({}, {});
    for (Card *card : hand.cards) {
        card->resize(0.3, Flight);
        turnTo(card, 80 + randomBelow(20), Flight);
        card->glideTo(card->placeOn(pile), Flight, [=, this] { m_table->felt()->remove(card); });
    }
}

const QList<Card *> &DealtHands::of(const Seat *seat) const
{
    static const QList<Card *> none;
    const auto hand = m_hands.constFind(seat);
    return hand == m_hands.constEnd() ? none : hand->cards;
}

QList<int> DealtHands::ids(const Seat *seat) const
{
    QList<int> ids;
    for (const Card *card : of(seat)) {
        if (card->id() >= 0)
            ids << card->id();
    }
    return ids;
}
