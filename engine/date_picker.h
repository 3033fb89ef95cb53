#pragma once

#include "engine/game_window.h"

#include <QDate>

// A dialog in which the player picks a day.
class DatePicker : public Overlay {
    Q_OBJECT
    QML_NAMED_ELEMENT(DatePickerElement)

public:
    using Overlay::Overlay;

    void open(QDate date);

    // From the wheels of the dialog; the 31st of a short month is its last day.
    Q_INVOKABLE void pick(int day, int month, int year);

Q_SIGNALS:
    void opened(int day, int month, int year); // turns the wheels
    void picked(QDate date);
};
