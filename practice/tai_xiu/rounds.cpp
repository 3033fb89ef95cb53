/*
 * Runs the rounds of the dice game in an endless circle: prepare, bet, sellGate, showResult and a
 * pause without a name. Each step starts its phase with begin() and names the step that follows,
 * so the chain must not be broken. Bets gather in m_bets, are balanced before the dice fall and
 * are paid after the result has been shown. Requests from clients come in between and are judged
 * by the current phase.
 */
#include "practice/tai_xiu/rounds.h"

#include "practice/practice_server.h"

#include <limits>

using namespace Qt::StringLiterals;

// Must stay above RoadLength, since writeRoad() takes that many results even while the newest one
// is held back.
static constexpr int Remembered = 100;
static constexpr int RoadLength = 20;

TaiXiuRounds::TaiXiuRounds(PracticeServer *server) : EndlessRounds(server)
{
    // The history is filled before the first round, because the number of a round follows from the
    // last result and the road needs its full length.
    constexpr int FirstNumber = 25'001;
    for (int number = FirstNumber; number < FirstNumber + Remembered; ++number)
        m_results << Result{number, threeDice()};

    server->on("TAIXIU.ENTER", [this](Session &session, InMessage &) { enter(session); });
    server->on("TAIXIU.EXIT", [this](Session &session, InMessage &) {
        letOut(session);
        session.answer(Session::answerTo("TAIXIU.EXIT"));
    });
    server->on("TAIXIU.BET", [this](Session &session, InMessage &m) { bet(session, m); });
    server->on("TAIXIU.GET_INFO", [this](Session &session, InMessage &) { tellOwnBets(session); });
    server->on("TAIXIU.REPORT", [this](Session &session, InMessage &) { tellReport(session); });
    server->on("TAIXIU.MATCH_INFO", [this](Session &s, InMessage &m) { tellMatch(s, m); });
    prepare();
}

void TaiXiuRounds::prepare()
{
    // Cleared only here, so the bets of the last round can still be seen during the pause.
    m_bets = {};
    begin(u"prepare"_s, PrepareSeconds, [this] { takeBets(); });
    push(Session::answerTo("TAIXIU.PREPARE").writeByte(PrepareSeconds));
}

void TaiXiuRounds::takeBets()
{
    begin(u"bet"_s, BetSeconds, [this] { closeBets(); });
    // The result doesn't exist yet; throwDice() will give it this same number.
    const int number = m_results.last().number + 1;
    push(Session::answerTo("TAIXIU.START").writeByte(BetSeconds).writeInt(number));
    // Rather on the lighter side.
    letOpponentsBet(BetSeconds, [this](Account &player, qint64 stake) {
        // Reckoned anew for each bet. Seven of ten (0 to 6) go to the lighter side, and Tai counts
        // as lighter when both are equal.
        const int lighter = m_bets.pot(TaiXiuBets::Tai) <= m_bets.pot(TaiXiuBets::Xiu) ? 0 : 1;
        m_bets.add(player, m_server->random.bounded(10) < 7 ? lighter : 1 - lighter, stake);
        tellPots();
    });
}

// The balance must come within this phase, before the dice: pay() reckons with the balanced
// amounts, and a refund after the throw would come too late.
void TaiXiuRounds::closeBets()
{
    begin(u"sellGate"_s, BalanceSeconds, [this] { throwDice(); });
    push(Session::answerTo("TAIXIU.SELL_GATE").writeByte(BalanceSeconds));
    after(1, [this] { balanceBets(); });
}

void TaiXiuRounds::balanceBets()
{
    m_bets.balance();
    // Merged stakes give one refund for each player and side, even if several of his bets were
    // cut.
    for (const TaiXiuBets::Stake &stake : m_bets.stakes()) {
        if (stake.refund == 0)
            continue;
        payOut(*stake.player, stake.refund);
        // Says what stays of the stake, not what the player gets back.
        if (Session *session = visitor(*stake.player)) {
            OutMessage refund = Session::answerTo("TAIXIU.REFUND");
            session->push(refund.writeLong(stake.amount).writeByte(stake.side));
        }
    }
    tellPots();
}

// The dice are settled at the start of the phase, but openResults() holds them back until pay()
// ends it.
void TaiXiuRounds::throwDice()
{
    m_results << Result{m_results.last().number + 1, threeDice()};
    if (m_results.size() > Remembered)
        m_results.removeFirst();
    // Taken after the list has changed, as adding or removing may move its elements.
    const Result &result = m_results.last();
    begin(u"showResult"_s, ResultSeconds, [this] { pay(); });
    OutMessage shown = Session::answerTo("TAIXIU.SHOW_RESULT");
    for (const int die : result.dice)
        shown.writeByte(die);
    push(shown.writeByte(result.side()).writeInt(ResultSeconds));
}

// After the result wait, or the balance would tell what lies under the bowl.
void TaiXiuRounds::pay()
{
    const Result &result = m_results.last();
    struct Sums {
        qint64 staked = 0;
        qint64 won = 0;
    };
    // A player on both sides gets one message with the net sum. With 100 on each and Tai winning,
    // he has staked 200 and won 198, so he is told -2.
    QHash<Account *, Sums> sums; // he may have bet on both sides
    for (const TaiXiuBets::Stake &stake : m_bets.stakes()) {
        const qint64 won = stake.won(result.side());
        payOut(*stake.player, won);
        if (!stake.player->isBot)
            rememberBet(stake, result);
        // A stake that went back whole is remembered in his history, but counts neither for the
        // house nor for the message.
        if (stake.amount > 0) {
            sums[stake.player].staked += stake.amount;
            sums[stake.player].won += won;
        }
    }
    for (auto each = sums.begin(); each != sums.end(); ++each) {
        const auto [staked, won] = each.value();
        if (!each.key()->isBot)
            m_server->house.record(*each.key(), u"taixiu"_s, staked, staked, won);
        // The message has only 32 bits for the sum. Clamping shows the limit instead of a number
        // with the wrong sign; the chips paid are not affected.
        constexpr qint64 Most = std::numeric_limits<qint32>::max();
        const int amount = int(std::clamp(won - staked, -Most, Most));
        if (Session *session = visitor(*each.key()))
            session->push(Session::answerTo("TAIXIU.DIVIDE_CHIP").writeInt(amount));
    }
    begin({}, PauseSeconds, [this] { prepare(); });
    // Needs a name, because writeRoad() takes a reference that can't bind to a temporary.
    OutMessage over = Session::answerTo("TAIXIU.GAMEOVER");
    push(writeRoad(over));
}

