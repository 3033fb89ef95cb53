#include "net/game_socket.h"

#include "engine/device/options.h"
#include "net/trust.h"

#include <QUrl>

using namespace Qt::StringLiterals;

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
             this, &GameSocket::lose);
    // If an error has ended it, that is told only afterwards.
    connect(&m_socket, &QWebSocket::disconnected, this, &GameSocket::lose, Qt::QueuedConnection);
}

GameSocket::~GameSocket()
{
    m_socket.disconnect(this); // its last events concern nobody any more
    m_socket.close();
}

void GameSocket::open()
{
    QUrl url;
    url.setScheme(u"wss"_s);
    url.setHost(options().serverHost);
    url.setPort(options().serverPort);
    url.setPath(u"/ws/gameServer"_s);
    m_socket.open(url);
}

// What is wrong with a message that can't be taken, or whose rest doesn't come, was written here, and for
// nobody to read on the screen.
static bool isFaultOfMessage(QWebSocketProtocol::CloseCode code, const QString &reason)
{
    using namespace QWebSocketProtocol;
    return code == CloseCodeProtocolError || code == CloseCodeWrongDatatype || code == CloseCodeTooMuchData
           || reason == u"Timeout when reading data from socket.";
}

void GameSocket::lose()
{
    if (std::exchange(m_isLost, true))
        return;
    const QString reason = m_socket.closeReason();
    const QWebSocketProtocol::CloseCode code = m_socket.closeCode();
    const bool isClosed = !reason.isEmpty() || m_socket.error() == QAbstractSocket::UnknownSocketError;
    Q_EMIT lost(isClosed ? u"closed with code %1 %2"_s.arg(code).arg(reason).trimmed() : m_socket.errorString(),
                isFaultOfMessage(code, reason) ? QString() : reason);
}
