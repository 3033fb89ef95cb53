#pragma once

#include "net/command.h"

#include <QObject>
#include <QVariant>
#include <QtQml/qqmlregistration.h>

// Wins of a game that everybody may see: broken pots, and big wins.
class Honours : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("Each slot has them")
    // Rows of texts: who, when, his bet and what he won. Undefined until they are known.
    Q_PROPERTY(QVariant pots MEMBER m_pots NOTIFY changed)
    Q_PROPERTY(QVariant bigWins MEMBER m_bigWins NOTIFY changed)
    Q_PROPERTY(bool awaited MEMBER m_isAwaited NOTIFY changed)

public:
    // Where a win stands that is marked as both, and one that is marked as neither.
    enum class Both { Pots, BigWins };
    enum class Neither { Nowhere, BigWins };

    explicit Honours(Command command, Both both = Both::Pots, Neither neither = Neither::Nowhere)
        : m_command(command), m_both(both), m_neither(neither)
    {
    }

    Q_INVOKABLE void ask();

Q_SIGNALS:
    void changed();

private:
    void list(const QStringList &wins);
    void setAwaited(bool isAwaited);

    const Command m_command;
    const Both m_both;
    const Neither m_neither;
    QVariant m_pots;
    QVariant m_bigWins;
    bool m_isAwaited = false;
};
