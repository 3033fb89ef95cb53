#include "cards/mau_binh/mau_binh_table.h"

#include "core/sound_manager.h"
#include "engine/scenes.h"
#include "table/hand_rank.h"

using namespace Qt::StringLiterals;

static const SceneName mauBinh{u"MauBinh"_s, u"qrc:/Cards/MauBinhScene.qml"_s};

static constexpr int Unknown = -1; // a card that lies face down
static constexpr int CardsEach = 13;
static constexpr int LastSeconds = 5; // in which rows that are still here are sent
static constexpr int RowLengths[] = {5, 5, 3};
static constexpr int beginOf(int row) { return 5 * row; }

MauBinhTable::MauBinhTable(QQuickItem *parent) : CardTable(u"maubinh"_s, u"MẬU BINH"_s, parent)
{
    ownerCanKick = true;
    startSound = u"start_match"_s;
    endStyle.results = 1;
    endStyle.over = 1.5;
    endStyle.leaving = 1.5;
    endStyle.paysAllWinners = true;
    endStyle.wonSound = u"win"_s;
}

void MauBinhTable::created()
{
    CardTable::created();
    listen("SET_PLAYER_ATTR", &MauBinhTable::onSetPlayerAttr);
    listen("SHOW_PLAYER_CARD", &MauBinhTable::onShowPlayerCard);
    listen("DROP", &MauBinhTable::onDrop);
    connect(m_hand, &Hand::rearranged, this, &MauBinhTable::nameRows);
    endArranging();
    for (const Seat *seat : seats()->all())
        connect(seat, &Seat::turnChanged, this, [=, this] { submitInTime(seat); });
}

void MauBinhTable::clearMatch()
{
    CardTable::clearMatch();
    m_showdown.stop();
    m_arranging.stop();
    showCaption({});
    endArranging();
}

void MauBinhTable::layBoard(const QList<CardGroup> &groups, Board how)
{
    for (Seat *seat : seats()->taken()) {
        QList<CardGroup> rows;
        std::copy_if(groups.begin(), groups.end(), std::back_inserter(rows),
                     [&](const CardGroup &row) { return row.slot == seat->player().slotId; });
        if (!layRows(seat, rows, how))
            continue; // he waits for the next match
        if (seat == seats()->own())
            m_arranging.start(this, beginArranging(how));
        else if (how == Board::Dealt)
            seat->showNote(u"Đang Xếp..."_s);
    }
}

bool MauBinhTable::layRows(const Seat *seat, const QList<CardGroup> &rows, Board how)
{
    const bool isMine = seat == seats()->own();
    QList<int> order;
    QList<int> ids(CardsEach, Unknown);
    for (const CardGroup &group : rows) {
        const int row = group.kind - 1;
        if (row < 0 || row >= int(std::size(RowLengths)) || order.contains(row)
            || group.count != RowLengths[row] || (isMine && !group.isOpen))
            continue;
        order << row;
        if (isMine)
            std::copy(group.cards.begin(), group.cards.end(), ids.begin() + beginOf(row));
    }
    if (order.size() != int(std::size(RowLengths)))
        return false;
    if (isMine)
        m_rowOrder = order;
    Hand *hand = hands.at(seat->spot());
    if (how == Board::Dealt) {
        m_deck->deal(hand, ids);
    } else {
        hand->add(felt()->put(ids, true, hand));
        hand->arrange(0);
    }
    return true;
}

// Nobody reads names of rows that still lie face down.
Routine MauBinhTable::beginArranging(Board how)
{
    constexpr double Deal = 2;
    if (how == Board::Dealt)
        co_await seconds(Deal);
    m_hand->setEnabled(true);
    sortDone(true);
}

void MauBinhTable::sortDone(bool arranging)
{
    constexpr double Small = 0.72;
    m_hand->resize(arranging ? 1 : Small, 0.3);
    buttons[Btn::Done]->setVisible(arranging);
    buttons[Btn::Rearrange]->setVisible(!arranging);
    buttons[Btn::Submit]->show();
    m_changed = FrameClock::instance().unscaledTime();
    if (arranging)
        nameRows();
    else
        hideRowNames();
}

// Each of the two buttons takes the place of the other.
void MauBinhTable::changeMode(bool arranging)
{
    constexpr double SecondTap = 0.4;
    if (FrameClock::instance().unscaledTime() >= m_changed + SecondTap)
        sortDone(arranging);
}

void MauBinhTable::endArranging()
{
    m_arranging.stop();
    m_submitsInTime = false;
    m_hand->letGo();
    m_hand->setEnabled(false);
    for (const Btn button : {Btn::Done, Btn::Rearrange, Btn::Submit})
        buttons[button]->hide();
    hideRowNames();
}

void MauBinhTable::hideRowNames()
{
    m_rowNames.clear();
    Q_EMIT rowNamesChanged();
}

