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

qint64 Pots::amount(const QString &game, int bet) const
{
    for (const Pot &pot : m_all) {
        if (pot.game == game && pot.bet == bet)
            return pot.amount;
    }
    return 0;
}

void Pots::requestPotAll()
{
    server().ask(OutMessage("MINIGAME.GET_POT_ALL"), this, [this](InMessage &reply) {
        if (const auto pots = readPots(reply))
            setAll(*pots);
    });
}

void Pots::setAll(const QList<Pot> &pots)
{
    m_all = pots;
    Q_EMIT listed();
}

void Pots::change(const QList<Pot> &pots)
{
    for (const Pot &pot : pots) {
        const auto known = std::find_if(m_all.begin(), m_all.end(), [&](const Pot &other) {
            return other.game == pot.game && other.bet == pot.bet;
        });
        if (known == m_all.end())
            m_all << pot;
        else
            known->amount = pot.amount;
    }
    Q_EMIT changed();
}
