/*
 * Runs a game in which one bet buys one draw from a fixed table of prizes or, rarely, the pot. A
 * request passes the check of its bet, the payment to the house and the feeding of the pot before
 * anything is drawn; then the prize is paid, recorded and told together with all the others. The
 * bets of every level feed and win the same pot, which is filed under PotBet.
 */
#include "practice/mini_games/golden_eggs.h"

#include "practice/practice_server.h"

using namespace Qt::StringLiterals;

static const QString code = u"daptrung"_s;
static constexpr int PotBet = 1000;

static constexpr int levels[] = {1000, 2000, 5000, 10'000, 20'000, 50'000, 100'000};

// In tenths of the bet. Of a thousand eggs so many hold each prize, which brings 86 % of the bets
// back; the pot, which lies behind them in the table, adds up to a tenth.
static constexpr struct {
    int tenths;
    int chance;
} prizes[] = {{1, 300}, {2, 200}, {5, 200}, {10, 150}, {20, 100}, {50, 40}, {100, 9}, {500, 1}};
// One past the last prize, so it is a place that drawPrize may return but that prizeOf must not be
// given.
static constexpr int Pot = int(std::size(prizes));

static int prizeOf(int place, int bet)
{
    // Exact, as each level is a multiple of ten: a bet of 1000 pays from 100 up to 50,000.
    return bet / 10 * prizes[place].tenths;
}

GoldenEggs::GoldenEggs(PracticeServer *server) : m_server(server)
{
    server->on("EGGY.GET_INFO", [this](Session &session, InMessage &) { tellLevels(session); });
    server->on("EGGY.START", [this](Session &session, InMessage &request) { open(session, request); });
}

void GoldenEggs::tellLevels(Session &session) const
{
    OutMessage answer = Session::answerTo("EGGY.GET_INFO").writeByte(int(std::size(levels)));
    for (const int level : levels)
        answer.writeString(u"%1K"_s.arg(level / 1000)).writeInt(level);
    const Jackpots::Pot *pot = m_server->jackpots.find(code, PotBet);
    session.answer(answer.writeInt(pot ? pot->amount : 0).writeByte(0));
}

int GoldenEggs::drawPrize(int bet)
{
    if (next)
        return *std::exchange(next, {});
    // All bets share one pot, so a greater one has the greater chance of it.
    constexpr int OnePotIn = 100'000'000;
    // A bet of 1000 wins the pot once in 100,000 draws, one of 100,000 once in 1000.
    if (m_server->random.bounded(OnePotIn) < bet)
        return Pot;
    int drawn = m_server->random.bounded(1000);
    int place = 0;
    // The chances must add up to 1000, or this would run past the table. A draw of 550 leaves 250,
    // then 50, and stops at place 2, half the bet.
    while (drawn >= prizes[place].chance)
        drawn -= prizes[place++].chance;
    return place;
}

void GoldenEggs::open(Session &session, InMessage &request)
{
    const int bet = request.readInt();
    if (!request.isOk() || std::find(std::begin(levels), std::end(levels), bet) == std::end(levels)) {
        session.refuse("EGGY.START", u"Mức cược không hợp lệ"_s);
        return;
    }
    House &house = m_server->house;
    if (!house.take(session, "EGGY.START", bet))
        return;
    house.feedPot(code, PotBet, bet);
    constexpr double ShowSeconds = 2.5;
    const int place = drawPrize(bet);
    // Read after this bet has fed the pot and before it may be paid out: the same figure is
    // recorded as won and shown in the answer.
    const int pot = m_server->jackpots.find(code, PotBet)->amount;
    const qint64 won = place == Pot ? pot : prizeOf(place, bet);
    if (place == Pot)
        house.payPot(*session.account, code, PotBet, ShowSeconds);
    else
        house.pay(*session.account, won, ShowSeconds);
    house.record(*session.account, code, bet, bet, won);

    OutMessage answer = Session::answerTo("EGGY.START").writeInt(int(won)).writeByte(place == Pot);
    answer.writeByte(Pot + 1);
    for (int other = 0; other < Pot; ++other)
        answer.writeInt(prizeOf(other, bet)).writeByte(0);
    answer.writeInt(pot).writeByte(1);
    session.answer(answer.writeLong(session.account->chips).writeByte(0));
}
