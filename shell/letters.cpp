#include "shell/letters.h"

#include "core/ascii_field.h"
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
    OutMessage question("PM.LIST");
    question.writeByte(3).writeLong(partner).writeByte(lines.rowCount()).writeByte(PageSize);
    lines.askOlder(question, [](const ChatLine &line) {
        return ChatLine{line.sender, GameUtil::stripTags(line.text)};
    });
}

// What somebody has written: the player, if he is named as its sender.
static std::optional<std::pair<qint64, ChatLine>> readLetter(InMessage &push)
{
    const qint64 partner = push.readLong();
    const ChatLine line{push.readAscii(), push.readString()};
    const bool makesSense = quint64(partner) < 1ULL << 56 && isPrintable(line.sender);
    return push.isOk() && makesSense ? std::optional(std::pair(partner, line)) : std::nullopt;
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
        server().settle("PM.CREATE", m_onEnd->owner());
        end(line.text); // a server may have its own way with it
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

bool Letters::write(const QString &to, const QString &text, const Callback<QString> &onEnd)
{
    constexpr double Patience = 3;
    const double now = FrameClock::instance().unscaledTime();
    if (text.isEmpty() || (m_onEnd && now < m_sent + Patience))
        return false;
    if (m_onEnd) { // its answer may be lost
        server().forget("PM.CREATE", m_onEnd->owner());
        end({});
    }
    m_sent = now;
    m_onEnd = onEnd;
    server().send(OutMessage("PM.CREATE").writeAscii(to).writeString(text), onEnd.owner(),
                  [=, this](InMessage &) { end(text); }, [this](RequestEnd) { end({}); });
    return true;
}

void Letters::end(const QString &sent)
{
    if (const auto onEnd = std::exchange(m_onEnd, {}))
        (*onEnd)(sent);
}
