#include "lobby/lobby_control.h"

#include "engine/scenes.h"
#include "net/server_connection.h"

using namespace Qt::StringLiterals;

static const SceneName lobby{u"Lobby"_s, u"qrc:/Lobby/LobbyScene.qml"_s};

void LobbyControl::created()
{
    if (!server().isConnected())
        server().create();
    start(server().connect());
}
