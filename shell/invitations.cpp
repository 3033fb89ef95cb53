#include "shell/invitations.h"

#include "core/notices.h"
#include "engine/random.h"
#include "net/server_connection.h"

#include <cmath>

using namespace Qt::StringLiterals;

static constexpr double WaitSeconds = 10;
static constexpr int MostGuests = 10;

QList<ZonePlayer> readZonePlayers(InMessage &list)
{
    QList<ZonePlayer> players;
    for (int left = list.readShort(); left > 0 && list.isOk(); --left) {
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
        players << player;
    }
    return players;
}

void Invitations::sendInvite()
{
    const double now = FrameClock::instance().bootTime();
    if (now < m_waitEnd) {
        GameUtil::showMessage(
            u"Bạn phải chờ %1 giây nữa mới có thể tiếp tục mời người chơi khác."_s.arg(
                std::ceil(m_waitEnd - now)));
        return;
    }
    m_waitEnd = now + WaitSeconds;
    server().tell(OutMessage("LIST_ZONE_PLAYER"), this, [this](InMessage &reply) {
        const QList<ZonePlayer> players = readZonePlayers(reply);
        if (!reply.isOk())
            return;
        if (players.isEmpty())
            GameUtil::showMessage(u"Hiện không có ai để mời."_s);
        else
            invite(players.mid(0, 1 + randomBelow(MostGuests)));
    });
}

void Invitations::invite(const QList<ZonePlayer> &players)
{
    const auto isTold = std::make_shared<bool>(false);
    const auto onAccepted = [=](InMessage &) {
        if (!std::exchange(*isTold, true))
            GameUtil::showMessage(u"Gửi lời mời thành công"_s);
    };
    for (const ZonePlayer &player : players)
        server().tell(OutMessage("INVITE").writeAscii(player.name), this, onAccepted);
}
