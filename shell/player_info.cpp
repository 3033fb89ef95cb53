#include "shell/player_info.h"

#include "core/formats.h"
#include "core/global_state.h"
#include "net/server_connection.h"
#include "shell/report_panel.h"

using namespace Qt::StringLiterals;

void PlayerInfo::showPlayerInfo(const Player &player, Mode mode)
{
    m_player = player;
    m_mode = mode;
    Q_EMIT changed();
    const QStringList &lines = GlobalState::cannedStatusLines;
    m_name->setText(player.accountName);
    m_status->setText(lines.value(int(player.id % lines.size())));
    m_chip->setText(GameUtil::formatMoney(player.chip));
    m_man->setText(GameUtil::formatMoney(player.man));
    m_avatar->setSource(player.avatar);
    m_panel->open();
}

void PlayerInfo::report()
{
    m_panel->hide();
    shell<ReportPanel>()->openReportPanel(ReportPanel::Mode::Report, m_player.accountName,
                                          m_player.id);
}

void PlayerInfo::writeMessage()
{
    m_panel->hide();
    shell<ReportPanel>()->openReportPanel(ReportPanel::Mode::Message, m_player.accountName);
}

void PlayerInfo::changeFriend()
{
    m_panel->close();
    const bool isFriend = !m_player.isFriend;
    OutMessage request(isFriend ? Command("FRIEND.CREATE") : Command("FRIEND.DELETE"));
    request.writeLong(m_player.id).writeAscii(m_player.accountName);
    server().send(request, this, [this, isFriend, id = m_player.id](InMessage &) {
        if (id != m_player.id)
            return;
        m_player.isFriend = isFriend;
        Q_EMIT changed();
    });
}

void PlayerInfo::kick()
{
    m_panel->close();
    server().send(OutMessage("KICK_PLAYER").writeAscii(m_player.accountName), this,
                  [](InMessage &) {});
}
