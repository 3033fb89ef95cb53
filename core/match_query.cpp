/*
 * Writes the question for a page of past matches and reads the answer.
 */
#include "core/match_query.h"

using namespace Qt::StringLiterals;

QDate lastDayForServer(QDate lastDay)
{
    constexpr int SecondsAheadOfUtc = 7 * 3600;
    // At 18:00 UTC on 4 March it is already the 5th in Vietnam, so a device still on the 4th asks
    // up to the 5th. The later day wins, so a device ahead of Vietnam keeps its own; past days
    // stay as chosen.
    const QDate today = QDateTime::currentDateTimeUtc().addSecs(SecondsAheadOfUtc).date();
    return lastDay == QDate::currentDate() ? std::max(lastDay, today) : lastDay;
}

OutMessage questionFor(const MatchQuery &query)
{
    OutMessage question("MATCH.HISTORY");
    question.writeString(query.game).writeByte(query.page);
    question.writeString(writtenDay(query.firstDay)).writeString(writtenDay(lastDayForServer(query.lastDay)));
    return question;
}

std::optional<MatchPage> readMatchPage(InMessage &message)
{
    MatchPage page;
    page.matches = message.readRows(message.readByte(), [&] {
        PastMatch match{message.readLong(), {}};
        for (QString &text : match.texts)
            text = message.readString();
        return match;
    });
    if (!message.isOk())
        return std::nullopt;
    // The names are read into a copy, so that a half-read tail can't spoil the page.
    MatchPage withGames = page; // some do without
    const bool hasGames = message.readIfWhole([&](InMessage &games) {
        withGames.gameNames = games.readString().split(u',');
        withGames.gameCodes = games.readString().split(u',');
    });
    return hasGames ? withGames : page;
}
