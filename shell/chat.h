#pragma once

#include "core/chat_lines.h"
#include "net/server_connection.h"

// What is said in the channels of the portal. It hears the server as long as the shell lives, so
// that lines are known, and shown over the seats of a table, while no chat window is open.
class Chat : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The shell has it")
    Q_PROPERTY(QStringList emoticons MEMBER emoticons CONSTANT)

public:
    enum Channel { General = 1, Table = 4, Private = 5 };
    Q_ENUM(Channel)

    explicit Chat(QObject *shell);

    // Of a public channel.
    Q_INVOKABLE ChatLines *lines(Channel channel)
    {
        return channel == Table ? &m_table : &m_general;
    }

    // Follows a channel in place of the one before.
    void loadChatData(Channel channel, ServerConnection::How how = ServerConnection::Openly);
    Q_INVOKABLE void loadOlder(Channel channel);

    // The line comes back from the server like any other.
    void say(Channel channel, const QString &text);
    void sendEmoticon(const QString &code);

    static const QStringList emoticons;
    // Of an emoticon, by its code; empty for others.
    static QString pictureOf(const QString &emoticon);

private:
    enum BroadcastType { ForEverybody, Emoticon, QuickMessage };
    struct Broadcast {
        QString name;
        QString text;
        QString emoticon;
        int type;
    };
    static std::optional<Broadcast> readBroadcast(InMessage &push);

    void broadcast(BroadcastType type, const QString &text, const QString &emoticon);
    void hear(const Broadcast &broadcast);

    std::optional<Channel> m_current;
    RoutineSlot m_start; // its lines are asked for then, if not before
    // With a parent, or scenes that ask for them would take them along.
    ChatLines m_general{this};
    ChatLines m_table{this};
};
