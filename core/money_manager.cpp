#include "core/money_manager.h"

#include "core/count_up.h"
#include "core/formats.h"

#include <QQmlEngine>

MoneyManager &MoneyManager::instance()
{
    static MoneyManager manager;
    return manager;
}

MoneyManager *MoneyManager::create(QQmlEngine *, QJSEngine *)
{
    QQmlEngine::setObjectOwnership(&instance(), QQmlEngine::CppOwnership);
    return &instance();
}

MoneyManager::MoneyManager() : m_shown(GlobalState::chipBalance)
{
    connect(&GlobalState::events(), &GlobalState::moneyChanged, this, &MoneyManager::onMoneyChanged);
    connect(&GlobalState::events(), &GlobalState::playerChanged, this,
            &MoneyManager::showAtOnce);
}

QString MoneyManager::shownChips() const
{
    return GameUtil::formatMoneyFull(m_shown);
}

void MoneyManager::showAtOnce()
{
    m_countUp.stop();
    show(GlobalState::chipBalance);
}

void MoneyManager::onMoneyChanged(Money kind)
{
    const qint64 target = GlobalState::chipBalance;
    if (kind != Money::Chip || target == GlobalState::previousChipBalance)
        return;
    m_countUp.stop();
    m_countUp = tweenValue(this, 0, 1, 2, [=, this, from = m_shown](double progress) {
                    show(amountBetween(from, target, progress));
                }).ease(QEasingCurve::Linear);
}

void MoneyManager::show(qint64 chips)
{
    m_shown = chips;
    Q_EMIT shownChipsChanged();
}
