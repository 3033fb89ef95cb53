#include "shell/chat_box.h"

#include "core/global_state.h"
#include "engine/scenes.h"
#include "shell/quick_phrases.h"

ChatBox::ChatBox(QQuickItem *parent) : Controller(parent)
{
    // The next scene may have another table, or none.
    connect(&Scenes::instance(), &Scenes::loaded, this, [this] {
        m_chatBox->hide();
        chatTogList[Chat::Table]->setEnabled(false);
    });
}

void ChatBox::showChatBox(Chat::Channel channel)
{
    for (const auto each : {Chat::General, Chat::Private, Chat::Table})
        chatPanelIpfList[each]->setText({});
    if (channel != Chat::Private)
        chatTogList[Chat::Table]->setEnabled(channel == Chat::Table);
    m_phrases = quickPhrases(GlobalState::gameCode);
    Q_EMIT phrasesChanged();
    chatTogList[channel]->setChecked(true);
    changeChatTog(channel); // also when the tab was on already
    if (!m_chatBox->isOpen())
        m_chatBox->open();
}

void ChatBox::changeChatTog(Chat::Channel channel)
{
    m_chatEmoPanel->hide();
    chat()->loadChatData(channel);
}

void ChatBox::sendSMG(Chat::Channel channel)
{
    chat()->say(channel, chatPanelIpfList[channel]->text());
    chatPanelIpfList[channel]->setText({});
}

void ChatBox::sendPhrase(const QString &phrase)
{
    chat()->say(Chat::Table, phrase);
    closeChatPanel();
}

void ChatBox::sendEmoticon(const QString &code)
{
    chat()->sendEmoticon(code);
    closeChatPanel();
}
