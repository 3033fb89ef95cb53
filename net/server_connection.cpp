#include "net/server_connection.h"

#include "net/loom.h"

// For the connection to open, and for each answer.
static constexpr double LongestWait = 30;

static double now()
{
    return FrameClock::instance().unscaledTime();
}

ServerConnection &ServerConnection::instance()
{
    static ServerConnection connection;
    return connection;
}

void ServerConnection::create()
{
    dropSocket();
    m_socket = std::make_unique<GameSocket>();
    QObject::connect(m_socket.get(), &GameSocket::received, this, &ServerConnection::receive);
    QObject::connect(m_socket.get(), &GameSocket::lost, this, [this](const QString &reason) {
        qWarning().noquote() << "The connection is lost:" << reason;
        lose();
    });
    m_isConnected = true;
    QObject::connect(qApp, &QCoreApplication::aboutToQuit, this, &ServerConnection::close,
                     Qt::UniqueConnection);
}

Routine ServerConnection::connect()
{
    if (m_socket && !std::exchange(m_isOpening, true))
        m_socket->open();
    const double due = now() + LongestWait;
    while (m_isConnected && !isOpen()) {
        co_await nextFrame();
        if (m_isConnected && !isOpen() && now() >= due)
            lose();
    }
}

void ServerConnection::close()
{
    dropSocket();
    m_isConnected = false;
    Q_EMIT waitEnded();
}

void ServerConnection::giveUp()
{
    lose();
}

void ServerConnection::lose()
{
    dropSocket();
    m_isConnected = false;
    Loom::queue([this] {
        // A newer connection has nothing to do with the loss of this one.
        if (m_isConnected)
            return;
        Q_EMIT waitEnded();
        Q_EMIT lost();
    });
}

void ServerConnection::dropSocket()
{
    if (m_socket) {
        m_socket->disconnect(this);
        m_socket.release()->deleteLater(); // it may be the one that is calling
    }
    m_isOpening = false;
    m_lastAwaited = Command(0);
    for (const Question &question : std::exchange(m_questions, {}))
        end(question.request, RequestEnd::Lost);
    for (const Request &request : std::exchange(m_requests, {}))
        end(request, RequestEnd::Lost);
}

void ServerConnection::send(const OutMessage &message)
{
    if (!message.isValid())
        qCritical("A message with a field that is too long is not sent: %d", message.command().code());
    else if (isOpen())
        m_socket->send(message.toBytes());
}

void ServerConnection::send(const OutMessage &message, QObject *owner, Handler onReply,
                            EndHandler onFailed, bool showWait)
{
    const Command command = message.command();
    const bool isAnswered = command != Command("CHAT.SEND"); // unless it is refused
    Request request{{owner, std::move(onReply)}, std::move(onFailed),
                    isAnswered ? now() + LongestWait : FrameStage::Forever};
    if (!isOpen() || !message.isValid()) {
        send(message);
        end(request, RequestEnd::Lost);
        return;
    }
    if (m_requests.contains(command.code())) {
        const Request older = m_requests.take(command.code());
        request.due = older.due; // taps don't put it off
        end(older, RequestEnd::Replaced);
    }
    m_requests.insert(command.code(), request);
    if (!m_awaiting.isRunning())
        m_awaiting.start(this, awaitAnswers());
    send(message);
    if (showWait) {
        Loom::queue([this, command] {
            m_lastAwaited = command;
            Q_EMIT waitBegan();
        });
    }
}

void ServerConnection::ask(const OutMessage &message, QObject *owner, Handler onReply,
                           EndHandler onFailed)
{
    const quint16 code = message.command().code();
    if (m_questions.contains(code))
        end(m_questions.take(code).request, RequestEnd::Replaced);
    if (m_requests.contains(code))
        m_questions.insert(code, {message, {{owner, std::move(onReply)}, std::move(onFailed)}});
    else
        send(message, owner, std::move(onReply), std::move(onFailed));
}

