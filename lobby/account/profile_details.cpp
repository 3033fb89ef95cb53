#include "lobby/account/profile_details.h"

#include "core/formats.h"
#include "core/global_state.h"
#include "lobby/account/profile_panel.h"

void ProfileDetails::opened()
{
    OwnAccount::opened();
    m_matches->forgetGame();
    m_matches->open();
}

QString ProfileDetails::shownName() const
{
    constexpr int Longest = 12;
    return isFromSocialNetwork() ? name() : GameUtil::truncateText(name(), Longest);
}

bool ProfileDetails::hasPassword()
{
    return !GlobalState::loginType.isEmpty() && !isFromSocialNetwork();
}

void ProfileDetails::openRecharge()
{
    close();
    shell<ProfilePanel>()->openRecharge();
}
