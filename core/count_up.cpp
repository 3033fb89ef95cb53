/*
 * Makes a tween whose steps write the amount into a label. The number is drawn when the count-up
 * is made, but the start is read and the label claimed only at its first step, so a delayed one
 * leaves the running one alone until then.
 */
#include "core/count_up.h"

#include "core/formats.h"

#include <cmath>

qint64 amountBetween(qint64 from, qint64 to, double progress)
{
    const long double start = from, end = to, along = progress;
    return qint64(std::lerp(start, end, along));
}

Tween countUp(Label *text, qint64 amount, double seconds, double growth)
{
    static int newest = 0;
    const auto show = [=, number = ++newest, from = std::optional<qint64>()](double progress) mutable {
        constexpr const char *Running = "countUp";
        if (text->property(Running).toInt() > number)
            return;
        if (!from) {
            from = GameUtil::parseMoney(text->text()).value_or(0);
            text->setProperty(Running, number);
        }
        const qint64 shown = amountBetween(*from, amount, progress);
        text->setText(shown > 0 ? GameUtil::formatMoneyFull(shown) : QStringLiteral("0"));
        // With a growth of 1.5 the scale is 1.375 halfway and nears 1.5, then drops to 1 at the
        // last step.
        text->setScaling(progress < 1 ? 1 + (growth - 1) * progress * (2 - progress) : 1);
    };
    return tweenValue(text, 0, 1, seconds, show).ease(QEasingCurve::Linear);
}
