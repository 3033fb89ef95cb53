#include "engine/surface.h"

#include <QPainter>
#include <QPainterPath>

static QPainterPath outline(const QRectF &body, const QVariantList &corners, double inset)
{
    const QPointF ends[] = {body.topLeft(), body.topRight(), body.bottomRight(), body.bottomLeft()};
    QPainterPath path;
    for (int i = 0; i < 4; ++i) {
        const double size = 2 * std::max(1.0, corners.value(i).toDouble() - inset);
        const QPointF within(i == 1 || i == 2 ? size : 0, i >= 2 ? size : 0);
        const QRectF round(ends[i] - within, QSizeF(size, size));
        if (i == 0)
            path.arcMoveTo(round, 180);
        path.arcTo(round, 180 - 90 * i, -90);
    }
    path.closeSubpath();
    return path;
}

QImage Surface::paint(QSize pixels) const
{
    QImage image(pixels, QImage::Format_ARGB32_Premultiplied);
    image.fill(Qt::transparent);
    QPainter painter(&image);
    painter.setRenderHint(QPainter::Antialiasing);
    painter.scale(pixels.width() / width(), pixels.height() / height());

    QLinearGradient light(0, 0, 0, height());
    const double steps = std::max(1, int(m_colors.size()) - 1);
    for (int i = 0; i < m_colors.size(); ++i)
        light.setColorAt(i / steps, m_colors[i].value<QColor>());
    const double inset = m_lineWidth / 2;
    const QRectF body = boundingRect().adjusted(inset, inset, -inset, -inset);
    const double radius = std::min(m_radius, std::min(width(), height()) / 2) - inset;
    painter.setPen(m_lineWidth > 0 ? QPen(m_line, m_lineWidth) : QPen(Qt::NoPen));
    painter.setBrush(light);
    if (m_corners.isEmpty())
        painter.drawRoundedRect(body, radius, radius);
    else
        painter.drawPath(outline(body, m_corners, inset));
    return image;
}
