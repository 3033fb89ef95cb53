/*
 * Turns winning and tapped lines into polylines over the cells and paints them as glowing tubes.
 * show() and addBeside() work out the points once with trackOf() and ask for a repaint, and
 * paint() only draws what the two lists hold. The cells have to be bound before a line is added.
 */
#include "slots/machine/win_lines.h"

#include <QPainter>

// Steps of the golden angle: neighbours differ most.
QColor WinLines::colorOf(int line)
{
    const double hue = std::fmod(0.02 + line * 0.618034, 1.0);
    return QColor::fromHslF(float(hue), 0.95F, 0.6F);
}

void WinLines::show(const QList<WinningLine> &lines)
{
    if (lines.isEmpty() && m_tracks.isEmpty())
        return;
    m_tracks.clear();
    for (const WinningLine &line : lines)
        m_tracks << Track{line.line, trackOf(line)};
    repaint();
}

void WinLines::addBeside(const WinningLine &line)
{
    const auto isSame = [&](const Track &track) { return track.line == line.line; };
    if (std::any_of(m_beside.cbegin(), m_beside.cend(), isSame))
        return;
    m_beside << Track{line.line, trackOf(line)};
    repaint();
}

void WinLines::clearBeside()
{
    if (m_beside.isEmpty())
        return;
    m_beside.clear();
    repaint();
}

QPolygonF WinLines::trackOf(const WinningLine &line) const
{
    QPolygonF points;
    for (const int number : line.cells) {
        const Picture *cell = m_cells->cell(number);
        const double x = cell->mapToItem(m_cells, cell->boundingRect().center()).x();
        const double row = number % m_cells->rows() + 0.5; // where it will rest: a reel may spring back
        // In cells 300 high with 3 rows, number 7 has row 1.5 and lies at 150.
        points << mapFromItem(m_cells, QPointF(x, row * m_cells->height() / m_cells->rows()));
    }
    const auto badge = [&](const QList<int> &side, double x) {
        // The third of 4 badges sits at 2.5 / 4 of the height.
        const double place = double(side.indexOf(line.line)) + 0.5;
        return QPointF(x, height() * place / double(side.size()));
    };
    // A line with no badge on either side just starts at its first cell.
    if (m_left.contains(line.line))
        points.prepend(badge(m_left, 0));
    else if (m_right.contains(line.line))
        points.append(badge(m_right, width()));
    return points;
}

// A tube of light: its glow, its colour, and a white core.
QImage WinLines::paint(QSize pixels) const
{
    constexpr std::pair<double, int> Glow[] = {{30, 40}, {20, 90}, {12, 255}};
    const QList<Track> all = m_tracks + m_beside;
    if (all.isEmpty())
        return {};
    QImage image(pixels, QImage::Format_ARGB32_Premultiplied);
    image.fill(Qt::transparent);
    QPainter painter(&image);
    painter.setRenderHint(QPainter::Antialiasing);
    // The points are in units of the item, the image is in pixels.
    painter.scale(pixels.width() / width(), pixels.height() / height());
    const auto draw = [&](const QPolygonF &points, QColor color, double thickness) {
        painter.setPen(QPen(color, thickness, Qt::SolidLine, Qt::RoundCap, Qt::RoundJoin));
        painter.drawPolyline(points);
    };
    for (const Track &track : all) {
        const QColor full = colorOf(track.line);
        QColor color = full;
        // From wide to narrow, or the broad faint strokes would lie over the bright ones.
        for (const auto &[thickness, strength] : Glow) {
            color.setAlpha(strength);
            draw(track.points, color, thickness);
        }
        draw(track.points, full.lighter(170), 4);
    }
    return image;
}
