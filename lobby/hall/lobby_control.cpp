/*
 * Sets the lobby going and switches it between someone not yet logged in and a player. created
 * starts the jobs that have to wait as routines side by side, while showPlayer sets what is
 * visible at once and is called again by playerLoggedIn. The window that opens first hangs on a
 * static flag, which both paths try through openFirstWindow.
 */
#include "lobby/hall/lobby_control.h"

#include "core/global_state.h"
#include "core/sound_manager.h"
#include "engine/scenes.h"
#include "lobby/entrance/version_check.h"
#include "lobby/payments/open_payments.h"
#include "shell/purchases.h"

static const SceneName lobby{QStringLiteral("Lobby"), QStringLiteral("qrc:/Lobby/LobbyScene.qml")};

LobbyControl *LobbyControl::instance()
{
    return qobject_cast<LobbyControl *>(Scenes::instance().scene());
}

void LobbyControl::created()
{
    SoundManager::instance().playBackgroundSound(QStringLiteral("background"));
    startRoutine(this, showGames());
    startRoutine(this, greetServer());
    startRoutine(this, checkVersion(this));
    showPlayer();
    if (GlobalState::isLoggedIn)
        openFirstWindow();
    m_topSlide.open();
    m_logIn.comeBack();
}

Routine LobbyControl::showGames()
{
    co_await nextFrame(); // they are about to be drawn
    co_await nextFrame();
    Q_EMIT gamesShown();
    m_services.enter();
}

Routine LobbyControl::greetServer()
{
    if (!server().isConnected() && !GlobalState::isLoggedIn) { // else he is about to hear of the loss
        server().create();
        co_await server().connect();
        m_logIn.prepare();
        // It says nothing without an open connection, so it has to come after the wait for one.
        LogIn::tellOpenRegistration();
    }
    m_topSlide.askForEvents();
}

void LobbyControl::showPlayer()
{
    waysIn->setVisible(!GlobalState::isLoggedIn);
    settings->setVisible(GlobalState::isLoggedIn);
    Shell::instance()->showLauncher(GlobalState::isLoggedIn);
    if (!GlobalState::isLoggedIn)
        return;
    m_welcome.greetPlayer();
    shell<OpenPayments>()->tell();
}

void LobbyControl::playerLoggedIn()
{
    showPlayer();
    m_topSlide.openTopSlide();
    m_topSlide.askForEvents();
    shell<Purchases>()->sendPending();
    // Set before returnToMatch, since that may leave the lobby; the flag is static, so the next
    // lobby's created finds it and opens the window then.
    s_awaitsFirstWindow = true;
    if (!m_navigation.returnToMatch())
        openFirstWindow();
}

void LobbyControl::openFirstWindow()
{
    if (std::exchange(s_awaitsFirstWindow, false))
        shell<Shortcuts>()->open(QStringLiteral("tai_xiu"));
}
