/*
 * Keeps the position of a match and lets the pictures catch up with it. play, change and takeBack
 * alter m_position at once, and expect puts the player's own move into m_expected, which seen()
 * prefers. Each of them queues a View, and a single routine presents these in turn; m_shown is
 * what the pictures were last told to show. lay drops the queue and presents directly. Taps and
 * drags change no position, they only emit wished. The rules have to be set before pieces are
 * laid.
 */
#include "chess/chess_board.h"

#include "engine/frame_clock.h"

#include <QQmlContext>

using namespace Qt::StringLiterals;

// Beside the board, where they overlap a little when there are many.
static constexpr double TakenSize = 84;
static constexpr int TakenPerRow = 5;
// Three rows of five hold 15 pieces, which is all that a side of sixteen can lose besides its
// king.
static constexpr int TakenRows = 3;

void ChessBoard::created()
{
    touch()->draggable = true;
    touch()->wandering = 40;
    // The square is noted at the press, for the finger may have left it when the drag begins.
    connect(touch(), &Touch::pressed, this, [this] { m_grabbed = squareAt(touch()->point()); });
    connect(touch(), &Touch::clicked, this, &ChessBoard::tap);
    connect(touch(), &Touch::dragBegan, this, &ChessBoard::lift);
    connect(touch(), &Touch::dragged, this, [this] {
        // The places of pieces count upward from the lower edge, but the points of an item
        // downward from the upper one.
        const QPointF finger = mapFromScene(touch()->point());
        if (m_lifted)
            m_lifted->setPlace({finger.x(), height() - finger.y()});
    });
    connect(touch(), &Touch::dragEnded, this, &ChessBoard::drop);
}

double ChessBoard::cell() const
{
    return m_rules ? width() / m_rules->columns : 0;
}

QPointF ChessBoard::middleOf(int square) const
{
    // With 8 columns and 64 squares, square 10 on a turned board is seen as 53, in row 6 and
    // column 5, so its middle is at 5.5 and 6.5 cells.
    const int seen = m_isTurned ? m_rules->squares() - 1 - square : square;
    const int row = seen / m_rules->columns;
    const int column = seen % m_rules->columns;
    return QPointF(column + 0.5, row + 0.5) * cell();
}

int ChessBoard::squareAt(QPointF windowPoint) const
{
    const QPointF point = mapFromScene(windowPoint);
    if (!boundingRect().contains(point))
        return -1;
    // A point right on the far edge is still inside and would give one column too many.
    const int column = std::min(int(point.x() / cell()), m_rules->columns - 1);
    const int row = std::min(int((height() - point.y()) / cell()), m_rules->rows - 1);
    const int seen = row * m_rules->columns + column;
    return m_isTurned ? m_rules->squares() - 1 - seen : seen;
}

// In rows, from the upper left. The last row begins when the others are full.
QPointF ChessBoard::besideBoard(bool isRed, qsizetype index, qsizetype taken) const
{
    const Element *tray = isRed ? m_redTaken : m_blackTaken;
    // Up to nine pieces share two rows, and from ten on there are three, closer together. Number 7
    // of 12 then lies third in the second row, as 7 % 5 is 2 and 7 / 5 is 1; that division has to
    // stay a whole one.
    const int rows = taken < (TakenRows - 1) * TakenPerRow ? TakenRows - 1 : TakenRows;
    const double right = (tray->width() - TakenSize) / (TakenPerRow - 1);
    const double down = (tray->height() - TakenSize) / (rows - 1);
    const QPointF middle = mapFromItem(tray, {TakenSize / 2 + index % TakenPerRow * right,
                                              TakenSize / 2 + index / TakenPerRow * down});
    return {middle.x(), height() - middle.y()};
}

QVariantMap ChessBoard::mark(QPointF middle, const QString &kind) const
{
    return {{u"x"_s, middle.x()}, {u"y"_s, height() - middle.y()}, {u"kind"_s, kind}};
}

QVariantList ChessBoard::marks() const
{
    QVariantList marks;
    // Taken from what the pictures show and not from the newest position, so that the light goes
    // along with the move that is being seen.
    const Position::Step last = m_shown.last();
    if (last.piece)
        marks << mark(middleOf(last.from), u"from"_s) << mark(middleOf(last.to), u"to"_s);
    if (const Position::Piece *chosen = seen().find(m_chosen); chosen && !chosen->isTaken())
        marks << mark(middleOf(chosen->square), u"chosen"_s);
    if (seen().at(m_warned))
        marks << mark(middleOf(m_warned), u"check"_s);
    if (m_landing)
        marks << mark(*m_landing, u"landing"_s);
    return marks;
}

