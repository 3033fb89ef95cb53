#include "practice/betting_opponent.h"

#include <cmath>

void playTurn(BettingRound &bets, double chance, qint64 tableBet, QRandomGenerator &random)
{
    constexpr double Bluffs = 0.04;
    constexpr double ShownStrength = 0.65; // else the good hand lies in wait
    const int seat = bets.turn();
    const double toCall = double(std::min(bets.toCall(), bets.left(seat)));
    const double price = toCall / (toCall + double(bets.pot()));
    const double risk = toCall / double(bets.left(seat)); // of all that he has
    // The more rivals there are, and the more they raise, the better one of them must be.
    const double doubt = 0.01 * double(bets.rivals().size() - 2) + 0.06 * bets.raises();

    const bool isGood = chance > 0.7 + 0.3 * price + 0.1 * risk + doubt;
    const double mood = random.generateDouble();
    if (isGood ? mood < ShownStrength : mood < Bluffs) {
        const double part = 0.3 + 0.5 * random.generateDouble(); // of the pot
        const double steps = std::round(part * double(bets.pot()) / double(tableBet));
        bets.raise(tableBet * std::max<qint64>(1, qint64(steps)));
    } else if (toCall > 0 && chance < 0.28 + 0.6 * price + 0.2 * risk + doubt) {
        bets.fold();
    } else {
        bets.call();
    }
}
