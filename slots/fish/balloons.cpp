#include "slots/fish/balloons.h"

#include "core/formats.h"
#include "engine/random.h"
#include "engine/tween.h"

using namespace Qt::StringLiterals;

// In short only where that is exact: 1,500 would read 2K.
static QString shortPrize(qint64 prize)
{
    return prize % 1000 ? GameUtil::formatMoney(prize) : GameUtil::formatMoneyKM(prize);
}

Balloons::Balloons(QQuickItem *parent)
    : SlotBonus({.takeAll = "DROPBALL.SHOWUP",
                 .waiting = u"Hệ thống tự động mở sau: %1"_s,
                 .picking = u"Đang tự động thả bóng…"_s,
                 .ending = u"Trở lại sau: %1"_s,
                 .takesAllLater = true},
                parent)
{
}

void Balloons::began()
{
    m_exits.clear();
    m_prizes.clear();
    m_left = terms().size;
    m_port = -1;
    m_balloon->hide();
    showPrize({});
    m_question = runUntilHidden(learnPrizes());
}

Routine Balloons::learnPrizes()
{
    std::optional<InMessage> reply = co_await answerTo(
        OutMessage("DROPBALL.GET_INFO").writeInt(terms().size), ServerConnection::Quietly);
    if (!reply)
        co_return;
    const QList<int> exits = reply->readRows(reply->readByte(), [&] { return reply->readInt(); });
    if (!reply->isOk())
        co_return;
    m_exits = exits;
    m_prizes.clear();
    for (const int times : std::as_const(m_exits))
        m_prizes << shortPrize(qint64(terms().bet) * times);
    Q_EMIT moved();
}

OutMessage Balloons::pickMessage(const Terms &terms) const
{
    OutMessage message("DROPBALL.START");
    return message.writeInt(terms.bet).writeString(u"dropball"_s).writeByte(terms.isTrial);
}

int Balloons::pickForPlayer() const
{
    return randomBelow(PegBoard::Ports);
}

std::optional<Balloons::Pick> Balloons::readPick(InMessage &answer) const
{
    const Pick pick{answer.readInt(), m_left <= 1, answer.readInt()};
    return answer.isOk() ? std::optional(pick) : std::nullopt;
}

Routine Balloons::reveal(int port, Pick pick)
{
    constexpr double PrizeShown = 1;
    constexpr int Exits = 7;
    // Counted first, for whoever takes all meanwhile.
    --m_left;
    m_port = port;
    showPrize({});
    win(pick.won);
    // Where they couldn't be had it asks again, and doesn't wait long.
    if (m_exits.isEmpty() && !m_question.isRunning())
        m_question = runUntilHidden(learnPrizes());
    for (double left = 2 + server().lineDelay(); m_exits.isEmpty() && m_question.isRunning() && left > 0;
         left -= FrameClock::instance().frameTime())
        co_await nextFrame();
    // Of equal prizes it takes the first; one that isn't on the board has landed at once.
    const int exit = int(m_exits.indexOf(pick.factor));
    if (exit >= 0 && exit < Exits) {
        const QList<PegBoard::Peg> pegs = PegBoard::fall(port, exit);
        co_await fall(pegs);
    }
    m_port = -1;
    showPrize(GameUtil::formatMoneyFull(pick.won));
    callLater(this, PrizeShown, [this] { showPrize({}); });
}

Routine Balloons::fall(QList<PegBoard::Peg> pegs)
{
    constexpr double BetweenPegs = 0.35;
    m_balloon->setPlace(placeAt(pegs.takeFirst()));
    m_balloon->show();
    for (const PegBoard::Peg peg : std::as_const(pegs)) {
        moveTo(m_balloon, placeAt(peg), BetweenPegs).ease(QEasingCurve::InQuad);
        co_await seconds(BetweenPegs);
    }
}

void Balloons::showPrize(const QString &prize)
{
    m_prize = prize;
    Q_EMIT moved();
}

// On top of the peg; in the last row are the prizes, into which it sinks.
QPointF Balloons::placeAt(PegBoard::Peg peg) const
{
    const double above = peg.row == PegBoard::Rows - 1 ? 0 : 0.6 * m_balloon->height();
    return {((peg.column + 0.5) / PegBoard::Columns - 0.5) * m_board->width(),
            (0.5 - (peg.row + 0.5) / PegBoard::Rows) * m_board->height() + above};
}
