#include "shell/pushes.h"

#include "core/ascii_field.h"
#include "core/formats.h"
#include "core/global_state.h"
#include "core/notices.h"
#include "core/open_table.h"
#include "core/pots.h"
#include "engine/device/settings.h"
#include "net/server_connection.h"

static void hearBalance(InMessage &push)
{
    const int slot = push.readByte();
    const qint64 chip = push.readLong();
    const qint64 man = push.readLong();
    if (!push.isOk())
        return;
    if (slot < 0) { // of the player's own account, not of a seat
        GlobalState::setMoney(Money::Chip, chip);
        GlobalState::setMoney(Money::Man, man);
    }
    for (OpenTable *table : OpenTable::of(GlobalState::gameCode))
        table->balanceChanged(slot, chip, man);
}

static void hearPots(InMessage &push)
{
    push.readByte();
    const auto pots = readPots(push);
    if (pots && GlobalState::isLoggedIn) // a visitor sees pots that are made up
        Pots::instance().change(*pots);
}

static void hearGameExit(InMessage &push)
{
    push.readByte();
    const qint64 amount = push.readLong();
    const QString game = push.readString();
    if (push.isOk())
        Q_EMIT GlobalState::events().gameExit(game, int(amount));
}

static void hearAlert(InMessage &push)
{
    const QString text = push.readString();
    if (push.isOk())
        GameUtil::showMessage(GameUtil::stripTags(text));
}

static void hearUnread(InMessage &push)
{
    const int count = push.readInt();
    if (push.isOk())
        GlobalState::setUnread(count);
}

static std::optional<Invitation> readInvitation(InMessage &push)
{
    Invitation invitation;
    invitation.host = push.readAscii();
    invitation.table.game = GlobalState::gameCode;
    invitation.table.zone = push.readByte();
    invitation.table.number = push.readShort();
    invitation.table.password = push.readString();
    push.readByte();
    invitation.table.betLevel = push.readByte();
    return push.isOk() && isPrintable(invitation.host) ? std::optional(invitation) : std::nullopt;
}

static void hearInvitation(const Invitation &invitation)
{
    const bool isWanted = stored<int>(QStringLiteral("invite")) != 1;
    if (isWanted)
        Q_EMIT GlobalState::events().invited(invitation);
}

void hearPushes(QObject *shell)
{
    server().listen("BALANCE_CHANGED", shell, hearBalance);
    server().listen("MINIGAME.POT_CHANGED", shell, hearPots);
    server().listen("GAME.EXIT", shell, hearGameExit);
    server().listen("ALERT", shell, hearAlert);
    server().listen("PM.UNREAD", shell, hearUnread);
    server().listen("INVITE", shell, readInvitation, hearInvitation);
}
