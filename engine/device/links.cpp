/*
 * Hands addresses to other programs. openPage() and writeSms() check or build the address, open()
 * passes it on, and a failure becomes a text for the player.
 */
#include "engine/device/links.h"

#include <QDesktopServices>
#include <QProcess>
#include <QRegularExpression>

using namespace Qt::StringLiterals;

bool isWebAddress(const QUrl &address)
{
    return (address.scheme() == u"https" || address.scheme() == u"http")
        && !address.host().isEmpty();
}

QString Links::openPage(const QString &address)
{
    const QUrl url(address);
    const bool isStore = url.scheme() == u"market";
    if ((isStore || isWebAddress(url)) && open(url))
        return {};
    return u"Không mở được trang web này: "_s + address;
}

QString Links::writeSms(const QString &number, const QString &text)
{
    static const QRegularExpression phoneNumber(u"^[0-9+*]+$"_s);
    if (!phoneNumber.match(number).hasMatch())
        return u"Không soạn được tin nhắn, số nhận không đúng: "_s + number;
    // The text is encoded whole, so that an & or # in it doesn't end the body: "a&b" becomes
    // "a%26b".
    const QByteArray link = "sms:" + QUrl::toPercentEncoding(number, "+*")
        + "?body=" + QUrl::toPercentEncoding(text);
    if (open(QUrl::fromEncoded(link)))
        return {};
    return u"Thiết bị này không gửi được tin nhắn. Hãy dùng điện thoại, soạn “%1” gửi %2."_s
        .arg(text, number);
}

// Few desktops can write an SMS or have a store for phones, and the others don't say so when asked.
static bool knowsScheme(const QString &scheme)
{
    QProcess query;
    query.start(u"xdg-mime"_s, {u"query"_s, u"default"_s, u"x-scheme-handler/"_s + scheme});
    // Blocks for up to a second. A missing xdg-mime, a timeout and an empty answer all count as no
    // handler.
    return query.waitForFinished(1000) && !query.readAllStandardOutput().trimmed().isEmpty();
}

bool Links::open(const QUrl &url)
{
    return (isWebAddress(url) || knowsScheme(url.scheme())) && QDesktopServices::openUrl(url);
}
