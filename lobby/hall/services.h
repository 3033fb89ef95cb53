#pragma once

#include "lobby/panels/service_panel.h"

#include <QObject>
#include <QtQml/qqmlregistration.h>

#include <functional>

class LobbyControl;

// The services of the portal. Those that fill the screen slide the lobby away, and it comes back
// when they close.
class Services : public QObject {
    Q_OBJECT
    QML_ANONYMOUS

public:
    explicit Services(LobbyControl *lobby);

    // The lobby opens: its bars glide in.
    void enter();

    Q_INVOKABLE void openRecharge();
    Q_INVOKABLE void openExchange();
    Q_INVOKABLE void openMoneyTransfer();
    Q_INVOKABLE void openGiftCode();
    Q_INVOKABLE void openFreeChip();
    Q_INVOKABLE void openChart(); // for everybody

    Q_INVOKABLE void openNoti();
    Q_INVOKABLE void openPlayerInfo();
    Q_INVOKABLE void openInbox();
    Q_INVOKABLE void openChat();
    Q_INVOKABLE void openReply();
    Q_INVOKABLE void openFanPage();
    Q_INVOKABLE void showSettingPanel();

private:
    template <class Panel>
    void open()
    {
        slideOut([this] {
            auto *panel = shell<Panel>();
            connect(panel, &ServicePanel::closed, this, &Services::slideBack, Qt::UniqueConnection);
            panel->open();
        });
    }
    bool staysInLobby();
    void slideOut(std::function<void()> showPanel);
    void slideBack();

    LobbyControl *m_lobby;
};
