/*
 * Adds to the betting table what poker needs: cards in the middle, role markers, raise limits and
 * the opening of hands. Two pushes drive it beyond the base class: DEAL starts a betting round and
 * lays further middle cards, SHOW_PLAYER_CARD opens the hands and marks the winning cards. Whether
 * hands are open is kept here until clearMatch() resets it.
 */
#include "cards/poker/poker_table.h"

#include "core/global_state.h"
#include "engine/scenes.h"

using namespace Qt::StringLiterals;

static const SceneName poker{u"Poker"_s, u"qrc:/Cards/PokerScene.qml"_s};

PokerTable::PokerTable(QQuickItem *parent) : BettingTable(u"poker"_s, u"POKER"_s, parent)
{
    hasAnte = false;
}

void PokerTable::created()
{
    BettingTable::created();
    listen("DEAL", &PokerTable::onDeal);
    listen("SHOW_PLAYER_CARD", &PokerTable::onShowPlayerCard);
}

void PokerTable::clearMatch()
{
    BettingTable::clearMatch();
    openHands(false);
}

void PokerTable::openHands(bool areOpen)
{
    m_areHandsOpen = areOpen;
    Q_EMIT handsOpenChanged();
}

void PokerTable::layMiddle(const QList<int> &ids, Board how)
{
    // Only cards that are being dealt right now come from the deck; those of a board found as it
    // is are put in place directly.
    if (how == Board::Dealt && !ids.isEmpty())
        m_deck->deal(m_middle, ids);
    else
        m_middle->add(felt()->put(ids, true, m_middle), 0);
}

void PokerTable::markSeats(const QList<int> &slots)
{
    static const QString roles[] = {u"D"_s, u"SB"_s, u"BB"_s};
    // Slots come in the order of the roles. A seat that isn't taken still uses up its role, so the
    // next slot doesn't inherit it.
    for (qsizetype i = 0; i < slots.size() && i < qsizetype(std::size(roles)); ++i) {
        if (Seat *seat = seats()->takenAt(slots[i]))
            seat->setMarker(roles[i]);
    }
}

void PokerTable::showState()
{
    BettingTable::showState();
    if (currentState().name == u"limitedTurn")
        buttons[Btn::Raise]->show(); // with all that he has left
}

// His last raise is offered again, as far as it still can be.
PokerTable::RaiseLimits PokerTable::raiseLimits(qint64 step) const
{
    constexpr int UsualMost = 10;
    // Without a limit of the table, ten steps are the most. With a step of 100 and 750 chips, the
    // limit of 1000 is cut to 750, and the division leaves 7 whole steps. A last raise of 900 is
    // cut to 7 as well. The step must not be zero.
    const qint64 limit = step * (GlobalState::table.maxBet > 0 ? GlobalState::table.maxBet : UsualMost);
    const qint64 most = std::min(limit, GlobalState::chipBalance);
    return {most / step, std::min(m_lastRaise, most) / step, GlobalState::chipBalance - toCall()};
}

bool PokerTable::hasName(const Raise &raise) const
{
    return raise.type == u"call" || raise.type == u"raise";
}

void PokerTable::onDeal(InMessage &push)
{
    QList<int> ids = push.readByteList();
    const qint64 pot = push.readInt();
    if (!push.isOk())
        return;
    beginRound(pot);
    // Cards already in the middle are dropped from the list, so none is dealt twice: with 3, 17
    // and 40 lying there, 3, 17, 40, 8 deals only 8.
    ids.removeIf([known = m_middle->ids()](int id) { return known.contains(id); });
    m_deck->deal(m_middle, ids);
}

void PokerTable::onShowPlayerCard(InMessage &push)
{
    struct Hand {
        int slot;
        QList<int> cards;
        QList<int> best;
        QString name;
    };
    const int bestSlot = push.readByte();
    const QString bestName = push.readString();
    const QList<Hand> hands = push.readRows(push.readByte(), [&] {
        Hand hand;
        hand.slot = push.readByte();
        hand.cards = push.readByteList();
        hand.best = push.readByteList();
        hand.name = push.readString();
        return hand;
    });
    // Checked once after all rows are read and before anything is shown, so a broken message
    // changes nothing on the table.
    if (!push.isOk())
        return;
    goneOn();
    openHands(true);
    for (const Hand &hand : hands) {
        Seat *seat = m_hands.seatOf(hand.slot);
        if (!seat)
            continue;
        m_hands.show(seat, hand.cards);
        const bool isBest = hand.slot == bestSlot;
        m_hands.name(seat, isBest && !bestName.isEmpty() ? bestName : hand.name);
        // Marking waits until the hand is open. The lambda holds its own copy of the hand, since
        // the list is gone once this method returns.
        if (isBest && !hand.best.isEmpty())
            m_hands.whenOpen(seat, [=, this] { markBest(seat, hand.best); });
    }
}

// The five that win, and what they leave over.
void PokerTable::markBest(const Seat *seat, const QList<int> &best)
{
    // Covers his own and the middle cards alike; each ends up either marked or shaded.
    for (Card *card : m_hands.of(seat) + m_middle->cards()) {
        card->setMarked(best.contains(card->id()));
        card->setShaded(!card->isMarked());
    }
}

QString PokerTable::resultText(const MatchResult &result) const
{
    // Every place other than 1 and 10 counts as lost.
    return result.place == 1 ? u"Thắng"_s : result.place == 10 ? u"Hòa"_s : u"Thua"_s;
}
