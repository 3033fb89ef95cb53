/*
 * Gives a piece its face, at once or by a flip, and moves and scales it with two tweens that each
 * new glide replaces.
 */
#include "chess/chess_piece.h"

void ChessPiece::setFace(const QString &face, bool turnsOver)
{
    constexpr double Seconds = 0.5;
    // Compared with the face to come, so asking again doesn't restart the flip.
    if (face == m_nextFace)
        return;
    m_nextFace = face;
    m_flip.stop();
    // A flip that was stopped halfway may have left it tilted.
    setTilt({});
    const auto showFace = [this] {
        m_face = m_nextFace;
        Q_EMIT changed();
    };
    if (turnsOver)
        m_flip = flip(this, Seconds, showFace);
    else
        showFace();
}

void ChessPiece::setMarked(bool marked)
{
    m_isMarked = marked;
    Q_EMIT changed();
}

void ChessPiece::glideTo(QPointF place, double size, double seconds, double delay)
{
    m_glide.stop();
    m_growth.stop();
    if (seconds + delay <= 0) {
        setPlace(place);
        setScaling(size);
        return;
    }
    m_glide = moveTo(this, place, seconds).delay(delay);
    m_growth = scaleTo(this, size, seconds).delay(delay);
}
