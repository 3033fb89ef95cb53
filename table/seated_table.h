#pragma once

#include "core/games.h"
#include "core/open_table.h"
#include "engine/random.h"
#include "table/felt.h"
#include "table/leaving.h"
#include "table/match_end.h"
#include "table/own_move.h"
#include "table/seats.h"
#include "table/start_countdown.h"
#include "table/table_data.h"

// A table at which players sit. What is the same in every such game is here: it opens, follows the
// server through players, turns, states and matches, and takes the player back to the list. A game
// reads its own board, listens to its own messages and overrides the steps in which it differs.
class SeatedTable : public Controller, public OpenTable, protected OwnMove {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("Each game has one of its own")
    Q_PROPERTY(Felt *felt MEMBER m_felt)
    Q_PROPERTY(Seats *seats MEMBER m_seats)
    Q_PROPERTY(Leaving *leaving READ leaving CONSTANT)
    Q_PROPERTY(StartCountdown *countdown READ countdown CONSTANT)
    Q_PROPERTY(int cloth MEMBER cloth CONSTANT)
    Q_PROPERTY(QString title MEMBER m_title NOTIFY titleChanged)
    Q_PROPERTY(bool watches READ watches NOTIFY companyChanged) // he has no seat
    Q_PROPERTY(bool alone READ isAlone NOTIFY companyChanged) // and has nobody to play with
    Q_PROPERTY(bool moving READ isMoving NOTIFY movingChanged) // a move of his is on its way
    Q_PROPERTY(bool loading MEMBER m_isLoading NOTIFY loadingChanged) // and it takes a while
    Q_PROPERTY(PassingText *banner READ banner CONSTANT)
    Q_PROPERTY(PassingText *remark READ remark CONSTANT)

public:
    // The name stands in front of the bet.
    SeatedTable(const QString &gameCode, const QString &name, QQuickItem *parent = nullptr);

    Q_INVOKABLE virtual void goBack() { m_leaving.leaveOrRegister(); }
    // He has tapped one of the game's buttons.
    Q_INVOKABLE void act(int button);
    Q_INVOKABLE void showPlayerInfo(Seat *seat);
    Q_INVOKABLE void showChatBox();
    Q_INVOKABLE void openSettingPanel();

    bool registerQuit() override
    {
        m_leaving.setRegistered(true);
        return true;
    }
    bool hasSeatInMatch() const override { return isInMatch() && m_seats->own(); }
    void showChatPanels(const QString &player, const QString &text,
                        const QString &emoticon) override;
    void balanceChanged(int slot, qint64 chip, qint64 man) override;
    bool showRemark(const QString &text) override;
    bool refuseMove(Command command, const QString &why) override;

    // A table without its data goes on without the player: he leaves it when none can be had.
    virtual void getTableDataEx(int attempts = 2);

    const Game &game() const { return m_game; }
    Felt *felt() const { return m_felt; }
    Seats *seats() const { return m_seats; }
    Leaving *leaving() { return &m_leaving; }
    StartCountdown *countdown() { return &m_countdown; }
    PassingText *banner() { return &m_banner; } // across the table
    PassingText *remark() { return &m_remark; } // on the player's move, over his cards

    // He has cards in a match against others.
    bool isDealtIn() const;
    // And can't leave before its end.
    bool holdsPlayer() const { return isDealtIn() && !canLeaveMatch; }
    // If it goes on without him, he has something to lose.
    virtual bool hasStake() const { return isDealtIn(); }
    // What lies open of his cards when the match is over.
    virtual QList<Card *> handOf(const Seat *seat) const { return seat->openHand(); }
    // The players still look at how it went: the results wait.
    virtual bool isShowingMatch() const { return false; }
    // There is no more time for that before the next match.
    virtual void endShow() {}
    // Or at the results.
    virtual bool isShowingEnd() const { return isShowingMatch() || m_matchEnd.isShown(); }
    // What has been paid before anybody could see why.
    void showPaid();
    // Nothing is left of the last match.
    virtual void clearMatch();
    // How he finished, in a word.
    virtual QString resultText(const MatchResult &result) const = 0;
    // What he has won or lost, with its sign; without a text it isn't shown.
    virtual QString amountText(qint64 amount) const;

