/*
 * Runs rounds of guessing whether the next card is higher or lower, one round per player, kept in
 * m_rounds by account. play checks a request and either opens a round or passes the guess to draw,
 * which turns a card, updates the winnings and answers. A round leaves the table through a wrong
 * guess, through takeMoney, by being complete or when its time runs out; all but the wrong guess
 * go through end, which pays. Each card turned sets a new deadline, and older timers see from it
 * that they no longer apply.
 */
#include "practice/mini_games/higher_lower.h"

#include "practice/practice_server.h"

using namespace Qt::StringLiterals;

static const QString code = u"caothap"_s;
static constexpr int levels[] = {1000, 10'000, 50'000};
static constexpr int Ranks = 13;
static constexpr int AcesForPot = 4;

// The clients turn a card over before they start their clock, and may be a little late.
static constexpr double ShowSeconds = 2;
static constexpr int StepSeconds = 30;
static constexpr double Grace = 5;
static constexpr double LongestStep = ShowSeconds + StepSeconds + Grace;

static int strengthOf(int card)
{
    // An ace, rank 0, becomes 12, and a two, rank 1, becomes 0.
    return (card + Ranks - 1) % Ranks; // from the two to the ace
}

bool HigherLower::Round::suits(int card, Choice choice) const
{
    // Compares with the card that lies open, so it must be asked before the new card joins drawn,
    // and never while drawn is empty.
    const int difference = strengthOf(card) - strengthOf(drawn.last());
    return choice == Higher ? difference >= 0 : difference <= 0;
}

qint64 HigherLower::Round::prizeFor(Choice choice) const
{
    constexpr int PaidPercent = 97;
    const qint64 right = std::count_if(deck.begin(), deck.end(),
                                       [=, this](int card) { return suits(card, choice); });
    // The winnings grow by the odds of the guess, less 3 %, but never shrink. With 1000 won, a two
    // open and 51 cards left, Lower has three right cards and gives 1000 * 51 * 97 / 300 = 16,490;
    // for Higher all 51 are right, which would give 970, so it stays at 1000.
    return right == 0 ? 0 : std::max(won, won * deck.size() * PaidPercent / (100 * right));
}

Cards HigherLower::Round::aces() const
{
    const auto isAce = [](int card) { return card % Ranks == 0; };
    // One other card among those drawn and the whole list is void, so the pot needs the first four
    // cards to be aces.
    return std::all_of(drawn.begin(), drawn.end(), isAce) ? drawn : Cards();
}

bool HigherLower::Round::isComplete() const
{
    constexpr int MostBets = 500;
    return aces().size() == AcesForPot || won >= qint64(MostBets) * bet || deck.isEmpty();
}

HigherLower::HigherLower(PracticeServer *server) : m_server(server)
{
    server->on("CAOTHAP.GET_INFO", [this](Session &s, InMessage &request) { tell(s, request); });
    server->on("CAOTHAP.START", [this](Session &s, InMessage &request) { play(s, request); });
    server->on("CAOTHAP.END_GAME", [this](Session &session, InMessage &) { takeMoney(session); });
}

void HigherLower::tell(Session &session, InMessage &request) const
{
    OutMessage answer = Session::answerTo("CAOTHAP.GET_INFO").writeByte(int(std::size(levels)));
    for (const int level : levels)
        answer.writeInt(level);
    const Jackpots::Pot *pot = m_server->jackpots.find(code, request.readInt());
    answer.writeInt(pot ? pot->amount : 0);
    const auto round = m_rounds.find(session.account->id);
    answer.writeByte(round != m_rounds.end());
    if (round != m_rounds.end()) {
        // Grace is kept from the client: the time left is counted without it, and is 0 while the
        // grace runs. Just after a card it would be 32 seconds, which the clamp below cuts to 30.
        const double left = round->due - Grace - m_server->timetable.now();
        answer.writeByte(round->drawn.last()).writeInt(int(round->won));
        answer.writeInt(int(round->prizeFor(Lower))).writeInt(int(round->prizeFor(Higher)));
        answer.writeByte(0).writeInt(round->bet).writeInt(std::clamp(int(left), 0, StepSeconds));
    }
    session.answer(answer);
}

