#pragma once

#include <QObject>
#include <QWebSocket>

// One secure WebSocket to the game server. It is opened once; a lost or closed one is replaced,
// never repaired.
class GameSocket : public QObject {
    Q_OBJECT

public:
    GameSocket();
    ~GameSocket() override;

    void open();
    bool isOpen() const { return m_socket.state() == QAbstractSocket::ConnectedState; }
    void send(const QByteArray &message) { m_socket.sendBinaryMessage(message); }
    void ping(const QByteArray &number) { m_socket.ping(number); }

Q_SIGNALS:
    void opened();
    void received(const QByteArray &message);
    void answeredPing(const QByteArray &number);
    // Why, for the log, and what the server wrote when it closed the connection.
    void lost(const QString &why, const QString &farewell);

private:
    void lose();

    QWebSocket m_socket;
    bool m_isLost = false;
};
