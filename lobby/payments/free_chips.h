#pragma once

#include "engine/device/social.h"
#include "lobby/panels/service_panel.h"
#include "lobby/payments/payment.h"

// Ways to chips that cost nothing.
class FreeChips : public ServicePanel {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(Element *verification MEMBER m_verification)
    Q_PROPERTY(Payment *reward READ reward CONSTANT)

public:
    static constexpr QLatin1StringView File{"Lobby/FreeChipsView.qml"};

    using ServicePanel::ServicePanel;

    // A link that the server chooses. Who isn't logged in to the social network does that first.
    Q_INVOKABLE void shareFacebook();
    Q_INVOKABLE void inviteFacebook();
    Q_INVOKABLE void doAuthen();
    void close() override;

protected:
    void created() override;
    void opened() override;

private:
    Payment *reward() { return &m_reward; }
    void logIn();
    void share(const Social::Link &link);
    void claimReward(const QString &userId);

    Element *m_verification = nullptr;
    Payment m_reward{this};
    QString m_userId; // in the social network, if he has logged in to it here
};
