#include "core/pots.h"

#include "core/money_manager.h"
#include "net/server_connection.h"

Pots::Pots()
{
    connect(&MoneyManager::instance(), &MoneyManager::winReleased, this, [this] {
        if (!m_fallen.isEmpty())
            change(std::exchange(m_fallen, {}));
    });
}

Pots &Pots::instance()
{
    static Pots pots;
    return pots;
}

std::optional<QList<Pots::Pot>> readPots(InMessage &message)
{
    QList<Pots::Pot> pots;
    message.readRows(message.readByte(), [&] {
        const QString game = message.readString();
        pots << message.readRows(message.readByte(), [&] {
            const int bet = message.readInt();
            return Pots::Pot{game, bet, message.readInt()};
        });
    });
    return message.isOk() ? std::optional(pots) : std::nullopt;
}

Pots::Pot *Pots::find(const QString &game, int bet)
{
    const auto found = std::find_if(m_all.begin(), m_all.end(), [&](const Pot &pot) {
        return pot.game == game && (pot.bet == bet || pot.bet == 0 || bet == 0);
    });
    return found == m_all.end() ? nullptr : &*found;
}

qint64 Pots::amount(const QString &game, int bet)
{
    const Pot *pot = find(game, bet);
    return pot ? pot->amount : 0;
}

qint64 Pots::toldOf(const Pot &pot)
{
    m_fallen.removeIf([&](const Pot &older) { return older.game == pot.game && older.bet == pot.bet; });
    const Pot *known = find(pot.game, pot.bet);
    if (!known || pot.amount >= known->amount || !MoneyManager::instance().isWinHeld())
        return pot.amount;
    m_fallen << pot;
    return known->amount;
}

void Pots::requestPotAll()
{
    server().askQuietly(OutMessage("MINIGAME.GET_POT_ALL"), this, [this](InMessage &reply) {
        if (const auto pots = readPots(reply))
            setAll(*pots);
    });
}

void Pots::setAll(QList<Pot> pots)
{
    for (Pot &pot : pots)
        pot.amount = toldOf(pot);
    const QList<Pot> before = std::exchange(m_all, pots);
    m_newestCount = pots.size();
    for (const Pot &pot : before) {
        if (!find(pot.game, pot.bet))
            m_all << pot;
    }
    Q_EMIT listed();
}

void Pots::clear()
{
    m_all.clear();
    m_fallen.clear();
    m_newestCount = 0;
    Q_EMIT listed();
}

void Pots::change(const QList<Pot> &pots)
{
    QString sharing; // a game whose bets share a pot, of which the first amount counts
    for (const Pot &pot : pots) {
        Pot *known = find(pot.game, pot.bet);
        if (!known)
            m_all << pot;
        else if (known->bet > 0 || std::exchange(sharing, pot.game) != pot.game)
            known->amount = toldOf(pot);
    }
    Q_EMIT changed();
}
