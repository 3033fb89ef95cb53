#include "core/pot_amount.h"

#include "core/beat.h"
#include "core/count_up.h"
#include "core/formats.h"
#include "core/pots.h"
#include "engine/random.h"

void PotAmount::created()
{
    connect(this, &PotAmount::potChanged, this, &PotAmount::set);
    connect(&Pots::instance(), &Pots::listed, this, &PotAmount::set);
    connect(&Pots::instance(), &Pots::changed, this, &PotAmount::follow);
    set();
}

qint64 PotAmount::amount() const
{
    return Pots::instance().amount(m_game, m_bet);
}

void PotAmount::set()
{
    m_count.stop();
    m_amount = amount();
    show(m_amount);
}

void PotAmount::follow()
{
    const qint64 before = std::exchange(m_amount, amount());
    if (m_amount > before)
        m_count.start(this, countUp(m_shown, m_amount), RoutineEnds::WhenDestroyed);
    else if (m_amount < before)
        set();
}

void PotAmount::show(qint64 amount)
{
    m_shown = amount;
    m_label->setText(GameUtil::formatMoneyFull(amount));
}

Routine PotAmount::countUp(qint64 from, qint64 to)
{
    constexpr int Steps = 4;
    constexpr int BeatsPerStep = 4;
    co_await nextBeat(1 + BeatsPerStep * randomBelow(Steps)); // not all of them at once
    for (int step = 1; step <= Steps; ++step) {
        co_await nextBeat(BeatsPerStep);
        show(amountBetween(from, to, double(step) / Steps));
    }
}
