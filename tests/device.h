#pragma once

#include "engine/device/credentials.h"
#include "engine/device/links.h"
#include "engine/device/web_pages.h"

#include <QHash>

// A device with a key ring, which the tests themselves run without.
struct KeyRing : Credentials {
    static inline QHash<QString, QString> secrets;
    bool isLocked = false;

    void read(const QString &key, const Callback<std::optional<QString>> &answer) override
    {
        answer(isLocked ? std::nullopt : std::optional(secrets.value(key)));
    }
    void write(const QString &key, const QString &secret) override { secrets[key] = secret; }
};

// Notes what other programs were to open.
struct SeenLinks : Links {
    QStringList seen;
    bool works = true;

    bool open(const QUrl &url) override
    {
        seen << QString::fromLatin1(url.toEncoded());
        return works;
    }
};

// Notes the address of the page that the game shows, if any.
struct SeenPages : WebPages {
    QString shown;

    void open(QQuickItem *, const QString &address) override { shown = address; }
    void close(QQuickItem *) override { shown.clear(); }
};
