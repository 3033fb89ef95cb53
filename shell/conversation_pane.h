#pragma once

#include "engine/controller.h"
#include "engine/input_field.h"
#include "shell/letters.h"

// Shows a conversation with another player, and takes what is written next. It lets go of it when it
// is hidden; what was typed waits in the field until that player is written to again, or another one.
class ConversationPane : public Controller {
    Q_OBJECT
    QML_NAMED_ELEMENT(ConversationPaneElement)
    Q_PROPERTY(InputField *field MEMBER m_field)
    Q_PROPERTY(ChatLines *lines READ lines NOTIFY linesChanged)

public:
    using Controller::Controller;

    void open(qint64 partner, const QString &name);
    // A letter to that player has been begun.
    bool holdsDraftFor(qint64 partner) const { return partner == m_partner && !m_field->text().isEmpty(); }

    Q_INVOKABLE void loadOlder();
    Q_INVOKABLE void send();

Q_SIGNALS:
    void linesChanged();

protected:
    void becameHidden() override { hold(nullptr); }

private:
    void hold(const std::shared_ptr<Conversation> &conversation);
    ChatLines *lines() const { return m_conversation ? &m_conversation->lines : nullptr; }

    InputField *m_field = nullptr;
    std::shared_ptr<Conversation> m_conversation;
    qint64 m_partner = 0; // the last one, also while it is hidden
};
