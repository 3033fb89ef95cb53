/*
 * Learns the device's country from the web. The game server names a page to ask, and a public
 * service stands behind it; if the server's answer fails to come, that service is asked alone.
 * readFrom tries the addresses in turn, each finished download calling it again with the rest,
 * until one yields a code for the shell.
 */
#include "lobby/entrance/country_look_up.h"

#include "core/content.h"
#include "engine/device/links.h"
#include "engine/device/options.h"
#include "net/download.h"
#include "net/server_connection.h"
#include "shell/shell.h"

#include <QNetworkReply>
#include <QRegularExpression>

using namespace Qt::StringLiterals;

void CountryLookUp::start()
{
    if (std::exchange(m_isRunning, true))
        return;
    const QString publicService = u"https://%1/country"_s.arg(options().countryHost);
    OutMessage question("IP_LOOKUP.URL");
    question.writeString(GameUtil::brandTag);
    server().askQuietly(question, this, [=, this](InMessage &reply) {
        readFrom({reply.readString(), publicService});
    }, [=, this](RequestEnd) { readFrom({publicService}); });
}

void CountryLookUp::readFrom(QStringList addresses)
{
    // An empty list means the end, whether the addresses have run out or a found code has emptied
    // it, and frees start for another look-up.
    m_isRunning = !addresses.isEmpty();
    if (!m_isRunning)
        return;
    const QUrl address(addresses.takeFirst());
    if (!isWebAddress(address))
        return readFrom(addresses);
    QNetworkReply *page = startDownload(m_web, address, {.bytes = 1024});
    connect(page, &QNetworkReply::finished, this, [=, this] {
        static const QRegularExpression code(u"^[A-Za-z]{2,3}$"_s);
        const bool hasCome = page->error() == QNetworkReply::NoError;
        const QString text = hasCome ? QString::fromLatin1(page->readAll()).trimmed() : QString();
        const bool isFound = code.match(text).hasMatch();
        if (Shell *shell = Shell::instance(); shell && isFound)
            shell->countryCode = text;
        readFrom(isFound ? QStringList() : addresses);
        page->deleteLater();
    });
}
