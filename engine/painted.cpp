#include "engine/painted.h"

#include "engine/game_window.h"

#include <QSGImageNode>

Painted::Painted(QQuickItem *parent) : Element(parent)
{
    setFlag(ItemHasContents);
}

void Painted::repaint()
{
    m_isStale = true;
    polish();
}

void Painted::geometryChange(const QRectF &now, const QRectF &before)
{
    Element::geometryChange(now, before);
    if (now.size() != before.size())
        repaint();
}

void Painted::updatePolish()
{
    if (!isVisible() || !std::exchange(m_isStale, false))
        return;
    m_imageIsNew = true;
    update();
    if (size().isEmpty()) {
        m_image = {};
        return;
    }
    m_image = paint((size() * pixelsPerUnit(window())).toSize().expandedTo({1, 1}));
}

QSGNode *Painted::updatePaintNode(QSGNode *old, UpdatePaintNodeData *)
{
    auto *node = static_cast<QSGImageNode *>(old);
    if (m_image.isNull()) {
        delete node;
        return nullptr;
    }
    if (!node) {
        node = window()->createImageNode();
        node->setOwnsTexture(true);
        node->setFiltering(QSGTexture::Linear);
        m_imageIsNew = true;
    }
    if (std::exchange(m_imageIsNew, false)) {
        node->setTexture(
            window()->createTextureFromImage(m_image, QQuickWindow::TextureCanUseAtlas));
    }
    node->setSourceRect(m_image.rect());
    node->setRect(boundingRect());
    arrange(node);
    return node;
}
