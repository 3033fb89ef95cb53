#pragma once

#include "practice/accounts.h"

class InMessage;
class OutMessage;
class PracticeServer;
class Session;

// Messages from one player to another.
class PrivateMail : public QObject {
    Q_OBJECT

public:
    explicit PrivateMail(PracticeServer *server);

    void write(const Account &from, const Account &to, const QString &text);
    // From the portal itself, such as what became of a payment.
    void notify(const Account &to, const QString &text);
    int unreadOf(const Account &reader) const;
    void tellUnread(const Account &reader);

Q_SIGNALS:
    void written(const Account &from, const Account &to, const QString &text);

private:
    struct Letter {
        qint64 time;
        qint64 from;
        qint64 to;
        QString text;
        bool isRead = false;

        // The other one of the two who write to each other.
        qint64 partnerOf(const Account &reader) const { return from == reader.id ? to : from; }
    };

    struct Notice {
        qint64 time;
        qint64 to;
        QString text;
        bool isRead = false;
    };

    // As PM.LIST names them.
    enum Kind { Received = 0, Partners = 2, Conversation = 3, Notices = 4, Followed = 5 };

    void create(Session &session, InMessage &request);
    void list(Session &session, InMessage &request);
    QList<Letter> lettersOf(const Account &reader, int kind) const;
    OutMessage letters(const Account &reader, int kind, int offset, int count) const;
    OutMessage notices(const Account &reader, int page);
    OutMessage conversation(const Account &reader, qint64 partner, int offset, int count) const;
    void markRead(const Account &reader, qint64 partner);

    PracticeServer *m_server;
    QList<Letter> m_letters; // the newest first, like the notices
    QList<Notice> m_notices;
};
