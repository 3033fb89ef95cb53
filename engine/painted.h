#pragma once

#include "engine/element.h"

#include <QImage>

class QSGImageNode;

// What is painted once, for the size in which it is seen, and then only moved about. Nothing is
// painted before it is shown; then all that is new in a frame is painted at once, on every core.
class Painted : public Element {
    Q_OBJECT
    QML_ANONYMOUS

public:
    explicit Painted(QQuickItem *parent = nullptr);
    ~Painted() override;

    void repaint();

    // Right before a frame is drawn, when everything has its size.
    static void paintAll();

protected:
    // Runs on any thread, while the game waits.
    virtual QImage paint(QSize pixels) const = 0;
    // For what can be changed without painting anew.
    virtual void arrange(QSGImageNode *node) const { Q_UNUSED(node) }

    template <class Value>
    void change(Value &field, const Value &value)
    {
        if (field == value)
            return;
        field = value;
        repaint();
    }

    void becameVisible() override { update(); }
    void geometryChange(const QRectF &now, const QRectF &before) override;
    QSGNode *updatePaintNode(QSGNode *node, UpdatePaintNodeData *) override;

private:
    QImage m_image;
    bool m_imageIsNew = false;
};
