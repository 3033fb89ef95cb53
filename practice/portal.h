#pragma once

#include <QObject>
#include <QStringList>

#include <optional>

class InMessage;
class PracticeServer;
class Session;

// What the operators of the portal tell their players, and which services they have opened.
class Portal : public QObject {
public:
    struct Notice {
        QString text;
        bool isRequired = false;
        QString address = {}; // of the new version
    };

    explicit Portal(PracticeServer *server);

    std::optional<Notice> maintenance;
    std::optional<Notice> newVersion;

    QStringList headlines;
    QStringList honours; // whom everybody congratulates
    int transferSwitch = 1;
    int cashOutSwitch = 1;
    bool isUnderReview = false;
    std::optional<int> luckySpins = 3; // for each player; none while there is no event

    void alert(const QString &text);

private:
    void tellMaintenance(Session &session);
    void tellNewVersion(Session &session, InMessage &question);
    void tellLuckyStatus(Session &session);

    PracticeServer *m_server;
};
