/*
 * Lets the player pick a network and trade Gold for a card. show() takes what readOffers() has
 * read and chooses the first network; askToExchange() then puts a question, and only its
 * confirmation leads to exchange(), which sends the request through m_payment. Without a chosen
 * network askToExchange() does nothing, and a change of network withdraws an open question.
 */
#include "lobby/payments/card_exchange.h"

#include "core/formats.h"
#include "core/notices.h"
#include "engine/tween.h"

using namespace Qt::StringLiterals;

CardExchange::Offers CardExchange::readOffers(InMessage &reply)
{
    Offers offers;
    // Braces evaluate their parts from left to right, so the code is read before the name, and
    // below, the face value before the price.
    offers.networks =
        reply.readRows(reply.readByte(), [&] { return Network{reply.readAscii(), reply.readString()}; });
    offers.cards = reply.readRows(reply.readByte(), [&] { return Offer{reply.readInt(), reply.readInt()}; });
    return offers;
}

void CardExchange::show(const Offers &offers)
{
    m_networks = offers.networks;
    m_offers = offers.cards;
    // chooseNetwork() ignores the code that is already chosen. Forgetting it first lets a fresh
    // list choose its first network even when the code is the same.
    forgetNetwork();
    Q_EMIT listed();
    if (!m_networks.isEmpty())
        chooseNetwork(m_networks.first().code);
}

void CardExchange::setNetwork(const QString &code)
{
    m_question.reset();
    m_network = code;
    Q_EMIT networkChanged();
}

void CardExchange::chooseNetwork(const QString &code)
{
    if (code == m_network)
        return;
    setNetwork(code);
    const QList<QQuickItem *> items = m_cards->childItems();
    for (QQuickItem *item : items) {
        if (auto *card = qobject_cast<Element *>(item)) {
            // A shake cut short could leave the card at an odd size, so each new one starts from
            // scale 1.
            Tweens::instance().stopAllOf(card);
            card->setScaling(1);
            shakeScaling(card, 1, 3, 0.25);
        }
    }
}

void CardExchange::askToExchange(int row)
{
    if (m_network.isEmpty() || m_payment.isUnderWay())
        return;
    const Offer offer = m_offers->at(row);
    const auto network = std::find_if(m_networks.cbegin(), m_networks.cend(),
                                      [this](const Network &each) { return each.code == m_network; });
    const QString purpose = u"đổi thẻ %1 %2 VND"_s.arg(network->name, GameUtil::formatMoney(offer.faceValue));
    // The new object replaces and destroys the former, which withdraws an earlier question.
    m_question = std::make_unique<QObject>();
    GameUtil::showConfirm(u"Bạn có chắc chắn muốn dùng %1 Gold đổi thẻ %2\nmệnh giá %3VND?"_s.arg(
                              GameUtil::formatMoneyFull(offer.price), network->name,
                              QString::number(offer.faceValue)),
                          {m_question.get(), [=, this, code = m_network] {
                              exchange(code, offer.faceValue, purpose);
                          }});
}

void CardExchange::exchange(const QString &network, qint32 faceValue, const QString &purpose)
{
    OutMessage request("CASH_OUT.EXCHANGE_ITEM");
    request.writeAscii(network).writeInt(faceValue);
    m_payment.send(request, purpose, &Payment::showAnswer, Payment::CashOutHistory);
}

QVariantList CardExchange::networks() const
{
    QVariantList rows;
    for (const Network &network : m_networks)
        rows << QVariantMap{{u"code"_s, network.code}, {u"name"_s, network.name}};
    return rows;
}

QVariant CardExchange::offers() const
{
    // No list yet gives undefined, whereas a list that came empty gives an empty list of rows.
    if (!m_offers)
        return {};
    QVariantList rows;
    for (const Offer &offer : *m_offers) {
        rows << QVariantMap{{u"faceValue"_s, GameUtil::formatMoney(offer.faceValue) + u" VND"_s},
                            {u"price"_s, GameUtil::formatMoney(offer.price) + u" Gold"_s}};
    }
    return rows;
}
