#include "core/win_banner.h"

#include "core/count_up.h"
#include "core/formats.h"
#include "core/global_state.h"
#include "core/open_table.h"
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
    m_whole = GameUtil::formatMoneyFull(amount);
    m_shines = grade != Plain && OpenTable::of(GlobalState::gameCode).isEmpty();
    s_counting << this;
    Q_EMIT changed();
    playSound();

    const double first = grade == Plain ? 0.5 : 1.6;
    QEasingCurve spring(QEasingCurve::OutElastic);
    spring.setPeriod(0.8); // a shorter one would turn it upside down
    const auto fall = [=, this](double progress) {
        setScaling(std::lerp(first, 1.0, spring.valueForProgress(progress)));
        setOpacity(std::min(1.0, 4 * progress));
    };
    fall(0);
    Element::show();
    tweenValue(this, 0, 1, 0.5, fall).ease(QEasingCurve::Linear);
    countTo(amount, std::min(1.5, seconds / 2));
    if (seconds < UntilDismissed)
        m_end = callLater(this, seconds, [this] { hide(); });
}

void WinBanner::playSound()
{
    if (m_grade == Jackpot) {
        s_potTime = FrameClock::instance().time();
        SoundManager::instance().playUISound(u"congratulations"_s);
    } else if (m_grade == Big) {
        SoundManager::instance().playUISound(u"big_win_%1"_s.arg(1 + randomBelow(3)));
    }
}

bool WinBanner::isPotTold()
{
    constexpr double Just = 30;
    return s_potTime && FrameClock::instance().time() < *s_potTime + Just;
}

void WinBanner::countTo(qint64 amount, double seconds)
{
    m_amount->setText(u"0"_s);
    countUp(m_amount, 0, 0);
    countUp(m_amount, amount, seconds, 1).then([this] {
        s_counting.remove(this);
        Q_EMIT changed();
        m_sum->setScaling(1);
        scaleTo(m_sum, 1.15, 0.15).then([this] { scaleTo(m_sum, 1, 0.2); });
    });
}

void WinBanner::dismiss()
{
    m_end.stop();
    Tweens::instance().stopAllOf(this);
    hide();
}
