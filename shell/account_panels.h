#pragma once

#include "core/pop_up.h"
#include "engine/input_field.h"
#include "engine/label.h"
#include "engine/toggle.h"
#include "shell/loading_control.h"

// Where a player says who he is. What he filled in goes to the lobby, which has the way into the
// account.
class AccountPanels : public Controller {
    Q_OBJECT
    QML_ELEMENT
    Q_CLASSINFO("RegisterEnumClassesUnscoped", "false")

public:
    static constexpr QLatin1StringView File{"Shell/AccountPanelsView.qml"};
    static constexpr auto InLayer = LoadingControl::Layer::Panels;

    enum class Goj { LogIn = 2, Registration = 4, Verification = 19 };
    Q_ENUM(Goj)
    BOUND_LIST(PopUp, Goj, loadingGojList)

    enum class Ipf { Name, Password, NewName, NewPassword, RepeatedPassword };
    Q_ENUM(Ipf)
    BOUND_LIST(InputField, Ipf, ldIpfList)

    // What is wrong with each of the fields.
    enum class Txt { Name = 1, Password, NewName, NewPassword, RepeatedPassword };
    Q_ENUM(Txt)
    BOUND_LIST(Label, Txt, ldTextList)

    enum class Tog { Remember };
    Q_ENUM(Tog)
    BOUND_LIST(Toggle, Tog, ldTogList)

    using Controller::Controller;

    Q_INVOKABLE void showLogPanel(bool show);
    Q_INVOKABLE void doLogin();
    Q_INVOKABLE void doLoginFB();
    // What the panel fills in by itself next time. An empty password is not remembered.
    static void remember(const QString &name, const QString &password);

    Q_INVOKABLE void showRegPanel(bool show);
    Q_INVOKABLE void doReg();

    // By a web page, or by an SMS that the player sends.
    Q_INVOKABLE void showPassLostPanel();
    Q_INVOKABLE void doPassLost();

    void showAuthen(bool show);
    Q_INVOKABLE void doAuthen();

private:
    void showPanel(Goj panel, bool show);
    void complain(Txt about, const QString &text);
};
