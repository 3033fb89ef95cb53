/*
 * Acts out a purchase: a sheet asks the player, a receipt is made, and purchased() reports it. The
 * receipts in the settings carry the state: pay() adds one, confirm() removes it, and restore()
 * reports those that are left.
 */
#include "engine/device/store.h"

#include "engine/button.h"
#include "engine/device/device.h"
#include "engine/device/settings.h"
#include "engine/label.h"
#include "engine/scenes.h"

#include <QJsonDocument>
#include <QJsonObject>
#include <QUuid>

using namespace Qt::StringLiterals;

// Products by their receipts.
static const QString Pending = u"purchases"_s;

static QString json(const QJsonObject &object)
{
    return QString::fromUtf8(QJsonDocument(object).toJson(QJsonDocument::Compact));
}

// JSON nested as text: the purchase data is a string in Payload, which is itself a string in the
// receipt. Fresh ids make each receipt differ, so it can serve as the key in Pending.
static QString newReceipt(const QString &productId)
{
    const auto newId = [] { return QUuid::createUuid().toString(QUuid::WithoutBraces); };
    const QString data = json({{u"packageName"_s, Device::instance().packageId()},
                               {u"productId"_s, productId},
                               {u"purchaseToken"_s, newId()}});
    return json({{u"Store"_s, u"Desktop"_s},
                 {u"TransactionID"_s, newId()},
                 {u"Payload"_s, json({{u"json"_s, data}})}});
}

void Store::buy(const QString &productId)
{
    const auto refuse = [=, this] { Q_EMIT purchased({productId, {}, Purchase::State::Refused}); };
    if (!m_offered.contains(productId))
        return refuse();

    Element *sheet = Scenes::instance().create(QUrl(u"qrc:/Engine/StoreSheet.qml"_s));
    Scenes::instance().keep(sheet);
    sheet->findChild<Label *>(u"product"_s)->setText(m_offered[productId]);
    const auto answer = [=](const QString &button, std::function<void()> action) {
        // The button whose action is running lies in the sheet, so the sheet may only be deleted
        // later.
        sheet->findChild<Button *>(button)->setAction([=] {
            sheet->deleteLater();
            action();
        });
    };
    answer(u"buy"_s, [=, this] { pay(productId); });
    answer(u"cancel"_s, refuse);
}

void Store::pay(const QString &productId)
{
    const QString receipt = newReceipt(productId);
    auto pending = stored<QVariantMap>(Pending);
    pending[receipt] = productId;
    // Stored before it is reported, so that a receiver that confirms at once finds the receipt to
    // remove.
    store(Pending, pending);
    Q_EMIT purchased({productId, receipt});
}

void Store::confirm(const Purchase &purchase)
{
    auto pending = stored<QVariantMap>(Pending);
    pending.remove(purchase.receipt);
    store(Pending, pending);
}

void Store::restore(const Callback<int> &answer)
{
    // A copy: receivers may confirm during the loop, and the answer still counts what was pending
    // at its start.
    const auto pending = stored<QVariantMap>(Pending);
    for (const auto &[receipt, productId] : pending.asKeyValueRange())
        Q_EMIT purchased({productId.toString(), receipt});
    answer(int(pending.size()));
}
