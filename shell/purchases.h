#pragma once

#include "engine/device/store.h"
#include "net/out_message.h"
#include "shell/shell.h"

// Turns what was paid in the device's store into chips. The server credits a receipt; only then is
// the purchase confirmed to the store, and until then it goes out again with every log-in. Of one
// that fails the player is told once, and when he asks for it.
//
// The store knows nothing of accounts, and may report a purchase when somebody else plays. So each
// is noted with its buyer, and waits for him.
class Purchases : public QObject {
    Q_OBJECT

public:
    explicit Purchases(QObject *parent);

    // One at a time: until it is credited or refused, or no answer has come.
    void buy(const QString &productId);
    bool isUnderWay() const { return !m_inStore.isEmpty() || !m_recharges.isEmpty(); }
    void sendPending() { Store::instance().restore(); }
    // At the player's wish, and for him, whoever has bought it.
    void restore(const Callback<int> &answer);
    // That the receipt on its way was refused. True until he has read it.
    bool isRefusalNews();
    void tellRefusal(const QString &reason);

Q_SIGNALS:
    void underWayChanged();

private:
    struct Recharge {
        Purchase purchase;
        OutMessage request;
        QString transactionId;
    };

    void hear(const Purchase &purchase);
    void redeem(const Purchase &purchase);
    void tellFailure(const QString &text, const QString &receipt);
    void sendFirst();

    QString m_inStore; // the product that he is paying for
    bool m_takesAll = false; // also what others have bought
    QList<Recharge> m_recharges; // the first one is on its way
};