void TaiXiuRounds::rememberBet(const TaiXiuBets::Stake &stake, const Result &result)
{
    const qint64 won = stake.won(result.side());
    const auto [first, second, third] = result.dice;
    // Shows the stake as it was placed: 80 left and 20 refunded appear as 100, with the refund in
    // the last column.
    remember(*stake.player,
             {u"#%1"_s.arg(result.number), QDateTime::currentDateTime().toString(u"HH:mm dd/MM"_s),
              QString::number(stake.amount + stake.refund),
              stake.side == TaiXiuBets::Tai ? u"Tài"_s : u"Xỉu"_s,
              u"%1-%2-%3"_s.arg(first).arg(second).arg(third), QString::number(result.sum()),
              QString::number(won), QString::number(stake.refund)});
}

void TaiXiuRounds::enter(Session &session)
{
    letIn(session);
    OutMessage answer
        = Session::answerTo("TAIXIU.ENTER").writeString(phase()).writeByte(secondsLeft());
    for (const int side : {TaiXiuBets::Tai, TaiXiuBets::Xiu})
        answer.writeInt(m_bets.players(side));
    for (const int side : {TaiXiuBets::Tai, TaiXiuBets::Xiu})
        answer.writeLong(m_bets.pot(side));
    for (const int side : {TaiXiuBets::Tai, TaiXiuBets::Xiu})
        answer.writeLong(m_bets.stakeOf(session.account, side));
    // Until the dice are thrown the current round is one past the last result. From showResult on,
    // the last result is this round itself, so nothing is added.
    const bool isBetting = phase() == u"prepare" || phase() == u"bet" || phase() == u"sellGate";
    session.answer(writeRoad(answer).writeInt(m_results.last().number + isBetting));
}

void TaiXiuRounds::bet(Session &session, InMessage &request)
{
    const qint64 stake = request.readLong();
    const int side = request.readByte();
    if (!request.isOk() || stake <= 0 || (side != TaiXiuBets::Tai && side != TaiXiuBets::Xiu)) {
        session.refuse("TAIXIU.BET", u"Mức cược không hợp lệ"_s);
    } else if (phase() != u"bet") {
        session.refuse("TAIXIU.BET", u"Đã hết thời gian đặt cược"_s);
    } else if (takeStake(session, "TAIXIU.BET", stake)) {
        m_bets.add(*session.account, side, stake);
        session.answer(Session::answerTo("TAIXIU.BET"));
        tellPots();
    }
}

void TaiXiuRounds::tellOwnBets(Session &session) const
{
    OutMessage answer = Session::answerTo("TAIXIU.GET_INFO");
    writeOwnBets(*session.account, answer);
    session.answer(answer);
}

void TaiXiuRounds::tellReport(Session &session) const
{
    const QList<Result> results = openResults();
    OutMessage answer = Session::answerTo("TAIXIU.REPORT").writeInt(int(results.size()));
    for (const Result &result : results) {
        answer.writeInt(result.number);
        for (const int die : result.dice)
            answer.writeInt(die);
        answer.writeInt(result.sum());
    }
    session.answer(answer);
}

// A round whose dice are still covered is answered like one that has been forgotten.
void TaiXiuRounds::tellMatch(Session &session, InMessage &request) const
{
    const int number = request.readInt();
    const QList<Result> results = openResults();
    const auto found = std::find_if(results.begin(), results.end(),
                                    [=](const Result &result) { return result.number == number; });
    if (!request.isOk() || found == results.end()) {
        session.refuse("TAIXIU.MATCH_INFO", u"Không tìm thấy phiên này"_s);
        return;
    }
    OutMessage answer = Session::answerTo("TAIXIU.MATCH_INFO");
    for (const int die : found->dice)
        answer.writeByte(die);
    session.answer(answer.writeByte(found->side()));
}

QList<TaiXiuRounds::Result> TaiXiuRounds::openResults() const
{
    // The condition counts as 0 or 1: of 100 results, 99 are open during showResult and all of
    // them otherwise.
    return m_results.first(m_results.size() - (phase() == u"showResult"));
}

// Oldest first. Returns the same message, so that callers can go on writing to it.
OutMessage &TaiXiuRounds::writeRoad(OutMessage &message) const
{
    message.writeByte(RoadLength);
    for (const Result &result : openResults().last(RoadLength))
        message.writeByte(result.side());
    return message;
}

void TaiXiuRounds::tellPots() const
{
    OutMessage pots = Session::answerTo("TAIXIU.UPDATE_POT");
    pots.writeInt(m_bets.players(TaiXiuBets::Tai)).writeInt(m_bets.players(TaiXiuBets::Xiu));
    push(pots.writeLong(m_bets.pot(TaiXiuBets::Tai)).writeLong(m_bets.pot(TaiXiuBets::Xiu)));
}
