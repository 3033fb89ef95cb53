#pragma once

#include "engine/element.h"

// Where a screen, a service or a window leaves room for news that come unasked. Of those that can be seen
// the newest counts; a wide one takes all in two lines.
class NewsRoom : public Element {
    Q_OBJECT
    QML_ELEMENT

public:
    using Element::Element;
    ~NewsRoom() override { leave(); }

    // Null if there is none.
    static const NewsRoom *newest() { return s_seen.isEmpty() ? nullptr : s_seen.constLast(); }

protected:
    void becameVisible() override
    {
        leave();
        s_seen << this;
    }
    void becameHidden() override { leave(); }

private:
    void leave() { s_seen.removeOne(this); }

    static inline QList<const NewsRoom *> s_seen;
};
