#pragma once

#include "core/chat_lines.h"
#include "engine/controller.h"
#include "engine/input_field.h"

// The chat beside a floating window of bets: that of all players, or one in which only the player
// himself reads what he says. One chat is open at a time, of these and the shell's.
class BetChat : public Controller {
    Q_OBJECT
    QML_NAMED_ELEMENT(BetChatElement)
    Q_PROPERTY(bool forAll MEMBER m_isForAll NOTIFY chosen)
    Q_PROPERTY(ChatLines *lines READ lines NOTIFY chosen)
    Q_PROPERTY(InputField *field MEMBER m_field)

public:
    using Controller::Controller;

    ChatLines *lines();

    // Opens it, or closes it when it is open.
    Q_INVOKABLE void change();
    Q_INVOKABLE void loadOlder();
    Q_INVOKABLE void say();
    Q_INVOKABLE void sayPhrase(const QString &phrase);

Q_SIGNALS:
    void chosen();

private:
    bool m_isForAll = false;
    ChatLines m_lines;
    InputField *m_field = nullptr;
};
