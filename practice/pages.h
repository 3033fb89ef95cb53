#pragma once

#include <QHash>
#include <QHttpServer>
#include <QObject>
#include <QSet>
#include <QUrlQuery>

#include <functional>

class PracticeServer;
class Session;

// The web pages to which the game server sends its players, over plain HTTP and for this machine
// only.
class Pages : public QObject {
public:
    explicit Pages(PracticeServer *server);

    // Guests then pass a captcha, once for each device.
    bool asksCaptcha = false;
    bool mayPlay(const QString &device) const { return !asksCaptcha || m_humans.contains(device); }

private:
    // Takes what was filled in, and says what became of it.
    using Action = std::function<QString(const QUrlQuery &)>;
    struct Form {
        QString html;
        Action action;
    };

    // The address of a page of its own, which only its player knows.
    QString offer(const QString &html, Action action);
    void checkGuest(Session &session, const QString &device);
    void verifyPhone(Session &session);
    QString resetPassword(const QUrlQuery &entries);

    PracticeServer *m_server;
    QHttpServer m_http;
    QString m_root;
    QHash<QString, Form> m_forms;
    QSet<QString> m_humans;
};
