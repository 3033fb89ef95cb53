#include "core/pots.h"

#include "net/server_connection.h"

Pots &Pots::instance()
{
    static Pots pots;
    return pots;
}

std::optional<QList<Pots::Pot>> readPots(InMessage &message)
{
    QList<Pots::Pot> pots;
    for (int games = message.readByte(); games > 0 && message.isOk(); --games) {
        const QString game = message.readString();
        for (int bets = message.readByte(); bets > 0 && message.isOk(); --bets) {
            const int bet = message.readInt();
            pots << Pots::Pot{game, bet, message.readInt()};
        }
    }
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

void Pots::requestPotAll()
{
    server().askQuietly(OutMessage("MINIGAME.GET_POT_ALL"), this, [this](InMessage &reply) {
        if (const auto pots = readPots(reply))
            setAll(*pots);
    });
}

void Pots::setAll(const QList<Pot> &pots)
{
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
    m_newestCount = 0;
    Q_EMIT listed();
}

void Pots::change(const QList<Pot> &pots)
{
    for (const Pot &pot : pots) {
        if (Pot *known = find(pot.game, pot.bet))
            known->amount = pot.amount;
        else
            m_all << pot;
    }
    Q_EMIT changed();
}
