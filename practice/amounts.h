#pragma once

#include <QLocale>

// As the portal writes it into texts of its own: 1,000,000.
inline QString grouped(qint64 amount)
{
    return QLocale(QLocale::English).toString(amount);
}
