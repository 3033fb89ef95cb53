#include "chess/board_data.h"
#include "chess/castling_memory.h"
#include "chess/chess_table.h"
#include "core/avatars.h"
#include "core/global_state.h"

using namespace Qt::StringLiterals;

// A match: its board, moves and clocks, and how it ends.

void ChessTable::moveRefused()
{
    SeatedTable::moveRefused();
    m_board->expectNothing();
}

// That it is nobody's says nothing, and ends no move that is on its way.
void ChessTable::onSetTurn(InMessage &push)
{
    InMessage turn = push;
    if (readTurn(turn).slot >= 0)
        SeatedTable::onSetTurn(push);
}

// It may be told before the match begins. Without any time it is none then.
void ChessTable::startTurn(const Turn &turn)
{
    if (turn.slot < 0 || (!isPlaying && turn.length == 0))
        return;
    if (turn.slot != m_turn.slot)
        m_board->expectNothing();
    m_turn = turn;
    m_turnBegan = FrameClock::instance().bootTime();
    if (isPlaying)
        showTurn();
}

// The last value of a turn is what the player has left for the match. His own move must be with the server
// by then.
void ChessTable::showTurn()
{
    const int passed = int(FrameClock::instance().bootTime() - m_turnBegan);
    seats()->endTurns();
    double left = m_turn.elapsed - passed;
    if (Seat *seat = seats()->takenAt(m_turn.slot)) {
        seat->startTurn(std::max(0, m_turn.length), passed);
        if (seat == seats()->own())
            left -= server().lineDelay();
    }
    m_clocks.run(m_turn.slot, left);
}

SeatedTable::Step ChessTable::readBoard(InMessage &message, Board how)
{
    Position position = ::readBoard(message, m_board->rules(), how == Board::Dealt);
    return [=, this]() mutable {
        m_knowsBoard = true;
        m_showingResult.stop();
        m_pause.stop();
        m_isPausing = false;
        m_card->close();
        endResult();
        for (const Seat *seat : seats()->taken())
            m_players[seat->player().slotId] = seat->player();
        if (m_isWestern && isPlaying) {
            if (how == Board::Dealt)
                CastlingMemory::begin(match());
            CastlingMemory::restore(match(), position);
        }
        showState(); // he may have another seat
        // He may have moved since he asked for it.
        const Position::Step awaited = isMoving() ? m_board->seen().last() : Position::Step();
        m_board->lay(position, how == Board::Dealt ? ChessBoard::MoveSeconds : 0);
        if (awaited.piece)
            m_board->expect(awaited.from, awaited.to);
        if (!isPlaying)
            m_board->calm();
        if (how == Board::Dealt) {
            m_clocks.clear();
            if (m_turn.slot >= 0)
                showTurn();
        }
    };
}

// Nothing has been won at this table since it began.
QString ChessTable::match() const
{
    return u"%1 %2 %3"_s.arg(GlobalState::table.path())
        .arg(m_players.value(0).chip)
        .arg(m_players.value(1).chip);
}

void ChessTable::onMove(InMessage &push)
{
    const int from = push.readByte();
    const int to = push.readByte();
    QList<Position::Change> reveals;
    push.readRows(m_isWestern ? 0 : push.readByte(), [&] {
        const int id = push.readByte();
        const int code = push.readByte();
        if (m_board->rules().kindOf(code) != Rules::Kind::None)
            reveals << Position::Change{id, code};
    });
    if (!push.isOk())
        return;
    const Position::Step last = m_board->position().last();
    const bool isLast = std::pair(from, to) == std::pair(last.from, last.to);
    if (!m_board->position().at(from) && (isLast || to == last.rookTo))
        return; // told twice, or the rook has come with its king
    if (!m_board->play(from, to, reveals)) {
        if (std::exchange(m_knowsBoard, false)) { // else it is on its way
            qWarning("A move from %d to %d doesn't fit the board", from, to);
            getTableDataEx();
        }
        return;
    }
    const Position &position = m_board->position();
    const bool isRed = position.last().piece > 0;
    if (m_board->owner() == (isRed ? ChessBoard::Side::Red : ChessBoard::Side::Black))
        moveShown();
    if (m_isWestern && isPlaying && !m_board->rules().keepsCastling(position, isRed))
        CastlingMemory::lose(isRed);
}

void ChessTable::onChangePiece(InMessage &push)
{
    const int id = push.readByte();
    const int code = push.readByte();
    const Rules::Kind kind = m_board->rules().kindOf(code);
    constexpr Rules::Kind others[] = {Rules::Kind::None, Rules::Kind::King, Rules::Kind::Pawn};
    if (push.isOk() && std::ranges::find(others, kind) == std::end(others))
        m_board->change({id, code});
}

