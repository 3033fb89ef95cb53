#pragma once

#include "engine/element.h"
#include "engine/label.h"
#include "engine/picture.h"

// The player himself, as screens show him at their top: avatar, name and both balances.
class PlayerHeader : public Element {
    Q_OBJECT
    QML_NAMED_ELEMENT(PlayerHeaderElement)
    Q_PROPERTY(Picture *avatar MEMBER m_avatar)
    Q_PROPERTY(Label *name MEMBER m_name)
    Q_PROPERTY(Label *chip MEMBER m_chip)
    Q_PROPERTY(Label *man MEMBER m_man)

public:
    using Element::Element;

protected:
    void created() override;

private:
    void showPlayer();
    void showMoney();

    Picture *m_avatar = nullptr;
    Label *m_name = nullptr;
    Label *m_chip = nullptr;
    Label *m_man = nullptr;
};
