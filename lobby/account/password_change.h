#pragma once

#include "core/pop_up.h"
#include "engine/button.h"
#include "engine/input_field.h"
#include "engine/label.h"
#include "shell/shell.h"

// Gives the player's account another password. What he typed is forgotten when the box closes.
class PasswordChange : public Controller {
    Q_OBJECT
    QML_ELEMENT
    Q_CLASSINFO("RegisterEnumClassesUnscoped", "false")
    Q_PROPERTY(PopUp *panel MEMBER m_panel)
    Q_PROPERTY(Button *confirm MEMBER m_confirm)

public:
    static constexpr QLatin1StringView File{"Lobby/PasswordChangeView.qml"};
    static constexpr auto InLayer = Shell::Layer::Panels;

    enum class Field { Current, Replacement, Repeated };
    Q_ENUM(Field)
    BOUND_LIST(InputField, Field, fields)
    BOUND_LIST(Label, Field, complaints) // what is wrong with each of them

    using Controller::Controller;

    void open();
    Q_INVOKABLE void submit();

protected:
    void created() override;

private:
    void clear();
    void send();

    int m_openings = 0;
    PopUp *m_panel = nullptr;
    Button *m_confirm = nullptr; // disabled until the answer has come
};
