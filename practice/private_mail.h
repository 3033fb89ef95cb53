#pragma once

#include <QObject>
#include <QString>

struct Account;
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

Q_SIGNALS:
    void written(const Account &from, const Account &to, const QString &text);

private:
    struct Letter {
        qint64 time;
        qint64 from;
        qint64 to;
        QString text;
        bool isRead = false;
    };

    struct Notice {
        qint64 time;
        qint64 to;
        QString text;
        bool isRead = false;
    };

    void create(Session &session, InMessage &request);
    void list(Session &session, InMessage &request);
    OutMessage partnersOf(const Account &reader, int offset, int count) const;
    OutMessage conversation(const Account &reader, qint64 partner, int offset, int count) const;
    void markRead(const Account &reader, qint64 partner);
    void tellUnread(const Account &reader);

    PracticeServer *m_server;
    OutMessage notices(const Account &reader, int page);

    QList<Letter> m_letters; // the newest first, like the notices
    QList<Notice> m_notices;
};
