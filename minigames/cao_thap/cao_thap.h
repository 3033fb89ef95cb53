#pragma once

#include "core/round_clock.h"
#include "core/win_banner.h"
#include "engine/button.h"
#include "table/card.h"
#include "table/passing_text.h"
#include "windows/bet_levels.h"
#include "windows/floating_game.h"

// Is the next card higher or lower? Each right guess raises what the player may take, until he takes
// it or guesses wrong. The server ends a round that waits for too long.
class CaoThap : public FloatingGame {
    Q_OBJECT
    QML_ELEMENT
    Q_CLASSINFO("RegisterEnumClassesUnscoped", "false")
    Q_PROPERTY(BetLevels *levels READ levels CONSTANT)
    Q_PROPERTY(RoundClock *clock READ clock CONSTANT)
    Q_PROPERTY(PassingText *notice READ notice CONSTANT)
    Q_PROPERTY(PassingText *loss READ loss CONSTANT)
    Q_PROPERTY(Card *card MEMBER m_card)
    Q_PROPERTY(Label *winnings MEMBER m_winnings)
    Q_PROPERTY(WinBanner *banner MEMBER m_banner)
    // Pictures of what was drawn in this round, and of the cards that count for the pot.
    Q_PROPERTY(QStringList drawn MEMBER m_drawn NOTIFY cardsChanged)
    Q_PROPERTY(QStringList collected MEMBER m_collected NOTIFY cardsChanged)
    Q_PROPERTY(QString lastRound MEMBER m_lastRound NOTIFY lastRoundChanged)

public:
    // The directions have the values by which the server knows them.
    enum class Move { Lower, Higher, Take };
    Q_ENUM(Move)
    BOUND_LIST(Button, Move, moves) // the text of a direction is its prize

    explicit CaoThap(QQuickItem *parent = nullptr);

    BetLevels *levels() { return &m_levels; }
    RoundClock *clock() { return &m_clock; }
    PassingText *notice() { return &m_notice; }
    PassingText *loss() { return &m_loss; }

    Q_INVOKABLE void begin();
    Q_INVOKABLE void decide(CaoThap::Move move);
    // A tap on the levels while they can't be changed.
    Q_INVOKABLE void keepLevel();

Q_SIGNALS:
    void cardsChanged();
    void lastRoundChanged();

protected:
    void created() override;
    void opened() override;
    void rest() override;
    // Where he can't do anything any more he needn't wait for the end.
    bool mayClose() const override { return !m_isInRound; }
    void stayOpen() override;

private:
    struct Step {
        int card = 0;
        qint64 won = 0;
        std::array<qint64, 2> prizes{}; // by direction
        QList<int> collected; // for the pot
        QList<int> passing; // cards that are seen while it turns over
        bool isLost = false;
        int seconds = 0; // for the next choice
        bool mayGuess = true; // or the server ends the round
    };
    struct End {
        qint64 won = 0;
        bool isJackpot = false;
        qint64 number = 0;
        int bigWin = 0; // 1 for one

        QString name() const { return QStringLiteral("#%1").arg(number); }
    };
    static std::optional<Step> readStep(InMessage &message);
    static std::optional<End> readEnd(InMessage &message);

    QList<int> readLevels(InMessage &info, int bet);
    void askPot();

    RoutineOf<std::optional<Step>> askRound();
    std::optional<Step> readRound(InMessage &info, int bet);
    Routine takeUp();
    Routine playRound();
    Routine goOn(std::optional<Step> step);
    RoutineOf<Move> think(Step step);
    RoutineOf<std::optional<Step>> draw(int choice);
    RoutineOf<std::optional<Step>> takeMoney();
    bool isOver() const;
    Routine passCard(double usualEnd);
    Routine reveal(Step step, double end);
    Routine showEnd(End end);
    void show(const Step &step);
    void allow(bool directions, bool taking);
    void runOut();
    void tell(const QString &text);

    BetLevels m_levels{this};
    RoundClock m_clock;
    PassingText m_notice;
    PassingText m_loss;
    Card *m_card = nullptr;
    Label *m_winnings = nullptr;
    WinBanner *m_banner = nullptr;
    QStringList m_drawn;
    QStringList m_collected;
    QString m_lastRound;

    int m_bet = 0; // of this round
    int m_potBet = 0; // whose pot has been asked for
    bool m_isInRound = false; // which holds him, from the tap on start until its end is known
    bool m_mayTake = false; // what he has won
    bool m_hasRunOut = false;
    bool m_isEndDue = false; // of the newest round, unless it was lost
    bool m_isOlderEndDue = false; // of one before
    Move m_move = Move::Lower;
    RoutineSlot m_waiting; // until he or the server decides how it goes on
    std::optional<End> m_end; // as the server has told it
};
