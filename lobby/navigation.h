#pragma once

#include <QObject>
#include <QtQml/qqmlregistration.h>

// Where the icons of the games lead, each known by the name of its picture.
class Navigation : public QObject {
    Q_OBJECT
    QML_ANONYMOUS

public:
    using QObject::QObject;

    // Tables, chess and the slot machine.
    Q_INVOKABLE void enterZone(const QString &icon);
    // Games with jackpots: some have a scene of their own, the others float over the lobby.
    Q_INVOKABLE void enterGame(const QString &icon);
};
