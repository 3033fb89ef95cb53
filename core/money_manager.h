#pragma once

#include "core/global_state.h"
#include "engine/tween.h"

#include <QObject>
#include <QtQml/qqmlregistration.h>

class HeldWin;
class QJSEngine;
class QQmlEngine;

// The player's chip balance as the screens show it: it runs to each new one instead of jumping.
class MoneyManager : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
    Q_PROPERTY(QString shownChips READ shownChips NOTIFY shownChipsChanged)

public:
    static MoneyManager &instance();
    static MoneyManager *create(QQmlEngine *, QJSEngine *);

    QString shownChips() const { return written(m_shown); }
    // Empty until it is known how much the player has.
    static QString written(qint64 chips);
    qint64 shownAmount() const { return m_shown; }
    // All that he has but what is held back.
    qint64 balance() const;
    // The balance that his profile tells stands there at once.
    void showAtOnce();
    // That of nobody: what was held back belonged to who has gone.
    void forgetPlayer();
    void endCountUp() { m_countUp.complete(); }
    // He still waits for what a play brings; whatever else would tell it waits with him.
    bool isWinHeld() const { return !m_plays.isEmpty(); }

Q_SIGNALS:
    void shownChipsChanged();
    void balanceChanged();
    void winReleased();

private:
    friend class HeldWin;

    MoneyManager();
    void onMoneyChanged(Money kind);
    void tell();
    void show(qint64 chips);

    qint64 m_shown = 0;
    qint64 m_told; // to which it runs
    QList<HeldWin *> m_plays; // the oldest first
    Tween m_countUp;
};

// What a player wins while a reel, a wheel or a card still turns. The balance doesn't tell it before
// they do, however early the server pays, also if it takes the stake and pays the win in one. Several
// can play at once: each win waits for its own.
class HeldWin {
public:
    explicit HeldWin(qint64 stake = 0) : m_stake(stake) { MoneyManager::instance().m_plays << this; }
    ~HeldWin() { release(); }
    Q_DISABLE_COPY_MOVE(HeldWin)

    void release();

private:
    friend class MoneyManager;
    qint64 won() const { return m_paid == 0 ? 0 : m_paid + m_stake; }

    qint64 m_stake; // that is still to be taken, if it isn't part of what was paid
    qint64 m_paid = 0;
};
