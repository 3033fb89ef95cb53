#include "slots/goblins/gold_rush.h"

#include "core/auto_select_texts.h"
#include "core/formats.h"
#include "engine/random.h"
#include "engine/tween.h"

using namespace Qt::StringLiterals;

GoldRush::GoldRush(QQuickItem *parent)
    : SlotBonus({.takeAll = "XBOX.SHOWUP",
                 .waiting = AutoSelectTexts::getText(1) + u"%1 s"_s,
                 .picking = AutoSelectTexts::getText(2),
                 .ending = AutoSelectTexts::getText(3) + u"%1 s"_s,
                 .quiet = 3,
                 .between = 3,
                 .farewell = 7},
                parent)
{
}

void GoldRush::began()
{
    m_prizes = QStringList(Cards, QString());
    m_prize.clear();
    m_turned->hide();
    Q_EMIT found();
    server().askQuietly(OutMessage("XBOX.GET_INFO"), this, [](InMessage &) {});
}

OutMessage GoldRush::pickMessage(const Terms &terms) const
{
    OutMessage message("XBOX.START");
    message.writeInt(terms.bet).writeString(u"xbox"_s).writeInt(terms.size);
    return message.writeByte(terms.isTrial);
}

int GoldRush::pickForPlayer() const
{
    QList<int> closed;
    for (int card = 0; card < Cards; ++card) {
        if (m_prizes[card].isEmpty())
            closed << card;
    }
    return closed.isEmpty() ? 0 : closed[randomBelow(int(closed.size()))];
}

std::optional<GoldRush::Pick> GoldRush::readPick(InMessage &answer) const
{
    const int gold = answer.readInt();
    const bool isLast = gold <= qint64(terms().bet) * terms().size || m_prizes.count(QString()) == 1;
    return answer.isOk() ? std::optional(Pick{gold, isLast}) : std::nullopt;
}

Routine GoldRush::reveal(int choice, Pick pick)
{
    constexpr double ShownToPlayer = 999;
    constexpr double ShownAlone = 2;
    constexpr double ShownAtEnd = 3;
    co_await turn(choice, GameUtil::formatMoney(pick.won));
    m_prizes[choice] = m_prize;
    Q_EMIT found();
    win(pick.won);
    if (pick.isLast) {
        callLater(this, ShownAtEnd, [this] { goOn(); });
        co_return;
    }
    for (double left = isLeftAlone() ? ShownAlone : ShownToPlayer; left > 0 && m_turned->isVisible();
         left -= FrameClock::instance().frameTime())
        co_await nextFrame();
    goOn();
}

// It comes to the middle, and there its other side appears.
Routine GoldRush::turn(int card, QString prize)
{
    constexpr double Coming = 0.4;
    constexpr double Turning = 0.6;
    const Element *from = buttonOf(card);
    m_prize.clear();
    Q_EMIT found();
    m_turned->setPlace(m_turned->placeOn(from));
    m_turned->setScaling(from->width() / m_turned->width());
    m_turned->show();
    moveTo(m_turned, {0, 0}, Coming);
    scaleTo(m_turned, 1, Coming + Turning);
    co_await seconds(Coming);
    const auto showPrize = [=, this] {
        m_prize = prize;
        Q_EMIT found();
    };
    flip(m_turned, Turning, showPrize);
    co_await seconds(Turning);
}
