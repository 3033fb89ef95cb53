#include "betting/tai_xiu/stake_pad.h"

#include "core/formats.h"

static constexpr qint64 Most = 999'999'999;

QString StakePad::text() const
{
    return GameUtil::formatMoneyFull(m_stake, true);
}

void StakePad::open(int side)
{
    m_side = side;
    set(0);
}

void StakePad::showChips(bool hasChips)
{
    m_hasChips = hasChips;
    set(0);
}

void StakePad::addDigit(int digit)
{
    if (m_stake * 10 + digit <= Most)
        set(m_stake * 10 + digit);
}

void StakePad::addThousand()
{
    if (m_stake * 1000 <= Most)
        set(m_stake * 1000);
}

void StakePad::set(qint64 stake)
{
    m_stake = stake;
    Q_EMIT changed();
}
