/*
 * Plays a spin as one coroutine: the cells turn, the stake goes to the server, the cells stop on
 * the answer, and the win is shown and counted. spinOn() repeats spinOnce() for auto-play, and
 * spinOnce() hands its result to showResult(). The lines are shown by a second routine in m_show,
 * which may outlive the spin until clearWin() stops it. A deriving slot writes and reads the
 * messages and may step in between. Cells, lines, banner and label have to be bound before the
 * first spin.
 */
#include "slots/machine/slot_machine.h"

#include "core/count_up.h"
#include "core/formats.h"
#include "core/money_manager.h"
#include "core/notices.h"
#include "core/sound_manager.h"
#include "engine/random.h"

using namespace Qt::StringLiterals;

static double now()
{
    return FrameClock::instance().time();
}

SlotMachine::SlotMachine(const SlotValues &values, Honours *honours, QQuickItem *parent)
    : FloatingGame(values.code, parent), m_values(values), m_lines(int(values.lines.size()), values.firstLine),
      m_honours(honours)
{
    honours->setParent(this);
    connect(&m_levels, &BetLevels::changed, this, &SlotMachine::stakeChanged);
    connect(&m_lines, &LineChoice::changed, this, &SlotMachine::stakeChanged);
}

QString SlotMachine::totalStake() const
{
    return GameUtil::formatMoney(stake().total());
}

bool SlotMachine::canSpin() const
{
    return stake().total() > 0;
}

void SlotMachine::spin()
{
    if (canSpin())
        play(spinOn());
}

void SlotMachine::changeAutoSpin()
{
    m_turningSound = SoundManager::instance().playUISound(u"spin"_s);
    setAutoSpin(!isAutoSpin() && mayAutoSpin());
    if (isAutoSpin())
        spin();
    constexpr double Tapped = 0.1; // is heard even if nothing turns
    callLater(this, Tapped, [this] {
        if (!m_isTurning)
            cellsStand();
    });
}

// Also the way out of a failed spin: spinOnce() calls it, and with auto-play off the loop in
// spinOn() ends.
void SlotMachine::rest()
{
    setAutoSpin(false);
    clearWin();
    m_cells->rest();
    cellsStand();
}

// What is heard of their turning ends with it.
void SlotMachine::cellsStand()
{
    m_isTurning = false;
    SoundManager::instance().fadeUISound(m_turningSound, 0.3);
}

void SlotMachine::clearWin()
{
    // Left running, m_show would light cells and draw lines again at its next step.
    m_show.stop();
    m_beside.stop();
    m_banner->dismiss();
    m_winLines->show({});
    m_winLines->clearBeside();
    m_cells->light({});
    countUp(m_won, 0, 0);
}

bool SlotMachine::canPay() const
{
    // A free or trial stake takes 0 chips, so an empty purse does not hold it back.
    if (!m_values.looksIntoPurse || GlobalState::chipBalance >= stake().chipsTaken())
        return true;
    GameUtil::showMessage(u"Không đủ tiền cược."_s);
    return false;
}

Routine SlotMachine::spinOn()
{
    // A pot that the player wants to look at leaves the loop with auto-play still on, so that his
    // next spin takes it up again. Otherwise it is switched off at the end, such as when
    // mayAutoSpin() refuses.
    bool isPotShown = false;
    do {
        isPotShown = co_await spinOnce();
    } while (isAutoSpin() && !isPotShown && mayAutoSpin());
    if (!isPotShown)
        setAutoSpin(false);
}

