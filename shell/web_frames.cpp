#include "shell/web_frames.h"

#include "core/global_state.h"
#include "core/lobby_gate.h"
#include "engine/device/web_pages.h"
#include "engine/tween.h"

void WebFrames::openWebview(const QString &address, bool forLostPassword)
{
    const auto purpose = forLostPassword ? Purpose::LostPassword : Purpose::Verification;
    Element *frame = frames[purpose];
    Tweens::instance().stopAllOf(frame); // it may be closing
    frame->setOpacity(1);
    frame->setEnabled(true);
    frame->show();
    drawLast(); // over the panel that asked for it
    WebPages::instance().open(pages[purpose], address);
}

void WebFrames::close(Purpose purpose)
{
    Element *frame = frames[purpose];
    if (!frame->isVisible() || !frame->isEnabled())
        return;
    frame->setEnabled(false);
    fadeTo(frame, 0, 0.5).then([=, this] {
        WebPages::instance().close(pages[purpose]);
        frame->hide();
        if (purpose == Purpose::Verification && GlobalState::isLoggedIn)
            reloadPlayer();
    });
}

void WebFrames::reloadPlayer()
{
    if (LobbyGate *lobby = LobbyGate::instance())
        lobby->checkShowButton();
    Shell::instance()->askWhoPlays();
}
