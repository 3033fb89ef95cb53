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
    Q_PROPERTY(bool canTransfer MEMBER m_canTransfer NOTIFY changed)
    Q_PROPERTY(bool canCashOut MEMBER m_canCashOut NOTIFY changed)
    Q_PROPERTY(bool isUnderReview READ isUnderReview NOTIFY changed)

public:
    explicit PlayerWelcome(LobbyControl *lobby);

    // As soon as it is known who he is.
    void greetPlayer();
    void checkShowButton();

Q_SIGNALS:
    void changed();

private:
    static bool isUnderReview() { return GlobalState::storeReviewMode; }
    void requestLobbyInfo();
    void onBonusButtons(InMessage &reply);
    void onHeadlines(InMessage &reply);
    void runHeadlines();
    void showUnread();

    LobbyControl *m_lobby;
    QString m_headlines;
    QStringList m_honours;
    bool m_canTransfer = false;
    bool m_canCashOut = false;
};
