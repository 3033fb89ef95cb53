#include "shell/chat_box.h"

#include "core/global_state.h"
#include "engine/scenes.h"
#include "shell/quick_phrases.h"

ChatBox::ChatBox(QQuickItem *parent) : Controller(parent)
{
    // The next scene may have another table, or none.
    connect(&Scenes::instance(), &Scenes::loaded, this, [this] {
        m_window->hide();
        tabs[Chat::Table]->setEnabled(false);
    });
}

void ChatBox::showChatBox(Chat::Channel channel)
{
    for (const auto each : {Chat::General, Chat::Private, Chat::Table})
        fields[each]->setText({});
    if (channel != Chat::Private)
        tabs[Chat::Table]->setEnabled(channel == Chat::Table);
    m_phrases = quickPhrases(GlobalState::gameCode);
    Q_EMIT phrasesChanged();
    tabs[channel]->setChecked(true);
    openTab(channel); // also when the tab was on already
    if (!m_window->isOpen())
        m_window->open();
    Q_EMIT opened();
}

void ChatBox::openTab(Chat::Channel channel)
{
    m_emoticons->hide();
    chat()->loadChatData(channel);
}

void ChatBox::send(Chat::Channel channel)
{
    chat()->say(channel, fields[channel]->text());
    fields[channel]->setText({});
}

void ChatBox::sendPhrase(const QString &phrase)
{
    chat()->say(Chat::Table, phrase);
    close();
}

void ChatBox::sendEmoticon(const QString &code)
{
    chat()->sendEmoticon(code);
    close();
}
