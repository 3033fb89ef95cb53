#include "table/seated_table.h"

#include "core/global_state.h"
#include "core/lost_match.h"

using namespace Qt::StringLiterals;

// How the table comes to its data, when he opens it, returns to it, or has missed something.

void SeatedTable::getTableDataEx(int attempts)
{
    const auto tryAgain = [=, this] {
        if (m_leaving.isUnderWay())
            return;
        if (m_refusal == u"NotInRoom")
            m_leaving.beKicked(u"Bạn không còn ở bàn chơi này"_s);
        else if (attempts > 1)
            getTableDataEx(attempts - 1);
        else
            m_leaving.giveUp(m_refusal.isEmpty() ? u"Không vào được bàn chơi"_s : m_refusal);
    };
    const auto onReply = [=, this](InMessage &reply) {
        onTableDataEx(reply);
        if (!reply.isOk())
            tryAgain();
    };
    const auto onFailed = [=](RequestEnd how) {
        if (how == RequestEnd::Refused || how == RequestEnd::Unanswered)
            tryAgain();
    };
    constexpr double Patience = 3;
    m_refusal.clear();
    m_seatChanges.clear();
    m_asked = standing();
    m_movesWhenAsked = moves();
    m_isOvertaken = false;
    const OutMessage question = OutMessage("GET_TABLE_DATA_EX").writeAscii({});
    server().ask(question, this, onReply, onFailed);
    m_dataOverdue = server().callWhenOverdue(this, Patience, [=, this] { server().repeat(question, this); });
}

void SeatedTable::setLoading(bool isLoading)
{
    m_isLoading = isLoading;
    Q_EMIT loadingChanged();
}

void SeatedTable::onTableDataEx(InMessage &reply)
{
    const TableData data = readTableData(reply);
    const bool hasBoard = data.isPlaying || keepsBoard;
    const Step layBoard = hasBoard ? readBoard(reply, Board::Found) : Step();
    if (!reply.isOk())
        return;
    const bool isBeforeEnd = data.isPlaying && m_matchEnd.isShown(); // of that match
    if (!m_states.isEmpty() && (isBeforeEnd || (!data.isPlaying && isShowingEnd()))) {
        m_isKnown = true;
        m_asksAgain = false;
        m_lastLook = startRoutine(this, getDataAfterEnd()); // they would wipe away what he reads
        return;
    }
    m_isBack |= !m_leaving.isUnderWay() && endLostMatch();
    const Standing before = standing();
    takeOver(data, layBoard);
    m_isKnown = !isBeforeEnd && !m_isOvertaken && !isOlderThan(before);
    m_slowLoading.stop();
    setLoading(false);
    for (const SeatPlayer &player : std::exchange(m_seatChanges, {})) {
        const Seat *seat = m_seats->at(player.slotId);
        if (seat && seat->player().nickName != player.nickName)
            changeSeat(player);
    }
    m_asksAgain = !m_isKnown;
    if (m_asksAgain)
        getTableDataEx();
    else if (std::exchange(m_isBack, false) && !hasSeatInMatch())
        lostMatchIsOver();
}

void SeatedTable::takeOver(const TableData &data, const Step &layBoard)
{
    if (moves() == m_movesWhenAsked && !isLate())
        endMove(); // they tell what has come of it
    clearMatch();
    isPlaying = data.isPlaying;
    m_states = data.states;
    m_seats->load(data);
    m_matchEnd.rememberPlayers();
    showMatchPoints(data.points);
    if (layBoard) {
        m_seats->settle();
        layBoard();
    }
    m_turnSlot = data.turn.slot;
    m_isEndRounded = true;
    if (isOwnTurn())
        m_movesBefore = moves(); // he may let it run out
    const Turn turn = soonestEnd(data.turn);
    announceTurn(turn);
    soundTurn(turn);
    if ((isPlaying && !m_leaving.isUnderWay()) || turn.slot == Turn::Countdown)
        m_leaving.matchBeginsIn(isPlaying ? 0 : turn.length - turn.elapsed);
    const int state = sharesState ? data.phase : data.state;
    setState(m_seats->own() || sharesState ? data.states.value(state) : TableState());
}

// What the table shows now comes from an answer that the server may have given before the last news.
bool SeatedTable::isOlderThan(const Standing &before) const
{
    const auto isOutdated = [&, now = standing()](auto field) {
        return before.*field != m_asked.*field && before.*field != now.*field;
    };
    const bool hasState = m_seats->own() || sharesState;
    return isOutdated(&Standing::isPlaying) || isOutdated(&Standing::turnSlot)
           || (hasState && isOutdated(&Standing::state));
}

Routine SeatedTable::getDataAfterEnd()
{
    while (isShowingEnd())
        co_await nextFrame();
    if (!m_leaving.isUnderWay())
        getTableDataEx();
}

// He came for that match, and the next one would cost him Gold, unless it can no longer be missed.
void SeatedTable::lostMatchIsOver()
{
    const QString news = u"Ván của bạn đã kết thúc"_s;
    if (keepsBoard || m_leaving.isTooLate()) {
        m_leaving.notice()->show(news, 5);
        return;
    }
    GlobalState::pendingToast = news;
    m_leaving.backToTableList();
}

// Of the second that has begun nothing is told: he may have none of it left.
Turn SeatedTable::soonestEnd(Turn turn) const
{
    if (turnTime == TurnTime::Left) {
        turn.length = std::min(turn.length, std::max(1, turn.length - 1));
        return turn;
    }
    if (const auto [slot, left, whole] = turn; turnTime == TurnTime::LeftAndWhole)
        turn = {slot, std::max(left, whole), std::max(0, whole - left)};
    ++turn.elapsed;
    return turn;
}
