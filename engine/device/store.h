#pragma once

#include "engine/callback.h"
#include "engine/device/service.h"

#include <QObject>

struct Purchase {
    enum class State { Pending, Refused };

    QString productId;
    QString receipt;
    State state = State::Pending;
};

// The store of the device. What was paid stays pending until it is confirmed, also over a restart.
//
// Desktops have none: theirs is a stand-in that asks the player, takes no money and writes
// receipts in the usual layout. Only a practice server accepts them.
class Store : public QObject, public DeviceService<Store> {
    Q_OBJECT

public:
    // The products on sale with what the player knows them by, in place of the former ones.
    virtual void offer(const QHash<QString, QString> &products) { m_offered = products; }
    virtual void buy(const QString &productId);
    // The purchase has reached the player's account.
    virtual void confirm(const Purchase &purchase);
    // Reports everything that is pending once more, then answers how much that was.
    virtual void restore(const Callback<int> &answer = {nullptr, {}});

Q_SIGNALS:
    void purchased(const Purchase &purchase);

private:
    void pay(const QString &productId);

    QHash<QString, QString> m_offered;
};
