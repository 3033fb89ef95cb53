#pragma once

#include "slots/fish/peg_board.h"
#include "slots/machine/slot_bonus.h"

// Balloons that the player lets fall through a board of pegs. The server says what each of them wins,
// and it falls to that prize.
class Balloons : public SlotBonus {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(Element *board MEMBER m_board)
    Q_PROPERTY(Element *balloon MEMBER m_balloon) // lies on it
    Q_PROPERTY(QStringList prizes MEMBER m_prizes NOTIFY moved) // below it, from the left
    Q_PROPERTY(int count MEMBER m_left NOTIFY moved) // of those that he has left
    Q_PROPERTY(int port MEMBER m_port NOTIFY moved)  // out of which one falls, or -1
    Q_PROPERTY(QString prize MEMBER m_prize NOTIFY moved) // of the one that has just landed

public:
    explicit Balloons(QQuickItem *parent = nullptr);

Q_SIGNALS:
    void moved();

protected:
    void began() override;
    OutMessage pickMessage(const Terms &terms) const override;
    std::optional<Pick> readPick(InMessage &answer) const override;
    Routine reveal(int port, Pick pick) override;
    int pickForPlayer() const override;

private:
    Routine learnPrizes();
    Routine fall(QList<PegBoard::Peg> pegs);
    void showPrize(const QString &prize);
    QPointF placeAt(PegBoard::Peg peg) const;

    Element *m_board = nullptr;
    Element *m_balloon = nullptr;
    QList<int> m_exits; // what each multiplies the bet with
    RoutineSlot m_question; // what they are
    QStringList m_prizes;
    int m_left = 0;
    int m_port = -1;
    QString m_prize;
};
