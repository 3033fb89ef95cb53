#include "shell/letters.h"

#include "core/formats.h"
#include "core/global_state.h"
#include "net/server_connection.h"

std::optional<QList<Letter>> readLetters(InMessage &message)
{
    QList<Letter> letters;
    for (int left = message.readByte(); left > 0 && message.isOk(); --left) {
        Letter letter{message.readLong(), message.readLong(), message.readAscii(),
                      message.readShort()};
        message.readAscii();
        message.readLong(); // when the partner was last here
        letter.text = message.readString();
        message.readByte();
        letter.isOnline = message.readByte() == 1;
        letters << letter;
    }
    return message.isOk() ? std::optional(letters) : std::nullopt;
}

void Conversation::loadOlder()
{
    constexpr int PageSize = 15;
    if (!lines.takesOlder())
        return;
    const int held = lines.rowCount();
    OutMessage question("PM.LIST");
    question.writeByte(3).writeLong(partner).writeByte(held).writeByte(PageSize);
    lines.await(true);
    server().ask(question, this, [=, this](InMessage &reply) {
        lines.await(false);
        auto page = readChatPage(reply);
        if (!page)
            return;
        for (ChatLine &line : *page)
            line.text = GameUtil::stripTags(line.text);
        lines.addOlder(*page, held);
    }, [this](RequestEnd) { lines.await(false); });
}

// What somebody has written: the player, if he is named as its sender.
static std::optional<std::pair<qint64, ChatLine>> readLetter(InMessage &push)
{
    const qint64 partner = push.readLong();
    const ChatLine line{push.readAscii(), push.readString()};
    return push.isOk() ? std::optional(std::pair(partner, line)) : std::nullopt;
}

Letters::Letters(QObject *shell) : QObject(shell)
{
    server().listen("PM.CREATE", this, [this](InMessage &push) { hear(push); },
                    [](InMessage &push) { return readLetter(push).has_value(); });
}

void Letters::hear(InMessage &push)
{
    const auto letter = readLetter(push);
    if (!letter)
        return;
    const auto &[partner, line] = *letter;
    if (const auto conversation = m_conversations.value(partner).lock())
        conversation->lines.add({line.sender, GameUtil::stripTags(line.text)});
    if (m_onEnd && line.sender == GlobalState::accountName) {
        m_text = line.text; // a server may have its own way with it
        server().settle("PM.CREATE", this);
        end(true);
    }
}

std::shared_ptr<Conversation> Letters::with(qint64 partner, const QString &name)
{
    std::shared_ptr<Conversation> conversation = m_conversations.value(partner).lock();
    if (!conversation) {
        conversation = std::make_shared<Conversation>(partner, name);
        m_conversations.insert(partner, conversation);
        conversation->loadOlder();
    }
    return conversation;
}

void Letters::write(const std::shared_ptr<Conversation> &conversation, const QString &text)
{
    // Whoever comes back to the conversation later finds the letter in what the server knows of it.
    write(conversation->name, text, {this, [=, to = std::weak_ptr(conversation)](bool isSent) {
        const auto open = to.lock();
        if (!open || !isSent)
            return;
        open->lines.add({GlobalState::accountName, GameUtil::stripTags(m_text)}, ChatLines::Answer);
        Q_EMIT open->sent(text);
    }});
}

bool Letters::write(const QString &to, const QString &text, const Callback<bool> &onEnd)
{
    if (text.isEmpty() || m_onEnd)
        return false;
    m_text = text;
    m_onEnd = onEnd;
    server().send(OutMessage("PM.CREATE").writeAscii(to).writeString(text), this,
                  [this](InMessage &) { end(true); }, [this](RequestEnd) { end(false); });
    return true;
}

void Letters::end(bool isSent)
{
    if (const auto onEnd = std::exchange(m_onEnd, {}))
        (*onEnd)(isSent);
}
