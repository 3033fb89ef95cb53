#pragma once

#include "cards/betting/bet_panel.h"
#include "cards/betting/dealt_hands.h"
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

    // "fold", "call", "check" or "open"; "raise" opens the panel first.
    Q_INVOKABLE void stateBtnAct(const QString &action);

    void clearMatch() override;

protected:
    void created() override;
    Step readBoard(InMessage &message, Board how) override;
    bool holdsCards() const override;
    void enterState(const TableState &state) override;
    void startTurn(const Turn &turn) override;

    // In steps of the table's bet.
    struct RaiseLimits {
        qint64 most = 0;
        qint64 start = 1;
    };
    virtual RaiseLimits raiseLimits(qint64 step) const = 0;
    virtual void raised(qint64 amount) { Q_UNUSED(amount) }
    virtual void folded() {}
    // Cards in the middle, and the roles of the seats, where a game has them.
    virtual void layMiddle(const QList<int> &ids, Board how) { Q_UNUSED(ids) Q_UNUSED(how) }
    virtual void markSeats(const QList<int> &slots) { Q_UNUSED(slots) }

    void dealTo(Seat *seat, const QList<int> &ids, Board how = Board::Dealt);
    void collectBets();

    Deck *m_deck = nullptr;
    DealtHands m_hands{this};
    qint64 m_baseBet = 0;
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
    void onFold(InMessage &push);
    void onRaise(InMessage &push);
    void onCheck(InMessage &push);
    void onDivideChip(InMessage &push);

    ChipFlights *m_chips = nullptr;
    bool m_isInHand = false;
    BetPanel *m_panel = nullptr;
    RoutineHandle m_payout;
};
