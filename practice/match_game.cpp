/*
 * Drives a table through the phases Waiting, Counting, Playing and Resting, and back to Waiting.
 * prepare() begins the countdown and start() deals; then the game's own goOn() and moveFor() take
 * turns with the timers set here, until finish() leads through the settlement and end() to the
 * next prepare(). Phase changes that need time go through wait(), where a new step makes the one
 * before it void. Three maps by slot keep what was won and lost, and tellResults() reads them at
 * the end.
 */
#include "practice/match_game.h"

#include "practice/practice_server.h"

void MatchGame::joined(int)
{
    prepare();
}

void MatchGame::left(int slot)
{
    constexpr double TimeToComeBack = 30;
    // In the turn of a single player nothing is needed here, as its own timer goes on. In a turn
    // for all he gets these 30 seconds, or less if the common time ends first.
    if (m_phase == Phase::Playing && m_turn == Everybody)
        thinkBesideOthers(slot, TimeToComeBack);
    prepare();
}

QList<int> MatchGame::players() const
{
    QList<int> players;
    for (int slot = 0; slot < m_table.seats().size(); ++slot) {
        if (m_table.seats()[slot].account)
            players << slot;
    }
    return players;
}

int MatchGame::people() const
{
    const auto &seats = m_table.seats();
    return int(std::count_if(seats.begin(), seats.end(), [](const GameTable::Seat &seat) {
        return seat.account && !seat.account->isBot;
    }));
}

bool MatchGame::hasClient(int slot) const
{
    const GameTable::Seat &seat = m_table.seats()[slot];
    return !seat.isAway && !seat.account->isBot;
}

void MatchGame::prepare()
{
    constexpr int Countdown = 5;
    // May send players away, so it has to come before they are counted.
    if (m_phase == Phase::Waiting)
        checkStakes();
    const bool canPlay = players().size() > 1 && people() > 0;
    if (m_phase == Phase::Waiting && canPlay) {
        m_phase = Phase::Counting;
        m_table.setTurn(GameTable::Start, Countdown);
        wait(Countdown, [this] { start(); });
    } else if (m_phase == Phase::Counting && !canPlay) {
        m_phase = Phase::Waiting;
        m_table.setTurn(GameTable::Start, 0);
        ++m_step; // nothing is waited for any more
    }
    inviteOpponent();
}

// One after the other, until the table is full or a second person comes.
void MatchGame::inviteOpponent()
{
    const auto hasRoom = [this] {
        return people() == 1 && players().size() < m_table.seats().size() && !m_table.isPlaying();
    };
    if (m_isInviting || !hasRoom())
        return;
    // Without the flag each prepare() within the pause would set one more timer and bring one more
    // opponent.
    m_isInviting = true;
    constexpr double Pause = 1;
    m_server->timetable.after(Pause, &m_table, [=, this] {
        m_isInviting = false;
        // The room is asked about again, as people may have come or gone in the meantime. A table
        // that is kept free isn't given up: the flag is down already, so the question comes back a
        // second later.
        if (m_table.isKeptFree())
            inviteOpponent();
        else if (hasRoom())
            m_table.sit(m_server->bots.newcomer());
    });
}

void MatchGame::start()
{
    constexpr double DealingTime = 2.5;
    m_phase = Phase::Playing;
    m_turn = GameTable::Watcher;
    // Before deal(), which may already take stakes. m_results has its turn later, in finish().
    m_balance.clear();
    m_stakes.clear();
    deal(players());
    m_table.beginMatch();
    wait(DealingTime, [this] { goOn(); });
}

void MatchGame::noteHand(int slot, const Cards &hand) const
{
    const Account &player = *m_table.seats()[slot].account;
    if (!player.isBot)
        m_server->bestHands.add(m_table.setup.zone[1], player, hand);
}

