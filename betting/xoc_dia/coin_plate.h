#pragma once

#include "engine/controller.h"

#include <QVariantList>

// The plate with the four coins, which the bowl covers until it is lifted. Both know their places,
// so that nothing drifts from round to round.
class CoinPlate : public Controller {
    Q_OBJECT
    QML_NAMED_ELEMENT(CoinPlateElement)
    Q_PROPERTY(Element *bowl MEMBER m_bowl)
    Q_PROPERTY(int reds MEMBER m_reds NOTIFY changed) // as many coins show their red side
    Q_PROPERTY(QVariantList coins MEMBER m_coins NOTIFY changed) // where they lie, once they are known

public:
    using Controller::Controller;

    static constexpr double LiftingTime = 1;

    void shake();
    bool isShaking() const { return m_isShaking; }
    void lift(int reds);
    // The bowl comes back over them.
    void cover();
    // At once.
    void reset();

Q_SIGNALS:
    void changed();

protected:
    void created() override { m_home = place(); }

private:
    Routine runShaking();

    Element *m_bowl = nullptr;
    QPointF m_home;
    int m_reds = 0;
    QVariantList m_coins;
    bool m_isShaking = false;
    RoutineSlot m_shaking;
    RoutineSlot m_sound;
};
