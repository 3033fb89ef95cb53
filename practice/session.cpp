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
    const Command command(quint16(quint8(bytes[0]) << 8 | quint8(bytes[1])));
    m_unanswered.insert(command.code());
    m_server->handle(*this, command, message);
}

void Session::answer(const OutMessage &message)
{
    m_server->deliver(*this, message);
}

void Session::refuse(Command command, const QString &text)
{
    answer(OutMessage(command).writeByte(1).writeString(text));
}

void Session::finish(const OutMessage &answer)
{
    sendAtOnce(answer);
    m_unanswered.remove(answer.command().code());
    for (const OutMessage &message : std::exchange(m_held, {}))
        push(message);
}

void Session::push(const OutMessage &message)
{
    if (m_unanswered.contains(message.command().code()))
        m_held << message;
    else
        sendAtOnce(message);
}
