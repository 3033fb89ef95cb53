#pragma once

#include "lobby/panels/service_panel.h"
#include "lobby/payments/payment.h"
#include "lobby/players/player_search.h"

// Sends chips to another player. Nobody is asked whether he is sure, so that the panel shows the
// amount as it will be read.
class MoneyTransfer : public ServicePanel {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(InputField *recipient MEMBER m_recipient)
    Q_PROPERTY(InputField *amount MEMBER m_amount)
    Q_PROPERTY(PlayerSearch *search MEMBER m_search)
    Q_PROPERTY(Payment *payment READ payment CONSTANT)

public:
    static constexpr QLatin1StringView File{"Lobby/MoneyTransferView.qml"};

    using ServicePanel::ServicePanel;

    Q_INVOKABLE void transfer();
    // What was typed, in groups; empty if no such amount can be sent.
    Q_INVOKABLE QString grouped(const QString &amount) const;

protected:
    void created() override;
    void opened() override;

private:
    Payment *payment() { return &m_payment; }

    InputField *m_recipient = nullptr;
    InputField *m_amount = nullptr;
    PlayerSearch *m_search = nullptr;
    Payment m_payment{this};
};
