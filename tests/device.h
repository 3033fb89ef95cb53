#pragma once

#include "engine/device/credentials.h"
#include "engine/device/links.h"
#include "engine/device/web_pages.h"

#include <QHash>

// A device with a key ring, which the tests themselves run without.
struct KeyRing : Credentials {
    static inline QHash<QString, QString> secrets;
    bool isMissing = false;
    int cancellations = 0; // of the next questions for its password

    bool opens() { return !cancellations || !cancellations--; }

    void read(const QString &key, const Callback<std::optional<QString>> &answer) override
    {
        answer(isMissing ? std::nullopt : std::optional(opens() ? secrets.value(key) : QString()));
    }
    void write(const QString &key, const QString &secret, const Callback<> &done) override
    {
        if (opens())
            secrets[key] = secret;
        done();
    }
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