// Whether it has brought a pot that the player wants to see before the next one.
RoutineOf<bool> SlotMachine::spinOnce()
{
    clearWin();
    Stake stake = this->stake(); // whatever he chooses meanwhile
    if (!canPay()) {
        setAutoSpin(false);
        co_return false;
    }
    m_turningSound = SoundManager::instance().playUISound(u"spin"_s);
    m_isTurning = true;
    m_cells->turn();
    co_await seconds(turningSeconds());
    // Only a free stake replaces the copy; a new bet chosen during the turning waits for the next
    // spin. For 20 lines at 100, chipsTaken() then falls from 2000 to 0.
    if (const Stake now = this->stake(); now.isFree)
        stake = now; // the server may have told of it just after his tap

    // Built only now because a free spin changes its amount, and released only once the cells
    // stand.
    HeldWin win(stake.chipsTaken());
    const auto read = [this](InMessage &answer) { return readSpin(answer); };
    const std::optional<SpinResult> result = co_await outcomeOf(spinMessage(stake), read);
    if (!result) {
        rest();
        co_return false;
    }
    answered(stake, *result);
    co_await m_cells->stopOn(m_cells->completed(result->symbols));
    cellsStand();
    win.release();
    if (result->isPot && m_values.potEndsAutoSpin)
        setAutoSpin(false);
    landed(stake, *result);
    co_await showResult(stake, *result);
    co_return result->isPot && !m_values.potEndsAutoSpin;
}

Routine SlotMachine::showResult(Stake stake, SpinResult result)
{
    const double shown = now();
    // Not awaited: the lines go on by themselves while the win is counted here, and may last
    // longer than the spin.
    m_show = runUntilHidden(result.hasWon() ? showWins(result.wins) : showLoss());
    tellWin(stake, result);
    if (result.isPot)
        co_await seconds(m_values.countingPot);
    else if (result.won > 0 && result.freeSpins == 0) // a free spin may follow at once
        co_await seconds(result.isBigWin ? m_values.countingBigWin : m_values.counting);

    if (result.bonus > 0) {
        // The lines get 2 seconds by default, measured from their start: after a plain win of 1.05
        // another 0.95 pass, after a big win of 5 none.
        while (now() < shown + m_values.allLines)
            co_await nextFrame();
        if (m_values.onlyEachLine)
            m_show.stop(); // it would be heard
        co_await playBonus(stake, result);
        if (isAutoSpin())
            co_await seconds(m_values.afterBonus);
        co_return;
    }
    // Measured from shown as well, so the counting is part of it: after a plain win, 1.05 of the
    // 2.2 seconds are gone and 1.15 are left.
    const double pause = result.isBigWin ? m_values.afterBigWin
                         : result.won > 0 || !result.wins.isEmpty() ? m_values.afterWin
                                                                    : m_values.afterMiss;
    // Who switches it off meanwhile has his controls at once.
    while (isAutoSpin() && now() < shown + pause)
        co_await nextFrame();
}

void SlotMachine::tellWin(const Stake &stake, const SpinResult &result)
{
    // Free spins alone make hasWon() true with nothing won: they get the sound of a win, but no
    // banner.
    const bool isGreat = result.won > 0 && (result.isPot || result.isBigWin);
    const QString sound = !result.hasWon() ? u"missed"_s
                          : isGreat && m_values.fanfareAlone ? QString()
                                                             : m_values.winSound;
    SoundManager::instance().playEffectSound(sound);
    countUp(m_won, result.won, m_values.counting / 2);
    if (result.won <= 0)
        return;
    const auto [grade, length] = result.isPot ? std::pair(WinBanner::Jackpot, m_values.countingPot)
        : result.isBigWin ? std::pair(WinBanner::Big, m_values.countingBigWin)
                          : std::pair(WinBanner::Plain, m_values.counting);
    const QString word = stake.isTrial ? u"THẮNG THỬ"_s : QString();
    if (grade == WinBanner::Jackpot)
        m_banner->show(grade, result.won, WinBanner::UntilDismissed, word);
    else if (grade == WinBanner::Big)
        m_banner->show(grade, result.won, length + m_values.lingering, word);
    else if (m_values.announcesAll)
        m_banner->show(grade, result.won, length, word);
}

void SlotMachine::tellLines(const SpinResult &result)
{
    showTogether(result.wins);
    countUp(m_won, result.wonByLines, 0);
}

