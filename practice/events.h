#pragma once

#include <QObject>

class InMessage;
class PracticeServer;
class Session;

// What the portal announces.
class Events : public QObject {
public:
    explicit Events(PracticeServer *server);

private:
    void tellList(Session &session);
    void tellDetail(Session &session, InMessage &request);
};
