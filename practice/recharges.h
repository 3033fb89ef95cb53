#pragma once

#include "practice/accounts.h"

#include <QMap>

// The ways to buy chips outside of a store: scratch cards, gift codes and SMS. Each card counts
// once, and each gift code once for an account.
class Recharges : public QObject {
public:
    struct Tab {
        QString key;
        QString label;
    };
    struct Pack {
        qint32 price;
        qint32 gold;
    };
    struct Network {
        QString code;
        QString name;
    };

    explicit Recharges(PracticeServer *server);

    QList<Tab> tabs;
    QList<Pack> packs;
    QList<Network> networks;

    QStringList giftCodes() const { return m_giftCodes.keys(); }

private:
    void tellTabs(Session &session);
    void tellCards(Session &session);
    void tellSms(Session &session);
    void tellSmsPlus(Session &session);
    void takeCard(Session &session, InMessage &request);
    void takeGiftCode(Session &session, InMessage &request);

    PracticeServer *m_server;
    QSet<QString> m_usedCards;
    QMap<QString, qint32> m_giftCodes; // in capitals
    QSet<std::pair<qint64, QString>> m_usedGiftCodes; // by the account
};
