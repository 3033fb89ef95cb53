/*
 * Asks the server who looks for a game, takes a few from the head of its list and invites each by
 * name. All requests of one try have the same m_try as their receiver, and a new try gets a new
 * one. m_waitEnd is the time before which another try is turned down; a refusal or silence sets it
 * back to 0, so the player may try again at once.
 */
#include "shell/invitations.h"

#include "engine/random.h"
#include "net/server_connection.h"
#include "shell/refusals.h"

#include <cmath>

using namespace Qt::StringLiterals;

static constexpr double WaitSeconds = 10;
static constexpr int MostGuests = 10;

QList<ZonePlayer> readZonePlayers(InMessage &list)
{
    // Fields come in a fixed order, so those that nobody needs must be read too.
    return list.readRows(list.readShort(), [&] {
        ZonePlayer player;
        list.readLong(); // id
        player.name = list.readAscii();
        list.readByte();
        player.chips = list.readLong();
        list.readLong();
        list.readLong();
        list.readShort();
        list.readAscii();
        player.avatar = list.readShort();
        return player;
    });
}

void Invitations::endWait()
{
    // Must come before m_try is replaced, since the requests are found by its address.
    for (const Command command : {Command("LIST_ZONE_PLAYER"), Command("INVITE")})
        server().forget(command, m_try.get()); // a refusal would still be told
    m_waitEnd = 0;
    m_try = std::make_unique<QObject>();
}

void Invitations::sendInvite()
{
    const double now = FrameClock::instance().bootTime();
    if (now < m_waitEnd) {
        // Rounded up: 3.2 seconds left are told as 4, and the last moment as 1 rather than 0.
        tellAside(u"Bạn phải chờ %1 giây nữa mới có thể tiếp tục mời người chơi khác."_s.arg(
            std::ceil(m_waitEnd - now)));
        return;
    }
    endWait();
    m_waitEnd = now + WaitSeconds;
    const RoutineHandle patience = server().callWhenOverdue(m_try.get(), 3, [this] {
        m_waitEnd = 0;
        tellAside(u"Chưa tìm được người để mời. Vui lòng thử lại."_s);
    });
    const auto onReply = [=, this](InMessage &reply) {
        patience.stop();
        const QList<ZonePlayer> players = readZonePlayers(reply);
        if (!reply.isOk())
            return;
        if (players.isEmpty())
            tellAside(u"Hiện không có ai để mời"_s);
        else
            invite(players.mid(0, 1 + randomBelow(MostGuests)));
    };
    server().tell(OutMessage("LIST_ZONE_PLAYER"), m_try.get(), onReply, [=, this](RequestEnd) {
        patience.stop();
        m_waitEnd = 0;
    });
}

void Invitations::invite(const QList<ZonePlayer> &players)
{
    // All invitations of this round share the flag, so the first one accepted is told and the
    // others stay silent.
    const auto isTold = std::make_shared<bool>(false);
    const auto onAccepted = [=](InMessage &) {
        if (!std::exchange(*isTold, true))
            tellAside(u"Gửi lời mời thành công"_s);
    };
    for (const ZonePlayer &player : players)
        server().tell(OutMessage("INVITE").writeAscii(player.name), m_try.get(), onAccepted);
}
