#include "engine/scenes.h"
#include "shell/dialogs.h"
#include "tests/client.h"
#include "tests/device.h"

using namespace Qt::StringLiterals;

struct VersionTest : ClientTest {
    // Every lobby asks for itself.
    void openLobby()
    {
        shell<Dialogs>()->property("version").value<Element *>()->hide();
        Scenes::instance().load(u"Lobby"_s);
        run(1.1);
    }
    bool offers(const QString &button) { return label(button) != nullptr; }
};

TEST_F(VersionTest, NoticesLeaveThePlayerTheWayThatHeHas)
{
    const SeenLinks &links = Links::use<SeenLinks>();
    const QString maintenance = u"Máy chủ được nâng cấp từ 3h đến 4h sáng.\nBạn quay lại sau nhé!"_s;
    const QString update = u"Đã có phiên bản 1.1 với nhiều trò chơi mới."_s;
    for (const bool isRequired : {false, true}) {
        const QString kind = isRequired ? u"_required"_s : QString();
        practice.portal.maintenance = {maintenance, isRequired};
        practice.portal.newVersion = {update, isRequired, u"market://details?id=vantaro"_s};
        openLobby();
        ASSERT_TRUE(waitFor(maintenance));
        run(0.3);
        picture(u"maintenance"_s + kind);
        EXPECT_EQ(offers(u"Đã hiểu"_s), !isRequired);
        EXPECT_FALSE(offers(u"Cập nhật"_s));

        practice.portal.maintenance.reset();
        openLobby();
        ASSERT_TRUE(waitFor(update)) << "only without maintenance";
        run(0.3);
        picture(u"new_version"_s + kind);
        EXPECT_EQ(offers(u"Để sau"_s), !isRequired);
        click(u"Cập nhật"_s);
    }
    EXPECT_EQ(links.seen, QStringList(2, u"market://details?id=vantaro"_s)) << "once for each tap";

    practice.portal.newVersion = {update, false, u"file:///etc/passwd"_s};
    openLobby();
    ASSERT_TRUE(waitFor(update));
    run(0.3);
    click(u"Cập nhật"_s);
    EXPECT_EQ(links.seen.size(), 2);

    practice.portal.newVersion.reset();
    openLobby();
    run(0.5);
    EXPECT_FALSE(label(update));
}
