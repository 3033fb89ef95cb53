/*
 * Writes down a match as lines of text while it is played, keeps finished ones in memory, and
 * answers clients who want a list or one match to watch again. A Log gets its opening lines when
 * it is made, an add() for each move and finish() at the end. Records::add() copies it, so lines
 * logged afterwards don't reach the record. Records are only appended, so the number that list()
 * gives out stays the one that tell() takes.
 */
#include "practice/chess/records.h"

#include "practice/practice_server.h"

using namespace Qt::StringLiterals;

namespace Chess {

static QString nameOfSquare(int square)
{
    // For boards of 8 columns: 12 is row 1, column 4, so e2.
    return QChar(u'a' + square % 8) + QString::number(square / 8 + 1);
}

// Empty for a move that promotes nobody, so that nothing follows the two squares.
static QString letterOf(Kind kind)
{
    switch (kind) {
    case Kind::Queen:
        return u"q"_s;
    case Kind::Rook:
        return u"r"_s;
    case Kind::Bishop:
        return u"b"_s;
    case Kind::Horse:
        return u"n"_s;
    default:
        return {};
    }
}

Log::Log(Rules rules, const QString &red, const QString &black)
    : m_rules(rules), m_names{red, black}
{
    // m_started already has its value here, from the initializer in the class.
    const QString first = rules == Rules::Western ? u"w"_s : u"r"_s;
    m_lines << u";start;"_s + m_started.toString(u"yyyyMMddHHmmss"_s)
            << red + u";obtainColor;"_s + first << black + u";obtainColor;b"_s
            << red + u";obtainFirstTurn;1"_s;
}

void Log::add(const Match &before, const Move &move, const Match::Step &step)
{
    // The match as it stood ahead of the move, so its turn is that of the mover.
    if (m_rules == Rules::Western) {
        m_lines << (before.turn() == Red ? u"w;m;"_s : u"b;m;"_s) + nameOfSquare(move.from)
                       + nameOfSquare(move.to) + letterOf(move.promotion);
        return;
    }
    m_lines << u"%1;m;%2-%3"_s.arg(before.turn() == Red ? u'r' : u'b').arg(move.from).arg(move.to);
    // The move itself comes first, then what it uncovered. An id of 0 stands for no reveal.
    for (const Match::Reveal &reveal : {step.mover, step.victim}) {
        if (reveal.id)
            addReveal(reveal.id, reveal.code);
    }
}

// As what he moved, and who he is.
void Log::addReveal(int id, int code)
{
    const QChar colour = id > 0 ? u'r' : u'b';
    // The sign of the id gives the colour for both halves, and the division drops the last three
    // bits: id 17 with code 25 becomes ;c;r2-r3.
    m_lines << u";c;%1%2-%1%3"_s.arg(colour).arg(std::abs(id) / 8).arg(std::abs(code) / 8);
}

void Log::finish(const Match &match)
{
    m_milliseconds = int(m_started.msecsTo(QDateTime::currentDateTime()));
    // winner() is only asked if the match isn't a draw; after a draw nothing stands before the
    // first semicolon. The names lie red first, and the side is the index.
    const QString winner = match.isDraw() ? QString() : m_names[match.winner()];
    m_lines << u";duration;"_s + QString::number(m_milliseconds)
            << winner + u";end;"_s + QString::number(int(match.end()));
}

Records::Records(PracticeServer *server) : m_server(server)
{
    server->on("LIST_MATCH", [this](Session &session, InMessage &m) { list(session, m); });
    server->on("GET_MATCH_DATA", [this](Session &session, InMessage &m) { tell(session, m); });
}

// Needs a zone of at least two parts and an account in each seat. Chips and level are copied as
// they are now, so later matches don't change them. If this match is to count in the level, the
// ratings must have been updated before.
void Records::add(const GameTable &table, const Log &log)
{
    Record record{table.setup.zone[1], table.setup.bet, {}, log};
    for (const GameTable::Seat &seat : table.seats()) {
        const Account &player = *seat.account;
        record.players << Player{player.id, player.name, player.avatar, player.chips,
                                 m_server->chessRatings.level(record.game, player)};
    }
    m_records << record;
}

void Records::list(Session &session, InMessage &request) const
{
    constexpr qsizetype PageSize = 5;
    request.readLong(); // clients only ask for their own
    const QString game = request.readAscii();
    const QDate first = QDate::fromString(request.readAscii(), u"dd/MM/yyyy"_s);
    const QDate last = QDate::fromString(request.readAscii(), u"dd/MM/yyyy"_s);
    request.readAscii();
    const int place = request.readShort();
    // Checked once, after all the reads. Place 0 is refused because it counts neither from the
    // front nor from the back.
    if (!request.isOk() || !first.isValid() || !last.isValid() || place == 0) {
        session.refuse("LIST_MATCH", u"Ngày không hợp lệ"_s);
        return;
    }
    const qint64 id = session.account->id;
    QList<qsizetype> found; // the newest first
    for (qsizetype i = m_records.size() - 1; i >= 0; --i) {
        const Record &record = m_records[i];
        const QDate day = record.log.started().date();
        const bool isOwn = std::any_of(record.players.begin(), record.players.end(),
                                       [=](const Player &player) { return player.id == id; });
        if (isOwn && (game.isEmpty() || game == record.game) && day >= first && day <= last)
            found << i;
    }
    // Matches are counted from 1, and pages below 0 from the last one.
    const qsizetype pages = (found.size() + PageSize - 1) / PageSize;
    // With 12 found there are 3 pages. Place 6 gives (6 - 1) / 5 = page 1; -1 to -5 give 2 + 0 =
    // page 2, as division rounds towards 0; -6 gives 2 - 1 = page 1. If nothing is found, -1 leads
    // to page -1, which the next line turns into an empty list.
    const qsizetype page = place > 0 ? (place - 1) / PageSize : pages - 1 + (place + 1) / PageSize;
    found = page < 0 ? QList<qsizetype>() : found.mid(page * PageSize, PageSize);

    OutMessage answer = Session::answerTo("LIST_MATCH").writeByte(int(found.size()));
    for (const qsizetype i : std::as_const(found)) {
        const Record &record = m_records[i];
        answer.writeLong(i + 1).writeAscii(record.game);
        answer.writeLong(record.log.started().toMSecsSinceEpoch());
        answer.writeInt(record.log.milliseconds()).writeByte(int(record.players.size()));
        for (const Player &player : record.players)
            answer.writeLong(player.id).writeShort(player.avatar).writeAscii(player.name);
    }
    session.answer(answer);
}

void Records::tell(Session &session, InMessage &request) const
{
    const qint64 id = request.readLong();
    const QString game = request.readAscii();
    // The range has to be tested before the index is used.
    if (!request.isOk() || id < 1 || id > m_records.size() || m_records[id - 1].game != game) {
        session.refuse("GET_MATCH_DATA", u"Không tìm thấy ván này"_s);
        return;
    }
    const Record &record = m_records[id - 1];
    OutMessage answer = Session::answerTo("GET_MATCH_DATA");
    answer.writeInt(record.bet).writeByte(int(record.players.size()));
    for (const Player &player : record.players) {
        answer.writeLong(player.id).writeAscii(player.name).writeShort(player.avatar);
        answer.writeAscii({}).writeByte(0).writeLong(player.chips).writeLong(0).writeInt(0);
        answer.writeByte(player.level);
    }
    answer.writeShort(int(record.log.lines().size()));
    for (const QString &line : record.log.lines())
        answer.writeString(line);
    session.answer(answer);
}

} // namespace Chess
