#pragma once

#include "core/list_request.h"
#include "lobby/panels/tabbed_panel.h"

// A page of the recharge panel that lists what the server offers.
class OfferPage : public TabPage {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("Each way to pay has one of its own")
    Q_PROPERTY(QVariantList offers MEMBER m_offers NOTIFY offersChanged)
    Q_PROPERTY(ListRequest *request READ request CONSTANT)

public:
    using TabPage::TabPage;

    // Each time that the page has arrived. What it showed before stays until the answer comes.
    virtual void fetch() = 0;

Q_SIGNALS:
    void offersChanged();

protected:
    ListRequest *request() { return &m_request; }
    void showOffers(const QVariantList &offers)
    {
        m_offers.clear(); // the same rows come anew too
        Q_EMIT offersChanged();
        m_offers = offers;
        Q_EMIT offersChanged();
    }

private:
    ListRequest m_request{this};
    QVariantList m_offers;
};
