#pragma once

#include "slots/egypt/egypt_slot.h"

// The slot in the desert by night, which shows who plays.
class EgyptNight : public EgyptSlot {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(Picture *avatar MEMBER m_avatar)
    Q_PROPERTY(Label *nick MEMBER m_nick)

public:
    explicit EgyptNight(QQuickItem *parent = nullptr) : EgyptSlot({.code = Code, .fanfareAlone = false}, parent) {}

protected:
    void created() override;

private:
    Picture *m_avatar = nullptr;
    Label *m_nick = nullptr;
};
