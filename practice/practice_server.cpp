/*
 * Takes secure WebSocket connections, wraps them in Sessions and routes a request to the handler
 * registered under the numeric code of its command. Answers return through deliver(), where the
 * faults that a test has set take effect. One entry in m_faults serves both ends: handle() takes
 * out the refusal, deliver() the rest.
 */
#include "practice/practice_server.h"

#include <QTcpSocket>

PracticeServer::PracticeServer(const QString &folder)
    : m_certificate(PracticeCertificate::in(folder))
    , m_sockets(QStringLiteral("practice"), QWebSocketServer::SecureMode)
{
    m_sockets.setSslConfiguration(m_certificate.serverConfiguration());
    connect(&m_sockets, &QWebSocketServer::newConnection, this, [this] {
        // Many small messages follow each other: none waits until the one before it has arrived.
        for (QTcpSocket *wire : m_sockets.findChildren<QTcpSocket *>())
            wire->setSocketOption(QAbstractSocket::LowDelayOption, 1);
        while (QWebSocket *socket = m_sockets.nextPendingConnection())
            welcome(socket);
    });
}

PracticeServer::~PracticeServer()
{
    // The sessions go while the members are still alive, and without their signals, since the
    // handler of left would change the list and tell others about a half-destroyed server.
    for (Session *session : std::exchange(m_sessions, {})) {
        session->disconnect(this);
        delete session;
    }
}

bool PracticeServer::start(quint16 port, quint16 contentPort)
{
    return m_sockets.listen(QHostAddress::LocalHost, port) && content.start(contentPort);
}

void PracticeServer::welcome(QWebSocket *socket)
{
    if (socket->requestUrl().path() != QLatin1String("/ws/gameServer")) {
        socket->abort();
        socket->deleteLater();
        return;
    }
    auto *session = new Session(this, socket);
    m_sessions << session;
    // Removed from the list before left is emitted, so listeners no longer find it there. The
    // session itself is the sender, hence deleteLater() instead of delete.
    connect(session, &Session::left, this, [this, session] {
        m_sessions.removeOne(session);
        Q_EMIT left(session);
        session->deleteLater();
    });
    Q_EMIT entered(session);
}

Session *PracticeServer::sessionOf(const Account &account) const
{
    // Compares addresses, not ids: an account has to stay where it is in memory while somebody is
    // logged in to it.
    const auto found = std::find_if(m_sessions.begin(), m_sessions.end(),
                                    [&](Session *session) { return session->account == &account; });
    return found == m_sessions.end() ? nullptr : *found;
}

void PracticeServer::on(Command command, Handler handler, For whom)
{
    m_services.insert(command.code(), {std::move(handler), whom});
}

void PracticeServer::handle(Session &session, Command command, InMessage &message)
{
    // Cleared as it is read, so it hits one request. The refusal passes through deliver() too, and
    // can therefore be late or doubled.
    const QString refusal = std::exchange(m_faults[command.code()].refusal, {});
    const Service service = m_services.value(command.code());
    if (!refusal.isEmpty())
        session.refuse(command, refusal);
    else if (!service.handler)
        session.refuse(command, QStringLiteral("Máy chủ chưa hỗ trợ chức năng này"));
    else if (service.whom == For::Players && !session.account)
        session.refuse(command, QStringLiteral("Bạn chưa đăng nhập"));
    else
        service.handler(session, message);
}

void PracticeServer::deliver(Session &session, const OutMessage &answer)
{
    // Returns before the fault is taken, which stays for later.
    if (m_unanswered.contains(answer.command().code()))
        return;
    // Without an entry this is a default Fault: no delay, sent once, brokenAt -1. With brokenAt 3
    // the client gets the first three bytes, then the close.
    const Fault fault = m_faults.take(answer.command().code());
    const auto send = [fault, answer, session = QPointer<Session>(&session)] {
        if (!session)
            return;
        if (fault.brokenAt >= 0) {
            session->m_socket->sendBinaryMessage(answer.toBytes().left(fault.brokenAt));
            session->m_socket->close();
            return;
        }
        session->send(answer);
        if (fault.twice)
            session->send(answer);
    };
    if (fault.delay > 0)
        delays.after(fault.delay, &session, send);
    else
        send();
}

void PracticeServer::dropEverybody()
{
    // Walks over a copy, because an abort can lead to left, whose handler removes the session from
    // m_sessions.
    for (Session *session : QList<Session *>(m_sessions))
        session->abort();
}
