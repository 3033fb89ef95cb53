/*
 * Connects the match, which knows the rules, with the table, which knows the players and the
 * clients. deal() starts a match; then each move, from a request or from moveFor(), goes through
 * play() or pass() into goOn(), which gives the next turn or finishes. settle() pays what is due
 * at the end and shows the cards that are left.
 */
#include "practice/tien_len/game.h"

#include "practice/practice_server.h"
#include "practice/tien_len/opponent.h"

using namespace Qt::StringLiterals;

namespace TienLen {

enum State { None, Waiting = 2, Turn }; // of a player

void Game::writeStates(OutMessage &answer) const
{
    answer.writeByte(2);
    writeState(answer, Waiting, u"wait"_s, false, {});
    writeState(answer, Turn, u"turn"_s, false,
               {{u"FIRE_CARD"_s, u"Đánh"_s}, {u"PASS_TURN"_s, u"Bỏ lượt"_s}});
    answer.writeByte(None);
}

// The count includes the middle only if a trick lies there, and just its last play is written.
// Only the viewer's own hand is written with the flag set.
void Game::writeBoard(OutMessage &answer, int slot) const
{
    constexpr int Hand = 1;
    constexpr int Middle = -1;
    const bool hasTrick = !m_match->trick().isEmpty();
    const int seats = int(m_table.seats().size());
    answer.writeByte(seats + hasTrick);
    for (int seat = 0; seat < seats; ++seat) {
        const bool isTaken = m_table.seats()[seat].account;
        answer.writeByte(seat).writeByte(isTaken);
        if (isTaken)
            writeCards(answer.writeByte(Hand), m_match->hand(seat), seat == slot);
    }
    if (hasTrick) {
        answer.writeByte(Middle).writeByte(1).writeByte(0);
        writeCards(answer, m_match->trick().last(), true);
    }
}

// play() and pass() act for whoever is on turn and don't get the slot, so the objections must have
// ruled out everyone else before. The answer goes out ahead of the news of the move.
void Game::request(int slot, Session &session, Command command, InMessage &message)
{
    const Cards cards = command == "FIRE_CARD" ? message.readByteList() : Cards();
    QString objection;
    if (!m_table.isPlaying())
        objection = u"Ván bài chưa bắt đầu"_s;
    else if (command == "FIRE_CARD")
        objection = m_match->objection(slot, cards);
    else if (command == "PASS_TURN")
        objection = m_match->objectionToPass(slot);
    if (!objection.isEmpty()) {
        session.refuse(command, objection);
        return;
    }
    session.answer(Session::answerTo(command));
    if (command == "FIRE_CARD") {
        play(cards);
    } else if (command == "PASS_TURN") {
        pass();
    } else { // it always lies sorted here
        OutMessage news("SET_CARDS");
        session.push(news.writeByte(0).writeShort(0).writeByteList(m_match->hand(slot)));
    }
}

void Game::deal(const QList<int> &players)
{
    const Cards deck = shuffledDeck(52, m_server->random);
    Match::Hands hands;
    for (int i = 0; i < players.size(); ++i)
        hands[players[i]] = deck.mid(i * Match::CardsEach, Match::CardsEach);
    // The winner is kept as an account and looked up again, because he may sit elsewhere by now.
    m_match.emplace(hands, m_lastWinner ? m_table.slotOf(*m_lastWinner) : GameTable::Watcher);
    for (const int slot : players)
        noteHand(slot, m_match->hand(slot));
}

void Game::goOn()
{
    constexpr int TurnSeconds = 20;
    const int turn = m_match->turn();
    for (int slot = 0; slot < m_table.seats().size(); ++slot)
        enterState(slot, slot == turn ? Turn : turn < 0 ? None : Waiting);
    // A negative turn means that the match is over. Returning here leaves the last payments for
    // settle(), while chops in a running match are paid at once.
    if (turn < 0) {
        finish(m_match->winner(), [this] { settle(); });
        return;
    }
    for (const Match::Payment &chop : m_match->takePayments())
        pay(chop.from, chop.to, chop.bets);
    giveTurn(turn, TurnSeconds);
}

void Game::moveFor(int slot, bool isAsleep)
{
    Cards cards;
    // A sleeper passes if he can; when he has to lead, he plays the first card of his sorted hand.
    // No cards chosen means a pass.
    if (!isAsleep)
        cards = chooseCards(*m_match);
    else if (m_match->trick().isEmpty())
        cards = m_match->hand(slot).first(1);
    cards.isEmpty() ? pass() : play(cards);
}

void Game::play(const Cards &cards)
{
    // Indexed by the Bomb value, so the order must match that enum; 0 is no bomb and is never
    // announced.
    static const QString bombs[] = {{}, u"3_sequence_pair"_s, u"quad_pair"_s, u"4_sequence_pair"_s};
    // Read before the match plays the cards, since that moves the turn on.
    const int slot = m_match->turn();
    m_match->play(cards);
    m_table.push(OutMessage("MOVE").writeByteList(sorted(cards)).writeByte(slot).writeInt(0));
    if (const Bomb bomb = bombOf(playOf(cards)))
        announce(slot, bombs[bomb]);
    goOn();
}

void Game::pass()
{
    m_match->pass();
    // An empty trick after a pass means that this pass ended it, so the clients clear the middle.
    if (m_match->trick().isEmpty())
        m_table.push(OutMessage("CLEAR_CARDS"));
    goOn();
}

void Game::settle()
{
    const int winner = m_match->winner();
    m_lastWinner = m_table.seats()[winner].account;
    for (const Match::Payment &payment : m_match->takePayments())
        pay(payment.from, payment.to, payment.bets);
    if (m_match->wonAtOnce())
        announce(winner, u"white_win"_s);
    for (int slot = 0; slot < m_table.seats().size(); ++slot) {
        const Cards &left = m_match->hand(slot);
        // Who has played all his cards has nothing to show. After a win at once nobody is
        // announced as frozen.
        if (left.isEmpty())
            continue;
        m_table.push(OutMessage("SHOW_PLAYER_CARD").writeByte(slot).writeByteList(left));
        if (m_match->isFrozen(slot) && !m_match->wonAtOnce())
            announce(slot, u"freeze"_s);
    }
}

} // namespace TienLen
