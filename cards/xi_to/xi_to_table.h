#pragma once

#include "cards/betting/betting_table.h"

// Xi To: five cards each, all but the first of them open, with a bet after each.
class XiToTable : public BettingTable {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString handName MEMBER m_handName NOTIFY handNameChanged) // of the player's own cards

public:
    explicit XiToTable(QQuickItem *parent = nullptr);

    void clearMatch() override;

Q_SIGNALS:
    void handNameChanged();

protected:
    void created() override;
    Step readBoard(InMessage &message, Board how) override;
    RaiseLimits raiseLimits(qint64 step) const override;
    void folded() override { nameHand(); }
    QString resultText(const MatchResult &result) const override;

private:
    void nameHand();
    void onMove(InMessage &push);
    void onShowPlayerCard(InMessage &push);

    QString m_handName;
    RoutineHandle m_counted;
};
