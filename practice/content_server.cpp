/*
 * Serves a version list and made-up bundles over https on this machine, slowly enough to watch.
 * file() builds what belongs to a path, and answer() sends it in portions from a timer. The list
 * and the downloads both use bundleOf(), so the announced sizes are those of the bundles.
 */
#include "practice/content_server.h"

#include <QSslSocket>
#include <QTimer>

using namespace Qt::StringLiterals;

static QByteArray bundleOf(const QString &game, int version)
{
    constexpr int Lines = 400'000;
    // A line for Chest in version 1 has 8 bytes, so its bundle has 3.2 million, about 3.2 seconds
    // at the usual speed.
    return u"%1 %2\n"_s.arg(game).arg(version).toUtf8().repeated(Lines);
}

ContentServer::ContentServer(const PracticeCertificate &certificate)
{
    m_https.setSslConfiguration(certificate.serverConfiguration());
    connect(&m_https, &QTcpServer::pendingConnectionAvailable, this, [this] {
        auto *client = qobject_cast<QSslSocket *>(m_https.nextPendingConnection());
        connect(client, &QSslSocket::disconnected, client, &QObject::deleteLater);
        connect(client, &QSslSocket::readyRead, this, [=, this] {
            // The request may come in pieces; answer() needs its whole first line.
            if (client->canReadLine())
                answer(client);
        });
    });
}

bool ContentServer::start(quint16 port)
{
    return m_https.listen(QHostAddress::LocalHost, port);
}

QByteArray ContentServer::file(const QString &path) const
{
    QStringList versions;
    for (const QString &game : {u"Chest"_s, u"Fish"_s, u"Bird"_s}) {
        const QByteArray bundle = bundleOf(game, version);
        if (path == u"/gamedata/data-release-android-%1.dlc"_s.arg(game.toLower()))
            return bundle;
        versions << u"%1|%2|%3"_s.arg(game).arg(version).arg(bundle.size());
    }
    return path == u"/gamedata/version.txt"_s ? versions.join(u',').toUtf8() : QByteArray();
}

void ContentServer::answer(QSslSocket *client)
{
    const QString path = QString::fromLatin1(client->readLine().split(' ').value(1));
    const QByteArray content = file(path);
    // Ends only the connections to this object; the one that deletes the client goes to the client
    // itself and stays.
    client->disconnect(this); // one file for each connection
    client->write(content.isNull() ? "HTTP/1.1 404 Not Found\r\n" : "HTTP/1.1 200 OK\r\n");
    client->write("Connection: close\r\nContent-Length: " + QByteArray::number(content.size() + missing)
                  + "\r\n\r\n");

    constexpr int StepMs = 20;
    // A child of the client, so it ends together with him.
    auto *pace = new QTimer(client);
    connect(pace, &QTimer::timeout, client, [=, this, sent = qsizetype(0)]() mutable {
        const double part = path.endsWith(u".dlc"_s) ? sentPart : 1;
        const auto end = qsizetype(double(content.size()) * part);
        const auto next = std::min(end, sent + qsizetype(bytesPerSecond * StepMs / 1000));
        client->write(content.constData() + sent, next - sent);
        sent = next;
        // Empty content ends at the first tick. A bundle cut short by sentPart leaves the
        // connection open and silent, unless breaksOff is set.
        if (sent == content.size() || (sent == end && breaksOff))
            client->disconnectFromHost();
    });
    pace->start(StepMs);
}
