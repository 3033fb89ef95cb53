#include "slots/egypt/egypt_slot.h"

using namespace Qt::StringLiterals;

EgyptSlot::EgyptSlot(const SlotValues &values, QQuickItem *parent)
    : LineSlot(values,
               {.info = "EGYPT.GET_INFO",
                .spin = "EGYPT.START",
                .freeSpins = "EGYPT.GET_INFO_DETAIL",
                .honours = "EGYPT.GLORY_BOARD"},
               u"background_2"_s, parent)
{
}

Routine EgyptSlot::playBonus(Stake stake, SpinResult result)
{
    co_await m_redBlack->play({stake.bet, result.bonus, stake.isTrial});
}
