#pragma once

#include "core/tai_xiu_room.h"
#include "engine/controller.h"

#include <numeric>

// The plate with the three dice. The bowl is shaken over them; then it is taken away, or it stays for
// the player to pull it aside with a finger and see for himself.
class DiceBowl : public Controller {
    Q_OBJECT
    QML_NAMED_ELEMENT(DiceBowlElement)
    Q_PROPERTY(Element *bowl MEMBER m_bowl)
    Q_PROPERTY(QList<int> dice MEMBER m_dice NOTIFY changed) // empty until they lie there
    Q_PROPERTY(int sum READ sum NOTIFY changed)
    Q_PROPERTY(int winner READ winner NOTIFY changed) // -1 until the dice are seen
    Q_PROPERTY(bool peeks MEMBER m_peeks NOTIFY changed)

public:
    using Controller::Controller;

    void shake(const TaiXiuRoom::Throw &result);
    void clear();
    void open();
    // A result is known that the player hasn't seen yet.
    bool isCovering() const { return m_isCovering; }
    // He opens by hand, and this much of the time is left.
    void tick(int secondsLeft);

    Q_INVOKABLE void changePeeking();
    Q_INVOKABLE void pull();

Q_SIGNALS:
    void changed();
    void opened();

protected:
    void created() override { clear(); }

private:
    Routine shakeAndShow(TaiXiuRoom::Throw result);
    int sum() const { return std::accumulate(m_dice.begin(), m_dice.end(), 0); }
    int winner() const { return m_isCovering || m_dice.isEmpty() ? -1 : m_thrown.side; }

    Element *m_bowl = nullptr;
    TaiXiuRoom::Throw m_thrown;
    QList<int> m_dice;
    bool m_isCovering = false;
    static inline bool m_peeks = false; // as long as the game runs
    RoutineSlot m_shaking;
};