    bool isPlaying = false;
    // Its data say so, and aren't older than what has been heard.
    bool isKnown() const { return m_isKnown; }
    // As the game has it.
    bool ownerCanKick = false;
    bool asksPlayers = true; // in their turns; else the server moves for all
    bool sharesState = false; // all players are in that of the table
    bool canLeaveMatch = false; // for it goes on without him
    bool keepsBoard = false;  // it is there between the matches too
    enum class TurnTime { WholeAndPassed, Left, LeftAndWhole };
    TurnTime turnTime = TurnTime::WholeAndPassed; // what its data tell of a running turn
    double secondsToTurnSound = 0.4; // what has led to it is heard first
    bool showsRecords = false; // on the cards of its players
    int cloth = randomBelow(2); // the picture of the table
    QString titleForm = QStringLiteral("%1 - %2 Gold");
    MatchEndStyle endStyle;
    QString startSound = QStringLiteral("card_start");

Q_SIGNALS:
    void titleChanged();
    void companyChanged(); // or what they do
    void movingChanged();
    void loadingChanged();
    void won();

protected:
    void created() override;

    // The board, as it stands at the start of a match or when the player comes to a running one.
    // All of it is read before the step that it returns lays the cards.
    enum class Board { Dealt, Found };
    using Step = std::function<void()>;
    virtual Step readBoard(InMessage &message, Board how) = 0;
    virtual bool holdsCards() const = 0;

    // What the player can do now, as the server sees it; the name tells the games' states apart,
    // and without one it is nothing.
    const TableState &currentState() const { return m_state; }
    // By his buttons, also where only something beside it has changed.
    virtual void showState() {}
    // What each button sends.
    struct Move {
        template <class Btn>
        Move(Btn button, Command command, bool atOnce = false)
            : button(int(button)), command(command), atOnce(atOnce)
        {
        }
        int button;
        Command command;
        bool atOnce; // also where another button has just stood, unless he has let his last turn run out
    };
    // As the game has it. What they send in a turn of his own counts in no later one.
    QList<Move> buttonMoves;
    // A game adds what a move needs, or lets him choose that first.
    virtual void makeMove(Command move) { sendMove(OutMessage(move)); }
    // Other buttons stand there from now on.
    void buttonsChanged();
    // A tap that was meant for those before.
    bool isSecondTap() const;

    void setState(const TableState &state);
    // In the title.
    void showBet(qint64 bet);
    virtual void startTurn(const Turn &turn);
    // The next match begins in so many seconds; 0 for none.
    virtual void countDown(int seconds);
    // The server has emptied his own seat: he watches.
    virtual void seatLost() {}
    // An owner has been named; null if there was none before.
    virtual void ownershipChanged(Seat *before) { Q_UNUSED(before) }
    // He has tapped an empty one.
    virtual void fillSeat();
    virtual void showMatchPoints(const QHash<int, int> &ofSlots) { Q_UNUSED(ofSlots) }
    // Before the results are shown.
    virtual void matchEnded(const QList<MatchResult> &results) { Q_UNUSED(results) }

    void onStartMatch(InMessage &push);
    virtual void onEnterState(InMessage &push);
    virtual void onSetTurn(InMessage &push);
    bool areResultsShown() const { return m_matchEnd.isRunning() && !m_matchEnd.isAwaited(); }
    // Balances would tell who has won, and nobody can see it yet.
    virtual bool hidesBalances() const { return isShowingMatch() || m_matchEnd.isAwaited(); }
    // The balance of a seat, until showPaid().
    void payLater(int slot, qint64 chip, qint64 man);
    void showBalance(int slot, qint64 chip, qint64 man);

