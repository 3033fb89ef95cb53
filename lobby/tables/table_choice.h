#pragma once

#include "engine/label.h"
#include "engine/slider.h"

// One of several amounts, chosen on a slider whose bubble shows it.
class TableChoice : public Element {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(Slider *slider MEMBER m_slider)
    Q_PROPERTY(Element *bubble MEMBER m_bubble)
    Q_PROPERTY(Label *text MEMBER m_text)
    Q_PROPERTY(QString sign MEMBER m_sign) // before the amount, if that is no Gold
    // From the next position on the bubble lies at the left of the knob, towards the middle.
    Q_PROPERTY(int lastOnTheRight MEMBER m_lastOnTheRight)

public:
    using Element::Element;

    void offer(const QList<qint32> &amounts, int chosen);
    Q_INVOKABLE void moveOn(int by);

    int index() const { return m_slider->value(); }
    qint32 amount() const { return m_amounts.value(index()); }

Q_SIGNALS:
    void changed();

protected:
    void created() override;

private:
    void showAmount();

    Slider *m_slider = nullptr;
    Element *m_bubble = nullptr;
    Label *m_text = nullptr;
    QString m_sign;
    int m_lastOnTheRight = 0;
    QList<qint32> m_amounts;
};
