#include "engine/game_window.h"
#include "engine/scenes.h"
#include "engine/sound.h"

#include <QGuiApplication>
#include <QQmlEngine>

int main(int argc, char **argv)
{
    QCoreApplication::setAttribute(Qt::AA_ShareOpenGLContexts); // for web pages in the scene
    QGuiApplication application(argc, argv);
    const Speakers speakers;
    QQmlEngine engine;
    GameWindow window(&engine);
    window.resize(1280, 720);
    window.show();
    Scenes::instance().load(QStringLiteral("Main"));
    return application.exec();
}
