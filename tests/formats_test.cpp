/*
 * Pins the exact text in which amounts and names are shown, mostly as tables of an input and what
 * comes out for it. Amounts are written in full, shortened to K, M and B, and read back; long or
 * tagged texts are cut down.
 */
#include "core/formats.h"

#include "tests/stage.h"

using namespace GameUtil;

TEST(FormatsTest, AmountsInFull)
{
    // With true, formatMoneyFull leaves out the zero before a single digit, and a negative amount
    // loses its commas too: -1234 stays -1234, while 1234567 is still grouped.
    const std::tuple<qint64, const char *, const char *, const char *> cases[] = {
        // amount, grouped, as counters show it, plain below ten
        {0, "0", "00", "0"},
        {5, "5", "05", "5"},
        {-3, "-3", "-03", "-3"},
        {12, "12", "12", "12"},
        {999, "999", "999", "999"},
        {-500, "-500", "-500", "-500"},
        {-1234, "-1,234", "-1,234", "-1234"},
        {1234567, "1,234,567", "1,234,567", "1,234,567"},
        {123456789012345678, "123,456,789,012,345,678", "123,456,789,012,345,678",
         "123,456,789,012,345,678"},
    };
    for (const auto &[amount, grouped, counter, plain] : cases) {
        EXPECT_EQ(formatMoney(amount), QLatin1String(grouped));
        EXPECT_EQ(formatMoneyFull(amount), QLatin1String(counter));
        EXPECT_EQ(formatMoneyFull(amount, true), QLatin1String(plain));
    }
}

TEST(FormatsTest, AmountsInShort)
{
    // Halves are rounded up, so 2500 gives 3K, and 999999 stays at 1000K instead of moving on to
    // 1M. Only formatMoneyKM keeps a fraction, to seven digits in all: 123456789 gives 123.4568M.
    // Negative amounts aren't shortened.
    const std::tuple<qint64, const char *, const char *, const char *> cases[] = {
        // amount, formatMoneyK, formatMoneyKMB, formatMoneyKM
        {-1234567, "-1,234,567", "-1,234,567", "-1,234,567"},
        {999, "999", "999", "999"},
        {1000, "01K", "1K", "1K"},
        {1500, "02K", "2K", "2K"},
        {2500, "03K", "3K", "3K"},
        {9999, "10K", "10K", "10K"},
        {999500, "1,000K", "1000K", "1000K"},
        {999999, "1,000K", "1000K", "1000K"},
        {1000000, "1,000K", "1M", "1M"},
        {1234567, "1,235K", "1M", "1.234567M"},
        {1500000, "1,500K", "2M", "1.5M"},
        {2500000, "2,500K", "3M", "2.5M"},
        {123456789, "123,457K", "123M", "123.4568M"},
        {999999999, "1B", "1B", "1B"},
        {250000000000, "250B", "250B", "250B"},
        {5000000000000, "5000B", "5000B", "5000B"},
    };
    for (const auto &[amount, k, kmb, km] : cases) {
        EXPECT_EQ(formatMoneyK(amount), QLatin1String(k));
        EXPECT_EQ(formatMoneyKMB(amount, false), QLatin1String(kmb));
        EXPECT_EQ(formatMoneyKM(amount), QLatin1String(km));
    }
    EXPECT_EQ(formatMoneyK(5000, true), QStringLiteral("05 K"));
    EXPECT_EQ(formatMoneyKMB(12345), QStringLiteral("12 K"));
    // Shortened only where no digit is lost: 12,000 becomes 12 K, but 1,250,000 stays in full.
    const std::pair<qint64, const char *> exact[] = {
        {500, "500"}, {1500, "1,500"}, {12'000, "12 K"}, {1'250'000, "1,250,000"}, {2'000'000, "2 M"}};
    for (const auto &[amount, text] : exact)
        EXPECT_EQ(formatMoneyExact(amount), QLatin1String(text));
}

TEST(FormatsTest, ShownAmountsAreReadBack)
{
    // The last number is one above the largest qint64. It gives no value, as do empty and
    // shortened texts, so none of them can pass for an amount such as 0.
    const std::pair<const char *, std::optional<qint64>> cases[] = {
        {"1,234,567", 1234567}, {"05", 5},         {"-1,234", -1234}, {" 7 ", 7},
        {"", std::nullopt},     {"12 K", std::nullopt}, {"1.5M", std::nullopt},
        {"9223372036854775808", std::nullopt},
    };
    for (const auto &[text, amount] : cases)
        EXPECT_EQ(parseMoney(QLatin1String(text)), amount) << text;
}

TEST(FormatsTest, LongTextsAreCutAndTagsAreTakenOut)
{
    EXPECT_EQ(truncateText(QStringLiteral("abc"), 3), QStringLiteral("abc"));
    // Nine characters are kept and the dots come on top of them, which makes twelve.
    EXPECT_EQ(truncateText(QStringLiteral("Nguyễn Văn An"), 9), QStringLiteral("Nguyễn Vă..."));
    EXPECT_EQ(stripTags(QStringLiteral("<color=#FF0000>Bạn</color> thắng")),
              QStringLiteral("Bạn thắng"));
    // A tag has to close on its own line. "< 2 >" is taken out and leaves two spaces behind, while
    // "<1" and the last "<" stay.
    EXPECT_EQ(stripTags(QStringLiteral("1 < 2 > 0, x<1\n>y, 1 < 2")),
              QStringLiteral("1  0, x<1\n>y, 1 < 2"));
}
