#include "core/player_header.h"

#include "core/avatars.h"
#include "core/formats.h"
#include "core/global_state.h"
#include "core/money_manager.h"

static constexpr int LongestName = 9;

void PlayerHeader::created()
{
    connect(&GlobalState::events(), &GlobalState::playerChanged, this, &PlayerHeader::showPlayer);
    connect(&GlobalState::events(), &GlobalState::avatarChosen, this, &PlayerHeader::showPlayer);
    connect(&GlobalState::events(), &GlobalState::moneyChanged, this, &PlayerHeader::showMoney);
    connect(&MoneyManager::instance(), &MoneyManager::shownChipsChanged, this, &PlayerHeader::showMoney);
    MoneyManager::instance().endCountUp(); // a new screen begins with the balance
    showPlayer();
}

void PlayerHeader::showPlayer()
{
    const QString name =
        GlobalState::displayName.isEmpty() ? GlobalState::accountName : GlobalState::displayName;
    m_name->setText(GameUtil::truncateText(name, LongestName));
    GameUtil::loadImage(m_avatar, int(GlobalState::playerId), true);
    showMoney();
}

static QString balance(qint64 amount)
{
    return GlobalState::isProfileKnown() ? GameUtil::formatMoney(std::max<qint64>(0, amount)) : QString();
}

void PlayerHeader::showMoney()
{
    m_chip->setText(balance(MoneyManager::instance().shownAmount()));
    m_man->setText(balance(GlobalState::manBalance));
}
