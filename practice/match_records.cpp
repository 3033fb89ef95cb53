/*
 * Keeps the played matches in the order they were added, and answers MATCH.HISTORY with one page
 * of the asking player's own. add() appends a match and numbers it by its position; list() walks
 * back from the newest, filters by player, game and days, cuts out the page and writes texts that
 * are ready to show. Since numbers are positions, entries mustn't be removed or sorted.
 */
#include "practice/match_records.h"

#include "practice/amounts.h"
#include "practice/games.h"
#include "practice/practice_server.h"

using namespace Qt::StringLiterals;

using Name = std::pair<QString, QString>; // behind the code of its game

static const QList<Name> &games()
{
    // Built at the first call, so tableGames() isn't needed while the program's static objects are
    // still being set up.
    static const QList<Name> names = [] {
        QList<Name> names{{u"all"_s, u"Tất cả"_s}, {u"minipoker"_s, u"Minipoker"_s},
                          {u"baucua"_s, u"Bầu Cua"_s}, {u"taixiu"_s, u"Tài Xỉu"_s}};
        for (const TableGame &game : tableGames())
            names << Name(game.code, game.name);
        return names << QList<Name>{
            {u"derovez_orizar"_s, u"Derovez Orizar"_s}, {u"dezav_ivar"_s, u"Dezav Ivar"_s},
            {u"jackpot"_s, u"Jackpot"_s}, {u"ancient"_s, u"Direzi"_s}, {u"direzi"_s, u"Ancient"_s},
            {u"dadodid_ezuzud"_s, u"Dadodi'd Ezuzud"_s}, {u"caothap"_s, u"Cao Thấp"_s},
            {u"vongquay"_s, u"Vòng Quay May Mắn"_s}, {u"daptrung"_s, u"Đập Trứng"_s}};
    }();
    return names;
}

static QString nameOf(const QString &code)
{
    const auto game = std::find_if(games().begin(), games().end(),
                                   [&](const Name &game) { return game.first == code; });
    // A code without a name is shown as it stands.
    return game == games().end() ? code : game->second;
}

MatchRecords::MatchRecords(PracticeServer *server) : m_server(server)
{
    server->on("MATCH.HISTORY", [this](Session &session, InMessage &m) { list(session, m); });
}

qint64 MatchRecords::add(Account &player, const QString &game, qint64 bet, qint64 result,
                         qint64 coming, const QDateTime &time)
{
    // With 1000 chips in hand and 200 still coming, the balance on record is 1200.
    m_matches << Match{player.id, game, bet, result, player.chips + coming, time};
    ++player.vipPoints;
    return m_matches.size();
}

void MatchRecords::list(Session &session, InMessage &request) const
{
    constexpr int PageSize = 20;
    const QString game = request.readString();
    // The cast lets pages go up to 255: a byte that reads as -56 is page 200.
    const int page = quint8(request.readByte());
    const QDate first = QDate::fromString(request.readString(), u"dd-MM-yyyy"_s);
    const QDate last = QDate::fromString(request.readString(), u"dd-MM-yyyy"_s);
    const bool isOfDays = first.isValid() && last.isValid();
    // A text that isn't a date gives a null date just as an empty one does, so one such text is
    // refused, but two ask for all days.
    const bool isOfAllDays = first.isNull() && last.isNull(); // as the small games ask
    if (!request.isOk() || page < 1 || (!isOfDays && !isOfAllDays)) {
        session.refuse("MATCH.HISTORY", u"Ngày không hợp lệ"_s);
        return;
    }
    QList<qsizetype> found; // the newest first
    for (qsizetype i = m_matches.size() - 1; i >= 0; --i) {
        const Match &match = m_matches[i];
        const QDate day = match.time.date();
        if (match.player == session.account->id && (game == u"all" || game == match.game)
            && (isOfAllDays || (day >= first && day <= last)))
            found << i;
    }
    // Of 45 matches page 3 has the last 5; a page beyond the end is empty and is answered with a
    // count of 0.
    found = found.mid((page - 1) * PageSize, PageSize);

    OutMessage answer = Session::answerTo("MATCH.HISTORY").writeByte(int(found.size()));
    for (const qsizetype i : std::as_const(found)) {
        const Match &match = m_matches[i];
        // The position in the whole list, not on the page, so it is the number that add()
        // returned.
        answer.writeLong(i + 1).writeString(match.time.toString(u"dd-MM-yyyy HH:mm"_s));
        answer.writeString(nameOf(match.game)).writeString(grouped(match.bet));
        answer.writeString((match.result > 0 ? u"+"_s : QString()) + grouped(match.result));
        answer.writeString(grouped(match.balance));
    }
    if (isOfAllDays && m_server->hasOtherHabits) {
        session.answer(answer); // only the profile has a list of games
        return;
    }
    QStringList names, codes;
    for (const auto &[code, name] : games()) {
        names << name;
        codes << code;
    }
    // The two lists belong together by position, so no name or code may contain a comma.
    session.answer(answer.writeString(names.join(u',')).writeString(codes.join(u',')));
}
