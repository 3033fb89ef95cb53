#include "slots/egypt/red_black.h"

#include "core/formats.h"
#include "core/sound_manager.h"
#include "engine/random.h"
#include "engine/tween.h"

using namespace Qt::StringLiterals;

RedBlack::RedBlack(QQuickItem *parent)
    : SlotBonus({.takeAll = "REDBLACK.SHOWUP",
                 .waiting = u"Hệ thống sẽ tự động mở sau %1 giây"_s,
                 .picking = {},
                 .ending = {},
                 .between = 1,
                 .total = u"TỔNG SỐ TIỀN BẠN NHẬN:"_s},
                parent)
{
}

void RedBlack::began()
{
    m_isFirst = true;
    show(-1);
}

OutMessage RedBlack::pickMessage(const Terms &terms) const
{
    OutMessage message("REDBLACK.START");
    message.writeInt(terms.bet).writeString(u"redblack"_s).writeInt(terms.size);
    return message.writeByte(terms.isTrial).writeByte(m_isFirst);
}

// Never the same egg twice in a row.
int RedBlack::pickForPlayer() const
{
    return (m_last + 1 + randomBelow(Eggs - 1)) % Eggs;
}

void RedBlack::show(int egg)
{
    m_open = egg;
    Q_EMIT opened();
}

std::optional<RedBlack::Pick> RedBlack::readPick(InMessage &answer) const
{
    const int gold = answer.readInt();
    const bool isBlack = answer.readString() == u"BLACK"_s;
    return answer.isOk() ? std::optional(Pick{gold, isBlack}) : std::nullopt;
}

Routine RedBlack::reveal(int choice, Pick pick)
{
    constexpr double Turning = 0.5;
    constexpr double Shown = 1.5;
    constexpr double BeforeNext = 1;
    constexpr double BeforeEnd = 0.5;
    m_isFirst = false;
    m_last = choice;
    m_isBlack = pick.isLast;
    m_found = m_isBlack ? u"MISS"_s : GameUtil::formatMoney(pick.won);

    if (isLeftAlone())
        SoundManager::instance().playUISound(u"button_click"_s); // as if he had tapped it
    flip(buttonOf(choice), Turning, [=, this] { show(choice); });
    co_await seconds(Shown);
    show(-1);
    win(pick.won);
    // A pick that is made for him waits as long by itself.
    const double pause = m_isBlack ? BeforeEnd : isLeftAlone() ? 0 : BeforeNext;
    co_await seconds(pause);
}
