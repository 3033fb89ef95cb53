/*
 * Builds the scenes, the views of the shell and a row of panels, and then reads the list of faults
 * that Scenes has gathered on the way, which must be empty. Two elements made with a part left out
 * then show that such a fault does get into the list. The check for the empty list has to come
 * before those two are made.
 */
#include "engine/scenes.h"
#include "lobby/account/match_history_panel.h"
#include "lobby/account/password_change.h"
#include "lobby/account/profile_details.h"
#include "lobby/account/profile_panel.h"
#include "lobby/mail/inbox.h"
#include "lobby/payments/cash_out_panel.h"
#include "lobby/payments/free_chips.h"
#include "lobby/payments/money_transfer.h"
#include "lobby/payments/recharge_panel.h"
#include "lobby/players/top_players.h"
#include "lobby/settings/setting_control.h"
#include "tests/client.h"

#include <QDir>

using namespace Qt::StringLiterals;

struct ScenesTest : ClientTest {};

TEST_F(ScenesTest, EveryElementIsBoundThatAControllerChanges)
{
    const QStringList scenes = SceneName::all().keys();
    for (const QString &scene : scenes) {
        Scenes::instance().load(scene);
        run(0.1);
    }
    Scenes::instance().load(u"Lobby"_s); // as a scene the launcher would outlive the shell, and ask it for more
    run(0.1);
    // Views are found by the pattern of their file name, so a new one is covered without a change
    // here, while the panels below have to be listed by type.
    for (const QString &view : QDir(u":/Shell"_s).entryList({u"*View.qml"_s}))
        Shell::instance()->part(u"Shell/"_s + view, Shell::Layer::Panels);
    shell<SettingControl>();
    shell<ProfilePanel>();
    shell<ProfileDetails>();
    shell<MatchHistoryPanel>();
    shell<PasswordChange>();
    shell<CashOutPanel>();
    shell<MoneyTransfer>();
    shell<FreeChips>();
    shell<TopPlayers>();
    shell<Inbox>();
    shell<RechargePanel>();
    EXPECT_EQ(Scenes::instance().faults(), QStringList());

    create("import Shell\nReportPanel { field: InputField {} }");
    // The map has a key for Verification alone, so LostPassword is the purpose to be reported.
    create("import Shell\nWebFrames { frames: ({ [WebFrames.Purpose.Verification]: null }) }");
    const QStringList faults = Scenes::instance().faults();
    EXPECT_TRUE(faults.contains(u"ReportPanel: it has no panel"_s));
    EXPECT_FALSE(faults.contains(u"ReportPanel: it has no field"_s));
    EXPECT_TRUE(faults.contains(u"WebFrames: pages has no Element at LostPassword"_s));
}
