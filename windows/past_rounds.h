#pragma once

#include "core/list_request.h"
#include "core/match_query.h"
#include "engine/element.h"

#include <QSet>
#include <QStandardItemModel>

// The player's past rounds of one game, the newest first, for a table on the screen.
class PastRounds : public Element {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString game MEMBER m_game)
    // Which of the five texts of a round are shown behind its number, counted from 1.
    Q_PROPERTY(QList<int> columns MEMBER m_columns)
    Q_PROPERTY(QAbstractItemModel *rows READ rows NOTIFY changed) // null until they are known
    Q_PROPERTY(ListRequest *request READ request CONSTANT)
    // So many rows can be seen. Only a list that holds more can be scrolled for its next page.
    Q_PROPERTY(int capacity MEMBER m_capacity)

public:
    explicit PastRounds(QQuickItem *parent = nullptr);

    QAbstractItemModel *rows() { return m_isKnown ? &m_rows : nullptr; }
    // The next page, below the others.
    Q_INVOKABLE void askForMore();

Q_SIGNALS:
    void changed();

protected:
    void becameVisible() override;

private:
    void add(const MatchPage &page);
    ListRequest *request() { return &m_request; }

    ListRequest m_request{this};
    QString m_game;
    QList<int> m_columns{1, 3, 4, 5};
    QStandardItemModel m_rows{this};
    QSet<qint64> m_numbers;
    int m_capacity = 0;
    int m_pages = 0;
    bool m_isKnown = false;
};
