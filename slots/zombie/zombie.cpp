/*
 * Plays a slot of three reels whose winning lines come from the server as lists of cells.
 * readSpin() turns an answer into symbols, wins and sums, answered() keeps an adjusted copy in
 * m_coming, and the handler set up in created() tells the lines from that copy as soon as the
 * third reel stands. So m_coming must be filled before the reels begin to stop.
 */
#include "slots/zombie/zombie.h"

#include "engine/scenes.h"

using namespace Qt::StringLiterals;

static const SceneName window{u"slot_zombie"_s, u"qrc:/Slots/ZombieWindow.qml"_s};

// One stake goes for all of them, and the server says which have won.
static constexpr QLatin1StringView anyLine[] = {"222"_L1};
static constexpr int LineReels = 3;
static constexpr int Rows = 3;

Zombie::Zombie(QQuickItem *parent)
    : SlotMachine({.code = u"direzi"_s,
                   .lines = anyLine,
                   .turning = 1,
                   .counting = 1,
                   .countingBigWin = 5,
                   .countingPot = 5,
                   .lingering = 4,
                   .afterMiss = 1,
                   .afterWin = 1,
                   .afterBigWin = 5,
                   .announcesAll = false,
                   .linesStay = true,
                   .looksIntoPurse = true},
                  new Honours("KEOHOLO.GLORY_BOARD", Honours::Both::Pots, Honours::Neither::BigWins),
                  parent)
{
}

void Zombie::created()
{
    constexpr int Symbols = 7;
    // Symbol 1 is the pot and has a text of its own; symbols 2 to 7 get an empty one.
    QList<Prize> prizes{{1, 3, u"Nổ hũ"_s}};
    for (int symbol = 2; symbol <= Symbols; ++symbol)
        prizes << Prize{symbol, 3, {}}; // the window says how many of them win
    setPayTable(prizes);
    // Reels count from 0, so this is reel 2. The lines are told before the multiplying reels have
    // stopped.
    connect(cells(), &SlotCells::columnStopped, this, [this](int reel) {
        if (reel == LineReels - 1)
            tellLines(m_coming);
    });
}

void Zombie::opened()
{
    askBets("KEOHOLO.GET_INFO");
}

double Zombie::turningSeconds() const
{
    constexpr double SuperSpeed = 0.1;
    return m_superSpeed->isChecked() ? SuperSpeed : values().turning;
}

OutMessage Zombie::spinMessage(const Stake &stake) const
{
    return OutMessage("KEOHOLO.START").writeInt(stake.bet).writeString(code());
}

// "1-5-9": a cell on each of its reels, counted from 1.
static std::optional<QList<int>> readLine(const QString &text)
{
    QList<int> cells;
    for (const QString &place : text.split(u'-')) {
        const int cell = place.toInt() - 1;
        // Cells run down the reels, three to each: "1-5-9" gives 0, 4 and 8, and divided by 3
        // these are reels 0, 1 and 2. "4-5-9" fails at once, as cell 3 is on reel 1. Text that is
        // no number becomes -1 and is refused too.
        if (cell < 0 || cell / Rows != cells.size())
            return std::nullopt;
        cells << cell;
    }
    return cells.size() == LineReels ? std::optional(cells) : std::nullopt;
}

std::optional<SpinResult> Zombie::readSpin(InMessage &answer) const
{
    static const QStringList names{u"1"_s, u"2"_s,  u"3"_s,  u"4"_s,  u"5"_s, u"6"_s,
                                   u"7"_s, u"x1"_s, u"x2"_s, u"x3"_s, u"x5"_s};
    SpinResult result;
    // A symbol's number is its place in names plus one: "1" gives 1 and "x1" gives 8. An unknown
    // name gives 0, since indexOf() returns -1.
    result.symbols =
        answer.readRows(answer.readInt(), [&] { return 1 + int(names.indexOf(answer.readString())); });
    result.wonByLines = answer.readInt();
    result.won = answer.readInt();
    answer.readRows(answer.readInt(), [&] {
        // A line that can't be read is skipped, but its string has been taken, so the next reads
        // stay in step.
        if (const std::optional<QList<int>> cells = readLine(answer.readString()))
            result.wins << WinningLine{++m_newestLine, *cells, *cells};
    });
    result.isBigWin = answer.readByte() == 1;
    result.isPot = answer.readByte() == 1;
    return answer.isOk() ? std::optional(result) : std::nullopt;
}

void Zombie::answered(const Stake &, const SpinResult &result)
{
    m_coming = result;
    if (result.wonByLines > result.won)
        m_coming.wonByLines = 0; // whatever it counts, it isn't his
    // Who is in a hurry doesn't want to see it counted.
    if (m_superSpeed->isChecked() && !result.isBigWin && !result.isPot)
        m_coming.wonByLines = result.won;
}
