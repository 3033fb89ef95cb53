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

    // In the order of the newest list.
    const QList<Pot> &all() const { return m_all; }
    qint64 amount(const QString &game, int bet) const;

    // Asks the server for the whole list.
    void requestPotAll();
    void setAll(const QList<Pot> &pots);
    // A push holds only what has changed.
    void change(const QList<Pot> &pots);

Q_SIGNALS:
    void listed();
    void changed();

private:
    using QObject::QObject;
    QList<Pot> m_all;
};

// As it stands in the server's reply and, behind a byte, in its push.
std::optional<QList<Pots::Pot>> readPots(InMessage &message);
