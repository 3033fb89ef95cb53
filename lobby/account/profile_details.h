#pragma once

#include "lobby/account/match_search.h"
#include "lobby/account/own_account.h"

// The player's account beside his matches of the last days.
class ProfileDetails : public OwnAccount {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(MatchSearch *matches MEMBER m_matches)
    Q_PROPERTY(QString shownName READ shownName NOTIFY changed)
    Q_PROPERTY(bool hasPassword READ hasPassword NOTIFY changed)

public:
    static constexpr QLatin1StringView File{"Lobby/ProfileDetailsView.qml"};

    using OwnAccount::OwnAccount;

    Q_INVOKABLE void openRecharge();

protected:
    void opened() override;

private:
    QString shownName() const;
    static bool hasPassword();

    MatchSearch *m_matches = nullptr;
};