void HigherLower::play(Session &session, InMessage &request)
{
    const int bet = request.readInt();
    const int choice = request.readByte();
    const bool isKnown = request.isOk() && choice >= Lower && choice <= Begin;
    const auto running = m_rounds.find(session.account->id);
    const bool isRunning = running != m_rounds.end();
    // Begin needs that no round is running, a guess that one is; both mistakes show as equal truth
    // values here.
    if (!isKnown || isRunning == (choice == Begin)) {
        // A guess with no right card left is refused rather than lost, and the round stays as it
        // is.
        session.refuse("CAOTHAP.START", isRunning ? u"Phiên trước chưa kết thúc"_s
                                                  : u"Phiên này đã kết thúc"_s);
    } else if (isRunning && running->prizeFor(Choice(choice)) == 0) {
        session.refuse("CAOTHAP.START", u"Không còn lá nào ở phía này, hãy chọn phía kia"_s);
    } else if (isRunning) {
        // The bet in the request plays no part in a guess; the round keeps the one it began with.
        draw(session, *running, Choice(choice));
    } else if (std::find(std::begin(levels), std::end(levels), bet) == std::end(levels)) {
        session.refuse("CAOTHAP.START", u"Mức cược không hợp lệ"_s);
    } else if (m_server->house.take(session, "CAOTHAP.START", bet)) {
        m_server->house.feedPot(code, bet, bet);
        Round round{.bet = bet, .won = bet, .drawn = {}, .deck = shuffledDeck(52, m_server->random)};
        // draw has to work on the round stored in the table, not on the local copy, as later
        // requests go on from there.
        draw(session, m_rounds[session.account->id] = round, Begin);
    }
}

void HigherLower::draw(Session &session, Round &round, Choice choice)
{
    const int card = next.isEmpty() ? round.deck.first() : next.takeFirst();
    // The first card has nothing to be compared with, so Begin must be tested before suits looks
    // at the last card.
    const bool isLost = choice != Begin && !round.suits(card, choice);
    // This has to come before the card leaves the deck and joins drawn. Only then is the prize the
    // one that the previous answer announced for this choice.
    round.won = isLost ? 0 : choice == Begin ? round.bet : round.prizeFor(choice);
    // A card taken from next may lie anywhere in the deck, so it is removed by value.
    round.deck.removeOne(card);
    round.drawn << card;
    round.due = m_server->timetable.now() + LongestStep;
    const bool isOver = isLost || round.isComplete();

    const Cards aces = round.aces();
    OutMessage answer = Session::answerTo("CAOTHAP.START").writeByte(card).writeInt(int(round.won));
    answer.writeInt(isOver ? 0 : int(round.prizeFor(Lower)));
    answer.writeInt(isOver ? 0 : int(round.prizeFor(Higher))).writeByte(int(aces.size()));
    for (const int ace : aces)
        answer.writeInt(ace);
    // These twenty come from a deck shuffled just for them and tell nothing about the order of
    // round.deck.
    answer.writeByteList(shuffledDeck(52, m_server->random).first(20)).writeByte(isLost);
    session.answer(answer.writeInt(isOver ? 0 : StepSeconds));

    Account &player = *session.account;
    if (isLost) {
        m_server->house.record(player, code, round.bet, round.bet, 0);
        m_rounds.remove(player.id);
    } else if (isOver) {
        // The answer with the last card has gone out before this, and end takes the round out of
        // the table, so round must not be used afterwards.
        session.push(end(player, 2 * ShowSeconds));
    } else {
        // The timer keeps the due time and the player, not the round, which may be moved or gone
        // by then. The account has to outlive the wait. A plain == will do for due, since both are
        // copies of one value.
        m_server->timetable.after(LongestStep, this, [this, &player, due = round.due] {
            const auto waiting = m_rounds.constFind(player.id);
            // A choice since then has given the round more time.
            if (waiting != m_rounds.constEnd() && waiting->due == due)
                endInTime(player);
        });
    }
}

void HigherLower::takeMoney(Session &session)
{
    const auto round = m_rounds.constFind(session.account->id);
    // The first card is no guess, so two cards mean one guess made.
    if (round == m_rounds.constEnd())
        session.refuse("CAOTHAP.END_GAME", u"Phiên này đã kết thúc"_s);
    else if (round->drawn.size() < 2)
        session.refuse("CAOTHAP.END_GAME", u"Bạn hãy đoán ít nhất một lần"_s);
    else
        session.answer(end(*session.account, ShowSeconds));
}

OutMessage HigherLower::end(Account &player, double showSeconds)
{
    constexpr int BetsOfBigWin = 20;
    // Taking the round out before paying means that it can't be paid twice, and a timer still
    // waiting finds nothing. The callers make sure that there is a round.
    const Round round = m_rounds.take(player.id);
    House &house = m_server->house;
    const bool isPot = round.aces().size() == AcesForPot;
    house.pay(player, round.won, showSeconds);
    const qint64 pot = isPot ? house.payPot(player, code, round.bet, showSeconds) : 0;
    const qint64 won = round.won + pot;
    const qint64 number = house.record(player, code, round.bet, round.bet, won);

    OutMessage news = Session::answerTo("CAOTHAP.END_GAME").writeInt(int(won)).writeByte(isPot);
    return news.writeLong(number).writeByte(!isPot && won >= qint64(BetsOfBigWin) * round.bet);
}

void HigherLower::endInTime(Account &player)
{
    // The money is paid whether or not the player is connected; only the news needs a session. If
    // he never guessed, won is still his bet.
    const OutMessage news = end(player, ShowSeconds);
    if (Session *session = m_server->sessionOf(player))
        session->push(news);
}
