#include "engine/picture.h"

#include "engine/game_window.h"

#include <QCache>
#include <QFile>
#include <QImageReader>
#include <QPainter>
#include <QPainterPath>
#include <QQuickWindow>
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

Picture::Picture(QQuickItem *parent) : Element(parent)
{
    setFlag(ItemHasContents);
}

void Picture::setSource(const QString &source)
{
    if (source == m_source)
        return;
    change(m_source, source);
    Q_EMIT sourceChanged();
}

void Picture::geometryChange(const QRectF &now, const QRectF &before)
{
    Element::geometryChange(now, before);
    if (now.size() != before.size())
        polish();
}

void Picture::updatePolish()
{
    m_imageIsNew = true;
    update();
    if (m_source.isEmpty() || !window() || width() <= 0 || height() <= 0) {
        m_image = {};
        return;
    }
    const auto *gameWindow = qobject_cast<GameWindow *>(window());
    const double pixelsPerUnit =
        window()->effectiveDevicePixelRatio() * (gameWindow ? gameWindow->fieldScale() : 1);
    m_image = load(m_source, (size() * pixelsPerUnit).toSize().expandedTo({1, 1}));
    if (m_image.isNull())
        return;
    const bool isRing = m_fill == Fill::Ring && m_filled < 1;
    if (!m_round && !isRing && m_tint == Qt::white)
        return;

    QPainter painter(&m_image);
    painter.setRenderHint(QPainter::Antialiasing);
    const QRectF all = m_image.rect();
    if (m_tint != Qt::white) {
        const QImage shape = m_image.copy();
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
        QImage mask(m_image.size(), QImage::Format_ARGB32_Premultiplied);
        mask.fill(Qt::transparent);
        QPainter masking(&mask);
        masking.setRenderHint(QPainter::Antialiasing);
        masking.fillPath(kept, Qt::black);
        masking.end();
        painter.setCompositionMode(QPainter::CompositionMode_DestinationIn);
        painter.drawImage(0, 0, mask);
    }
}

QSGNode *Picture::updatePaintNode(QSGNode *old, UpdatePaintNodeData *)
{
    auto *node = static_cast<QSGImageNode *>(old);
    if (m_image.isNull()) {
        delete node;
        return nullptr;
    }
    if (!node) {
        node = window()->createImageNode();
        node->setOwnsTexture(true);
        node->setFiltering(QSGTexture::Linear);
        m_imageIsNew = true;
    }
    if (std::exchange(m_imageIsNew, false))
        node->setTexture(window()->createTextureFromImage(m_image, QQuickWindow::TextureCanUseAtlas));
    QRectF part(0, 0, 1, 1);
    if (m_fill == Fill::FromLeft)
        part.setWidth(m_filled);
    else if (m_fill == Fill::FromBottom)
        part.setTop(1 - m_filled);
    const QSizeF image = m_image.size();
    node->setSourceRect(part.x() * image.width(), part.y() * image.height(),
                        part.width() * image.width(), part.height() * image.height());
    node->setRect(part.x() * width(), part.y() * height(), part.width() * width(),
                  part.height() * height());
    node->setTextureCoordinatesTransform(m_mirrored ? QSGImageNode::MirrorHorizontally
                                                    : QSGImageNode::NoTransform);
    return node;
}
