/*
 * Acts as a second player over a secure web socket to the practice server, logged in as soon as it
 * is constructed. Incoming messages are gathered in m_received in their order of arrival;
 * receive() takes out the first one of a command and leaves the others, while receiveAll() empties
 * the list. Nothing arrives unless the event loop runs, so the waits here keep it going.
 */
#include "tests/peer.h"

#include "practice/practice_server.h"
#include "tests/waiting.h"

#include <QScopedValueRollback>
#include <QSslConfiguration>
#include <QTest>

#include <gtest/gtest.h>

Peer::Peer(PracticeServer &practice, const QString &name)
{
    // It is only a help for the test: the server shows its other habits to the game.
    const QScopedValueRollback usualHabits(practice.hasOtherHabits, false);
    QSslConfiguration security = QSslConfiguration::defaultConfiguration();
    security.addCaCertificates(practice.certificate());
    m_socket.setSslConfiguration(security);
    // Connected before the socket opens, so that no message can come too early. The socket is also
    // the context, which ends the connection with it.
    QObject::connect(&m_socket, &QWebSocket::binaryMessageReceived, &m_socket,
                     [this](const QByteArray &message) { m_received << message; });
    m_socket.open(QUrl(QStringLiteral("wss://localhost:%1/ws/gameServer").arg(practice.port())));
    EXPECT_TRUE(QTest::qWaitFor([this] { return m_socket.isValid(); }, LongestWaitMs));

    OutMessage logIn("LOGIN_EX");
    logIn.writeAscii({}).writeAscii({}).writeByte(0).writeAscii(name);
    send(logIn.writeString(QStringLiteral("123456")));
    EXPECT_EQ(receive("LOGIN_EX").readByte(), 0);
}

void Peer::send(const OutMessage &message)
{
    m_socket.sendBinaryMessage(message.toBytes());
}

InMessage Peer::receive(Command command)
{
    // A message without content is just its command code, so it serves as the prefix to look for.
    const QByteArray code = OutMessage(command).toBytes();
    const auto find = [&] {
        return std::find_if(m_received.begin(), m_received.end(),
                            [&](const QByteArray &message) { return message.startsWith(code); });
    };
    QDeadlineTimer longest(LongestWaitMs);
    while (find() == m_received.end() && !longest.hasExpired())
        QCoreApplication::processEvents();
    if (find() == m_received.end()) {
        ADD_FAILURE() << "No message of command " << command.name();
        return {};
    }
    // Copied before the entry is erased, which would leave a reference to it dangling.
    const QByteArray message = *find();
    m_received.erase(find());
    return InMessage(message);
}

void Peer::receiveAll(const std::function<void(Command, InMessage)> &read)
{
    // What was sent before an answer arrives before it.
    send(OutMessage("GET_CURRENT_PATH"));
    receive("GET_CURRENT_PATH");
    // The list is emptied before the first call, so what arrives while read() runs is kept for
    // later.
    for (const QByteArray &message : std::exchange(m_received, {}))
        read(Command(quint16(quint8(message[0]) << 8 | quint8(message[1]))), InMessage(message));
}

void Peer::enter(const GameTable &table, bool plays)
{
    // For example, a zone of Lobby, chess, 0 and the table 7 give Lobby.chess.0.7.
    const QStringList path = table.setup.zone + QStringList{QString::number(table.setup.id)};
    send(OutMessage("ENTER_PLACE").writeAscii(path.join(u'.')).writeString({}).writeByte(plays));
    EXPECT_EQ(receive("ENTER_PLACE").readByte(), 0);
}
