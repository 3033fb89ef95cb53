/*
 * Runs a hand for a pot between the table, its clients and m_bets, which holds the amounts. After
 * deal, each move, whether a client asks for it in request or moveFor makes it, goes through move,
 * which changes the bets, tells the table and calls goOn. That gives the next turn or, when nobody
 * is left to ask, ends the round, which leads to more cards and another round or to the division
 * of the pot. m_bets has no value before the first deal, so whatever reads it needs a hand to have
 * been dealt.
 */
#include "practice/betting_game.h"

#include "practice/betting_opponent.h"
#include "practice/practice_server.h"

using namespace Qt::StringLiterals;

enum State { Waiting = 2, Calling, Checking, Last, Limited }; // of a player

void BettingGame::writeStates(OutMessage &answer) const
{
    const Action raise{u"RAISE"_s, u"Tố"_s};
    const Action call{u"CALL"_s, u"Theo"_s};
    const Action fold{u"FOLD"_s, u"Úp"_s};
    // Announces the states written below and has to change with their number.
    answer.writeByte(5);
    writeState(answer, Waiting, u"wait"_s, false, {});
    writeState(answer, Calling, u"callTurn"_s, false, {raise, call, fold});
    writeState(answer, Checking, u"checkTurn"_s, false, {raise, {u"CHECK"_s, u"Xem"_s}});
    writeState(answer, Last, u"lastTurn"_s, false, {{u"OPEN"_s, u"Tất tay"_s}, fold});
    writeState(answer, Limited, u"limitedTurn"_s, false, {call, fold});
    answer.writeByte(Waiting);
}

qint64 BettingGame::maxBet() const
{
    // A negative option counts as 0. An option of 20 at a table bet of 500 gives 10000 chips.
    const qint64 bets = m_table.setup.options.value(u"maxBet"_s).toInt();
    return std::max<qint64>(0, bets) * m_table.setup.bet;
}

void BettingGame::deal(const QList<int> &players)
{
    // Clients count the whole pot in 32 bits.
    const qint64 most = std::min<qint64>(limits().stack, std::numeric_limits<qint32>::max()
                                                             / m_table.seats().size());
    // With five seats no stack exceeds 429496729, so five full ones still fit. Who has fewer chips
    // starts with what he has.
    QMap<int, qint64> stacks;
    for (const int slot : players)
        stacks[slot] = std::min(m_table.seats()[slot].account->chips, most);
    // This comes before dealHands, which may post antes or blinds, and begin comes after it,
    // because the turn depends on what has been posted.
    m_bets.emplace(stacks, BettingRound::Limits{m_table.setup.bet, limits().raise});
    m_playedFor.clear();
    m_isCompared = false;
    dealHands(players);
    m_bets->begin(opener());
}

void BettingGame::post(int slot, qint64 amount)
{
    m_bets->post(slot, amount);
    // Read back from the bets, since a short stack posts less than the amount. It is the whole
    // bet, so this fits one post per player in a hand.
    stake(slot, m_bets->bet(slot));
}

void BettingGame::writeHands(OutMessage &answer, int reader) const
{
    constexpr int Hand = 1;
    for (const int slot : m_bets->players()) {
        answer.writeByte(slot).writeByte(m_bets->isIn(slot));
        if (m_bets->isIn(slot))
            writeCards(answer.writeByte(Hand), handAsSeen(slot, reader), true);
        // A reader who isn't in the hand gets 0, as the const lookup yields a default player.
        answer.writeInt(qint32(m_bets->stack(reader)));
        answer.writeInt(qint32(m_bets->bet(slot))).writeInt(qint32(m_bets->gathered(slot)));
    }
}

void BettingGame::tellRest(Session &session) const
{
    // Set by endHand and cleared by the next deal, so a hand won because all others folded is
    // never shown.
    if (!m_isCompared)
        return;
    for (const OutMessage &news : newsOfHands())
        session.push(news);
}

