#include "shell/chat.h"

#include "core/ascii_field.h"
#include "core/global_state.h"
#include "core/open_table.h"

using namespace Qt::StringLiterals;

const QStringList Chat::emoticons{
    u"smile"_s, u"laugh"_s, u"wink"_s,  u"tongue"_s, u"love"_s,
    u"cool"_s,  u"cry"_s,   u"sweat"_s, u"angry"_s,  u"shock"_s,
    u"dizzy"_s, u"sleepy"_s, u"ghost"_s, u"pray"_s,  u"clap"_s,
    u"thumb"_s, u"cheer"_s, u"beer"_s,  u"money"_s,  u"bomb"_s,
};

QString Chat::pictureOf(const QString &emoticon)
{
    return emoticons.contains(emoticon)
               ? u"qrc:/Shell/art/emoticons/ico_emo_%1.svg"_s.arg(emoticon)
               : QString();
}

Chat::Chat(QObject *shell) : QObject(shell)
{
    server().listen("CHAT.MSG", this, [this](InMessage &push) {
        push.readByte();
        const ChatLine line{push.readAscii(), push.readString()};
        if (push.isOk())
            m_general.add(line);
    });
    server().listen("BROADCAST", this, readBroadcast, std::bind_front(&Chat::hear, this));
}

std::optional<Chat::Broadcast> Chat::readBroadcast(InMessage &push)
{
    const Broadcast broadcast{push.readAscii(), push.readString(), push.readAscii(), push.readByte()};
    return push.isOk() && isPrintable(broadcast.name) ? std::optional(broadcast) : std::nullopt;
}

void Chat::loadChatData(Channel channel, ServerConnection::How how)
{
    ChatLines *lines = this->lines(channel);
    if (channel == m_current && lines->page() != ChatLines::Missing)
        return;
    m_current = channel;
    m_start.stop();
    if (channel == Private)
        return; // its messages are asked for by player
    lines->clear();
    lines->setPage(ChatLines::Awaited);
    m_start = callLater(this, 3, [=, this] { loadOlder(channel); }); // a server may follow without a word
    server().tell(OutMessage("CHAT.SUBS").writeByte(channel).writeLong(0), this, [this](InMessage &) {
        if (!m_start.isRunning())
            return;
        m_start.stop();
        loadOlder(*m_current);
    }, [=, this](RequestEnd) {
        if (channel != m_current)
            return;
        m_start.stop();
        lines->setPage(ChatLines::Missing); // the next one who looks tries again
    }, how);
}

void Chat::loadOlder(Channel channel)
{
    if (lines(channel)->page() == ChatLines::Missing && lines(channel)->rowCount() == 0)
        return loadChatData(channel); // it may not be followed either
    constexpr int PageSize = 80;
    OutMessage question("CHAT.LOAD");
    question.writeByte(channel).writeByte(lines(channel)->rowCount()).writeByte(PageSize).writeLong(0);
    if (channel != Table)
        return lines(channel)->askOlder(question);
    // The server keeps emoticons by their codes.
    lines(channel)->askOlder(question, [](const ChatLine &line) {
        return ChatLine{line.sender, line.text, pictureOf(line.text)};
    });
}

void Chat::say(Channel channel, const QString &text)
{
    if (text.isEmpty())
        return;
    if (channel == Table) {
        broadcast(QuickMessage, text, {});
        return;
    }
    server().tell(OutMessage("CHAT.SEND").writeString(text).writeByte(channel).writeLong(0), this);
}

void Chat::sendEmoticon(const QString &code)
{
    broadcast(Emoticon, code, code);
}

void Chat::broadcast(BroadcastType type, const QString &text, const QString &emoticon)
{
    server().tell(OutMessage("BROADCAST").writeString(text).writeAscii(emoticon).writeByte(type), this);
}

void Chat::hear(const Broadcast &broadcast)
{
    const auto &[name, text, emoticon, type] = broadcast;
    if (type == ForEverybody)
        m_general.add({name, text}, ChatLines::Broadcast);
    if (type != Emoticon && type != QuickMessage)
        return;
    const QString picture = type == Emoticon ? pictureOf(emoticon) : QString();
    m_table.add({name, text, picture});
    if (type == Emoticon && picture.isEmpty())
        return;
    for (OpenTable *table : OpenTable::of(GlobalState::gameCode))
        table->showChatPanels(name, text, type == Emoticon ? emoticon : QString());
}
