#pragma once

#include "core/pop_up.h"
#include "engine/label.h"
#include "lobby/panels/service_panel.h"

// What shows the player's own account. Each opening asks the server for it anew; meanwhile its name,
// number and points stay empty. The balance stands there at once, and goes on with every change.
// A tap on his picture lets him choose another one.
class OwnAccount : public ServicePanel {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("Each panel has one of its own")
    Q_PROPERTY(Label *chips MEMBER m_chips)
    Q_PROPERTY(bool isKnown MEMBER m_isKnown NOTIFY changed)
    Q_PROPERTY(QString name READ name NOTIFY changed)
    Q_PROPERTY(QString avatar READ avatar NOTIFY changed)
    Q_PROPERTY(PopUp *avatarBox MEMBER m_avatarBox)
    Q_PROPERTY(QStringList avatars READ avatars CONSTANT)
    Q_PROPERTY(bool isFromSocialNetwork READ isFromSocialNetwork NOTIFY changed)
    Q_PROPERTY(QString phone READ phone NOTIFY changed)
    Q_PROPERTY(QString vipPoints MEMBER m_vipPoints NOTIFY changed)
    Q_PROPERTY(bool isUnderReview READ isUnderReview NOTIFY changed)

public:
    using ServicePanel::ServicePanel;

    Q_INVOKABLE void openAvatars();
    Q_INVOKABLE void chooseAvatar(const QString &source);
    Q_INVOKABLE void changePassword();
    Q_INVOKABLE void verifyPhone();

Q_SIGNALS:
    void changed();

protected:
    void created() override;
    void opened() override;
    // Also when the shell has asked for it, such as after a verification.
    virtual void profileArrived();

    // His name and his picture are those of the social network.
    static bool isFromSocialNetwork();
    QString name() const;
    QString phone() const; // empty while none is verified

private:
    static QString avatar();
    static QStringList avatars();
    static bool isUnderReview();
    void showChips(const QString &amount);
    void countChips();
    void askVipPoints();

    Label *m_chips = nullptr;
    PopUp *m_avatarBox = nullptr;
    QString m_vipPoints;
    bool m_isKnown = false;
};
