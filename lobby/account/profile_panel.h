#pragma once

#include "lobby/account/own_account.h"

// The player's account at a glance, and the ways on from there. What they open lies over it.
class ProfilePanel : public OwnAccount {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool canChangePassword MEMBER m_canChangePassword NOTIFY changed)
    Q_PROPERTY(QString verification MEMBER m_verification NOTIFY changed) // empty: it isn't offered

public:
    static constexpr QLatin1StringView File{"Lobby/ProfilePanelView.qml"};

    using OwnAccount::OwnAccount;

    Q_INVOKABLE void openDetails();
    Q_INVOKABLE void openHistory();
    // The lobby opens it in place of this panel.
    Q_INVOKABLE void openRecharge();

protected:
    void profileArrived() override;

private:
    void comeBack();

    bool m_canChangePassword = false;
    QString m_verification;
};
