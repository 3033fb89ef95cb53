/*
 * Writes a table as the server's path, with 0 for a number not yet known, and as the request to
 * enter.
 */
#include "core/known_table.h"

using namespace Qt::StringLiterals;

QString KnownTable::path() const
{
    return u"Lobby.%1.%2.%3"_s.arg(game).arg(zone).arg(number.value_or(0));
}

OutMessage KnownTable::entry() const
{
    return OutMessage("ENTER_PLACE").writeAscii(path()).writeString(password).writeByte(plays);
}
