/*
 * Offers the ways to buy gold and takes scratch cards and gift codes. The tell methods describe
 * tabs, packs and networks from the public lists, so a change there shows in the next answer. A
 * gift code is settled at once. A card is merely accepted at first: its outcome follows two
 * seconds later as a notice in the private mail, with the gold if it was good.
 */
#include "practice/recharges.h"

#include "practice/practice_server.h"

using namespace Qt::StringLiterals;

// Codes of good cards begin like this.
static constexpr QLatin1StringView GoodCard{"88"};

Recharges::Recharges(PracticeServer *server)
    : tabs{{u"CARD"_s, u"Thẻ cào"_s},
           {u"SMS"_s, u"SMS"_s},
           {u"SMS+"_s, u"SMS Plus"_s},
           {u"IAP"_s, u"Cửa hàng"_s},
           {u"GIFT"_s, u"Giftcode"_s}}
    , packs{{10'000, 10'000},   {20'000, 20'000},   {50'000, 52'000},
            {100'000, 110'000}, {200'000, 225'000}, {500'000, 575'000}}
    , networks{{u"VTT"_s, u"VTT"_s},
               {u"VNP"_s, u"VNP"_s},
               {u"VMS"_s, u"VMS"_s},
               {u"SAO"_s, u"Mạng Sao"_s}}
    , m_server(server)
    , m_giftCodes{{u"TANTHU"_s, 50'000}, {u"VANTARO"_s, 200'000}}
{
    // Registered without a third argument, these are for players: handle() has made sure of an
    // account before the handlers use session.account.
    server->on("PAYMENT.LIST_EX", [this](Session &s, InMessage &) { tellTabs(s); });
    server->on("GET_SC_RECHARGE_DATA", [this](Session &s, InMessage &) { tellCards(s); });
    server->on("GET_SMS_RECHARGE_DATA", [this](Session &s, InMessage &) { tellSms(s); });
    server->on("PAYMENT.SMS_PLUS_EX", [this](Session &s, InMessage &) { tellSmsPlus(s); });
    server->on("RECHARGE_BY_SC_EX", [this](Session &s, InMessage &m) { takeCard(s, m); });
    server->on("RECHARGE_BY_GIFT_CODE", [this](Session &s, InMessage &m) { takeGiftCode(s, m); });
}

void Recharges::tellTabs(Session &session)
{
    // The number of entries goes ahead of them in one byte, here as in the other lists, and must
    // fit in it.
    OutMessage answer = Session::answerTo("PAYMENT.LIST_EX").writeByte(int(tabs.size()));
    for (const Tab &tab : std::as_const(tabs))
        answer.writeAscii(tab.key).writeString(tab.label);
    session.answer(answer);
}

void Recharges::tellCards(Session &session)
{
    OutMessage answer = Session::answerTo("GET_SC_RECHARGE_DATA").writeByte(int(packs.size()));
    for (const Pack &pack : std::as_const(packs))
        answer.writeInt(pack.price).writeInt(pack.gold);
    answer.writeByte(int(networks.size()));
    for (const Network &network : std::as_const(networks)) {
        answer.writeAscii(network.code).writeString(network.name);
        answer.writeByte(10).writeByte(15).writeByte(9).writeByte(15).writeByte(0);
    }
    session.answer(answer.writeString(
        u"Máy chủ luyện tập chỉ nhận thẻ có mã bắt đầu bằng %1, mỗi thẻ một lần. "
        "Giftcode để thử: %2."_s.arg(GoodCard, giftCodes().join(u", "_s))));
}

// It never hears of an SMS: who sends one all the same must not reach anybody, or pay for it.
static const QString SmsText = u"KHONG GUI TIN NAY"_s;
static const QString SmsNumber = u"0"_s;

void Recharges::tellSms(Session &session)
{
    OutMessage answer = Session::answerTo("GET_SMS_RECHARGE_DATA").writeByte(int(packs.size()));
    for (const Pack &pack : std::as_const(packs)) {
        answer.writeAscii(SmsText).writeAscii(SmsNumber);
        // Gold comes before price here, and both as text; the other two lists of packs send
        // numbers with the price first.
        answer.writeString(QString::number(pack.gold)).writeString(QString::number(pack.price));
    }
    session.answer(answer);
}