void MatchGame::giveTurn(int slot, int seconds, bool isAsked)
{
    const auto isAwaited = [=, this] { return isAsked && hasClient(slot); };
    const auto waitForHim = [=, this](double left) {
        wait(left, [=, this] { moveFor(slot, true); });
    };
    m_turn = slot;
    m_table.setTurn(slot, seconds);
    if (isAwaited()) {
        waitForHim(seconds);
        return;
    }
    const double thinking = 1 + m_server->random.generateDouble();
    wait(thinking, [=, this] {
        // Asked anew after the thinking time. If he had 20 seconds and 1.4 of them are gone, he
        // gets the other 18.6, so the clock shown at the start stays right.
        if (isAwaited()) // he has come back
            waitForHim(seconds - thinking);
        else
            moveFor(slot, false);
    });
}

void MatchGame::giveTurnToAll(int seconds)
{
    m_turn = Everybody;
    m_table.setTurn(GameTable::Watcher, seconds);
    wait(seconds, [this] {
        const int step = m_step;
        for (const int slot : players()) {
            if (step == m_step) // the last move may have begun the next turn
                moveFor(slot, !m_table.seats()[slot].isAway);
        }
    });
    // Has to follow wait(), which raises m_step: thinkBesideOthers() remembers the number, and one
    // taken earlier would be out of date at once. The delays lie between 2 and 8 seconds.
    for (const int slot : players()) {
        if (!hasClient(slot)) // who leaves later has time to come back
            thinkBesideOthers(slot, 2 + 6 * m_server->random.generateDouble());
    }
}

void MatchGame::thinkBesideOthers(int slot, double seconds)
{
    // Goes to the timetable directly, because wait() would end the common time of all.
    m_server->timetable.after(seconds, &m_table, [=, this, step = m_step] {
        if (step == m_step && !hasClient(slot))
            moveFor(slot, false);
    });
}

void MatchGame::pause(double seconds, std::function<void()> action)
{
    m_turn = GameTable::Watcher;
    m_table.setTurn(m_turn, 0);
    wait(seconds, std::move(action));
}

void MatchGame::enterState(int slot, int state)
{
    if (m_table.seats()[slot].state != state)
        m_table.enterState(slot, state);
}

void MatchGame::writeState(OutMessage &answer, int state, const QString &name, bool takesOneCard,
                           const QList<Action> &actions)
{
    answer.writeByte(state).writeAscii(name).writeByte(takesOneCard).writeByte(int(actions.size()));
    for (const Action &action : actions) {
        answer.writeByte(0).writeAscii(action.command).writeString(action.name);
        answer.writeByte(0).writeByte(0);
    }
}

void MatchGame::announce(int slot, const QString &attribute) const
{
    OutMessage news("SET_PLAYER_ATTR");
    m_table.push(news.writeByte(slot).writeAscii(attribute).writeAscii({}).writeByte(0));
}

void MatchGame::writeCards(OutMessage &answer, const Cards &cards, bool isOpen)
{
    // The -1 stands where a hidden hand has its count: three hidden cards are written as 3, three
    // open ones as -1 and their list.
    if (isOpen)
        answer.writeByte(-1).writeByteList(cards);
    else
        answer.writeByte(int(cards.size()));
}

void MatchGame::pay(int from, int to, int bets)
{
    Account &payer = *m_table.seats()[from].account;
    // With a bet of 100, 6 bets cost 600 chips, or 450 if he has no more, and the other gets just
    // as much. bets mustn't be negative, or the chips would go the other way without this limit.
    const qint64 amount = std::min(payer.chips, qint64(bets) * m_table.setup.bet);
    m_server->accounts.credit(payer, -amount);
    m_server->accounts.credit(*m_table.seats()[to].account, amount);
    for (auto *results : {&m_results, &m_balance}) {
        (*results)[from] -= amount;
        (*results)[to] += amount;
    }
}

