/*
 * Lays the hands a board tells of and sends the moves made with the player's own cards. A board is
 * read at once but laid in the returned step, group by group, down to the hand at one seat. Ids
 * told through firstSeen() stay in m_seen until the match is cleared, and setHand() leaves them
 * out.
 */
#include "cards/card_table.h"

static const QString NothingChosen = QStringLiteral("Bạn chưa chọn bài");

void CardTable::created()
{
    SeatedTable::created();
    connect(m_hand, &Hand::raisedChanged, this, [this] {
        if (remark()->text() == NothingChosen && !m_hand->raised().isEmpty())
            remark()->hide();
    });
}

void CardTable::clearMatch()
{
    SeatedTable::clearMatch();
    m_seen.clear();
}

SeatedTable::Step CardTable::readBoard(InMessage &message, Board how)
{
    // Taken before the step runs, because setHand() lowers every card. After a deal nothing is
    // raised.
    const QList<int> raised = how == Board::Found ? m_hand->raised() : QList<int>();
    return [=, this, groups = ::readBoard(message)] {
        layBoard(groups, how);
        m_hand->raise(raised); // he goes on choosing
    };
}

void CardTable::layBoard(const QList<CardGroup> &groups, Board how)
{
    for (const CardGroup &group : groups)
        layCards(group, how);
    if (how == Board::Found || cardsEach == 0)
        return;
    for (Seat *seat : seats()->taken()) {
        // Whoever the board has counted got his cards in the loop above, so only the others are
        // dealt theirs here.
        if (seat != seats()->own() && seat->cards() <= 0)
            m_deck->deal(seat, cardsEach);
    }
}

void CardTable::layCards(const CardGroup &group, Board how)
{
    if (Seat *seat = seats()->takenAt(group.slot))
        layHand(seat, group, how);
}

void CardTable::layHand(Seat *seat, const CardGroup &group, Board how)
{
    if (seat == seats()->own()) {
        if (group.isOpen && how == Board::Dealt)
            m_deck->deal(m_hand, group.cards);
        else if (group.isOpen)
            setHand(group.cards);
    } else if (how == Board::Dealt) {
        m_deck->deal(seat, group.count);
    } else {
        seat->setCards(group.count);
    }
}

void CardTable::playRaised(Command command)
{
    const QList<int> cards = m_hand->raised();
    if (cards.isEmpty()) {
        remark()->show(NothingChosen, 3);
        return;
    }
    OutMessage move(command);
    if (takesOneCard())
        move.writeByte(cards.constFirst());
    else
        move.writeByteList(cards);
    play(move);
}

void CardTable::restHand()
{
    m_hand->letGo();
    m_hand->lowerAll();
}

void CardTable::play(const OutMessage &move, const std::function<void()> &onAccepted)
{
    sendMove(move, [=, this] {
        m_hasPlayed = true;
        if (onAccepted)
            onAccepted();
    });
}

void CardTable::hearOwnMove()
{
    moveShown();
    // The flag is used up here: one accepted move spares the hand once. If it isn't set, the move
    // wasn't his, and he has to let go of what he holds.
    if (!std::exchange(m_hasPlayed, false))
        m_hand->letGo();
}

QList<int> CardTable::firstSeen(const QList<int> &ids)
{
    QList<int> first;
    for (const int id : ids) {
        if (!m_seen.contains(id))
            first << id;
    }
    m_seen.unite({ids.begin(), ids.end()});
    return first;
}

QList<Card *> CardTable::takeFromHand(Seat *seat, const QList<int> &ids)
{
    QList<Card *> cards;
    for (const int id : ids) {
        // One id at a time, so that a single missing card comes from the stack and the order of
        // ids is kept.
        const QList<Card *> held = seat == seats()->ownPlace() ? m_hand->take({id}) : QList<Card *>();
        cards << (held.isEmpty() ? takeFromStack(seat, {id}) : held);
    }
    return cards;
}

void CardTable::setHand(const QList<int> &ids)
{
    m_hand->letGo();
    m_hand->lowerAll();
    QList<Card *> cards;
    for (const int id : ids) {
        if (m_seen.contains(id))
            continue; // he has played it since
        // A card he already holds is used again. With 3, 8 and 9 in hand and {9, 4} told, 9 stays
        // and 4 is put there new.
        const QList<Card *> held = m_hand->take({id});
        cards << (held.isEmpty() ? felt()->put(QList{id}, true, m_hand) : held);
    }
    // The loop has taken out what he keeps, so what is left, 3 and 8 in that example, is no longer
    // his.
    for (Card *card : m_hand->take(m_hand->ids()))
        felt()->remove(card);
    m_hand->add(cards);
    m_hand->arrange();
}

QList<int> CardTable::readSetCards(InMessage &push)
{
    for (int i = 0; i < 3; ++i)
        push.readByte();
    QList<int> ids;
    // The list stays empty unless the rest of the message can be read.
    push.readIfWhole([&](InMessage &rest) { ids = rest.readByteList(); });
    return ids;
}
