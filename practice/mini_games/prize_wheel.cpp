/*
 * Sells turns of a wheel and plays them. Turns are held per player in m_spins, which every access
 * reaches through spinsOf: sell adds to them after the house has taken the price, turn uses one up
 * and draws a sector. The pot is fed when a pack is sold, not when the wheel turns, and it falls
 * to whoever hits the first sector.
 */
#include "practice/mini_games/prize_wheel.h"

#include "practice/practice_server.h"

using namespace Qt::StringLiterals;

static const QString code = u"vongquay"_s;
static constexpr int PotBet = 1000;

// In the order of the wheel, whose first sector holds the pot. Of a hundred thousand turns so many
// end on each; a turn brings some 900 on average.
static constexpr struct {
    int prize;
    int chance;
} sectors[] = {
    {0, 2},         {100, 31'516},  {10'000, 700}, {500, 20'000},  {50'000, 60}, {1000, 14'000},
    {500'000, 2},   {200, 24'000},  {20'000, 200}, {2000, 7000},   {100'000, 20}, {5000, 2500},
};

static constexpr struct {
    int spins;
    int price;
} packs[] = {{1, 1000}, {5, 4900}, {10, 9500}};

PrizeWheel::PrizeWheel(PracticeServer *server) : m_server(server)
{
    server->on("GET_REMAIN_SPIN", [this](Session &session, InMessage &) { tellSpins(session); });
    server->on("ROULETTE.GET_DATA", [this](Session &session, InMessage &) { tellPacks(session); });
    server->on("BUY_ITEM", [this](Session &session, InMessage &request) { sell(session, request); });
    server->on("SPIN_LUCKY_WHEEL", [this](Session &session, InMessage &) { turn(session); });
}

// A player seen for the first time starts with the number of turns the portal sets, or none. The
// reference points into the table and should be used at once, as a later insertion may move the
// entry.
int &PrizeWheel::spinsOf(const Account &player)
{
    if (!m_spins.contains(player.id))
        m_spins.insert(player.id, m_server->portal.luckySpins.value_or(0));
    return m_spins[player.id];
}

void PrizeWheel::tellSpins(Session &session)
{
    const Jackpots::Pot *pot = m_server->jackpots.find(code, PotBet);
    session.answer(Session::answerTo("GET_REMAIN_SPIN")
                       .writeInt(spinsOf(*session.account))
                       .writeInt(pot ? pot->amount : 0));
}

void PrizeWheel::tellPacks(Session &session) const
{
    OutMessage answer = Session::answerTo("ROULETTE.GET_DATA").writeByte(int(std::size(packs)));
    for (const auto &pack : packs)
        answer.writeByte(pack.spins).writeInt(pack.price);
    session.answer(answer);
}

void PrizeWheel::sell(Session &session, InMessage &request)
{
    const QString item = request.readAscii();
    const int spins = request.readByte();
    const auto pack = std::find_if(std::begin(packs), std::end(packs),
                                   [=](const auto &pack) { return pack.spins == spins; });
    // The pack may only be looked into after this test, since an unknown number of turns finds
    // none.
    if (!request.isOk() || item != u"WOODEN_WHEEL" || pack == std::end(packs)) {
        session.refuse("BUY_ITEM", u"Không có gói lượt quay này"_s);
        return;
    }
    if (!m_server->house.take(session, "BUY_ITEM", pack->price))
        return;
    m_server->house.feedPot(code, PotBet, pack->price);
    // Comes after the payment, and adds to turns that the player already has, the first ones from
    // the portal included.
    spinsOf(*session.account) += spins;
    session.answer(Session::answerTo("BUY_ITEM"));
}

int PrizeWheel::drawSector()
{
    // A sector set in advance serves for one turn and must be a valid index.
    if (next)
        return *std::exchange(next, {});
    int drawn = m_server->random.bounded(100'000);
    int sector = 0;
    // The chances have to add up to 100,000 for this to end within the table. A draw of 40,000
    // becomes 39,998, then 8482, then 7782, which is below 20,000: sector 3, a prize of 500.
    while (drawn >= sectors[sector].chance)
        drawn -= sectors[sector++].chance;
    return sector;
}

void PrizeWheel::turn(Session &session)
{
    Account &player = *session.account;
    if (spinsOf(player) <= 0) {
        session.refuse("SPIN_LUCKY_WHEEL", u"NoSpinAvailable"_s);
        return;
    }
    // The turn is used up before the draw, whatever comes of it.
    --spinsOf(player);
    constexpr double ShowSeconds = 4.5;
    const int sector = drawSector();
    const bool isPot = sector == 0;
    House &house = m_server->house;
    qint64 won = sectors[sector].prize;
    if (isPot)
        won = house.payPot(player, code, PotBet, ShowSeconds);
    else
        house.pay(player, won, ShowSeconds);
    // Recorded with a bet of 0, because a turn costs nothing by itself: it was bought in a pack or
    // given.
    house.record(player, code, 0, 0, won);

    OutMessage answer = Session::answerTo("SPIN_LUCKY_WHEEL").writeByte(sector);
    answer.writeString(isPot ? u"Nổ hũ"_s : u"%1 Gold"_s.arg(won));
    // m_turns numbers the turns of all players in one sequence.
    session.answer(answer.writeInt(int(won)).writeByte(isPot).writeLong(++m_turns));
}
