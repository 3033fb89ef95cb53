#include "shell/conversation_pane.h"

#include "shell/refusals.h"
#include "shell/shell.h"

using namespace Qt::StringLiterals;

void ConversationPane::open(qint64 partner, const QString &name)
{
    if (std::exchange(m_partner, partner) != partner)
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

void ConversationPane::send()
{
    const QString text = m_field->text();
    if (!m_conversation || text.isEmpty())
        return;
    m_field->setText({});
    const auto onEnd = [=, this, to = m_conversation](bool isTaken, const QString &refusal) {
        if (isTaken)
            return;
        if (to == m_conversation && m_field->isVisible() && m_field->text().isEmpty()) {
            m_field->setText(text);
            return;
        }
        const QString loss = u"Chưa gửi được tin nhắn cho %1: “%2”"_s.arg(to->name, text);
        tellAside(refusal.isEmpty() ? loss : refusal + u'\n' + loss); // in place of the reason alone
    };
    shell<Letters>()->write(m_conversation->name, text, {this, onEnd}, m_conversation);
}
