/*
 * Runs a match of Chan at a table by playing every turn itself. deal() sets up the Match, goOn()
 * gives the turn or finishes, and moveFor() makes one move, shows it to the table and calls goOn()
 * again.
 */
#include "practice/chan/game.h"

#include "practice/chan/opponent.h"
#include "practice/practice_server.h"

using namespace Qt::StringLiterals;

namespace Chan {

// Needs a match that has been dealt. Three lines of cards follow for each seat, and only the hand
// at slot is marked as open.
void Game::writeBoard(OutMessage &answer, int slot) const
{
    const int seats = int(m_table.seats().size());
    answer.writeByte(seats);
    for (int seat = 0; seat < seats; ++seat) {
        answer.writeByte(seat).writeByte(3);
        writeCards(answer.writeByte(Hand), m_match->hand(seat), seat == slot);
        writeCards(answer.writeByte(Taken), m_match->taken(seat), true);
        writeCards(answer.writeByte(Door), m_match->door(seat), true);
    }
}

void Game::deal(const QList<int> &players)
{
    const int first = players[m_server->random.bounded(int(players.size()))];
    m_match.emplace(Match::shuffledDeck(m_server->random), players, first);
}

void Game::goOn()
{
    constexpr int TurnSeconds = 10;
    if (m_match->isOver())
        finish(m_match->winner(), [this] { settle(); });
    else
        giveTurn(m_match->turn(), TurnSeconds, false);
}

void Game::moveFor(int slot, bool)
{
    constexpr int Nobody = -1;
    if (m_match->openDoor() < 0) {
        const int card = chooseWorst(*m_match);
        m_match->putDown(card);
        showMove(card, slot, Hand, slot, Door);
    } else if (const int partner = choosePartner(*m_match); partner >= 0) {
        // Shown before take(), which removes the open card from its door and leaves no open door
        // to ask about.
        showMove(m_match->openCard(), m_match->openDoor(), Door, slot, Taken);
        showMove(partner, slot, Hand, slot, Taken);
        m_match->take(partner);
    } else if (m_match->decline()) {
        // Nothing is shown when decline() returns false: the turn has passed on or the stock is
        // empty.
        showMove(m_match->openCard(), Nobody, Stock, slot, Door);
    }
    goOn();
}

void Game::showMove(int card, int from, Line fromLine, int to, Line toLine) const
{
    OutMessage news("MOVE");
    news.writeByteList({card}).writeByte(from).writeByte(fromLine);
    m_table.push(news.writeByte(to).writeByte(toLine).writeByte(0));
}

void Game::settle()
{
    const int winner = m_match->winner();
    if (winner < 0)
        return;
    for (int slot = 0; slot < m_table.seats().size(); ++slot) {
        // A seat that was not dealt in has an empty hand and pays nothing.
        if (slot != winner && !m_match->hand(slot).isEmpty())
            pay(slot, winner, 1);
    }
    OutMessage call("SPREAD");
    m_table.push(call.writeByte(winner).writeByte(0).writeString(u"Ù"_s).writeString({}));
    OutMessage cards("SHOW_PLAYER_CARD");
    m_table.push(cards.writeByte(winner).writeByteList(m_match->hand(winner)));
}

} // namespace Chan
