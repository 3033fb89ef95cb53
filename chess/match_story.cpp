/*
 * Tells a MatchRecord in Vietnamese, as texts with HTML tags. tell puts together the title, the
 * result as seen by the player who began, and the lines of detail, while endOf adds how the match
 * was decided. Names of players go through escaped before they are set between the tags.
 */
#include "chess/match_story.h"

#include "engine/label.h"

using namespace Qt::StringLiterals;

static QString endOf(const MatchRecord &record)
{
    using End = MatchRecord::End;
    const auto lostBy = [&](const QString &how) {
        return u"<br><b>%1 %2, %3 giành chiến thắng</b>"_s.arg(escaped(record.loser()), how,
                                                            escaped(record.winner));
    };
    switch (End(record.end)) {
    case End::Open:
        return {};
    case End::NoMoves:
        return lostBy(u"hết nước đi"_s);
    case End::Time:
        return lostBy(u"hết thời gian"_s);
    case End::Surrender:
        return lostBy(u"xin hàng"_s);
    case End::Agreed:
        return u"<br><b>Hai đấu thủ chấp nhận hòa</b>"_s;
    case End::Draw:
        return u"<br><b>Hòa do không thể phân thắng bại trong số nước cho phép.</b>"_s;
    }
    // Reached by each number that has no case above, such as 1 or 2.
    return u"<br><b>Chiếu bí, %1 giành chiến thắng</b>"_s.arg(escaped(record.winner));
}

MatchStory tell(const MatchRecord &record, const QString &game, bool isWestern)
{
    const QString title = u"%1 - %2 Gold"_s.arg(game).arg(record.bet);
    // A draw is tested before the winner, so the name in winner has no say in it. The words end in
    // a blank, so that an open match leaves no double one.
    const QString result = record.end == int(MatchRecord::End::Open) ? QString()
                           : record.isDraw()                         ? u"hòa "_s
                           : record.first == record.winner           ? u"thắng "_s
                                                                     : u"bại "_s;
    const QString other = record.first == record.red ? record.black : record.red;

    QStringList details;
    if (record.start.isValid())
        details << record.start.toString(u"'Lúc' HH:mm 'ngày' dd/MM/yyyy"_s);
    const QString redColor = isWestern ? u"trắng"_s : u"đỏ"_s;
    if (!record.red.isEmpty())
        details << u"Cầm quân %1: %2"_s.arg(redColor, escaped(record.red));
    if (!record.black.isEmpty())
        details << u"Cầm quân đen: %1"_s.arg(escaped(record.black));
    // Kept apart from details because it is used twice: at the end of them, and alone as
    // endDetails.
    QStringList end;
    if (record.seconds)
        end << u"Thời gian thắng: %1s"_s.arg(*record.seconds);
    end << u"Số nước đi: %1"_s.arg(record.moves.size());

    return {u"%1<br><b>%2 tiên %3%4</b>"_s.arg(title, escaped(record.first), result, escaped(other)),
            (details + end).join(u"<br>"_s), title + endOf(record), end.join(u"<br>"_s)};
}
