#pragma once

#include "chess/chess_piece.h"
#include "chess/rules.h"
#include "engine/controller.h"
#include "engine/last_taps.h"

#include <QQmlComponent>

// The board of a match with its pieces, those that have been taken beside it, and what is lit on
// it. It always knows the position as it is; the pictures follow, one move after the other.
class ChessBoard : public Controller {
    Q_OBJECT
    QML_NAMED_ELEMENT(ChessBoardElement)
    Q_PROPERTY(QQmlComponent *piece MEMBER m_look)
    Q_PROPERTY(Element *redTaken MEMBER m_redTaken)
    Q_PROPERTY(Element *blackTaken MEMBER m_blackTaken)
    Q_PROPERTY(double cell READ cell NOTIFY changed)
    // What lies under the pieces: "from", "to", "chosen", "check", or "landing" beside the board, where a
    // piece flies that has been taken; and where its middle is.
    Q_PROPERTY(QVariantList marks READ marks NOTIFY changed)
    // Where the chosen piece can go: "free" or "prey".
    Q_PROPERTY(QVariantList targets READ targets NOTIFY changed)
    // Where a king stands in check: the warning passes, and who comes later has never heard it.
    Q_PROPERTY(QVariantList checks READ checks NOTIFY changed)

public:
    enum class Side { None, Red, Black };

    using Controller::Controller;

    void setRules(const Rules *rules) { m_rules = rules; }
    const Rules &rules() const { return *m_rules; }
    const Position &position() const { return m_position; }
    // With the move that he waits for.
    const Position &seen() const { return m_expected ? *m_expected : m_position; }
    // Whose board it is: he sees it from there, as soon as it has turned, and moves these pieces.
    void setOwner(Side side);
    Side owner() const { return m_owner; }

    void lay(const Position &position, double seconds = 0);
    // False when no piece stands there.
    bool play(int from, int to, const QList<Position::Change> &changes = {},
              double seconds = MoveSeconds);
    void change(const Position::Change &change);
    void takeBack(double seconds);
    bool isMoving() const { return m_following.isRunning() || !m_views.isEmpty(); }

    // His move is seen at once, and taken back if the server doesn't show it.
    void expect(int from, int to);
    void expectNothing();
    // The piece in his hand goes back to where it stands.
    void settle();
    void warn(int square);
    // Nobody is to move until pieces are laid again: only the last move stays lit.
    void calm();

    // What he has chosen for his pawn: the server tells it only after the move.
    Position::Change promotion{};
    bool hidesTaken = true; // the other player took it face down, and nobody else knows what it was

    static constexpr double MoveSeconds = 0.25;

Q_SIGNALS:
    void changed();
    // What the player wants, by two taps or by a drag.
    void wished(int from, int to);

protected:
    void created() override;

private:
    struct View {
        Position position;
        double seconds;
    };
    double cell() const;
    QPointF middleOf(int square) const;
    int squareAt(QPointF windowPoint) const;
    QPointF besideBoard(bool isRed, qsizetype index, qsizetype taken) const;
    QVariantList marks() const;
    QVariantList targets() const;
    QVariantList checks() const;
    QVariantMap mark(QPointF middle, const QString &kind) const;

    bool isOwn(const Position::Piece &piece) const;
    void promoteIn(Position &position) const;
    void choose(const Position::Piece *piece);
    bool hasJustChanged() const;
    void tap();
    void lift();
    void drop();

    ChessPiece *pictureOf(int id);
    QString faceOf(const Position::Piece &piece) const;
    void turn();
    void follow(double seconds);
    void show(double seconds);
    void stopShowing();
    Routine showViews();
    void showFaces(const Position &position, bool turnsOver);
    double present(const View &view, bool turnsOver = true);

    const Rules *m_rules = nullptr;
    Position m_position;
    std::optional<Position> m_expected;
    Side m_owner = Side::None;
    bool m_isTurned = false; // Black's pieces are below
    Tween m_turning;
    QQmlComponent *m_look = nullptr;
    Element *m_redTaken = nullptr;
    Element *m_blackTaken = nullptr;
    QHash<int, ChessPiece *> m_pictures;

    Position m_shown;
    QList<View> m_views; // still to be shown
    RoutineSlot m_following;
    std::optional<QPointF> m_landing;

    int m_chosen = 0; // the id of a piece
    QList<int> m_lit;
    int m_grabbed = -1;
    LastTap m_lastTap;
    double m_othersMove = -1; // when it came
    ChessPiece *m_lifted = nullptr;
    int m_warned = -1;
    RoutineSlot m_warning;
    bool m_isCalm = false;
};
