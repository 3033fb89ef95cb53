#include "cards/mau_binh/mau_binh_table.h"

#include "core/lost_match.h"
#include "core/sound_manager.h"
#include "engine/scenes.h"
#include "table/hand_rank.h"

using namespace Qt::StringLiterals;

static const SceneName mauBinh{u"MauBinh"_s, u"qrc:/Cards/MauBinhScene.qml"_s};

static const QString FoulRows = u"Bài lủng. Vui lòng xếp lại bài"_s;
static constexpr int Unknown = -1; // a card that lies face down
static constexpr int CardsEach = 13;
static constexpr int LastSeconds = 5; // in which rows that are still here are sent
static constexpr double Small = 0.72; // his cards when he has arranged them
static constexpr int RowLengths[] = {5, 5, 3};
static constexpr int beginOf(int row) { return 5 * row; }

MauBinhTable::MauBinhTable(QQuickItem *parent) : CardTable(u"maubinh"_s, u"MẬU BINH"_s, parent)
{
    ownerCanKick = true;
    turnTime = TurnTime::Left;
    startSound = u"start_match"_s;
    endStyle.results = 1;
    endStyle.over = 1.5;
    endStyle.leaving = 3; // he reads for 2 s what three others have paid him, or he them
    endStyle.paysAllWinners = true;
    endStyle.wonSound = u"win"_s;
    endStyle.soundsWithResults = true;
}

void MauBinhTable::created()
{
    CardTable::created();
    listen("SET_PLAYER_ATTR", &MauBinhTable::onSetPlayerAttr);
    listen("SHOW_PLAYER_CARD", &MauBinhTable::onShowPlayerCard);
    listen("DROP", &MauBinhTable::onDrop);
    connect(m_hand, &Hand::rearranged, this, [this] {
        nameRows();
        submitWhenRight();
    });
    connect(m_hand->touch(), &Touch::clicked, this, &MauBinhTable::tellDragging);
    endArranging();
    for (const Seat *seat : seats()->all())
        connect(seat, &Seat::turnChanged, this, [=, this] { submitInTime(seat); });
}

void MauBinhTable::clearMatch()
{
    CardTable::clearMatch();
    m_showdown.stop();
    m_areHandsShown = false;
    m_isDraggingTold = false;
    endArranging();
}

// He may know tables at which a tap raises a card.
void MauBinhTable::tellDragging()
{
    if (!isMoving() && remark()->text().isEmpty() && !std::exchange(m_isDraggingTold, true))
        remark()->show(u"Kéo lá này thả lên lá kia để đổi chỗ"_s, 4);
}

// What he has arranged is still there: here, or since the connection was lost.
SeatedTable::Step MauBinhTable::readBoard(InMessage &message, Board how)
{
    const LostMatch *match = lostMatchIn(game().code);
    m_arranged = how == Board::Dealt ? QList<int>() : match ? match->cards : arrangedCards();
    return CardTable::readBoard(message, how);
}

void MauBinhTable::layBoard(const QList<CardGroup> &groups, Board how)
{
    // The clock starts with the deal. Who comes later is told what is left of this one's time, which
    // says nothing of the next one's.
    m_isJoining = how == Board::Found;
    if (how == Board::Dealt) {
        banner()->hide();
        startTurn({.length = m_arrangingTime});
    }
    for (Seat *seat : seats()->taken()) {
        const bool isOnBoard = std::any_of(groups.begin(), groups.end(), [&](const CardGroup &row) {
            return row.slot == seat->player().slotId;
        });
        if (seat == seats()->own()) {
            if (const QList<int> ids = readOwnRows(groups); !ids.isEmpty()) {
                layRows(m_hand, ids, how);
                m_arranging = runUntilHidden(beginArranging(how));
            }
        } else if (how == Board::Dealt || isOnBoard) { // everybody plays who is there at the deal
            layRows(hands.at(seat->spot()), QList<int>(CardsEach, Unknown), how);
            if (how == Board::Dealt)
                seat->showNote(u"Đang Xếp..."_s);
        }
    }
}

// Row by row; empty if he waits for the next match.
QList<int> MauBinhTable::readOwnRows(const QList<CardGroup> &groups)
{
    QList<int> ids(CardsEach, Unknown);
    m_rowOrder.clear();
    for (const CardGroup &group : groups) {
        const int row = group.kind - 1;
        if (group.slot != seats()->own()->player().slotId || row < 0
            || row >= int(std::size(RowLengths)) || m_rowOrder.contains(row)
            || group.cards.size() != RowLengths[row])
            continue;
        m_rowOrder << row;
        std::copy(group.cards.begin(), group.cards.end(), ids.begin() + beginOf(row));
    }
    return m_rowOrder.size() == int(std::size(RowLengths)) ? ids : QList<int>();
}

