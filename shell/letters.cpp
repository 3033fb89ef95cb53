/*
 * Reads letters from the server, shares out conversations and follows each letter of the player
 * until it has ended. The map holds conversations weakly, so one lives as long as a view or a
 * letter under way holds it. write() puts a Sent into m_underWay and uses its address as the
 * receiver of its request. An answer, a refusal, silence or the same letter heard back in hear()
 * brings it to end(), which removes it and tells the writer.
 */
#include "shell/letters.h"

#include "core/ascii_field.h"
#include "core/formats.h"
#include "core/global_state.h"
#include "net/server_connection.h"
#include "shell/refusals.h"

std::optional<QList<Letter>> readLetters(InMessage &message)
{
    const QList<Letter> letters = message.readRows(message.readByte(), [&] {
        // Inside braces the reads run from left to right, in the order of the message. As
        // arguments in round brackets they could run in any order.
        Letter letter{message.readLong(), message.readLong(), message.readAscii(),
                      message.readShort()};
        message.readAscii();
        message.readLong(); // when the partner was last here
        letter.text = message.readString();
        message.readByte();
        letter.isOnline = message.readByte() == 1;
        return letter;
    });
    // A list that was cut short is given up as a whole.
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
    // As an unsigned number a negative id becomes huge, -1 for example 2^64 - 1, so one comparison
    // turns down both ends.
    const bool makesSense = quint64(partner) < 1ULL << 56 && isPrintable(line.sender);
    return push.isOk() && makesSense ? std::optional(std::pair(partner, line)) : std::nullopt;
}

// Nothing more is heard of it once it has ended.
struct Letters::Sent : QObject {
    Sent(const QString &text, const OnEnd &onEnd, const std::shared_ptr<Conversation> &conversation)
        : text(text), onEnd(onEnd), conversation(conversation)
    {
    }
    void show() const
    {
        if (conversation)
            conversation->lines.add({GlobalState::accountName, GameUtil::stripTags(text)}, ChatLines::Answer);
    }

    const QString text;
    const OnEnd onEnd;
    const std::shared_ptr<Conversation> conversation;
};

// Stands here because the list can destroy its letters only where Sent is complete.
Letters::~Letters() = default;

Letters::Letters(QObject *shell) : QObject(shell)
{
    server().listen("PM.CREATE", this, readLetter, std::bind_front(&Letters::hear, this));
}

void Letters::hear(const std::pair<qint64, ChatLine> &letter)
{
    const auto &[partner, line] = letter;
    const auto conversation = m_conversations.value(partner).lock();
    // Without an open conversation a line always counts as news; otherwise add() says whether it
    // was new.
    const bool isNews =
        !conversation || conversation->lines.add({line.sender, GameUtil::stripTags(line.text)});
    if (line.sender != GlobalState::accountName || m_underWay.empty())
        return;
    // A server may tell him his letter in its own words, in place of an answer or behind it.
    const Sent &own = m_underWay.front();
    const bool isForHim = !own.conversation || own.conversation == conversation;
    if (!isForHim || (!isNews && line.text.simplified() != own.text.simplified()))
        return;
    if (!isNews)
        own.show();
    // Must come before end(), which destroys the letter whose address is used here.
    server().settle("PM.CREATE", &own);
    end(own, true);
}

std::shared_ptr<Conversation> Letters::with(qint64 partner, const QString &name)
{
    // Null both for a partner who was never asked for and for a conversation that nobody holds any
    // more.
    std::shared_ptr<Conversation> conversation = m_conversations.value(partner).lock();
    if (!conversation) {
        conversation = std::make_shared<Conversation>(partner, name);
        m_conversations.insert(partner, conversation);
        // Only a new conversation asks for its lines; a second view finds them there.
        conversation->loadOlder();
    }
    return conversation;
}

void Letters::write(const QString &to, const QString &text, const OnEnd &onEnd,
                    const std::shared_ptr<Conversation> &conversation)
{
    constexpr double Patience = 10; // a server may take its time
    // A list never moves its elements, so this reference holds in the callbacks below while other
    // letters come and go.
    Sent &letter = m_underWay.emplace_back(text, onEnd, conversation);
    const auto onAccepted = [this, &letter](InMessage &) {
        letter.show();
        end(letter, true);
    };
    server().tell(OutMessage("PM.CREATE").writeAscii(to).writeString(text), &letter, onAccepted,
                  [this, &letter](RequestEnd how) {
        // Only a refusal has words to pass on; any other end gives an empty text.
        end(letter, false, how == RequestEnd::Refused ? GameUtil::stripTags(server().refusal()) : QString());
    });
    server().callWhenOverdue(&letter, Patience, [this, &letter] {
        // Forgotten first, so that a late answer can't reach a letter that is gone. end() comes
        // last, because the line before it still needs the letter.
        server().forget("PM.CREATE", &letter);
        answerSilence("PM.CREATE", letter.onEnd.owner());
        end(letter, false);
    });
}

void Letters::end(const Sent &letter, bool isTaken, const QString &refusal)
{
    // Copied, because the next line destroys the letter that holds it. The callback runs last,
    // when the list is in order again, so it may write another letter.
    const OnEnd onEnd = letter.onEnd;
    // Compared by address, since two letters can have the same text.
    m_underWay.remove_if([&](const Sent &each) { return &each == &letter; });
    onEnd(isTaken, refusal);
}
