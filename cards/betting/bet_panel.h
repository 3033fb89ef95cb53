#pragma once

#include "engine/label.h"
#include "engine/slider.h"

// Where a player picks how much he puts in, in whole steps.
class BetPanel : public Element {
    Q_OBJECT
    QML_NAMED_ELEMENT(BetPanelElement)
    Q_PROPERTY(Slider *slider MEMBER m_slider)
    Q_PROPERTY(Label *amount MEMBER m_amount)

public:
    using Element::Element;

    // Of the last step he puts in what he has.
    void open(qint64 step, qint64 mostSteps, qint64 steps, qint64 chips);
    // By so many steps, again and again until it gets a 0.
    Q_INVOKABLE void hold(int by);
    int steps() const { return m_slider->value(); }
    qint64 chosen() const { return std::min(m_step * steps(), m_chips); }

Q_SIGNALS:
    void confirmed();

protected:
    void created() override;

private:
    void showAmount();
    Routine change(int by);

    Slider *m_slider = nullptr;
    Label *m_amount = nullptr;
    qint64 m_step = 0;
    qint64 m_chips = 0;
    RoutineSlot m_changing;
};
