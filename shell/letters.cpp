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
    server().ask(question, this, [=, this](InMessage &reply) {
        auto page = readChatPage(reply);
        if (!page)
            return;
        for (ChatLine &line : *page)
            line.text = GameUtil::stripTags(line.text);
        lines.addOlder(*page, held);
    });
}

Letters::Letters(QObject *shell) : QObject(shell)
{
    server().listen("PM.CREATE", this, [this](InMessage &push) {
        const qint64 partner = push.readLong();
        const ChatLine line{push.readAscii(), GameUtil::stripTags(push.readString())};
        const auto conversation = m_conversations.value(partner).lock();
        if (push.isOk() && conversation)
            conversation->lines.add(line);
    });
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
    if (text.isEmpty() || m_isSending)
        return;
    m_isSending = true;
    // Whoever comes back to the conversation later finds the letter in what the server knows of it.
    const auto onReply = [=, this, to = std::weak_ptr(conversation)](InMessage &) {
        m_isSending = false;
        if (const auto open = to.lock()) {
            open->lines.add({GlobalState::accountName, GameUtil::stripTags(text)});
            Q_EMIT open->sent(text);
        }
    };
    server().send(OutMessage("PM.CREATE").writeAscii(conversation->name).writeString(text), this,
                  onReply, [this](RequestEnd) { m_isSending = false; });
}
