#pragma once

#include "core/chat_lines.h"
#include "engine/callback.h"

#include <QHash>

#include <list>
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
    ~Letters() override;

    std::shared_ptr<Conversation> with(qint64 partner, const QString &name);
    // Several can be on their way. The writer hears whether the server has taken his letter, or why it refused
    // it. Once taken it stands in its conversation, if there is one.
    using OnEnd = Callback<bool, QString>;
    void write(const QString &to, const QString &text, const OnEnd &onEnd,
               const std::shared_ptr<Conversation> &conversation = {});

private:
    struct Sent;
    void hear(const std::pair<qint64, ChatLine> &letter);
    void end(const Sent &letter, bool isTaken, const QString &refusal = {});

    QHash<qint64, std::weak_ptr<Conversation>> m_conversations;
    std::list<Sent> m_underWay; // the oldest first
};
