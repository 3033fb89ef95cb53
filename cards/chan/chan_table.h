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

protected:
    void created() override;
    void layCards(const CardGroup &group, Board how) override;
    // Whoever leaves is played for, so that he can go at any time.
    bool holdsCards() const override { return false; }
    void enterState(const TableState &) override {}
    QString resultText(const MatchResult &result) const override;

private:
    void onMove(InMessage &push);
    void onSpread(InMessage &push);
    void onShowPlayerCard(InMessage &push);

    CardLine *m_shown = nullptr;
    CardMove m_lastMove;
};
