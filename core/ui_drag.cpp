#include "core/ui_drag.h"

UIDrag *UIDrag::qmlAttachedProperties(QObject *handle)
{
    return new UIDrag(qobject_cast<Element *>(handle)->touch());
}

UIDrag::UIDrag(Touch *touch) : QObject(touch)
{
    static QPointer<Touch> alone;
    const auto isAnotherDragged = [touch] {
        return alone && alone != touch && alone->isDragging();
    };
    touch->draggable = true;
    connect(touch, &Touch::pressed, this, [=, this] {
        if (m_alone && m_carried && !isAnotherDragged())
            m_carried->drawLast();
    });
    connect(touch, &Touch::dragBegan, this, [=, this] {
        if (!m_alone)
            return;
        if (isAnotherDragged())
            touch->cancel();
        else
            alone = touch;
    });
    connect(touch, &Touch::dragged, this, [this, touch] {
        if (m_carried)
            touch->carry(m_carried);
    });
}
