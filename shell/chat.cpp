#include "shell/chat.h"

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
    server().listen("BROADCAST", this, [this](InMessage &push) {
        const QString name = push.readAscii();
        const QString text = push.readString();
        const QString emoticon = push.readAscii();
        const int type = push.readByte();
        if (push.isOk())
            showBroadcastMessage(type, name, text, emoticon);
    });
}

void Chat::loadChatData(Channel channel)
{
    if (channel == m_current)
        return;
    m_current = channel;
    m_patience.stop();
    server().settle("CHAT.SUBS", this); // nobody waits for the channel before
    if (channel == Private)
        return; // its messages are asked for by player
    lines(channel)->clear();
    lines(channel)->await(true);
    const auto begin = [=, this] {
        m_patience.stop();
        loadOlder(channel);
    };
    server().ask(OutMessage("CHAT.SUBS").writeByte(channel).writeLong(0), this,
                 [=](InMessage &) { begin(); }, std::bind_front(&Chat::onFailed, this, channel));
    // A server may follow without a word.
    m_patience = callLater(this, 3, [=, this] {
        server().settle("CHAT.SUBS", this);
        begin();
    });
}

void Chat::onFailed(Channel channel, RequestEnd how)
{
    if (how == RequestEnd::Replaced)
        return; // a newer question waits
    lines(channel)->await(false);
    m_patience.stop();
    m_current.reset(); // the next one who looks tries again
}

void Chat::loadOlder(Channel channel)
{
    constexpr int PageSize = 80;
    if (!lines(channel)->takesOlder())
        return;
    const int held = lines(channel)->rowCount();
    OutMessage question("CHAT.LOAD");
    question.writeByte(channel).writeByte(held).writeByte(PageSize).writeLong(0);
    lines(channel)->await(true);
    const auto onReply = [=, this](InMessage &reply) {
        lines(channel)->await(false);
        if (const auto page = readChatPage(reply))
            lines(channel)->addOlder(*page, held);
    };
    server().ask(question, this, onReply, std::bind_front(&Chat::onFailed, this, channel));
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
    server().send(OutMessage("BROADCAST").writeString(text).writeAscii(emoticon).writeByte(type));
}

void Chat::showBroadcastMessage(int type, const QString &name, const QString &text,
                                const QString &emoticon)
{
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