double BettingGame::shareOf(Cards unseen, const std::function<bool(const Cards &)> &holds) const
{
    constexpr int Samples = 40;
    int count = 0;
    // Estimates by trial: 30 hits in 40 shuffles give 0.75. The list is a copy, so shuffling
    // leaves the caller's cards in order.
    for (int i = 0; i < Samples; ++i) {
        std::shuffle(unseen.begin(), unseen.end(), m_server->random);
        count += holds(unseen);
    }
    return double(count) / Samples;
}

void BettingGame::request(int slot, Session &session, Command command, InMessage &message)
{
    const qint64 amount = command == "RAISE" ? message.readInt() : 0;
    // It has crossed with the move that was made for him.
    const bool isLate = m_playedFor.contains(slot) && (command == "FOLD" || command == "CHECK");
    const QString objection = isLate ? QString() : this->objection(slot, command, amount);
    if (!objection.isEmpty()) {
        session.refuse(command, objection);
        return;
    }
    // Sent before the move, so that the player has his answer before the news that move pushes. A
    // late FOLD or CHECK ends here: it is neither refused nor played a second time.
    session.answer(Session::answerTo(command));
    if (isLate)
        return;
    // CALL, CHECK and OPEN all end in call, which goes up to the highest bet as far as the stack
    // allows.
    move([=, this] {
        if (command == "FOLD")
            m_bets->fold();
        else if (command == "RAISE")
            m_bets->raise(amount);
        else
            m_bets->call();
    });
}

// An empty string means that the move is allowed.
QString BettingGame::objection(int slot, Command command, qint64 amount) const
{
    if (!m_table.isPlaying())
        return u"Ván bài chưa bắt đầu"_s;
    if (m_bets->turn() != slot)
        return u"Chưa đến lượt của bạn"_s;
    // An amount above the limit isn't refused: raise cuts it down, to a plain call if need be.
    if (command == "RAISE")
        return amount > 0 ? QString() : u"Số Gold tố không hợp lệ"_s;
    if (command == "CHECK")
        return m_bets->toCall() == 0 ? QString() : u"Bạn phải theo hoặc úp bài"_s;
    if (command == "CALL")
        return m_bets->toCall() > 0 ? QString() : u"Chưa có ai tố để theo"_s;
    if (command == "OPEN")
        return stateOfTurn() == Last ? QString() : u"Bạn còn đủ Gold để theo"_s;
    return {};
}

void BettingGame::move(const std::function<void()> &act)
{
    // Slot, highest bet and own bet are read before act, which changes them and passes the turn
    // on. With a highest bet of 300 and 100 of his own, going to 300 is a call that stakes 200,
    // and going to 500 is a raise that stakes 400.
    const int slot = m_bets->turn();
    limitTurn();
    const qint64 highest = m_bets->highest();
    const qint64 before = m_bets->bet(slot);
    act();
    const qint64 bet = m_bets->bet(slot);
    if (!m_bets->isIn(slot)) {
        m_table.push(OutMessage("FOLD").writeByte(slot));
    } else if (bet == before) {
        m_table.push(OutMessage("CHECK").writeByte(slot));
    } else {
        stake(slot, bet - before);
        OutMessage news("RAISE");
        news.writeByte(slot).writeAscii(bet > highest ? u"raise"_s : u"call"_s);
        m_table.push(news.writeInt(qint32(bet)).writeInt(qint32(m_bets->gathered(slot))));
    }
    goOn();
}

void BettingGame::moveFor(int slot, bool)
{
    // No person's chips are risked without him.
    const Account &player = *m_table.seats()[slot].account;
    // The entry stays until goOn gives him his next turn; until then request takes his FOLD or
    // CHECK as late.
    if (!player.isBot)
        m_playedFor << slot;
    move([&] {
        if (player.isBot)
            playTurn(*m_bets, chanceOf(slot), m_table.setup.bet, m_server->random);
        else if (m_bets->toCall() > 0)
            m_bets->fold();
        else
            m_bets->call();
    });
}

