#pragma once

#include "slots/machine/slot_bonus.h"

// Thirty cards with gold behind them. The first one that holds no more than the bet, times what the
// spin has won, is the last, if not all are open before.
class GoldRush : public SlotBonus {
    Q_OBJECT
    QML_ELEMENT
    // The card that is being turned, large and in the middle.
    Q_PROPERTY(Element *turned MEMBER m_turned)
    Q_PROPERTY(int multiplier READ multiplier NOTIFY found) // of the bet, which a card has to beat
    // What has been found, for each card.
    Q_PROPERTY(QStringList prizes MEMBER m_prizes NOTIFY found)
    Q_PROPERTY(QString prize MEMBER m_prize NOTIFY found) // on the turned one

public:
    static constexpr int Cards = 30;

    explicit GoldRush(QQuickItem *parent = nullptr);

    int multiplier() const { return terms().size; }
    // The player has seen enough of the turned card. A second tap on its place comes too early.
    Q_INVOKABLE void goOn()
    {
        if (!m_prize.isEmpty())
            m_turned->hide();
    }

Q_SIGNALS:
    void found();

protected:
    void began() override;
    OutMessage pickMessage(const Terms &terms) const override;
    std::optional<Pick> readPick(InMessage &answer) const override;
    Routine reveal(int choice, Pick pick) override;
    int pickForPlayer() const override;

private:
    Routine turn(int card, QString prize);

    Element *m_turned = nullptr;
    QStringList m_prizes = QStringList(Cards, QString());
    QString m_prize;
};
