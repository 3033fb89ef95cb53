#pragma once

#include "cards/card_table.h"

// Chan, with long cards of which there are four each. The player watches his cards: the server
// moves for everybody. At his door lie the cards that others may take, elsewhere his pairs.
class ChanTable : public CardTable {
    Q_OBJECT
    QML_ELEMENT
    Q_CLASSINFO("RegisterEnumClassesUnscoped", "false")
    Q_PROPERTY(CardLine *shown MEMBER m_shown) // all cards of the winner

public:
    enum class Spot { Own, Right, Top, Left };
    Q_ENUM(Spot)
    BOUND_LIST(CardLine, Spot, doors)
    BOUND_LIST(CardLine, Spot, pairs)

    explicit ChanTable(QQuickItem *parent = nullptr);

    void clearMatch() override;

protected:
    void created() override;
    void layCards(const CardGroup &group, Board how) override;
    void matchEnded(const QList<MatchResult> &results) override;
    QString resultText(const MatchResult &result) const override;

private:
    bool holds(QList<int> ids) const;
    void onMove(InMessage &push);
    void onSpread(InMessage &push);
    void onShowPlayerCard(InMessage &push);
    void addWinningCard(QList<Card *> &hand, const QList<int> &ids) const;
    void showWinner(int slot);

    CardLine *m_shown = nullptr;
    int m_winner = -1;
    QHash<int, QList<int>> m_hands; // that have been told at the end, by slot
    CardMove m_lastMove;
};
