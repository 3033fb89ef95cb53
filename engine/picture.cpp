#include "engine/picture.h"

#include <QCache>
#include <QImageReader>
#include <QPainter>
#include <QPainterPath>
#include <QSGImageNode>

#include <mutex>

QImage loadPicture(const QString &source, QSize pixels)
{
    constexpr int CacheBytes = 64 * 1024 * 1024;
    static QCache<QString, QImage> cache(CacheBytes);
    static std::mutex cacheLock;
    const QString key = QStringLiteral("%1|%2x%3").arg(source).arg(pixels.width()).arg(pixels.height());

    // Of those who need the same picture at once, one reads it and the others wait.
    static std::array<std::mutex, 64> turns;
    const std::lock_guard turn(turns[qHash(key) % turns.size()]);
    {
        const std::lock_guard lock(cacheLock);
        if (const QImage *known = cache.object(key))
            return *known;
    }
    const QString file = source.startsWith(QLatin1String("qrc:")) ? source.mid(3) : source;
    QImageReader reader(file);
    reader.setScaledSize(pixels);
    const QImage image = reader.read().convertToFormat(QImage::Format_ARGB32_Premultiplied);
    const std::lock_guard lock(cacheLock);
    if (image.isNull())
        qWarning().noquote() << "No picture in" << source << reader.errorString();
    else
        cache.insert(key, new QImage(image), int(image.sizeInBytes()));
    return image;
}

QImage tinted(QImage picture, QColor tint)
{
    if (tint == Qt::white || picture.isNull())
        return picture;
    const QImage shape = picture.copy();
    QPainter painter(&picture);
    painter.setCompositionMode(QPainter::CompositionMode_Multiply);
    painter.fillRect(picture.rect(), tint);
    painter.setCompositionMode(QPainter::CompositionMode_DestinationIn);
    painter.drawImage(0, 0, shape);
    painter.end();
    return picture;
}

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
    QImage image = tinted(loadPicture(m_source, pixels), m_tint);
    if (image.isNull())
        return image;
    if (m_mirrored)
        image = image.mirrored(true, false);
    const bool isRing = m_fill == Fill::Ring && m_filled < 1;
    if (!m_round && !isRing)
        return image;

    const QRectF all = image.rect();
    QPainterPath kept;
    if (isRing) {
        const double reach = std::hypot(all.width(), all.height());
        kept.moveTo(all.center());
        kept.arcTo(QRectF(all.center() - QPointF(reach, reach), QSizeF(2 * reach, 2 * reach)), 90,
                   -360 * m_filled);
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
    QPainter painter(&image);
    painter.setCompositionMode(QPainter::CompositionMode_DestinationIn);
    painter.drawImage(0, 0, mask);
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
