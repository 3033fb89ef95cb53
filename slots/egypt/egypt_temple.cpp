#include "slots/egypt/egypt_temple.h"

#include "engine/scenes.h"

using namespace Qt::StringLiterals;

static const SceneName scene{u"SlotMachineScene"_s, u"qrc:/Slots/EgyptTempleScene.qml"_s};

EgyptTemple::EgyptTemple(QQuickItem *parent)
    : EgyptSlot({.code = Code,
                 .turning = 1,
                 .allLines = 3,
                 .eachLine = 0.9,
                 .onlyEachLine = true,
                 .counting = 2,
                 .countingPot = 5,
                 .afterMiss = 1,
                 .afterWin = 2,
                 .afterBigWin = 5,
                 .winSound = u"win_2"_s,
                 .looksIntoPurse = true},
                parent),
      m_draft(int(twentyLines.size()))
{
}

Stake EgyptTemple::stake() const
{
    Stake stake = EgyptSlot::stake();
    if (stake.isTrial)
        stake.bet = TrialBet;
    return stake;
}

// Trial play may begin before the server has named its bets. With them come the free spins.
void EgyptTemple::betChosen()
{
    if (levels()->bet() > 0)
        EgyptSlot::betChosen();
}
