#pragma once

#include "engine/element.h"

// The player's past rounds of one game, for a table on the screen.
class GameHistory : public Element {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString game MEMBER m_game)
    // Which of the five texts of a round are shown behind its number, counted from 1.
    Q_PROPERTY(QList<int> columns MEMBER m_columns)
    Q_PROPERTY(QVariant rows MEMBER m_rows NOTIFY changed) // undefined until they are known

public:
    using Element::Element;

Q_SIGNALS:
    void changed();

protected:
    void becameVisible() override;

private:
    void show(const QVariant &rows);

    QString m_game;
    QList<int> m_columns{1, 3, 4, 5};
    QVariant m_rows;
};
