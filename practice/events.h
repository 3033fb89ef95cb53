#pragma once

#include <QList>
#include <QObject>
#include <QString>

class InMessage;
class PracticeServer;
class Session;

// What the portal announces.
class Events : public QObject {
public:
    struct Announcement {
        qint32 id;
        QString title;
        QString summary;
        QString link;
        QString content;
    };

    explicit Events(PracticeServer *server);

    QList<Announcement> announcements;

private:
    void tellList(Session &session);
    void tellDetail(Session &session, InMessage &request);
};
