#pragma once

#include <QObject>
#include <QtQml/qqmlregistration.h>

// What the server tells of past rounds of Bau Cua: how often each picture has come.
class BauCuaRecords : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The game has them")
    Q_PROPERTY(QList<int> counts MEMBER m_counts NOTIFY changed)

public:
    using QObject::QObject;

    Q_INVOKABLE void askCounts();

Q_SIGNALS:
    void changed();

private:
    QList<int> m_counts;
};
