#pragma once

#include "practice/other_habits.h"

#include <QObject>
#include <QWebSocket>

#include <optional>

struct Account;
class PracticeServer;

// One connected client.
class Session : public QObject {
    Q_OBJECT

public:
    Session(PracticeServer *server, QWebSocket *socket);
    const PracticeServer &server() const { return *m_server; }

    // The account that it has logged in to, or none.
    Account *account = nullptr;
    // Where its player stands: in the lobby, in it at a game, there in a zone.
    QStringList place{QStringLiteral("Lobby")};
    // The table in that zone at which he sits or watches, or 0.
    int table = 0;

    // The answer to the last request of a command begins like this; the fields follow.
    static OutMessage answerTo(Command command) { return OutMessage(command).writeByte(0); }
    void answer(const OutMessage &message);
    void refuse(Command command, const QString &text);

    // At once, also while a request of the same command waits for its answer.
    void push(const OutMessage &message);

    // Ends the connection without a word.
    void abort() { m_socket->abort(); }
    // The same at once for everybody else, but its player is told why.
    void putOut(const QString &reason);

Q_SIGNALS:
    void left();

private:
    friend class PracticeServer;
    void receive(const QByteArray &bytes);
    void send(const OutMessage &message) { m_socket->sendBinaryMessage(message.toBytes()); }

    PracticeServer *m_server;
    QWebSocket *m_socket;
    std::optional<OtherHabits> m_habits;
    QList<OutMessage> m_late; // answers that wait for the next request, or for a second
};
