#pragma once

#include "cards/betting/bet_panel.h"
#include "cards/dealt_hands.h"
#include "engine/button.h"
#include "table/chip_flights.h"
#include "table/deck.h"

// Xi Dach: closest to 21 against the dealer, who is the owner of the table.
class XiDachTable : public SeatedTable {
    Q_OBJECT
    QML_ELEMENT
    Q_CLASSINFO("RegisterEnumClassesUnscoped", "false")
    Q_PROPERTY(Deck *deck MEMBER m_deck)
    Q_PROPERTY(ChipFlights *chips MEMBER m_chips)
    Q_PROPERTY(BetPanel *panel MEMBER m_panel)

public:
    enum class Btn { Hit, Stay, Bet };
    Q_ENUM(Btn)
    BOUND_LIST(Button, Btn, buttons)

    explicit XiDachTable(QQuickItem *parent = nullptr);

    void clearMatch() override;
    QList<Card *> handOf(const Seat *seat) const override { return m_hands.of(seat); }

protected:
    void created() override;
    Step readBoard(InMessage &message, Board how) override;
    bool holdsCards() const override { return seats()->own() && m_isInMatch; }
    void showState() override;
    void makeMove(Command move) override;
    void startTurn(const Turn &turn) override;
    void isMovingChanged() override;
    void moveAnswered() override;
    void moveOverdue() override;
    void matchEnded(const QList<MatchResult> &) override;
    void ownershipChanged(Seat *before) override;
    QString resultText(const MatchResult &result) const override;

private:
    void startTurnOf(Seat *seat, int length, int elapsed);
    void openPanel();
    void showPoints(Seat *seat, const QString &key, const QString &value);
    void deal(Seat *seat, const QList<int> &ids, double seconds);
    void draw(Seat *seat, const QList<int> &ids);
    void layBet(const Seat *seat, qint64 amount);

    void onTakeCard(InMessage &push);
    void onMove(InMessage &push);
    void onSetPlayerAttr(InMessage &push);
    void onShowPlayerCard(InMessage &push);
    void onDivideChip(InMessage &push);

    Deck *m_deck = nullptr;
    ChipFlights *m_chips = nullptr;
    BetPanel *m_panel = nullptr;
    DealtHands m_hands{this};
    RoutineHandle m_paying; // the last one: bets may be divided again before it has ended
    bool m_isInMatch = false;
    int m_lastBet = 1; // in steps of the table's bet
    std::optional<int> m_choice; // that he hasn't laid yet, while the panel is away
    qint64 m_sentBet = 0; // the server may take less
    QString m_betting; // what he reads until then
};
