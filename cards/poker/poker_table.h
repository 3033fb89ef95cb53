#pragma once

#include "cards/betting/betting_table.h"
#include "table/card_line.h"

// Poker: two cards each and five in the middle that count for all.
class PokerTable : public BettingTable {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(CardLine *middle MEMBER m_middle)
    Q_PROPERTY(bool handsOpen MEMBER m_areHandsOpen NOTIFY handsOpenChanged) // they are compared

public:
    explicit PokerTable(QQuickItem *parent = nullptr);

    bool registerQuit() override { return false; } // who has too little leaves by himself
    void clearMatch() override;

Q_SIGNALS:
    void handsOpenChanged();

protected:
    void created() override;
    void showState() override;
    void layMiddle(const QList<int> &ids, Board how) override;
    void markSeats(const QList<int> &slots) override;
    void seatLost() override { leaving()->setRegistered(true); }
    RaiseLimits raiseLimits(qint64 step) const override;
    void raised(qint64 amount) override { m_lastRaise = amount; }
    bool hasName(const Raise &raise) const override;
    QString resultText(const MatchResult &result) const override;

private:
    void onDeal(InMessage &push);
    void onShowPlayerCard(InMessage &push);
    void openHands(bool areOpen);
    void markBest(const Seat *seat, const QList<int> &best);

    CardLine *m_middle = nullptr;
    qint64 m_lastRaise = 0;
    bool m_areHandsOpen = false;
};
