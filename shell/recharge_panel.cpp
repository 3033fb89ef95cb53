#include "shell/recharge_panel.h"

#include "core/formats.h"
#include "core/lobby_gate.h"
#include "core/notices.h"
#include "engine/device/device.h"
#include "engine/device/store.h"
#include "engine/tween.h"
#include "net/server_connection.h"
#include "shell/purchases.h"

using namespace Qt::StringLiterals;

void RechargePanel::openRecharge(bool open)
{
    if (open && !LobbyGate::hasPlayer())
        return;
    LoadingControl::instance()->showLauncher(!open);
    slide(open);
    if (open)
        askPacks();
    else
        Q_EMIT closed();
}

void RechargePanel::slide(bool in)
{
    const double duration = in ? 0.35 : 0.3;
    m_panel->show();
    moveTo(m_store, {in ? 0.0 : 1500.0, 0}, duration).id(u"rechargeStore"_s);
    moveTo(m_bar, {0, in ? 0.0 : 160.0}, duration).id(u"rechargeBar"_s);
    fadeTo(m_panel, in ? 1 : 0, duration).id(u"recharge"_s).then([=, this] {
        m_panel->setVisible(in);
    });
}

void RechargePanel::showRecharge()
{
    m_cover->setOpacity(0);
    m_cover->show();
    fadeTo(m_cover, 1, 0.25).id(u"rechargeCover"_s).then([this] {
        openRecharge(true);
        fadeTo(m_cover, 0, 0.25).id(u"rechargeCover"_s).then([this] { m_cover->hide(); });
    });
}

void RechargePanel::askPacks()
{
    showPacks({});
    m_waiting->show();
    const auto onReply = [this](InMessage &reply) {
        m_waiting->hide();
        QStringList products;
        QVariantList packs;
        for (int left = reply.readByte(); left > 0 && reply.isOk(); --left) {
            products << reply.readString();
            const QString price = GameUtil::formatMoney(reply.readLong());
            const QString gold = GameUtil::formatMoney(reply.readLong());
            packs << QVariantMap{
                {u"productId"_s, products.last()}, {u"price"_s, price}, {u"gold"_s, gold}};
        }
        if (!reply.isOk())
            return;
        Store::instance().offer(products);
        showPacks(packs);
    };
    const auto onFailed = [this](RequestEnd how) {
        if (how != RequestEnd::Replaced)
            m_waiting->hide();
    };
    OutMessage question("RECHARGE_BY_IAP_ANDROID_LIST");
    question.writeString(Device::instance().packageId());
    server().ask(question, this, onReply, onFailed);
}

void RechargePanel::showPacks(const QVariantList &packs)
{
    m_packs = packs;
    Q_EMIT packsChanged();
}

void RechargePanel::buyChipIAP(const QString &productId)
{
    Store::instance().buy(productId);
}

void RechargePanel::restorePurchases()
{
    shell<Purchases>()->restore({this, [](int count) {
        if (count == 0)
            GameUtil::showMessage(u"Không có giao dịch nào đang chờ."_s);
    }});
}
