#include "lobby/hall/services.h"

#include "core/notices.h"
#include "engine/device/options.h"
#include "lobby/account/profile_panel.h"
#include "lobby/hall/lobby_control.h"
#include "lobby/mail/inbox.h"
#include "lobby/payments/cash_out_panel.h"
#include "lobby/payments/free_chips.h"
#include "lobby/payments/money_transfer.h"
#include "lobby/payments/recharge_panel.h"
#include "lobby/players/top_players.h"
#include "lobby/settings/setting_control.h"
#include "shell/chat_box.h"
#include "shell/events_window.h"
#include "shell/report_panel.h"

using namespace Qt::StringLiterals;

using Block = LobbyControl::Block;

// Where the lobby's blocks go when they make way.
static constexpr std::pair<Block, QPointF> ways[] = {{Block::Top, {0, 160}},
                                                     {Block::Bottom, {0, -160}},
                                                     {Block::Ticker, {0, 220}},
                                                     {Block::Hall, {-2700, 0}}};

Services::Services(LobbyControl *lobby) : QObject(lobby), m_lobby(lobby) {}

void Services::openRecharge()
{
    if (LobbyGate::hasPlayer())
        open<RechargePanel>();
}

void Services::openGiftCode()
{
    if (!LobbyGate::hasPlayer())
        return;
    GlobalState::openGiftCodeTab = true;
    open<RechargePanel>();
}

void Services::openExchange()
{
    if (LobbyGate::hasPlayer())
        open<CashOutPanel>();
}

void Services::openMoneyTransfer()
{
    if (LobbyGate::hasPlayer())
        open<MoneyTransfer>();
}

void Services::openFreeChip()
{
    if (LobbyGate::hasPlayer())
        open<FreeChips>();
}

void Services::openInbox()
{
    if (LobbyGate::hasPlayer())
        open<Inbox>();
}

void Services::openPlayerInfo()
{
    if (LobbyGate::hasPlayer())
        open<ProfilePanel>();
}

void Services::openChart() { open<TopPlayers>(); }

// What opens over it goes before a game that was about to open.
bool Services::staysInLobby()
{
    m_lobby->navigation()->stay();
    return LobbyGate::hasPlayer();
}

void Services::openNoti()
{
    if (staysInLobby())
        shell<EventsWindow>()->open();
}

void Services::openChat()
{
    if (staysInLobby())
        shell<ChatBox>()->showChatBox(Chat::General);
}

void Services::openReply()
{
    if (staysInLobby())
        shell<ReportPanel>()->openReportPanel(ReportPanel::Mode::Feedback);
}

void Services::showSettingPanel()
{
    if (staysInLobby())
        shell<SettingControl>()->openSettingPanel();
}

void Services::openFanPage()
{
    if (LobbyGate::hasPlayer())
        GameUtil::openPage(options().fanPage);
}

static Tween move(const LobbyControl *lobby, Block block, QPointF place, double seconds)
{
    return moveTo(lobby->blocks[block], place, seconds)
        .id(u"lobbyBlock%1"_s.arg(int(block)));
}

void Services::slideOut(std::function<void()> showPanel)
{
    Shell::instance()->showLauncher(false);
    m_lobby->setEnabled(false); // one panel at a time
    m_lobby->navigation()->stay();
    for (const auto &[block, way] : ways) {
        Tween slide = move(m_lobby, block, way, 0.5);
        if (block == Block::Hall)
            slide.then(showPanel);
    }
}

void Services::slideBack()
{
    Shell::instance()->showLauncher(GlobalState::isLoggedIn);
    m_lobby->setEnabled(true);
    for (const auto &[block, way] : ways)
        move(m_lobby, block, {}, 0.5);
}

void Services::enter()
{
    for (const auto &[block, way] : ways) {
        if (block == Block::Hall)
            continue;
        m_lobby->blocks[block]->setPlace(way);
        m_lobby->blocks[block]->show();
        move(m_lobby, block, {}, 0.3);
    }
}
