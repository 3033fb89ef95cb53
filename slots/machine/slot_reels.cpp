/*
 * Deals the symbols out to its child reels, which it starts together and stops one by one.
 */
#include "slots/machine/slot_reels.h"

void SlotReels::created()
{
    for (QQuickItem *child : childItems()) {
        auto *reel = qobject_cast<Reel *>(child);
        if (!reel)
            continue;
        QStringList faces;
        // Until the reel is appended below, the size is its own column.
        for (const int symbol : symbolsOf(int(m_reels.size())))
            faces << face(symbol);
        reel->setFaces(faces);
        connect(reel, &Reel::stopped, this,
                [this, column = int(m_reels.size())] { Q_EMIT columnStopped(column); });
        m_reels << reel;
    }
}

void SlotReels::turn()
{
    m_haste = m_isHurried ? 2 : 1;
    Q_EMIT hasteChanged();
    for (Reel *reel : std::as_const(m_reels))
        reel->spin();
}

Routine SlotReels::stopOn(QList<int> symbols)
{
    for (int column = 0; column < m_reels.size(); ++column) {
        // Missing pauses count as 0; when hurried, 0.4 becomes 0.2.
        co_await seconds(m_pauses.value(column) / m_haste);
        QStringList faces;
        for (const int symbol : symbols.mid(column * m_rows, m_rows))
            faces << face(symbol);
        m_reels[column]->stopOn(faces);
    }
    co_await seconds(m_pauses.value(m_reels.size()) / m_haste);
}

void SlotReels::rest()
{
    for (Reel *reel : std::as_const(m_reels))
        reel->rest();
}

Picture *SlotReels::cell(int number) const
{
    // Rows start at index 1 of the reel's list: with 3 rows, cell 7 is index 2 on reel 2.
    return m_reels[number / m_rows]->cells()[1 + number % m_rows];
}
