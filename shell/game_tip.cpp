#include "shell/game_tip.h"

#include "core/global_state.h"
#include "engine/random.h"
#include "engine/scenes.h"
#include "engine/tween.h"

using namespace Qt::StringLiterals;

static const QString tips[] = {
    u"Người chơi quay được Nổ Hũ sẽ thông báo tới toàn server."_s,
    u"Người chơi thắng lớn sẽ hiển thị trong phần vinh danh."_s,
    u"Minigame có thể chơi cùng lúc với các game chính."_s,
    u"Người chơi có thể xem lịch sử chơi của mình trong phần thông tin cá nhân."_s,
};

GameTip::GameTip(QQuickItem *parent)
    : Controller(parent), m_text(tips[randomBelow(int(std::size(tips)))])
{
}

void GameTip::showIn(const QString &scene)
{
    // The way to the games.
    static const QStringList portal{u"Main"_s, u"Lobby"_s, u"TableList"_s, u"WaitChessScene"_s,
                                    u"ReviewMatchScene"_s};
    static QString last;
    const bool isNew = std::exchange(last, scene) != scene; // some games load their scene anew
    Element *game = Scenes::instance().scene();
    const bool tellsStory = GlobalState::mode == u"replay"; // on a card of its own
    if (isNew && game && !tellsStory && !portal.contains(scene))
        Scenes::instance().create(QUrl(u"qrc:/Shell/GameTipView.qml"_s), game);
}

Routine GameTip::run()
{
    fadeTo(m_backdrop, 1, 0.5);
    co_await seconds(0.5);
    m_banner->show();
    scaleTo(m_banner, 1.5, 2);
    moveTo(m_banner, {0, 250}, 2);
    co_await seconds(2);
    deleteLater();
}
