#include "lobby/lobby_control.h"

#include "core/global_state.h"
#include "core/player_profile.h"
#include "engine/scenes.h"
#include "shell/purchases.h"

static const SceneName lobby{QStringLiteral("Lobby"), QStringLiteral("qrc:/Lobby/LobbyScene.qml")};

void LobbyControl::created()
{
    m_waysIn->setVisible(!GlobalState::isLoggedIn);
    if (server().isConnected())
        return;
    server().create();
    start(greetServer(), RoutineEnds::WhenDestroyed);
}

Routine LobbyControl::greetServer()
{
    co_await server().connect();
    m_logIn.prepare();
}

void LobbyControl::playerLoggedIn(int)
{
    m_waysIn->hide();
    askPlayerProfile(GlobalState::playerId, this, rememberOwnProfile);
    shell<Purchases>()->sendPending();
}
