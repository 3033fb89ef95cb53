#pragma once

#include "engine/last_taps.h"

#include <QObject>
#include <QtQml/qqmlregistration.h>

// The bets that a game offers, and the chosen one.
class BetLevels : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The game has them")
    Q_PROPERTY(QList<int> amounts READ amounts NOTIFY changed)
    Q_PROPERTY(QStringList captions READ captions NOTIFY changed) // of the server, if it has any
    Q_PROPERTY(int chosen READ chosen NOTIFY changed)
    Q_PROPERTY(int bet READ bet NOTIFY changed)

public:
    explicit BetLevels(const QQuickItem *game) : m_game(game) {}

    const QList<int> &amounts() const { return m_amounts; }
    const QStringList &captions() const { return m_captions; }
    void setAmounts(const QList<int> &amounts, const QStringList &captions = {})
    {
        if (m_amounts.isEmpty())
            LastTaps::instance().isNew(m_game); // who taps on there hasn't seen them yet
        m_amounts = amounts;
        m_captions = captions;
        m_chosen = std::clamp(m_chosen, 0, std::max(0, int(amounts.size()) - 1));
        Q_EMIT changed();
    }
    int chosen() const { return m_chosen; }
    Q_INVOKABLE void choose(int level)
    {
        m_chosen = level;
        Q_EMIT changed();
    }
    int bet() const { return m_amounts.value(m_chosen); } // 0 while none is known

Q_SIGNALS:
    void changed();

private:
    const QQuickItem *const m_game;
    QList<int> m_amounts;
    QStringList m_captions;
    int m_chosen = 0;
};