void BettingGame::limitTurn()
{
    m_bets->limit(m_bets->turn(), m_table.seats()[m_bets->turn()].account->chips);
}

int BettingGame::stateOfTurn() const
{
    const int turn = m_bets->turn();
    // The order matters: owing nothing comes first, then a call that takes all he has left. Owing
    // 300 with 350 left at a table bet of 100, he could raise by 50 only, which makes it Limited;
    // so does a hand where no rival has chips left.
    if (m_bets->toCall() == 0)
        return Checking;
    if (m_bets->left(turn) <= m_bets->toCall())
        return Last;
    return m_bets->highestRaise() < m_table.setup.bet ? Limited : Calling;
}

void BettingGame::goOn()
{
    constexpr int TurnSeconds = 20;
    const int turn = m_bets->turn();
    // His chips may have shrunk since his last turn, and stateOfTurn below depends on them.
    if (turn != BettingRound::Nobody)
        limitTurn();
    for (const int slot : m_bets->players())
        enterState(slot, slot == turn ? stateOfTurn() : Waiting);
    if (turn == BettingRound::Nobody) {
        endRound();
        return;
    }
    m_playedFor.removeAll(turn);
    giveTurn(turn, TurnSeconds);
}

void BettingGame::endRound()
{
    constexpr double DealingTime = 1.5;
    const BettingRound::Share unmatched = m_bets->gather();
    // The negative stake hands back what nobody has matched.
    if (unmatched.amount > 0)
        stake(unmatched.seat, -unmatched.amount);
    // dealMore deals as it answers, so it is asked only while at least two players remain. If they
    // are all in, begin finds nobody to ask, and goOn ends the new round at once, until there are
    // no more cards to deal.
    if (m_bets->rivals().size() > 1 && dealMore()) {
        m_bets->begin(opener());
        pause(DealingTime, [this] { goOn(); });
    } else {
        endHand();
    }
}

void BettingGame::endHand()
{
    enum Place { Winner = 1, Loser = 4 };
    constexpr double ShowingTime = 3;
    constexpr double PayingTime = 2;
    const auto shares = m_bets->divide([this](int slot) { return strengthOf(slot); });
    QMap<int, int> places;
    for (const int slot : m_bets->players()) {
        // Net of his own bets: a share of 2500 for a bet of 1000 wins, but a side pot of 400 for
        // the same bet still loses. Who folded without betting ends at 0 and loses too.
        const qint64 result = shares.value(slot) - m_bets->bet(slot);
        places[slot] = result > 0                               ? Winner
                       : result < 0 || !m_bets->isIn(slot) ? Loser
                                                           : placeOfDraw();
    }
    m_isCompared = m_bets->rivals().size() > 1;
    if (m_isCompared) {
        for (const OutMessage &news : newsOfHands())
            m_table.push(news);
    }
    pause(m_isCompared ? ShowingTime : 0, [=, this] {
        finish(places, [=, this] { payOut(shares); }, PayingTime);
    });
}

void BettingGame::payOut(const QMap<int, qint64> &shares)
{
    const auto resultOf = [&](int slot) { return shares.value(slot) - m_bets->bet(slot); };
    // Clients send the whole pot to the last one who earns something.
    QList<int> order = m_bets->players();
    // Equal results stay in the order of the seats.
    std::stable_sort(order.begin(), order.end(),
                     [&](int slot, int other) { return resultOf(slot) < resultOf(other); });
    OutMessage news("DIVIDE_CHIP");
    news.writeByte(int(order.size()));
    for (const int slot : std::as_const(order)) {
        news.writeByte(slot).writeInt(qint32(m_bets->bet(slot)));
        news.writeInt(qint32(resultOf(slot)));
    }
    m_table.push(news.writeInt(qint32(m_bets->pot())));
    // The whole share is paid, not the net result, because the bets were staked during the hand:
    // with 2500 for a bet of 1000, clients read 1500 and 2500 are collected.
    for (auto share = shares.begin(); share != shares.end(); ++share)
        collect(share.key(), *share);
}
