/*
 * Turns the text options of a table into numbers within bounds. complete() fills in what is
 * missing or not a number, but leaves numbers out of bounds for the constructor to clamp.
 */
#include "practice/chess/table_options.h"

using namespace Qt::StringLiterals;

namespace Chess {

TableOptions::TableOptions(const QMap<QString, QString> &options)
{
    const auto number = [&](const QString &name, int least, int most) {
        // Missing or unreadable text counts as 0 before it is clamped, so without complete() no
        // matchDuration means 1 minute, not 15.
        return std::clamp(options.value(name).toInt(), least, most);
    };
    matchSeconds = 60 * number(u"matchDuration"_s, 1, 60);
    turnSeconds = number(u"turnDuration"_s, -1, 300);
    // 0 and 1 also mean no limit, so the shortest limit is 2 seconds.
    if (turnSeconds <= 1)
        turnSeconds = -1;
    addedSeconds = number(u"accDuration"_s, 0, 60);
    handicap = Handicap(number(u"blockSoftware"_s, 0, int(Handicap::HorseAndPawn)));
}

QMap<QString, QString> TableOptions::complete(QMap<QString, QString> options)
{
    static const std::pair<QString, QString> usual[] = {{u"matchDuration"_s, u"15"_s},
                                                        {u"turnDuration"_s, u"120"_s},
                                                        {u"accDuration"_s, u"0"_s},
                                                        {u"blockSoftware"_s, u"0"_s}};
    for (const auto &[name, value] : usual) {
        bool isNumber = false;
        options.value(name).toInt(&isNumber);
        if (!isNumber)
            options[name] = value;
    }
    return options;
}

} // namespace Chess
