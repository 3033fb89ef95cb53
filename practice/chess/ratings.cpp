/*
 * Keeps a score, a tally and the time of the first win for each player at each game, and writes
 * them into profiles. Results come in through add(); the other methods only read, and for who
 * hasn't played yet they find a fresh Rating (score 1000, level 1) without storing it.
 */
#include "practice/chess/ratings.h"

#include "practice/accounts.h"

#include <QDateTime>

#include <algorithm>
#include <cmath>

using namespace Qt::StringLiterals;

namespace Chess {

static constexpr int LevelSize = 15; // of experience
static constexpr int HighestLevel = 10;

int Ratings::Rating::level() const
{
    // Level 1 starts at 0 experience, and 44 gives 1 + 44 / 15 = 3. From 135 on it stays at 10.
    return std::min(HighestLevel, 1 + experience() / LevelSize);
}

Ratings::Key Ratings::keyOf(const QString &game, const Account &player)
{
    return {game, player.id};
}

void Ratings::add(const QString &game, const Account &red, const Account &black, double result)
{
    constexpr double LargestStep = 32;
    Rating first = m_ratings.value(keyOf(game, red));
    Rating second = m_ratings.value(keyOf(game, black));
    // What red is expected to get: 0.5 between equals, about 0.09 if black is 400 ahead. So a win
    // moves 16 points between equals and about 29 against such a black. Black loses what red
    // gains, which keeps the sum of both scores the same.
    const double expected = 1 / (1 + std::pow(10, (second.score - first.score) / 400));
    const double step = LargestStep * (result - expected);
    first.score += step;
    second.score -= step;
    if (result == 0.5) {
        ++first.draws;
        ++second.draws;
    } else {
        Rating &winner = result > 0.5 ? first : second;
        Rating &loser = result > 0.5 ? second : first;
        // The count before this win decides, so later wins leave the time alone.
        if (!winner.wins++)
            winner.firstWin = QDateTime::currentMSecsSinceEpoch();
        ++loser.losses;
    }
    m_ratings[keyOf(game, red)] = first;
    m_ratings[keyOf(game, black)] = second;
}

int Ratings::level(const QString &game, const Account &player) const
{
    return m_ratings.value(keyOf(game, player)).level();
}

// The index of a game goes out as the picture in writeAchievements(), so a change of order changes
// the pictures.
static const QString games[] = {u"xiangqi"_s, u"mystery_xiangqi"_s, u"chess"_s};

void Ratings::write(OutMessage &profile, const Account &player) const
{
    profile.writeByte(int(std::size(games)));
    for (const QString &game : games) {
        const Rating rating = m_ratings.value(keyOf(game, player));
        profile.writeAscii(game).writeString({}).writeString({});
        profile.writeInt(rating.wins).writeInt(rating.losses).writeInt(rating.draws);
        profile.writeShort(rating.level()).writeLong(qRound64(rating.score));
        profile.writeLong(rating.experience() % LevelSize).writeLong(LevelSize);
    }
}

void Ratings::writeAchievements(OutMessage &profile, const Account &player) const
{
    // Collected first, because the count has to stand before the entries.
    QList<int> won;
    for (int i = 0; i < int(std::size(games)); ++i) {
        if (m_ratings.value(keyOf(games[i], player)).firstWin)
            won << i;
    }
    profile.writeByte(int(won.size()));
    for (const int i : std::as_const(won)) {
        profile.writeAscii({}).writeString(u"Ván thắng đầu tiên"_s);
        profile.writeString(u"Thắng một ván cờ"_s).writeLong(i); // the picture
        profile.writeLong(m_ratings.value(keyOf(games[i], player)).firstWin).writeAscii(games[i]);
    }
}

} // namespace Chess
