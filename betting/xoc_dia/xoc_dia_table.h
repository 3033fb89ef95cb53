#pragma once

#include "betting/xoc_dia/bet_doors.h"
#include "betting/xoc_dia/coin_plate.h"
#include "betting/xoc_dia/own_bets.h"
#include "betting/xoc_dia/side_bets.h"
#include "core/round_clock.h"
#include "engine/toggle.h"
#include "table/seated_table.h"

// Xoc Dia: the owner of the table shakes four coins under a bowl, and the others bet on how they
// fall. He may sell one of the main doors, and then its buyer stands for it.
class XocDiaTable : public SeatedTable {
    Q_OBJECT
    QML_ELEMENT
    Q_CLASSINFO("RegisterEnumClassesUnscoped", "false")
    Q_PROPERTY(CoinPlate *plate MEMBER m_plate)
    Q_PROPERTY(BetDoors *doors MEMBER m_doors)
    Q_PROPERTY(SideBets *sideBets MEMBER m_sideBets)
    Q_PROPERTY(ToggleGroup *units MEMBER m_units)
    Q_PROPERTY(Can can MEMBER m_can NOTIFY canChanged)
    Q_PROPERTY(OwnBets *bets READ bets CONSTANT)
    Q_PROPERTY(QString status MEMBER m_status NOTIFY statusChanged)
    Q_PROPERTY(QString clock READ clock NOTIFY clockChanged)
    Q_PROPERTY(QStringList chipTexts READ chipTexts NOTIFY titleChanged)
    // Red coins of the past rounds, the oldest first, and a mark for the one to come.
    Q_PROPERTY(QList<int> road MEMBER m_road NOTIFY roadChanged)
    Q_PROPERTY(int evenRounds MEMBER m_evenRounds NOTIFY roadChanged)
    Q_PROPERTY(int oddRounds MEMBER m_oddRounds NOTIFY roadChanged)

public:
    enum class Can { Nothing, Bet, WaitToSell, Sell, Buy };
    Q_ENUM(Can)
    static constexpr int ToCome = 5; // in the road

    explicit XocDiaTable(QQuickItem *parent = nullptr);

    Q_INVOKABLE void layChip(int door);
    Q_INVOKABLE void sellGate(int door); // -1: no sale
    Q_INVOKABLE void buyGate();
    Q_INVOKABLE void goBack() override;

    Can can() const { return m_can; }
    OwnBets *bets() { return &m_bets; }
    const BetDoors *doors() const { return m_doors; }

    void clearMatch() override;
    bool refuseMove(Command command, const QString &why) override;
    void balanceChanged(int slot, qint64 chip, qint64 man) override;
    bool isShowingMatch() const override { return m_fall.isRunning(); }
    bool isShowingEnd() const override { return isShowingMatch() || m_reading.isRunning(); }
    bool hasStake() const override;

Q_SIGNALS:
    void canChanged();
    void statusChanged();
    void clockChanged();
    void roadChanged();

protected:
    void created() override;
    Step readBoard(InMessage &message, Board how) override;
    bool holdsCards() const override { return true; } // whoever sits there belongs to the round
    void showState() override; // each begins a phase
    void startTurn(const Turn &turn) override;
    void countDown(int seconds) override;
    void moveRefused() override {} // the buttons are still there, unless the phase has ended
    QString resultText(const MatchResult &result) const override;
    QString amountText(qint64 amount) const override;

private:
    struct Fall {
        int reds = 0;
        int mainDoor = 0;
        int sideDoor = BetDoors::None;
        QList<MatchResult> results;
    };
    QStringList chipTexts() const;
    void setCan(Can can);
    void offerMoves();
    void showStatus(const QString &text);
    void showRoad(const QList<int> &past);

    QString clock() const;

    void endBetting();

    void onSetPlayerAttr(InMessage &push);
    void hearSale(int door);
    void onDivideChip(InMessage &push);
    Routine showFall(Fall fall, BetDoors::Settlement settlement);
    void showResults(const QList<MatchResult> &results);
    void onRoundOver(InMessage &push);
    Routine clearAway();

    CoinPlate *m_plate = nullptr;
    BetDoors *m_doors = nullptr;
    SideBets *m_sideBets = nullptr;
    ToggleGroup *m_units = nullptr;
    Can m_can = Can::Nothing;
    QString m_status;
    RoundClock m_clock{1}; // the 1 stays
    bool m_isClockCovered = false;
    QList<int> m_road{ToCome};
    int m_evenRounds = 0;
    int m_oddRounds = 0;

    QString m_phase;
    bool m_isDealer = false;
    OwnBets m_bets{[this] { return seats()->own() ? seats()->own()->player().chip : 0; }};
    bool m_isBalanceTold = false; // since the last own bet
    const Seat *m_buyer = nullptr;
    RoutineSlot m_fall;
    RoutineSlot m_reading; // the results
    RoutineSlot m_clearing;
};
