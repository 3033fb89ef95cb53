#pragma once

#include "net/command.h"

#include <QList>
#include <QString>

// A game table that is open. It is known by its game code to those who bring it news, whatever
// game it is.
class OpenTable {
public:
    explicit OpenTable(const QString &gameCode) : m_gameCode(gameCode) { s_all << this; }
    virtual ~OpenTable() { s_all.removeOne(this); }
    Q_DISABLE_COPY_MOVE(OpenTable)

    static QList<OpenTable *> of(const QString &gameCode)
    {
        QList<OpenTable *> tables;
        for (OpenTable *table : std::as_const(s_all)) {
            if (table->m_gameCode == gameCode)
                tables << table;
        }
        return tables;
    }

    // He plays there, or is about to, and the match goes on.
    virtual bool hasSeatInMatch() const { return false; }
    // His cards as he has arranged them, where the server doesn't know that.
    virtual QList<int> arrangedCards() const { return {}; }
    // The player leaves when the match is over; false if he stays.
    virtual bool registerQuit() { return false; }
    // Over the seat of that player: a text, or the emoticon of a code.
    virtual void showChatPanels(const QString &player, const QString &text,
                                const QString &emoticon) = 0;
    virtual void balanceChanged(int slot, qint64 chip, qint64 man) = 0;
    // Tells him something without covering his cards; false if it has no place for that.
    virtual bool showRemark(const QString &) { return false; }
    // Tells the player why his move was refused; false if that command is none of his moves.
    virtual bool refuseMove(Command, const QString &) { return false; }

private:
    const QString m_gameCode;
    static inline QList<OpenTable *> s_all;
};
