/*
 * Checks the slot side of the practice server without a client's screen. One part draws results
 * directly, in great numbers, and measures the share of the stakes that comes back. The rest logs
 * in as a peer, sends the messages of the games and reads the answers field by field, while
 * results are fixed through slotGames.next or a seed. Time stands still until a test advances the
 * timetable, which separates what happens at once, such as taking the stake, from what is due
 * later, such as paying the win.
 */
#include "practice/practice_server.h"
#include "tests/peer.h"
#include "tests/waiting.h"

#include <QTest>

#include <gtest/gtest.h>

#include <numeric>

using namespace Qt::StringLiterals;
using namespace Slots;

namespace {

// The server counts lines from 0, so these are 0 to 19.
const QList<int> AllLines = [] {
    QList<int> lines(20);
    std::iota(lines.begin(), lines.end(), 0);
    return lines;
}();

// What came back of all stakes, with a pot that grows as the portal's does.
struct Ledger {
    // Amounts here are counted in bets, not chips. The pot's 5000 are the 5,000,000 chips that a
    // pot starts with at a bet of 1000.
    double staked = 0;
    double won = 0;
    double pot = 5000;

    // Calls itself for every free spin won, and those may win more. Free spins add nothing to the
    // stakes or the pot, but what they win counts.
    void spin(const Values &values, const QList<int> &lines, QRandomGenerator &random,
              bool isFree = false)
    {
        // With one line per bet, 20 lines stake 20 bets, of which 0.2 go into the pot.
        const double stake = double(lines.size()) / values.linesPerBet;
        const Result result = draw(values, lines, random);
        staked += isFree ? 0 : stake;
        pot += isFree ? 0 : stake / 100;
        // The factor multiplies the line wins but not the pot. The exchange pays out the pot and
        // starts it anew in one step.
        won += result.bets * result.factor + (result.hasPot ? std::exchange(pot, 5000) : 0);
        if (result.bonus > 0) {
            const QList<int> prizes = drawBonus(values.bonusGame, result.bonus, random);
            won += std::accumulate(prizes.begin(), prizes.end(), 0);
        }
        for (int i = 0; i < result.freeSpins; ++i)
            spin(values, lines, random, true);
    }
};

struct SlotServerTest : testing::Test {
    SlotServerTest()
    {
        // Nothing that is due later happens before a test calls advance(), so the chips can be
        // read in between.
        practice.timetable.runByHand();
        practice.random.seed(1);
        EXPECT_TRUE(practice.start());
        // The peer can be made only now that the server has started, which is why it is optional.
        demo.emplace(practice, u"demo"_s);
    }

    // The fields stand in the order in which the answer carries them after its cells and prizes;
    // spin() fills them by position, so neither order may change alone.
    struct Reply {
        qint64 won = 0;
        int freeSpinsWon = 0;
        int bonus = 0;
        bool isBig = false;
        bool hasPot = false;
        int freeSpins = 0;
        bool isTrial = false;
    };

    // The order of the writes is the message format: bet, number of lines, the lines, trial flag,
    // game and a closing byte. The number has to match the lines that follow, or the later fields
    // are read from the wrong place.
    static OutMessage request(Command command, const QString &game, int bet,
                              const QList<int> &lines, bool isTrial)
    {
        OutMessage message(command);
        message.writeInt(bet).writeByte(int(lines.size()));
        for (const int line : lines)
            message.writeByte(line);
        return message.writeByte(isTrial).writeString(game).writeByte(1);
    }

    static Reply spin(Peer &peer, int bet = 1000, const QList<int> &lines = AllLines,
                      bool isTrial = false, const Values &values = allValues().front())
    {
        peer.send(request(values.start, values.game, bet, lines, isTrial));
        InMessage answer = peer.receive(values.start);
        EXPECT_EQ(answer.readByte(), 0);
        for (int cells = answer.readByte(); cells > 0; --cells)
            EXPECT_GT(answer.readByte(), 0);
        // A prize is three bytes long, so two prizes mean six bytes to skip.
        for (int prizes = 3 * answer.readByte(); prizes > 0; --prizes)
            answer.readByte();
        // Braces make the reads happen from left to right. In a call with parentheses their order
        // would be open, and the fields could be mixed up.
        Reply reply{answer.readInt(), answer.readByte(), answer.readByte(), answer.readByte() == 1,
                    answer.readByte() == 1, answer.readInt(), answer.readByte() == 1};
        // Fails if the answer was too short or has anything left over, so a changed format is
        // noticed here.
        EXPECT_TRUE(answer.isOk() && answer.atEnd());
        return reply;
    }

    qint64 chips(const QString &name = u"demo"_s) const
    {
        return practice.accounts.find(name)->chips;
    }
    // The first byte of the answer: 0 when the request was accepted, 1 when it was refused.
    int status(const OutMessage &message)
    {
        demo->send(message);
        return demo->receive(message.command()).readByte();
    }

