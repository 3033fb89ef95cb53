/*
 * Keeps the shown chip balance apart from the real one. A change of money is first assigned to a
 * held play, if one fits; then tell() compares the balance less all held wins with the last target
 * and starts a count-up if it differs. Releasing a play takes it off the list and tells again,
 * while a new profile skips the count-up.
 */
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
    // The object is a static, so the QML engine must not delete it.
    QQmlEngine::setObjectOwnership(&instance(), QQmlEngine::CppOwnership);
    return &instance();
}

MoneyManager::MoneyManager() : m_shown(GlobalState::chipBalance), m_told(m_shown)
{
    connect(&GlobalState::events(), &GlobalState::moneyChanged, this, &MoneyManager::onMoneyChanged);
    connect(&GlobalState::events(), &GlobalState::playerChanged, this,
            &MoneyManager::showAtOnce);
}

QString MoneyManager::written(qint64 chips)
{
    return GlobalState::isProfileKnown() ? GameUtil::formatMoneyFull(chips) : QString();
}

void MoneyManager::showAtOnce()
{
    m_countUp.stop();
    m_told = balance();
    show(m_told);
}

void MoneyManager::forgetPlayer()
{
    for (HeldWin *play : std::as_const(m_plays))
        play->m_paid = 0;
    showAtOnce();
}

qint64 MoneyManager::balance() const
{
    qint64 balance = GlobalState::chipBalance;
    // From 1000 chips with a stake of 100, a win of 250 leaves 900 here either way. Taken apart,
    // -100 clears the stake and 250 is held: 1150 - 250. Paid in one, the change is 150 and won()
    // adds the stake: again 1150 - 250.
    for (const HeldWin *play : m_plays)
        balance -= play->won();
    return balance;
}

void MoneyManager::onMoneyChanged(Money kind)
{
    const qint64 change = GlobalState::chipBalance - GlobalState::previousChipBalance;
    if (kind != Money::Chip || change == 0)
        return;
    const auto first = [this](auto isIt) {
        const auto play = std::find_if(m_plays.begin(), m_plays.end(), isIt);
        return play == m_plays.end() ? nullptr : *play;
    };
    // The server doesn't say for what it takes or pays.
    const auto isStake = [=](HeldWin *play) { return play->m_stake > 0 && play->m_stake == -change; };
    // A net loss smaller than the stake counts as paid too: -40 on a stake of 100 means that 60
    // came back.
    const auto mayBePaid = [=](HeldWin *play) { return play->m_paid == 0 && play->m_stake + change > 0; };
    if (HeldWin *play = first(isStake)) {
        play->m_stake = 0;
        play->m_paid = std::max(0LL, play->m_paid); // what was taken before was for something else
    } else if (HeldWin *paid = first(mayBePaid)) {
        paid->m_paid = change;
    } else if (change > 0 && !m_plays.isEmpty()) {
        // Every play has its payment by now, so a further gain waits with the newest.
        m_plays.last()->m_paid += change;
    }
    tell();
}

void HeldWin::release()
{
    if (!QCoreApplication::instance())
        return; // a game that ends in mid-round lets go of it last of all
    MoneyManager &manager = MoneyManager::instance();
    // The destructor calls this again after an early release; then the play is no longer listed
    // and nothing is told twice.
    if (!manager.m_plays.removeOne(this))
        return;
    manager.tell();
    if (!manager.isWinHeld())
        Q_EMIT manager.winReleased();
}

void MoneyManager::tell()
{
    const qint64 told = balance();
    if (std::exchange(m_told, told) == told)
        return;
    m_countUp.stop();
    // Starts from what is shown now, not from the old target, so a run cut short goes on without a
    // jump.
    m_countUp = tweenValue(this, 0, 1, 2, [=, this, from = m_shown](double progress) {
                    show(amountBetween(from, told, progress));
                }).ease(QEasingCurve::Linear);
    Q_EMIT balanceChanged();
}

void MoneyManager::show(qint64 chips)
{
    m_shown = chips;
    Q_EMIT shownChipsChanged();
}
