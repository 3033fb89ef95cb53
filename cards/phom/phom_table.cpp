#include "cards/phom/phom_table.h"

#include "cards/phom/sets.h"
#include "core/sound_manager.h"
#include "engine/scenes.h"

using namespace Qt::StringLiterals;

static const SceneName phom{u"Phom"_s, u"qrc:/Cards/PhomScene.qml"_s};

// Where cards lie, as boards and moves number it. The third line is never seen.
enum Line { InHand = 1, Laid, Discards = 4 };

static constexpr double Flight = 0.25;

PhomTable::PhomTable(QQuickItem *parent) : CardTable(u"0"_s, u"PHỎM"_s, parent)
{
    cardsEach = 9;
    buttonMoves = {{Btn::Eat, "EAT"}, {Btn::Take, "TAKE"}, {Btn::Remove, "REMOVE"},
                   {Btn::Drop, "DROP_AVAILABLE_BAND"}, {Btn::DropChosen, "DROP_BAND"},
                   {Btn::Send, "SEND_CARD"}};
    endStyle.results = 2.5;
    endStyle.over = 3.5;
    endStyle.leaving = 4;
    endStyle.paysAllWinners = true;
    endStyle.nothingLostIsWon = true;
}

void PhomTable::created()
{
    CardTable::created();
    listen("MOVE", &PhomTable::onMove);
    listen("SET_CARDS", &PhomTable::onSetCards);
    listen("SHOW_PLAYER_CARD", &PhomTable::onShowPlayerCard);
    connect(felt(), &Felt::cleared, m_shout, &Element::hide);
    for (Seat *seat : seats()->all())
        connect(seat, &Seat::turnChanged, this, [=, this] { drawInTime(seat); });
    for (const Spot spot : {Spot::Own, Spot::Right, Spot::Top, Spot::Left})
        laid[spot]->split = splitIntoSets;
}

CardLine *PhomTable::lineOf(const Seat *seat, int line) const
{
    return line == Laid       ? laid.at(seat->spot())
           : line == Discards ? discards.at(seat->spot())
                              : nullptr;
}

// A running match tells how many cards everybody has.
void PhomTable::layBoard(const QList<CardGroup> &groups, Board how)
{
    m_hasBegun = how == Board::Found;
    m_lastDiscards = nullptr;
    CardTable::layBoard(groups, how);
    shadeOwnDiscards();
}

void PhomTable::layCards(const CardGroup &group, Board how)
{
    Seat *seat = seats()->takenAt(group.slot);
    if (!seat)
        return;
    if (CardLine *line = lineOf(seat, group.kind))
        line->add(felt()->put(group.cards, true, line), 0);
    else if (group.kind == InHand)
        layHand(seat, group, how);
    m_deck->show();
}

void PhomTable::showState()
{
    static const QHash<QString, QList<Btn>> shown{
        {u"eat"_s, {Btn::Eat, Btn::Take}},
        {u"take"_s, {Btn::Take}},
        {u"remove"_s, {Btn::Remove}},
        {u"drop"_s, {Btn::Drop, Btn::DropChosen, Btn::Send}},
    };
    const QList<Btn> can = shown.value(currentState().name);
    for (const Btn button : {Btn::Eat, Btn::Take, Btn::Remove, Btn::Drop, Btn::DropChosen, Btn::Send})
        buttons[button]->setVisible(can.contains(button));
    if (!can.contains(Btn::Drop))
        setLaidDown(false);
    markEdible();
}

void PhomTable::setLaidDown(bool hasLaidDown)
{
    m_hasLaidDown = hasLaidDown;
    Q_EMIT hasLaidDownChanged();
}

// The card that "Ăn" takes. Who comes to a running match finds it at the player before him.
void PhomTable::markEdible()
{
    const CardLine *from = m_lastDiscards;
    for (const Spot spot : {Spot::Left, Spot::Top, Spot::Right}) {
        if (!from && !discards[spot]->cards().isEmpty())
            from = discards[spot];
    }
    for (const Seat *seat : seats()->all()) {
        const CardLine *line = lineOf(seat, Discards);
        for (Card *card : line->cards())
            card->setMarked(line == from && card == line->cards().last() && currentState().name == u"eat");
    }
}

