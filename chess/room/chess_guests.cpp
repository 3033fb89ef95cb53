/*
 * Lists the players who can be asked to a board and sends the invitations. open empties the lists
 * before it shows the panel, so that nobody from the last time stands there while the new answer
 * is on its way.
 */
#include "chess/room/chess_guests.h"

#include "core/avatars.h"
#include "core/formats.h"
#include "net/server_connection.h"

using namespace Qt::StringLiterals;

void ChessGuests::open()
{
    m_players.clear();
    m_gone.clear();
    m_invited.clear();
    Q_EMIT changed();
    Q_EMIT goneChanged();
    m_panel->open();
    m_request.ask(OutMessage("LIST_ZONE_PLAYER"), readZonePlayers, [this](const auto &players) {
        m_players = players;
        Q_EMIT changed();
    });
}

// His row stays under the finger for a moment, or the second of two taps would ask somebody else.
void ChessGuests::invite(const QString &name)
{
    // m_gone is filled only after 0.2 seconds, so m_invited has to stop a second tap until then.
    if (m_invited.contains(name))
        return;
    m_invited << name;
    server().tell(OutMessage("INVITE").writeAscii(name), this);
    callLater(this, 0.2, [=, this] {
        m_gone << name;
        Q_EMIT goneChanged();
    });
}

QVariantList ChessGuests::players() const
{
    QVariantList players;
    for (const ZonePlayer &player : m_players) {
        players << QVariantMap{{u"name"_s, player.name},
                               {u"chips"_s, GameUtil::formatMoneyFull(player.chips)},
                               {u"avatar"_s, GameUtil::avatarSource(player.avatar)}};
    }
    return players;
}
