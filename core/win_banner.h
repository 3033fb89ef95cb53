#pragma once

#include "engine/element.h"
#include "engine/label.h"
#include "engine/tween.h"

// What a play has won, in a place of its own beside what has won: it pops up, counts to the amount and
// goes by itself.
class WinBanner : public Element {
    Q_OBJECT
    QML_NAMED_ELEMENT(WinBannerElement)
    Q_PROPERTY(Label *amount MEMBER m_amount)
    Q_PROPERTY(Element *sum MEMBER m_sum) // beats once when a great win has been counted
    Q_PROPERTY(QString text MEMBER m_text NOTIFY changed)
    Q_PROPERTY(QString whole MEMBER m_whole NOTIFY changed) // the amount to which it counts
    Q_PROPERTY(bool counts READ counts NOTIFY changed)
    Q_PROPERTY(bool shines MEMBER m_shines NOTIFY changed) // light and coins, but never over a card table
    Q_PROPERTY(int grade READ grade NOTIFY changed)

public:
    enum Grade { Plain, Big, Jackpot };
    Q_ENUM(Grade)

    using Element::Element;
    ~WinBanner() override { s_counting.remove(this); }

    static constexpr double UntilDismissed = FrameStage::Forever;

    // A big win and a pot have sounds and titles of their own.
    void show(Grade grade, qint64 amount, double seconds, const QString &text = {});
    void dismiss();
    int grade() const { return m_grade; }
    bool counts() const { return s_counting.contains(this); }
    // Where the player sees it.
    static bool isAnyCounting()
    {
        return std::any_of(s_counting.begin(), s_counting.end(), std::mem_fn(&WinBanner::isVisible));
    }
    // The player has just won a pot, and has been told.
    static bool isPotTold();

Q_SIGNALS:
    void changed();

private:
    void playSound();
    void countTo(qint64 amount, double seconds);

    Label *m_amount = nullptr;
    Element *m_sum = nullptr;
    QString m_text;
    QString m_whole;
    bool m_shines = false;
    Grade m_grade = Plain;
    RoutineSlot m_end;
    static inline QSet<const WinBanner *> s_counting;
    static inline std::optional<double> s_potTime;
};
