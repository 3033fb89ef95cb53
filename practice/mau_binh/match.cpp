/*
 * Holds the hands of one match and decides when it is over and how each two players compare.
 * Special hands are found at the start and end it at once; otherwise rows should pass objection()
 * before lay(), which stores them without a test.
 */
#include "practice/mau_binh/match.h"

#include "practice/mau_binh/opponent.h"

using namespace Qt::StringLiterals;

namespace MauBinh {

Match::Match(const Hands &hands)
{
    for (int seat = 0; seat < Seats; ++seat) {
        // An empty seat keeps the defaults of its Player, and isOver() asks these too.
        if (hands[seat].isEmpty())
            continue;
        const Rows best = arrange(hands[seat]);
        const Special special = specialOf(best);
        const bool isSpecial = special != Special::None;
        // A special hand is laid at once in its best rows; the others begin with their cards as
        // dealt.
        m_players[seat] = {isSpecial ? best : rowsOf(hands[seat]), isSpecial, special};
    }
}

bool Match::isOver() const
{
    return wonAtOnce() || std::all_of(m_players.begin(), m_players.end(), [](const Player &player) {
        return player.isReady;
    });
}

bool Match::wonAtOnce() const
{
    return std::any_of(m_players.begin(), m_players.end(), [](const Player &player) {
        return player.special != Special::None;
    });
}

Cards Match::hand(int seat) const
{
    const Rows &rows = m_players[seat].rows;
    return rows[0] + rows[1] + rows[2];
}

QString Match::objection(int seat, const Rows &rows) const
{
    if (isOver() || isReady(seat))
        return u"Bạn đã xếp bài xong"_s;
    const bool hasSizes = rows[0].size() == 5 && rows[1].size() == 5 && rows[2].size() == 3;
    if (!hasSizes || !holds(hand(seat), rows[0] + rows[1] + rows[2]))
        return u"Bài xếp không hợp lệ"_s;
    return strengthsOf(rows)[0] == Foul ? u"Bài lủng. Vui lòng xếp lại bài"_s : QString();
}

void Match::lay(int seat, const Rows &rows)
{
    m_players[seat].rows = rows;
    m_players[seat].isReady = true;
}

QList<Match::Duel> Match::duels() const
{
    QList<Duel> duels;
    for (int first = 0; first < Seats; ++first) {
        // Beginning after first gives each pair once, with the lower seat in front: four players
        // have six duels.
        for (int second = first + 1; second < Seats; ++second) {
            if (plays(first) && plays(second))
                duels << compare(first, second);
        }
    }
    return duels;
}

Match::Duel Match::compare(int first, int second) const
{
    Duel duel{first, second, {}, 0};
    if (wonAtOnce()) {
        // The rows stay at 0 here, and two equal specials cancel each other out.
        duel.extra = betsFor(special(first)) - betsFor(special(second));
        return duel;
    }
    const Strengths own = strengthsOf(rows(first));
    const Strengths other = strengthsOf(rows(second));
    for (size_t row = 0; row < own.size(); ++row)
        duel.rows[row] = (own[row] > other[row]) - (own[row] < other[row]);
    // extra is still 0 at this point, so three rows won give 3, and that becomes the extra.
    if (duel.isSweep())
        duel.extra = duel.sum(); // they count twice
    return duel;
}

} // namespace MauBinh
