#pragma once

#include "engine/label.h"
#include "shell/loading_control.h"

// Where the player buys chips.
class RechargePanel : public Controller {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(Element *panel MEMBER m_panel)
    Q_PROPERTY(Element *bar MEMBER m_bar)
    Q_PROPERTY(Element *store MEMBER m_store)
    Q_PROPERTY(Element *waiting MEMBER m_waiting)
    Q_PROPERTY(Element *cover MEMBER m_cover)
    Q_PROPERTY(QVariantList packs READ packs NOTIFY packsChanged)

public:
    static constexpr QLatin1StringView File{"Shell/RechargePanelView.qml"};
    static constexpr auto InLayer = LoadingControl::Layer::Panels;

    using Controller::Controller;

    Q_INVOKABLE void openRecharge(bool open);
    // Behind a short darkness, from a window that stays open below.
    void showRecharge();

    Q_INVOKABLE void buyChipIAP(const QString &productId);
    Q_INVOKABLE void restorePurchases();

    QVariantList packs() const { return m_packs; }

Q_SIGNALS:
    void packsChanged();
    void closed();

private:
    void slide(bool in);
    void askPacks();
    void showPacks(const QVariantList &packs);

    Element *m_panel = nullptr;
    Element *m_bar = nullptr;
    Element *m_store = nullptr;
    Element *m_waiting = nullptr;
    Element *m_cover = nullptr;
    QVariantList m_packs;
};
