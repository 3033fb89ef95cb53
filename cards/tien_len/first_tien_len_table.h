#pragma once

#include "cards/tien_len/tien_len_table.h"

// The first table that Tien Len had, for those who are used to it. The player keeps his cards in an
// order of his own or has them sorted, and what was special about a match is told at its end.
class FirstTienLenTable : public TienLenTable {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(Button *sort MEMBER m_sort)
    Q_PROPERTY(Button *sit MEMBER m_sit)

public:
    explicit FirstTienLenTable(QQuickItem *parent = nullptr);

    Q_INVOKABLE void sortCard();
    // To a seat of this table, for somebody who watches.
    Q_INVOKABLE void requestEnterPlace();

    void getTableDataEx(int attempts = 2) override;
    void clearMatch() override;
    QString amountText(qint64 amount) const override;
    bool refuseMove(Command command, const QString &why) override;

protected:
    void created() override;
    void layBoard(const QList<CardGroup> &groups, Board how) override;
    void startTurn(const Turn &turn) override;
    void showState() override;
    // The player's state tells nothing here.
    bool isMyTurn() const override;
    bool takesOneCard() const override { return false; }
    void matchEnded(const QList<MatchResult> &results) override;
    QString placeText(const MatchResult &result) const override;
    void showSpecial(int slot, const QString &key, int action) override;

private:
    void onSetCards(InMessage &push);

    Button *m_sort = nullptr;
    Button *m_sit = nullptr;
    bool m_hasAskedForSeat = false;
    bool m_isSorting = false;
    QList<int> m_raisedBefore; // he asked for that
};
