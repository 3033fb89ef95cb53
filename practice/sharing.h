#pragma once

#include <QObject>
#include <QSet>

class InMessage;
class PracticeServer;
class Session;

// The portal's link for the social network. Who shares it is rewarded once.
class Sharing : public QObject {
public:
    explicit Sharing(PracticeServer *server);

private:
    void offerLink(Session &session, InMessage &request);
    void reward(Session &session, InMessage &request);

    PracticeServer *m_server;
    QSet<qint64> m_rewarded;
};
