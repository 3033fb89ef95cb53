#pragma once

#include "core/pop_up.h"
#include "engine/button.h"
#include "engine/label.h"
#include "engine/picture.h"
#include "shell/loading_control.h"

// Who sits there: a card that a table opens for the player of a seat, with what can be done
// about him.
class PlayerInfo : public Controller {
    Q_OBJECT
    QML_ELEMENT
    Q_CLASSINFO("RegisterEnumClassesUnscoped", "false")
    Q_PROPERTY(PopUp *smallInfoPanel MEMBER m_smallInfoPanel)

public:
    static constexpr QLatin1StringView File{"Shell/PlayerInfoView.qml"};
    static constexpr auto InLayer = LoadingControl::Layer::Panels;

    enum class Btn { Report, Friend, Message, Kick };
    Q_ENUM(Btn)
    BOUND_LIST(Button, Btn, smallInfo_btnList)

    enum class Txt { Name, Status, Chip, Man };
    Q_ENUM(Txt)
    BOUND_LIST(Label, Txt, smallInfoPanel_textList)

    enum class Img { Avatar };
    Q_ENUM(Img)
    BOUND_LIST(Picture, Img, smallInfo_imageList)

    struct Player {
        qint64 id = 0;
        QString accountName;
        qint64 chip = 0;
        qint64 man = 0;
        bool isFriend = false;
        QString avatar; // the source of the picture
    };
    // Only the owner of a table may send others away.
    enum class Mode { Me, Other, Kick };

    using Controller::Controller;

    void showPlayerInfo(const Player &player, Mode mode);

    Q_INVOKABLE void report();
    Q_INVOKABLE void changeFriend();
    Q_INVOKABLE void writeMessage();
    Q_INVOKABLE void kick();

private:
    void showFriend(bool isFriend);

    Player m_player;
    PopUp *m_smallInfoPanel = nullptr;
};
