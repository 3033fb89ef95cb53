#include "slots/egypt/egypt_night.h"

#include "core/avatars.h"
#include "core/formats.h"
#include "core/global_state.h"
#include "engine/scenes.h"

using namespace Qt::StringLiterals;

static const SceneName scene{u"Bird"_s, u"qrc:/Slots/EgyptNightScene.qml"_s};

void EgyptNight::created()
{
    constexpr int LongestName = 15;
    EgyptSlot::created();
    m_nick->setText(GameUtil::truncateText(GlobalState::displayName, LongestName));
    GameUtil::loadImage(m_avatar, int(GlobalState::playerId), true);
}
