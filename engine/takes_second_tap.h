#pragma once

#include "engine/element.h"
#include "engine/second_tap.h"

// Lies in what closes at once: a sheet, a pad, a card.
class TakesSecondTap : public Element {
    Q_OBJECT
    QML_ELEMENT

public:
    using Element::Element;

protected:
    void becameHidden() override { takeSecondTap(this); }
};
