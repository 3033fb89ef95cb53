/*
 * Runs the spins of one game, from the request to the answer. A spin is read and checked, leaves
 * an open bonus, takes its stake, draws and judges its cells, pays, counts free spins and may
 * begin a bonus; the answer goes out last, so it shows the state after all that. Free spins
 * replace what the client asked for with the play that won them. Trials follow the same path but
 * move no chips and leave no record.
 */
#include "practice/slots/machine.h"

#include "practice/practice_server.h"

#include <numeric>

using namespace Qt::StringLiterals;

namespace Slots {

Machine::Machine(PracticeServer *server, const Values &values, Bonuses &bonuses, Next &next)
    : m_server(server), m_values(values), m_bonuses(bonuses), m_next(next)
{
    server->on(values.info, [this](Session &session, InMessage &) { tellInfo(session); });
    server->on(values.start, [this](Session &session, InMessage &m) { spin(session, m); });
    server->on(values.honours, [this](Session &session, InMessage &) { tellHonours(session); });
    // Without a symbol for free spins there is nothing to tell, so the command isn't registered.
    if (values.freeSpins > 0) {
        server->on(values.detail,
                   [this](Session &session, InMessage &m) { tellFreeSpins(session, m); });
    }
    if (values.language == Language::ThreeReels)
        server->on("PIGS.GET_HISTORY",
                   [this](Session &session, InMessage &) { tellHistory(session); });
}

// Fills the play in the order in which the language sends it. Only FiveReels can ask for a trial,
// and the last two languages always play every line.
bool Machine::read(InMessage &request, Play &play) const
{
    play.bet = request.readInt();
    if (m_values.language == Language::FiveReels || m_values.language == Language::ThreeReels) {
        // Stops when the request runs dry, so a wrong count can't add lines without end.
        for (int left = request.readByte(); left > 0 && request.isOk(); --left)
            play.lines << request.readByte();
    } else {
        play.lines.resize(qsizetype(m_values.lines.size()));
        std::iota(play.lines.begin(), play.lines.end(), 0);
    }
    if (m_values.language == Language::FiveReels)
        play.isTrial = request.readByte() == 1;
    const QString game = request.readString();
    const auto isLine = [&](int line) { return line >= 0 && line < int(m_values.lines.size()); };
    // Lines must exist, lie in range and differ: a line named twice would be judged and paid
    // twice.
    return request.isOk() && game == m_values.game && m_values.bets.contains(play.bet)
           && !play.lines.isEmpty() && std::all_of(play.lines.begin(), play.lines.end(), isLine)
           && QSet<int>(play.lines.begin(), play.lines.end()).size() == play.lines.size();
}

void Machine::spin(Session &session, InMessage &request)
{
    Account &player = *session.account;
    Play play;
    if (!read(request, play)) {
        session.refuse(m_values.start, u"Mức cược không hợp lệ"_s);
        return;
    }
    // Only after a valid request, and before the new spin can win a bonus that would take the
    // place of the old one.
    m_bonuses.leave(player, m_values.game);
    const FreeSpins *free = play.isTrial ? nullptr : freeSpinsOf(player, play.bet);
    const bool isFree = free;
    // A copy of the bet and lines, since the entry may be removed before the answer is written.
    if (isFree)
        play = free->play;
    const bool isPaid = !isFree && !play.isTrial;
    // With linesPerBet 1, a bet of 100 on 20 lines costs 2000; with linesPerBet 20 it costs 100.
    // Free and trial spins go on with a stake of 0.
    const qint64 stake = isPaid ? play.bet * play.lines.size() / m_values.linesPerBet : 0;
    if (!takeStake(session, play, stake))
        return;
    Result result = drawNext(play);
    if (play.isTrial)
        result.freeSpins = 0; // all its spins are free
    const qint64 won = pay(player, play, result, stake);
    if (!play.isTrial)
        countFreeSpins(player, play, isFree, result.freeSpins);
    if (result.bonus > 0)
        m_bonuses.begin(player, m_values, play.bet, result.bonus, play.isTrial);
    // Changed only after judging and paying, so it alters the picture but not the win.
    if (m_server->hasOtherHabits)
        result.cells.first() = 1 + int(m_values.symbols.size()); // one that its clients don't draw yet
    answer(session, play, result, won);
}

bool Machine::takeStake(Session &session, const Play &play, qint64 stake)
{
    House &house = m_server->house;
    if (!house.take(session, m_values.start, stake)) {
        // Who can't pay the smallest bet either has to leave.
        const qint64 chips = session.account->chips;
        // With 80 chips and a smallest bet of 100 he is sent out; with 300 and a stake too high he
        // may choose a smaller one.
        if (chips < *std::min_element(m_values.bets.begin(), m_values.bets.end()))
            session.push(
                OutMessage("GAME.EXIT").writeByte(0).writeLong(chips).writeString(m_values.game));
        return false;
    }
    house.feedPot(m_values.game, play.bet, stake);
    return true;
}

Result Machine::drawNext(const Play &play)
{
    // Takes the wish and resets it, so it holds for one spin. All machines share it, and the first
    // to spin uses it up.
    const Next next = std::exchange(m_next, {});
    // Given cells are judged as they are, so they must be as many as drawCells would draw, factors
    // included.
    if (const auto *cells = std::get_if<QList<int>>(&next))
        return judge(m_values, *cells, play.lines);
    return draw(m_values, play.lines, m_server->random, std::get<Outcome>(next));
}

// Trial spins show what they would have won.
qint64 Machine::pay(Account &player, const Play &play, const Result &result, qint64 stake)
{
    House &house = m_server->house;
    // Fractions of a chip are dropped: 2.5 bets at 100 are 250.
    qint64 won = qint64(result.bets * result.factor * play.bet);
    if (play.isTrial)
        return won + (result.hasPot ? m_server->jackpots.find(m_values.game, play.bet)->amount : 0);
    // The pot is added only after this payment, since payPot() pays it itself. The record and the
    // answer then hold both together.
    house.pay(player, won);
    if (result.hasPot)
        won += house.payPot(player, m_values.game, play.bet);
    house.record(player, m_values.game, play.bet, stake, won);
    m_spins << Spin{player.displayName, play.bet, won, result.hasPot, result.isBig,
                    QDateTime::currentDateTime(), player.id};
    return won;
}

// The pointer leads into m_freeSpins, so it must not be used after an entry is added or removed.
Machine::FreeSpins *Machine::freeSpinsOf(const Account &player, int bet)
{
    const auto found =
        std::find_if(m_freeSpins.begin(), m_freeSpins.end(), [&](const FreeSpins &free) {
            // Where the free bet is kept, an entry counts for whatever bet is asked; elsewhere
            // each bet has its own.
            return free.player == player.id && (m_values.keepsFreeBet || free.play.bet == bet);
        });
    return found == m_freeSpins.end() ? nullptr : &*found;
}

void Machine::countFreeSpins(const Account &player, const Play &play, bool wasFree, int won)
{
    FreeSpins *free = freeSpinsOf(player, play.bet);
    if (!free && won > 0)
        free = &m_freeSpins.emplaceBack(FreeSpins{player.id, play, 0});
    // The spin just played costs one if it was free: 3 left and 5 won make 7. A new entry starts
    // at 0 and gets only what was won.
    if (free)
        free->left += won - wasFree;
    // Last, since it may remove the entry that free points to. An entry left at 0 would make the
    // next spin free as well.
    m_freeSpins.removeIf([](const FreeSpins &spins) { return spins.left == 0; });
}

}
