#include "engine/picture.h"

#include <QCache>
#include <QFile>
#include <QImageReader>
#include <QPainter>
#include <QPainterPath>
#include <QSGImageNode>

namespace {

constexpr int CacheBytes = 64 * 1024 * 1024;

// Pictures are shared: forty card backs are one image.
QImage load(const QString &source, QSize pixels)
{
    static QCache<QString, QImage> cache(CacheBytes);
    const QString key = QStringLiteral("%1|%2x%3").arg(source).arg(pixels.width()).arg(pixels.height());
    if (const QImage *known = cache.object(key))
        return *known;
    const QString file = source.startsWith(QLatin1String("qrc:")) ? source.mid(3) : source;
    QImageReader reader(file);
    reader.setScaledSize(pixels);
    const QImage image = reader.read().convertToFormat(QImage::Format_ARGB32_Premultiplied);
    if (image.isNull())
        qWarning().noquote() << "No picture in" << source << reader.errorString();
    else
        cache.insert(key, new QImage(image), int(image.sizeInBytes()));
    return image;
}

} // namespace

void Picture::setSource(const QString &source)
{
    if (source == m_source)
        return;
    change(m_source, source);
    Q_EMIT sourceChanged();
}

void Picture::setFilled(double part)
{
    m_filled = std::clamp(part, 0.0, 1.0);
    if (m_fill == Fill::Ring)
        repaint();
    else
        update();
}

QImage Picture::paint(QSize pixels) const
{
    if (m_source.isEmpty())
        return {};
    QImage image = load(m_source, pixels);
    if (image.isNull())
        return image;
    if (m_mirrored)
        image = image.mirrored(true, false);
    const bool isRing = m_fill == Fill::Ring && m_filled < 1;
    if (!m_round && !isRing && m_tint == Qt::white)
        return image;

    QPainter painter(&image);
    painter.setRenderHint(QPainter::Antialiasing);
    const QRectF all = image.rect();
    if (m_tint != Qt::white) {
        const QImage shape = image.copy();
        painter.setCompositionMode(QPainter::CompositionMode_Multiply);
        painter.fillRect(all, m_tint);
        painter.setCompositionMode(QPainter::CompositionMode_DestinationIn);
        painter.drawImage(0, 0, shape);
    }
    if (m_round || isRing) {
        QPainterPath kept;
        if (isRing) {
            const double reach = std::hypot(all.width(), all.height());
            kept.moveTo(all.center());
            kept.arcTo(QRectF(all.center() - QPointF(reach, reach), QSizeF(2 * reach, 2 * reach)),
                       90, -360 * m_filled);
            kept.closeSubpath();
        }
        if (m_round) {
            QPainterPath circle;
            circle.addEllipse(all);
            kept = isRing ? kept.intersected(circle) : circle;
        }
        QImage mask(image.size(), QImage::Format_ARGB32_Premultiplied);
        mask.fill(Qt::transparent);
        QPainter masking(&mask);
        masking.setRenderHint(QPainter::Antialiasing);
        masking.fillPath(kept, Qt::black);
        masking.end();
        painter.setCompositionMode(QPainter::CompositionMode_DestinationIn);
        painter.drawImage(0, 0, mask);
    }
    painter.end();
    return image;
}

void Picture::arrange(QSGImageNode *node) const
{
    QRectF part(0, 0, 1, 1);
    if (m_fill == Fill::FromLeft)
        part.setWidth(m_filled);
    else if (m_fill == Fill::FromBottom)
        part.setTop(1 - m_filled);
    const QSizeF image = node->sourceRect().size();
    node->setSourceRect(part.x() * image.width(), part.y() * image.height(),
                        part.width() * image.width(), part.height() * image.height());
    node->setRect(part.x() * width(), part.y() * height(), part.width() * width(),
                  part.height() * height());
}