void MauBinhTable::nameRows()
{
    const RowRanks ranks = rankRows(m_hand->ids());
    m_rowNames.clear();
    for (const HandRank &row : ranks.rows)
        m_rowNames << (ranks.isInOrder ? nameOf(row.kind) : u"Binh lủng"_s);
    Q_EMIT rowNamesChanged();
}

void MauBinhTable::subMidCard()
{
    m_hand->letGo();
    const QList<int> ids = m_hand->ids();
    if (!rankRows(ids).isInOrder) {
        remark()->show(u"Bài lủng. Vui lòng xếp lại bài"_s, 3);
        return;
    }
    OutMessage request("SUBMIT");
    request.writeByte(int(m_rowOrder.size()));
    for (const int row : std::as_const(m_rowOrder))
        request.writeByteList(ids.mid(beginOf(row), RowLengths[row]));
    sendMove(request, [=, this] {
        sortDone(false);
        endArranging();
        setHand(ids); // whatever he has exchanged since
    });
}

// One clock for all of them.
void MauBinhTable::startTurn(const Turn &turn)
{
    constexpr int Longest = 120;
    seats()->endTurns();
    m_submitsInTime = false;
    if (turn.length <= 0 || turn.slot == Turn::Countdown)
        return;
    for (Seat *seat : seats()->taken())
        seat->startTurn(Longest, Longest - turn.length);
    m_submitsInTime = turn.length > LastSeconds;
}

void MauBinhTable::submitInTime(const Seat *seat)
{
    if (!m_submitsInTime || !m_hand->isEnabled() || seat != seats()->own() || !seat->isInTurn()
        || seat->secondsLeft() > LastSeconds || !holdsPlayer())
        return;
    m_submitsInTime = false;
    sortDone(false);
    subMidCard();
}

void MauBinhTable::onSetPlayerAttr(InMessage &push)
{
    const int slot = push.readByte();
    const QString name = push.readAscii();
    push.readAscii();
    const bool isDone = push.readByte() == -2 && name == u"done";
    Seat *seat = seats()->of(slot);
    if (!push.isOk() || !seat)
        return;
    SoundManager::instance().playUISound(u"ready"_s);
    if (seat != seats()->own()) {
        seat->showNote(isDone ? u"Xếp Xong"_s : u"Đang Xếp..."_s, isDone);
    } else if (isDone && isArranging()) { // the server has done it for him
        sortDone(false);
        endArranging();
    }
}

void MauBinhTable::onShowPlayerCard(InMessage &push)
{
    const int slot = push.readByte();
    const QList<int> ids = push.readByteList();
    const QString special = push.readAscii();
    push.readShort();
    Seat *seat = seats()->of(slot);
    if (!push.isOk() || !seat || ids.size() != CardsEach)
        return;
    if (isArranging()) {
        sortDone(false);
        endArranging();
    }
    if (seat == seats()->own()) {
        setHand(ids); // as the server has counted them
    } else {
        seat->showNote({});
        const QList<Card *> cards = hands.at(seat->spot())->cards();
        for (qsizetype i = 0; i < cards.size(); ++i)
            cards[i]->lay(ids[i], false);
    }
    if (!special.isEmpty())
        announceSpecial(seat, special);
}

void MauBinhTable::announceSpecial(Seat *seat, const QString &key)
{
    static const QHash<QString, QString> titles{
        {u"FullStraight"_s, u"SẢNH RỒNG"_s},
        {u"FullStraightFlush"_s, u"SẢNH RỒNG\nĐỒNG HOA"_s},
        {u"SixPair"_s, u"LỤC PHÉ BÔN"_s},
        {u"FivePairAndATriple"_s, u"5 ĐÔI\n& 1 SÁM CÔ"_s},
        {u"AllFlush"_s, u"3 CÁI THÙNG"_s},
        {u"AllStraight"_s, u"3 CÁI SẢNH"_s},
    };
    const QString atOnce = u"THẮNG TRẮNG"_s;
    const bool isMine = seat == seats()->own();
    SoundManager::instance().playEffectSound(isMine ? u"win"_s : u"lost"_s);
    seat->showNote(titles.value(key, atOnce), 1);
    banner()->show(atOnce, 8);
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
    endArranging();
    if (isPlaying && !duels.isEmpty())
        m_showdown.show(duels);
}

QList<Card *> MauBinhTable::rowOf(const Seat *seat, int row) const
{
    return hands.at(seat->spot())->cards().mid(beginOf(row), RowLengths[row]);
}

void MauBinhTable::highlightRow(int row)
{
    const QList<Card *> cards = m_hand->cards();
    for (qsizetype i = 0; i < cards.size(); ++i)
        cards[i]->setMarked(i / 5 == row);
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
