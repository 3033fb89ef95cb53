#pragma once

#include "lobby/payments/network_choice.h"
#include "lobby/payments/offer_page.h"

// Packs that are paid by sending an SMS. The player sends it himself.
class SmsPage : public OfferPage {
    Q_OBJECT
    QML_ELEMENT

public:
    using OfferPage::OfferPage;

    void fetch() override;
    Q_INVOKABLE void writeSms(const QString &number, const QString &text);
};

// The same for each mobile network.
class SmsPlusPage : public SmsPage {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(NetworkChoice *networks READ networks CONSTANT)

public:
    explicit SmsPlusPage(QQuickItem *parent = nullptr);

    void fetch() override;
    Q_INVOKABLE void shake(Element *pack);

protected:
    void becameVisible() override { m_networks.choose(0); }

private:
    NetworkChoice *networks() { return &m_networks; }
    void showPacks() { showOffers(m_packs.value(m_networks.index())); }

    NetworkChoice m_networks;
    QList<QVariantList> m_packs; // of each network
};
