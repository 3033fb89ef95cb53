#pragma once

#include "engine/routine.h"
#include "net/game_socket.h"
#include "net/in_message.h"
#include "net/out_message.h"

#include <QObject>
#include <QPointer>

// How a request ended that got no answer.
enum class RequestEnd {
    Refused,  // the server said why; the shell shows it
    Lost,     // with the connection
    Replaced, // by a newer request of its command
};

// The one connection to the game server. Screens send requests and listen to pushes here; their
// handlers run on the frame, in the order in which the messages came, and vanish with the owner.
class ServerConnection : public QObject {
    Q_OBJECT

public:
    using Handler = std::function<void(InMessage &)>;
    using EndHandler = std::function<void(RequestEnd)>;

    static ServerConnection &instance();

    // Begins anew, with a socket of its own and no waiting requests. Listeners stay.
    void create();
    // True from create() until the connection is given up, also while it is still opening.
    bool isConnected() const { return m_isConnected; }
    bool isOpen() const { return m_socket && m_socket->isOpen(); }
    // Opens the socket and ends when it is open, or lost. Any number of callers may wait.
    Routine connect();
    // At the player's request: nobody is told of a loss.
    void close();
    // When the server has been silent for too long.
    void giveUp();

    // Without an answer to wait for.
    void send(const OutMessage &message);
    // Every request ends once: answered, or as onFailed is told. One request of each command can
    // wait: a newer one replaces it. If no answer comes, the connection is given up.
    void send(const OutMessage &message, QObject *owner, Handler onReply, EndHandler onFailed = {},
              bool showWait = true);
    // For questions that several screens ask, or one asks again and again, since answers carry
    // no number: it goes out when the one under way has ended, and only the newest one waits.
    void ask(const OutMessage &message, QObject *owner, Handler onReply, EndHandler onFailed = {});

    // One handler for each command: the newest. Stopping takes off one's own only.
    void listen(Command command, QObject *owner, Handler handler);
    void stopListening(Command command, const QObject *owner);

Q_SIGNALS:
    // The player has to log in again.
    void lost();
    void refused(Command command, const QString &text);
    // The server owes us a message from now on, or nothing any more.
    void waitBegan();
    void waitEnded();

private:
    struct Listener {
        QPointer<QObject> owner;
        Handler handler;
    };
    struct Request : Listener {
        EndHandler onFailed;
        double due = 0; // when the server must have answered
    };
    struct Question {
        OutMessage message{Command(0)};
        Request request;
    };

    void receive(const QByteArray &bytes);
    bool receiveReply(Command command, InMessage message);
    Routine awaitAnswers();
    void end(const Request &request, RequestEnd how);
    void askNext(Command command);
    void stopWaitFor(Command command);
    void lose();
    void dropSocket();

    std::unique_ptr<GameSocket> m_socket;
    QHash<quint16, Request> m_requests;
    QHash<quint16, Question> m_questions;
    QHash<quint16, Listener> m_listeners;
    RoutineSlot m_awaiting;
    Command m_lastAwaited{0};
    bool m_isConnected = false;
    bool m_isOpening = false;
};

inline ServerConnection &server() { return ServerConnection::instance(); }
