#include "lobby/tables/tables_screen.h"

#include "core/lobby_gate.h"
#include "core/notices.h"
#include "core/sound_manager.h"
#include "engine/scenes.h"
#include "lobby/payments/recharge_panel.h"
#include "lobby/settings/setting_control.h"
#include "lobby/tables/table_places.h"
#include "shell/chat_box.h"
#include "shell/flying_coins.h"
#include "shell/invitations.h"

using namespace Qt::StringLiterals;

void TablesScreen::created()
{
    SoundManager::instance().playBackgroundSound({});
    connect(&GlobalState::events(), &GlobalState::invited, this, &TablesScreen::beInvited);
    shell<FlyingCoins>()->delCoins();
    if (!GlobalState::isLoggedIn)
        return;
    m_title->setText(GlobalState::gameTitle);
    showPendingNotices();
    shell<Invitations>()->endWait();
    entered();
    chat()->loadChatData(Chat::General);
}

Chat *TablesScreen::chat()
{
    return shell<Chat>();
}

void TablesScreen::showPendingNotices()
{
    if (!std::exchange(GlobalState::pendingNotEnoughText, {}).isEmpty()) {
        GameUtil::showConfirm(u"Bạn không đủ Man để chơi. Vui lòng nạp thêm để chơi tiếp"_s,
                              {this, [this] { showRechargePanel(); }});
    }
    if (const QString notice = std::exchange(GlobalState::pendingToast, {}); !notice.isEmpty())
        GameUtil::showMessage(notice);
}

void TablesScreen::back()
{
    m_cover->show();
    TablePlaces::leave(mayBeSeated());
    GlobalState::returnScene = Scenes::instance().current();
    Scenes::instance().load(u"Lobby"_s);
}

void TablesScreen::showChatBox()
{
    shell<ChatBox>()->showChatBox(Chat::General);
}

void TablesScreen::openSetting()
{
    shell<SettingControl>()->openSettingPanel();
}

void TablesScreen::showRechargePanel()
{
    if (LobbyGate::hasPlayer())
        shell<RechargePanel>()->open();
}
