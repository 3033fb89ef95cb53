#include "shell/shell.h"

#include "core/global_state.h"
#include "core/lost_match.h"
#include "core/money_manager.h"
#include "core/notices.h"
#include "core/player_profile.h"
#include "core/sound_manager.h"
#include "engine/device/options.h"
#include "engine/device/push.h"
#include "engine/device/settings.h"
#include "engine/scenes.h"
#include "net/server_connection.h"
#include "shell/chat.h"
#include "shell/dialogs.h"
#include "shell/jackpot_notice.h"
#include "shell/letters.h"
#include "shell/pushes.h"
#include "shell/refusals.h"

using namespace Qt::StringLiterals;

static const SceneName mainScene{u"Main"_s, u"qrc:/Shell/MainScene.qml"_s};

static QPointer<Shell> theShell;

Shell::Shell(QQuickItem *parent) : Controller(parent)
{
    m_launcher.setParentItem(this); // below all that opens over a scene
    m_launcher.hide();
    for (Element &layer : m_layers)
        layer.setParentItem(this);
}

Shell *Shell::instance()
{
    return theShell;
}

void Shell::created()
{
    if (theShell && !theShell->m_isOver) {
        deleteLater();
        return;
    }
    delete std::exchange(theShell, nullptr).data();
    theShell = this;
    Scenes::instance().keep(this);
    for (Element &layer : m_layers)
        layer.setSize(size());

    // What has hidden it ends with its screen.
    connect(&Scenes::instance(), &Scenes::loaded, this, [this] { showLauncher(GlobalState::isLoggedIn); });
    Notices::ofShell = []() -> Notices * { return theShell ? shell<Dialogs>() : nullptr; };
    connect(&server(), &ServerConnection::refused, this, &answerRefusal);
    connect(&server(), &ServerConnection::unanswered, this, &answerSilence);
    connect(&server(), &ServerConnection::blocked, this, &Shell::offerNewConnection);
    connect(&server(), &ServerConnection::slowChanged, this,
            [](bool isSlow) { shell<Dialogs>()->showSlowness(isSlow); });
    connect(&server(), &ServerConnection::answeredLate, this, [this] { askWhoPlays(); });
    connect(&server(), &ServerConnection::lost, this,
            [](const QString &farewell) { shell<Dialogs>()->tellLost(farewell); });
    server().listen("NOTIFY_ALL", this,
                    [](InMessage &push) { shell<JackpotNotice>()->hear(push); });
    hearPushes(this);
    shell<Chat>(); // they hear what is said and written from now on
    shell<Letters>();

    const QString subscription = Push::instance().subscribe(options().pushId);
    m_userID = subscription.isEmpty() ? u"null"_s : subscription;
    SoundManager::instance().setSoundOn(stored<int>(u"mute"_s) == 0);
    SoundManager::instance().setMusicOn(stored<int>(u"mute_bg"_s) == 0);
    Scenes::instance().load(u"Lobby"_s);
}

Element *Shell::part(const QString &file, Layer layer)
{
    QPointer<Element> &part = m_parts[file];
    if (!part)
        part = Scenes::instance().create(QUrl(u"qrc:/"_s + file), this->layer(layer));
    return part;
}

void Shell::showLauncher(bool show)
{
    if (show && m_launcher.childItems().isEmpty())
        Scenes::instance().create(QUrl(SceneName::all().value(u"MiniGames"_s)), &m_launcher);
    m_launcher.setVisible(show);
}

void Shell::askWhoPlays(ServerConnection::How how, double pause)
{
    m_nextAttempt.stop();
    askPlayerProfile(GlobalState::playerId, GlobalState::accountName, this, &rememberOwnProfile, [=, this] {
        m_nextAttempt = callLater(this, pause, [=, this] {
            askWhoPlays(ServerConnection::Quietly, 2 * pause);
        });
    }, how);
}

// His last spin or payment has no answer yet, and the next one would be shown its result.
void Shell::offerNewConnection()
{
    GameUtil::showConfirm(u"Máy chủ vẫn chưa trả lời. Hãy chờ thêm, hoặc kết nối lại để tiếp tục."_s,
                          {this, [this] {
        server().close();
        reconnect();
    }}, u"Kết nối lại"_s);
}

void Shell::reconnect()
{
    GlobalState::comesBack |= GlobalState::isLoggedIn;
    noteLostMatch();
    restart();
}

void Shell::restart()
{
    m_isOver = true; // the next one takes its place; until then a tap still finds a shell
    GlobalState::resetState();
    MoneyManager::instance().forgetPlayer();
    Scenes::instance().load(u"Main"_s);
    hide();
}
