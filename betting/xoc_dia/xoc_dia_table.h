#pragma once

#include "betting/bet_round.h"
#include "betting/xoc_dia/bet_doors.h"
#include "betting/xoc_dia/coin_plate.h"
#include "betting/xoc_dia/side_bets.h"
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
    Q_PROPERTY(bool canTakeBack READ canTakeBack NOTIFY betsChanged)
    Q_PROPERTY(bool canRepeat READ canRepeat NOTIFY betsChanged)
    Q_PROPERTY(bool canDouble READ canDouble NOTIFY betsChanged)
    Q_PROPERTY(QString status MEMBER m_status NOTIFY statusChanged)
    Q_PROPERTY(QString clock MEMBER m_clock NOTIFY clockChanged)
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

    Q_INVOKABLE void doBet(int door);
    // "rebet", "unbet", "betx2" or "buyGate"
    Q_INVOKABLE void doAction(const QString &name);
    Q_INVOKABLE void doSellGate(int door); // -1: no sale

    Can can() const { return m_can; }
    const BetDoors *doors() const { return m_doors; }

    void clearMatch() override;
    bool refuseMove(Command command, const QString &why) override;
    void balanceChanged(int slot, qint64 chip, qint64 man) override;

Q_SIGNALS:
    void canChanged();
    void betsChanged();
    void statusChanged();
    void clockChanged();
    void roadChanged();

protected:
    void created() override;
    Step readBoard(InMessage &message, Board how) override;
    bool holdsCards() const override { return true; } // whoever sits there belongs to the round
    void enterState(const TableState &state) override;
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
    bool hasBets() const { return !m_bets.stakes().isEmpty() || m_bets.isSending(); }
    bool canTakeBack() const;
    bool canRepeat() const { return !m_hasRepeated && !m_lastBets.isEmpty(); }
    bool canDouble() const { return !m_hasDoubled && hasBets(); }
    QStringList chipTexts() const;
    void setCan(Can can);
    void showStatus(const QString &text);
    void showRoad(const QList<int> &past);

    void startClock(int length);
    Routine runClock(int length);

    static int unitsOf(qint64 stake) { return int(stake / std::max<qint64>(1, tableBet())); }
    void bet(int door, int units, const std::function<void()> &onAccepted = {});
    void takeBack(const BetRound::Ending &then);
    void repeatBets();
    void doubleBets();
    void endBetting();

    void onSetPlayerAttr(InMessage &push);
    // False for one that lies there already.
    bool hearOwnBet(const BetDoors::Bet &bet);
    void hearSale(int door);
    void onDivideChip(InMessage &push);
    Routine showFall(Fall fall, BetDoors::Settlement settlement);
    void showResults(const QList<MatchResult> &results);
    void onRoundOver(InMessage &push);

    CoinPlate *m_plate = nullptr;
    BetDoors *m_doors = nullptr;
    SideBets *m_sideBets = nullptr;
    ToggleGroup *m_units = nullptr;
    Can m_can = Can::Nothing;
    QString m_status;
    QString m_clock;
    RoutineSlot m_running;
    QList<int> m_road{ToCome};
    int m_evenRounds = 0;
    int m_oddRounds = 0;

    QString m_phase;
    BetRound m_bets;
    QString m_next; // "rebet" or "betx2", when the bets before it have their answers
    BetRound::Stakes m_lastBets;
    BetRound::Stakes m_notRepeated; // part of this round's bets
    bool m_isBalanceTold = false; // since the last own bet
    int m_taken = 0; // how often in this round he took his bets back
    bool m_hasRepeated = false;
    bool m_hasDoubled = false;
    const Seat *m_buyer = nullptr;
    RoutineSlot m_fall;
};
