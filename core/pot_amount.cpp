#include "core/pot_amount.h"

#include "core/count_up.h"
#include "core/formats.h"
#include "core/global_state.h"
#include "core/pots.h"
#include "engine/random.h"

void PotAmount::created()
{
    connect(this, &PotAmount::potChanged, this, &PotAmount::set);
    connect(&Pots::instance(), &Pots::listed, this, &PotAmount::set);
    connect(&Pots::instance(), &Pots::changed, this, &PotAmount::follow);
}

qint64 PotAmount::amount() const
{
    return Pots::instance().amount(m_game, m_bet);
}

void PotAmount::set()
{
    m_count.stop();
    m_label->setScaling(1);
    m_amount = amount();
    show(m_amount);
    setVisible(m_amount > 0);
}

void PotAmount::follow()
{
    const qint64 before = std::exchange(m_amount, amount());
    if (m_amount < before || !isVisible())
        set();
    else if (m_amount > before && !m_count.isRunning())
        m_count = runUntilHidden(countUp());
}

void PotAmount::show(qint64 amount)
{
    m_shown = amount;
    m_label->setText(m_caption + GameUtil::formatMoneyFull(amount));
}

// What comes in meanwhile is counted next.
Routine PotAmount::countUp()
{
    constexpr double Duration = 0.5;
    while (m_shown < m_amount) {
        // Those that are made up for visitors grow every second.
        if (m_takesTurns)
            co_await seconds(GlobalState::isLoggedIn ? 3 * randomUnit() : 0.5 + 0.5 * randomUnit());
        const qint64 from = m_shown;
        const qint64 to = m_amount;
        m_label->setScaling(Growth);
        for (double progress = 0; progress < 1;) {
            co_await nextFrame();
            progress = std::min(1.0, progress + FrameClock::instance().frameTime() / Duration);
            show(amountBetween(from, to, progress));
        }
        m_label->setScaling(1);
    }
}