qint64 MatchGame::stake(int slot, qint64 chips)
{
    // The caller has to go on with the returned amount, which may be less than he asked for.
    const qint64 amount = std::min(m_table.seats()[slot].account->chips, chips);
    collect(slot, -amount);
    return amount;
}

void MatchGame::collect(int slot, qint64 chips)
{
    Account &player = *m_table.seats()[slot].account;
    // Whatever comes out of the middle, even 0 chips, ends a pledge; a negative amount is a stake
    // and leaves it standing.
    if (chips >= 0)
        player.pledged = 0;
    m_server->accounts.credit(player, chips);
    m_stakes[slot] += chips;
    m_balance[slot] += chips;
}

void MatchGame::pledge(int slot, qint64 chips)
{
    Account &player = *m_table.seats()[slot].account;
    // Unlike stake(), this sets no limit, so the caller has to keep chips within what the player
    // has.
    player.chips -= chips;
    player.pledged += chips;
    m_stakes[slot] -= chips;
    m_balance[slot] -= chips;
}

void MatchGame::finish(int winner, std::function<void()> settle)
{
    enum Place { First = 1, Draw, Last = 4 };
    QMap<int, int> places;
    for (const int slot : players())
        places[slot] = winner < 0 ? Draw : slot == winner ? First : Last;
    finish(places, std::move(settle));
}

void MatchGame::finish(const QMap<int, int> &places, std::function<void()> settle, double showSeconds)
{
    constexpr double LandingTime = 1;
    m_turn = GameTable::Watcher;
    wait(LandingTime, [=, this] {
        // A wait() begun inside settle() would be void at once, since the one below or in end()
        // raises the step again. What settle() wants to do later needs the timetable itself.
        m_results.clear(); // of what was paid on the way
        settle();
        if (showSeconds > 0)
            wait(showSeconds, [=, this] { end(places); });
        else
            end(places);
    });
}

void MatchGame::end(const QMap<int, int> &places)
{
    constexpr double RestingTime = 5;
    tellResults(places);
    // While resting, prepare() starts no countdown, whoever comes or goes.
    m_phase = Phase::Resting;
    m_table.endMatch();
    wait(RestingTime, [this] {
        m_phase = Phase::Waiting;
        prepare();
    });
}

void MatchGame::tellResults(const QMap<int, int> &places) const
{
    OutMessage news("GAMEOVER");
    news.writeByte(int(places.size()));
    for (auto place = places.begin(); place != places.end(); ++place) {
        const int slot = place.key();
        news.writeByte(slot).writeByte(place.value());
        // The settlement and the middle together: 300 staked and 800 collected give 500. Payments
        // made on the way are missing here, but they are in m_balance, which goes into the
        // records.
        news.writeLong(m_results.value(slot) + m_stakes.value(slot));
        m_server->matchRecords.add(*m_table.seats()[slot].account, m_table.setup.zone[1],
                                   m_table.setup.bet, m_balance.value(slot));
    }
    m_table.push(news.writeString({}));
}

void MatchGame::checkStakes()
{
    for (int slot : players()) {
        if (!m_table.seats()[slot].account)
            continue; // he has gone with the one before him
        Account &player = *m_table.seats()[slot].account;
        const QString obstacle = m_server->tables.obstacle(player, m_table.setup.zone[1],
                                                           m_table.setup.bet);
        if (!obstacle.isEmpty() && player.isBot)
            m_server->accounts.credit(player, 100 * qint64(m_table.setup.bet));
        else if (!obstacle.isEmpty())
            m_server->places.sendAway(player, obstacle);
    }
}

void MatchGame::wait(double seconds, std::function<void()> action)
{
    // The timer acts only if its number is still the current one. If step 7 is waiting and a new
    // wait makes it 8, the timer of 7 still fires but does nothing. Raising m_step alone therefore
    // cancels a wait.
    m_server->timetable.after(seconds, &m_table, [=, this, step = ++m_step] {
        if (step == m_step)
            action();
    });
}
