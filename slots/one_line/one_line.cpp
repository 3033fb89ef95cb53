/*
 * Sets up a slot with one line across three reels and translates its messages. Once the server
 * closes it, stake() has no lines, so neither a spin nor auto-play can start until the bet levels
 * change. The spin itself runs in SlotMachine, which calls spinMessage() and readSpin().
 */
#include "slots/one_line/one_line.h"

#include "core/formats.h"
#include "engine/scenes.h"

using namespace Qt::StringLiterals;

static const SceneName window{u"slot_one_line"_s, u"qrc:/Slots/OneLineWindow.qml"_s};

static constexpr QLatin1StringView line[] = {"111"_L1};
static constexpr int Reels = 3;
static constexpr int Symbols = 8;

OneLine::OneLine(QQuickItem *parent)
    : SlotMachine({.code = u"dadodid_ezuzud"_s,
                   .lines = line,
                   .counting = 1.5,
                   .countingBigWin = 5,
                   .countingPot = 6.5,
                   .lingering = 1.5,
                   .afterMiss = 1.5,
                   .afterWin = 1.5,
                   .afterBigWin = 6.5,
                   .palesWhenLost = true},
                  new Honours("GUMMY.GLORY_BOARD"), parent)
{
    connect(levels(), &BetLevels::changed, this, [this] {
        // The base class connected first and has already signalled with the lock still set, hence
        // the second signal.
        m_isLocked = false;
        Q_EMIT stakeChanged();
    });
}

void OneLine::created()
{
    QList<Prize> prizes{{1, 3, u"Nổ hũ"_s}};
    for (int symbol = 2; symbol <= Symbols; ++symbol)
        prizes << Prize{symbol, 3, {}}; // the window says how many of them win
    setPayTable(prizes);
}

// In short only where that is exact.
static QString captionOf(int bet)
{
    // 1500 is written out, 5000 is shortened.
    return bet % 1000 ? GameUtil::formatMoney(bet) : GameUtil::formatMoneyKM(bet);
}

void OneLine::opened()
{
    askBets("GUMMY.GET_INFO", captionOf);
}

void OneLine::closedByServer()
{
    m_isLocked = true;
    SlotMachine::closedByServer();
    Q_EMIT stakeChanged();
}

Stake OneLine::stake() const
{
    Stake stake = SlotMachine::stake();
    // The total becomes 0 and canSpin() false, while the bet still shows.
    if (m_isLocked)
        stake.lines.clear(); // no other spin, but the one under way still goes for its bet
    return stake;
}

OutMessage OneLine::spinMessage(const Stake &stake) const
{
    return OutMessage("GUMMY.START").writeInt(stake.bet).writeString(code());
}

// The symbols are letters, "c-g-c", and those that win are told by their places, "0-2".
std::optional<SpinResult> OneLine::readSpin(InMessage &answer) const
{
    const QStringList names = answer.readString().split(u'-');
    SpinResult result;
    for (const QString &name : names.first(std::min<qsizetype>(Reels, names.size()))) {
        // "c-g-c" becomes 3, 7, 3. An empty name or a letter after h gives 0, for which face() has
        // the unknown picture.
        const int letter = name.isEmpty() ? -1 : name.front().toLower().unicode() - u'a';
        result.symbols << (letter >= 0 && letter < Symbols ? 1 + letter : 0);
    }
    result.won = answer.readInt();
    WinningLine win{0, cellsOf(line[0], 1), {}};
    for (const QString &place : answer.readString().split(u'-', Qt::SkipEmptyParts)) {
        bool isNumber = false;
        // Words, and places off the line, are dropped.
        if (const int reel = place.toInt(&isNumber); isNumber && win.cells.contains(reel))
            win.lit << reel;
    }
    if (!win.lit.isEmpty()) {
        const auto [first, last] = std::minmax_element(win.lit.begin(), win.lit.end());
        // The line is drawn from the first to the last of them: "0-2" keeps cells 0, 1 and 2,
        // "1-2" only 1 and 2. With a single row, a place is also the index in the list.
        win.cells = win.cells.sliced(*first, *last - *first + 1);
        result.wins << win;
    }
    result.isBigWin = answer.readByte() == 1;
    result.isPot = answer.readByte() == 1;
    return answer.isOk() ? std::optional(result) : std::nullopt;
}