void SlotMachine::showTogether(const QList<WinningLine> &wins)
{
    QList<int> lit;
    for (const WinningLine &win : wins)
        lit << win.lit;
    m_cells->light(lit);
    m_winLines->show(wins);
}

// All of them at once, and when nobody plays on one after the other.
Routine SlotMachine::showWins(QList<WinningLine> wins)
{
    if (wins.isEmpty())
        co_return;
    // Three ways: each line alone from the start; all together and left so; or all together for
    // allLines, then hidden until the playing has ended, then one by one. In auto-play the next
    // clearWin() ends that wait.
    if (!m_values.onlyEachLine || isAutoSpin()) {
        showTogether(wins);
        if (m_values.linesStay || m_values.onlyEachLine)
            co_return;
        co_await seconds(m_values.allLines);
        m_winLines->show({});
        while (isPlaying())
            co_await nextFrame();
    }
    for (const WinningLine &win : std::as_const(wins)) {
        SoundManager::instance().playEffectSound(u"win_line_%1"_s.arg(1 + randomBelow(5)));
        m_cells->light(win.lit);
        m_winLines->show({win});
        co_await seconds(m_values.eachLine);
    }
    if (!m_values.onlyEachLine)
        m_winLines->show({});
}

// Once the player has seen them.
Routine SlotMachine::showLoss()
{
    if (!m_values.palesWhenLost)
        co_return;
    co_await seconds(0.5);
    // An empty list would light them all, while -1 matches no cell and so dims the line columns.
    m_cells->light({-1}); // none of them
    co_await seconds(1);
    m_cells->light({});
}

void SlotMachine::showLine(int line)
{
    if (isPlaying())
        return;
    SoundManager::instance().playUISound(u"button_click"_s);
    // The line has to be a place in the table of the slot. Its last list is empty, since this only
    // shows the way and no win.
    m_winLines->addBeside({line, cellsOf(m_values.lines[size_t(line)], m_cells->rows()), {}});
    if (!m_beside.isRunning())
        m_beside = runUntilHidden(endBeside());
}

// What he taps meanwhile goes with the first one.
Routine SlotMachine::endBeside()
{
    co_await seconds(2);
    m_winLines->clearBeside();
}

Routine SlotMachine::playBonus(Stake, SpinResult)
{
    co_return;
}

void SlotMachine::askBets(Command info, QString (*captionOf)(int))
{
    m_levels.choose(0);
    ask(OutMessage(info), [=, this](InMessage &reply) {
        QStringList captions;
        // The count is read first, then one number for each bet; captions grow in step, or stay
        // empty without captionOf.
        const QList<int> bets = reply.readRows(reply.readByte(), [&] {
            const int bet = reply.readInt();
            if (captionOf)
                captions << captionOf(bet);
            return bet;
        });
        if (!reply.isOk() || bets.isEmpty())
            return false;
        m_levels.setAmounts(bets, captions);
        return true;
    });
}

QList<SlotMachine::Prize> SlotMachine::readPrizes(InMessage &reply)
{
    return reply.readRows(quint8(reply.readByte()), [&] {
        const int symbol = reply.readByte();
        const int count = reply.readByte();
        return Prize{symbol, count, reply.readString()};
    });
}

void SlotMachine::setPayTable(const QList<Prize> &prizes)
{
    QMap<int, QStringList> lines;
    for (const Prize &prize : prizes) {
        // The entry is made even for a prize without text, so its picture still shows. Prizes for
        // 3 and 4 of one symbol give two lines under it, in the order they came.
        QStringList &texts = lines[prize.symbol];
        if (!prize.text.isEmpty())
            texts << u"%1 = %2"_s.arg(prize.count).arg(prize.text);
    }
    m_payTable.clear();
    for (auto symbol = lines.cbegin(); symbol != lines.cend(); ++symbol) {
        m_payTable << QVariantMap{{u"face"_s, m_cells->face(symbol.key())},
                                  {u"text"_s, symbol->join(u'\n')}};
    }
    Q_EMIT payTableChanged();
}
