#pragma once

#include "core/pop_up.h"
#include "engine/button.h"
#include "engine/input_field.h"
#include "shell/loading_control.h"

// Gives the player's account another password. What he typed is forgotten when the box closes.
class PasswordChange : public Controller {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(PopUp *panel MEMBER m_panel)
    Q_PROPERTY(InputField *current MEMBER m_current)
    Q_PROPERTY(InputField *replacement MEMBER m_replacement)
    Q_PROPERTY(InputField *repeated MEMBER m_repeated)
    Q_PROPERTY(Button *confirm MEMBER m_confirm)

public:
    static constexpr QLatin1StringView File{"Lobby/PasswordChangeView.qml"};
    static constexpr auto InLayer = LoadingControl::Layer::Panels;

    using Controller::Controller;

    void open();
    Q_INVOKABLE void submit();

protected:
    void created() override;

private:
    void clear();
    void send(const QString &current, const QString &replacement);

    int m_openings = 0;
    PopUp *m_panel = nullptr;
    InputField *m_current = nullptr;
    InputField *m_replacement = nullptr;
    InputField *m_repeated = nullptr;
    Button *m_confirm = nullptr; // disabled until the answer has come
};
