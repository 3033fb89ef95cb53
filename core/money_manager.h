#pragma once

#include "core/global_state.h"
#include "engine/tween.h"

#include <QObject>
#include <QtQml/qqmlregistration.h>

class QJSEngine;
class QQmlEngine;

// The player's chip balance as the screens show it: it runs to each new one instead of jumping.
class MoneyManager : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
    Q_PROPERTY(QString fakeCoin READ fakeCoin NOTIFY fakeCoinChanged)

public:
    static MoneyManager &instance();
    static MoneyManager *create(QQmlEngine *, QJSEngine *);

    QString fakeCoin() const;
    // The balance of the player who has just logged in stands there at once.
    void onLoginUpdateCurrCoin();

Q_SIGNALS:
    void fakeCoinChanged();

private:
    MoneyManager();
    void onMoneyChanged(Money kind);
    void show(qint64 coin);

    qint64 m_displayedCoin = 0;
    Tween m_countUp;
};
