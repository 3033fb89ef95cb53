#pragma once

#include "engine/element.h"

// Where a screen or a service leaves room for news that come unasked: on nothing that can be tapped, on no
// notice of the game and on no title of what has opened over the screen. Of those that can be seen the newest
// counts; a wide one takes all in two lines.
class NewsRoom : public Element {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QQuickItem *beside MEMBER m_beside) // this may dim the screen and leaves it free all the same

public:
    using Element::Element;
    ~NewsRoom() override { leave(); }

    // Null while there is none, or while a dialog or a floating window needs it.
    static const NewsRoom *open();

protected:
    void becameVisible() override { s_seen << this; }
    void becameHidden() override { leave(); }

private:
    void leave() { s_seen.removeOne(this); }

    QQuickItem *m_beside = nullptr;
    static inline QList<const NewsRoom *> s_seen;
};
