/*
 * Holds the options and the chosen position, and signals their changes.
 */
#include "engine/drop_down.h"

void DropDown::setOptions(const QStringList &options)
{
    m_options = options;
    // With 3 options index 4 becomes 2; with none it becomes 0.
    m_index = std::clamp(m_index, 0, std::max(0, int(options.size()) - 1));
    Q_EMIT changed();
}

void DropDown::choose(int index)
{
    if (index == m_index)
        return;
    m_index = index;
    Q_EMIT changed();
    Q_EMIT chosen(index);
}
