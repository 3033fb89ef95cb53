#include "chess/room/chess_guests.h"

#include "core/avatars.h"
#include "core/formats.h"
#include "net/answer.h"

using namespace Qt::StringLiterals;

void ChessGuests::open()
{
    m_players.clear();
    m_gone.clear();
    m_invited.remove(0, std::exchange(m_sent, 0));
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
    if (m_invited.contains(name))
        return;
    m_invited << name;
    if (!m_sending.isRunning())
        m_sending.start(this, sendInvitations());
    callLater(this, 0.2, [=, this] {
        m_gone << name;
        Q_EMIT goneChanged();
    });
}

// One after the other, since answers carry no number.
Routine ChessGuests::sendInvitations()
{
    while (m_sent < m_invited.size()) {
        OutMessage invitation("INVITE");
        invitation.writeAscii(m_invited[m_sent++]);
        Answer answer;
        co_await answer.to(invitation);
    }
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
