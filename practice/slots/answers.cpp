/*
 * Turns the state and results of a machine into the messages its clients read. The language in
 * m_values decides the layout of a spin's answer, so fields have to be written in exactly the
 * order of each branch. Free spins and the list of prizes are told from the same values that judge
 * the spins. Honours mix invented wins, pots and big wins of real players, while the history holds
 * only the asking player's spins.
 */
#include "practice/slots/machine.h"

#include "practice/amounts.h"
#include "practice/practice_server.h"

#include <numeric>

using namespace Qt::StringLiterals;

// What a machine tells its clients.
namespace Slots {

static QString joined(const QList<int> &numbers)
{
    QStringList texts;
    for (const int number : numbers)
        texts << QString::number(number);
    return texts.join(u'-');
}

// What so many of a symbol bring, or nothing.
static QString prizeText(const Values &values, int symbol, int count)
{
    // The order of the cases matters: a full line of the pot symbol is named as the pot even if it
    // has a prize in bets, too.
    if (symbol == values.pot && count == values.reels)
        return u"Nổ hũ"_s;
    // The table starts at three symbols, so a count of 3 reads its first entry.
    if (symbol == values.freeSpins && count >= 3)
        return u"%1 lượt"_s.arg(freeSpinsFor[count - 3]);
    if (symbol == values.bonus && count >= 3) {
        const QString text = values.bonusGame == BonusGame::GoldRush   ? u"Đào x%1"_s
                             : values.bonusGame == BonusGame::RedBlack ? u"Đỏ đen x%1"_s
                                                                       : u"%1 quả bóng"_s;
        return text.arg(bonusFor(values.bonusGame, count));
    }
    // Symbols count from 1 and so do their numbers on a line, hence both subtractions. An empty
    // text tells tellInfo to leave the entry out.
    const double bets = values.symbols[symbol - 1].prizes[count - 1];
    return bets > 0 ? u'x' + QString::number(bets) : QString();
}

// The bets come first for every language; the table of prizes follows only for the two languages
// whose clients choose lines.
void Machine::tellInfo(Session &session) const
{
    OutMessage answer = Session::answerTo(m_values.info).writeByte(int(m_values.bets.size()));
    for (const int bet : m_values.bets)
        answer.writeInt(bet);
    if (m_values.language == Language::FiveReels || m_values.language == Language::ThreeReels) {
        struct Entry {
            int symbol, count;
            QString text;
        };
        // Collected before writing, since the number of entries goes ahead of them and is known
        // only once the empty texts are dropped.
        QList<Entry> entries; // the best of each symbol first
        for (int symbol = 1; symbol <= int(m_values.symbols.size()); ++symbol) {
            for (int count = m_values.reels; count > 0; --count) {
                if (const QString text = prizeText(m_values, symbol, count); !text.isEmpty())
                    entries << Entry{symbol, count, text};
            }
        }
        answer.writeByte(int(entries.size()));
        for (const Entry &entry : std::as_const(entries))
            answer.writeByte(entry.symbol).writeByte(entry.count).writeString(entry.text);
    }
    session.answer(answer);
}

static void writeLines(OutMessage &answer, const Result &result)
{
    answer.writeByte(int(result.cells.size()));
    for (const int cell : result.cells)
        answer.writeByte(cell);
    answer.writeByte(int(result.prizes.size()));
    for (const Prize &prize : result.prizes)
        answer.writeByte(prize.line).writeByte(prize.symbol).writeByte(prize.count);
}

// Writes the symbols as letters and the reels that won. Cells 2, 1, 2 with a prize for symbol 2
// give "b-a-b" and the places "0-2". The index of a cell serves as its reel, which holds for a
// single row.
static void writeOneLine(OutMessage &answer, const Result &result, qint64 won)
{
    QStringList symbols;
    QList<int> places;
    for (int reel = 0; reel < int(result.cells.size()); ++reel) {
        const int symbol = result.cells[reel];
        symbols << QString(QChar(u'a' + symbol - 1));
        if (!result.prizes.isEmpty() && result.prizes.first().symbol == symbol)
            places << reel;
    }
    answer.writeString(symbols.join(u'-')).writeInt(int(won)).writeString(joined(places));
}

// Writes symbol cells as plain numbers and the factor cells behind them as "x" and their
// multiplier, then the cells of each winning line.
static void writeMultiplied(OutMessage &answer, const Values &values, const Result &result, int bet,
                            qint64 won)
{
    answer.writeInt(int(result.cells.size()));
    for (int i = 0; i < int(result.cells.size()); ++i) {
        const int cell = result.cells[i];
        // The factors lie behind all reels, in the order of drawCells. Their cells hold a place in
        // values.factors counted from 1, not the multiplier itself.
        const bool isFactor = i >= values.reels * values.rows;
        answer.writeString(isFactor ? u"x%1"_s.arg(values.factors[cell - 1].times)
                                    : QString::number(cell));
    }
    // First the win before the factors, then the whole win with factors and pot: 4 bets at 100
    // with a factor of 3 are told as 400 and 1200.
    answer.writeInt(int(result.bets * bet)).writeInt(int(won)).writeInt(int(result.prizes.size()));
    for (const Prize &prize : result.prizes) {
        QList<int> cells; // counted from 1
        // Cells run down one reel after another. With three rows, reel 2 and row 1 give 2 * 3 + 1
        // + 1 = 8.
        for (int reel = 0; reel < values.reels; ++reel)
            cells << reel * values.rows + values.lines[prize.line].rows[reel] + 1;
        answer.writeString(joined(cells));
    }
}

void Machine::answer(Session &session, const Play &play, const Result &result, qint64 won)
{
    OutMessage answer = Session::answerTo(m_values.start);
    switch (m_values.language) {
    case Language::FiveReels: {
        // Looked up after spin() has counted this spin, so left already includes what it won and
        // used. A spent entry is gone by then and is told as 0.
        const FreeSpins *free = play.isTrial ? nullptr : freeSpinsOf(*session.account, play.bet);
        writeLines(answer, result);
        answer.writeInt(int(won)).writeByte(result.freeSpins).writeByte(result.bonus);
        answer.writeByte(result.isBig).writeByte(result.hasPot);
        answer.writeInt(free ? free->left : 0).writeByte(play.isTrial);
        break;
    }
    case Language::ThreeReels:
        writeLines(answer, result);
        answer.writeInt(int(won)).writeByte(0).writeByte(result.isBig).writeByte(result.hasPot);
        break;
    case Language::OneLine:
        writeOneLine(answer, result, won);
        answer.writeByte(result.isBig).writeByte(result.hasPot);
        break;
    case Language::Multiplied:
        writeMultiplied(answer, m_values, result, play.bet, won);
        answer.writeByte(result.isBig).writeByte(result.hasPot);
        break;
    }
    session.answer(answer);
}

// Tells the free spins left, the pot of their bet and the lines they will be played on. Without
// free spins the lines are an empty text and the count is 0.
void Machine::tellFreeSpins(Session &session, InMessage &request)
{
    // A machine that keeps the free bet doesn't read the request: the first bet stands in until
    // the player's free spins name their own.
    int bet = m_values.bets.first();
    if (!m_values.keepsFreeBet) {
        bet = request.readInt();
        if (request.readString() != m_values.game || !m_values.bets.contains(bet)) {
            session.refuse(m_values.detail, u"Mức cược không hợp lệ"_s);
            return;
        }
    }
    const FreeSpins *free = freeSpinsOf(*session.account, bet);
    // From here on bet is one of m_values.bets, and the pot and the answer both go by it. Free
    // spins carry a bet that read() has checked.
    if (free)
        bet = free->play.bet;
    session.answer(Session::answerTo(m_values.detail)
                       .writeInt(free ? free->left : 0)
                       .writeInt(m_server->jackpots.find(m_values.game, bet)->amount)
                       .writeString(free ? joined(free->play.lines) : QString())
                       .writeInt(bet));
}

// Before the first player came, others have played.
void Machine::letOthersWin()
{
    // With no idle bots the list stays empty, and tellHonours tries again at the next request.
    // Once filled it is kept, so the same wins show each time.
    constexpr int Wins = 12;
    const QList<const Account *> players = m_server->bots.idle();
    QRandomGenerator &random = m_server->random;
    QList<int> lines(qsizetype(m_values.lines.size()));
    std::iota(lines.begin(), lines.end(), 0);
    QDateTime time = QDateTime::currentDateTime();
    for (int i = 0; i < Wins && !players.isEmpty(); ++i) {
        // Wins 0, 3, 6 and 9 are pots, the other eight big wins.
        const bool isPot = i % 3 == 0;
        const Result result = draw(m_values, lines, random, Outcome::BigWin);
        // A pot is made up as 5000 to 7999 bets; the others take what their drawn cells really
        // bring. The draw is made for both.
        const double bets = isPot ? random.bounded(5000, 8000) : result.bets * result.factor;
        // Picks among the first three bets, so a machine needs at least that many.
        const int bet = m_values.bets[random.bounded(3)];
        // Each win lies 600 to 19'999 seconds before the previous one, so the times run backwards
        // from now.
        time = time.addSecs(-random.bounded(600, 20'000));
        const QString &name = players[random.bounded(players.size())]->displayName;
        m_othersSpins << Spin{name, bet, qint64(bets * bet), isPot, !isPot, time};
    }
}

void Machine::tellHonours(Session &session)
{
    constexpr int Longest = 50;
    if (m_othersSpins.isEmpty())
        letOthersWin();
    // A copy, so that real wins don't pile up among the invented ones with every request.
    QList<Spin> honours = m_othersSpins;
    for (const Jackpots::Winner &winner : std::as_const(m_server->jackpots.winners)) {
        if (winner.pot.game == m_values.game)
            honours << Spin{winner.name, winner.pot.bet, winner.pot.amount, true, false,
                            winner.time};
    }
    // judge() never sets isBig together with hasPot, so a pot isn't taken from m_spins as a big
    // win as well.
    std::copy_if(m_spins.begin(), m_spins.end(), std::back_inserter(honours),
                 [](const Spin &spin) { return spin.isBig; });
    std::stable_sort(honours.begin(), honours.end(),
                     [](const Spin &a, const Spin &b) { return a.time > b.time; });
    // Cut only after sorting, or newer wins from the end of the list could be lost. The min is
    // needed since first() must not ask for more than there are.
    honours = honours.first(std::min<qsizetype>(Longest, honours.size()));

    OutMessage answer = Session::answerTo(m_values.honours).writeByte(int(honours.size()));
    for (const Spin &spin : std::as_const(honours)) {
        const QStringList row{spin.time.toString(u"HH:mm-dd/MM/yyyy"_s),
                              spin.name,
                              grouped(spin.bet),
                              grouped(spin.won),
                              spin.isPot ? u"true"_s : u"false"_s,
                              spin.isBig ? u"true"_s : u"false"_s};
        answer.writeString(row.join(u'|'));
    }
    session.answer(answer);
}

void Machine::tellHistory(Session &session) const
{
    constexpr int Longest = 50;
    QList<int> own; // the newest first
    // Goes backwards through the spins of all players and stops at fifty of his own. Trial spins
    // aren't there, since pay() returns before it records them.
    for (int i = int(m_spins.size()) - 1; i >= 0 && own.size() < Longest; --i) {
        if (m_spins[i].player == session.account->id)
            own << i;
    }
    OutMessage answer = Session::answerTo("PIGS.GET_HISTORY").writeByte(int(own.size()));
    for (const int i : std::as_const(own)) {
        const Spin &spin = m_spins[i];
        // The number is the place among all players' spins, counted from 1, so a player sees gaps
        // where others have spun.
        answer.writeInt(i + 1).writeString(spin.time.toString(u"dd-MM-yyyy HH:mm"_s));
        answer.writeString(grouped(spin.bet)).writeString(grouped(spin.won));
        answer.writeString(spin.isPot ? u"Nổ hũ"_s : spin.isBig ? u"Thắng lớn"_s : u""_s);
    }
    session.answer(answer);
}

}
