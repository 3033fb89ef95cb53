#pragma once

#include "engine/routine.h"

#include <QNetworkAccessManager>
#include <QtQml/qqmlregistration.h>

// What the downloaded games bring with them: data, which nothing ever runs. It comes from the
// content server when the player asks for it, and an older version makes room for a newer one.
class Bundles : public QObject {
    Q_OBJECT
    QML_ELEMENT
    // The keys of the games whose bundles lie on the device.
    Q_PROPERTY(QStringList ready READ ready NOTIFY changed)
    // The one that is coming, and how much of it has come.
    Q_PROPERTY(QString loading MEMBER m_loading NOTIFY changed)
    Q_PROPERTY(double progress MEMBER m_progress NOTIFY progressed)

public:
    explicit Bundles(QObject *parent = nullptr);

    QStringList ready() const;
    // One download at a time: others are left out meanwhile.
    Q_INVOKABLE void loadData(const QString &key);

Q_SIGNALS:
    void changed();
    void progressed();

private:
    struct Bundle {
        QString game;
        int version = 0;
        qint64 size = 0;
    };

    Routine readVersions();
    Routine download(QString key);
    Routine follow(QNetworkReply *reply, qint64 size, double longestStall);
    QString keep(const QString &key, const QByteArray &content) const;

    QNetworkAccessManager m_web;
    QMap<QString, Bundle> m_bundles{{QStringLiteral("chest"), {QStringLiteral("Chest")}},
                                    {QStringLiteral("fish"), {QStringLiteral("Fish")}},
                                    {QStringLiteral("bird"), {QStringLiteral("Bird")}}};
    QString m_loading;
    double m_progress = 0;
};