QVariantList ChessBoard::targets() const
{
    QVariantList targets;
    for (const int square : m_lit)
        targets << mark(middleOf(square), seen().at(square) ? u"prey"_s : u"free"_s);
    return targets;
}

QVariantList ChessBoard::checks() const
{
    QVariantList checks;
    for (const Position::Piece &piece : m_shown.pieces()) {
        const bool isKing = m_rules->kindOf(piece.code) == Rules::Kind::King;
        if (isKing && !m_isCalm && m_rules->isThreatened(m_shown, piece))
            checks << mark(middleOf(piece.square), u"check"_s);
    }
    return checks;
}

void ChessBoard::setOwner(Side side)
{
    if (side == m_owner)
        return;
    m_owner = side;
    choose(nullptr);
    settle();
    // A fade that is already running ends in turn(), which looks at m_owner again, so another
    // change of side needs no fade of its own.
    if (m_turning.isRunning() || m_isTurned == (side == Side::Black))
        return;
    if (m_position.pieces().isEmpty())
        m_isTurned = side == Side::Black;
    else
        m_turning = fadeTo(this, 0, 0.15).then([this] { turn(); });
}

// Out of sight, for all pieces would meet in the middle.
void ChessBoard::turn()
{
    m_isTurned = m_owner == Side::Black;
    // The views that still wait can go, for seen() already includes what they would have shown.
    stopShowing();
    present({seen(), 0}, false);
    fadeTo(this, 1, 0.25);
}

bool ChessBoard::isOwn(const Position::Piece &piece) const
{
    // With Side::None no piece is his own, so a watcher can move nothing.
    return m_owner == (piece.isRed() ? Side::Red : Side::Black);
}

void ChessBoard::promoteIn(Position &position) const
{
    // Tried after each move and whenever pieces are laid. It does nothing unless the id belongs to
    // an own piece that stands where the rules promote it.
    const Position::Piece *pawn = position.find(promotion.id);
    if (pawn && isOwn(*pawn) && !pawn->isTaken() && m_rules->promotes(*pawn, pawn->square))
        position.change(promotion);
}

void ChessBoard::choose(const Position::Piece *piece)
{
    m_chosen = piece ? piece->id : 0;
    // The targets are worked out once, from seen() as it is now, so this has to be called again
    // after the position has changed.
    m_lit = piece ? m_rules->targets(seen(), *piece) : QList<int>();
    Q_EMIT changed();
}

// What he does now is meant for the position before.
bool ChessBoard::hasJustChanged() const
{
    return FrameClock::instance().unscaledTime() < m_othersMove + SecondTapSeconds;
}

void ChessBoard::tap()
{
    if (hasJustChanged())
        return;
    if (m_lastTap.isSecondOn(m_grabbed))
        return;
    const Position::Piece *chosen = seen().find(m_chosen);
    const Position::Piece *tapped = seen().at(m_grabbed);
    // The other side's pieces can be chosen too, to see where they could go, but only an own one
    // leads to a wish.
    if (chosen && m_lit.contains(m_grabbed)) {
        if (isOwn(*chosen))
            Q_EMIT wished(chosen->square, m_grabbed);
        else
            choose(nullptr);
    } else {
        // Tapping the chosen piece again lets go of it, and so does an empty square that isn't
        // lit.
        choose(tapped == chosen ? nullptr : tapped);
    }
}

void ChessBoard::lift()
{
    const Position::Piece *grabbed = seen().at(m_grabbed);
    if (!grabbed || !isOwn(*grabbed))
        return;
    choose(grabbed);
    m_lifted = pictureOf(grabbed->id);
    // Given no time, glideTo ends a flight that is still going on and lets the piece grow on the
    // spot.
    m_lifted->glideTo(m_lifted->place(), 1.15, 0);
    // Above the pieces that are moving, at 1, and those that stand, at 0.
    m_lifted->setZ(2);
}

void ChessBoard::drop()
{
    ChessPiece *lifted = std::exchange(m_lifted, nullptr);
    if (!lifted)
        return;
    const int square = squareAt(touch()->point());
    // It goes home from a square it can't reach, from where it was pressed, or when the other side
    // has moved a moment ago.
    if (!m_lit.contains(square) || touch()->isWhereItPressed() || hasJustChanged()) {
        settle();
        return;
    }
    lifted->glideTo(middleOf(square), 1, 0.1);
    Q_EMIT wished(m_grabbed, square);
}

