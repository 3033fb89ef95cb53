#pragma once

#include <QList>
#include <QObject>
#include <QSet>

#include <array>

struct Account;
class PracticeServer;

// Players who are always there: some sit at the tables of the lower bets; the others chat now and
// then, answer who writes to them, and come to a table when they are invited.
class Bots : public QObject {
public:
    explicit Bots(PracticeServer *server);

    // Each player once, before he first sees his mail.
    void greet(const Account &player);

    // Who have no table.
    QList<const Account *> idle() const;
    void accept(Account &bot, int table);
    // Somebody without a table who would like to play.
    Account &newcomer();

private:
    Account &add();
    void sitDown();
    void chat(int turn);
    void answer(const Account &bot, const Account &player);

    PracticeServer *m_server;
    std::array<Account *, 2> m_bots;
    QList<Account *> m_players;
    QSet<qint64> m_greeted;
};
