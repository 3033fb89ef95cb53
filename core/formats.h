#pragma once

#include <QString>

#include <optional>

// How amounts and names are written, whatever the device's language.
namespace GameUtil {

// 1,234,567
QString formatMoney(qint64 amount);
// The same with two digits at least, as counters show it: 05.
QString formatMoneyFull(qint64 amount, bool plainBelowTen = false);

// In short: 12 K, 3 M, 1 B. Below a thousand, and for debts, in full.
QString formatMoneyKMB(qint64 amount, bool spaced = true);
// The same only where nothing is lost by it, for what is staked or paid: 12 K, but 1,500.
QString formatMoneyExact(qint64 amount);
// In thousands up to a billion, with two digits at least: 01K, 1,235K.
QString formatMoneyK(qint64 amount, bool spaced = false);
// With the fraction of the millions: 2K, 1.5M.
QString formatMoneyKM(qint64 amount, bool spaced = false);

// Reads an amount back that is shown in full.
std::optional<qint64> parseMoney(QString text);

// A longer text ends in "..." behind so many letters.
QString truncateText(const QString &text, int maxLength);
// Server texts carry tags that are not for the player.
QString stripTags(QString text);

} // namespace GameUtil
