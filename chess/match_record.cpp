/*
 * Turns a reply of the server into a MatchRecord. The reply is read strictly in order: the bet,
 * the players, then rows of text that readLine splits and files by their kind. The order of the
 * rows matters too, since a reveal is added to the move read last. A move or reveal that can't be
 * parsed is passed over, while a reply that fails as a whole yields nothing.
 */
#include "chess/match_record.h"

#include "net/in_message.h"

#include <QRegularExpression>

using namespace Qt::StringLiterals;

// Values that aren't kept are read all the same, because the next field starts behind them.
static SeatPlayer readPlayer(InMessage &reply, int slot)
{
    SeatPlayer player;
    player.slotId = slot;
    player.playerId = reply.readLong();
    player.nickName = reply.readAscii();
    player.avatar = reply.readShort();
    reply.readAscii();
    reply.readByte();
    player.chip = reply.readLong();
    reply.readLong();
    reply.readInt();
    player.level = reply.readByte();
    return player;
}

// "e7e8q" or "27-36". Another sign behind it, such as that of a check, means nothing here.
static std::optional<MatchRecord::Move> readMove(const QString &text, const Rules &rules)
{
    if (!rules.isWestern()) {
        const QStringList squares = text.split(u'-');
        bool isFrom = false;
        bool isTo = false;
        // A missing part becomes an empty text, which toInt refuses, so "27" alone gives no move.
        const MatchRecord::Move move{squares.value(0).toInt(&isFrom), squares.value(1).toInt(&isTo)};
        return isFrom && isTo ? std::optional(move) : std::nullopt;
    }
    static const QRegularExpression form(u"^([a-h])([1-8])-?([a-h])([1-8])([qrbn]?)"_s);
    const QRegularExpressionMatch parts = form.match(text);
    if (!parts.hasMatch())
        return {};
    // Takes the group of the letter; the digit is in the next one. For "e7e8q", e7 is 8 * 6 + 4 =
    // 52 and e8 is 60.
    const auto square = [&](int part) {
        return 8 * (parts.captured(part + 1).toInt() - 1) + parts.captured(part)[0].unicode() - u'a';
    };
    static const QHash<QString, int> promotions{
        {u"q"_s, 16}, {u"r"_s, 24}, {u"b"_s, 33}, {u"n"_s, 40}};
    // Without a letter at the end the lookup gives 0, which stands for no promotion.
    return MatchRecord::Move{square(1), square(3), promotions.value(parts.captured(5))};
}

// "r2-r5": the piece that moved like an advisor is a cannon.
static std::optional<MatchRecord::Reveal> readReveal(const QString &text)
{
    static const QRegularExpression form(u"^[rb][1-7]-([rb])([1-7])$"_s);
    const QRegularExpressionMatch parts = form.match(text);
    if (!parts.hasMatch())
        return {};
    const bool isRed = parts.captured(1) == u"r";
    const int kind = parts.captured(2).toInt();
    // "r2-r5" gives 8 * 5 + 1 = 41, and "r2-b5" gives -41, as black has the negative codes.
    const int code = kind == 1 ? 8 : 8 * kind + 1;
    return MatchRecord::Reveal{isRed, isRed ? code : -code};
}

static void readLine(const QString &line, const Rules &rules, MatchRecord &record)
{
    const QStringList parts = line.split(u';');
    if (parts.size() < 3)
        return;
    const QString &name = parts[0];
    const QString &kind = parts[1];
    const QString &value = parts[2];
    if (kind == u"start") {
        record.start = QDateTime::fromString(value, u"yyyyMMddHHmmss"_s);
    } else if (kind == u"obtainColor") {
        (value == u"r" || value == u"w" ? record.red : record.black) = name;
    } else if (kind == u"duration") {
        // Comes in thousandths; 90500 is kept as 90.
        record.seconds = value.toLongLong() / 1000;
    } else if (kind == u"obtainFirstTurn") {
        record.first = name;
    } else if (kind == u"end") {
        record.winner = name;
        record.end = value.toInt();
    } else if (kind == u"m" || kind.isEmpty()) {
        if (const auto move = readMove(value, rules))
            record.moves << *move;
    } else if (kind == u"c" && !record.moves.isEmpty()) {
        if (const auto reveal = readReveal(value))
            record.moves.last().reveals << *reveal;
    }
}

std::optional<MatchRecord> readMatchRecord(InMessage &reply, const Rules &rules)
{
    MatchRecord record;
    record.bet = reply.readInt();
    const int players = reply.readByte();
    // Stops at the first failed read, whatever the count says. Players after the second are read
    // only to reach the rows behind them.
    for (int slot = 0; slot < players && reply.isOk(); ++slot) {
        const SeatPlayer player = readPlayer(reply, slot);
        if (slot < 2)
            record.players << player;
    }
    reply.readRows(reply.readShort(), [&] { readLine(reply.readString(), rules, record); });
    return reply.isOk() ? std::optional(record) : std::nullopt;
}
