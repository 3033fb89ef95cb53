#pragma once

#include "net/out_message.h"

#include <QHash>
#include <QObject>
#include <QSet>

class InMessage;
class PracticeServer;
class Session;

// The chat for everybody and that of each table. What is said there can be read again.
class ChatRooms : public QObject {
public:
    explicit ChatRooms(PracticeServer *server);

    // For everybody who follows the channel.
    void say(const QString &name, const QString &text);

    struct Line {
        qint64 time;
        QString name;
        QString text;
    };
    // An answer with some of the lines; these begin with the newest one.
    static OutMessage page(Command command, const QList<Line> &lines, int offset, int count);

private:
    void subscribe(Session &session, InMessage &request);
    void load(Session &session, InMessage &request);
    void hear(Session &session, InMessage &request);
    void broadcast(Session &session, InMessage &request);

    PracticeServer *m_server;
    QSet<Session *> m_followers;
    QList<Line> m_hall;
    QHash<int, QList<Line>> m_tables;
};
