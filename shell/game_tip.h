#pragma once

#include "engine/controller.h"

// Something worth knowing about the portal, told while the scene of a game opens. It belongs to
// that scene, and whatever opens over it covers the tip.
class GameTip : public Controller {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(Element *backdrop MEMBER m_backdrop)
    Q_PROPERTY(Element *banner MEMBER m_banner)
    Q_PROPERTY(QString text MEMBER m_text CONSTANT)

public:
    explicit GameTip(QQuickItem *parent = nullptr);

    // Only games have tips.
    static void showIn(const QString &scene);

protected:
    void created() override { start(run(), RoutineEnds::WhenDestroyed); }

private:
    Routine run();

    Element *m_backdrop = nullptr;
    Element *m_banner = nullptr;
    QString m_text;
};
