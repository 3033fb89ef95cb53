#include "lobby/log_in.h"

#include "core/content.h"
#include "core/global_state.h"
#include "core/player_profile.h"
#include "engine/device/options.h"
#include "lobby/lobby_control.h"
#include "net/server_connection.h"
#include "shell/dialogs.h"
#include "shell/purchases.h"

using namespace Qt::StringLiterals;

LogIn::LogIn(LobbyControl *lobby) : QObject(lobby) {}

void LogIn::showLogPanel(const QString &)
{
}

void LogIn::doLogin(const QString &name, const QString &password, bool)
{
    OutMessage request("LOGIN_EX");
    request.writeAscii(options().webDomain + u"-1.0.0"_s)
        .writeAscii(u"vi-VN"_s)
        .writeByte(0)
        .writeAscii(name.toLower())
        .writeString(password)
        .writeString(GameUtil::brandTag)
        .writeString(LoadingControl::instance()->countryCode)
        .writeString(LoadingControl::instance()->userID())
        .writeByte(1);
    startRoutine(this, loginRoutine(request));
}

void LogIn::doReg(const QString &, const QString &)
{
}

Routine LogIn::loginRoutine(OutMessage request)
{
    shell<Dialogs>()->showProcessing(true);
    co_await server().connect();
    const auto onReply = [this](InMessage &reply) {
        GlobalState::playerId = reply.readLong();
        GlobalState::isLoggedIn = true;
        askPlayerProfile(GlobalState::playerId, this, rememberOwnProfile);
        shell<Dialogs>()->showProcessing(false);
        shell<Purchases>()->sendPending();
    };
    const auto onFailed = [](RequestEnd) { shell<Dialogs>()->showProcessing(false); };
    server().send(request, this, onReply, onFailed);
}
