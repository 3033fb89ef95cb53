#include "net/download.h"

#include "engine/routine.h"
#include "net/trust.h"

#include <QNetworkReply>

using namespace Qt::StringLiterals;

static constexpr const char *Why = "why";

void breakOff(QNetworkReply *reply, const QString &why)
{
    reply->setProperty(Why, why);
    reply->abort();
}

static Routine breakOffAfter(QNetworkReply *reply, double wait)
{
    co_await unscaledSeconds(wait);
    breakOff(reply, u"it takes too long"_s);
}

static QString failureOf(const QNetworkReply *reply)
{
    constexpr int FirstError = 400;
    const int status = reply->attribute(QNetworkRequest::HttpStatusCodeAttribute).toInt();
    if (const QString why = reply->property(Why).toString(); !why.isEmpty())
        return why;
    if (reply->error() == QNetworkReply::OperationCanceledError)
        return u"the server is silent"_s;
    return status >= FirstError ? u"the server answers %1"_s.arg(status) : reply->errorString();
}

QNetworkReply *startDownload(QNetworkAccessManager &web, const QUrl &address, const DownloadLimits &limits)
{
    QNetworkRequest request(address);
    request.setSslConfiguration(trustedServers());
    request.setTransferTimeout(limits.silenceMs);
    QNetworkReply *reply = web.get(request);
    QObject::connect(reply, &QNetworkReply::readyRead, reply, [=, most = limits.bytes] {
        const qint64 announced = reply->header(QNetworkRequest::ContentLengthHeader).toLongLong();
        if (std::max(announced, reply->bytesAvailable()) > most)
            breakOff(reply, u"it is too large"_s);
    });
    QObject::connect(reply, &QNetworkReply::finished, reply, [=] {
        constexpr auto NoSecrets = QUrl::RemoveUserInfo | QUrl::RemoveQuery;
        if (reply->error() != QNetworkReply::NoError) {
            qWarning().noquote() << "The download of" << reply->url().toString(NoSecrets)
                                 << "has failed:" << failureOf(reply);
        }
    });
    startRoutine(reply, breakOffAfter(reply, limits.seconds));
    return reply;
}
