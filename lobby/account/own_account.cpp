#include "lobby/account/own_account.h"

#include "core/avatars.h"
#include "core/count_up.h"
#include "core/formats.h"
#include "core/global_state.h"
#include "core/money_manager.h"
#include "engine/random.h"
#include "lobby/account/password_change.h"
#include "net/server_connection.h"
#include "shell/account_panels.h"

void OwnAccount::created()
{
    connect(&GlobalState::events(), &GlobalState::avatarChosen, this, &OwnAccount::changed);
    connect(&GlobalState::events(), &GlobalState::playerChanged, this, [this] {
        if (isOpen())
            profileArrived();
    });
    connect(&MoneyManager::instance(), &MoneyManager::balanceChanged, this, [this] {
        if (isOpen())
            countChips();
    });
}

void OwnAccount::opened()
{
    m_isKnown = false;
    m_vipPoints.clear();
    showChips(MoneyManager::instance().shownChips());
    Q_EMIT changed();
    Shell::instance()->askWhoPlays();
}

void OwnAccount::profileArrived()
{
    m_isKnown = true;
    showChips(GameUtil::formatMoney(MoneyManager::instance().balance()));
    Q_EMIT changed();
    askVipPoints();
}

void OwnAccount::showChips(const QString &amount)
{
    Tweens::instance().stopAllOf(m_chips);
    m_chips->setScaling(1);
    m_chips->setText(amount);
}

void OwnAccount::countChips()
{
    constexpr double LongestPause = 3;
    countUp(m_chips, MoneyManager::instance().balance(), 0.5, 1.2).delay(LongestPause * randomUnit());
}

void OwnAccount::askVipPoints()
{
    OutMessage question("CASH_OUT.GET_PLAYER_VIP_POINT");
    question.writeString(GlobalState::accountName.toLower());
    server().ask(question, this, [this](InMessage &reply) {
        reply.readString();
        const int points = reply.readInt();
        if (!reply.isOk())
            return;
        m_vipPoints = QString::number(points);
        Q_EMIT changed();
    });
}

QString OwnAccount::name() const
{
    return m_isKnown ? GlobalState::accountName : QString();
}

QString OwnAccount::avatar()
{
    return GlobalState::ownAvatarSprite;
}

QStringList OwnAccount::avatars()
{
    QStringList avatars;
    for (int number = 0; number < GameUtil::AvatarCount; ++number)
        avatars << GameUtil::avatarSource(number);
    return avatars;
}

void OwnAccount::openAvatars()
{
    if (!isFromSocialNetwork())
        m_avatarBox->open();
}

void OwnAccount::chooseAvatar(const QString &source)
{
    m_avatarBox->close();
    GlobalState::chooseAvatar(source);
}

bool OwnAccount::isFromSocialNetwork()
{
    return GlobalState::loginType == u"fb";
}

QString OwnAccount::phone() const
{
    return m_isKnown && GlobalState::hasVerifiedPhone() ? GlobalState::phoneNumber : QString();
}

bool OwnAccount::isUnderReview()
{
    return GlobalState::storeReviewMode;
}

void OwnAccount::changePassword()
{
    shell<PasswordChange>()->open();
}

void OwnAccount::verifyPhone()
{
    shell<AccountPanels>()->doAuthen();
}
