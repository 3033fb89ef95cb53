/*
 * Moves played cards to the middle of the table and keeps the last play apart from the earlier
 * ones. play() and lay() both begin with makeWayFor(), which fills m_top, and then place the cards
 * by it. Flying cards end in land(), which gives them m_size.
 */
#include "table/trick_pile.h"

#include "core/sound_manager.h"
#include "engine/random.h"

using namespace Qt::StringLiterals;

static constexpr QPointF Step(65, 0);
static constexpr double Flight = 0.5;

static int anyTurn()
{
    return randomBelow(20) - 10;
}

void TrickPile::created()
{
    connect(Felt::of(this), &Felt::cleared, this, &TrickPile::clear);
}

void TrickPile::makeWayFor(const QList<Card *> &cards)
{
    constexpr QPointF Up(0, 90);
    if (cards.isEmpty())
        return; // what lies here is still to be beaten
    for (Card *card : std::as_const(m_top)) {
        // Counted from where the card is bound for, as it may still be flying.
        card->glideTo(card->target() + Up, 0.25);
        card->resize(LyingSize, 0.25); // it may still have been on its way
    }
    // m_top must hold the new cards before placeOf() is called, since their number sets the row.
    m_below << std::exchange(m_top, cards);
    m_lastPlay.clear();
    for (const Card *card : cards)
        m_lastPlay << card->id();
}

QPointF TrickPile::placeOf(const Card *card, qsizetype position) const
{
    return inRow(card->placeOn(this), Step, position, m_top.size());
}

void TrickPile::play(const QList<Card *> &cards)
{
    makeWayFor(cards);
    for (qsizetype i = 0; i < cards.size(); ++i) {
        Card *card = cards[i];
        card->setZ(0);
        card->drawLast();
        turnTo(card, anyTurn(), Flight);
        card->resize(1, 0.2); // out of a stack it comes small
        card->glideTo(placeOf(card, i), Flight, [=, this] { land(card); });
    }
}

void TrickPile::land(Card *card)
{
    card->resize(m_size, 0.05);
    // One sound and one flash for a whole play: those of its first card.
    if (card != m_top.value(0))
        return;
    SoundManager::instance().playUISound(u"card_drop"_s);
    m_flash->setPlace(m_flash->placeOn(card));
    m_flash->setOpacity(1);
    fadeTo(m_flash, 0, 0.5).id(u"flash"_s).ease(QEasingCurve::InQuint);
}

void TrickPile::lay(const QList<Card *> &cards)
{
    makeWayFor(cards);
    for (qsizetype i = 0; i < cards.size(); ++i) {
        cards[i]->setScaling(LyingSize);
        cards[i]->setTurn(anyTurn());
        cards[i]->setPlace(placeOf(cards[i], i));
    }
}

// Below the middle, where the hands of others end. It may still be on its way.
void TrickPile::showLast()
{
    constexpr QPointF Down(0, -167);
    constexpr double Room = 700;
    for (Card *card : std::exchange(m_below, {}))
        Felt::of(this)->remove(card);
    m_size = 0.85;
    // Long rows move closer together: 10 cards keep the step of 65, 14 get 700 / 14 = 50. The 1
    // avoids dividing by zero when nothing lies here.
    const QPointF step(std::min(Step.x(), Room / double(std::max<qsizetype>(1, m_top.size()))), 0);
    for (qsizetype i = 0; i < m_top.size(); ++i) {
        Card *card = m_top[i];
        // A card still on its way has yet to land, so its new flight ends in land() too. One that
        // lies already makes no second sound.
        const bool isFlying = card->place() != card->target();
        turnTo(card, 0, Flight);
        card->resize(m_size, Flight);
        card->glideTo(inRow(card->placeOn(this) + Down, step, i, m_top.size()), Flight, [=, this] {
            if (isFlying)
                land(card);
        });
    }
}

void TrickPile::clear()
{
    // showLast() may have changed it for the match that is over.
    m_size = LyingSize;
    for (Card *card : std::exchange(m_top, {}) + std::exchange(m_below, {}))
        Felt::of(this)->remove(card);
    m_lastPlay.clear();
}
