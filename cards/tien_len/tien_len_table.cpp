#include "cards/tien_len/tien_len_table.h"

#include "cards/tien_len/combination.h"
#include "core/sound_manager.h"
#include "engine/scenes.h"

using namespace Qt::StringLiterals;

static const SceneName tienLen{u"TLMN"_s, u"qrc:/Cards/TienLenScene.qml"_s};

TienLenTable::TienLenTable(QQuickItem *parent) : CardTable(u"1"_s, u"TLMN"_s, parent)
{
    constexpr bool AtOnce = true;
    cardsEach = 13;
    secondsToTurnSound = 0.7; // the cards have landed
    // A second tap would pass the next trick too.
    buttonMoves = {{Btn::Fire, "FIRE_CARD", AtOnce}, {Btn::Pass, "PASS_TURN"}};
}

void TienLenTable::created()
{
    CardTable::created();
    listen("MOVE", &TienLenTable::onMove);
    listen("CLEAR_CARDS", &TienLenTable::onClearCards);
    listen("SHOW_PLAYER_CARD", &TienLenTable::onShowPlayerCard);
    listen("SET_PLAYER_ATTR", &TienLenTable::onSetPlayerAttr);
    connect(m_hand, &Hand::raisedChanged, this, &TienLenTable::showWhatCanBePlayed);
}

void TienLenTable::clearMatch()
{
    CardTable::clearMatch();
    m_specials.clear();
}

void TienLenTable::layCards(const CardGroup &group, Board how)
{
    constexpr int Middle = -1;
    if (Seat *seat = seats()->takenAt(group.slot)) {
        if (group.kind == InHand || !group.isOpen)
            layHand(seat, group, how);
    } else if (group.isOpen && group.slot == Middle) {
        m_pile->lay(felt()->put(firstSeen(group.cards), true, m_pile));
    }
}

void TienLenTable::showState()
{
    for (const Btn button : {Btn::Fire, Btn::Pass, Btn::Unselect})
        buttons[button]->setVisible(isMyTurn());
    showWhatCanBePlayed();
}

void TienLenTable::showWhatCanBePlayed()
{
    m_canFire = TienLen::canPlay(m_hand->raised(), m_pile->lastPlay());
    m_canPass = !m_pile->lastPlay().isEmpty();
    Q_EMIT playableChanged();
}

void TienLenTable::makeMove(Command move)
{
    if (move == "FIRE_CARD")
        playRaised(move);
    else
        sendMove(OutMessage(move));
}

void TienLenTable::onMove(InMessage &push)
{
    const CardMove move = readMove(push);
    if (!push.isOk())
        return;
    const QList<int> ids = firstSeen(move.ids);
    if (ids.isEmpty() && !move.ids.isEmpty())
        return; // told twice
    playHeard();
    SoundManager::instance().playUISound(u"card_drop"_s);
    Seat *seat = seats()->at(move.fromSlot);
    if (seat && seat == seats()->own())
        hearOwnMove();
    else if (seat)
        seat->endTurn();
    m_pile->play(seat ? takeFromHand(seat, ids) : felt()->put(ids, true, m_pile));
    showWhatCanBePlayed();
}

void TienLenTable::onClearCards(InMessage &)
{
    m_pile->clear();
    showWhatCanBePlayed();
}

void TienLenTable::onShowPlayerCard(InMessage &push)
{
    const int slot = push.readByte();
    const QList<int> ids = push.readByteList();
    Seat *seat = seats()->at(slot);
    if (!push.isOk() || !seat)
        return;
    if (seat == seats()->ownPlace())
        restHand();
    else
        seat->showCards(takeFromStack(seat, firstSeen(ids)), 0.5);
}

void TienLenTable::matchEnded(const QList<MatchResult> &)
{
    m_pile->showLast();
}

QString TienLenTable::resultText(const MatchResult &result) const
{
    return m_specials.value(result.slot, placeText(result));
}

QString TienLenTable::placeText(const MatchResult &result) const
{
    return result.place == 1 ? u"NHẤT"_s : result.place == 4 ? u"BÉT"_s : u"HÒA"_s;
}

QString TienLenTable::getSpecialWinText(const QString &key)
{
    static const QHash<QString, QString> texts{
        {u"freeze"_s, u"CÓNG"_s},
        {u"3_sequence_pair"_s, u"3 đôi thông"_s},
        {u"4_sequence_pair"_s, u"4 đôi thông"_s},
        {u"finish_by_3_of_spade_block"_s, u"Chặn kết 3 bích"_s},
        {u"finish_by_3_of_spade_fail"_s, u"Chặn kết 3 bích"_s},
        {u"finish_by_3_of_spade_success"_s, u"Kết 3 bích"_s},
        {u"quad_pair"_s, u"Tứ quý"_s},
        {u"white_win"_s, u"THẮNG TRẮNG"_s},
    };
    return texts.value(key);
}

void TienLenTable::onSetPlayerAttr(InMessage &push)
{
    const int slot = push.readByte();
    const QString key = push.readAscii();
    push.readAscii();
    const int action = push.readByte();
    if (push.isOk() && !getSpecialWinText(key).isEmpty())
        showSpecial(slot, key, action);
}

void TienLenTable::showSpecial(int slot, const QString &key, int action)
{
    if (action != 0 && action != 2)
        return;
    if (key == u"freeze")
        nameResult(slot, getSpecialWinText(key), true);
    else
        announce(getSpecialWinText(key));
}

void TienLenTable::nameResult(int slot, const QString &text, bool atOnce)
{
    Seat *seat = seats()->at(slot);
    if (!seat)
        return;
    m_specials[slot] = text;
    if (atOnce || !seat->result().isEmpty())
        seat->showResult(text, seat->hasWon());
}

void TienLenTable::announce(const QString &text)
{
    SoundManager::instance().playUISound(u"start_match"_s);
    banner()->show(text, 3);
}
