#include "engine/scroll_list.h"

double ScrollList::offset() const
{
    return m_view->property("contentY").toDouble() - m_view->property("originY").toDouble();
}

double ScrollList::hiddenHeight() const
{
    return m_view->property("contentHeight").toDouble() - m_view->height();
}

double ScrollList::position() const
{
    return hiddenHeight() > 0 ? 1 - offset() / hiddenHeight() : 1;
}

void ScrollList::setPosition(double position)
{
    // The height of rows that were never shown is a guess. The view finds its ends by itself,
    // once their rows are there.
    const char *end = position >= 1 ? "positionViewAtBeginning" : "positionViewAtEnd";
    if (position > 0 && position < 1) {
        m_view->setProperty("contentY", m_view->property("originY").toDouble()
                                            + (1 - position) * hiddenHeight());
    } else {
        QMetaObject::invokeMethod(m_view, end);
        QMetaObject::invokeMethod(m_view, end);
    }
}