// Beside his sets they would read as one more.
void PhomTable::shadeOwnDiscards()
{
    if (laid[Spot::Own]->cards().isEmpty())
        return;
    for (Card *card : discards[Spot::Own]->cards())
        card->setShaded(true);
}

void PhomTable::makeMove(Command move)
{
    const bool hasCards = move == "REMOVE" || move == "DROP_BAND" || move == "SEND_CARD";
    if (move == "DROP_AVAILABLE_BAND")
        play(OutMessage(move), [this] { setLaidDown(true); });
    else if (!hasCards)
        play(OutMessage(move));
    else if (move == "REMOVE" && m_hand->raised().size() > 1)
        remark()->show(u"Bạn không được chọn quá 2 quân bài"_s, 3);
    else
        playRaised(move);
}

// Whoever forgets to draw still has a card to choose from. But once his time is over, as after the device has
// slept, he would draw in a later turn, in which he may want to eat.
void PhomTable::drawInTime(Seat *seat)
{
    if (seat != seats()->own() || !seat->isInTurn() || seat->secondsLeft() > 1 || seat->secondsOver() > 0
        || currentState().name != u"take")
        return;
    seat->endTurn();
    play(OutMessage("TAKE"));
}

void PhomTable::onMove(InMessage &push)
{
    const auto [ids, fromSlot, fromLine, toSlot, toLine, position] = readMove(push);
    Seat *from = seats()->at(fromSlot);
    Seat *to = seats()->at(toSlot);
    if (!push.isOk() || !to || hasCards(to, toLine, ids))
        return;
    playHeard();
    SoundManager::instance().playUISound(u"card_drop"_s);
    const bool isNobodysMove = fromLine == Discards && toLine == Discards; // one follows from another
    if (!isNobodysMove && (fromLine == InHand ? from : to) == seats()->own())
        hearOwnMove();
    if (from == to && to != seats()->own() && !lineOf(to, toLine))
        to->showCards(takeFromStack(to, firstSeen(ids)), Flight); // all that he has
    else if (toLine == InHand)
        draw(to, ids, position);
    else if (lineOf(to, toLine) && fromLine == Discards)
        moveDiscard(from, to, toLine, ids);
    else if (from == to && toLine == Laid)
        layDown(to, ids);
    else if (from && lineOf(to, toLine))
        putDown(from, lineOf(to, toLine), ids);
    shadeOwnDiscards();
}

// Open cards that are there already have been told twice.
bool PhomTable::hasCards(const Seat *seat, int line, const QList<int> &ids) const
{
    const CardLine *open = lineOf(seat, line);
    const QList<int> there = open                                        ? open->ids()
                             : line == InHand && seat == seats()->own() ? m_hand->ids()
                                                                         : QList<int>();
    return !ids.isEmpty()
           && std::all_of(ids.begin(), ids.end(), [&](int id) { return there.contains(id); });
}

void PhomTable::putDown(Seat *from, CardLine *line, const QList<int> &ids)
{
    if (!std::exchange(m_hasBegun, true) && from->cards() == cardsEach) // he had one more than the others
        from->setCards(cardsEach + 1);
    line->add(takeFromHand(from, ids), Flight);
    if (line == lineOf(from, Discards))
        m_lastDiscards = line;
    markEdible();
}

void PhomTable::draw(Seat *seat, const QList<int> &ids, int position)
{
    if (seat == seats()->own()) {
        const QList<Card *> cards = felt()->put(ids, false, m_deck);
        for (Card *card : cards) {
            card->setScaling(m_deck->height() / card->height());
            card->turnOver(2 * Flight);
        }
        m_hand->add(cards, position);
        m_hand->arrange(2 * Flight);
        return;
    }
    Card *card = felt()->put(-1, false, m_deck);
    card->setScaling(m_deck->height() / card->height());
    card->resize(seat->stack()->height() / card->height(), Flight);
    card->glideTo(card->placeOn(seat->stack()), Flight, [=, this] { felt()->remove(card, 0); });
    if (seat->cards() != Seat::NoStack)
        seat->setCards(seat->cards() + 1);
}

