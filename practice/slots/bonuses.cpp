/*
 * Keeps at most one won game for each player and pays it exactly once, however he plays it. The
 * machine calls begin() when a spin wins one; START then reveals prize after prize, and SHOWUP
 * reveals all at once. Revealed prizes are paid as they come, and payRest() pays the remainder
 * when the game ends, is replaced, is left or has waited too long. Trial games take the same path
 * without money.
 */
#include "practice/slots/bonuses.h"

#include "practice/practice_server.h"

#include <numeric>

using namespace Qt::StringLiterals;

namespace Slots {

// The code that the client has to send with START; reveal() refuses a request whose code belongs
// to another game.
static QString codeOf(BonusGame game)
{
    return game == BonusGame::GoldRush   ? u"xbox"_s
           : game == BonusGame::RedBlack ? u"redblack"_s
                                         : u"dropball"_s;
}

static void refuse(Session &session, Command command)
{
    session.refuse(command, u"Bạn không có lượt thưởng này"_s);
}

Bonuses::Bonuses(PracticeServer *server) : m_server(server)
{
    // Captures by value, since the handlers outlive this lambda and its arguments.
    const auto open = [=, this](Command start, Command show, BonusGame game) {
        server->on(start, [=, this](Session &s, InMessage &m) { reveal(s, start, game, m); });
        server->on(show, [=, this](Session &s, InMessage &m) { showUp(s, show, game, m); });
    };
    open("XBOX.START", "XBOX.SHOWUP", BonusGame::GoldRush);
    open("REDBLACK.START", "REDBLACK.SHOWUP", BonusGame::RedBlack);
    open("DROPBALL.START", "DROPBALL.SHOWUP", BonusGame::Balloons);
    server->on("XBOX.GET_INFO", [](Session &session, InMessage &) {
        session.answer(Session::answerTo("XBOX.GET_INFO"));
    });
    server->on("DROPBALL.GET_INFO", [this](Session &session, InMessage &) { tellExits(session); });
    QObject::connect(server, &PracticeServer::left, server, [this](const Session *session) {
        // A session that never got an account can't have a bonus, and its id couldn't be read.
        if (session->account) {
            payRest(session->account->id);
            m_bonuses.remove(session->account->id);
        }
    });
}

qint64 Bonuses::Bonus::sum(int first) const
{
    // The sum starts as qint64, which keeps both it and the product with bet in 64 bits.
    return bet * std::accumulate(prizes.begin() + first, prizes.end(), qint64(0));
}

void Bonuses::begin(const Account &player, const Values &values, int bet, int size, bool isTrial)
{
    // The insert below replaces the player's former bonus, even one of another machine, so its
    // rest has to be paid first.
    payRest(player.id);
    const int number = ++m_count;
    const QList<int> prizes = drawBonus(values.bonusGame, size, m_server->random);
    m_bonuses.insert(player.id, {number, &values, bet, size, isTrial, prizes});

    // Who went away without a word gets his money, too. If he still looks at his cards, they go on.
    constexpr double LongestSeconds = 300;
    // The number ties the timer to this bonus: a later one has a higher number, and a removed one
    // reads as 0, which none has since counting starts at 1. The entry stays after payment, so the
    // player can still reveal it.
    m_server->timetable.after(LongestSeconds, m_server, [=, this, id = player.id] {
        if (m_bonuses.value(id).number == number)
            payRest(id);
    });
}

void Bonuses::leave(const Account &player, const QString &game)
{
    if (const auto found = m_bonuses.find(player.id);
        found != m_bonuses.end() && found->values->game == game) {
        payRest(player.id);
        m_bonuses.erase(found);
    }
}

// Once, with an entry for all of it.
void Bonuses::payRest(qint64 player)
{
    const auto found = m_bonuses.find(player);
    // The exchange marks the bonus as paid while it asks, so a second call ends here. A trial is
    // marked as well, but gets nothing.
    if (found == m_bonuses.end() || std::exchange(found->isPaid, true) || found->isTrial)
        return;
    Account &account = *m_server->accounts.find(player);
    // With prizes 2, 3, 1 at a bet of 100 and one revealed, won is 600 and rest is 400: reveal()
    // has already paid the 200. The record gets both, the ranking the whole win.
    const qint64 won = found->sum(0);
    const qint64 rest = found->sum(found->revealed);
    m_server->house.pay(account, rest);
    if (won > 0) {
        m_server->matchRecords.add(account, found->values->game, found->bet, won, rest);
        m_server->rankings.addWin(found->values->game, account, won);
    }
}

// Game, bet and kind of play must all match, so a request for a trial can't touch a bonus for
// money. The pointer leads into m_bonuses and ends with its entry.
Bonuses::Bonus *Bonuses::find(const Session &session, BonusGame game, int bet, bool isTrial)
{
    const auto found = m_bonuses.find(session.account->id);
    const bool isIt = found != m_bonuses.end() && found->values->bonusGame == game
                      && found->bet == bet && found->isTrial == isTrial;
    return isIt ? &*found : nullptr;
}

void Bonuses::reveal(Session &session, Command command, BonusGame game, InMessage &request)
{
    const int bet = request.readInt();
    const QString code = request.readString();
    // Balloons send no size; 0 skips the comparison below.
    const int size = game == BonusGame::Balloons ? 0 : request.readInt();
    const bool isTrial = request.readByte() == 1;
    Bonus *bonus = find(session, game, bet, isTrial);
    if (!request.isOk() || code != codeOf(game) || !bonus || (size != 0 && size != bonus->size)) {
        refuse(session, command);
        return;
    }
    // In range, since the entry is removed together with its last prize. Everything needed from
    // the bonus is read before that.
    const int prize = bonus->prizes[bonus->revealed];
    const qint64 won = qint64(prize) * bet;
    const bool isLast = bonus->revealed + 1 == bonus->prizes.size();
    // The last prize isn't counted as revealed, so payRest() finds it in the rest, pays it and
    // writes the record.
    if (isLast) {
        payRest(session.account->id);
        m_bonuses.remove(session.account->id);
    } else {
        ++bonus->revealed;
        // After the time ran out the rest is already paid, so later cards are only shown.
        if (!bonus->isPaid && !isTrial)
            m_server->house.pay(*session.account, won);
    }

    OutMessage answer = Session::answerTo(command).writeInt(int(won));
    // The drawn list for this game ends with its only black egg, so the last prize is the black
    // one.
    if (game == BonusGame::RedBlack)
        answer.writeString(isLast ? u"BLACK"_s : u"RED"_s).writeByte(isTrial);
    if (game == BonusGame::Balloons)
        answer.writeInt(prize).writeByte(isTrial);
    session.answer(answer);
}

void Bonuses::showUp(Session &session, Command command, BonusGame game, InMessage &request)
{
    const int size = request.readInt();
    const int bet = request.readInt();
    const bool isTrial = request.readByte() == 1;
    const Bonus *bonus = find(session, game, bet, isTrial);
    if (!request.isOk() || !bonus || size != bonus->size) {
        refuse(session, command);
        return;
    }
    // Tells the whole win, with what was revealed and paid before, while payRest() adds only what
    // is missing. Read first, since the removal ends the bonus.
    const qint64 won = bonus->sum(0);
    payRest(session.account->id);
    m_bonuses.remove(session.account->id);
    session.answer(Session::answerTo(command).writeInt(int(won)));
}

void Bonuses::tellExits(Session &session) const
{
    OutMessage answer = Session::answerTo("DROPBALL.GET_INFO").writeByte(int(std::size(exits)));
    for (const Exit &exit : exits)
        answer.writeInt(exit.times);
    session.answer(answer);
}

}
