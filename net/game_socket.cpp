#include "net/game_socket.h"

#include <QSslConfiguration>

QUrl ServerAddress::url() const
{
    QUrl url;
    url.setScheme(QStringLiteral("wss"));
    url.setHost(host);
    url.setPort(port);
    url.setPath(QStringLiteral("/ws/gameServer"));
    return url;
}

GameSocket::GameSocket(const ServerAddress &address) : m_url(address.url())
{
    QSslConfiguration security = QSslConfiguration::defaultConfiguration();
    security.addCaCertificates(address.trusted);
    m_socket.setSslConfiguration(security);

    connect(&m_socket, &QWebSocket::connected, this, &GameSocket::opened);
    connect(&m_socket, &QWebSocket::binaryMessageReceived, this, &GameSocket::received);
    connect(&m_socket, qOverload<QAbstractSocket::SocketError>(&QWebSocket::error),
             this, [this] { lose(m_socket.errorString()); });
    connect(&m_socket, &QWebSocket::disconnected, this, [this] { lose(m_socket.closeReason()); });
}

GameSocket::~GameSocket()
{
    m_socket.disconnect(this); // its last events concern nobody any more
    m_socket.close();
}

void GameSocket::open()
{
    m_socket.open(m_url);
}

void GameSocket::lose(const QString &reason)
{
    if (!std::exchange(m_isLost, true))
        Q_EMIT lost(reason);
}