// All that lies before him is told anew, with what he has eaten and what others sent him.
void PhomTable::layDown(Seat *seat, const QList<int> &ids)
{
    CardLine *line = lineOf(seat, Laid);
    QList<Card *> cards;
    for (const int id : ids) {
        Card *card = line->take(id);
        cards << (card ? QList{card} : takeFromHand(seat, {id}));
    }
    for (Card *card : line->takeAll())
        felt()->remove(card);
    line->add(cards, Flight);
}

// Wherever it lies; where the server doesn't say which one it is, it is the last of that seat.
Card *PhomTable::takeDiscard(const Seat *from, const QList<int> &ids)
{
    CardLine *discarded = from ? lineOf(from, Discards) : nullptr;
    if (ids.isEmpty())
        return discarded ? discarded->takeLast() : nullptr;
    for (const Seat *seat : seats()->all()) {
        if (Card *card = lineOf(seat, Discards)->take(ids.constFirst()))
            return card;
    }
    return felt()->put(ids.constFirst(), true, discarded ? static_cast<Element *>(discarded) : m_deck);
}

// It is eaten, or goes to the next player's line because of that.
void PhomTable::moveDiscard(const Seat *from, Seat *to, int line, const QList<int> &ids)
{
    Card *card = takeDiscard(from, ids);
    if (line == Laid)
        to->showNote(u"ĂN"_s, 1, 2);
    if (card) {
        card->setMarked(false);
        card->setShaded(false);
        lineOf(to, line)->add({card}, Flight);
    }
}

void PhomTable::onSetCards(InMessage &push)
{
    const QList<int> ids = readSetCards(push);
    if (!push.isOk() || ids.isEmpty())
        return;
    const QList<int> raised = m_hand->raised();
    setHand(ids);
    m_hand->raise(raised); // he hasn't asked for that, and goes on choosing
}

// An ace counts 1 and a king 13. Nine cards are a hand without any set, whose points don't matter.
static QString getHandPoints(const QList<int> &ids)
{
    int points = 0;
    for (const int id : ids)
        points += id % 13 + 1;
    return ids.size() == 9 ? QString() : u"%1 điểm"_s.arg(points);
}

void PhomTable::onShowPlayerCard(InMessage &push)
{
    const int slot = push.readByte();
    const QList<int> ids = push.readByteList();
    Seat *seat = seats()->at(slot);
    if (!push.isOk() || !seat)
        return;
    m_deck->hide();
    if (seat == seats()->ownPlace())
        restHand();
    else
        seat->showCards(takeFromStack(seat, firstSeen(ids)), Flight);
    if (const QList<Card *> hand = handOf(seat); hand.isEmpty())
        seat->showWorthOfNone(getHandPoints(ids));
    else
        seat->showWorth(getHandPoints(ids), hand);
}

void PhomTable::matchEnded(const QList<MatchResult> &results)
{
    constexpr int AllInSets = 5;
    m_deck->hide();
    for (const Seat *seat : seats()->all()) { // only hands and sets count now
        for (Card *card : lineOf(seat, Discards)->cards())
            card->setShaded(true);
    }
    for (const MatchResult &result : results) {
        const Seat *seat = seats()->at(result.slot);
        if (seat && result.place == AllInSets)
            shoutOver(seat);
    }
}

// It falls onto the middle of the table and goes to the winner.
void PhomTable::shoutOver(const Seat *seat)
{
    m_shout->setPlace(m_shout->placeOn(m_deck));
    m_shout->setScaling(10);
    m_shout->show();
    scaleTo(m_shout, 3, 1.5).ease(QEasingCurve::OutBounce).then([=, this] {
        moveTo(m_shout, m_shout->placeOn(seat->avatar()), 1);
        scaleTo(m_shout, 1, 1.25).then([this] { m_shout->hide(); });
    });
}

QString PhomTable::resultText(const MatchResult &result) const
{
    static const QString words[] = {u"MÓM"_s, u"NHẤT"_s, u"NHÌ"_s, u"BA"_s, u"BÉT"_s, u"Ù"_s};
    return result.place >= 0 && result.place < int(std::size(words)) ? words[result.place] : QString();
}
