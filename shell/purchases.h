#pragma once

#include "engine/device/store.h"
#include "net/out_message.h"
#include "shell/loading_control.h"

// Turns what was paid in the device's store into chips. The server credits a receipt; only then is
// the purchase confirmed to the store, and until then it goes out again with every log-in.
class Purchases : public QObject {
    Q_OBJECT

public:
    explicit Purchases(QObject *parent);

    void sendPending() { Store::instance().restore(); }

private:
    struct Recharge {
        Purchase purchase;
        OutMessage request;
        QString transactionId;
    };

    void redeem(const Purchase &purchase);
    void sendFirst();

    QList<Recharge> m_recharges; // the first one is on its way
};