void MauBinhTable::layRows(Hand *hand, const QList<int> &ids, Board how)
{
    if (how == Board::Dealt) {
        m_deck->deal(hand, ids);
    } else {
        hand->add(felt()->put(ids, true, hand));
        hand->arrange(0);
    }
}

// Nobody reads names of rows that still lie face down. Who comes back when the time is over finds that
// out from the clock, which is told behind the board.
Routine MauBinhTable::beginArranging(Board how)
{
    constexpr double Deal = 2;
    co_await seconds(how == Board::Dealt ? Deal : 0);
    if (how == Board::Found && seats()->own()->secondsLeft() == 0) {
        m_hand->resize(Small, 0);
        co_return;
    }
    layAsArranged();
    m_hand->setEnabled(true);
    sortDone(true);
    submitInTime(seats()->own());
}

void MauBinhTable::layAsArranged()
{
    const QList<int> dealt = m_hand->ids();
    if (!std::ranges::is_permutation(m_arranged, dealt))
        return;
    setHand(m_arranged);
    m_hand->arrange(0);
}

void MauBinhTable::sortDone(bool arranging)
{
    m_hand->resize(arranging ? 1 : Small, 0.3);
    buttons[Btn::Done]->setVisible(arranging);
    buttons[Btn::Rearrange]->setVisible(!arranging);
    buttons[Btn::Submit]->show();
    buttonsChanged();
    if (arranging)
        nameRows();
    else
        hideRowNames();
}

// Each of the two buttons takes the place of the other.
void MauBinhTable::changeMode(bool arranging)
{
    if (!isSecondTap())
        sortDone(arranging);
}

void MauBinhTable::endArranging()
{
    m_arranging.stop();
    m_submits = Submits::ByHand;
    m_hand->letGo();
    m_hand->setEnabled(false);
    for (const Btn button : {Btn::Done, Btn::Rearrange, Btn::Submit})
        buttons[button]->hide();
    hideRowNames();
}

void MauBinhTable::finishArranging()
{
    if (!isArranging())
        return;
    sortDone(false);
    endArranging();
}

void MauBinhTable::hideRowNames()
{
    m_rowNames.clear();
    Q_EMIT rowNamesChanged();
}

void MauBinhTable::nameRows()
{
    const RowRanks ranks = rankRows(m_hand->ids());
    if (ranks.isInOrder && remark()->text() == FoulRows)
        remark()->hide();
    m_rowNames.clear();
    for (const HandRank &row : ranks.rows)
        m_rowNames << (ranks.isInOrder ? nameOf(row.kind) : u"Binh lủng"_s);
    const auto &[back, middle, front] = ranks.rows;
    m_wrongRows = {back < middle, back < middle || middle < front, middle < front};
    Q_EMIT rowNamesChanged();
}

void MauBinhTable::subMidCard()
{
    const QList<int> ids = m_hand->ids();
    if (!rankRows(ids).isInOrder) {
        remark()->show(FoulRows, 3);
        return; // he may be about to put them right
    }
    m_hand->letGo();
    OutMessage request("SUBMIT");
    request.writeByte(int(m_rowOrder.size()));
    for (const int row : std::as_const(m_rowOrder))
        request.writeByteList(ids.mid(beginOf(row), RowLengths[row]));
    sendMove(request, [=, this] {
        finishArranging();
        setHand(ids); // whatever he has exchanged since
    });
}

// The titles of the last match stay until the next one is announced.
void MauBinhTable::countDown(int seconds)
{
    if (seconds > 0)
        banner()->hide();
    CardTable::countDown(seconds);
}

// One clock for all of them.
void MauBinhTable::startTurn(const Turn &turn)
{
    constexpr int Longest = 120;
    const bool isJoining = std::exchange(m_isJoining, false);
    seats()->endTurns();
    if (turn.length <= 0 || turn.slot == Turn::Countdown) {
        m_submits = Submits::ByHand;
        return;
    }
    if (!isJoining)
        m_arrangingTime = turn.length;
    if (!isPlaying)
        return; // it begins with the deal
    for (Seat *seat : seats()->taken())
        seat->startTurn(Longest, Longest - turn.length);
    if (isJoining || turn.length > LastSeconds) // or the end is only told again
        m_submits = Submits::InTime;
}

void MauBinhTable::submitInTime(const Seat *seat)
{
    if (m_submits != Submits::InTime || isMoving() || !m_hand->isEnabled() || seat != seats()->own()
        || !seat->isInTurn() || seat->secondsLeft() > LastSeconds)
        return;
    m_submits = Submits::ByHand;
    subMidCard();
    m_submits = Submits::WhenRight;
}

void MauBinhTable::submitWhenRight()
{
    if (m_submits == Submits::WhenRight && rankRows(m_hand->ids()).isInOrder)
        subMidCard();
}

