#pragma once

#include "engine/painted.h"

#include <QColor>

// A picture of the program in the given size. It is shared: forty card backs are one image.
QImage loadPicture(const QString &source, QSize pixels);
QImage tinted(QImage picture, QColor tint);

// An image, drawn at the size in which it is seen. It can be tinted, mirrored, cut to a circle,
// and shown in part: from one side, or as a sector that grows clockwise from the top.
class Picture : public Painted {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString source READ source WRITE setSource NOTIFY sourceChanged)
    Q_PROPERTY(QColor tint READ tint WRITE setTint)
    Q_PROPERTY(bool mirrored READ isMirrored WRITE setMirrored)
    Q_PROPERTY(bool round READ isRound WRITE setRound)
    Q_PROPERTY(Fill fill READ fill WRITE setFill)
    Q_PROPERTY(double filled READ filled WRITE setFilled)

public:
    enum class Fill { FromLeft, FromBottom, Ring };
    Q_ENUM(Fill)

    using Painted::Painted;

    QString source() const { return m_source; }
    void setSource(const QString &source);
    QColor tint() const { return m_tint; }
    void setTint(QColor tint) { change(m_tint, tint); }
    bool isMirrored() const { return m_mirrored; }
    void setMirrored(bool mirrored) { change(m_mirrored, mirrored); }
    bool isRound() const { return m_round; }
    void setRound(bool round) { change(m_round, round); }
    Fill fill() const { return m_fill; }
    void setFill(Fill fill) { change(m_fill, fill); }
    double filled() const { return m_filled; }
    void setFilled(double part);

Q_SIGNALS:
    void sourceChanged();

protected:
    QImage paint(QSize pixels) const override;
    void arrange(QSGImageNode *node) const override;

private:
    QString m_source;
    QColor m_tint = Qt::white;
    bool m_mirrored = false;
    bool m_round = false;
    Fill m_fill = Fill::FromLeft;
    double m_filled = 1;
};
