#include "lobby/tables/table_list.h"

#include "core/formats.h"
#include "core/global_state.h"
#include "core/lobby_gate.h"
#include "core/notices.h"
#include "core/sound_manager.h"
#include "engine/scenes.h"
#include "lobby/payments/recharge_panel.h"
#include "lobby/settings/setting_control.h"
#include "shell/chat_box.h"
#include "shell/flying_coins.h"
#include "shell/invitations.h"

using namespace Qt::StringLiterals;

static const SceneName tableList{u"TableList"_s, u"qrc:/Lobby/TableListScene.qml"_s};

static QPointer<TableList> theList;

TableList::TableList(QQuickItem *parent) : Controller(parent)
{
    theList = this;
}

TableList *TableList::instance()
{
    return theList;
}

void TableList::created()
{
    SoundManager::instance().playBackgroundSound({});
    connect(&GlobalState::events(), &GlobalState::invited, this, &TableList::beInvited);
    server().ask(OutMessage("GET_CURRENT_PATH"), this, {});
    shell<FlyingCoins>()->delCoins();
    if (!GlobalState::isLoggedIn)
        return;
    m_title->setText(GlobalState::gameTitle);
    showPendingNotices();
    shell<Invitations>()->endWait();
    m_places.getBetAmtList();
    chat()->loadChatData(Chat::General);
}

Chat *TableList::chat()
{
    return shell<Chat>();
}

void TableList::showPendingNotices()
{
    if (!std::exchange(GlobalState::pendingNotEnoughText, {}).isEmpty()) {
        GameUtil::showConfirm(u"Bạn không đủ Man để chơi. Vui lòng nạp thêm để chơi tiếp"_s,
                              {this, [this] { showRechargePanel(); }});
    }
    if (const QString notice = std::exchange(GlobalState::pendingToast, {}); !notice.isEmpty())
        GameUtil::showMessage(notice);
}

void TableList::beInvited(const Invitation &invitation)
{
    const QList<qint32> &bets = m_places.betAmounts();
    const int level = invitation.level;
    if (level < 0 || level >= bets.size() || m_creation->isVisible() || m_cover->isVisible())
        return;
    const qint32 bet = bets[level];
    const QString question = u"Bạn nhận được một lời mời chơi với mức cược %1 Gold. "
                             "Bạn có muốn tham gia không?"_s.arg(GameUtil::formatMoney(bet));
    GameUtil::showConfirm(question, {this, [=, this] {
        m_entry.join(invitation.zone, invitation.table, bet, invitation.password);
    }});
}

void TableList::back()
{
    m_cover->show();
    TablePlaces::leave(m_entry.mayBeSeated());
    GlobalState::returnScene = u"TableList"_s;
    Scenes::instance().load(u"Lobby"_s);
}

void TableList::showChatBox()
{
    shell<ChatBox>()->showChatBox(Chat::General);
}

void TableList::openSetting()
{
    shell<SettingControl>()->openSettingPanel();
}

void TableList::showRechargePanel()
{
    if (LobbyGate::hasPlayer())
        shell<RechargePanel>()->open();
}
