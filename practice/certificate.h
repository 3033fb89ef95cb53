#pragma once

#include <QSslCertificate>
#include <QSslConfiguration>
#include <QSslKey>

// The certificate of this machine's practice server, made at its first start.
struct PracticeCertificate {
    QString path;
    QSslCertificate certificate;
    QSslKey key;

    static PracticeCertificate in(const QString &folder);
    QSslConfiguration serverConfiguration() const;
};
