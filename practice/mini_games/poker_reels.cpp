/*
 * Deals five cards for a stake and pays them by their poker kind, which the rules of Mau Binh work
 * out. deal checks the stake, has the house take it, draws, rates the cards with prizeOf, feeds
 * the pot and then pays either the pot or a multiple of the stake. Each stake has a pot of its
 * own. Nothing is kept between two requests except next, which a single deal uses up.
 */
#include "practice/mini_games/poker_reels.h"

#include "practice/mau_binh/rules.h"
#include "practice/practice_server.h"

using namespace Qt::StringLiterals;

static const QString code = u"minipoker"_s;
static constexpr int levels[] = {100, 1000, 10'000};

PokerReels::PokerReels(PracticeServer *server) : m_server(server)
{
    server->on("MINIPOKER.GET_INFO", [this](Session &session, InMessage &) { tellLevels(session); });
    server->on("MINIPOKER.START", [this](Session &s, InMessage &request) { deal(s, request); });
}

void PokerReels::tellLevels(Session &session) const
{
    OutMessage answer = Session::answerTo("MINIPOKER.GET_INFO").writeByte(int(std::size(levels)));
    for (const int level : levels)
        answer.writeInt(level);
    session.answer(answer.writeInt(0).writeInt(0));
}

PokerReels::Prize PokerReels::prizeOf(const Cards &cards)
{
    using namespace MauBinh;
    constexpr int Ranks = 13;
    // Ranks count from the ace at 0 and the two at 1, so the jack is 10, the queen 11 and the king
    // 12.
    constexpr int Jack = 10;
    const int strength = strengthOf(cards);
    const auto countOf = [&](int rank) {
        return std::count_if(cards.begin(), cards.end(), [=](int card) { return card % Ranks == rank; });
    };
    const bool hasHighPair = countOf(0) == 2 || countOf(Jack) == 2 || countOf(Jack + 1) == 2
                             || countOf(Jack + 2) == 2;
    // Means something only for a straight flush: with both an ace and a king in it, it must run
    // from the ten to the ace.
    const bool isRoyal = countOf(0) == 1 && countOf(Jack + 2) == 1;
    switch (kindOf(strength)) {
    case StraightFlush:
        // The royal one has 0 bets because the pot takes their place.
        return {nameOf(strength), isRoyal ? 0.0 : 1000.0, !isRoyal, isRoyal};
    case FourOfAKind:
        return {nameOf(strength), 150, true};
    case FullHouse:
        return {nameOf(strength), 50};
    case Flush:
        return {nameOf(strength), 20};
    case Straight:
        return {nameOf(strength), 13};
    case Triple:
        return {nameOf(strength), 8};
    case TwoPairs:
        return {nameOf(strength), 5};
    case Pair:
        // Jacks or better. Over all possible hands this table returns some 94 % of the stakes, the
        // pot aside.
        return {nameOf(strength), hasHighPair ? 2.5 : 0.0};
    default:
        return {nameOf(strength)};
    }
}

void PokerReels::deal(Session &session, InMessage &request)
{
    const int bet = request.readInt();
    if (!request.isOk() || std::find(std::begin(levels), std::end(levels), bet) == std::end(levels)) {
        session.refuse("MINIPOKER.START", u"Mức cược không hợp lệ"_s);
        return;
    }
    House &house = m_server->house;
    if (!house.take(session, "MINIPOKER.START", bet))
        return;
    constexpr double ShowSeconds = 2;
    const Cards drawn = std::exchange(next, {});
    // Cards set in advance must be five, as strengthOf rates three as a front row.
    const Cards cards = drawn.isEmpty() ? shuffledDeck(52, m_server->random).first(5) : drawn;
    const Prize prize = prizeOf(cards);
    house.feedPot(code, bet, bet);
    // 2.5 is the only broken factor, and every stake is even, so nothing is cut off: a stake of
    // 100 gives 250.
    qint64 won = qint64(prize.bets * bet);
    // The pot has already been fed with this stake when it is paid.
    if (prize.isPot)
        won = house.payPot(*session.account, code, bet, ShowSeconds);
    else
        house.pay(*session.account, won, ShowSeconds);
    house.record(*session.account, code, bet, bet, won);

    OutMessage answer = Session::answerTo("MINIPOKER.START").writeByteList(cards).writeInt(0);
    answer.writeString(prize.hand).writeByte(prize.isPot).writeByte(prize.isBig);
    session.answer(answer.writeInt(int(won)).writeLong(session.account->chips));
}
