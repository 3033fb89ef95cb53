#pragma once

#include "engine/element.h"
#include "engine/label.h"

// A jackpot on the screen: it counts up while it grows, and drops at once when somebody wins it. Where a
// game has no such bet, nothing shows. Many of them side by side take turns.
class PotAmount : public Element {
    Q_OBJECT
    QML_NAMED_ELEMENT(PotAmountElement)
    Q_PROPERTY(Label *label MEMBER m_label)
    Q_PROPERTY(QString game MEMBER m_game NOTIFY potChanged)
    Q_PROPERTY(QString caption MEMBER m_caption NOTIFY potChanged) // before it, where nothing else says what it is
    Q_PROPERTY(int bet MEMBER m_bet NOTIFY potChanged)
    Q_PROPERTY(bool takesTurns MEMBER m_takesTurns)
    Q_PROPERTY(double growth READ growth CONSTANT)

public:
    using Element::Element;

    double growth() const { return Growth; }

Q_SIGNALS:
    void potChanged();

protected:
    void created() override;
    void becameVisible() override { set(); }

private:
    qint64 amount() const;
    void set();
    void follow();
    void show(qint64 amount);
    Routine countUp();

    static constexpr double Growth = 1.2; // while it counts

    Label *m_label = nullptr;
    QString m_caption;
    QString m_game;
    int m_bet = 0;
    bool m_takesTurns = false;
    qint64 m_amount = 0;
    qint64 m_shown = 0; // on its way there
    RoutineSlot m_count;
};
