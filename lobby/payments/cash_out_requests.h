#pragma once

#include "engine/controller.h"
#include "lobby/payments/payment.h"

// What the player has asked to be exchanged. He can take a request back until it is carried out;
// then he finds here what came of it.
class CashOutRequests : public Controller {
    Q_OBJECT
    QML_NAMED_ELEMENT(CashOutRequestsElement)
    Q_PROPERTY(QVariant rows READ rows NOTIFY listed) // undefined until they are known
    Q_PROPERTY(QList<int> cancelled MEMBER m_cancelled NOTIFY cancelledChanged)
    Q_PROPERTY(int cancelling MEMBER m_cancelling NOTIFY cancellingChanged)
    Q_PROPERTY(Payment *payment READ payment CONSTANT)

public:
    struct Request {
        QString title;
        QString status;
        QString detail;
        QString result; // none while it can be cancelled
        qint32 id;
    };

    using Controller::Controller;

    static QList<Request> readRequests(InMessage &reply);
    void show(const QList<Request> &requests);

    Q_INVOKABLE void showResult(int row);
    Q_INVOKABLE void askToCancel(int row);

Q_SIGNALS:
    void listed();
    void cancelledChanged();
    void cancellingChanged();

private:
    void cancel(const Request &request);
    QVariant rows() const;
    Payment *payment() { return &m_payment; }

    std::optional<QList<Request>> m_requests;
    QList<int> m_cancelled; // by their ids, since the list came or before: rows change their places
    int m_cancelling = 0; // the id of the request that the payment is about
    std::unique_ptr<QObject> m_question; // withdrawn by a new list
    Payment m_payment;
};
