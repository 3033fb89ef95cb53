#pragma once

#include <QStringList>

// What the game writes to its log while this lives.
struct LogLines {
    LogLines()
    {
        all.clear();
        qInstallMessageHandler([](QtMsgType, const QMessageLogContext &, const QString &line) { all << line; });
    }
    ~LogLines() { qInstallMessageHandler(nullptr); }

    static inline QStringList all;
};
