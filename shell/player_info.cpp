#include "shell/player_info.h"

#include "core/formats.h"
#include "core/global_state.h"
#include "net/server_connection.h"
#include "shell/report_panel.h"

using namespace Qt::StringLiterals;

void PlayerInfo::showPlayerInfo(const Player &player, Mode mode)
{
    m_player = player;
    const QStringList &lines = GlobalState::cannedStatusLines;
    smallInfoPanel_textList[Txt::Name]->setText(player.accountName);
    smallInfoPanel_textList[Txt::Status]->setText(lines.value(int(player.id % lines.size())));
    smallInfoPanel_textList[Txt::Chip]->setText(GameUtil::formatMoney(player.chip));
    smallInfoPanel_textList[Txt::Man]->setText(GameUtil::formatMoney(player.man));
    smallInfo_imageList[Img::Avatar]->setSource(player.avatar);
    for (const Btn button : {Btn::Report, Btn::Friend, Btn::Message})
        smallInfo_btnList[button]->setVisible(mode != Mode::Me);
    smallInfo_btnList[Btn::Kick]->setVisible(mode == Mode::Kick);
    showFriend(player.isFriend);
    m_smallInfoPanel->open();
}

void PlayerInfo::showFriend(bool isFriend)
{
    m_player.isFriend = isFriend;
    smallInfo_btnList[Btn::Friend]->setText(isFriend ? u"Xóa bạn"_s : u"Thêm bạn"_s);
}

void PlayerInfo::report()
{
    m_smallInfoPanel->hide();
    shell<ReportPanel>()->openReportPanel(ReportPanel::Mode::Report, m_player.accountName,
                                          m_player.id);
}

void PlayerInfo::writeMessage()
{
    m_smallInfoPanel->hide();
    shell<ReportPanel>()->openReportPanel(ReportPanel::Mode::Message, m_player.accountName);
}

void PlayerInfo::changeFriend()
{
    m_smallInfoPanel->close();
    const bool isFriend = !m_player.isFriend;
    OutMessage request(isFriend ? Command("FRIEND.CREATE") : Command("FRIEND.DELETE"));
    request.writeLong(m_player.id).writeAscii(m_player.accountName);
    server().send(request, this, [this, isFriend, id = m_player.id](InMessage &) {
        if (id == m_player.id)
            showFriend(isFriend);
    });
}

void PlayerInfo::kick()
{
    m_smallInfoPanel->close();
    server().send(OutMessage("KICK_PLAYER").writeAscii(m_player.accountName), this,
                  [](InMessage &) {});
}