void ServerConnection::askNext(Command command)
{
    if (!m_questions.contains(command.code()) || m_requests.contains(command.code()))
        return;
    const Question next = m_questions.take(command.code());
    if (next.request.owner)
        send(next.message, next.request.owner, next.request.handler, next.request.onFailed);
}

// A request can't be ended alone: answers carry no number, and a late one would pass for the answer
// to the next request.
Routine ServerConnection::awaitAnswers()
{
    for (;;) {
        double due = FrameStage::Forever;
        for (const Request &request : std::as_const(m_requests))
            due = std::min(due, request.due);
        if (due == FrameStage::Forever)
            co_return;
        if (now() >= due) {
            qWarning("The connection is dropped: an answer doesn't come");
            lose();
            co_return;
        }
        co_await unscaledSeconds(due - now());
        co_await nextFrame(); // it may have come while the game stood in the background
    }
}

void ServerConnection::listen(Command command, QObject *owner, Handler handler)
{
    m_listeners.insert(command.code(), {owner, std::move(handler)});
}

void ServerConnection::stopListening(Command command, const QObject *owner)
{
    if (m_listeners.value(command.code()).owner == owner)
        m_listeners.remove(command.code());
}

void ServerConnection::receive(const QByteArray &bytes)
{
    if (bytes.isEmpty())
        return;
    InMessage message(bytes);
    if (!message.isOk()) {
        qWarning("The connection is dropped: a message without a command");
        lose();
        return;
    }
    const Command command(quint16(quint8(bytes[0]) << 8 | quint8(bytes[1])));
    if (m_requests.contains(command.code()) && receiveReply(command, message))
        return;
    const Listener listener = m_listeners.value(command.code());
    if (!listener.owner)
        return;
    Loom::queue([this, command, listener, message]() mutable {
        if (listener.owner)
            listener.handler(message);
        if (!message.isOk())
            qWarning("A push that ends early is dropped: %d", command.code());
        Q_EMIT waitBegan();
    });
}

// Answers carry no mark of their own. Of a command that is pushed as well, they end behind their
// status, or behind the reason of a refusal: all else is a push, and the request goes on waiting.
// Only the end of a Cao Thap round is told in the same words, whoever ends it: the first to come is
// the answer, and what the request itself brings after that goes to the listener.
bool ServerConnection::receiveReply(Command command, InMessage message)
{
    const bool isPushedToo = command != Command("CAOTHAP.END_GAME")
                             && m_listeners.value(command.code()).owner;
    const bool isRefusal = message.readByte() != 0;
    const QString text = isRefusal && message.isOk() ? message.readString() : QString();
    if (isPushedToo && !(message.isOk() && message.atEnd()))
        return false;
    if (!message.isOk()) {
        qWarning("The connection is dropped: an answer without a status: %d", command.code());
        lose();
        return true;
    }

    const Request request = m_requests.take(command.code());
    Loom::queue([=, this]() mutable {
        if (isRefusal) {
            stopWaitFor(command);
            Q_EMIT refused(command, text);
            if (request.owner && request.onFailed)
                request.onFailed(RequestEnd::Refused);
        } else {
            const Question newer = m_questions.value(command.code());
            if (newer.request.owner && newer.request.owner == request.owner)
                end(request, RequestEnd::Replaced);
            else if (request.owner && request.handler)
                request.handler(message);
            if (!message.isOk())
                qWarning("An answer that ends early is dropped: %d", command.code());
            stopWaitFor(command);
        }
        askNext(command);
    });
    return true;
}

void ServerConnection::end(const Request &request, RequestEnd how)
{
    if (!request.onFailed)
        return;
    Loom::queue([request, how] {
        if (request.owner)
            request.onFailed(how);
    });
}

void ServerConnection::stopWaitFor(Command command)
{
    if (m_lastAwaited == command) {
        m_lastAwaited = Command(0);
        Q_EMIT waitEnded();
    }
}
