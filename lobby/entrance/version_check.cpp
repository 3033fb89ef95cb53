/*
 * Asks the server about maintenance first, and about a newer version only when there is none to
 * tell of. Both answers begin alike and are read by readNotice, and what they say is shown in the
 * same dialog, which for a new version also gets a way to its page. Both questions are asked
 * quietly.
 */
#include "lobby/entrance/version_check.h"

#include "core/content.h"
#include "core/formats.h"
#include "core/notices.h"
#include "engine/device/device.h"
#include "net/server_connection.h"
#include "shell/dialogs.h"

using namespace Qt::StringLiterals;

namespace {

struct Notice {
    QString text;
    bool canWait;
};

// The beginning of both answers; none when there is nothing to tell.
std::optional<Notice> readNotice(InMessage &reply)
{
    // The flags are texts: "1" then "0" gives a notice that can wait, "1" then "1" one that can't.
    // All three are read before anything is decided, for the caller may read on behind them.
    const bool isGiven = reply.readString() == u"1";
    const bool canWait = reply.readString() == u"0";
    const QString text = GameUtil::stripTags(reply.readString());
    return reply.isOk() && isGiven ? std::optional(Notice{text, canWait}) : std::nullopt;
}

void onNewVersionReply(InMessage &reply)
{
    const std::optional<Notice> notice = readNotice(reply);
    const QString address = reply.readString();
    if (!notice || !reply.isOk())
        return;
    shell<Dialogs>()->showCheckVer(notice->text, notice->canWait,
                                   [=] { GameUtil::openPage(address); });
}

void checkNewUpdate(QObject *lobby)
{
    OutMessage question("APP.NEW_VERSION");
    question.writeString(GameUtil::platformName).writeString(GameUtil::brandTag);
    question.writeString(Device::instance().packageId());
    question.writeString(Device::instance().applicationVersion());
    server().askQuietly(question, lobby, onNewVersionReply);
}

} // namespace

Routine checkVersion(QObject *lobby)
{
    co_await seconds(1);
    co_await server().connect();
    OutMessage question("APP.MAINTAIN");
    question.writeString(GameUtil::platformName).writeString(GameUtil::brandTag);
    server().askQuietly(question, lobby, [=](InMessage &reply) {
        if (const std::optional<Notice> notice = readNotice(reply))
            shell<Dialogs>()->showCheckVer(notice->text, notice->canWait, {});
        else if (reply.isOk())
            checkNewUpdate(lobby);
    });
}