void Recharges::tellSmsPlus(Session &session)
{
    OutMessage answer = Session::answerTo("PAYMENT.SMS_PLUS_EX");
    answer.writeString({}).writeByte(int(networks.size()));
    for (const Network &network : std::as_const(networks)) {
        // The packs are repeated in full under every network, with their count: four networks with
        // six packs make 24 entries.
        answer.writeAscii(network.code).writeString(network.name).writeByte(int(packs.size()));
        for (const Pack &pack : std::as_const(packs)) {
            answer.writeAscii(SmsText).writeAscii(SmsNumber);
            answer.writeInt(pack.price).writeInt(pack.gold);
        }
    }
    session.answer(answer);
}

void Recharges::takeCard(Session &session, InMessage &request)
{
    const QString network = request.readAscii();
    const QString code = request.readAscii();
    const QString serial = request.readAscii();
    const QString price = request.readAscii();
    // The price arrives as text and must match digit for digit: "50000" finds the pack of 52,000
    // gold, "50,000" finds none.
    const auto pack = std::find_if(packs.cbegin(), packs.cend(), [&](const Pack &pack) {
        return QString::number(pack.price) == price;
    });
    // Refused before the card is noted as used, so it can be sent again with a proper price.
    if (!request.isOk() || pack == packs.cend()) {
        session.refuse("RECHARGE_BY_SC_EX", u"Thẻ không nạp được: không có mệnh giá này"_s);
        return;
    }
    const bool isGood = code.startsWith(GoodCard);
    // Looked up before the insert below, or each card would count as used at its first try. The
    // network is part of the key: the same code at two networks is two cards.
    const bool isUsed = m_usedCards.contains(network + code);
    m_usedCards.insert(network + code);
    // Says no more than that the card has arrived; wrong and used ones get this answer too.
    session.answer(Session::answerTo("RECHARGE_BY_SC_EX"));

    const QLocale digits(QLocale::English);
    // Zero stands for both failures, and isGood tells them apart in the text. A good card of
    // 50,000 brings 52,000 the first time and 0 the second.
    const qint32 gold = isGood && !isUsed ? pack->gold : 0;
    const QString outcome =
        gold     ? u"được nạp thành công. Bạn nhận được %1 Gold."_s.arg(digits.toString(gold))
        : isGood ? u"không nạp được: thẻ này đã dùng rồi"_s
                 : u"không nạp được: mã thẻ không đúng"_s;
    const QString mail = u"Thẻ %1 số seri %2 mệnh giá %3 VND %4"_s.arg(
        network, serial, digits.toString(pack->price), outcome);
    constexpr double CheckSeconds = 2;
    // Holds the account and not the session, which may have ended by then. The card was noted as
    // used before the wait, so a second copy sent within these two seconds brings nothing.
    m_server->timetable.after(CheckSeconds, this, [=, this, account = session.account] {
        if (gold)
            m_server->accounts.credit(*account, gold);
        // Comes after the credit, so the gold is already there when the notice announces it.
        m_server->privateMail.notify(*account, mail);
    });
}

void Recharges::takeGiftCode(Session &session, InMessage &request)
{
    // The keys of m_giftCodes are in capitals, so small letters are accepted as well and do not
    // make a used code new.
    const QString code = request.readAscii().toUpper();
    // Account and code together: another account can still use the same code.
    const std::pair use(session.account->id, code);
    if (!m_giftCodes.contains(code)) {
        session.refuse("RECHARGE_BY_GIFT_CODE", u"Giftcode không đúng"_s);
        return;
    }
    if (m_usedGiftCodes.contains(use)) {
        session.refuse("RECHARGE_BY_GIFT_CODE", u"Giftcode này đã dùng rồi"_s);
        return;
    }
    m_usedGiftCodes.insert(use);
    // The code is known to exist here, so the lookup by [] cannot add an empty entry to the map.
    m_server->accounts.credit(*session.account, m_giftCodes[code]);
    session.answer(Session::answerTo("RECHARGE_BY_GIFT_CODE").writeLong(m_giftCodes[code]));
}
