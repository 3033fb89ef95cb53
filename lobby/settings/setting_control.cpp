#include "lobby/settings/setting_control.h"

#include "core/global_state.h"
#include "core/lost_match.h"
#include "core/notices.h"
#include "core/sound_manager.h"
#include "engine/device/device.h"
#include "engine/scenes.h"
#include "engine/tween.h"
#include "lobby/hall/lobby_control.h"
#include "net/server_connection.h"
#include "shell/report_panel.h"

using namespace Qt::StringLiterals;

using Switch = SettingControl::Switch;

// Stored as 1 when it is off.
static const struct {
    Switch which;
    QString key;
    void (*apply)(bool on);
} settings[] = {
    {Switch::Sound, u"mute"_s, [](bool on) { SoundManager::instance().setSoundOn(on); }},
    {Switch::Music, u"mute_bg"_s, [](bool on) { SoundManager::instance().setMusicOn(on); }},
    {Switch::Invitations, u"invite"_s, [](bool) {}},
};

void SettingControl::created()
{
    // The next scene doesn't offer the same.
    connect(&Scenes::instance(), &Scenes::loaded, this, &SettingControl::hide);
    for (const auto &setting : settings) {
        const Toggle *toggle = switches[setting.which];
        switches[setting.which]->onClick([=] {
            store(setting.key, toggle->isChecked() ? 0 : 1);
            setting.apply(toggle->isChecked());
        });
    }
}

void SettingControl::openSettingPanel()
{
    if (isVisible())
        return;
    for (const auto &setting : settings)
        switches[setting.which]->setChecked(stored<int>(setting.key) != 1);
    m_lobbyOnly->setVisible(Scenes::instance().current() == u"Lobby");
    drawLast();
    show();
    m_body->setPlace({m_body->width(), 0});
    moveTo(m_body, {0, 0}, 0.25);
}

void SettingControl::close()
{
    SoundManager::instance().playUISound(u"sl7_click"_s);
    hide();
}

void SettingControl::showTop()
{
    close();
    LobbyControl::instance()->services()->openChart();
}

void SettingControl::writeFeedback()
{
    close();
    shell<ReportPanel>()->openReportPanel(ReportPanel::Mode::Feedback);
}

void SettingControl::logOut()
{
    close();
    const auto leave = [] {
        lostMatch.reset();
        server().close();
        Shell::instance()->restart();
    };
    const bool isGuest = GlobalState::loginType.isEmpty();
    if (!isGuest || Device::instance().keepsId() || !GlobalState::chipBalance)
        return leave();
    GameUtil::showConfirm(u"Bạn đang chơi không có tài khoản: tắt game là mất hết Gold.\nBạn có chắc chắn muốn "
                          "đăng xuất không?"_s, {this, leave});
}
