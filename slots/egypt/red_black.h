#pragma once

#include "slots/machine/slot_bonus.h"

// Four eggs. Red ones hold gold and close again; a black one is the last.
class RedBlack : public SlotBonus {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(int open MEMBER m_open NOTIFY opened) // the place of the open egg, or -1
    Q_PROPERTY(bool black MEMBER m_isBlack NOTIFY opened)
    Q_PROPERTY(QString found MEMBER m_found NOTIFY opened)

public:
    static constexpr int Eggs = 4;

    explicit RedBlack(QQuickItem *parent = nullptr);

Q_SIGNALS:
    void opened();

protected:
    void began() override;
    OutMessage pickMessage(const Terms &terms) const override;
    std::optional<Pick> readPick(InMessage &answer) const override;
    Routine reveal(int choice, Pick pick) override;
    int pickForPlayer() const override;

private:
    void show(int egg);

    int m_open = -1;
    bool m_isBlack = false;
    QString m_found;
    bool m_isFirst = true;
    int m_last = 0; // also of the bonus before
};
