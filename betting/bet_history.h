#pragma once

#include "core/list_request.h"

#include <QVariant>

// The player's own bets in a room, the newest first, as its server lists them.
class BetHistory : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("A game has it")
    Q_PROPERTY(QVariant rows MEMBER m_rows NOTIFY changed) // of texts; undefined until known
    Q_PROPERTY(ListRequest *request READ request CONSTANT)

public:
    // So many texts are told of each bet, and the game says how it shows them.
    BetHistory(Command question, int texts, QStringList (*shown)(const QStringList &told));

    Q_INVOKABLE void ask();
    // With separators; a text that is no number stays as it is.
    static QString amount(const QString &text);

Q_SIGNALS:
    void changed();

private:
    ListRequest *request() { return &m_request; }
    void show(const QVariant &rows);

    const Command m_question;
    const int m_texts;
    QStringList (*const m_shown)(const QStringList &told);
    ListRequest m_request{this};
    QVariant m_rows;
};
