#pragma once

#include <QObject>
#include <QSslCertificate>
#include <QUrl>
#include <QWebSocket>

// Where the game server is, and which certificate it may show beside the known authorities'.
struct ServerAddress {
    QString host;
    int port = 443;
    QList<QSslCertificate> trusted = {};

    QUrl url() const;
};

// One secure WebSocket. It is opened once; a lost or closed one is replaced, never repaired.
class GameSocket : public QObject {
    Q_OBJECT

public:
    explicit GameSocket(const ServerAddress &address);
    ~GameSocket() override;

    void open();
    bool isOpen() const { return m_socket.state() == QAbstractSocket::ConnectedState; }
    void send(const QByteArray &message) { m_socket.sendBinaryMessage(message); }

Q_SIGNALS:
    void opened();
    void received(const QByteArray &message);
    void lost(const QString &reason);

private:
    void lose(const QString &reason);

    QUrl m_url;
    QWebSocket m_socket;
    bool m_isLost = false;
};
