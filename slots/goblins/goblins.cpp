#include "slots/goblins/goblins.h"

#include "engine/scenes.h"

using namespace Qt::StringLiterals;

static const SceneName scene{u"Chest"_s, u"qrc:/Slots/GoblinsScene.qml"_s};

Goblins::Goblins(QQuickItem *parent)
    : LineSlot({.code = u"derovez_orizar"_s, .fanfareAlone = false},
               {.info = "GOBLINS.GET_INFO",
                .spin = "GOBLINS.START",
                .freeSpins = "GOBLINS.GET_INFO_DETAIL",
                .honours = "GOBLINS.GLORY_BOARD"},
               u"background_1"_s, parent)
{
}

Routine Goblins::playBonus(Stake stake, SpinResult result)
{
    co_await m_goldRush->play({stake.bet, result.bonus, stake.isTrial});
}
