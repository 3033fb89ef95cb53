#include "practice/bau_cua/rounds.h"

#include "practice/amounts.h"
#include "practice/practice_server.h"

#include <numeric>

using namespace Qt::StringLiterals;

static constexpr int Remembered = 100;
static constexpr int ToldResults = 21;
static const QString names[] = {u"Bầu"_s, u"Tôm"_s, u"Cua"_s, u"Cá"_s, u"Gà"_s, u"Hươu"_s};
// As they lie on the board, where the crab comes before the shrimp.
static constexpr int BoardOrder[] = {0, 2, 1, 3, 4, 5};

BauCuaRounds::BauCuaRounds(PracticeServer *server) : EndlessRounds(server)
{
    constexpr int FirstNumber = 18'001;
    for (int number = FirstNumber; number < FirstNumber + Remembered; ++number)
        m_results << Result{number, threeDice()};

    server->on("BAUCUA.ENTER", [this](Session &session, InMessage &) { enter(session); });
    server->on("BAUCUA.BET", [this](Session &session, InMessage &m) { bet(session, m); });
    server->on("BAUCUA.GET_INFO", [this](Session &session, InMessage &) { tellOwnBets(session); });
    server->on("BAUCUA.REPORT", [this](Session &session, InMessage &) { tellFaces(session); });
    prepare();
}

void BauCuaRounds::prepare()
{
    m_bets.clear();
    begin(u"prepare"_s, PrepareSeconds, [this] { takeBets(); });
    push(Session::answerTo("BAUCUA.PREPARE").writeByte(PrepareSeconds));
}

void BauCuaRounds::takeBets()
{
    begin(u"bet"_s, BetSeconds, [this] { shake(); });
    const int number = m_results.last().number + 1;
    push(Session::answerTo("BAUCUA.START").writeByte(BetSeconds).writeInt(number));
    letOpponentsBet(BetSeconds, [this](Account &player, qint64 stake) {
        m_bets[&player][size_t(m_server->random.bounded(Faces))] += stake;
        tellPots();
    });
}

void BauCuaRounds::shake()
{
    begin(u"shake"_s, ShakeSeconds, [this] { showResult(); });
    push(Session::answerTo("BAUCUA.COMPLETED").writeByte(ShakeSeconds));
}

QString BauCuaRounds::Result::text() const
{
    return names[dice[0] - 1] + u'-' + names[dice[1] - 1] + u'-' + names[dice[2] - 1];
}

void BauCuaRounds::showResult()
{
    m_results << Result{m_results.last().number + 1, threeDice()};
    if (m_results.size() > Remembered)
        m_results.removeFirst();
    begin(u"showResult"_s, ResultSeconds, [this] { pay(); });
    const auto [first, second, third] = m_results.last().dice;
    OutMessage shown = Session::answerTo("BAUCUA.SHOW_RESULT");
    shown.writeByte(first).writeByte(second).writeByte(third);
    push(shown.writeString(u"%1-%2-%3"_s.arg(first).arg(second).arg(third)));
}

qint64 BauCuaRounds::won(qint64 stake, int face, const Result &result)
{
    const auto hits = std::count(result.dice.begin(), result.dice.end(), face + 1);
    return hits > 0 ? stake * (1 + hits) : 0;
}

void BauCuaRounds::pay()
{
    begin(u"paid"_s, PaidSeconds, [this] { end(); });
    for (auto each = m_bets.begin(); each != m_bets.end(); ++each) {
        const QString payouts = settle(*each.key(), each.value());
        if (Session *session = visitor(*each.key()))
            session->push(Session::answerTo("BAUCUA.DIVIDE_CHIP").writeString(payouts));
    }
}

