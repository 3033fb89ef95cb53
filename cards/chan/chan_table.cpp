#include "cards/chan/chan_table.h"

#include "core/sound_manager.h"
#include "engine/scenes.h"

using namespace Qt::StringLiterals;

static const SceneName chan{u"Chan"_s, u"qrc:/Cards/ChanScene.qml"_s};

// Where cards lie, as moves name it; a board has all but the stock, in this order.
enum Line { Stock, InHand, Pairs, Door };

// The ids of equal cards may differ by the number of faces.
static QList<int> facesOf(QList<int> ids)
{
    for (int &id : ids)
        id %= 30;
    return ids;
}

// Two of one make a pair. Chi Chi has none: only another Chi Chi goes with it.
static int numberOf(int id)
{
    constexpr int ChiChi = 27;
    return id < ChiChi ? id % 9 : id;
}

ChanTable::ChanTable(QQuickItem *parent) : CardTable(u"chan"_s, u"CHẮN"_s, parent)
{
    asksPlayers = false;
    canLeaveMatch = true;
}

void ChanTable::created()
{
    CardTable::created();
    listen("MOVE", &ChanTable::onMove);
    listen("SPREAD", &ChanTable::onSpread);
    listen("SHOW_PLAYER_CARD", &ChanTable::onShowPlayerCard);
}

void ChanTable::clearMatch()
{
    CardTable::clearMatch();
    m_winner = -1;
    m_hands.clear();
    m_lastMove = {};
}

void ChanTable::layCards(const CardGroup &group, Board how)
{
    Seat *seat = seats()->takenAt(group.slot);
    if (!seat)
        return;
    const int line = group.position + 1;
    const QList<int> ids = facesOf(group.cards);
    if (line == Pairs || line == Door) {
        CardLine *to = (line == Door ? doors : pairs).at(seat->spot());
        to->add(felt()->put(ids, true, to), 0);
    } else {
        CardGroup hand = group;
        hand.cards = ids;
        layHand(seat, hand, how);
    }
}

// In the player's own hand, each of them.
bool ChanTable::holds(QList<int> ids) const
{
    for (const int id : m_hand->ids())
        ids.removeOne(id);
    return ids.isEmpty();
}

void ChanTable::onMove(InMessage &push)
{
    const CardMove move = readMove(push);
    if (!push.isOk())
        return;
    const QList<int> ids = facesOf(move.ids);
    Seat *from = seats()->at(move.fromSlot);
    // Equal cards have one id. But nobody makes the same move twice in a row, unless he lays down two
    // of them; whether the player himself does can be seen.
    const bool isInOwnHand = from && from == seats()->own() && move.fromLine == InHand && holds(ids);
    if (move == std::exchange(m_lastMove, move) && !isInOwnHand)
        return;
    playHeard();
    SoundManager::instance().playUISound(u"card_drop"_s);
    const Seat *to = seats()->at(move.toSlot);
    if (!to || (move.toLine != Pairs && move.toLine != Door))
        return;
    constexpr double Flight = 0.5;
    CardLine *line = (move.toLine == Door ? doors : pairs).at(to->spot());
    if (move.fromSlot < 0) {
        m_deck->deal(line, ids);
    } else if (from && move.fromLine == Door && move.toLine == Pairs) {
        if (Card *card = doors.at(from->spot())->takeLast())
            line->add({card}, Flight);
    } else if (from == to && move.fromLine == InHand) {
        line->add(takeFromHand(from, ids), Flight);
    } else if (from == to && move.toLine == Door) {
        line->add(felt()->put(ids, true, from->stack()), Flight);
    }
}

void ChanTable::onSpread(InMessage &push)
{
    const int slot = push.readByte();
    push.readRows(push.readByte(), [&] { push.readShort(); });
    const QString title = push.readString();
    push.readString();
    if (!push.isOk() || title.isEmpty() || !seats()->takenAt(slot))
        return;
    banner()->show(u"%1: %2"_s.arg(seats()->takenAt(slot)->player().nickName, title), 4);
    showWinner(slot);
}

void ChanTable::onShowPlayerCard(InMessage &push)
{
    const int slot = push.readByte();
    const QList<int> ids = facesOf(push.readByteList());
    if (!push.isOk())
        return;
    m_hands[slot] = ids;
    showWinner(m_winner);
}

void ChanTable::matchEnded(const QList<MatchResult> &results)
{
    for (const MatchResult &result : results) {
        if (result.amount > 0)
            showWinner(result.slot);
    }
}

// The card that completed the hand was just drawn to a door. It goes beside the one that had no partner.
// Whoever has an even number has it already.
void ChanTable::addWinningCard(QList<Card *> &hand, const QList<int> &ids) const
{
    const Seat *seat = seats()->at(m_lastMove.toSlot);
    if (hand.size() % 2 == 0 || !seat || m_lastMove.toLine != Door)
        return;
    Card *card = doors.at(seat->spot())->takeLast();
    if (!card)
        return;
    card->setMarked(true);
    const bool hasLike = ids.count(card->id()) % 2 == 1;
    const auto lone = std::find_if(ids.begin(), ids.end(), [&](int id) {
        return hasLike ? id == card->id() : numberOf(id) == numberOf(card->id()) && ids.count(id) % 2 == 1;
    });
    hand.insert(lone == ids.end() ? hand.size() : lone - ids.begin() + 1, card);
}

// All that he has comes to the middle, and the rest makes room for it. The hands of others may be told,
// too, and all of them before anybody knows who has won.
void ChanTable::showWinner(int slot)
{
    m_winner = slot;
    Seat *seat = seats()->at(slot);
    if (!seat || !m_hands.contains(slot) || !m_shown->cards().isEmpty())
        return;
    QList<Card *> hand = takeFromHand(seat, m_hands[slot]);
    addWinningCard(hand, m_hands[slot]);
    m_shown->add(pairs.at(seat->spot())->takeAll() + hand, 0.5);
    for (int spot = 0; spot < seats()->all().size(); ++spot) {
        for (Card *card : doors.at(spot)->takeAll() + pairs.at(spot)->takeAll())
            felt()->remove(card);
    }
}

QString ChanTable::resultText(const MatchResult &result) const
{
    return result.amount > 0 ? u"THẮNG"_s : result.amount < 0 ? u"THUA"_s : u"HÒA"_s;
}
