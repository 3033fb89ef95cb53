#include "core/money_manager.h"

#include "core/count_up.h"
#include "core/formats.h"

#include <QCoreApplication>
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
    m_held = 0;
    show(GlobalState::chipBalance);
}

void MoneyManager::onMoneyChanged(Money kind)
{
    const qint64 change = GlobalState::chipBalance - GlobalState::previousChipBalance;
    if (kind != Money::Chip || change == 0)
        return;
    const qint64 won = change + std::exchange(m_stake, 0);
    if (m_holders > 0 && won > 0)
        m_held += won;
    if (m_holders == 0 || won != change || won < 0)
        runTo(GlobalState::chipBalance - m_held);
}

void HeldWin::release()
{
    if (!QCoreApplication::instance())
        return; // a game that ends in mid-round lets go of it last of all
    MoneyManager &manager = MoneyManager::instance();
    if (std::exchange(m_isReleased, true) || --manager.m_holders > 0)
        return;
    manager.m_stake = 0;
    if (std::exchange(manager.m_held, 0) > 0)
        manager.runTo(GlobalState::chipBalance);
    Q_EMIT manager.winReleased();
}

void MoneyManager::runTo(qint64 target)
{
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