void ChessBoard::settle()
{
    // Has to come first, because present leaves the lifted picture alone. setOwner may call this
    // before there are rules, and then nothing is shown.
    m_lifted = nullptr;
    if (isMoving())
        m_views << View{seen(), MoveSeconds}; // when the others have come
    else if (m_rules)
        present({seen(), MoveSeconds});
}

void ChessBoard::expect(int from, int to)
{
    const std::optional<Position::Step> step = m_rules->step(m_position, from, to);
    if (!step) {
        settle();
        return;
    }
    // Built on m_position and not on an earlier wish, so a second wish replaces the first. The
    // promotion has to come after the move, when the pawn has reached its square.
    m_expected = m_position;
    m_expected->play(*step);
    promoteIn(*m_expected);
    m_lit.clear(); // the piece stays chosen, for it may come back
    Q_EMIT changed();
    show(MoveSeconds);
}

void ChessBoard::expectNothing()
{
    if (!m_expected)
        return;
    // From here on seen() is the position without the wish, and the lit squares and the way back
    // are worked out from that.
    m_expected.reset();
    choose(m_position.find(m_chosen));
    stopShowing();
    settle();
}

void ChessBoard::warn(int square)
{
    constexpr double Seconds = 4;
    m_warned = square;
    Q_EMIT changed();
    m_warning = callLater(this, Seconds, [this] {
        m_warned = -1;
        Q_EMIT changed();
    });
}

void ChessBoard::calm()
{
    m_warning.stop();
    m_warned = -1;
    m_isCalm = true;
    choose(nullptr);
}

ChessPiece *ChessBoard::pictureOf(int id)
{
    // Made when first needed and then kept by id until lay finds that the id is gone. The
    // reference puts the new picture straight into the hash.
    ChessPiece *&picture = m_pictures[id];
    if (!picture) {
        picture = qobject_cast<ChessPiece *>(m_look->beginCreate(m_look->creationContext()));
        // Parent and anchor are set before completeCreate, so the piece has them when its
        // component is completed.
        picture->setParent(this);
        picture->setParentItem(this);
        picture->setAnchor({0, 0});
        m_look->completeCreate();
    }
    return picture;
}

QString ChessBoard::faceOf(const Position::Piece &piece) const
{
    // Indexed by Rules::Kind, so the order must be the same as there. A covered piece counts as
    // None and gets the first name, as in chinese/red_covered.svg.
    static const QString kinds[] = {u"covered"_s,  u"king"_s,   u"queen"_s, u"advisor"_s,
                                    u"elephant"_s, u"bishop"_s, u"rook"_s,  u"cannon"_s,
                                    u"horse"_s,    u"pawn"_s};
    const bool isWestern = m_rules->isWestern();
    const Rules::Kind kind = piece.isOpen ? m_rules->kindOf(piece.code) : Rules::Kind::None;
    const QString side = !piece.isRed() ? u"black"_s : isWestern ? u"white"_s : u"red"_s;
    return u"qrc:/Chess/art/%1/%2_%3.svg"_s.arg(isWestern ? u"western"_s : u"chinese"_s, side,
                                                 kinds[int(kind)]);
}

void ChessBoard::lay(const Position &position, double seconds)
{
    stopShowing();
    m_expected.reset();
    m_position = position;
    promoteIn(m_position);
    m_shown = {}; // nothing is taken on the way from one match to the next
    calm();
    // calm() is called for what it clears; if its flag stayed set, checks() would show no king in
    // check in the new position.
    m_isCalm = false;
    for (auto picture = m_pictures.begin(); picture != m_pictures.end();) {
        if (position.find(picture.key())) {
            ++picture;
        } else {
            // stopShowing has already emptied m_lifted, so it can't point to a deleted picture.
            delete picture.value();
            picture = m_pictures.erase(picture);
        }
    }
    present({m_position, seconds}, false);
}

