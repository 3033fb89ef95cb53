#pragma once

#include "engine/controller.h"
#include "lobby/payments/payment.h"

// Turns Gold into cards of mobile networks. Each network has the same cards.
class CardExchange : public Controller {
    Q_OBJECT
    QML_NAMED_ELEMENT(CardExchangeElement)
    Q_PROPERTY(QQuickItem *cards MEMBER m_cards) // the offers lie in it
    Q_PROPERTY(QVariantList networks READ networks NOTIFY listed)
    Q_PROPERTY(QVariant offers READ offers NOTIFY listed) // undefined until they are known
    Q_PROPERTY(QString network MEMBER m_network NOTIFY networkChanged)
    Q_PROPERTY(Payment *payment READ payment CONSTANT)

public:
    struct Network {
        QString code;
        QString name;
    };
    struct Offer {
        qint32 faceValue; // in VND
        qint32 price;     // in Gold
    };
    struct Offers {
        QList<Network> networks;
        QList<Offer> cards;
    };

    using Controller::Controller;

    // The first one is chosen when the list has come.
    void forgetNetwork() { setNetwork({}); }
    static Offers readOffers(InMessage &reply);
    void show(const Offers &offers);

    Q_INVOKABLE void chooseNetwork(const QString &code);
    Q_INVOKABLE void askToExchange(int row);

Q_SIGNALS:
    void listed();
    void networkChanged();

private:
    void setNetwork(const QString &code);
    void exchange(const QString &network, qint32 faceValue, const QString &purpose);
    QVariantList networks() const;
    QVariant offers() const;
    Payment *payment() { return &m_payment; }

    QQuickItem *m_cards = nullptr;
    QList<Network> m_networks;
    std::optional<QList<Offer>> m_offers;
    QString m_network;
    std::unique_ptr<QObject> m_question; // withdrawn when what it asks about has changed
    Payment m_payment;
};
