#pragma once

#include "engine/element.h"

// Rows that scroll. Their looks name the view (a list or a grid) that holds them.
class ScrollList : public Element {
    Q_OBJECT
    QML_NAMED_ELEMENT(ScrollListElement)
    Q_PROPERTY(QQuickItem *view MEMBER m_view)

public:
    using Element::Element;

    // 1 with its first row at the top, 0 with its last one at the bottom.
    double position() const;
    Q_INVOKABLE void setPosition(double position);

    // Units that lie hidden above.
    double offset() const;

    // Asks for polished() before the next frame is drawn.
    Q_INVOKABLE void polish() { Element::polish(); }

Q_SIGNALS:
    void polished();
    void dragEnded();
    void endReached();

protected:
    void updatePolish() override { Q_EMIT polished(); }

private:
    double hiddenHeight() const;

    QQuickItem *m_view = nullptr;
};
