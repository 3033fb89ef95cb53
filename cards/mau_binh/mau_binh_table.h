#pragma once

#include "cards/card_table.h"
#include "cards/mau_binh/showdown.h"
#include "engine/button.h"

// Mau Binh: everybody arranges thirteen cards into three rows, all at the same time, and the rows of
// each two players are compared. No row may be stronger than the one below it.
class MauBinhTable : public CardTable {
    Q_OBJECT
    QML_ELEMENT
    Q_CLASSINFO("RegisterEnumClassesUnscoped", "false")
    Q_PROPERTY(PassingText *caption READ caption CONSTANT)
    Q_PROPERTY(QStringList rowNames MEMBER m_rowNames NOTIFY rowNamesChanged) // the lowest first
    Q_PROPERTY(QList<bool> wrongRows MEMBER m_wrongRows NOTIFY rowNamesChanged) // beside a neighbour

public:
    enum class Btn { Done, Rearrange, Submit };
    Q_ENUM(Btn)
    BOUND_LIST(Button, Btn, buttons)
    enum class Spot { Own, Right, Top, Left };
    Q_ENUM(Spot)
    BOUND_LIST(Hand, Spot, hands)

    explicit MauBinhTable(QQuickItem *parent = nullptr);

    // His cards are large while he arranges them.
    Q_INVOKABLE void changeMode(bool arranging);
    Q_INVOKABLE void subMidCard();

    void clearMatch() override;
    QString amountText(qint64 amount) const override;
    QList<int> arrangedCards() const override { return m_hand->ids(); }
    QList<Card *> handOf(const Seat *seat) const override { return hands.at(seat->spot())->cards(); }

    // For the showdown.
    QList<Card *> rowOf(const Seat *seat, int row) const;
    PassingText *caption() { return &m_caption; }
    void coverCards(bool covered); // all of them
    void endShow() override;

Q_SIGNALS:
    void rowNamesChanged();

protected:
    void created() override;
    Step readBoard(InMessage &message, Board how) override;
    void layBoard(const QList<CardGroup> &groups, Board how) override;
    bool isShowingMatch() const override { return m_showdown.isRunning(); }
    void matchEnded(const QList<MatchResult> &) override { finishArranging(); }
    void seatLost() override { finishArranging(); }
    void startTurn(const Turn &turn) override;
    void countDown(int seconds) override;
    QString resultText(const MatchResult &result) const override;

private:
    QList<int> readOwnRows(const QList<CardGroup> &groups);
    void layAsArranged();
    void layRows(Hand *hand, const QList<int> &ids, Board how);
    Routine beginArranging(Board how);
    bool isArranging() const { return m_arranging.isRunning() || m_hand->isEnabled(); }
    void sortDone(bool arranging);
    void endArranging();
    void finishArranging();
    void nameRows();
    void hideRowNames();
    void submitInTime(const Seat *seat);
    void submitWhenRight();
    void tellDragging();

    void onSetPlayerAttr(InMessage &push);
    void onShowPlayerCard(InMessage &push);
    void announceSpecial(Seat *seat, const QString &key);
    void onDrop(InMessage &push);
    void openRows();

    PassingText m_caption;
    QStringList m_rowNames;
    QList<bool> m_wrongRows;
    QList<int> m_rowOrder; // in which the server named his rows, and wants them back
    QList<int> m_arranged; // his cards, before the running match was told again
    bool m_isDraggingTold = false; // in this match
    int m_arrangingTime = 0; // as it was told last
    bool m_isJoining = false; // in the middle of a match
    // What sends his rows: his tap alone, also the last seconds, or, as nothing has come of that, whatever
    // puts them right.
    enum class Submits { ByHand, InTime, WhenRight } m_submits = Submits::ByHand;
    bool m_areHandsShown = false; // it is over for all, or somebody has won at once
    RoutineSlot m_arranging;
    Showdown m_showdown{this};
};
