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
        if (!m_alone || !m_carried || isAnotherDragged())
            return;
        m_carried->drawLast();
        Q_EMIT raised();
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
    connect(touch, &Touch::dragEnded, this, [this] {
        keepOnScreen();
        if (!m_carried)
            return;
        const QQuickWindow *window = m_carried->window();
        for (const auto changed : {&QWindow::widthChanged, &QWindow::heightChanged})
            connect(window, changed, this, &UIDrag::keepOnScreen, Qt::UniqueConnection);
    });
}

void UIDrag::keepOnScreen()
{
    if (!m_kept || !m_carried)
        return;
    const QQuickItem *parent = m_carried->parentItem();
    const QRectF middle(m_carried->mapToScene(m_carried->boundingRect().center()), QSizeF());
    const QRectF kept = m_kept->mapRectToScene(m_kept->boundingRect()) | middle;
    const QSizeF window = m_carried->window()->size();
    const QPointF wanted(std::clamp(kept.x(), 0.0, std::max(0.0, window.width() - kept.width())),
                         std::clamp(kept.y(), 0.0, std::max(0.0, window.height() - kept.height())));
    m_carried->setPosition(m_carried->position() + parent->mapFromScene(wanted)
                           - parent->mapFromScene(kept.topLeft()));
}
