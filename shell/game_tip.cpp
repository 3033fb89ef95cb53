/*
 * Picks one of its tips at random when it is made, unfolds it and hides it again after a moment.
 */
#include "shell/game_tip.h"

#include "engine/random.h"
#include "engine/tween.h"

using namespace Qt::StringLiterals;

static const QString tips[] = {
    u"Người chơi quay được Nổ&nbsp;Hũ sẽ thông báo tới toàn server."_s,
    u"Người chơi thắng lớn sẽ hiển thị trong phần vinh danh."_s,
    u"Minigame có thể chơi cùng lúc với các game chính."_s,
    u"Người chơi có thể xem lịch sử chơi của mình trong phần thông&nbsp;tin cá&nbsp;nhân."_s,
};

GameTip::GameTip(QQuickItem *parent)
    : Controller(parent), m_text(tips[randomBelow(int(std::size(tips)))])
{
}

Routine GameTip::run()
{
    setScaling({1, 0});
    scaleTo(this, 1, 0.4).ease(QEasingCurve::OutCubic);
    // Counted from the start of the unfolding, so the tip stands fully open for about 2.1 seconds.
    co_await seconds(2.5);
    hide();
}
