#pragma once

#include "practice/accounts.h"

// What players do with one another: friends, invitations, kicks and reports.
class Players : public QObject {
public:
    struct Report {
        QString from;
        QString about; // empty: it is for the operators
        QString text;
    };

    explicit Players(PracticeServer *server);

    const QList<Report> &reports() const { return m_reports; }

    // Whoever owns a table may send others away from it.
    std::function<bool(const Account &owner, const Account &player)> mayKick;

private:
    void setFriend(Session &session, InMessage &request, bool isFriend);
    void find(Session &session, InMessage &request);
    void listOthers(Session &session);
    void invite(Session &session, InMessage &request);
    void kick(Session &session, InMessage &request);
    void report(Session &session, InMessage &request);
    void takeFeedback(Session &session, InMessage &request);

    PracticeServer *m_server;
    QList<Report> m_reports;
};
