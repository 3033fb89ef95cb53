#include "table/seated_table.h"

#include "core/sound_manager.h"
#include "engine/last_taps.h"

using namespace Qt::StringLiterals;

// Whose turn it is, and what the player does in his own.

void SeatedTable::buttonsChanged()
{
    m_buttonsSince = FrameClock::instance().unscaledTime();
}

// Who taps on and on means the move before, until he can see what has come of it.
void SeatedTable::isMovingChanged()
{
    if (isMoving())
        m_turnSound.stop(); // he has seen that it is his
    else
        buttonsChanged();
    Q_EMIT movingChanged();
}

bool SeatedTable::isSecondTap() const
{
    return FrameClock::instance().unscaledTime() < m_buttonsSince + SecondTapSeconds;
}

void SeatedTable::act(int button)
{
    for (const Move &move : std::as_const(buttonMoves)) {
        if (move.button == button && ((move.atOnce && !m_hasMissedTurn) || !isSecondTap()))
            makeMove(move.command);
    }
}

// Moves name no turn: one that comes too late would count in his next one. His ring has the way to the
// server taken off, so that news of its end are due when they have come that way.
double SeatedTable::timeToNews(Command move) const
{
    constexpr double Reserve = 0.5; // for him, and for the news
    const double onTheWay = server().lineDelay();
    const double over = overtime() - (m_isEndRounded ? 1 : 0);
    const bool isForTurn =
        std::ranges::any_of(buttonMoves, [=](const Move &each) { return each.command == move; });
    return isForTurn && onTheWay > 0 && over > Reserve ? onTheWay + Reserve - over : 0;
}

double SeatedTable::overtime() const
{
    return isOwnTurn() ? m_seats->own()->secondsOver() : 0;
}

bool SeatedTable::isOwnTurn() const
{
    const Seat *own = m_seats->own();
    return own && own->player().slotId == m_turnSlot;
}

void SeatedTable::lateMoveDropped()
{
    m_remark.show(u"Không kịp, đã hết giờ"_s, 3);
}

// A tap may still be meant for the turn that he has missed.
void SeatedTable::ownTurnBegins()
{
    m_hasMissedTurn = std::exchange(m_movesBefore, moves()) == moves();
    if (m_hasMissedTurn)
        buttonsChanged();
}

void SeatedTable::onSetTurn(InMessage &push)
{
    Turn turn = readTurn(push);
    if (!push.isOk())
        return;
    const bool wasOver = overtime() > 0;
    const bool isNext = std::exchange(m_turnSlot, turn.slot) != turn.slot;
    const bool isOwn = isOwnTurn();
    if (isNext) {
        m_asked.turnSlot = Standing::Past;
        endMove();
        if (isOwn && m_remark.text() == m_moveRefusal) // that it isn't his turn, for example
            m_remark.hide();
    }
    if (turnTime == TurnTime::LeftAndWhole)
        turn.elapsed = 0; // what follows there isn't the time that has passed
    if (turn.slot != Turn::Countdown) {
        m_isEndRounded = false;
        announceTurn(turn);
        if (isNext || (wasOver && overtime() == 0)) { // he may have two turns in a row
            soundTurn(turn);
            if (isOwn)
                ownTurnBegins();
        }
        return;
    }
    countDown(turn.length);
    if (turn.length > 0)
        m_leaving.matchBeginsIn(turn.length);
    else
        m_leaving.countdownEnded();
}

void SeatedTable::countDown(int seconds)
{
    if (seconds > 0)
        m_countdown.start(seconds);
    else
        m_countdown.stop();
}

void SeatedTable::announceTurn(const Turn &turn)
{
    m_isTurnOfNext = !isInMatch();
    startTurn(turn);
    if (overtime() == 0)
        dropLateMove();
}

// Once, though a turn of several steps is told at each of them.
void SeatedTable::soundTurn(const Turn &turn)
{
    m_turnSound.stop();
    if (asksPlayers && isOwnTurn() && turn.length != 0) {
        m_turnSound = callLater(this, secondsToTurnSound, [this] {
            if (isOwnTurn())
                SoundManager::instance().playUISound(u"set_turn"_s);
        });
    }
}

void SeatedTable::startTurn(const Turn &turn)
{
    if (turn.length <= 0)
        return;
    m_seats->endTurns();
    if (Seat *seat = m_seats->takenAt(turn.slot))
        seat->startTurn(turn.length, turn.elapsed);
}
