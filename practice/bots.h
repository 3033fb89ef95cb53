#pragma once

#include <QObject>

#include <array>

struct Account;
class PracticeServer;

// Players who are always there: they chat now and then, and answer who writes to them.
class Bots : public QObject {
public:
    explicit Bots(PracticeServer *server);

private:
    void chat(int turn);
    void answer(const Account &bot, const Account &player);

    PracticeServer *m_server;
    std::array<Account *, 2> m_bots;
};
