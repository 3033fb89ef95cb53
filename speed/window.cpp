#include "speed/stop_watch.h"

#include <QGuiApplication>

// An empty window of the size of the game's.
int main(int argc, char **argv)
{
    QGuiApplication application(argc, argv);
    QQuickWindow window;
    window.resize(1280, 720);
    window.show();
    onceDrawn(&window, [](qint64 drawn) {
        printStart(drawn);
        QCoreApplication::quit();
    });
    return application.exec();
}
