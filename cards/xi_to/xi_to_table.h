#pragma once

#include "cards/betting/betting_table.h"

// Xi To: five cards each, all but the first of them open, with a bet after each.
class XiToTable : public BettingTable {
    Q_OBJECT
    QML_ELEMENT
    // Of the player's own cards: what they are worth, and the one that the others don't see.
    Q_PROPERTY(QString handName MEMBER m_handName NOTIFY handChanged)
    Q_PROPERTY(Card *secretCard READ secretCard NOTIFY handChanged)

public:
    explicit XiToTable(QQuickItem *parent = nullptr);

    void clearMatch() override;
    Card *secretCard() const { return m_secretCard; }

Q_SIGNALS:
    void handChanged();

protected:
    void created() override;
    void dealTo(Seat *seat, const QList<int> &ids, Board how) override;
    RaiseLimits raiseLimits(qint64 step) const override;
    void folded() override { nameHand(); }
    QString resultText(const MatchResult &result) const override;

private:
    void nameHand();
    void onMove(InMessage &push);
    void onShowPlayerCard(InMessage &push);

    QString m_handName;
    Card *m_secretCard = nullptr;
};
