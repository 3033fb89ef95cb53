#pragma once

#include "net/command.h"

// Requests that stake, win or pay Gold: an answer to an older one must never pass for theirs.
constexpr bool movesGold(Command command)
{
    constexpr Command all[] = {
        // bets and rounds
        "TAIXIU.BET", "BAUCUA.BET", "CAOTHAP.START", "CAOTHAP.END_GAME", "MINIPOKER.START",
        "EGGY.START", "SPIN_LUCKY_WHEEL",
        // slots and what they win
        "GOBLINS.START", "EGYPT.START", "69C.START", "PIGS.START", "KEOHOLO.START", "GUMMY.START",
        "XBOX.START", "REDBLACK.START", "DROPBALL.START",
        "XBOX.SHOWUP", "REDBLACK.SHOWUP", "DROPBALL.SHOWUP",
        // payments
        "TRANSFER", "BUY_ITEM", "CASH_OUT.EXCHANGE_ITEM", "CASH_OUT.CANCEL",
        "RECHARGE_BY_GIFT_CODE", "RECHARGE_BY_IAP_ANDROID",
    };
    for (const Command one : all) {
        if (one == command)
            return true;
    }
    return false;
}
