#pragma once

#include "lobby/account/match_search.h"
#include "lobby/panels/service_panel.h"

// What the player has played on one day.
class MatchHistoryPanel : public ServicePanel {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(MatchSearch *matches MEMBER m_matches)

public:
    static constexpr QLatin1StringView File{"Lobby/MatchHistoryPanelView.qml"};

    using ServicePanel::ServicePanel;

protected:
    void opened() override { m_matches->open(); }

private:
    MatchSearch *m_matches = nullptr;
};
