#include "shell/conversation_pane.h"

#include "shell/loading_control.h"

void ConversationPane::open(qint64 partner, const QString &name)
{
    m_field->setText({}); // it was meant for somebody else
    hold(shell<Letters>()->with(partner, name));
}

void ConversationPane::hold(const std::shared_ptr<Conversation> &conversation)
{
    const auto before = std::exchange(m_conversation, conversation); // until its lines are gone
    if (before)
        before->disconnect(this);
    if (conversation) {
        connect(conversation.get(), &Conversation::sent, this, [this](const QString &text) {
            if (m_field->text() == text)
                m_field->setText({});
        });
    }
    Q_EMIT linesChanged();
}

void ConversationPane::loadOlder()
{
    if (m_conversation)
        m_conversation->loadOlder();
}

void ConversationPane::send()
{
    if (m_conversation)
        shell<Letters>()->write(m_conversation, m_field->text());
}
