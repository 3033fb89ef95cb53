#pragma once

#include "core/win_banner.h"
#include "slots/machine/honours.h"
#include "slots/machine/line_choice.h"
#include "slots/machine/pay_lines.h"
#include "slots/machine/slot_cells.h"
#include "slots/machine/win_lines.h"
#include "windows/bet_levels.h"
#include "windows/floating_game.h"

// In what a slot differs from the others, beside its messages, its art and its bonus. Times are in
// seconds.
struct SlotValues {
    QString code;             // by which the server knows it
    PayLines lines = twentyLines;
    int firstLine = 1;        // the number that it bears on the screen
    double turning = 0.5;     // before the stake is sent
    double allLines = 2;      // shows the lines that have won together, …
    double eachLine = 2;      // … and then one after the other
    bool onlyEachLine = false; // and the last one stays; while it plays by itself, they are shown together
    // The controls are free when a win is counted, …
    double counting = 1.05;
    double countingBigWin = 5;
    double countingPot = 7;
    double lingering = 0; // of the banner of such a win, unless the player plays on
    // … and auto-play goes on so long after the cells have come to rest.
    double afterMiss = 0.5;
    double afterWin = 2.2;
    double afterBigWin = 5.2;
    double afterBonus = 1;
    bool palesWhenLost = false; // its symbols, for a moment
    QString winSound = QStringLiteral("win_1");
    bool fanfareAlone = true; // of a great win, or with that sound
    bool announcesAll = true; // or only great wins have a banner
    bool linesStay = false;   // all of them, until the next spin
    bool potEndsAutoSpin = true; // or it only waits for the player's next spin
    bool looksIntoPurse = false; // and tells the player that he lacks the chips, or the server does
};

// A slot: from the turn of its cells until what they won is counted, a spin is one routine.
class SlotMachine : public FloatingGame {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("Each slot has one of its own")
    Q_PROPERTY(SlotCells *cells MEMBER m_cells NOTIFY cellsBound)
    Q_PROPERTY(WinLines *winLines MEMBER m_winLines)
    Q_PROPERTY(WinBanner *banner MEMBER m_banner)
    Q_PROPERTY(Label *won MEMBER m_won)
    Q_PROPERTY(BetLevels *levels READ levels CONSTANT)
    Q_PROPERTY(LineChoice *lines READ lines CONSTANT)
    Q_PROPERTY(Honours *honours READ honours CONSTANT)
    // What the symbols pay: for each its picture, and a line for each number of them.
    Q_PROPERTY(QVariantList payTable MEMBER m_payTable NOTIFY payTableChanged)
    Q_PROPERTY(int bet READ bet NOTIFY stakeChanged) // on each line, for the next spin
    Q_PROPERTY(QString totalStake READ totalStake NOTIFY stakeChanged)
    Q_PROPERTY(QList<int> playedLines READ playedLines NOTIFY stakeChanged) // free spins keep their own
    Q_PROPERTY(bool canSpin READ canSpin NOTIFY stakeChanged)

public:
    SlotMachine(const SlotValues &values, Honours *honours, QQuickItem *parent);

    BetLevels *levels() { return &m_levels; }
    LineChoice *lines() { return &m_lines; }
    Honours *honours() { return m_honours; }
    int bet() const { return stake().bet; }
    QString totalStake() const;
    QList<int> playedLines() const { return stake().lines; }
    bool canSpin() const;

    Q_INVOKABLE void spin();
    Q_INVOKABLE void changeAutoSpin();
    // Where it runs.
    Q_INVOKABLE void showLine(int line);

Q_SIGNALS:
    void cellsBound();
    void stakeChanged();
    void payTableChanged();

protected:
    const SlotValues &values() const { return m_values; }
    SlotCells *cells() const { return m_cells; }
    WinLines *winLines() const { return m_winLines; }

    // The messages of the slot. What it has won is shown, however odd the rest of its result is.
    virtual OutMessage spinMessage(const Stake &stake) const = 0;
    virtual std::optional<SpinResult> readSpin(InMessage &answer) const = 0;

    // For which the next spin goes.
    virtual Stake stake() const { return {m_levels.bet(), m_lines.chosen()}; }
    // The result is known, and the cells still turn.
    virtual void answered(const Stake &, const SpinResult &) {}
    // The cells stand, and the player may know what it brought.
    virtual void landed(const Stake &, const SpinResult &) {}
    // For lines that are drawn while other reels still turn and multiply.
    void tellLines(const SpinResult &result);
    // The spin goes on when it ends.
    virtual Routine playBonus(Stake stake, SpinResult result);
    virtual bool mayAutoSpin() const { return canSpin(); }
    // Before the stake is sent; a fast mode may shorten it.
    virtual double turningSeconds() const { return m_values.turning; }

    // For each opening of a slot that has only bets to ask for.
    void askBets(Command info, QString (*captionOf)(int) = nullptr);

    struct Prize {
        int symbol = 0;
        int count = 0;
        QString text;
    };
    static QList<Prize> readPrizes(InMessage &reply);
    void setPayTable(const QList<Prize> &prizes);
    // Nothing shows any more of what was won.
    void clearWin();
    void closedByServer() override { setAutoSpin(false); }
    void rest() override;

private:
    bool canPay() const;
    Routine spinOn();
    RoutineOf<bool> spinOnce();
    Routine showResult(Stake stake, SpinResult result);
    void showTogether(const QList<WinningLine> &wins);
    Routine showWins(QList<WinningLine> wins);
    Routine showLoss();
    Routine endBeside();
    void tellWin(const Stake &stake, const SpinResult &result);
    void cellsStand();

    const SlotValues m_values;
    BetLevels m_levels{this};
    LineChoice m_lines;
    Honours *m_honours;
    QVariantList m_payTable;
    SlotCells *m_cells = nullptr;
    WinLines *m_winLines = nullptr;
    WinBanner *m_banner = nullptr;
    Label *m_won = nullptr;
    bool m_isTurning = false;
    int m_turningSound = 0;
    RoutineSlot m_show; // goes on when the spin has ended, until the next one
    RoutineSlot m_beside; // lines that he wants to see
};
