/*
 * Takes in the serial and code of a scratch card and sends them to the server. fetch() asks for
 * the offer and show() fills the choices from it; submit() checks the input against the chosen
 * network and hands the card to send(). There it is entered among the open payments, and a second
 * question follows it, whose answer ends the entry. The indexes of m_networks and m_faceValue
 * refer to m_offer, so show() updates all three together.
 */
#include "lobby/payments/card_page.h"

#include "core/ascii_field.h"
#include "core/content.h"
#include "core/formats.h"
#include "core/notices.h"
#include "lobby/payments/open_payments.h"
#include "lobby/payments/payment.h"

using namespace Qt::StringLiterals;

CardPage::CardPage(QQuickItem *parent) : OfferPage(parent)
{
    connect(&m_networks, &NetworkChoice::chosen, this, &CardPage::clear);
}

static CardPage::Offer readOffer(InMessage &reply)
{
    CardPage::Offer offer;
    offer.faceValues = reply.readRows(quint8(reply.readByte()), [&] {
        return CardPage::FaceValue{reply.readInt(), reply.readInt()};
    });
    offer.networks = reply.readRows(quint8(reply.readByte()), [&] {
        CardPage::Network network{reply.readAscii(),
                                  reply.readString(),
                                  {reply.readByte(), reply.readByte()},
                                  {reply.readByte(), reply.readByte()}};
        // Each row ends with a byte that isn't used. Left unread, it would be taken for the start
        // of what follows.
        reply.readByte();
        return network;
    });
    offer.note = reply.readString();
    return offer;
}

void CardPage::fetch()
{
    request()->ask(OutMessage("GET_SC_RECHARGE_DATA").writeAscii(GameUtil::brandTag), readOffer,
                   [this](const Offer &offer) { show(offer); });
}

void CardPage::show(const Offer &offer)
{
    m_offer = offer;
    QStringList options{u"Chọn mệnh giá thẻ nạp"_s};
    QVariantList rows;
    for (const FaceValue &value : offer.faceValues) {
        // A price of 50000 becomes 50K. The hint holds index 0 of the options, so the first face
        // value has index 1 there but row 0 in rows.
        options << QString::number(value.price / 1000) + u'K';
        const QString gold = u"=\t"_s + GameUtil::formatMoneyExact(value.gold) + u" Gold"_s;
        rows << QVariantMap{{u"price"_s, options.last()}, {u"gold"_s, gold}};
    }
    // What he has chosen and typed meanwhile stays, if it still fits.
    if (m_faceValue->options() != options) {
        m_faceValue->setOptions(options);
        m_faceValue->choose(0);
    }
    const QString network = m_networks.code();
    m_networks.offer(offer.networks);
    // If the choice had to move to another network, what was typed for the former goes.
    if (m_networks.code() != network)
        clear();
    showOffers(rows);
}

void CardPage::becameVisible()
{
    m_faceValue->choose(0);
    m_networks.choose(0);
    clear();
}

void CardPage::clear()
{
    m_serial->setText({});
    m_code->setText({});
}

static QString lengthFault(const QString &what, const QString &text, CardPage::Lengths lengths)
{
    // Both limits are allowed: with 10 to 15, a text of 10 or 15 letters passes and one of 9
    // doesn't.
    if (text.size() >= lengths.least && text.size() <= lengths.most)
        return {};
    return u"%1 có độ dài trong khoảng %2 - %3"_s.arg(what).arg(lengths.least).arg(lengths.most);
}

// Cards are printed with blanks, which don't count.
static QString readNumber(const InputField *field)
{
    return field->text().removeIf([](QChar letter) { return letter.isSpace(); });
}

QString CardPage::faultOf(const Network &network) const
{
    const QString serial = readNumber(m_serial);
    const QString code = readNumber(m_code);
    QString fault = lengthFault(u"Seri"_s, serial, network.serialLengths);
    if (fault.isEmpty())
        fault = lengthFault(u"Mã thẻ"_s, code, network.codeLengths);
    if (fault.isEmpty() && m_faceValue->index() == 0)
        fault = u"Vui lòng chọn mệnh giá thẻ nạp"_s;
    if (fault.isEmpty() && !fitsAsciiField(serial + code))
        fault = u"Seri và mã thẻ chỉ gồm chữ không dấu và số"_s;
    return fault;
}

// Some servers never say anything to a card. But one that answers what goes out behind it has got it.
void CardPage::send(const OutMessage &card, const QString &purpose)
{
    const qint64 number = shell<OpenPayments>()->begin(purpose, Payment::Balance);
    // Whichever way the card's own request ends, its entry ends as answered.
    const auto end = [=](const auto &) { shell<OpenPayments>()->end({number}, true); };
    server().tell(card, this, end, end);
    m_underWay << number;
    askWhetherItHasThem();
}

void CardPage::askWhetherItHasThem()
{
    const auto end = [this](bool isAnswered) {
        // One answer ends all cards waiting by then. With 7 and 8 in the set, both are ended and
        // the set is left empty for the next card.
        shell<OpenPayments>()->end(std::exchange(m_underWay, {}), isAnswered);
    };
    server().askQuietly(OutMessage("GET_CURRENT_PATH"), this, [=](InMessage &) { end(true); },
                        [=, this](RequestEnd how) {
        // A replaced question tells nothing about the cards, so they stay in the set and it is
        // asked again. Of the other ends, only Refused counts as an answer.
        if (how == RequestEnd::Replaced)
            askWhetherItHasThem();
        else
            end(how == RequestEnd::Refused);
    });
}

void CardPage::submit()
{
    if (!request()->isAnswered() || m_offer.networks.isEmpty() || !server().isOpen())
        return;
    const Network &network = m_offer.networks[m_networks.index()];
    const QString fault = faultOf(network);
    if (!fault.isEmpty()) {
        GameUtil::showMessage(fault);
        return;
    }
    OutMessage card("RECHARGE_BY_SC_EX");
    const QString serial = readNumber(m_serial);
    card.writeAscii(network.code).writeAscii(readNumber(m_code)).writeAscii(serial);
    // Index 0 is the hint, which faultOf() has turned down above, so index 1 stands for the first
    // face value.
    const qint32 price = m_offer.faceValues[m_faceValue->index() - 1].price;
    card.writeAscii(QString::number(price));
    send(card, u"nạp thẻ %1 %2 VND, seri %3"_s.arg(network.name, GameUtil::formatMoney(price), serial));
    GameUtil::showMessage(
        u"Hệ thống đang xử lý. Thông tin sẽ được gửi vào hòm thư của bạn."_s);
    // With the fields emptied, a second tap can't send the same card again.
    clear();
}
