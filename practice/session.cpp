/*
 * Turns the binary messages of one socket into commands for the server, and sends answers and
 * pushes back. Answers go through PracticeServer::deliver(), where its faults apply, while pushes
 * go straight to the socket. With other habits, answers are first held in m_late until the next
 * request or the timer lets them go.
 */
#include "practice/session.h"

#include "practice/practice_server.h"

Session::Session(PracticeServer *server, QWebSocket *socket)
    : QObject(server), m_server(server), m_socket(socket)
{
    if (server->hasOtherHabits)
        m_habits.emplace(*this);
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
    // The code is in the first two bytes, the high one first: 1 and 44 give 300. The casts keep
    // bytes above 127 from turning negative.
    const Command command(quint16(quint8(bytes[0]) << 8 | quint8(bytes[1])));
    if (m_habits)
        m_habits->hear(command, message);
    // Taken out before the request is handled, so its own answer is not among them; the older ones
    // go out after the handling.
    const QList<OutMessage> late = std::exchange(m_late, {});
    m_server->handle(*this, command, message);
    for (const OutMessage &answer : late)
        m_server->deliver(*this, answer);
}

void Session::putOut(const QString &reason)
{
    // Keeps a later disconnect of the socket from emitting left a second time.
    m_socket->disconnect(this);
    m_socket->setParent(m_server); // until the reason has gone out
    connect(m_socket, &QWebSocket::disconnected, m_socket, &QObject::deleteLater);
    m_socket->close(QWebSocketProtocol::CloseCodePolicyViolated, reason);
    Q_EMIT left();
}

void Session::answer(const OutMessage &message)
{
    if (!m_habits) {
        m_server->deliver(*this, message);
        return;
    }
    m_late << m_habits->inPlaceOfAnswer(message);
    m_server->delays.after(1, this, [this] {
        // Finds nothing if a request has already sent them.
        for (const OutMessage &answer : std::exchange(m_late, {}))
            m_server->deliver(*this, answer);
    });
}

void Session::push(const OutMessage &message)
{
    for (const OutMessage &push : m_habits ? m_habits->inPlaceOfPush(message) : QList{message})
        send(push);
}

void Session::refuse(Command command, const QString &text)
{
    answer(OutMessage(command).writeByte(1).writeString(text));
}
