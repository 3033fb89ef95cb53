#pragma once

#include "core/notices.h"
#include "core/pop_up.h"
#include "engine/button.h"
#include "engine/label.h"
#include "shell/shell.h"

// The dialogs that any screen can raise. Each shows one thing at a time: the newest, unless that has
// to wait behind a warning.
class Dialogs : public Controller, public Notices {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(PopUp *error MEMBER m_error)
    Q_PROPERTY(Label *errorText MEMBER m_errorText)
    Q_PROPERTY(PopUp *disconnected MEMBER m_disconnected)
    Q_PROPERTY(bool wasIn MEMBER m_wasIn NOTIFY hasLost) // when the connection was lost
    Q_PROPERTY(QString farewell MEMBER m_farewell NOTIFY hasLost)
    Q_PROPERTY(PopUp *question MEMBER m_question)
    Q_PROPERTY(Label *questionText MEMBER m_questionText)
    Q_PROPERTY(Button *confirm MEMBER m_confirm)
    Q_PROPERTY(PopUp *version MEMBER m_version)
    Q_PROPERTY(Label *versionText MEMBER m_versionText)
    Q_PROPERTY(Button *updateNow MEMBER m_updateNow)
    Q_PROPERTY(Button *updateLater MEMBER m_updateLater)
    Q_PROPERTY(Element *processing MEMBER m_processing)
    Q_PROPERTY(Element *slowness MEMBER m_slowness)

public:
    static constexpr QLatin1StringView File{"Shell/DialogsView.qml"};
    static constexpr auto InLayer = Shell::Layer::Dialogs;

    using Controller::Controller;

    // Keys reach nothing behind it, and the phone's keyboard goes.
    void showProcessing(bool show) override;
    // What the player waits for may still come.
    void showSlowness(bool show) { m_slowness->setVisible(show); }
    void showError(const QString &text) override { tell({text}); }
    void showWarning(const QString &text, const Callback<> &onClosed) override { tell({text, true, onClosed}); }
    // That the connection is lost, what the server wrote about it, and how the game begins anew.
    void tellLost(const QString &farewell);
    Q_INVOKABLE void reconnect() { Shell::instance()->reconnect(); }

    void showQuestion(const QString &question, const Callback<> &onConfirm, const QString &answer) override;
    PopUp *question() const { return m_question; }
    // The question that he reads is none of this asker.
    bool asksForOther(const QObject *asker) const { return m_question->isOpen() && m_asker != asker; }
    // For phones that are not verified yet: by an SMS that the player sends.
    void offerVerification();

    // An update that is required can't be put off; maintenance has no update.
    void showCheckVer(const QString &text, bool canWait, const std::function<void()> &update);

    // The player doesn't have enough to play on: he leaves the table after this match, and the
    // table list says why. False if he stays, and has to hear it at his table.
    bool notEnoughChip(const QString &text);

Q_SIGNALS:
    void hasLost();

protected:
    void created() override;

private:
    struct Message {
        QString text;
        bool isWarning = false;
        Callback<> onClosed{nullptr, {}};
    };
    void tell(const Message &message);
    void show(const Message &message);

    PopUp *m_error = nullptr;
    Label *m_errorText = nullptr;
    Message m_shown;
    QList<Message> m_waiting; // behind a warning
    PopUp *m_disconnected = nullptr;
    bool m_wasIn = false;
    QString m_farewell;
    PopUp *m_question = nullptr;
    Label *m_questionText = nullptr;
    Button *m_confirm = nullptr;
    RoutineSlot m_reading;
    QPointer<QObject> m_asker;
    QMetaObject::Connection m_withdrawal;
    PopUp *m_version = nullptr;
    Label *m_versionText = nullptr;
    Button *m_updateNow = nullptr;
    Button *m_updateLater = nullptr;
    Element *m_processing = nullptr;
    Element *m_slowness = nullptr;
};