    // Somebody has played. Data that have been asked for may still tell of the play before.
    void playHeard() { m_isOvertaken = !m_asksAgain; }

    // What another player puts down comes out of his stack, face up.
    QList<Card *> takeFromStack(Seat *seat, const QList<int> &ids);

    // The picture of a table whose bet can be seen by it.
    static int clothOfBet();

    double timeToNews(Command move) const override;
    void lateMoveDropped() override;
    void isMovingChanged() override;
    void moveRefused() override { showState(); }
    // Why he can't move; it goes when his own turn begins.
    void showRefusal(const QString &why);

    // Of a command that is requested too, the reader takes what is a push.
    template <class Table>
    void listen(Command command, void (Table::*handler)(InMessage &),
                ServerConnection::Reader reads = {})
    {
        server().listen(command, this, std::bind_front(handler, static_cast<Table *>(this)),
                        std::move(reads));
    }

private:
    // By what the table shows how far the game is.
    struct Standing {
        static constexpr int Past = -100; // in place of a slot: its player may have another turn by now

        bool isPlaying = false;
        int turnSlot = -1;
        int state = 0;
    };
    Standing standing() const { return {isPlaying, m_turnSlot, m_state.id}; }
    struct Paid {
        qint64 playerId = 0;
        qint64 chip = 0;
        qint64 man = 0;
    };

    void setLoading(bool isLoading);
    void onTableDataEx(InMessage &reply);
    void takeOver(const TableData &data, const Step &layBoard);
    bool isOlderThan(const Standing &before) const;
    Routine getDataAfterEnd();
    void lostMatchIsOver();
    Turn soonestEnd(Turn turn) const;
    void onKickPlayer(InMessage &push);
    void onSlotInTableChanged(InMessage &push);
    void changeSeat(const SeatPlayer &player);
    void holdSeats(bool hold);
    void onOwnerChanged(InMessage &push);
    void onGameOver(InMessage &push);
    bool isInMatch() const { return isPlaying && !m_matchEnd.isRunning(); }
    bool watches() const;
    bool isAlone() const;
    void announceTurn(const Turn &turn);
    void soundTurn(const Turn &turn);
    bool isOwnTurn() const;
    void ownTurnBegins();
    // For so long the time of his own turn has been over.
    double overtime() const;
    void endCountdown();

    const Game &m_game;
    const QString m_name;
    Felt *m_felt = nullptr;
    Seats *m_seats = nullptr;
    Leaving m_leaving{this};
    StartCountdown m_countdown;
    MatchEnd m_matchEnd{this};
    QHash<int, TableState> m_states;
    TableState m_state;
    int m_turnSlot = -1;
    RoutineSlot m_turnSound;
    bool m_isEndRounded = false; // that turn may last a second longer than its ring
    int m_movesBefore = -1; // that had gone out when his turn began
    bool m_hasMissedTurn = false; // the one before it
    double m_buttonsSince = 0;
    bool m_isTurnOfNext = false; // it has been announced before its match
    std::optional<QList<MatchResult>> m_results; // of the last match
    QHash<int, Paid> m_paid; // by slot
    QString m_title;
    PassingText m_banner;
    PassingText m_remark;
    QString m_moveRefusal;
    QString m_refusal; // why there is no table data
    RoutineSlot m_slowLoading;
    bool m_isLoading = false;
    bool m_isKnown = false;
    Standing m_asked; // when its data was asked for
    int m_movesWhenAsked = 0;
    bool m_isOvertaken = false; // by a play, since then
    bool m_asksAgain = false; // and takes what it gets: over a far line there is always another play
    RoutineSlot m_dataOverdue;
    RoutineSlot m_lastLook; // at a match of which its data know nothing any more
    bool m_isBack = false; // to see how a lost match goes on
    QHash<int, SeatPlayer> m_seatChanges; // by slot, since then
};
