#pragma once

#include "engine/picture.h"
#include "engine/tween.h"

// A card on the felt. It moves by one motion at a time: a new one takes over from where it is.
class Card : public Picture {
    Q_OBJECT
    QML_NAMED_ELEMENT(CardElement)
    Q_PROPERTY(QString art MEMBER m_art) // the folder of its faces and its back
    Q_PROPERTY(bool marked READ isMarked NOTIFY markedChanged)
    Q_PROPERTY(bool covered READ isCovered NOTIFY coveredChanged)
    Q_PROPERTY(bool shaded MEMBER m_isShaded NOTIFY shadedChanged) // it hasn't won

public:
    using Picture::Picture;

    int id() const { return m_id; }
    void lay(int id, bool isOpen); // one without an id shows its back
    // Turns its face up on the way; only then it shows which card it is.
    void turnOver(double seconds, double delay = 0);
    bool isOpen() const { return m_isOpen; } // or turning over

    void glideTo(QPointF place, double seconds, std::function<void()> then = {});
    void stay() { m_glide.stop(); }
    void resize(double size, double seconds);
    // Where it lies, or will lie when its motion ends.
    QPointF target() const { return m_glide.isRunning() ? m_target : place(); }
    // All that it covers then, in its parent.
    QRectF area() const;

    // The carried card would change places with it.
    bool isMarked() const { return m_isMarked; }
    void setMarked(bool marked);
    // In the shade, while others are to be looked at, until it turns over.
    bool isCovered() const { return m_isCovered; }
    void setCovered(bool covered);
    void setShaded(bool shaded);

    bool isRaised = false;

Q_SIGNALS:
    void markedChanged();
    void coveredChanged();
    void shadedChanged();

private:
    QString m_art;
    int m_id = 0;
    bool m_isOpen = false;
    bool m_isMarked = false;
    bool m_isCovered = false;
    bool m_isShaded = false;
    Tween m_glide;
    Tween m_growth;
    double m_size = 1; // when it has grown
    QPointF m_target;
};
