#pragma once

#include "engine/controller.h"

// A die with a picture on each side.
class PictureDie : public Element {
    Q_OBJECT
    QML_NAMED_ELEMENT(PictureDieElement)
    Q_PROPERTY(int face READ face WRITE setFace NOTIFY faceChanged)

public:
    using Element::Element;

    int face() const { return m_face; }
    void setFace(int face)
    {
        m_face = face;
        Q_EMIT faceChanged();
    }

Q_SIGNALS:
    void faceChanged();

private:
    int m_face = 0;
};

// Three dice tumble in a dish; then a cover lies over them until the server tells what they show.
class PictureDice : public Controller {
    Q_OBJECT
    QML_NAMED_ELEMENT(PictureDiceElement)
    Q_PROPERTY(Element *dish MEMBER m_dish)
    Q_PROPERTY(Element *cover MEMBER m_cover)
    // How many dice show each picture; empty until they are seen.
    Q_PROPERTY(QList<int> hits MEMBER m_hits NOTIFY hitsChanged)
    Q_PROPERTY(bool opening MEMBER m_isOpening NOTIFY hitsChanged) // what they show is known, but not seen yet

public:
    enum class Die { Left, Right, Front };
    Q_ENUM(Die)
    BOUND_LIST(PictureDie, Die, dice)

    using Controller::Controller;

    void tumble();
    void uncover(const QList<int> &faces);
    void cover();
    // The round is over: what it showed is no longer lit.
    void forget();

Q_SIGNALS:
    void hitsChanged();

protected:
    void becameHidden() override;

private:
    Routine throwAbout();
    Routine slideCoverOff(QList<int> faces);
    void layDown(const QList<int> &faces);

    Element *m_dish = nullptr;
    Element *m_cover = nullptr;
    QList<int> m_hits;
    RoutineSlot m_motion;
    bool m_isTumbling = false;
    bool m_isOpening = false;
};