void ChessTable::onHighlight(InMessage &push)
{
    constexpr double WarningSeconds = 4;
    const int square = push.readByte();
    if (!push.isOk() || square < 0 || square >= m_board->rules().squares())
        return;
    // The king in check, or the piece that gives it.
    const Position::Piece *piece = m_board->position().at(square);
    const bool isKing = piece && m_board->rules().kindOf(piece->code) == Rules::Kind::King;
    const int inCheck = !piece ? m_clocks.running() : piece->isRed() == isKing ? 0 : 1;
    if (Seat *seat = seats()->takenAt(inCheck))
        seat->showNote(u"Bị chiếu!"_s, -1, WarningSeconds);
    if (piece)
        m_board->warn(square);
}

// As far as he can see, and not while what he has played is on its way.
bool ChessTable::isAtTurn() const
{
    const Seat *own = seats()->own();
    const bool isOthers = isPlaying && own && m_turn.slot >= 0 && m_turn.slot != own->player().slotId;
    return !isOthers && !isMoving();
}

void ChessTable::wish(int from, int to)
{
    const Position::Piece *piece = m_board->position().at(from);
    if (!isAtTurn() || !piece || !m_board->rules().promotes(*piece, to)) {
        play(from, to);
        return;
    }
    m_board->promotion = {};
    m_board->expect(from, to);
    m_promotion = {from, to};
    m_card->open(u"promotion"_s);
}

void ChessTable::promote(int choice)
{
    const auto [from, to] = std::exchange(m_promotion, {-1, -1});
    if (from < 0)
        return;
    constexpr int codes[] = {0, 16, 24, 33, 40}; // queen, rook, bishop and horse
    if (const Position::Piece *pawn = m_board->position().at(from))
        m_board->promotion = {pawn->id, pawn->isRed() ? codes[choice] : -codes[choice]};
    play(from, to, choice);
    m_card->close();
}

// Before his turn is shown it would be a move in a position that he hasn't seen.
void ChessTable::play(int from, int to, int choice)
{
    if (!isAtTurn()) {
        showRefusal(u"Chưa đến lượt của bạn"_s);
        m_board->settle();
        return;
    }
    OutMessage move("PLAY");
    move.writeByte(from).writeByte(to);
    if (choice > 0)
        move.writeByte(choice);
    sendMove(move);
    m_board->expect(from, to);
}

QString ChessTable::resultText(const MatchResult &result) const
{
    return result.amount > 0 ? u"THẮNG"_s : result.amount < 0 ? u"THUA"_s : u"HÒA"_s;
}

QString ChessTable::amountText(qint64 amount) const
{
    return amount ? (amount > 0 ? u"+"_s : QString()) + QString::number(amount) : QString();
}

void ChessTable::matchEnded(const QList<MatchResult> &results)
{
    constexpr double BeforeResult = 1;
    constexpr double BeforeStart = 7;
    isPlaying = false;
    m_turn = {};
    m_clocks.stop();
    m_card->close();
    m_board->expectNothing();
    m_board->calm();
    for (Seat *seat : seats()->all())
        seat->showNote({}); // a check that has been answered by the end
    m_results.clear();
    m_hasResult = true;
    seats()->stayPut(true);
    for (const MatchResult &result : results) {
        const SeatPlayer player = m_players.value(result.slot); // he may have left
        if (player.nickName.isEmpty())
            continue;
        if (player.playerId == GlobalState::playerId) {
            m_outcome.show(result.amount > 0   ? u"won"_s
                           : result.amount < 0 ? u"lost"_s
                                               : u"drawn"_s,
                           2);
        }
        Seat *seat = seats()->ofPlayer(player.nickName);
        if (seat && seat->player().chip == player.chip) // otherwise he knows already
            seat->setBalance(player.chip + result.amount, player.man);
        const QVariantMap row{{u"name"_s, player.nickName},
                              {u"avatar"_s, GameUtil::avatarSource(player.avatar)},
                              {u"text"_s, resultText(result)},
                              {u"amount"_s, result.amount ? amountText(result.amount) : u"0"_s},
                              {u"won"_s, result.amount > 0}};
        m_results.insert(result.amount > 0 ? 0 : m_results.size(), row);
    }
    m_isPausing = true;
    m_pause = callLater(this, BeforeStart, [this] {
        m_isPausing = false;
        updateControls();
    });
    if (m_results.isEmpty())
        endResult();
    else
        m_showingResult = callLater(this, BeforeResult, [this] { m_card->open(u"result"_s); });
    updateControls();
}
