#pragma once

#include "engine/device/credentials.h"
#include "engine/device/links.h"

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
