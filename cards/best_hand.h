#pragma once

#include "core/pop_up.h"
#include "engine/controller.h"
#include "engine/label.h"

// The event of the best hand of the day: a button that the player can push aside, and a panel with
// his own best hand at this game and the rules.
class BestHand : public Controller {
    Q_OBJECT
    QML_NAMED_ELEMENT(BestHandElement)
    Q_PROPERTY(Element *button MEMBER m_button)
    Q_PROPERTY(PopUp *panel MEMBER m_panel)
    Q_PROPERTY(Label *hand MEMBER m_hand)
    Q_PROPERTY(Label *rules MEMBER m_rules)
    Q_PROPERTY(Game game MEMBER m_game)

public:
    enum Game { TienLen, MauBinh, Phom };
    Q_ENUM(Game)

    using Controller::Controller;

    Q_INVOKABLE void open();

protected:
    void created() override;

private:
    void moveAside();

    Element *m_button = nullptr;
    PopUp *m_panel = nullptr;
    Label *m_hand = nullptr;
    Label *m_rules = nullptr;
    Game m_game = TienLen;
};
