/*
 * Checks a typed gift code and sends it as a payment, then tells the player how much Gold it
 * brought.
 */
#include "lobby/payments/gift_code.h"

#include "core/ascii_field.h"
#include "core/notices.h"

using namespace Qt::StringLiterals;

void GiftCode::redeem(const QString &typed, const QString &success)
{
    const QString code = typed.trimmed();
    if (code.isEmpty()) {
        GameUtil::showMessage(u"Vui lòng nhập giftcode"_s);
        return;
    }
    if (!fitsAsciiField(code)) {
        GameUtil::showMessage(u"Giftcode chỉ gồm chữ không dấu và số"_s);
        return;
    }
    // The purpose leaves the code out, because OpenPayments stores it on the device and may show
    // it in a warning.
    m_payment.send(OutMessage("RECHARGE_BY_GIFT_CODE").writeAscii(code), u"nạp giftcode"_s,
                   [=](InMessage &reply) {
                       // The amount is read first, so that isOk() also covers this read.
                       const qint64 gold = reply.readLong();
                       if (reply.isOk())
                           GameUtil::showMessage(u"Mã quà tặng "_s + code + success
                                                 + QString::number(gold) + u" Gold"_s);
                   });
}
