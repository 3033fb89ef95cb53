#pragma once

#include "core/notices.h"
#include "core/pop_up.h"
#include "engine/button.h"
#include "engine/label.h"
#include "shell/loading_control.h"

// The dialogs that any screen can raise. Each shows one thing at a time: the newest.
class Dialogs : public Controller, public Notices {
    Q_OBJECT
    QML_ELEMENT
    Q_CLASSINFO("RegisterEnumClassesUnscoped", "false")
    Q_PROPERTY(Element *panelProcessing MEMBER m_processing)

public:
    static constexpr QLatin1StringView File{"Shell/DialogsView.qml"};
    static constexpr auto InLayer = LoadingControl::Layer::Dialogs;

    enum class Goj { ErrorDialog = 5, DisconnectPanel = 10, Question = 24, VersionDialog = 42 };
    Q_ENUM(Goj)
    BOUND_LIST(PopUp, Goj, loadingGojList)

    enum class Txt { Error = 0, Question = 11, Version = 15 };
    Q_ENUM(Txt)
    BOUND_LIST(Label, Txt, ldTextList)

    enum class Btn { Confirm = 1, Update = 40, Later = 44 };
    Q_ENUM(Btn)
    BOUND_LIST(Button, Btn, ldBtns)

    using Controller::Controller;

    void showProcessing(bool show) override { m_processing->setVisible(show); }
    void showError(const QString &text) override;
    // Hiding it starts the game anew, at the log-in.
    Q_INVOKABLE void showDisconnectPanel(bool show) override;

    void showQuestion(const QString &question, const Callback<> &onConfirm) override;
    // For phones that are not verified yet: by an SMS that the player sends.
    void offerVerification();

    // An update that is required can't be put off; maintenance has no update.
    void showCheckVer(const QString &text, bool canWait, const std::function<void()> &update);

    // The player doesn't have enough to play on: he leaves the table after this match, and the
    // table list says why.
    void notEnoughChip(const QString &text);

private:
    Element *m_processing = nullptr;
};