QString BauCuaRounds::settle(Account &player, const Stakes &stakes)
{
    const Result &result = m_results.last();
    const QString time = QDateTime::currentDateTime().toString(u"HH:mm dd/MM"_s);
    QString payouts;
    qint64 sum = 0;
    for (int face = 0; face < Faces; ++face) {
        const qint64 stake = stakes[size_t(face)];
        const qint64 amount = won(stake, face, result);
        sum += amount;
        if (amount > 0)
            payouts += u"%1-%2;"_s.arg(face + 1).arg(amount);
        if (stake > 0 && !player.isBot) {
            remember(player, {u"#%1"_s.arg(result.number), time,
                              names[face] + u": "_s + grouped(stake), result.text(),
                              QString::number(amount)});
        }
    }
    payOut(player, sum);
    if (!player.isBot) {
        const qint64 staked = std::accumulate(stakes.begin(), stakes.end(), qint64(0));
        m_server->house.record(player, u"baucua"_s, staked, staked, sum);
    }
    return payouts;
}

void BauCuaRounds::end()
{
    begin({}, PauseSeconds, [this] { prepare(); });
    OutMessage over = Session::answerTo("BAUCUA.GAMEOVER");
    push(writeResults(over));
}

void BauCuaRounds::enter(Session &session)
{
    letIn(session);
    OutMessage answer
        = Session::answerTo("BAUCUA.ENTER").writeString(phase()).writeByte(secondsLeft());
    for (const int face : BoardOrder)
        answer.writeInt(players(face));
    for (const int face : BoardOrder)
        answer.writeLong(pot(face));
    for (const qint64 stake : m_bets.value(session.account, {}))
        answer.writeLong(stake);
    const bool isOpen = phase() == u"prepare" || phase() == u"bet" || phase() == u"shake";
    session.answer(writeResults(answer).writeInt(m_results.last().number + isOpen));
}

void BauCuaRounds::bet(Session &session, InMessage &request)
{
    const int total = request.readInt();
    const QStringList texts = request.readString().split(u'-');
    Stakes stakes{};
    bool isSound = request.isOk() && total > 0 && texts.size() == Faces;
    for (int face = 0; face < Faces && isSound; ++face)
        stakes[size_t(face)] = texts[face].toInt(&isSound); // a minus would have made more parts
    isSound = isSound && std::accumulate(stakes.begin(), stakes.end(), qint64(0)) == total;
    if (!isSound) {
        session.refuse("BAUCUA.BET", u"Mức cược không hợp lệ"_s);
    } else if (phase() != u"bet") {
        session.refuse("BAUCUA.BET", u"Đã hết thời gian đặt cược"_s);
    } else if (takeStake(session, "BAUCUA.BET", total)) {
        Stakes &own = m_bets[session.account];
        std::transform(own.begin(), own.end(), stakes.begin(), own.begin(), std::plus());
        session.answer(Session::answerTo("BAUCUA.BET"));
        tellPots();
    }
}

void BauCuaRounds::tellOwnBets(Session &session) const
{
    OutMessage answer = Session::answerTo("BAUCUA.GET_INFO");
    writeOwnBets(*session.account, answer);
    session.answer(answer);
}

// How often each has come in the last hundred rounds.
void BauCuaRounds::tellFaces(Session &session) const
{
    std::array<int, Faces> counts{};
    for (const Result &result : m_results) {
        for (const int die : result.dice)
            ++counts[size_t(die - 1)];
    }
    OutMessage answer = Session::answerTo("BAUCUA.REPORT").writeInt(Faces);
    for (const int count : counts)
        answer.writeInt(count);
    session.answer(answer);
}

qint64 BauCuaRounds::pot(int face) const
{
    return std::accumulate(m_bets.begin(), m_bets.end(), qint64(0),
                           [=](qint64 sum, const Stakes &s) { return sum + s[size_t(face)]; });
}

int BauCuaRounds::players(int face) const
{
    return int(std::count_if(m_bets.begin(), m_bets.end(),
                             [=](const Stakes &stakes) { return stakes[size_t(face)] > 0; }));
}

OutMessage &BauCuaRounds::writeResults(OutMessage &message) const
{
    message.writeByte(ToldResults);
    for (const Result &result : m_results.last(ToldResults))
        message.writeString(result.text());
    return message;
}

void BauCuaRounds::tellPots() const
{
    OutMessage pots = Session::answerTo("BAUCUA.UPDATE_POT");
    for (int face = 0; face < Faces; ++face)
        pots.writeInt(players(face));
    for (int face = 0; face < Faces; ++face)
        pots.writeLong(pot(face));
    push(pots);
}
