#include "net/game_socket.h"

#include "engine/device/options.h"
#include "net/trust.h"

#include <QUrl>

GameSocket::GameSocket()
{
    constexpr quint64 LargestMessage = 16 * 1024 * 1024;
    m_socket.setMaxAllowedIncomingFrameSize(LargestMessage);
    m_socket.setMaxAllowedIncomingMessageSize(LargestMessage);
    m_socket.setSslConfiguration(trustedServers());
    connect(&m_socket, &QWebSocket::connected, this, &GameSocket::opened);
    connect(&m_socket, &QWebSocket::binaryMessageReceived, this, &GameSocket::received);
    connect(&m_socket, &QWebSocket::pong, this,
            [this](quint64, const QByteArray &number) { Q_EMIT answeredPing(number); });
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
    QUrl url;
    url.setScheme(QStringLiteral("wss"));
    url.setHost(options().serverHost);
    url.setPort(options().serverPort);
    url.setPath(QStringLiteral("/ws/gameServer"));
    m_socket.open(url);
}

void GameSocket::lose(const QString &reason)
{
    if (!std::exchange(m_isLost, true))
        Q_EMIT lost(reason);
}
