/*
 * Writes amounts in full or in short, and reads the full form back. The short forms share one
 * path: an amount is divided by its unit in single precision, written with seven digits, rounded
 * to whole units where no fraction is wanted, and given its suffix. Amounts outside the range of a
 * special form fall through to formatMoneyKMB, which in turn leaves those below a thousand to
 * formatMoney.
 */
#include "core/formats.h"

#include <QLocale>
#include <QRegularExpression>

using namespace Qt::StringLiterals;

namespace {

constexpr float Thousand = 1e3f;
constexpr float Million = 1e6f;
constexpr float Billion = 1e9f;

// The short forms work in single precision, of which seven digits show.
QString inUnits(qint64 amount, float unit)
{
    return QString::number(float(amount) / unit, 'g', 7);
}

qint64 wholeUnits(qint64 amount, float unit)
{
    // Rounds the written digits and not the quotient itself: 1,234,567 in thousands is written as
    // 1234.567 and becomes 1235.
    return qRound64(inUnits(amount, unit).toDouble());
}

QString withSuffix(const QString &count, QChar suffix, bool spaced)
{
    return spaced ? count + u' ' + suffix : count + suffix;
}

} // namespace

QString GameUtil::formatMoney(qint64 amount)
{
    return QLocale(QLocale::English, QLocale::UnitedStates).toString(amount);
}

QString GameUtil::formatMoneyFull(qint64 amount, bool plainBelowTen)
{
    if (plainBelowTen && amount < 10)
        return QString::number(amount);
    if (amount <= -10 || amount >= 10)
        return formatMoney(amount);
    // The sign is written apart so that the zero comes behind it: -5 gives -05, and 0 gives 00.
    return (amount < 0 ? u"-0%1"_s : u"0%1"_s).arg(std::abs(amount));
}

QString GameUtil::formatMoneyKMB(qint64 amount, bool spaced)
{
    if (amount < 1000)
        return formatMoney(amount);
    // The limits are compared in single precision, too. 999,999,999 becomes exactly a billion
    // there, and is shown as 1 B.
    const auto [unit, suffix] = float(amount) < Million   ? std::pair(Thousand, u'K')
                                : float(amount) < Billion ? std::pair(Million, u'M')
                                                          : std::pair(Billion, u'B');
    return withSuffix(QString::number(wholeUnits(amount, unit)), suffix, spaced);
}

QString GameUtil::formatMoneyExact(qint64 amount)
{
    const qint64 unit = amount < 1'000'000 ? 1000 : amount < 1'000'000'000 ? 1'000'000 : 1'000'000'000;
    // 12,000 leaves no remainder and is shortened, 1,500 leaves 500 and stays in full. A debt of
    // whole thousands goes to the short form as well, which writes it in full.
    return amount % unit == 0 ? formatMoneyKMB(amount) : formatMoney(amount);
}

QString GameUtil::formatMoneyK(qint64 amount, bool spaced)
{
    if (amount < 1000 || float(amount) >= Billion)
        return formatMoneyKMB(amount, spaced);
    return withSuffix(formatMoneyFull(wholeUnits(amount, Thousand)), u'K', spaced);
}

QString GameUtil::formatMoneyKM(qint64 amount, bool spaced)
{
    if (float(amount) < Million || float(amount) >= Billion)
        return formatMoneyKMB(amount, spaced);
    return withSuffix(inUnits(amount, Million), u'M', spaced);
}

std::optional<qint64> GameUtil::parseMoney(QString text)
{
    bool isNumber = false;
    // The padded 05 reads as 5, while a short form such as 12 K fails over its letter and gives
    // nothing.
    const qint64 amount = text.remove(u',').toLongLong(&isNumber);
    return isNumber ? std::optional(amount) : std::nullopt;
}

QString GameUtil::truncateText(const QString &text, int maxLength)
{
    return text.size() > maxLength ? text.left(maxLength) + u"..."_s : text;
}

QString GameUtil::stripTags(QString text)
{
    // The lazy match ends at the nearest bracket, so the text between an opening and a closing tag
    // is kept. A bracket that is never closed stays, too.
    static const QRegularExpression tag(u"<.*?>"_s);
    return text.remove(tag);
}
