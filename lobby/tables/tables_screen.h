#pragma once

#include "core/global_state.h"
#include "engine/controller.h"
#include "engine/label.h"
#include "shell/chat.h"

// A screen between the lobby and the tables of a game.
class TablesScreen : public Controller {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("Each kind of tables has one of its own")
    Q_PROPERTY(Chat *chat READ chat CONSTANT)
    Q_PROPERTY(Element *cover MEMBER m_cover)
    Q_PROPERTY(Label *title MEMBER m_title)

public:
    using Controller::Controller;

    Q_INVOKABLE void back();
    Q_INVOKABLE void showChatBox();
    Q_INVOKABLE void openSetting();
    Q_INVOKABLE void showRechargePanel();

    // Over the screen while the player is on his way; only the way back stays open.
    Element *cover() const { return m_cover; }
    // What other screens have left, or a refusal.
    void showPendingNotices();

protected:
    void created() override;
    // By somebody who is logged in.
    virtual void entered() = 0;
    virtual void beInvited(const Invitation &invitation) = 0;
    // He has asked for a seat, and the answer may be on its way.
    virtual bool mayBeSeated() const = 0;

private:
    static Chat *chat();

    Element *m_cover = nullptr;
    Label *m_title = nullptr;
};
