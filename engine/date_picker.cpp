/*
 * Shows the dialog with a date split into numbers, and turns picked numbers back into a date.
 */
#include "engine/date_picker.h"

void DatePicker::open(QDate date)
{
    Overlay::open();
    Q_EMIT opened(date.day(), date.month(), date.year());
}

void DatePicker::pick(int day, int month, int year)
{
    // Picking 31, 2, 2023 finds 28 days and yields 28 February.
    const int lastDay = QDate(year, month, 1).daysInMonth();
    close();
    Q_EMIT picked(QDate(year, month, std::min(day, lastDay)));
}
