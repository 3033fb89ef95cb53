#include "slots/fish/fish.h"

#include "core/global_state.h"
#include "engine/scenes.h"
#include "slots/fish/first_spin.h"

using namespace Qt::StringLiterals;

static const SceneName scene{u"Fish"_s, u"qrc:/Slots/FishScene.qml"_s};

Fish::Fish(QQuickItem *parent)
    : LineSlot({.code = u"jackpot"_s,
                .turning = 0,
                .eachLine = 1.2,
                .countingBigWin = 2,
                .countingPot = 2,
                .lingering = 3,
                .afterWin = 2.4,
                .afterBigWin = 5.4,
                .afterBonus = 0,
                .winSound = u"win_3"_s,
                .fanfareAlone = false},
               {.info = "69C.GET_INFO",
                .spin = "69C.START",
                .freeSpins = "69C.GET_INFO_DETAIL",
                .honours = "69C.GLORY_BOARD",
                .freeSpinsComeFirst = true,
                .allBetsAreReal = true,
                .otherWins = Honours::Neither::BigWins},
               u"background_3"_s, parent)
{
    setTrial(true); // until he has chosen his bet
    // When the server puts a player out of it, it may call the game by another name.
    connect(&GlobalState::events(), &GlobalState::gameExit, this,
            [this](const QString &game, int amount) {
                if (game == u"season")
                    Q_EMIT GlobalState::events().gameExit(code(), amount);
            });
}

// The player chooses his bet first; a new one is led to it.
void Fish::firstShown()
{
    if (!FirstSpin::isNew())
        Q_EMIT betsOpened();
}

void Fish::landed(const Stake &stake, const SpinResult &result)
{
    // It may have been a free spin, perhaps the last one, of which the server has told just after his tap.
    m_playedBet = stake.isTrial || keptBet() == 0 ? stake.bet : keptBet();
    LineSlot::landed(stake, result);
}

Routine Fish::playBonus(Stake stake, SpinResult result)
{
    co_await m_balloons->play({m_playedBet, result.bonus, stake.isTrial});
}
