/*
 * Lists the packs that the app store sells and passes purchases on to the shell's Purchases, which
 * outlasts this page. Each answer goes first to the Store and then to the rows, so a pack on show
 * is one that the Store has been told of.
 */
#include "lobby/payments/store_page.h"

#include "core/formats.h"
#include "core/notices.h"
#include "engine/device/device.h"
#include "engine/device/store.h"
#include "shell/purchases.h"

using namespace Qt::StringLiterals;

static QVariantList readPacks(InMessage &reply)
{
    // The stated return type makes the rows a QVariantList; without it they would be a list of
    // maps.
    return reply.readRows(quint8(reply.readByte()), [&]() -> QVariant {
        const QString productId = reply.readString();
        const QString price = GameUtil::formatMoney(reply.readLong()) + u" VND"_s;
        const QString gold = GameUtil::formatMoney(reply.readLong()) + u" Gold"_s;
        return QVariantMap{{u"productId"_s, productId}, {u"price"_s, price}, {u"gold"_s, gold}};
    });
}

void StorePage::created()
{
    OfferPage::created();
    connect(shell<Purchases>(), &Purchases::underWayChanged, this, &StorePage::buyingChanged);
}

bool StorePage::isBuying()
{
    return shell<Purchases>()->isUnderWay();
}

void StorePage::fetch()
{
    // Unlike the SMS pages, this one drops the old packs before it asks.
    showOffers({});
    OutMessage question("RECHARGE_BY_IAP_ANDROID_LIST");
    question.writeString(Device::instance().packageId());
    request()->ask(question, readPacks, [this](const QVariantList &packs) {
        QHash<QString, QString> products;
        for (const QVariant &each : packs) {
            const QVariantMap pack = each.toMap();
            // If an id is listed twice, the Store gets the Gold of the later row.
            products[pack[u"productId"_s].toString()] = pack[u"gold"_s].toString();
        }
        Store::instance().offer(products);
        showOffers(packs);
    });
}

void StorePage::buy(const QString &productId)
{
    shell<Purchases>()->buy(productId);
}

void StorePage::restorePurchases()
{
    // Only a count of zero is reported here.
    shell<Purchases>()->restore({this, [](int count) {
        if (count == 0)
            GameUtil::showMessage(u"Không có giao dịch nào đang chờ"_s);
    }});
}
