#pragma once

#include "net/in_message.h"

#include <QObject>

#include <optional>

// The jackpots of the portal, known in every scene. A game has one for each of its bets. One that falls
// while the player's own reels turn is told when they stand: he may have won it himself.
class Pots : public QObject {
    Q_OBJECT

public:
    struct Pot {
        QString game;
        int bet = 0;
        qint64 amount = 0;
    };

    static Pots &instance();

    // What the newest list names, in its order. All others keep their amounts.
    QList<Pot> newest() const { return m_all.first(m_newestCount); }
    // 0 for a game without this bet. Where all bets share one pot, a bet of 0 stands for it.
    qint64 amount(const QString &game, int bet);

    // Asks the server for the whole list.
    void requestPotAll();
    void setAll(QList<Pot> pots);
    void clear();
    // A push holds only what has changed, and some games tell their own pot.
    void change(const QList<Pot> &pots);

Q_SIGNALS:
    void listed();
    void changed();

private:
    Pots();
    Pot *find(const QString &game, int bet);
    qint64 toldOf(const Pot &pot);

    QList<Pot> m_all; // the newest ones first
    qsizetype m_newestCount = 0;
    QList<Pot> m_fallen; // and not told yet
};

// As it stands in the server's reply and, behind a byte, in its push.
std::optional<QList<Pots::Pot>> readPots(InMessage &message);
