#include "engine/painted.h"

#include "engine/game_window.h"

#include <QSGImageNode>
#include <QSet>
#include <QtConcurrentMap>

// What waits to be painted, until it is shown.
static QSet<Painted *> stale;

Painted::Painted(QQuickItem *parent) : Element(parent)
{
    setFlag(ItemHasContents);
    stale.insert(this);
}

Painted::~Painted()
{
    stale.remove(this);
}

void Painted::repaint()
{
    stale.insert(this);
    update();
}

void Painted::geometryChange(const QRectF &now, const QRectF &before)
{
    Element::geometryChange(now, before);
    if (now.size() != before.size())
        repaint();
}

void Painted::paintAll()
{
    std::vector<Painted *> shown;
    for (Painted *item : std::as_const(stale)) {
        if (item->window() && item->isVisible())
            shown.push_back(item);
    }
    for (Painted *item : shown)
        stale.remove(item);
    const auto paint = [](Painted *item) {
        const QSize pixels = (item->size() * pixelsPerUnit(item->window())).toSize();
        item->m_image = item->size().isEmpty() ? QImage() : item->paint(pixels.expandedTo({1, 1}));
        item->m_imageIsNew = true;
    };
    if (shown.size() > 1)
        QtConcurrent::blockingMap(shown, paint);
    else
        std::for_each(shown.begin(), shown.end(), paint); // waking a thread would take longer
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
