#pragma once

#include "core/list_request.h"
#include "lobby/panels/tabbed_panel.h"

// Where the player buys Gold. The server lists the ways to pay.
class RechargePanel : public TabbedPanel {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(Element *cover MEMBER m_cover)
    Q_PROPERTY(ListRequest *tabList READ tabList CONSTANT)

public:
    static constexpr QLatin1StringView File{"Lobby/RechargePanelView.qml"};

    explicit RechargePanel(QQuickItem *parent = nullptr);

    // Behind a short darkness, from a window that stays open below.
    void showRecharge();

protected:
    void created() override;
    void opened() override;
    void fetch(const QString &key) override;

private:
    ListRequest *tabList() { return &m_tabList; }
    void showTabs(QList<Tab> tabs, bool giftCodeFirst);

    ListRequest m_tabList{this};
    Element *m_cover = nullptr;
};
