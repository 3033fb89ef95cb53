/*
 * Adds up the wins of players by game and answers requests for a ranking by highest win, sum of
 * wins or chips. addWin() feeds the table that list() reads, while chips come straight from the
 * accounts.
 */
#include "practice/rankings.h"

#include "practice/practice_server.h"

Rankings::Rankings(PracticeServer *server) : m_server(server)
{
    server->on("UTIL.TOP_GAME_PLAYER", [this](Session &s, InMessage &m) { list(s, m); },
               PracticeServer::For::Everybody);
}

void Rankings::addWin(const QString &game, const Account &player, qint64 amount)
{
    // The first win creates an entry of zeros. Wins of 300, 500 and 200 leave 500 as highest and
    // 1,000 as sum.
    Wins &wins = m_wins[game][player.id];
    wins.highest = std::max(wins.highest, amount);
    wins.sum += amount;
}

void Rankings::list(Session &session, InMessage &request)
{
    constexpr int Longest = 100;
    const QString game = request.readString();
    const int kind = request.readByte();
    if (!request.isOk() || kind < HighestWin || kind > Chips) {
        session.refuse("UTIL.TOP_GAME_PLAYER", QStringLiteral("Không có bảng xếp hạng này"));
        return;
    }
    // An unknown game gives an empty table and so an empty ranking, except by chips, where the
    // game does not matter.
    const QHash<qint64, Wins> wins = m_wins.value(game);
    const auto score = [&](const Account *player) {
        const Wins won = wins.value(player->id);
        return kind == Chips ? player->chips : kind == AllWins ? won.sum : won.highest;
    };
    QList<const Account *> players = m_server->accounts.named({});
    players.removeIf([&](const Account *player) { return score(player) <= 0; });
    // Stable, so players with equal scores keep the order in which the accounts listed them.
    std::stable_sort(players.begin(), players.end(), [&](const Account *a, const Account *b) {
        return score(a) > score(b);
    });
    // first() may not be asked for more than there is. The limit also keeps the count within its
    // byte.
    players = players.first(std::min<qsizetype>(Longest, players.size()));

    OutMessage answer = Session::answerTo("UTIL.TOP_GAME_PLAYER");
    answer.writeByte(int(players.size()));
    for (const Account *player : std::as_const(players))
        answer.writeLong(player->id).writeString(player->displayName).writeString({}).writeLong(score(player));
    session.answer(answer);
}
