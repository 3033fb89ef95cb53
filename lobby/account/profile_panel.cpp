#include "lobby/account/profile_panel.h"

#include "lobby/account/match_history_panel.h"
#include "lobby/account/profile_details.h"
#include "lobby/hall/lobby_control.h"

void ProfilePanel::profileArrived()
{
    OwnAccount::profileArrived();
    m_canChangePassword |= !phone().isEmpty();
    server().askQuietly(OutMessage("ACTIVE_BUTTON.SHOW"), this, [this](InMessage &reply) {
        const bool isOffered = reply.readInt() != 0;
        const QString label = reply.readString();
        if (!reply.isOk())
            return;
        m_verification = isOffered ? label : QString();
        Q_EMIT changed();
    });
}

void ProfilePanel::openDetails()
{
    auto *details = shell<ProfileDetails>();
    connect(details, &ProfileDetails::closed, this, &ProfilePanel::comeBack, Qt::UniqueConnection);
    details->open();
}

void ProfilePanel::comeBack()
{
    if (isOpen())
        opened();
}

void ProfilePanel::openHistory()
{
    shell<MatchHistoryPanel>()->open();
}

void ProfilePanel::openRecharge()
{
    connect(this, &ProfilePanel::closed, this, [] {
        if (LobbyControl *lobby = LobbyControl::instance())
            lobby->services()->openRecharge();
    }, Qt::SingleShotConnection);
    close();
}
