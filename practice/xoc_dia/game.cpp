/*
 * Runs rounds of bets on how many of four coins fall red. A round goes by timer from goOn()
 * through takeBets(), closeBets() and closeSale() to throwCoins(), and then tellResult() and
 * payOut() settle it; the sale is left out when Even and Odd hold the same. Requests and simulated
 * players go through the same methods, which check m_state first. Stakes and the dealer's possible
 * loss go into m_held as soon as a bet stands, and payOut() gives back from there what the result
 * leaves.
 */
#include "practice/xoc_dia/game.h"

#include "practice/practice_server.h"

#include <bit>

using namespace Qt::StringLiterals;

namespace XocDia {

static constexpr int SaleSeconds = 6;
static constexpr int Remembered = 20; // rounds
static constexpr int PerCentOfWins = 2; // for the house
static const QString NotEnough = u"NotEnoughAmount"_s;
static const QString TooLate = u"Đã hết thời gian"_s;
static const QString NotForDealer = u"Nhà cái không đặt cửa"_s;

// There was a time before the first player came.
Game::Game(PracticeServer *server, GameTable &table) : MatchGame(server, table)
{
    while (m_past.size() < Remembered)
        m_past << throwOfCoins();
}

int Game::throwOfCoins() const
{
    // One random bit stands for each coin: 1011 means three reds. Two reds come in 6 of 16 throws,
    // none or four in one each.
    constexpr quint32 AllCoins = (1 << Coins) - 1;
    return std::popcount(m_server->random.generate() & AllCoins);
}

void Game::writeStates(OutMessage &answer) const
{
    answer.writeByte(4);
    writeState(answer, Shaking, u"shake"_s, false, {});
    writeState(answer, Betting, u"bet"_s, false, {{u"BET"_s, u"Đặt"_s}, {u"UNBET"_s, u"Rút"_s}});
    writeState(answer, Selling, u"sellGate"_s, false, {{u"SELL_GATE"_s, u"Bán cửa"_s}});
    writeState(answer, Buying, u"buyGate"_s, false, {{u"BUY_GATE"_s, u"Mua cửa"_s}});
    answer.writeByte(m_state);
}

void Game::writeBoard(OutMessage &answer, int) const
{
    // The round keeps bets by door, but clients get them by player, such as "500-0;100-3" for 500
    // on Even and 100 on AllWhite.
    QMap<int, QStringList> bets;
    for (int door = 0; m_table.isPlaying() && door < Doors; ++door) {
        for (auto bet = m_round->on(door).begin(); bet != m_round->on(door).end(); ++bet)
            bets[bet.key()] << u"%1-%2"_s.arg(*bet).arg(door);
    }
    answer.writeByte(int(bets.size()));
    for (auto entry = bets.begin(); entry != bets.end(); ++entry)
        answer.writeByte(entry.key()).writeString(entry->join(u';')).writeByte(0);
    answer.writeByte(int(m_past.size()));
    for (const int reds : m_past)
        answer.writeByte(reds);
}

void Game::tellRest(Session &session) const
{
    if (m_round->sold() != Nobody)
        session.push(sale());
    if (m_round->buyer() != Nobody)
        session.push(purchase());
}

void Game::deal(const QList<int> &players)
{
    constexpr int RoundsOfDealer = 2;
    constexpr int BankOfOpponent = 2000; // bets
    if (m_round && m_round->dealer() != m_table.owner())
        m_dealt = 0; // the last dealer has left
    // From 0, the owner deals this round and one more; then the next higher slot takes over, with
    // his first round counted at once. upper_bound() needs the slots in ascending order, and after
    // the highest it starts again with the first.
    if (m_dealt++ >= RoundsOfDealer) {
        const auto next = std::upper_bound(players.begin(), players.end(), m_table.owner());
        m_table.setOwner(next == players.end() ? players.first() : *next);
        m_dealt = 1;
    }
    Account &dealer = *m_table.seats()[m_table.owner()].account;
    const qint64 bank = qint64(BankOfOpponent) * m_table.setup.bet;
    // A simulated dealer is filled up to 2000 bets, as the others can't bet more than he is able
    // to pay.
    if (dealer.isBot && dealer.chips < bank)
        m_server->accounts.credit(dealer, bank - dealer.chips);
    m_round.emplace(m_table.owner());
    m_held.clear();
    m_offers.clear();
    ++m_number;
}

// The method in next is called when the time is up. While shaking, clients get a clock of 0,
// although the wait still lasts.
void Game::enter(State state, int seconds, void (Game::*next)())
{
    m_state = state;
    m_table.push(OutMessage("ENTER_STATE").writeByte(state));
    m_table.setTurn(GameTable::Watcher, state == Shaking ? 0 : seconds);
    wait(seconds, [=, this] { (this->*next)(); });
}

void Game::goOn()
{
    constexpr int ShakingSeconds = 5;
    enter(Shaking, ShakingSeconds, &Game::takeBets);
}

void Game::takeBets()
{
    constexpr int BettingSeconds = 18;
    enter(Betting, BettingSeconds, &Game::closeBets);
    letOpponentsBet();
}

void Game::closeBets()
{
    const qint64 even = m_round->total(Even);
    const qint64 odd = m_round->total(Odd);
    if (even == odd) {
        throwCoins(); // there is nothing to balance
        return;
    }
    enter(Selling, SaleSeconds, &Game::closeSale);
    const int dealer = m_round->dealer();
    letOpponent(dealer, 2, [=, this] {
        // The fuller door goes on sale only above three times the other: 400 against 100 is sold,
        // 300 against 100 isn't. Selling Nobody means that he keeps both.
        const bool isUneven = std::max(even, odd) > 3 * std::min(even, odd);
        sell(dealer, isUneven ? (even > odd ? Even : Odd) : Nobody);
    });
}

void Game::closeSale()
{
    if (m_round->sold() == Nobody) {
        throwCoins();
        return;
    }
    enter(Buying, SaleSeconds, &Game::throwCoins);
    // The dealer may be drawn here too, but buy() refuses him, and everyone after the first buyer.
    for (const int slot : players()) {
        if (m_server->random.bounded(4) == 0)
            letOpponent(slot, 3, [=, this] { buy(slot, m_round->sold()); });
    }
}

void Game::throwCoins()
{
    enum Place { Winner = 1, Loser = 4 };
    constexpr double ShowingTime = 8;
    // In this state no request can change the round, so payOut() later works out the same results.
    m_state = Between;
    m_table.setTurn(GameTable::Watcher, 0);
    // A count set in next serves for one throw and is then emptied.
    m_reds = next ? *std::exchange(next, {}) : throwOfCoins();
    const Round::Amounts results = m_round->results(m_reds);
    QMap<int, int> places;
    for (const int slot : players())
        places[slot] = results.value(slot) < 0 ? Loser : Winner;
    finish(places, [this] { tellResult(); }, ShowingTime);
}

// Only a win is charged, and the division rounds down: 149 pays 2, and 49 pays nothing.
static qint64 feeOf(qint64 result)
{
    return std::max<qint64>(0, result) * PerCentOfWins / 100;
}

void Game::tellResult()
{
    // Before that a balance would tell what lies under the bowl, unless clients hold it back.
    const double summaryTime = m_server->hasOtherHabits ? 0 : 5;
    // At most one side door wins; with two reds none does, which leaves Nobody.
    int sideDoor = Nobody;
    for (int door = AllRed; door < Doors; ++door)
        sideDoor = wins(door, m_reds) ? door : sideDoor;
    const Round::Amounts results = m_round->results(m_reds);
    OutMessage news("DIVIDE_CHIP");
    news.writeByte(m_reds).writeByte(m_reds % 2).writeByte(sideDoor).writeByte(int(results.size()));
    for (auto result = results.begin(); result != results.end(); ++result)
        news.writeByte(result.key()).writeInt(qint32(*result - feeOf(*result)));
    m_table.push(news);
    m_server->timetable.after(summaryTime, &m_table, [this] { payOut(); });
}

void Game::payOut()
{
    const Round::Amounts results = m_round->results(m_reds);
    for (const int slot : players()) {
        const qint64 result = results.value(slot);
        m_server->accounts.house.chips += feeOf(result);
        // The stake comes back with the result: 100 on Even gives 100 + 100 - 2 = 198 when won and
        // 0 when lost. On a sold door without a buyer the result is 0, and the stake returns
        // whole.
        const qint64 back = m_held.value(slot) + result - feeOf(result);
        if (back > 0 || slot == m_round->dealer())
            collect(slot, back);
    }
    m_past << m_reds;
    if (m_past.size() > Remembered)
        m_past.removeFirst();
}

bool Game::has(int slot, qint64 chips) const
{
    return m_table.seats()[slot].account->chips >= chips;
}

// A positive amount goes into the middle, a negative one back to the player. collect() counts the
// other way, hence the turned sign.
void Game::hold(int slot, qint64 more)
{
    if (slot == m_round->dealer())
        pledge(slot, more);
    else if (more != 0)
        collect(slot, -more);
    m_held[slot] += more;
}

// Also when chips go away from the doors: they stood against others.
bool Game::dealerCanPay(const Round &round) const
{
    // What he has already put in counts: with a risk of 500 and 300 held, he needs 200 more.
    return has(round.dealer(), round.risk() - m_held.value(round.dealer()));
}

void Game::holdRisk()
{
    // His share follows the risk in both directions: if that falls from 500 to 200, 300 go back.
    // So m_round must be changed before this is called.
    hold(m_round->dealer(), m_round->risk() - m_held.value(m_round->dealer()));
}

void Game::tell(int slot, const QString &action, const QString &what) const
{
    OutMessage news("SET_PLAYER_ATTR");
    m_table.push(news.writeByte(slot).writeAscii(action).writeAscii(what).writeByte(0));
}

void Game::request(int slot, Session &session, Command command, InMessage &message)
{
    QString objection;
    if (command == "BET") {
        // Read in a statement of its own: C++ doesn't fix the order in which arguments are
        // evaluated, and the units come before the door.
        const int units = message.readShort();
        objection = bet(slot, units, message.readByte());
    } else if (command == "UNBET") {
        objection = takeBack(slot);
    } else if (command == "SELL_GATE") {
        objection = sell(slot, message.readByte());
    } else if (command == "BUY_GATE") {
        objection = buy(slot, message.readByte());
    } else {
        const bool isOffer = message.readByte() == 1;
        const int other = message.readByte();
        const int units = message.readShort();
        const int door = message.readByte();
        // Who accepts names the one who offered, so that one becomes from; otherwise it wouldn't
        // equal the stored offer.
        objection = isOffer ? offerSideBet({slot, other, units, door})
                            : takeSideBet({other, slot, units, door});
    }
    if (objection.isEmpty())
        session.answer(Session::answerTo(command));
    else
        session.refuse(command, objection);
}

QString Game::bet(int slot, int units, int door)
{
    if (m_state != Betting)
        return TooLate;
    if (slot == m_round->dealer())
        return NotForDealer;
    if (units < 1 || door < 0 || door >= Doors)
        return u"Mức cược không hợp lệ"_s;
    const qint64 amount = qint64(units) * m_table.setup.bet;
    if (!has(slot, amount))
        return NotEnough;
    // Tried on a copy, so that a refusal leaves the round as it was. 100 on AllRed alone can cost
    // the dealer 1500, while equal bets on Even and Odd cost him nothing.
    Round after = *m_round;
    after.bet(slot, door, amount);
    if (!dealerCanPay(after) || after.most() > std::numeric_limits<qint32>::max())
        return u"Nhà cái không nhận thêm cược ở cửa này"_s;
    m_round = after;
    // Clients take the bet off a balance by themselves, until they hear of the new one.
    tell(slot, u"bet"_s, u"%1-%2"_s.arg(amount).arg(door));
    hold(slot, amount);
    holdRisk();
    return {};
}

QString Game::takeBack(int slot)
{
    if (m_state != Betting)
        return TooLate;
    QStringList bets;
    qint64 sum = 0;
    for (int door = 0; door < Doors; ++door) {
        if (const qint64 amount = m_round->on(door).value(slot); amount > 0) {
            bets << u"%1-%2"_s.arg(amount).arg(door);
            sum += amount;
        }
    }
    if (bets.isEmpty())
        return {};
    // With 100 each on Even and Odd the dealer risks nothing, but once one of them is gone he
    // risks the other 100.
    Round after = *m_round;
    after.takeBack(slot);
    if (!dealerCanPay(after))
        return u"Chưa rút được, nhà cái sẽ không đủ Gold để trả"_s;
    m_round = after;
    tell(slot, u"unbet"_s, bets.join(u';'));
    hold(slot, -sum);
    holdRisk();
    return {};
}

QString Game::sell(int slot, int door)
{
    if (m_state != Selling || m_round->sold() != Nobody)
        return TooLate;
    if (slot != m_round->dealer())
        return u"Chỉ nhà cái được bán cửa"_s;
    if (door != Even && door != Odd && door != Nobody)
        return u"Không bán được cửa này"_s;
    const QList<int> emptied = door == Nobody ? QList<int>() : besides(door);
    // The old round is still needed below, as after has already lost the stakes that go back to
    // the players.
    const Round before = *m_round;
    Round after = before;
    after.sell(door);
    for (const int beside : emptied)
        after.clear(beside);
    // A sale can raise the risk: with 400 on Even and 100 on Odd it is 300, but selling Odd takes
    // away the 100 that stood against Even, and it becomes 400.
    if (!dealerCanPay(after))
        return NotEnough;
    m_round = after;
    m_table.push(sale());
    for (const int beside : emptied) {
        for (auto bet = before.on(beside).begin(); bet != before.on(beside).end(); ++bet)
            hold(bet.key(), -*bet);
    }
    holdRisk();
    wait(1, [this] { closeSale(); });
    return {};
}

QString Game::buy(int slot, int door)
{
    if (m_state != Buying)
        return TooLate;
    if (m_round->buyer() != Nobody)
        return u"Cửa này đã có người mua"_s;
    if (slot == m_round->dealer() || door != m_round->sold())
        return u"Bạn không mua được cửa này"_s;
    // Even and Odd pay one for one, so the door's total is the most that its buyer can lose, and
    // he puts in all of it.
    if (!has(slot, m_round->total(door)))
        return NotEnough;
    m_round->buy(slot);
    m_table.push(purchase());
    hold(slot, m_round->total(door));
    wait(1, [this] { throwCoins(); });
    return {};
}

OutMessage Game::sale() const
{
    return OutMessage("SET_PLAYER_ATTR").writeByte(m_round->dealer()).writeAscii(u"sell_gate"_s)
        .writeAscii(QString::number(m_round->sold())).writeByte(0);
}

OutMessage Game::purchase() const
{
    return OutMessage("SET_PLAYER_ATTR").writeByte(m_round->buyer()).writeAscii(u"buy_gate"_s)
        .writeAscii(QString::number(m_round->sold())).writeByte(0);
}

static OutMessage sideBet(int type, int slot, int units, int door)
{
    return OutMessage("SIDE_BET").writeByte(type).writeByte(slot).writeShort(units).writeByte(door);
}

QString Game::offerSideBet(const Offer &offer)
{
    constexpr int MostUnits = 20;
    if (m_state != Betting)
        return TooLate;
    const int dealer = m_round->dealer();
    const QList<int> here = players();
    if (offer.from == dealer || offer.to == dealer || offer.to == offer.from
        || !here.contains(offer.to) || offer.units < 1 || offer.units > MostUnits
        || (offer.door != Even && offer.door != Odd))
        return u"Không cược biên được với người này"_s;
    // Nothing is held for an offer, so takeSideBet() has to look at this balance again.
    if (!has(offer.from, qint64(offer.units) * m_table.setup.bet))
        return NotEnough;
    m_offers << offer;
    m_table.push(offer.to, sideBet(1, offer.from, offer.units, offer.door));
    if (m_server->random.bounded(3) > 0)
        letOpponent(offer.to, 2, [=, this] { takeSideBet(offer); });
    return {};
}

QString Game::takeSideBet(const Offer &offer)
{
    if (m_state != Betting || !m_offers.contains(offer))
        return TooLate;
    const qint64 amount = qint64(offer.units) * m_table.setup.bet;
    if (!has(offer.to, amount))
        return NotEnough;
    if (!has(offer.from, amount))
        return u"Người mời cược không còn đủ Gold"_s;
    // Each entry can be accepted once, so the same offer made twice can be taken twice.
    m_offers.removeOne(offer);
    m_round->betAside(offer.from, offer.to, offer.door, amount);
    // Both put in the same: 3 units at a bet of 100 hold 300 from each, and the winner gets 600
    // less a fee of 6.
    hold(offer.from, amount);
    hold(offer.to, amount);
    m_table.push(offer.from, sideBet(2, offer.to, offer.units, offer.door));
    return {};
}

void Game::letOpponent(int slot, double seconds, const std::function<void()> &act)
{
    if (!m_table.seats()[slot].account->isBot)
        return;
    // The number is copied now and compared later, so that an action planned in one round can't
    // fall into the next. The phase may have changed all the same, which act() must check itself.
    m_server->timetable.after(seconds, &m_table, [=, this, number = m_number] {
        if (number == m_number && m_table.isPlaying())
            act();
    });
}

void Game::letOpponentsBet()
{
    QRandomGenerator &random = m_server->random;
    const QList<int> here = players();
    for (const int slot : here) {
        if (slot == m_round->dealer())
            continue;
        // One to four bets, each 1 to 15 seconds from now and so within the 18 of betting. Two of
        // three go on Even or Odd, the others on a side door.
        for (int bets = random.bounded(1, 5); bets > 0; --bets) {
            const int units = QList<int>{1, 1, 5, 5, 10}[random.bounded(5)];
            const int door = random.bounded(3) > 0 ? random.bounded(2) : random.bounded(2, int(Doors));
            letOpponent(slot, 1 + random.generateDouble() * 14, [=, this] { bet(slot, units, door); });
        }
        // Now and then one of them challenges a person.
        const int other = here[random.bounded(int(here.size()))];
        const Offer offer{slot, other, random.bounded(1, 6), random.bounded(2)};
        if (!m_table.seats()[other].account->isBot && random.bounded(2) == 0)
            letOpponent(slot, 4 + random.generateDouble() * 6, [=, this] { offerSideBet(offer); });
    }
}

} // namespace XocDia
