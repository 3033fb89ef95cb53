#pragma once

#include "core/pop_up.h"
#include "engine/input_field.h"
#include "engine/toggle.h"
#include "shell/chat.h"
#include "shell/shell.h"

// The chat window: a tab for everybody, one for private messages, one for the players of a table.
// A tab is known by its channel, and each has a field of its own, so that nothing typed for one
// goes to another.
class ChatBox : public Controller {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(PopUp *window MEMBER m_window)
    Q_PROPERTY(Element *emoticons MEMBER m_emoticons)
    Q_PROPERTY(Chat *chat READ chat CONSTANT)
    Q_PROPERTY(QStringList phrases MEMBER m_phrases NOTIFY phrasesChanged)

public:
    static constexpr QLatin1StringView File{"Shell/ChatBoxView.qml"};
    static constexpr auto InLayer = Shell::Layer::Panels;

    BOUND_LIST(Toggle, Chat::Channel, tabs)
    BOUND_LIST(InputField, Chat::Channel, fields)

    explicit ChatBox(QQuickItem *parent = nullptr);

    void showChatBox(Chat::Channel channel);
    void close() { m_window->close(); }

    // A tab has been turned on, by a tap or by code.
    Q_INVOKABLE void openTab(Chat::Channel channel);
    Q_INVOKABLE void send(Chat::Channel channel);
    // These show over the seat of the player, so the window makes way.
    Q_INVOKABLE void sendPhrase(const QString &phrase);
    Q_INVOKABLE void sendEmoticon(const QString &code);

Q_SIGNALS:
    void opened();
    void phrasesChanged();

private:
    static Chat *chat() { return shell<Chat>(); }

    PopUp *m_window = nullptr;
    Element *m_emoticons = nullptr;
    QStringList m_phrases;
};
