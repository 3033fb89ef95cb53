#pragma once

#include "core/list_request.h"
#include "lobby/panels/tabbed_panel.h"
#include "lobby/players/player_search.h"
#include "shell/conversation_pane.h"

// The player's mail: a tab for each kind of letters, and the conversation that a letter or the search
// for a player leads to.
class Inbox : public TabbedPanel {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(PlayerSearch *search MEMBER m_search)
    Q_PROPERTY(ConversationPane *conversation MEMBER m_conversation)
    Q_PROPERTY(View view MEMBER m_view NOTIFY viewChanged)
    Q_PROPERTY(QString partner MEMBER m_partner NOTIFY viewChanged)
    Q_PROPERTY(QString face MEMBER m_face NOTIFY viewChanged) // of the partner, if he shows one
    Q_PROPERTY(ListRequest *request READ request CONSTANT) // of the open tab
    Q_PROPERTY(QVariantMap rows MEMBER m_rows NOTIFY rowsChanged) // by their tabs
    Q_PROPERTY(bool hasPrevious READ hasPrevious NOTIFY rowsChanged)
    Q_PROPERTY(bool hasNext READ hasNext NOTIFY rowsChanged)

public:
    static constexpr QLatin1StringView File{"Lobby/InboxView.qml"};

    enum View { Lists, Search, Talk };
    Q_ENUM(View)

    using TabbedPanel::TabbedPanel;

    // Leads back to the lists first.
    void back() override;

    Q_INVOKABLE void openLetter(const QString &tab, int row);
    Q_INVOKABLE void writeNew();
    // Of what the portal writes.
    Q_INVOKABLE void previous() { askNotices(m_previous); }
    Q_INVOKABLE void next() { askNotices(m_next); }
    Q_INVOKABLE void openPage(const QString &address);

Q_SIGNALS:
    void viewChanged();
    void rowsChanged();

protected:
    void created() override;
    void opened() override;
    void fetch(const QString &tab) override;

private:
    void askNotices(int page);
    void showLetters(const QString &tab, const QList<Letter> &letters);
    void talkTo(qint64 partner, const QString &name, const QString &face);
    void setView(View view);
    ListRequest *request() { return &m_request; }
    bool hasPrevious() const { return m_previous >= 0; }
    bool hasNext() const { return m_next >= 0; }

    ListRequest m_request{this};
    PlayerSearch *m_search = nullptr;
    ConversationPane *m_conversation = nullptr;
    View m_view = Lists;
    QString m_partner;
    QString m_face;
    QHash<QString, QList<Letter>> m_letters;
    QVariantMap m_rows;
    int m_previous = -1;
    int m_next = -1;
};
