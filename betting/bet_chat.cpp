/*
 * Shows either the general chat, through the shell's Chat, or lines kept only in this object, and
 * sees to it that opening one chat closes the other.
 */
#include "betting/bet_chat.h"

#include "core/global_state.h"
#include "shell/chat_box.h"

ChatLines *BetChat::lines()
{
    return m_isForAll ? shell<Chat>()->lines(Chat::General) : &m_lines;
}

void BetChat::change()
{
    // Shared by all these chats. It may point to this very one, so visibility is read before
    // hiding.
    static QPointer<BetChat> open;
    const bool wasShown = isVisible();
    if (open)
        open->hide();
    shell<ChatBox>()->close();
    connect(shell<ChatBox>(), &ChatBox::opened, this, &BetChat::hide, Qt::UniqueConnection);
    setVisible(!wasShown);
    open = this;
    if (m_isForAll && !wasShown)
        shell<Chat>()->loadChatData(Chat::General);
}

void BetChat::loadOlder()
{
    if (m_isForAll)
        shell<Chat>()->loadOlder(Chat::General);
}

void BetChat::say()
{
    const QString text = m_field->text();
    if (text.isEmpty())
        return;
    if (m_isForAll)
        shell<Chat>()->say(Chat::General, text);
    else
        m_lines.add({.sender = GlobalState::accountName, .text = text});
    m_field->setText({});
}

void BetChat::sayPhrase(const QString &phrase)
{
    m_field->setText(phrase);
    say();
}
