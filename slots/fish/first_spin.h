#pragma once

#include "engine/element.h"

// Leads a new player through his first spin. It only points at the controls: he may do as he likes,
// and a spin ends it for ever.
class FirstSpin : public Element {
    Q_OBJECT
    QML_NAMED_ELEMENT(FirstSpinElement)
    Q_CLASSINFO("RegisterEnumClassesUnscoped", "false")
    Q_PROPERTY(int step MEMBER m_step NOTIFY advanced)

public:
    enum class Step { OpenBets, ChooseBet, OpenLines, ChooseLines, Spin, Done };
    Q_ENUM(Step)

    using Element::Element;

    static bool isNew();
    // Never back to an earlier one.
    Q_INVOKABLE void advance(int step);

Q_SIGNALS:
    void advanced();

protected:
    void created() override { setVisible(isNew()); }

private:
    int m_step = 0;
};
