#pragma once

#include "core/global_state.h"

#include <QObject>
#include <QStringList>
#include <QtQml/qqmlregistration.h>

class InMessage;
class LobbyControl;

// What the lobby asks about a player who is in, and shows of it: himself, what the portal has to
// tell, and the services that are open to him.
class PlayerWelcome : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The lobby has it")
    // Which services are open to him.
    Q_PROPERTY(bool canTransfer READ canTransfer NOTIFY changed)
    Q_PROPERTY(bool canCashOut READ canCashOut NOTIFY changed)
    Q_PROPERTY(bool isUnderReview READ isUnderReview NOTIFY changed)

public:
    explicit PlayerWelcome(LobbyControl *lobby);

    // As soon as it is known who he is.
    void greetPlayer();
    void checkShowButton();

Q_SIGNALS:
    void changed();

private:
    static bool canTransfer() { return GlobalState::canTransfer; }
    static bool canCashOut() { return GlobalState::canCashOut; }
    static bool isUnderReview() { return GlobalState::storeReviewMode; }
    void requestLobbyInfo();
    void onBonusButtons(InMessage &reply);
    void onHeadlines(InMessage &reply);
    void runHeadlines();
    void showUnread();
    void showEvents();

    LobbyControl *m_lobby;
    QString m_headlines;
    QStringList m_honours;
};
