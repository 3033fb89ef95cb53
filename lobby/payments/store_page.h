#pragma once

#include "lobby/payments/offer_page.h"

// Packs of the device's store.
class StorePage : public OfferPage {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool isBuying READ isBuying NOTIFY buyingChanged)

public:
    using OfferPage::OfferPage;

    void fetch() override;
    Q_INVOKABLE void buy(const QString &productId);
    Q_INVOKABLE void restorePurchases();

Q_SIGNALS:
    void buyingChanged();

protected:
    void created() override;

private:
    static bool isBuying();
};
