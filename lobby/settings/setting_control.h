#pragma once

#include "engine/device/settings.h"
#include "engine/toggle.h"
#include "shell/shell.h"

// The settings, over the lobby and every table. Each is stored as soon as it is changed.
class SettingControl : public Controller {
    Q_OBJECT
    QML_ELEMENT
    Q_CLASSINFO("RegisterEnumClassesUnscoped", "false")
    Q_PROPERTY(Element *body MEMBER m_body)
    Q_PROPERTY(Element *lobbyOnly MEMBER m_lobbyOnly) // what only the lobby offers

public:
    static constexpr QLatin1StringView File{"Lobby/SettingControlView.qml"};
    static constexpr auto InLayer = Shell::Layer::Panels;

    enum class Switch { Sound, Music, Invitations };
    Q_ENUM(Switch)
    BOUND_LIST(Toggle, Switch, switches)

    using Controller::Controller;

    void openSettingPanel();
    Q_INVOKABLE void close();

    Q_INVOKABLE void showTop();
    Q_INVOKABLE void writeFeedback();
    Q_INVOKABLE void logOut();

protected:
    void created() override;

private:
    Element *m_body = nullptr;
    Element *m_lobbyOnly = nullptr;
};
