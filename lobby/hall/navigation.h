#pragma once

#include "engine/routine.h"

#include <QObject>
#include <QVariantList>
#include <QtQml/qqmlregistration.h>

// Where the icons of the games lead, each known by the name of its picture.
class Navigation : public QObject {
    Q_OBJECT
    QML_ANONYMOUS
    // The game whose scene is about to open, by its icon.
    Q_PROPERTY(QString opening MEMBER m_opening NOTIFY openingChanged)
    Q_PROPERTY(QVariantList zones READ zones CONSTANT)

public:
    using QObject::QObject;

    // Tables, chess and the slot machine.
    Q_INVOKABLE void enterZone(const QString &icon);
    // To the list of its tables, if this player has lost one.
    bool returnToMatch();
    // Games with jackpots: some have a scene of their own, the others float over the lobby.
    Q_INVOKABLE void enterGame(const QString &icon);
    // The player wants something else before the scene has opened.
    void stay();

Q_SIGNALS:
    void openingChanged();

private:
    static QVariantList zones();
    Routine open(QString icon, QString scene);

    QString m_opening;
    RoutineSlot m_open;
};
