#include "practice/session.h"

#include "practice/practice_server.h"

Session::Session(PracticeServer *server, QWebSocket *socket)
    : QObject(server), m_server(server), m_socket(socket)
{
    socket->setParent(this);
    connect(socket, &QWebSocket::binaryMessageReceived, this, &Session::receive);
    connect(socket, &QWebSocket::disconnected, this, &Session::left);
}

void Session::receive(const QByteArray &bytes)
{
    InMessage message(bytes);
    if (!message.isOk()) {
        abort();
        return;
    }
    m_server->handle(*this, Command(quint16(quint8(bytes[0]) << 8 | quint8(bytes[1]))), message);
}

void Session::answer(const OutMessage &message)
{
    m_server->deliver(*this, message);
}

void Session::refuse(Command command, const QString &text)
{
    answer(OutMessage(command).writeByte(1).writeString(text));
}
