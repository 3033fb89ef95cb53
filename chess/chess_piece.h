#pragma once

#include "engine/tween.h"
#include "engine/element.h"

// The picture of a piece.
class ChessPiece : public Element {
    Q_OBJECT
    QML_NAMED_ELEMENT(ChessPieceElement)
    Q_PROPERTY(QString face READ face NOTIFY changed)
    Q_PROPERTY(bool marked READ isMarked NOTIFY changed) // taken while nobody knew what it was

public:
    using Element::Element;

    QString face() const { return m_face; }
    void setFace(const QString &face, bool turnsOver);
    bool isMarked() const { return m_isMarked; }
    void setMarked(bool marked);
    void glideTo(QPointF place, double size, double seconds, double delay = 0);

Q_SIGNALS:
    void changed();

private:
    QString m_face;
    QString m_nextFace; // once it has turned over
    bool m_isMarked = false;
    Tween m_flip;
    Tween m_glide;
    Tween m_growth;
};
