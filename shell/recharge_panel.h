#pragma once

#include "engine/label.h"
#include "shell/loading_control.h"

// Where the player buys chips.
class RechargePanel : public Controller {
    Q_OBJECT
    QML_ELEMENT
    Q_CLASSINFO("RegisterEnumClassesUnscoped", "false")
    Q_PROPERTY(QVariantList packs READ packs NOTIFY packsChanged)

public:
    static constexpr QLatin1StringView File{"Shell/RechargePanelView.qml"};
    static constexpr auto InLayer = LoadingControl::Layer::Panels;

    enum class Goj { Panel = 7, Cover, Waiting };
    Q_ENUM(Goj)
    BOUND_LIST(Element, Goj, loadingGojList)

    enum class Rtf { Bar, Store = 6 };
    Q_ENUM(Rtf)
    BOUND_LIST(Element, Rtf, rcRtfList)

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

    QVariantList m_packs;
};
