#pragma once

#include "core/global_state.h"
#include "engine/controller.h"
#include "engine/label.h"
#include "net/server_connection.h"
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

    // On a way to a table that tells whether it has led there. One at a time: until he is there, or has to
    // stay, whatever else he taps changes nothing.
    void setOut(RoutineOf<bool> way);
    // The last step of each: the table's entry, or CREATE_RULE for a new one.
    RoutineOf<bool> takeSeat(OutMessage request, KnownTable table,
                             ServerConnection::How how = ServerConnection::Openly);

    // Over the screen while the player is on his way; only the way back stays open.
    Element *cover() const { return m_cover; }

protected:
    void created() override;
    // By somebody who is logged in, and doesn't go back to his match.
    virtual void entered() = 0;
    virtual void beInvited(const Invitation &invitation) = 0;
    void offerGold();

private:
    static Chat *chat();
    // What other screens have left, or a refusal.
    void showPendingNotices();
    Routine follow(RoutineOf<bool> way);

    void enter();
    void offerLostMatch(const QString &news);
    RoutineOf<bool> returnTo(KnownTable table);
    RoutineOf<bool> comeNearer(int zone);

    RoutineSlot m_way;
    bool m_offersMatch = false; // in a window that invitations use too
    bool m_mayBeSeated = false; // he has asked for it, and knows nothing of a refusal
    std::optional<QString> m_refusal; // of the last seat that he has asked for
    Element *m_cover = nullptr;
    Label *m_title = nullptr;
};
