/*
 * Plays one Match at a table. deal() creates it and goOn() gives all players their turn; each
 * move, from a request or from moveFor(), ends in lay(), and the last one calls goOn() again. That
 * then shows the cards and the duels, and pays when there has been time to see them. Functions
 * that read m_match need a deal before them, which is why request() first asks whether the table
 * is playing.
 */
#include "practice/mau_binh/game.h"

#include "practice/mau_binh/opponent.h"
#include "practice/practice_server.h"

using namespace Qt::StringLiterals;

namespace MauBinh {

void Game::writeBoard(OutMessage &answer, int slot) const
{
    const int seats = int(m_table.seats().size());
    answer.writeByte(seats);
    for (int seat = 0; seat < seats; ++seat) {
        const Rows &rows = m_match->rows(seat);
        // Who isn't in the match gets 0 rows, and nothing more is written for him. A player
        // receives the ids of his own cards but just the counts of the others.
        answer.writeByte(seat).writeByte(m_match->plays(seat) ? int(rows.size()) : 0);
        for (int row = 0; m_match->plays(seat) && row < int(rows.size()); ++row)
            writeCards(answer.writeByte(row + 1), rows[row], seat == slot);
    }
}

void Game::request(int slot, Session &session, Command command, InMessage &message)
{
    Rows rows;
    // With another command or another number of rows they stay empty, and objection() then refuses
    // them for their sizes.
    if (command == "SUBMIT" && message.readByte() == int(rows.size())) {
        for (Cards &row : rows)
            row = message.readByteList();
    }
    const QString objection = m_table.isPlaying() ? m_match->objection(slot, rows)
                                                  : u"Ván bài chưa bắt đầu"_s;
    if (!objection.isEmpty()) {
        session.refuse(command, objection);
        return;
    }
    // Before lay(), which pushes news to the table and may even finish the match.
    session.answer(Session::answerTo(command));
    lay(slot, rows);
}

void Game::deal(const QList<int> &players)
{
    const Cards deck = shuffledDeck(52, m_server->random);
    Match::Hands hands;
    // Each takes the next piece of the deck, so no card is dealt twice. Seats that aren't playing
    // keep an empty hand, which Match passes over.
    for (int i = 0; i < players.size(); ++i)
        hands[players[i]] = deck.mid(i * Match::CardsEach, Match::CardsEach);
    m_match.emplace(hands);
    for (const int slot : players)
        noteHand(slot, m_match->hand(slot));
}

void Game::goOn()
{
    constexpr int ArrangingSeconds = 120;
    // A special hand makes the match over right after the deal, and then nobody is asked to
    // arrange anything.
    if (!m_match->isOver()) {
        giveTurnToAll(ArrangingSeconds);
        return;
    }
    // Each row of each opponent is shown by itself.
    static constexpr double showSeconds[] = {0, 0, 9, 10.5, 12.5};
    constexpr double SpecialSeconds = 4;
    const QMap<int, int> places = this->places();
    // The index is the number of players: two take 9 seconds, three 10.5 and four 12.5. Every
    // match has at least two, so the zeros are just padding.
    const double seconds = m_match->wonAtOnce() ? SpecialSeconds : showSeconds[places.size()];
    m_table.setTurn(GameTable::Watcher, 0);
    // This runs after the landing time of 1 second, so with two players and no special hand the
    // chips move about 10 seconds after the last move.
    finish(places, [=, this] {
        showCards();
        if (!m_match->wonAtOnce())
            showDuels();
        // The balances at the seats would tell the result before the last row is seen.
        m_server->timetable.after(seconds, &m_table, [this] { settle(); });
    }, seconds);
}

void Game::moveFor(int slot, bool isAsleep)
{
    // At the end of the time this is called for all players, also for those who are ready. Who was
    // asleep keeps his rows as they are, and they may be foul, since objection() isn't asked here;
    // otherwise the cards are arranged for him.
    if (!m_match->isReady(slot))
        lay(slot, isAsleep ? m_match->rows(slot) : arrange(m_match->hand(slot)));
}

static OutMessage doneNews(int slot)
{
    constexpr int Done = -2;
    OutMessage news("SET_PLAYER_ATTR");
    return news.writeByte(slot).writeAscii(u"done"_s).writeAscii({}).writeByte(Done);
}

// Repeats to one session what lay() has pushed to the table before.
void Game::tellRest(Session &session) const
{
    for (int slot = 0; slot < m_table.seats().size(); ++slot) {
        if (m_match->plays(slot) && m_match->isReady(slot))
            session.push(doneNews(slot));
    }
}

void Game::lay(int slot, const Rows &rows)
{
    m_match->lay(slot, rows);
    m_table.push(doneNews(slot));
    // finish() begins a new wait, which also ends the arranging time.
    if (m_match->isOver())
        goOn();
}

// Those who have won as much share a place.
QMap<int, int> Game::places() const
{
    QMap<int, int> sums;
    for (const Match::Duel &duel : m_match->duels()) {
        sums[duel.first] += duel.sum();
        sums[duel.second] -= duel.sum();
    }
    QMap<int, int> places;
    for (auto own = sums.begin(); own != sums.end(); ++own) {
        // One more than the number of players with a higher sum: 6, 0, 0 and -6 give the places 1,
        // 2, 2 and 4.
        places[own.key()] = 1 + int(std::count_if(sums.begin(), sums.end(),
                                                  [&](int sum) { return sum > *own; }));
    }
    return places;
}

void Game::showCards() const
{
    // The number of the Special is the index, so both have to keep the same order.
    static const QString specials[] = {{},
                                       u"AllStraight"_s,
                                       u"AllFlush"_s,
                                       u"SixPair"_s,
                                       u"FivePairAndATriple"_s,
                                       u"FullStraight"_s,
                                       u"FullStraightFlush"_s};
    for (int slot = 0; slot < m_table.seats().size(); ++slot) {
        if (!m_match->plays(slot))
            continue;
        OutMessage news("SHOW_PLAYER_CARD");
        news.writeByte(slot).writeByteList(m_match->hand(slot));
        m_table.push(news.writeAscii(specials[int(m_match->special(slot))]).writeShort(0));
    }
}

void Game::showDuels() const
{
    const QList<Match::Duel> duels = m_match->duels();
    OutMessage news("DROP");
    news.writeByte(int(duels.size()));
    const auto writeSide = [&](const Match::Duel &duel, int slot) {
        // A duel is stored as its first player sees it. For the second each sign is turned: rows
        // of 1, 1, -1 are written as -1, -1, 1.
        const int sign = slot == duel.first ? 1 : -1;
        const Strengths strengths = strengthsOf(m_match->rows(slot));
        const QString sweep = sign * duel.extra > 0 ? u"win3band"_s : u"lost3band"_s;
        news.writeByte(slot).writeAscii(duel.isSweep() ? sweep : QString()).writeAscii({});
        news.writeByte(sign * duel.extra).writeByte(int(strengths.size()));
        for (int row = 0; row < int(strengths.size()); ++row) {
            news.writeByte(row + 1).writeString(nameOf(strengths[row]));
            news.writeByte(sign * duel.rows[row]);
        }
    };
    for (const Match::Duel &duel : duels) {
        news.writeByte(2);
        writeSide(duel, duel.first);
        writeSide(duel, duel.second);
    }
    m_table.push(news);
}

void Game::settle()
{
    // One duel after the other, lower slots first. As pay() takes no more than there is, a player
    // who runs short meets his earlier duels first, and chips won in one can pay for the next.
    for (const Match::Duel &duel : m_match->duels()) {
        if (duel.sum() > 0)
            pay(duel.second, duel.first, duel.sum());
        else if (duel.sum() < 0)
            pay(duel.first, duel.second, -duel.sum());
    }
}

} // namespace MauBinh
