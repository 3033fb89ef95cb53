#include "practice/house.h"

#include "practice/practice_server.h"

bool House::take(Session &session, Command command, qint64 stake)
{
    const bool canPay = take(*session.account, stake);
    if (!canPay)
        session.refuse(command, QStringLiteral("NotEnoughAmount"));
    return canPay;
}

bool House::take(Account &player, qint64 stake)
{
    if (stake < 0 || player.chips < stake)
        return false;
    if (stake > 0) {
        m_server->accounts.credit(player, -stake);
        m_server->accounts.house.chips += stake;
    }
    return true;
}

void House::pay(Account &player, qint64 win, double showSeconds)
{
    if (win <= 0)
        return;
    if (!m_server->hasOtherHabits)
        showSeconds = 0;
    m_server->accounts.house.chips -= win;
    m_server->timetable.after(showSeconds, m_server, [=, this, account = &player] {
        m_server->accounts.credit(*account, win);
    });
}

qint64 House::record(Account &player, const QString &game, qint64 bet, qint64 stake, qint64 win)
{
    const qint64 number = m_server->matchRecords.add(player, game, bet, win - stake, win);
    if (win > 0)
        m_server->rankings.addWin(game, player, win);
    return number;
}

qint64 House::payPot(Account &player, const QString &game, int bet, double showSeconds)
{
    Jackpots::Pot *pot = m_server->jackpots.find(game, bet);
    if (!pot)
        return 0;
    const qint64 won = pot->amount;
    pay(player, won, showSeconds);
    m_server->jackpots.win(*pot, player.name, m_server->hasOtherHabits ? showSeconds : 0);
    return won;
}

void House::feedPot(const QString &game, int bet, qint64 stake)
{
    constexpr int Part = 100;
    if (Jackpots::Pot *pot = m_server->jackpots.find(game, bet); pot && stake >= Part)
        m_server->jackpots.grow(*pot, int(stake / Part));
}
