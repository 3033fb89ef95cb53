#pragma once

#include "net/in_message.h"

#include <QObject>

#include <optional>

// The jackpots of the portal, known in every scene. A game has one for each of its bets.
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
    void setAll(const QList<Pot> &pots);
    void clear();
    // A push holds only what has changed, and some games tell their own pot.
    void change(const QList<Pot> &pots);

Q_SIGNALS:
    void listed();
    void changed();

private:
    using QObject::QObject;
    Pot *find(const QString &game, int bet);

    QList<Pot> m_all; // the newest ones first
    qsizetype m_newestCount = 0;
};

// As it stands in the server's reply and, behind a byte, in its push.
std::optional<QList<Pots::Pot>> readPots(InMessage &message);
