#include "engine/device/device.h"
#include "engine/device/options.h"
#include "engine/game_window.h"
#include "engine/scenes.h"
#include "engine/sound.h"
#include "net/trust.h"

#include <QCommandLineParser>
#include <QGuiApplication>
#include <QIcon>
#include <QQmlEngine>
#include <QThreadPool>

using namespace Qt::StringLiterals;

static void readArguments()
{
    QCommandLineParser arguments;
    arguments.addHelpOption();
    arguments.addOption({u"server"_s, u"The game server to play on."_s, u"host[:port]"_s});
    arguments.process(*QCoreApplication::instance());
    if (!arguments.isSet(u"server"_s))
        return;
    const QStringList server = arguments.value(u"server"_s).split(u':');
    options().serverHost = server.value(0);
    options().serverPort = server.value(1, u"443"_s).toInt();
}

int main(int argc, char **argv)
{
    QCoreApplication::setAttribute(Qt::AA_ShareOpenGLContexts); // for web pages in the scene
    QGuiApplication application(argc, argv);
    readArguments();
    QThreadPool::globalInstance()->start([] { trustedServers(); }); // needed soon, and slow to load
    const Speakers speakers;
    QQmlEngine engine;
    GameWindow window(&engine);
    window.resize(1280, 720);
    window.setTitle(u"Vantaro"_s);
    window.setIcon(QIcon(u":/Engine/art/logo.svg"_s));
    window.show();
    Scenes::instance().load(u"Main"_s);
    callLater(&window, 1, [] { Device::instance().keepAwake(); }); // the player sees the game first
    return application.exec();
}
