#pragma once

#include <QNetworkAccessManager>

// No server is trusted to come to an end: what brings more or takes longer is broken off, and so
// has failed.
struct DownloadLimits {
    qint64 bytes = 0;
    double seconds = 10;
    int silenceMs = 5000;
};

QNetworkReply *startDownload(QNetworkAccessManager &web, const QUrl &address, const DownloadLimits &limits);

// The log is told why, as of every download that fails.
void breakOff(QNetworkReply *reply, const QString &why);
