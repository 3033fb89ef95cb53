#pragma once

#include "cards/betting/bare_answer.h"
#include "cards/betting/bet_panel.h"
#include "cards/dealt_hands.h"
#include "engine/button.h"
#include "table/chip_flights.h"
#include "table/deck.h"

// A card table with betting rounds. Everybody has put in as much as the others, or folds; the bets
// of a round come into the pot, and the pot to the winner.
class BettingTable : public SeatedTable {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("Each game has one of its own")
    Q_CLASSINFO("RegisterEnumClassesUnscoped", "false")
    Q_PROPERTY(Deck *deck MEMBER m_deck)
    Q_PROPERTY(ChipFlights *chips MEMBER m_chips)
    Q_PROPERTY(ChipPile *pot MEMBER m_pot)
    Q_PROPERTY(BetPanel *panel MEMBER m_panel)

public:
    enum class Btn { Raise, Call, Fold, Check, Open };
    Q_ENUM(Btn)
    BOUND_LIST(Button, Btn, buttons)

    BettingTable(const QString &gameCode, const QString &name, QQuickItem *parent = nullptr);

    void clearMatch() override;
    QList<Card *> handOf(const Seat *seat) const override { return m_hands.of(seat); }

protected:
    void created() override;
    Step readBoard(InMessage &message, Board how) override;
    bool holdsCards() const override;
    void showState() override;
    void makeMove(Command move) override;
    void moveSent(Command move) override;
    void startTurn(const Turn &turn) override;
    void matchEnded(const QList<MatchResult> &) override { goneOn(); }
    bool hidesBalances() const override { return m_payout.isRunning() || SeatedTable::hidesBalances(); }

    struct RaiseLimits {
        qint64 most = 0; // in steps of the table's bet
        qint64 start = 1;
        qint64 chips = 0; // that he has left after the call
    };
    virtual RaiseLimits raiseLimits(qint64 step) const = 0;
    virtual void raised(qint64 amount) { Q_UNUSED(amount) }
    virtual void folded() {}

    struct Raise {
        int slot = 0;
        QString type; // "call", "raise", or a word for what he hasn't chosen himself
        qint64 bet = 0; // all that he has put in since the hand began
        qint64 inPot = 0; // of that
    };
    // It is told over his seat.
    virtual bool hasName(const Raise &raise) const { Q_UNUSED(raise) return true; }

    // Cards in the middle, and the roles of the seats, where a game has them.
    virtual void layMiddle(const QList<int> &ids, Board how) { Q_UNUSED(ids) Q_UNUSED(how) }
    virtual void markSeats(const QList<int> &slots) { Q_UNUSED(slots) }

    virtual void dealTo(Seat *seat, const QList<int> &ids, Board how);
    // With new cards: the bets come into the pot, and of what somebody did only a fold counts. 0 if it
    // isn't told how much is in there then.
    void beginRound(qint64 pot);
    qint64 toCall() const;
    // Whatever follows a move of the player in slot 0 tells that it was his.
    void goneOn();

    bool hasAnte = true; // everybody puts in the table's bet before he has seen a card
    Deck *m_deck = nullptr;
    DealtHands m_hands{this};
    qint64 m_highestBet = 0;
    qint64 m_available = 0; // of the player's own chips, since the hand began
    ChipPile *m_pot = nullptr;

private:
    struct SeatOnBoard {
        int slot = 0;
        QList<CardGroup> groups;
        qint64 available = 0;
        qint64 bet = 0;
        qint64 inPot = 0;
    };
    void laySeat(const SeatOnBoard &entry, Board how);
    void markFolded();
    void openPanel();
    void onBareMove(Command move, InMessage &push);
    void showMove(Seat *seat, Command move);
    void hasMoved(const Seat *seat);
    static Raise readRaise(InMessage &push);
    void nameRaise(Seat *seat, const Raise &raise);
    void nameCall();
    void collectBets(qint64 pot);
    void returnUncalled(qint64 pot);

    void onRaise(InMessage &push);
    void onDivideChip(InMessage &push);
    Routine payOut(qint64 pot, const Seat *winner);

    ChipFlights *m_chips = nullptr;
    qint64 m_baseBet = 0;
    QHash<const Seat *, qint64> m_bets; // since the hand began
    bool m_isInHand = false;
    BareAnswer m_bareAnswer;
    BetPanel *m_panel = nullptr;
    RoutineSlot m_payout;
};
