#pragma once

#include "lobby/payments/payment.h"

// Redeems a code that the player was given. The shell has it, since several panels offer it.
class GiftCode : public QObject {
    Q_OBJECT

public:
    using QObject::QObject;

    Payment *payment() { return &m_payment; }
    // Blanks around it don't count. Between the code and the amount stand the words of the panel that asks.
    void redeem(const QString &typed, const QString &success);

private:
    Payment m_payment;
};
