#pragma once

#include "engine/element.h"

// Lets a finger carry an element over the screen, by itself or by a handle. Several can be
// carried at once, each by its own finger, but only one of those that move alone, which comes to
// the front of its siblings:
//
//     Button { id: bubble; UIDrag.carries: bubble }
//     Panel { id: window; Element { UIDrag.carries: window; UIDrag.alone: true; UIDrag.keeps: itsX } }
//
// What it keeps is still on the screen when it is let go, and so is its middle.
class UIDrag : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("It is attached to what the finger grabs.")
    QML_ATTACHED(UIDrag)
    Q_PROPERTY(Element *carries MEMBER m_carried)
    Q_PROPERTY(bool alone MEMBER m_alone)
    Q_PROPERTY(QQuickItem *keeps MEMBER m_kept)

public:
    explicit UIDrag(Touch *touch);
    static UIDrag *qmlAttachedProperties(QObject *handle);

    // After each drag, and from then on for each new size of the window.
    void keepOnScreen();

Q_SIGNALS:
    void raised(); // to the front of its siblings

private:
    QPointer<Element> m_carried;
    QPointer<QQuickItem> m_kept;
    bool m_alone = false;
};
