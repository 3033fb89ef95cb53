#include "core/win_banner.h"

#include "core/count_up.h"
#include "core/sound_manager.h"
#include "engine/random.h"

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
    setScaling(5);
    Element::show();
    scaleTo(this, 1, 0.5).ease(QEasingCurve::OutElastic);
    countUp(m_amount, amount, std::min(1.5, seconds / 2), grade == Plain ? 1 : 1.2);
    m_end = callLater(this, seconds, [this] { hide(); });
}

void WinBanner::dismiss()
{
    m_end.stop();
    Tweens::instance().stopAllOf(this);
    hide();
}
