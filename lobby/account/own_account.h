#pragma once

#include "engine/label.h"
#include "lobby/panels/service_panel.h"

// What shows the player's own account. Each opening asks the server for it anew; meanwhile its name,
// number and points stay empty. The balance goes on with every change.
class OwnAccount : public ServicePanel {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("Each panel has one of its own")
    Q_PROPERTY(Label *chips MEMBER m_chips)
    Q_PROPERTY(bool isKnown MEMBER m_isKnown NOTIFY changed)
    Q_PROPERTY(QString name READ name NOTIFY changed)
    Q_PROPERTY(QString avatar READ avatar NOTIFY changed)
    Q_PROPERTY(QString phone READ phone NOTIFY changed)
    Q_PROPERTY(QString vipPoints MEMBER m_vipPoints NOTIFY changed)
    Q_PROPERTY(bool isUnderReview READ isUnderReview NOTIFY changed)

public:
    using ServicePanel::ServicePanel;

    Q_INVOKABLE void changePassword();
    Q_INVOKABLE void verifyPhone();

Q_SIGNALS:
    void changed();

protected:
    void created() override;
    void opened() override;
    // Also when the shell has asked for it, such as after a verification.
    virtual void profileArrived();

    QString name() const;
    QString phone() const; // empty while none is verified

private:
    static QString avatar();
    static bool isUnderReview();
    void countChips();
    void askVipPoints();

    Label *m_chips = nullptr;
    QString m_vipPoints;
    bool m_isKnown = false;
};
