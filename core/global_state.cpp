/*
 * Keeps the player's state in static fields, so that code anywhere reads it without an object; the
 * one instance behind events() is there to send signals. Each setter stores its value before it
 * emits, so a directly connected slot already reads the new state.
 */
#include "core/global_state.h"

using namespace Qt::StringLiterals;

const QStringList GlobalState::cannedStatusLines{
    u"Nó đang đến, cái lạnh của mùa đông..."_s,
    u"Vừa đổi thưởng 50k rồi ae..."_s,
    u"Cao thủ Mậu Binh đây, solo đê"_s,
    u"Solo TLMN 10K pm nhé"_s,
    u"Đang rảnh quẩy Xóc đĩa đi ae ơi"_s,
    u"Mình là girl, nhường mình Phỏm nha :v"_s,
    u"Vừa quay hũ được 50k nè. Ahhii"_s,
    u"Đập trúng cái hũ 20k. Hên v~ lúa"_s,
    u"Thắng lớn slot rồi ae ơi =))"_s,
    u"Kết bạn với mình nha!!!"_s,
};

GlobalState &GlobalState::events()
{
    static GlobalState state;
    return state;
}

void GlobalState::setMoney(Money kind, qint64 amount)
{
    // The old balance is kept in the same step, since MoneyManager takes the change from the two:
    // from 5000 to 4000 it is -1000. Man leaves both as they are.
    if (kind == Money::Chip)
        previousChipBalance = std::exchange(chipBalance, amount);
    else
        manBalance = amount;
    Q_EMIT events().moneyChanged(kind);
}

void GlobalState::chooseAvatar(const QString &source)
{
    chosenAvatar = ownAvatarSprite = source;
    Q_EMIT events().avatarChosen();
}

void GlobalState::setUnread(int letters)
{
    unreadLetters = letters;
    Q_EMIT events().unreadChanged();
}

// Sends no signal. The game code, the pending texts and all of the table but its password stay.
void GlobalState::resetState()
{
    isLoggedIn = canTransfer = canCashOut = storeReviewMode = openGiftCodeTab = false;
    playerId = chipBalance = previousChipBalance = manBalance = 0;
    unreadLetters = eventCount = 0;
    reviewMatchId = reviewPlayerId = -1;
    for (QString *text : {&loginType, &accountName, &displayName, &avatarId, &ownAvatarSprite,
                          &chosenAvatar, &phoneNumber, &table.password,
                          &reviewReturnScene, &reviewGameCode})
        text->clear();
}
