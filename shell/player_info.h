#pragma once

#include "core/player_profile.h"
#include "core/pop_up.h"
#include "engine/label.h"
#include "engine/picture.h"
#include "shell/shell.h"

// Who sits there: a card that a table opens for the player of a seat, with what can be done
// about him.
class PlayerInfo : public Controller {
    Q_OBJECT
    QML_ELEMENT
    Q_CLASSINFO("RegisterEnumClassesUnscoped", "false")
    Q_PROPERTY(PopUp *panel MEMBER m_panel)
    Q_PROPERTY(Picture *avatar MEMBER m_avatar)
    Q_PROPERTY(Label *name MEMBER m_name)
    Q_PROPERTY(Label *status MEMBER m_status)
    Q_PROPERTY(Label *chip MEMBER m_chip)
    Q_PROPERTY(Label *man MEMBER m_man)
    Q_PROPERTY(Mode mode MEMBER m_mode NOTIFY changed)
    Q_PROPERTY(bool isFriend READ isFriend NOTIFY changed)
    Q_PROPERTY(bool isKnown READ isKnown NOTIFY changed) // whether he is one
    Q_PROPERTY(bool hasRecords MEMBER m_hasRecords NOTIFY changed)
    Q_PROPERTY(bool isAwaited MEMBER m_isAwaited NOTIFY changed) // what the server tells of him
    Q_PROPERTY(QVariantList standings MEMBER m_standings NOTIFY changed)
    Q_PROPERTY(QStringList trophies READ trophies NOTIFY changed) // pictures of achievements
    Q_PROPERTY(PopUp *achievement MEMBER m_achievement)
    Q_PROPERTY(Picture *trophy MEMBER m_trophy)
    Q_PROPERTY(Label *story MEMBER m_story)

public:
    static constexpr QLatin1StringView File{"Shell/PlayerInfoView.qml"};
    static constexpr auto InLayer = Shell::Layer::Panels;

    struct Player {
        qint64 id = 0;
        QString accountName;
        qint64 chip = 0;
        qint64 man = 0;
        QString avatar; // the source of the picture
    };
    // Only the owner of a table may send others away.
    enum class Mode { Me, Other, Kick };
    Q_ENUM(Mode)

    using Controller::Controller;

    // With his records where the game counts them. What the table knows is there at once, the rest when
    // the server has told it.
    void showPlayerInfo(const Player &player, Mode mode, bool hasRecords = false);

    Q_INVOKABLE void showAchievement(int index);
    Q_INVOKABLE void report();
    Q_INVOKABLE void changeFriend();
    Q_INVOKABLE void writeMessage();
    Q_INVOKABLE void kick();

Q_SIGNALS:
    void changed();

private:
    bool isFriend() const { return m_isFriend.value_or(false); }
    bool isKnown() const { return m_isFriend && !m_isChanging; }
    QStringList trophies() const;
    void setRecords(const PlayerProfile &profile);

    PopUp *m_panel = nullptr;
    Picture *m_avatar = nullptr;
    Label *m_name = nullptr;
    Label *m_status = nullptr;
    Label *m_chip = nullptr;
    Label *m_man = nullptr;
    PopUp *m_achievement = nullptr; // the one that he looks at
    Picture *m_trophy = nullptr;
    Label *m_story = nullptr;
    Player m_player;
    Mode m_mode = Mode::Me;
    std::optional<bool> m_isFriend; // as the server said last
    bool m_isChanging = false;
    std::unique_ptr<QObject> m_change; // of what was asked for before nothing more is heard
    bool m_hasRecords = false;
    bool m_isAwaited = false;
    QVariantList m_standings;
    QList<Achievement> m_achievements;
};
