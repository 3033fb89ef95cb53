#pragma once

#include "cards/betting/betting_table.h"

// Xi To: five cards each, all but the first of them open, with a bet after each.
class XiToTable : public BettingTable {
    Q_OBJECT
    QML_ELEMENT
    // The one of the player's own cards that the others don't see.
    Q_PROPERTY(Card *secretCard READ secretCard NOTIFY secretCardChanged)

public:
    explicit XiToTable(QQuickItem *parent = nullptr);

    void clearMatch() override;
    Card *secretCard() const { return m_secretCard; }

Q_SIGNALS:
    void secretCardChanged();

protected:
    void created() override;
    void dealTo(Seat *seat, const QList<int> &ids, Board how) override;
    RaiseLimits raiseLimits(qint64 step) const override;
    void folded() override;
    QString resultText(const MatchResult &result) const override;

private:
    void setSecretCard(Card *card);
    void onMove(InMessage &push);
    void onShowPlayerCard(InMessage &push);

    Card *m_secretCard = nullptr;
};
