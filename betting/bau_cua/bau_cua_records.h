#pragma once

#include <QObject>
#include <QVariant>
#include <QtQml/qqmlregistration.h>

// What the server tells of past rounds of Bau Cua: the player's own bets, and how often each picture
// has come.
class BauCuaRecords : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The game has them")
    Q_PROPERTY(QVariant bets MEMBER m_bets NOTIFY changed) // rows of texts; undefined until known
    Q_PROPERTY(QList<int> counts MEMBER m_counts NOTIFY changed)

public:
    using QObject::QObject;

    Q_INVOKABLE void askBets();
    Q_INVOKABLE void askCounts();

Q_SIGNALS:
    void changed();

private:
    QVariant m_bets;
    QList<int> m_counts;
};
