#include "core/ui_drag.h"

UIDrag *UIDrag::qmlAttachedProperties(QObject *handle)
{
    return new UIDrag(qobject_cast<Element *>(handle)->touch());
}

UIDrag::UIDrag(Touch *touch) : QObject(touch)
{
    static QPointer<Touch> alone;
    touch->draggable = true;
    connect(touch, &Touch::dragBegan, this, [this, touch] {
        if (!m_alone)
            return;
        if (alone && alone != touch && alone->isDragging())
            touch->cancel();
        else
            alone = touch;
    });
    connect(touch, &Touch::dragged, this, [this, touch] {
        if (m_carried)
            touch->carry(m_carried);
    });
}
