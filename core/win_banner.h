#pragma once

#include "engine/element.h"
#include "engine/label.h"
#include "engine/tween.h"

// What a play has won, told over the game: it pops up, counts to the amount and goes by itself.
class WinBanner : public Element {
    Q_OBJECT
    QML_NAMED_ELEMENT(WinBannerElement)
    Q_PROPERTY(Label *amount MEMBER m_amount)
    Q_PROPERTY(QString text MEMBER m_text NOTIFY changed)
    Q_PROPERTY(int grade READ grade NOTIFY changed)

public:
    enum Grade { Plain, Big, Jackpot };
    Q_ENUM(Grade)

    using Element::Element;

    static constexpr double UntilDismissed = FrameStage::Forever;

    // A big win and a pot have sounds and titles of their own.
    void show(Grade grade, qint64 amount, double seconds, const QString &text = {});
    void dismiss();
    int grade() const { return m_grade; }

Q_SIGNALS:
    void changed();

private:
    Label *m_amount = nullptr;
    QString m_text;
    Grade m_grade = Plain;
    RoutineHandle m_end;
};
