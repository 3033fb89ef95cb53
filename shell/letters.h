#pragma once

#include "core/chat_lines.h"
#include "engine/callback.h"

#include <QHash>

#include <memory>

// In a list of letters: what was written last, and the other player, whoever of the two wrote it.
struct Letter {
    qint64 time = 0; // in milliseconds since 1970
    qint64 partner = 0;
    QString name;
    int avatar = 0;
    QString text = {};
    bool isOnline = false;
};

std::optional<QList<Letter>> readLetters(InMessage &message);

// What the player and another one have written to each other.
class Conversation {
public:
    Conversation(qint64 partner, const QString &name) : partner(partner), name(name) {}

    void loadOlder();

    const qint64 partner;
    const QString name;
    ChatLines lines;
};

// Hears what others write to the player, whatever is on the screen, and holds the conversations that
// somebody looks at: two views of the same one show the same lines.
class Letters : public QObject {
    Q_OBJECT

public:
    explicit Letters(QObject *shell);

    std::shared_ptr<Conversation> with(qint64 partner, const QString &name);
    // One letter at a time: until the server has answered, or has told it back, a further one is not
    // taken. Its writer, who lives as long as the shell, hears what was sent, or an empty text.
    bool write(const QString &to, const QString &text, const Callback<QString> &onEnd);

private:
    void hear(InMessage &push);
    void end(const QString &sent);

    QHash<qint64, std::weak_ptr<Conversation>> m_conversations;
    std::optional<Callback<QString>> m_onEnd; // of the letter on its way
    double m_sent = 0; // when it was
};
