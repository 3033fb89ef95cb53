#pragma once

#include "practice/certificate.h"

#include <QSslServer>

class QSslSocket;

// Stands in for the content server: the version file and the bundles of the downloaded games.
class ContentServer : public QObject {
public:
    explicit ContentServer(const PracticeCertificate &certificate);

    bool start(quint16 port);
    quint16 port() const { return m_https.serverPort(); }

    // What lies under an address; null where nothing does.
    QByteArray file(const QString &path) const;

    int version = 1;
    // Slow enough that the player sees something of it.
    double bytesPerSecond = 1'000'000;

    // For tests: of a bundle only this part is sent. Then nothing more comes, or the connection
    // ends.
    double sentPart = 1;
    bool breaksOff = false;
    // So many bytes more are announced than there are.
    qint64 missing = 0;

private:
    void answer(QSslSocket *client);

    QSslServer m_https;
};
