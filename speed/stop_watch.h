#pragma once

#include <QDateTime>
#include <QQuickWindow>

#include <cstdio>
#include <fstream>

// Acts when all that the window shows now is on the screen; a frame before it may be under way.
template <class Action>
void onceDrawn(QQuickWindow *window, Action action)
{
    constexpr auto AtOnce = Qt::ConnectionType(Qt::DirectConnection | Qt::SingleShotConnection);
    QObject::connect(window, &QQuickWindow::beforeSynchronizing, window, [=] {
        QObject::connect(window, &QQuickWindow::frameSwapped, window, [=] {
            const qint64 drawn = QDateTime::currentMSecsSinceEpoch();
            QMetaObject::invokeMethod(window, [=] { action(drawn); }, Qt::QueuedConnection);
        }, AtOnce);
    }, AtOnce);
}

// Milliseconds since ./bench started this program, and megabytes in memory.
inline void printStart(qint64 drawn)
{
    long size = 0;
    long pages = 0;
    std::ifstream("/proc/self/statm") >> size >> pages;
    std::printf("%lld %ld\n", drawn - qEnvironmentVariable("STARTED").toLongLong(), pages / 256);
}