    // Declared before the peer, so it is destroyed after it and outlives the connection.
    PracticeServer practice{QStringLiteral(BUILD_FOLDER "/practice")};
    std::optional<Peer> demo;
};

}

TEST(SlotValuesTest, PayBackTheirShare)
{
    for (const Values &values : allValues()) {
        QRandomGenerator random(7);
        Ledger ledger;
        // The pot is large and seldom won, so too few spins would let chance move the share. Games
        // with fewer lines get more spins.
        const int spins = values.lines.size() < 20 ? 1'000'000 : 300'000; // the pot is rare
        for (int i = 0; i < spins; ++i)
            ledger.spin(values, AllLines.first(qsizetype(values.lines.size())), random);
        const double share = ledger.won / ledger.staked;
        RecordProperty(qPrintable(values.game), std::to_string(share));
        EXPECT_GT(share, 0.9) << qPrintable(values.game);
        EXPECT_LT(share, 0.98) << qPrintable(values.game);
    }
}

TEST_F(SlotServerTest, TakesTheStakeAtOnceAndPaysTheWinLater)
{
    for (const bool isTrial : {true, false}) {
        for (const Outcome outcome :
             {Outcome::Loss, Outcome::Win, Outcome::BigWin, Outcome::Pot, Outcome::Bonus}) {
            const qint64 before = chips();
            // Twenty lines at 1000 each. A trial costs nothing and pays nothing, though its answer
            // may still tell of a win.
            const qint64 stake = isTrial ? 0 : 20'000;
            practice.slotGames.next = outcome;
            const Reply reply = spin(*demo, 1000, AllLines, isTrial);
            EXPECT_EQ(reply.isTrial, isTrial);
            EXPECT_EQ(reply.isBig, outcome == Outcome::BigWin);
            EXPECT_EQ(reply.hasPot, outcome == Outcome::Pot);
            EXPECT_EQ(reply.bonus > 0, outcome == Outcome::Bonus);
            EXPECT_EQ(reply.won > 0 || reply.bonus > 0, outcome != Outcome::Loss);
            EXPECT_EQ(chips(), before - stake);
            practice.timetable.advance(2);
            // A bonus is left unopened here, so its prizes are not part of this sum.
            EXPECT_EQ(chips(), before - stake + (isTrial ? 0 : reply.won));
        }
    }
}

TEST_F(SlotServerTest, PaysThePotOnceToOnePlayer)
{
    Peer lan(practice, u"lan"_s);
    // A reference, so that pot.amount below shows the pot after the win. The amount before it has
    // to be copied.
    const Jackpots::Pot &pot = *practice.jackpots.find(u"derovez_orizar"_s, 1000);
    const qint64 amount = pot.amount;
    practice.slotGames.next = Outcome::Pot;
    // The spin may win more than the old amount, since its own stake feeds the pot and other lines
    // may pay too.
    EXPECT_GE(spin(*demo).won, amount);
    EXPECT_EQ(pot.amount, 5'000'000);
    practice.slotGames.next = Outcome::Pot;
    // The second player gets the pot as it was started anew, not the amount that the first has
    // taken.
    const qint64 second = spin(lan).won;
    EXPECT_GE(second, 5'000'000);
    EXPECT_LT(second, 5'400'000);
}

TEST_F(SlotServerTest, FreeSpinsKeepTheirLinesAndBet)
{
    const QList<int> lines{1, 4, 7};
    practice.slotGames.next = Outcome::FreeSpins;
    const int won = spin(*demo, 1000, lines).freeSpinsWon;
    ASSERT_GE(won, 5);
    demo->send(
        OutMessage("GOBLINS.GET_INFO_DETAIL").writeInt(1000).writeString(u"derovez_orizar"_s));
    InMessage detail = demo->receive("GOBLINS.GET_INFO_DETAIL");
    EXPECT_EQ(detail.readByte(), 0);
    EXPECT_EQ(detail.readInt(), won);
    detail.readInt();
    // The lines of the spin that won them, joined by dashes and kept for the free spins.
    EXPECT_EQ(detail.readString(), u"1-4-7");
    EXPECT_EQ(detail.readInt(), 1000);

    // Lets a win of the first spin arrive before the chips are noted.
    practice.timetable.advance(2);
    const qint64 before = chips();
    practice.slotGames.next = Outcome::Loss;
    // This request names twenty lines, yet it uses up a free spin and costs nothing. With 5 won, 4
    // are left.
    EXPECT_EQ(spin(*demo, 1000).freeSpins, won - 1);
    EXPECT_EQ(chips(), before);
    practice.slotGames.next = Outcome::Loss;
    // The free spins belong to the bet of 1000. At 100 there are none, and twenty lines cost 2000.
    EXPECT_EQ(spin(*demo, 100).freeSpins, 0);
    EXPECT_EQ(chips(), before - 2000) << "another bet is paid";
}

