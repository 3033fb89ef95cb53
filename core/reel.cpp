#include "core/reel.h"

#include "engine/random.h"

#include <QQmlContext>

void Reel::created()
{
    constexpr int Fewest = 8; // so that it doesn't look like a wheel
    m_strip.setParentItem(this);
    while (m_cells.size() < std::max(Fewest, m_rows + 1)) {
        auto *cell = qobject_cast<Picture *>(m_cell->beginCreate(qmlContext(this)));
        cell->setParent(this);
        cell->setParentItem(&m_strip);
        m_cell->completeCreate();
        cell->setWidth(width());
        cell->setHeight(rowHeight());
        m_cells << cell;
    }
    arrange();
}

void Reel::setFaces(const QStringList &faces)
{
    for (Picture *cell : std::as_const(m_cells))
        cell->setSource(faces[randomBelow(int(faces.size()))]);
}

void Reel::arrange()
{
    for (qsizetype i = 0; i < m_cells.size(); ++i)
        m_cells[i]->setPosition({0, double(i - 1) * rowHeight()});
}

void Reel::lay(const QStringList &faces)
{
    m_bounce.stop();
    m_isSpinning = m_isStopping = false;
    setStepping(false);
    for (qsizetype i = 0; i < faces.size() && i < m_rows; ++i)
        m_cells[i + 1]->setSource(faces[i]);
    m_strip.setY(0);
}

void Reel::spin()
{
    m_bounce.stop();
    m_before.clear();
    for (int row = 1; row <= m_rows; ++row)
        m_before << m_cells[row]->source();
    m_offset = 0;
    m_isSpinning = true;
    m_isStopping = false;
    setStepping(true);
}

void Reel::stopOn(const QStringList &faces)
{
    m_coming = faces.first(std::min<qsizetype>(m_rows, faces.size()));
    m_isStopping = true;
}

void Reel::rest()
{
    if (m_isSpinning)
        lay(m_before);
}

void Reel::step(double seconds)
{
    m_offset += m_speed * seconds;
    while (m_isSpinning && m_offset >= rowHeight())
        moveOn();
    if (m_isSpinning)
        m_strip.setY(m_offset);
}

// The last one comes in again at the top.
void Reel::moveOn()
{
    m_offset -= rowHeight();
    m_cells.prepend(m_cells.takeLast());
    arrange();
    if (m_isStopping && m_coming.isEmpty())
        land();
    else if (m_isStopping)
        m_cells.first()->setSource(m_coming.takeLast());
}

void Reel::land()
{
    m_isSpinning = m_isStopping = false;
    setStepping(false);
    m_strip.setY(0);
    m_bounce = tweenValue(this, m_sag, 0, 0.2,
                          [this](double part) { m_strip.setY(part * rowHeight()); });
    Q_EMIT stopped();
}
