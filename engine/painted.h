#pragma once

#include "engine/element.h"

#include <QImage>

class QSGImageNode;

// What is painted once, for the size in which it is seen, and then only moved about. Nothing is
// painted before it is shown.
class Painted : public Element {
    Q_OBJECT
    QML_ANONYMOUS

public:
    explicit Painted(QQuickItem *parent = nullptr);

    void repaint();

protected:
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

    void becameVisible() override { polish(); }
    void geometryChange(const QRectF &now, const QRectF &before) override;
    void updatePolish() override;
    QSGNode *updatePaintNode(QSGNode *node, UpdatePaintNodeData *) override;

private:
    QImage m_image;
    bool m_isStale = true;
    bool m_imageIsNew = false;
};
