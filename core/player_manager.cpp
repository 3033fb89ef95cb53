#include "core/player_manager.h"

#include "core/avatars.h"
#include "core/formats.h"
#include "core/global_state.h"

QString PlayerManager::balanceText(int seatIndex, qint64 chip)
{
    return seatIndex == 0 ? GameUtil::formatMoney(chip) : GameUtil::formatMoneyKMB(chip);
}

void PlayerManager::setInfo(const SeatPlayer &player, Picture *avatar, Label *balance, Label *name)
{
    GameUtil::loadImage(avatar, int(player.playerId), player.playerId == GlobalState::playerId);
    balance->setText(balanceText(player.seatIndex, player.chip));
    name->setText(GameUtil::truncateText(player.nickName, 10));
}
