#include "lobby/account/profile_details.h"

#include "core/avatars.h"
#include "core/formats.h"
#include "core/global_state.h"
#include "lobby/account/profile_panel.h"

// His name and his picture are those of the social network.
static bool isFromSocialNetwork()
{
    return GlobalState::loginType == u"fb";
}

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

QStringList ProfileDetails::avatars()
{
    QStringList avatars;
    for (int number = 0; number < GameUtil::AvatarCount; ++number)
        avatars << GameUtil::avatarSource(number);
    return avatars;
}

void ProfileDetails::openAvatars()
{
    if (!isFromSocialNetwork())
        m_avatarBox->open();
}

void ProfileDetails::chooseAvatar(const QString &source)
{
    m_avatarBox->close();
    GlobalState::chooseAvatar(source);
}

void ProfileDetails::openRecharge()
{
    close();
    shell<ProfilePanel>()->openRecharge();
}
