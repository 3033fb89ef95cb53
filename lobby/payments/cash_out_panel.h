#pragma once

#include "core/list_request.h"
#include "engine/input_field.h"
#include "lobby/panels/tabbed_panel.h"
#include "lobby/payments/card_exchange.h"
#include "lobby/payments/cash_out_requests.h"
#include "lobby/payments/gift_code.h"

// Where the player turns his Gold into something else, and sees what he and others got for theirs.
class CashOutPanel : public TabbedPanel {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(CardExchange *cards MEMBER m_cards)
    Q_PROPERTY(CashOutRequests *requests MEMBER m_requests)
    Q_PROPERTY(InputField *giftCode MEMBER m_giftCode)
    Q_PROPERTY(Payment *gift READ gift CONSTANT)
    Q_PROPERTY(ListRequest *request READ request CONSTANT) // of the open tab
    // Rows of texts; undefined until they are known.
    Q_PROPERTY(QVariant exchanges MEMBER m_exchanges NOTIFY exchangesChanged)
    Q_PROPERTY(QVariant policy MEMBER m_policy NOTIFY policyChanged)
    Q_PROPERTY(QString policyNote MEMBER m_policyNote NOTIFY policyChanged)

public:
    static constexpr QLatin1StringView File{"Lobby/CashOutPanelView.qml"};

    using TabbedPanel::TabbedPanel;

    void close() override;
    Q_INVOKABLE void redeemGiftCode();

Q_SIGNALS:
    void exchangesChanged();
    void policyChanged();

protected:
    void created() override;
    void opened() override;
    void fetch(const QString &key) override;

private:
    static Payment *gift() { return shell<GiftCode>()->payment(); }
    struct Policy {
        QString note;
        QVariantList rows;
    };
    static Policy readPolicy(InMessage &reply);
    ListRequest *request() { return &m_request; }

    ListRequest m_request{this};
    CardExchange *m_cards = nullptr;
    CashOutRequests *m_requests = nullptr;
    InputField *m_giftCode = nullptr;
    QVariant m_exchanges; // of all players
    QVariant m_policy;
    QString m_policyNote;
};
