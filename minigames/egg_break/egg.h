#pragma once

#include "core/particles.h"
#include "engine/button.h"
#include "engine/label.h"

// An egg on its cushion. A hammer breaks the one that the player has chosen; the others burst with it
// and show what he has missed.
class Egg : public Button {
    Q_OBJECT
    QML_NAMED_ELEMENT(EggElement)
    Q_PROPERTY(Element *shell MEMBER m_shell)
    Q_PROPERTY(Element *crown MEMBER m_crown) // flies off
    Q_PROPERTY(Element *cracks MEMBER m_cracks)
    Q_PROPERTY(bool split MEMBER m_isSplit NOTIFY changed) // the cracks go all around it
    Q_PROPERTY(Element *hammer MEMBER m_hammer)
    Q_PROPERTY(Element *prize MEMBER m_prize)
    Q_PROPERTY(Label *amount MEMBER m_amount)
    Q_PROPERTY(Element *rays MEMBER m_rays)
    Q_PROPERTY(Particles *sparks MEMBER m_sparks)
    Q_PROPERTY(int look MEMBER m_look NOTIFY changed) // from 1
    Q_PROPERTY(bool chosen MEMBER m_isChosen NOTIFY changed)
    Q_PROPERTY(bool jackpot MEMBER m_isJackpot NOTIFY changed)

public:
    struct Prize {
        qint64 amount = 0;
        bool isJackpot = false;
    };

    using Button::Button;

    // Whole, in one of the five looks.
    void lay(int look);
    // When the confetti of the one before has fallen.
    void popUp();
    static constexpr double Falling = 0.4;
    static constexpr double Growing = 0.35;
    // Nothing has come of the blows.
    void heal() { lay(m_look); }
    // A blow cracks it, and only the last one breaks it.
    Routine strike(bool isLast = false);
    void breakOpen(const Prize &prize, bool isChosen);
    static constexpr double Breaking = 0.5; // until it is open

Q_SIGNALS:
    void changed();

private:
    Routine burst(qint64 amount);
    void open(qint64 amount);

    Element *m_shell = nullptr;
    Element *m_crown = nullptr;
    Element *m_cracks = nullptr;
    Element *m_hammer = nullptr;
    Element *m_prize = nullptr;
    Label *m_amount = nullptr;
    Element *m_rays = nullptr;
    Particles *m_sparks = nullptr;
    int m_look = 1;
    bool m_isSplit = false;
    bool m_isChosen = false;
    bool m_isJackpot = false;
    RoutineSlot m_burst;
};
