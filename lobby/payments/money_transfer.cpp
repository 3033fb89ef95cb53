/*
 * Sends Gold to a player whose name is typed or picked in the search. grouped() and transfer()
 * both read the amount through readAmount(), so what the panel shows in groups is what would be
 * sent.
 */
#include "lobby/payments/money_transfer.h"

#include "core/ascii_field.h"
#include "core/formats.h"
#include "core/notices.h"

using namespace Qt::StringLiterals;

// Less than one would take chips from the other player.
static std::optional<qint64> readAmount(const QString &text)
{
    bool isNumber = false;
    // Letters, an empty text and numbers beyond 64 bits fail here; "0" is a number but fails the
    // next check. "50000" gives 50000.
    const qint64 amount = text.toLongLong(&isNumber);
    return isNumber && amount >= 1 ? std::optional(amount) : std::nullopt;
}

void MoneyTransfer::created()
{
    connect(m_search, &PlayerSearch::chosen, this,
            [this](const PlayerSearch::Player &player) { m_recipient->setText(player.name); });
}

void MoneyTransfer::opened()
{
    m_recipient->setText({});
    m_amount->setText({});
}

QString MoneyTransfer::grouped(const QString &amount) const
{
    const auto gold = readAmount(amount);
    return gold ? GameUtil::formatMoney(*gold) : QString();
}

void MoneyTransfer::transfer()
{
    const QString recipient = m_recipient->text();
    const QString typed = m_amount->text();
    const auto gold = readAmount(typed);
    // Nothing is said here: for such an amount grouped() is empty as well.
    if (recipient.isEmpty() || !gold)
        return;
    if (!fitsAsciiField(recipient)) {
        GameUtil::showMessage(u"Chưa chuyển Gold: tên tài khoản chỉ gồm chữ không dấu, số và ký hiệu"_s);
        return;
    }
    const QString purpose = u"chuyển %1 Gold cho %2"_s.arg(GameUtil::formatMoney(*gold), recipient);
    m_payment.send(OutMessage("TRANSFER").writeAscii(recipient).writeLong(*gold), purpose,
                   [=, this](InMessage &) {
                       GameUtil::showMessage(u"Bạn đã chuyển thành công %1 Gold cho tài khoản %2"_s.arg(
                           GameUtil::formatMoney(*gold), recipient));
                       // Clears the amount only if it is still the one that was sent; a new one
                       // typed while waiting stays.
                       if (m_amount->text() == typed)
                           m_amount->setText({});
                   });
}
