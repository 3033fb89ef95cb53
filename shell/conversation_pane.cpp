#include "shell/conversation_pane.h"

#include "core/formats.h"
#include "core/global_state.h"
#include "shell/loading_control.h"

void ConversationPane::open(qint64 partner, const QString &name)
{
    m_field->setText({}); // it was meant for somebody else
    hold(shell<Letters>()->with(partner, name));
}

void ConversationPane::hold(const std::shared_ptr<Conversation> &conversation)
{
    const auto before = std::exchange(m_conversation, conversation); // until its lines are gone
    Q_EMIT linesChanged();
}

void ConversationPane::loadOlder()
{
    if (m_conversation)
        m_conversation->loadOlder();
}

// Whoever comes back to the conversation later finds the letter in what the server knows of it.
void ConversationPane::send()
{
    if (!m_conversation)
        return;
    const QString text = m_field->text();
    const auto onEnd = [=, this, to = std::weak_ptr(m_conversation)](const QString &sent) {
        const auto open = to.lock();
        if (!open || sent.isEmpty())
            return;
        open->lines.add({GlobalState::accountName, GameUtil::stripTags(sent)}, ChatLines::Answer);
        if (open == m_conversation && m_field->text() == text)
            m_field->setText({});
    };
    shell<Letters>()->write(m_conversation->name, text, {this, onEnd});
}
