/*
 * Lists the packs that are paid by SMS and hands the chosen message to the device. SmsPage shows
 * one list of packs, while SmsPlusPage gets one for each mobile network and shows that of the
 * network chosen in m_networks. Both read the reply into the maps that pack() makes, so QML finds
 * the same keys on either page.
 */
#include "lobby/payments/sms_page.h"

#include "core/content.h"
#include "core/formats.h"
#include "core/notices.h"
#include "engine/device/links.h"

using namespace Qt::StringLiterals;

static QVariant pack(const QString &text, const QString &number, const QString &price,
                     const QString &gold)
{
    return QVariantMap{
        {u"text"_s, text}, {u"number"_s, number}, {u"price"_s, price}, {u"gold"_s, gold}};
}

// An amount that came as digits.
static QString grouped(const QString &digits)
{
    const std::optional<qint64> amount = GameUtil::parseMoney(digits);
    // "50000" becomes "50,000"; a text that can't be parsed is shown as it came.
    return amount ? GameUtil::formatMoney(*amount) : digits;
}

static QVariantList readPacks(InMessage &reply)
{
    return reply.readRows(quint8(reply.readByte()), [&] {
        const QString text = reply.readAscii();
        const QString number = reply.readAscii();
        // Gold comes before the price in this reply, though pack() takes it last. It is read in a
        // statement of its own, because C++ doesn't fix the order in which arguments are
        // evaluated.
        const QString gold = grouped(reply.readString()) + u" Gold"_s;
        return pack(text, number, grouped(reply.readString()) + u" VND"_s, gold);
    });
}

void SmsPage::fetch()
{
    request()->ask(OutMessage("GET_SMS_RECHARGE_DATA").writeAscii(GameUtil::brandTag), readPacks,
                   [this](const QVariantList &packs) { showOffers(packs); });
}

void SmsPage::writeSms(const QString &number, const QString &text)
{
    const QString failure = Links::instance().writeSms(number, text);
    if (!failure.isEmpty())
        GameUtil::showMessage(failure);
}

namespace {

// NetworkChoice::offer() is a template that reads code and name by these names.
struct Network {
    QString code;
    QString name;
    QVariantList packs;
};

} // namespace

static QList<Network> readNetworks(InMessage &reply)
{
    // Not used, but it must be read to reach the count behind it.
    reply.readString();
    return reply.readRows(quint8(reply.readByte()), [&] {
        Network network{reply.readAscii(), reply.readString(), {}};
        const bool isBare = network.code == u"VNP" || network.code == u"VMS"; // without units
        network.packs = reply.readRows(quint8(reply.readByte()), [&] {
            const QString text = reply.readAscii();
            const QString number = reply.readAscii();
            const QString price = GameUtil::formatMoney(reply.readInt());
            const QString gold = GameUtil::formatMoney(reply.readInt());
            // A price of 10000 reads "10,000" for the two bare networks and "10,000 VND" for the
            // others.
            return isBare ? pack(text, number, price, gold)
                          : pack(text, number, price + u" VND"_s, gold + u" Gold"_s);
        });
        return network;
    });
}

SmsPlusPage::SmsPlusPage(QQuickItem *parent) : SmsPage(parent)
{
    // Only choose() emits chosen; offer() doesn't, so fetch() calls showPacks() itself.
    connect(&m_networks, &NetworkChoice::chosen, this, &SmsPlusPage::showPacks);
}

void SmsPlusPage::fetch()
{
    request()->ask(OutMessage("PAYMENT.SMS_PLUS_EX"), readNetworks,
                   [this](const QList<Network> &networks) {
                       m_packs.clear();
                       // The same order as in m_networks, since one index serves both lists.
                       for (const Network &network : networks)
                           m_packs << network.packs;
                       m_networks.offer(networks);
                       showPacks();
                   });
}

void SmsPlusPage::shake(Element *pack)
{
    shakeScaling(pack, 1, 10, 0.25);
}
