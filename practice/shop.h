#pragma once

#include "practice/accounts.h"

#include <QHash>

// Packs of chips for real money. A receipt is credited once; who sends it again, since the answer
// got lost, hears the same answer.
class Shop : public QObject {
public:
    struct Pack {
        QString productId;
        qint64 price;
        qint64 gold;
    };

    explicit Shop(PracticeServer *server);

    QList<Pack> packs;

private:
    void tellPacks(Session &session);
    void credit(Session &session, InMessage &request);

    PracticeServer *m_server;
    QHash<QString, qint64> m_buyers; // by the token of the purchase
};
