#pragma once

#include "core/global_state.h"
#include "engine/label.h"
#include "lobby/tables/table_creation.h"
#include "lobby/tables/table_entry.h"
#include "lobby/tables/table_places.h"
#include "shell/chat.h"

// The screen between the lobby and the tables of a game: the player chooses for how much he plays.
class TableList : public Controller {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(TablePlaces *places READ places CONSTANT)
    Q_PROPERTY(TableEntry *entry READ entry CONSTANT)
    Q_PROPERTY(Chat *chat READ chat CONSTANT)
    Q_PROPERTY(TableCreation *creation MEMBER m_creation)
    Q_PROPERTY(Element *cover MEMBER m_cover)
    Q_PROPERTY(Label *title MEMBER m_title)

public:
    explicit TableList(QQuickItem *parent = nullptr);

    // Null while another scene is open.
    static TableList *instance();

    Q_INVOKABLE void back();
    Q_INVOKABLE void showChatBox();
    Q_INVOKABLE void openSetting();
    Q_INVOKABLE void showRechargePanel();

    TablePlaces *places() { return &m_places; }
    TableEntry *entry() { return &m_entry; }
    TableCreation *creation() const { return m_creation; }
    // Over the screen while the player is on his way; only the way back stays open.
    Element *cover() const { return m_cover; }
    // What other screens have left, or a refusal.
    void showPendingNotices();

protected:
    void created() override;

private:
    static Chat *chat();
    void beInvited(const Invitation &invitation);

    TablePlaces m_places{this};
    TableEntry m_entry{this};
    TableCreation *m_creation = nullptr;
    Element *m_cover = nullptr;
    Label *m_title = nullptr;
};
