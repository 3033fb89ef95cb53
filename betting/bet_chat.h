#pragma once

#include "core/chat_lines.h"
#include "engine/controller.h"
#include "engine/input_field.h"

// The chat beside a floating window of bets: what the player says stands there for himself. One chat
// is open at a time, of these and the shell's.
class BetChat : public Controller {
    Q_OBJECT
    QML_NAMED_ELEMENT(BetChatElement)
    Q_PROPERTY(ChatLines *lines READ lines CONSTANT)
    Q_PROPERTY(InputField *field MEMBER m_field)

public:
    using Controller::Controller;

    ChatLines *lines() { return &m_lines; }

    // Opens it, or closes it when it is open.
    Q_INVOKABLE void change();
    Q_INVOKABLE void say();
    Q_INVOKABLE void sayPhrase(const QString &phrase);

private:
    ChatLines m_lines;
    InputField *m_field = nullptr;
};
