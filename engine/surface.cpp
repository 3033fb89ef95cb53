#include "engine/surface.h"

#include <QPainter>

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
    painter.drawRoundedRect(body, radius, radius);
    return image;
}
