/*
 * Adds to the shared betting table what this game needs: two messages from the server, the
 * player's secret card and the limits of a raise. MOVE brings the pot and cards for one seat and
 * ends in dealTo, which also picks the secret card and shows what the own hand is worth so far.
 * SHOW_PLAYER_CARD shows a seat's cards with the name that the server gives them.
 */
#include "cards/xi_to/xi_to_table.h"

#include "core/global_state.h"
#include "core/sound_manager.h"
#include "engine/scenes.h"
#include "table/hand_rank.h"

using namespace Qt::StringLiterals;

static const SceneName xiTo{u"XiTo"_s, u"qrc:/Cards/XiToScene.qml"_s};

XiToTable::XiToTable(QQuickItem *parent) : BettingTable(u"xito"_s, u"XÌ TỐ"_s, parent)
{
    cloth = clothOfBet();
    endStyle.nothingLostIsWon = true;
}

void XiToTable::created()
{
    BettingTable::created();
    listen("MOVE", &XiToTable::onMove);
    listen("SHOW_PLAYER_CARD", &XiToTable::onShowPlayerCard);
}

void XiToTable::clearMatch()
{
    BettingTable::clearMatch();
    setSecretCard(nullptr);
}

void XiToTable::setSecretCard(Card *card)
{
    m_secretCard = card;
    Q_EMIT secretCardChanged();
}

// What cards are worth so far.
static QString nameOfHand(const QList<int> &ids)
{
    const HandKind kind = rankHand(ids).kind;
    if (ids.size() == 4 && kind == HandKind::FourOfAKind)
        return u"Tứ"_s;
    // With four cards two pairs still go by the name of a pair, so 7 7 9 9 counts as two pairs
    // only once the fifth card is there.
    return nameOf(ids.size() == 4 && kind == HandKind::TwoPairs ? HandKind::Pair : kind);
}

void XiToTable::dealTo(Seat *seat, const QList<int> &ids, Board how)
{
    BettingTable::dealTo(seat, ids, how);
    if (seat != seats()->own())
        return;
    // A single card isn't secret yet; from the second on it is the first one in the hand.
    if (ids.size() > 1)
        setSecretCard(m_hands.of(seat).first());
    if (const QList<int> hand = m_hands.ids(seat); !hand.isEmpty())
        seat->showWorth(nameOfHand(hand), m_hands.of(seat)); // before they lie there
}

void XiToTable::folded()
{
    if (m_hands.of(seats()->own()).isEmpty())
        setSecretCard(nullptr);
}

XiToTable::RaiseLimits XiToTable::raiseLimits(qint64 step) const
{
    // With 1000 available, a highest bet of 400 and a step of 100 this gives {6, 1, 600}. With
    // nothing left the last value is still one step, or what he has after calling if that is less.
    const qint64 left = m_available - m_highestBet;
    // One step is always offered, if he has it.
    const qint64 least = std::min(step, GlobalState::chipBalance - toCall());
    return {left / step, 1, std::max(left, least)};
}

void XiToTable::onMove(InMessage &push)
{
    // All is read before anything changes, so a message that is cut short or names no seat leaves
    // the table as it was.
    const CardMove move = readMove(push);
    const qint64 pot = push.readInt();
    Seat *seat = m_hands.seatOf(move.toSlot);
    if (!push.isOk() || !seat)
        return;
    SoundManager::instance().playUISound(u"card_drop"_s);
    beginRound(pot);
    m_pot->setExpected(pot); // as the server has it
    dealTo(seat, move.ids, Board::Dealt);
}

void XiToTable::onShowPlayerCard(InMessage &push)
{
    Seat *seat = m_hands.seatOf(push.readByte());
    const QList<int> ids = push.readByteList();
    const QString name = push.readString();
    if (!push.isOk() || !seat)
        return;
    goneOn();
    if (seat == seats()->ownPlace())
        setSecretCard(nullptr);
    m_hands.show(seat, ids);
    m_hands.name(seat, name);
}

QString XiToTable::resultText(const MatchResult &result) const
{
    return result.place == 1 ? u"Thắng"_s : u"Thua"_s;
}
