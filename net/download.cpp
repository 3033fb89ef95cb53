#include "net/download.h"

#include "engine/routine.h"
#include "net/trust.h"

#include <QNetworkReply>

static Routine breakOff(QNetworkReply *reply, double wait)
{
    co_await unscaledSeconds(wait);
    reply->abort();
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
            reply->abort();
    });
    startRoutine(reply, breakOff(reply, limits.seconds));
    return reply;
}