TEST_F(SlotServerTest, PaysTheWholeBonusHoweverItEnds)
{
    const auto ask = [&](const OutMessage &message) {
        demo->send(message);
        InMessage answer = demo->receive(message.command());
        EXPECT_EQ(answer.readByte(), 0);
        return answer.readInt();
    };
    struct Case {
        const Values &values;
        Command start;
        Command showUp;
        QString code;
    };
    for (const Case &c : {Case{allValues()[0], "XBOX.START", "XBOX.SHOWUP", u"xbox"_s},
                          Case{allValues()[1], "REDBLACK.START", "REDBLACK.SHOWUP", u"redblack"_s},
                          Case{allValues()[2], "DROPBALL.START", "DROPBALL.SHOWUP", u"dropball"_s}}) {
        // A fresh message for each pick. Balloons takes no size, so the field is left out for that
        // game.
        const auto pick = [&](int size) {
            OutMessage message(c.start);
            message.writeInt(100).writeString(c.code);
            if (c.values.bonusGame != BonusGame::Balloons)
                message.writeInt(size);
            return message.writeByte(0).writeByte(1);
        };
        qint64 total = 0;
        // The ways to end a bonus: 0 takes everything at once, 1 starts another spin after one
        // pick, 2 lets the time run out, 3 loses the connection. Way 0 has to run first, because
        // it finds the total that the others must reach.
        for (int way = 0; way < 4; ++way) {
            // The same seed draws the same bonus in all four ways, which makes their totals
            // comparable.
            practice.random.seed(4);
            practice.slotGames.next = Outcome::Bonus;
            // The stake of twenty lines at 100 is taken off beforehand.
            const qint64 before = chips() - 2000;
            const Reply reply = spin(*demo, 100, AllLines, false, c.values);
            practice.timetable.advance(2);
            // A size that does not fit the bonus is refused. Without a size in the message, this
            // is an ordinary pick and is accepted.
            EXPECT_EQ(status(pick(reply.bonus + 1)),
                      c.values.bonusGame == BonusGame::Balloons ? 0 : 1);
            if (way == 0) {
                total = ask(OutMessage(c.showUp).writeInt(reply.bonus).writeInt(100).writeByte(0));
                EXPECT_GT(total, 0);
                EXPECT_EQ(status(pick(reply.bonus)), 1) << "it is over";
            } else if (way == 1) {
                ask(pick(reply.bonus));
                // A trial spin that loses moves no chips itself, so any change comes from the
                // bonus it ends.
                practice.slotGames.next = Outcome::Loss;
                spin(*demo, 100, AllLines, true, c.values);
            } else if (way == 2) {
                ask(pick(reply.bonus));
                practice.timetable.advance(300);
            } else {
                demo.reset();
                // The server has to notice the lost connection before the same player logs in
                // again.
                ASSERT_TRUE(
                    QTest::qWaitFor([&] { return practice.sessions().isEmpty(); }, LongestWaitMs));
                demo.emplace(practice, u"demo"_s);
            }
            practice.timetable.advance(2);
            EXPECT_EQ(chips(), before + reply.won + total) << qPrintable(c.code) << way;
        }
    }
}

TEST_F(SlotServerTest, RefusesWhatNobodyMayPlay)
{
    const Values &values = allValues().front();
    // In turn: a bet that the game does not have, no line, the same line twice, a line beyond 19,
    // another game's name, and a message without any fields.
    EXPECT_EQ(status(request(values.start, values.game, 300, AllLines, false)), 1);
    EXPECT_EQ(status(request(values.start, values.game, 100, {}, false)), 1);
    EXPECT_EQ(status(request(values.start, values.game, 100, {3, 3}, false)), 1);
    EXPECT_EQ(status(request(values.start, values.game, 100, {20}, false)), 1);
    EXPECT_EQ(status(request(values.start, u"ancient"_s, 100, {1}, false)), 1);
    EXPECT_EQ(status(OutMessage(values.start)), 1);
    // No bonus has been won, so there is nothing to pick from.
    EXPECT_EQ(
        status(
            OutMessage("XBOX.START").writeInt(100).writeString(u"xbox"_s).writeInt(9).writeByte(0)),
        1);

    // Credits the difference, here a negative one, to leave exactly 50 chips. One line at 100 is
    // then too dear.
    practice.accounts.credit(*practice.accounts.find(u"demo"_s), 50 - chips());
    EXPECT_EQ(status(request(values.start, values.game, 100, {1}, false)), 1);
    // Besides the refusal, the server tells the client to leave the game, with the chips that are
    // left and the game's name.
    InMessage exit = demo->receive("GAME.EXIT");
    exit.readByte();
    EXPECT_EQ(exit.readLong(), 50);
    EXPECT_EQ(exit.readString(), values.game);
    EXPECT_EQ(chips(), 50);
}

