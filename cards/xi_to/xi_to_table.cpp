#include "cards/xi_to/xi_to_table.h"

#include "core/sound_manager.h"
#include "engine/scenes.h"
#include "table/hand_rank.h"

using namespace Qt::StringLiterals;

static const SceneName xiTo{u"XiTo"_s, u"qrc:/Cards/XiToScene.qml"_s};

XiToTable::XiToTable(QQuickItem *parent) : BettingTable(u"xito"_s, u"XÌ TỐ"_s, parent)
{
    endStyle.nothingLostIsWon = true;
}

void XiToTable::created()
{
    BettingTable::created();
    listen("MOVE", &XiToTable::onMove);
    listen("SHOW_PLAYER_CARD", &XiToTable::onShowPlayerCard);
}

SeatedTable::Step XiToTable::readBoard(InMessage &message, Board how)
{
    return [this, layBoard = BettingTable::readBoard(message, how)] {
        layBoard();
        nameHand();
    };
}

void XiToTable::clearMatch()
{
    BettingTable::clearMatch();
    m_counted.stop();
    nameHand();
}

// What his cards are worth so far.
void XiToTable::nameHand()
{
    const QList<int> ids = m_hands.ids(seats()->own());
    const HandKind kind = ids.isEmpty() ? HandKind::HighCard : rankHand(ids).kind;
    m_handName = ids.isEmpty()                                             ? QString()
                 : ids.size() == 4 && kind == HandKind::FourOfAKind        ? u"Tứ"_s
                 : ids.size() == 4 && kind == HandKind::TwoPairs           ? nameOf(HandKind::Pair)
                                                                           : nameOf(kind);
    Q_EMIT handNameChanged();
}

XiToTable::RaiseLimits XiToTable::raiseLimits(qint64 step) const
{
    return {step > 0 ? (m_available - m_highestBet) / step : 0, 1};
}

void XiToTable::onMove(InMessage &push)
{
    const CardMove move = readMove(push);
    const qint64 pot = push.readInt();
    Seat *seat = seats()->of(move.toSlot);
    if (!push.isOk() || !seat)
        return;
    SoundManager::instance().playUISound(u"card_drop"_s);
    collectBets();
    constexpr double AllLanded = 0.6;
    m_counted = callLater(this, AllLanded, [=, this] { m_pot->set(pot); }); // as the server has it
    for (Seat *other : seats()->all()) {
        if (!m_hands.of(other).isEmpty())
            other->showNote({});
    }
    dealTo(seat, move.ids);
    if (seat == seats()->own())
        nameHand();
}

void XiToTable::onShowPlayerCard(InMessage &push)
{
    Seat *seat = seats()->of(push.readByte());
    const QList<int> ids = push.readByteList();
    const QString name = push.readString();
    if (!push.isOk() || !seat)
        return;
    m_hands.show(seat, ids);
    seat->showNote(name);
}

QString XiToTable::resultText(const MatchResult &result) const
{
    return result.place == 1 ? u"Thắng"_s : u"Thua"_s;
}
