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

MoneyManager::MoneyManager() : m_shown(GlobalState::chipBalance), m_told(m_shown)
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
    for (HeldWin *play : std::as_const(m_plays))
        play->m_won = 0;
    m_told = GlobalState::chipBalance;
    show(m_told);
}

void MoneyManager::onMoneyChanged(Money kind)
{
    const qint64 change = GlobalState::chipBalance - GlobalState::previousChipBalance;
    if (kind != Money::Chip || change == 0)
        return;
    if (HeldWin *play = playOf(change))
        play->m_won += change + std::exchange(play->m_stake, 0);
    tell();
}

// The server doesn't say for what it takes or pays.
HeldWin *MoneyManager::playOf(qint64 change) const
{
    const auto first = [this](auto isIt) {
        const auto play = std::find_if(m_plays.begin(), m_plays.end(), isIt);
        return play == m_plays.end() ? nullptr : *play;
    };
    if (HeldWin *play = first([=](HeldWin *play) { return play->m_stake > 0 && play->m_stake == -change; }))
        return play;
    if (change < 0) // a stake with a smaller win
        return first([=](HeldWin *play) { return play->m_stake > -change; });
    HeldWin *unpaid = first([](HeldWin *play) { return play->m_won == 0; });
    return unpaid || m_plays.isEmpty() ? unpaid : m_plays.last();
}

void HeldWin::release()
{
    if (!QCoreApplication::instance())
        return; // a game that ends in mid-round lets go of it last of all
    MoneyManager &manager = MoneyManager::instance();
    if (!manager.m_plays.removeOne(this))
        return;
    manager.tell();
    if (!manager.isWinHeld())
        Q_EMIT manager.winReleased();
}

// All but what is held back.
void MoneyManager::tell()
{
    qint64 told = GlobalState::chipBalance;
    for (const HeldWin *play : std::as_const(m_plays))
        told -= play->m_won;
    if (std::exchange(m_told, told) == told)
        return;
    m_countUp.stop();
    m_countUp = tweenValue(this, 0, 1, 2, [=, this, from = m_shown](double progress) {
                    show(amountBetween(from, told, progress));
                }).ease(QEasingCurve::Linear);
}

void MoneyManager::show(qint64 chips)
{
    m_shown = chips;
    Q_EMIT shownChipsChanged();
}