void MauBinhTable::onSetPlayerAttr(InMessage &push)
{
    const int slot = push.readByte();
    const QString name = push.readAscii();
    push.readAscii();
    const bool isDone = push.readByte() == -2 && name == u"done";
    Seat *seat = seats()->takenAt(slot);
    if (!push.isOk() || !seat || m_areHandsShown)
        return;
    SoundManager::instance().playUISound(u"ready"_s);
    seat->setReady(isDone);
    if (seat != seats()->own()) {
        seat->showNote(isDone ? u"Xếp Xong"_s : u"Đang Xếp..."_s, isDone);
    } else if (isDone) {
        moveShown();
        finishArranging(); // the server may have done it for him
    }
}

// Equal cards lie side by side, so that a small row is read at a glance.
static QList<int> sortRows(QList<int> ids)
{
    constexpr int Ranks = 13;
    const auto aceLast = [](int id) { return (id + Ranks - 1) % Ranks; };
    for (int row = 0; row < int(std::size(RowLengths)); ++row) {
        const auto begin = ids.begin() + beginOf(row);
        std::sort(begin, begin + RowLengths[row],
                  [=](int id, int other) { return aceLast(id) < aceLast(other); });
    }
    return ids;
}

void MauBinhTable::onShowPlayerCard(InMessage &push)
{
    const int slot = push.readByte();
    const QList<int> ids = push.readByteList();
    const QString special = push.readAscii();
    push.readShort();
    Seat *seat = seats()->at(slot);
    if (!push.isOk() || !seat || ids.size() != CardsEach)
        return;
    if (!std::exchange(m_areHandsShown, true)) {
        endMove();
        finishArranging();
        seats()->endTurns();
        for (Seat *player : seats()->all())
            player->showNote({});
    }
    Hand *hand = hands.at(seat->spot());
    if (hand->isEmpty()) // nobody has said that he plays
        layRows(hand, QList<int>(CardsEach, Unknown), Board::Found);
    const QList<Card *> cards = hand->cards();
    if (seat == seats()->ownPlace()) {
        setHand(ids); // as the server has counted them
    } else if (cards.constFirst()->id() == Unknown) {
        const QList<int> sorted = sortRows(ids);
        for (qsizetype i = 0; i < cards.size(); ++i)
            cards[i]->lay(sorted[i], false);
    }
    if (!special.isEmpty())
        announceSpecial(seat, special);
}

void MauBinhTable::announceSpecial(Seat *seat, const QString &key)
{
    static const QHash<QString, QString> titles{
        {u"FullStraight"_s, u"SẢNH RỒNG"_s},
        {u"FullStraightFlush"_s, u"SẢNH RỒNG ĐỒNG HOA"_s},
        {u"SixPair"_s, u"LỤC PHÉ BÔN"_s},
        {u"FivePairAndATriple"_s, u"5 ĐÔI & 1 SÁM CÔ"_s},
        {u"AllFlush"_s, u"3 CÁI THÙNG"_s},
        {u"AllStraight"_s, u"3 CÁI SẢNH"_s},
    };
    const QString atOnce = u"THẮNG TRẮNG"_s;
    const bool isMine = seat == seats()->own();
    SoundManager::instance().playEffectSound(isMine ? u"win"_s : u"lost"_s);
    hands.at(seat->spot())->arrange(); // some may still be in the deck
    seat->showWorth(titles.value(key, atOnce), handOf(seat));
    banner()->show(atOnce);
    for (Card *card : hands.at(seat->spot())->cards()) {
        if (!isMine)
            card->turnOver(0.25);
    }
}

void MauBinhTable::onDrop(InMessage &push)
{
    const QList<Duel> duels = readDuels(push);
    if (!push.isOk())
        return;
    endMove();
    finishArranging();
    if (areResultsShown())
        openRows();
    else if (isPlaying && !duels.isEmpty())
        m_showdown.show(duels);
}

void MauBinhTable::endShow()
{
    m_showdown.stop();
    openRows();
}

void MauBinhTable::openRows()
{
    for (const Seat *seat : seats()->all()) {
        for (Card *card : handOf(seat)) {
            if (card->id() != Unknown && !card->isOpen())
                card->turnOver(0.25);
        }
    }
}

QList<Card *> MauBinhTable::rowOf(const Seat *seat, int row) const
{
    return hands.at(seat->spot())->cards().mid(beginOf(row), RowLengths[row]);
}

void MauBinhTable::coverCards(bool covered)
{
    for (const Seat *seat : seats()->all()) {
        for (Card *card : hands.at(seat->spot())->cards())
            card->setCovered(covered);
    }
}

QString MauBinhTable::resultText(const MatchResult &result) const
{
    static const QString places[] = {{}, u"NHẤT"_s, u"NHÌ"_s, u"BA"_s, u"BÉT"_s};
    if (result.amount == 0)
        return u"HÒA"_s;
    return result.place > 0 && result.place < int(std::size(places)) ? places[result.place] : QString();
}

QString MauBinhTable::amountText(qint64 amount) const
{
    if (amount == 0)
        return {};
    return (amount > 0 ? u"+"_s : QString()) + QString::number(amount);
}
