/*
 * Carries a match between the table and its clients. Requests and the server's own moves both end
 * in bet, hit or stay, which change m_match, push the news and call follow; that calls goOn when a
 * new phase begins, and goOn hands out states and turns. When the match is over, the hands are
 * shown and the bets divided. Cards of others leave here only as HiddenCard until their hand is
 * open.
 */
#include "practice/xi_dach/game.h"

#include "practice/practice_server.h"
#include "practice/xi_dach/opponent.h"

using namespace Qt::StringLiterals;

namespace XiDach {

enum State { Waiting = 2, Betting, Drawing }; // of a player
// Sent in place of a card that the reader may not see.
static constexpr int HiddenCard = 52;

static QString keyOf(Kind kind)
{
    // The value of Kind is the index, so the order has to follow that enum.
    static const QString keys[] = {u"point-2"_s, u"point-3"_s, u"point0"_s,
                                   u"point5"_s,  u"point10"_s, u"point20"_s};
    return keys[int(kind)];
}

static void writeScore(OutMessage &message, const Score &score)
{
    message.writeAscii(keyOf(score.kind)).writeAscii(QString::number(score.points));
}

void Game::writeStates(OutMessage &answer) const
{
    // Has to match the number of writeState calls below.
    answer.writeByte(3);
    writeState(answer, Waiting, u"wait"_s, false, {});
    writeState(answer, Betting, u"bet"_s, false, {{u"BET"_s, u"Cược"_s}});
    writeState(answer, Drawing, u"prepare"_s, false,
               {{u"HIT"_s, u"Rút bài"_s}, {u"STAY"_s, u"Dằn bài"_s}});
    answer.writeByte(0);
}

void Game::writeBoard(OutMessage &answer, int slot) const
{
    const QList<int> &players = m_match->players();
    answer.writeByte(int(players.size()));
    for (const int seat : players) {
        const Cards &hand = m_match->hand(seat);
        answer.writeByte(seat).writeByteList(cardsFor(slot, seat, m_match->isOpen(seat)));
        // The two empty strings take the place of those that writeScore writes, so that each seat
        // has the same fields.
        if (!hand.isEmpty() && (seat == slot || m_match->isOpen(seat)))
            writeScore(answer, m_match->score(seat));
        else
            answer.writeAscii({}).writeAscii({});
        const bool isDone = m_match->phase() != Match::Phase::Betting && seat != m_match->dealer()
                            && !m_match->isAsked(seat);
        answer.writeAscii(isDone ? u"done"_s : QString());
    }
    // The dealer places no bet, so both the count and the list leave him out.
    answer.writeByte(int(players.size()) - 1);
    for (const int seat : players) {
        if (seat != m_match->dealer())
            answer.writeByte(seat).writeInt(int(m_match->bet(seat)));
    }
}

void Game::request(int slot, Session &session, Command command, InMessage &message)
{
    // Whatever is neither BET nor HIT counts as Stay. Only a bet carries a number, so nothing is
    // read for the others.
    const Match::Action action = command == "BET"   ? Match::Action::Bet
                                 : command == "HIT" ? Match::Action::Hit
                                                    : Match::Action::Stay;
    const int steps = action == Match::Action::Bet ? message.readShort() : 1;
    // isPlaying is asked first, because m_match is empty before the first deal.
    QString objection = m_table.isPlaying() ? m_match->objection(slot, action)
                                            : u"Ván bài chưa bắt đầu"_s;
    if (objection.isEmpty() && (!message.isOk() || steps < 1))
        objection = u"Mức cược không hợp lệ"_s;
    if (!objection.isEmpty()) {
        session.refuse(command, objection);
        return;
    }
    // The answer goes out before the move, which pushes its own news and may begin the next phase.
    session.answer(Session::answerTo(command));
    if (action == Match::Action::Bet)
        bet(slot, steps);
    else if (action == Match::Action::Hit)
        hit(slot);
    else
        stay(slot);
}

void Game::deal(const QList<int> &players)
{
    m_match.emplace(shuffledDeck(52, m_server->random), players, m_table.owner());
}

void Game::goOn()
{
    constexpr int BettingSeconds = 15;
    constexpr int DrawingSeconds = 20;
    constexpr double ShowSeconds = 4;
    const Match::Phase phase = m_match->phase();
    for (const int slot : m_match->players()) {
        const State move = phase == Match::Phase::Betting ? Betting : Drawing;
        enterState(slot, m_match->isAsked(slot) ? move : Waiting);
    }
    if (phase == Match::Phase::Betting) {
        giveTurnToAll(BettingSeconds);
    } else if (phase == Match::Phase::Drawing) {
        giveTurnToAll(DrawingSeconds);
    } else if (phase == Match::Phase::Dealer) {
        giveTurn(m_match->dealer(), DrawingSeconds);
    } else {
        m_table.setTurn(GameTable::Watcher, 0);
        // The grades are taken now; the callback shows the hands, and the chips follow 2 seconds
        // after it.
        finish(grades(), [this] {
            for (const int slot : m_match->players())
                showHand(slot);
            // The chips move when the hands have been seen.
            m_server->timetable.after(ShowSeconds / 2, &m_table, [this] { divideBets(); });
        }, ShowSeconds);
    }
}

void Game::moveFor(int slot, bool isAsleep)
{
    constexpr int BoldestBet = 5;
    constexpr double ThinkingTime = 1.5;
    const Match::Phase phase = m_match->phase();
    if (!m_match->isAsked(slot))
        return;
    if (phase == Match::Phase::Betting) {
        // With the chips of who sleeps or has left, the server is careful.
        const bool isBot = m_table.seats()[slot].account->isBot;
        // The upper bound is exclusive, so a bot bets 1 to 5 steps.
        bet(slot, isBot ? m_server->random.bounded(1, BoldestBet + 1) : 1);
        return;
    }
    const int age = slot == m_match->dealer() ? AgeOfDealer : AgeOfPlayers;
    // The time of who sleeps is over: he gets all his cards at once.
    do {
        if (wantsCard(m_match->hand(slot), age))
            hit(slot);
        else
            stay(slot);
    } while (isAsleep && m_match->phase() == phase && m_match->isAsked(slot));
    // Who is awake makes one move per call and then thinks about the next. The dealer needs no
    // such call: after each card of his, follow leads to goOn, which gives him the turn anew while
    // he may still draw.
    if (phase == Match::Phase::Drawing && m_match->isAsked(slot))
        thinkBesideOthers(slot, ThinkingTime);
}

// More than can be paid, by him or by the dealer, counts as the most that can.
void Game::bet(int slot, int steps)
{
    const int dealer = m_match->dealer();
    const auto &seats = m_table.seats();
    // Includes slot himself, whose bet isn't placed yet, so it is at least 1 as long as he is
    // asked. The dealer's chips are shared out evenly among those who still have to bet.
    const auto betting = std::count_if(m_match->players().begin(), m_match->players().end(),
                                       [this](int seat) { return m_match->isAsked(seat); });
    // All bets together come back to one player at most, in a field of 32 bits.
    constexpr qint64 Most = std::numeric_limits<qint32>::max() / Match::Seats;
    const qint64 limit = std::min({Most, seats[slot].account->chips,
                                   seats[dealer].account->chips / betting});
    const qint64 step = m_table.setup.bet;
    // With steps of 100 and a limit of 350, five steps become min(500, 300) = 300. A limit of 60
    // is less than one step and can be bet whole.
    const qint64 highest = limit < step ? limit : limit - limit % step;
    const qint64 chips = std::min(steps * step, highest);
    // The dealer puts as much beside it, so that nobody wins what isn't there any more.
    stake(slot, chips);
    pledge(dealer, chips);
    OutMessage news("SET_PLAYER_ATTR");
    news.writeByte(slot).writeAscii(u"bet"_s).writeAscii(QString::number(chips)).writeByte(0);
    m_table.push(news);

    // The last bet makes the match deal, so tellDeal has to send the cards before follow begins
    // the next phase.
    m_match->placeBet(slot, chips);
    if (m_match->phase() != Match::Phase::Betting)
        tellDeal();
    follow(slot, Match::Phase::Betting);
}

Cards Game::cardsFor(int reader, int slot, bool isOpen) const
{
    const Cards &hand = m_match->hand(slot);
    // A hidden hand keeps its size: two cards become 52, 52.
    return isOpen || reader == slot ? hand : Cards(hand.size(), HiddenCard);
}

void Game::tellDeal()
{
    for (const int slot : m_match->players()) {
        // Each hand goes out closed to the others, even one that is open already; those are turned
        // over by the timer below.
        m_table.pushToEach([=, this](int reader) {
            OutMessage news("MOVE");
            news.writeByteList(cardsFor(reader, slot, false)).writeByte(-1).writeByte(0);
            return news.writeByte(slot).writeByte(0).writeByte(0);
        });
        tellPoints(slot);
    }
    if (m_match->phase() == Match::Phase::Over)
        return; // all hands are shown
    constexpr double LandingTime = 1;
    for (const int slot : m_match->players()) {
        if (!m_match->isOpen(slot))
            continue;
        m_server->timetable.after(LandingTime, &m_table, [=, this] {
            showHand(slot);
            announce(slot, u"done"_s);
        });
    }
}

void Game::hit(int slot)
{
    // Read before the move, since hit may end the phase and follow compares the two.
    const Match::Phase phase = m_match->phase();
    const int card = m_match->hit(slot);
    m_table.pushToEach([=](int reader) {
        const int seen = reader == slot ? card : HiddenCard;
        return OutMessage("TAKE_CARD").writeByte(slot).writeByte(seen);
    });
    tellPoints(slot);
    // A hand that is over or full ends his drawing without a STAY.
    if (!m_match->isAsked(slot))
        announce(slot, u"done"_s);
    follow(slot, phase);
}

void Game::stay(int slot)
{
    const Match::Phase phase = m_match->phase();
    m_match->stay(slot);
    announce(slot, u"done"_s);
    follow(slot, phase);
}

void Game::follow(int slot, Match::Phase before)
{
    // The dealer gets a fresh turn after each card. The other players share one turn for the whole
    // phase, so a hit after which the player is still asked changes nothing here.
    if (m_match->phase() != before || before == Match::Phase::Dealer)
        goOn();
    else if (!m_match->isAsked(slot))
        enterState(slot, Waiting);
}

// To him alone: the others don't see his cards.
void Game::tellPoints(int slot) const
{
    OutMessage news("SET_PLAYER_ATTR");
    writeScore(news.writeByte(slot), m_match->score(slot));
    m_table.push(slot, news.writeByte(0));
}

void Game::showHand(int slot) const
{
    OutMessage news("SHOW_PLAYER_CARD");
    writeScore(news.writeByte(slot).writeByteList(m_match->hand(slot)), m_match->score(slot));
    m_table.push(news);
}

QMap<int, int> Game::grades() const
{
    const auto gradeOf = [](qint64 result) {
        enum Grade { Lost, Drawn = 10, Won };
        return result > 0 ? Won : result < 0 ? Lost : Drawn;
    };
    QMap<int, int> grades;
    qint64 wonByDealer = 0;
    for (const int slot : m_match->players()) {
        if (slot == m_match->dealer())
            continue;
        grades[slot] = gradeOf(m_match->result(slot));
        // If one player has the result 1 on a bet of 100 and another -1 on 300, the dealer stands
        // at -100 + 300 = 200 and has won.
        wonByDealer -= m_match->result(slot) * m_match->bet(slot);
    }
    grades[m_match->dealer()] = gradeOf(wonByDealer);
    return grades;
}

void Game::divideBets()
{
    const int dealer = m_match->dealer();
    const QList<int> players = without(m_match->players(), {dealer});
    OutMessage news("DIVIDE_CHIP");
    news.writeByte(dealer).writeByte(int(players.size()));
    for (const int slot : players)
        news.writeByte(slot).writeInt(int(m_match->result(slot) * m_match->bet(slot)));
    m_table.push(news);
    qint64 forDealer = 0;
    for (const int slot : players) {
        const qint64 won = m_match->result(slot) * m_match->bet(slot);
        // Stake and pledge make twice the bet, and the two shares add up to that. On a bet of 100
        // a result of 1 gives the player 200 and the dealer 0, -1 gives 0 and 200, and 0 gives 100
        // to each.
        collect(slot, m_match->bet(slot) + won);
        forDealer += m_match->bet(slot) - won;
    }
    collect(dealer, forDealer);
}

} // namespace XiDach
