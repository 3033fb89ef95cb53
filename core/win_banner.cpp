#include "core/win_banner.h"

#include "core/count_up.h"
#include "core/sound_manager.h"
#include "engine/random.h"

#include <cmath>

using namespace Qt::StringLiterals;

void WinBanner::show(Grade grade, qint64 amount, double seconds, const QString &text)
{
    m_end.stop();
    m_grade = grade;
    m_text = !text.isEmpty() ? text : grade == Jackpot ? u"NỔ HŨ"_s : grade == Big ? u"THẮNG LỚN"_s
                                                                                 : u"THẮNG"_s;
    Q_EMIT changed();
    if (grade == Jackpot)
        SoundManager::instance().playUISound(u"congratulations"_s);
    else if (grade == Big)
        SoundManager::instance().playUISound(u"big_win_%1"_s.arg(1 + randomBelow(3)));

    m_amount->setText(u"0"_s);
    countUp(m_amount, 0, 0);
    const double first = grade == Plain ? 0.5 : 5;
    QEasingCurve spring(QEasingCurve::OutElastic);
    spring.setPeriod(0.8); // a shorter one would turn it upside down
    const auto fall = [=, this](double progress) {
        setScaling(std::lerp(first, 1.0, spring.valueForProgress(progress)));
        setOpacity(std::min(1.0, 4 * progress)); // it would fill the screen at first
    };
    fall(0);
    Element::show();
    tweenValue(this, 0, 1, 0.5, fall).ease(QEasingCurve::Linear);
    countUp(m_amount, amount, std::min(1.5, seconds / 2), grade == Plain ? 1 : 1.2);
    if (seconds < UntilDismissed)
        m_end = callLater(this, seconds, [this] { hide(); });
}

void WinBanner::dismiss()
{
    m_end.stop();
    Tweens::instance().stopAllOf(this);
    hide();
}
