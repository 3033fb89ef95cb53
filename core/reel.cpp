#include "core/reel.h"

#include "engine/random.h"

#include <QQmlContext>

void Reel::created()
{
    while (m_cells.size() <= m_rows) {
        auto *cell = qobject_cast<Picture *>(m_cell->beginCreate(qmlContext(this)));
        cell->setParent(this);
        cell->setParentItem(this);
        m_cell->completeCreate();
        cell->setWidth(width());
        cell->setHeight(rowHeight());
        m_cells << cell;
    }
    place(0);
}

// The uppermost cell waits above the window.
void Reel::place(double offset)
{
    for (qsizetype i = 0; i < m_cells.size(); ++i)
        m_cells[i]->setPosition({0, double(i - 1) * rowHeight() + offset});
}

void Reel::lay(const QStringList &faces)
{
    m_bounce.stop();
    m_isSpinning = m_isStopping = false;
    setStepping(false);
    for (qsizetype i = 0; i < faces.size() && i < m_rows; ++i)
        m_cells[i + 1]->setSource(faces[i]);
    place(0);
}

void Reel::spin()
{
    m_bounce.stop();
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

void Reel::step(double seconds)
{
    m_offset += m_speed * seconds;
    while (m_isSpinning && m_offset >= rowHeight())
        moveOn();
    if (m_isSpinning)
        place(m_offset);
}

// The lowest cell comes in again at the top.
void Reel::moveOn()
{
    m_offset -= rowHeight();
    if (m_isStopping && m_coming.isEmpty()) {
        m_cells.prepend(m_cells.takeLast());
        land();
        return;
    }
    m_cells.prepend(m_cells.takeLast());
    if (m_isStopping)
        m_cells.first()->setSource(m_coming.takeLast());
    else if (!m_faces.isEmpty())
        m_cells.first()->setSource(m_faces[randomBelow(int(m_faces.size()))]);
}

void Reel::land()
{
    constexpr double Sag = 0.08; // of a row, before it springs back
    m_isSpinning = m_isStopping = false;
    setStepping(false);
    place(0);
    m_bounce = tweenValue(this, Sag, 0, 0.2, [this](double part) { place(part * rowHeight()); });
    Q_EMIT stopped();
}
