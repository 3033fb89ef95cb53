#include "speed/stop_watch.h"
#include "engine/picture.h"
#include "engine/random.h"
#include "engine/scenes.h"
#include "engine/tween.h"

#include <QGuiApplication>

#include <ctime>

using namespace Qt::StringLiterals;

// What the client does in a frame, without Qt's drawing, while a hundred coins change their
// place, turn, scale and opacity.
static void measureMotion(QQuickWindow *window)
{
    for (int i = 0; i < 100; ++i) {
        auto *coin = new Picture(Scenes::instance().scene());
        coin->setSource(u"qrc:/Engine/art/coin.svg"_s);
        coin->setSize({96, 96});
        coin->setPlace({1600 * randomUnit() - 800, 800 * randomUnit() - 400});
        moveTo(coin, {1600 * randomUnit() - 800, 800 * randomUnit() - 400}, 1).thereAndBack(0);
        turnTo(coin, 720, 1).thereAndBack(0);
        scaleTo(coin, 0.5, 1).thereAndBack(0);
        fadeTo(coin, 0.2, 1).thereAndBack(0);
    }
    FrameClock::instance().useManualTime();
    QObject::connect(window, &QQuickWindow::afterAnimating, window, [=] {
        static std::vector<double> steps;
        QElapsedTimer step;
        step.start();
        FrameClock::instance().advance(1 / 60.0);
        steps.push_back(double(step.nsecsElapsed()) * 1e-6);
        window->update();
        if (steps.size() < 600)
            return;
        std::sort(steps.begin(), steps.end());
        std::printf("%.2f ms, 99th percentile %.2f ms\n", steps[300], steps[594]);
        QCoreApplication::exit();
    });
    window->update();
}

static void measureRest(QQuickWindow *window)
{
    constexpr int Seconds = 5;
    static std::atomic<int> frames = 0;
    static std::clock_t busy = 0;
    QObject::connect(window, &QQuickWindow::frameSwapped, window, [] { ++frames; });
    QTimer::singleShot(2000, window, [] {
        frames = 0;
        busy = std::clock();
    });
    QTimer::singleShot(2000 + Seconds * 1000, window, [] {
        const double share = double(std::clock() - busy) / CLOCKS_PER_SEC / Seconds;
        std::printf("%.1f frames a second, %.2f %% of a core\n", double(frames) / Seconds,
                    100 * share);
        QCoreApplication::exit();
    });
}

static void watch()
{
    QObject::connect(&Scenes::instance(), &Scenes::loaded, qApp, [](const QString &scene) {
        if (scene != u"Lobby")
            return;
        QQuickWindow *window = Scenes::instance().scene()->window();
        onceDrawn(window, [=](qint64 drawn) {
            const QByteArray measure = qgetenv("MEASURE");
            if (measure == "motion")
                return measureMotion(window);
            if (measure == "rest")
                return measureRest(window);
            printStart(drawn);
            QCoreApplication::exit();
        });
    });
}
Q_COREAPP_STARTUP_FUNCTION(watch)
