#include "practice/phom/game.h"

#include "practice/phom/opponent.h"
#include "practice/practice_server.h"

using namespace Qt::StringLiterals;

namespace Phom {

enum State { None, Waiting = 2, Taking, Eating, Discarding, LayingDown }; // of a player

void Game::writeStates(OutMessage &answer) const
{
    const Action take{u"TAKE"_s, u"Bốc"_s};
    answer.writeByte(5);
    writeState(answer, Waiting, u"wait"_s, true, {});
    writeState(answer, Taking, u"take"_s, true, {take});
    writeState(answer, Eating, u"eat"_s, true, {{u"EAT"_s, u"Ăn"_s}, take});
    writeState(answer, Discarding, u"remove"_s, true, {{u"REMOVE"_s, u"Đánh"_s}});
    writeState(answer, LayingDown, u"drop"_s, false,
               {{u"DROP_AVAILABLE_BAND"_s, u"Hạ phỏm"_s},
                {u"DROP_BAND"_s, u"Hạ bài đã chọn"_s},
                {u"SEND_CARD"_s, u"Gửi bài"_s}});
    answer.writeByte(None);
}

void Game::writeBoard(OutMessage &answer, int slot) const
{
    const int seats = int(m_table.seats().size());
    answer.writeByte(seats);
    for (int seat = 0; seat < seats; ++seat) {
        const bool isTaken = m_table.seats()[seat].account;
        answer.writeByte(seat).writeByte(isTaken ? 3 : 0);
        if (!isTaken)
            continue;
        writeCards(answer.writeByte(Match::Hand), m_match->hand(seat), seat == slot);
        writeCards(answer.writeByte(Match::Laid), m_match->laid(seat), true);
        writeCards(answer.writeByte(Match::Discards), m_match->discards(seat), true);
    }
}

void Game::request(int slot, Session &session, Command command, InMessage &message)
{
    Match::Action action = Match::Action::Take;
    Cards cards;
    if (command == "EAT") {
        action = Match::Action::Eat;
    } else if (command == "REMOVE") {
        action = Match::Action::Discard;
        cards = {message.readByte()};
    } else if (command == "DROP_AVAILABLE_BAND") {
        action = Match::Action::LayDownAll;
    } else if (command == "DROP_BAND" || command == "SEND_CARD") {
        action = command == "SEND_CARD" ? Match::Action::Send : Match::Action::LayDown;
        cards = message.readByteList();
    }
    const QString objection = m_table.isPlaying() ? m_match->objection(slot, action, cards)
                                                  : u"Ván bài chưa bắt đầu"_s;
    if (!objection.isEmpty()) {
        session.refuse(command, objection);
        return;
    }
    session.answer(Session::answerTo(command));
    m_match->act(action, cards);
    goOn();
}

void Game::deal(const QList<int> &players)
{
    const int winner = m_lastWinner ? m_table.slotOf(*m_lastWinner) : GameTable::Watcher;
    m_match.emplace(shuffledDeck(52, m_server->random), players,
                    players.contains(winner) ? winner : players.first());
    for (const int slot : players)
        noteHand(slot, m_match->hand(slot));
}

void Game::goOn()
{
    constexpr int TakingSeconds = 10;
    constexpr int TurnSeconds = 20;
    const bool isOpening = m_match->phase() == Match::Phase::Taking
                           && m_match->offered() == Match::Nobody;
    if (isOpening)
        m_match->act(Match::Action::Take);
    tellSteps();

    const int turn = m_match->turn();
    for (int slot = 0; slot < m_table.seats().size(); ++slot)
        enterState(slot, slot == turn ? stateOfTurn() : turn == Match::Nobody ? None : Waiting);
    if (turn == Match::Nobody) {
        finish(m_match->grades(), [this] { settle(); });
        return;
    }
    payWhatIsDue();
    giveTurn(turn, m_match->phase() == Match::Phase::Taking ? TakingSeconds : TurnSeconds);
}

int Game::stateOfTurn() const
{
    switch (m_match->phase()) {
    case Match::Phase::Taking: {
        const bool mayEat = m_match->objection(m_match->turn(), Match::Action::Eat).isEmpty();
        return mayEat ? Eating : Taking;
    }
    case Match::Phase::LayingDown:
        return LayingDown;
    default:
        return Discarding;
    }
}

void Game::moveFor(int slot, bool isAsleep)
{
    // Whoever sleeps takes a card and may still wake up to discard; after that his turn is over.
    if (isAsleep && m_match->phase() == Match::Phase::Taking) {
        m_match->act(Match::Action::Take);
    } else {
        do {
            const Choice choice = choose(*m_match);
            m_match->act(choice.action, choice.cards);
        } while (isAsleep && m_match->turn() == slot);
    }
    goOn();
}

void Game::tellSteps()
{
    for (const Match::Step &step : m_match->takeSteps()) {
        m_table.pushToEach([&](int slot) {
            // A card from the deck is seen only by who takes it.
            const bool isHidden = step.from.line == Match::Deck && slot != step.to.seat;
            OutMessage news("MOVE");
            news.writeByteList(isHidden ? Cards() : step.cards);
            news.writeByte(step.from.seat).writeByte(step.from.line);
            return news.writeByte(step.to.seat).writeByte(step.to.line).writeByte(step.index);
        });
    }
}

void Game::payWhatIsDue()
{
    for (const Match::Payment &payment : m_match->takePayments())
        pay(payment.from, payment.to, payment.bets);
}

void Game::settle()
{
    const int winner = m_match->winner();
    m_lastWinner = m_table.seats()[winner].account;
    payWhatIsDue();
    const bool isAllInSets = m_match->grades()[winner] == Match::AllInSets;
    if (isAllInSets)
        announce(winner, u"full_band"_s);
    for (const int slot : m_match->grades().keys()) {
        if (slot == winner && isAllInSets)
            continue; // he has shown them
        OutMessage news("SHOW_PLAYER_CARD");
        m_table.push(news.writeByte(slot).writeByteList(m_match->hand(slot)));
    }
}

} // namespace Phom