TEST_F(SlotServerTest, SmallGamesAnswerInTheirOwnWay)
{
    practice.slotGames.next = QList<int>{2, 3, 4, 5, 6, 2, 2, 5, 6};
    demo->send(
        OutMessage("PIGS.START").writeInt(100).writeByte(1).writeByte(3).writeString(u"ancient"_s));
    InMessage rows = demo->receive("PIGS.START");
    rows.readByte();
    QList<int> fields;
    // Nine as the number of cells, the nine cells, one as the number of prizes and that prize's
    // three bytes: 14 in all.
    for (int i = 0; i < 14; ++i)
        fields << rows.readByte();
    EXPECT_EQ(fields, (QList<int>{9, 2, 3, 4, 5, 6, 2, 2, 5, 6, 1, 3, 2, 3}));
    EXPECT_EQ(rows.readInt(), 8000);

    practice.slotGames.next = QList<int>{3, 7, 3};
    demo->send(OutMessage("GUMMY.START").writeInt(1000).writeString(u"dadodid_ezuzud"_s));
    InMessage line = demo->receive("GUMMY.START");
    line.readByte();
    // Symbols go out as letters by their place in the alphabet, 3 as c and 7 as g. The winning
    // reels, the first and the third, are counted from 0 and told as 0-2.
    EXPECT_EQ(line.readString(), u"c-g-c");
    EXPECT_EQ(line.readInt(), 5000);
    EXPECT_EQ(line.readString(), u"0-2");

    // Nine cells and then six multipliers, which are sent with an x in front. The multipliers make
    // 1·2·1·1·3·1 = 6, and 25,000 times 6 is the 150,000 below.
    practice.slotGames.next = QList<int>{2, 3, 4, 5, 2, 7, 6, 7, 2, 1, 2, 1, 1, 3, 1};
    demo->send(OutMessage("KEOHOLO.START").writeInt(1000).writeString(u"direzi"_s));
    InMessage cells = demo->receive("KEOHOLO.START");
    cells.readByte();
    QStringList names;
    for (int count = cells.readInt(); count > 0; --count)
        names << cells.readString();
    EXPECT_EQ(names.join(u' '), u"2 3 4 5 2 7 6 7 2 x1 x2 x1 x1 x3 x1");
    EXPECT_EQ(cells.readInt(), 25'000);
    EXPECT_EQ(cells.readInt(), 150'000);
    EXPECT_EQ(cells.readInt(), 1);
    // Unlike the game before, this one counts places from 1: the first, fifth and ninth cells hold
    // the three 2s.
    EXPECT_EQ(cells.readString(), u"1-5-9");
}

TEST_F(SlotServerTest, EveryGameTellsItsBetsAndWhoHasWon)
{
    for (const Values &values : allValues()) {
        demo->send(OutMessage(values.info));
        InMessage info = demo->receive(values.info);
        EXPECT_EQ(info.readByte(), 0);
        QList<int> bets;
        for (int count = info.readByte(); count > 0; --count)
            bets << info.readInt();
        EXPECT_EQ(bets, values.bets);
        // Games with twenty lines put a table of prizes after the bets. For the others the loop
        // runs zero times, and the message must end there.
        const bool hasGuide = values.lines.size() == 20;
        for (int count = hasGuide ? info.readByte() : 0; count > 0; --count) {
            EXPECT_LE(info.readByte(), int(values.symbols.size()));
            EXPECT_LE(info.readByte(), values.reels);
            EXPECT_FALSE(info.readString().isEmpty());
        }
        EXPECT_TRUE(info.isOk() && info.atEnd());

        // The win is entered directly, without a spin, and has to appear as the first row.
        practice.jackpots.win(*practice.jackpots.find(values.game, 100), u"lan"_s);
        demo->send(OutMessage(values.honours));
        InMessage honours = demo->receive(values.honours);
        EXPECT_EQ(honours.readByte(), 0);
        QList<QStringList> rows;
        for (int count = honours.readByte(); count > 0; --count)
            rows << honours.readString().split(u'|');
        EXPECT_TRUE(honours.isOk() && honours.atEnd());
        ASSERT_GT(rows.size(), 1);
        // Fields 1 and 2 are the winner and the bet; 0 and 3 are not compared. From 4 on there
        // must be exactly two.
        EXPECT_EQ(rows.first().sliced(1, 2), (QStringList{u"lan"_s, u"100"_s}));
        EXPECT_EQ(rows.first().sliced(4), (QStringList{u"true"_s, u"false"_s}));
    }
}