bool ChessBoard::play(int from, int to, const QList<Position::Change> &changes, double seconds)
{
    const std::optional<Position::Step> step = m_rules->step(m_position, from, to);
    if (!step)
        return false;
    // Looked up before the move, while the warned piece still stands there. A king's warning ends
    // only when its own side moves, that of another piece with any move.
    const Position::Piece *warned = m_position.at(m_warned);
    const bool isKing = warned && m_rules->kindOf(warned->code) == Rules::Kind::King;
    if (warned && (!isKing || warned->isRed() == (step->piece > 0))) { // the check has been answered
        m_warning.stop();
        m_warned = -1;
    }
    // A copy, since m_expected is emptied below. If the server confirms the wish and no view is
    // waiting, the pictures needn't make the move again and follow gets no time.
    const Position::Step wish = m_expected ? m_expected->last() : Position::Step();
    const bool isSeen = wish.from == from && wish.to == to && m_views.isEmpty(); // or on its way
    m_expected.reset();
    m_position.play(*step, changes);
    promoteIn(m_position);
    // Otherwise follow would choose the piece again on its new square.
    if (m_chosen == step->piece)
        m_chosen = 0;
    // A positive id is a red piece. Only a move of the other side starts the short time in which
    // taps and drops don't count.
    if (m_owner == (step->piece > 0 ? Side::Black : Side::Red))
        m_othersMove = FrameClock::instance().unscaledTime();
    // The move may have uncovered a piece, which turns over now instead of waiting for its view.
    if (isSeen)
        showFaces(m_position, true);
    follow(isSeen ? 0 : seconds);
    return true;
}

void ChessBoard::change(const Position::Change &change)
{
    m_position.change(change);
    follow(MoveSeconds);
}

void ChessBoard::takeBack(double seconds)
{
    if (m_position.takeBack())
        follow(seconds);
}

// Who already holds or has chosen the piece for his next move goes on with it, if it is still there.
void ChessBoard::follow(double seconds)
{
    // m_grabbed is a square and m_chosen an id. If another piece has come to that square, its
    // picture isn't the lifted one, and the hand lets go.
    const Position::Piece *next = m_position.at(m_grabbed);
    if (!m_lifted || !next || pictureOf(next->id) != m_lifted) {
        next = m_position.find(m_chosen);
        m_lifted = nullptr;
    }
    choose(next && isOwn(*next) && !next->isTaken() ? next : nullptr);
    show(seconds);
}

// When what came before has been seen.
void ChessBoard::show(double seconds)
{
    // Each view has its own copy of the position, so later moves don't change what is still to be
    // shown.
    m_views << View{seen(), seconds};
    if (!m_following.isRunning())
        m_following = startRoutine(this, showViews());
}

void ChessBoard::stopShowing()
{
    m_following.stop();
    m_views.clear();
    m_lifted = nullptr;
}

Routine ChessBoard::showViews()
{
    // Views that are added during a wait are taken by this same loop, so there is never a second
    // routine.
    while (!m_views.isEmpty()) {
        const double duration = present(m_views.takeFirst());
        co_await seconds(duration);
    }
    m_landing.reset();
    Q_EMIT changed();
}

void ChessBoard::showFaces(const Position &position, bool turnsOver)
{
    for (const Position::Piece &piece : position.pieces())
        pictureOf(piece.id)->setFace(faceOf(piece), turnsOver);
}

// What is taken leaves when the other piece has come.
double ChessBoard::present(const View &view, bool turnsOver)
{
    double duration = view.seconds;
    m_landing.reset();
    showFaces(view.position, turnsOver);
    for (const Position::Piece &piece : view.position.pieces()) {
        ChessPiece *picture = pictureOf(piece.id);
        picture->setMarked(hidesTaken && piece.isTaken() && piece.wasCovered && !isOwn(piece));
        if (picture == m_lifted)
            continue;
        if (!piece.isTaken()) {
            // A piece that already stands there gets no time, but is still set to its plain size.
            const bool moves = picture->place() != middleOf(piece.square);
            picture->setZ(moves && view.seconds > 0 ? 1 : 0);
            picture->glideTo(middleOf(piece.square), 1, moves ? view.seconds : 0);
            continue;
        }
        const QList<Position::Piece> taken = view.position.taken(piece.isRed());
        const auto index = std::find_if(taken.begin(), taken.end(), [&](const auto &other) {
                               return other.id == piece.id;
                           }) - taken.begin();
        // Only a piece that was still standing in the last view waits. With 0.25 seconds it starts
        // after 0.25 and the view lasts 0.5; those taken earlier move at once to make room.
        const Position::Piece *before = m_shown.find(piece.id);
        const double delay = before && !before->isTaken() ? view.seconds : 0;
        const QPointF spot = besideBoard(piece.isRed(), index, taken.size());
        if (delay > 0)
            m_landing = spot;
        // Later ones lie above earlier ones but stay below 1, the height of a moving piece: the
        // fifteenth gets 14 / 15.
        picture->setZ(double(index) / (TakenRows * TakenPerRow));
        picture->glideTo(spot, TakenSize / cell(), view.seconds, delay);
        duration = std::max(duration, view.seconds + delay);
    }
    m_shown = view.position;
    Q_EMIT changed();
    return duration;
}
